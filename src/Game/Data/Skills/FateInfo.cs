namespace Lampshore.Game;

/// <summary>A bonus that a hero has while enough heroes of one vocation (the bonus's target id) stand on the board.</summary>
public sealed class FateInfo(DesignRow row)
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

    /// <param name="activation">Enough heroes stand on the board.</param>
    /// <param name="handCard">The hero itself is still on the bench.</param>
    public string GetDescribe(bool activation, bool handCard)
    {
        string condition = $"阵上有{GameManager.Digits(usecondition)}名{((VocationType)attributeadd.targetid).Description()}时,";
        string bonus = attributeadd.GetDescribe();
        return activation && !handCard
            ? $"[color=#FF8400]{name}[/color][color=#384064]-{condition}{bonus}[/color]"
            : $"[color=#999999]{name}-{condition}{bonus}[/color][color=#FE6C6C]({(activation ? "上阵后激活" : "未激活")})[/color]";
    }
}
