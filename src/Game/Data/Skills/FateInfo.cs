namespace Lampshore.Game;

/// <summary>A bonus that a hero has while enough heroes of one vocation (the bonus's target id) stand on the board.</summary>
public sealed partial class FateInfo(DesignRow row)
{
    public readonly int id = row.Int("ID");
    public readonly string name = row.Text("Name");

    public readonly AttributeAdd attributeadd = new()
    {
        addtype = (AttributeAddValueType)row.Int("AddType"),
        targettype = AttributeAddTargetType.SELF,
        targetid = row.Int("TargetID"),
        addvalue = row.Int("AddValue"),
    };

    /// <summary>How many heroes it takes.</summary>
    public readonly int usecondition = row.Int("UseCondition");
}
