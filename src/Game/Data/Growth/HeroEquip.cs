namespace Lampshore.Game;

/// <summary>One of the four pieces that a hero card wears, made from a material.</summary>
public sealed class HeroEquip(DesignRow row)
{
    /// <summary>The slot of the piece that leads to the next quality; it fits every vocation.</summary>
    public const int AdvanceSlot = 4;

    public readonly int id = row.Int("ID"), pos = row.Int("Pos");
    public readonly string name = row.Text("Name"), icon = row.Text("Icon"), des = row.Text("Des");
    public readonly Quality quality = (Quality)row.Int("Quality");
    public readonly VocationType vocation = (VocationType)row.Int("Vocation");

    /// <summary>The material that it is made from, and how many of it.</summary>
    public readonly int compose = row["Compose"].Int(), composeCount = row.Int("ComposeCount");

    public readonly List<string> gainWayList = row.Optional("GainWay").Texts();

    public readonly AttributeAdd attributeadd = new()
    {
        addtype = (AttributeAddValueType)row.Int("AddType"),
        targettype = AttributeAddTargetType.SELF,
        addvalue = row.Int("AddValue"),
    };

    public string GetIconUrl() => "ui://main/" + icon;
}
