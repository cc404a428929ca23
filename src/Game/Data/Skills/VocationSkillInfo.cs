namespace Lampshore.Game;

/// <summary>One step of a vocation's synergy.</summary>
public sealed class VocationSkillInfo(DesignRow row)
{
    public readonly int id = row.Int("ID");
    public readonly string name = row.Text("Name"), des = row.Text("Des");
    public readonly AttributeAdd attributeadd = AttributeAdd.Read(row, row.Int("AddValue"));

    /// <summary>How many heroes of the vocation switch it on.</summary>
    public readonly int usecondition = row.Int("UseCondition");

    public readonly VocationType vocation = (VocationType)row.Int("Vocation");
}
