using System.ComponentModel;

namespace Lampshore.Game;

/// <summary><see cref="Null"/> matches any colour where a lookup takes one.</summary>
public enum ColorRune
{
    [Description("空")] Null,
    [Description("红色")] red,
    [Description("蓝色")] blue,
    [Description("绿色")] green,
}

public sealed class RuneInfo(DesignRow row)
{
    public const int Colours = 3, TopLevel = 5;

    public readonly int ID = row.Int("ID"), Level = row.Int("Level"), tyid = row.Int("TypeID");
    public readonly string Name = row.Text("Name"), Icon = row.Text("Icon");
    public readonly ColorRune ColorType = (ColorRune)row.Int("ColorType");

    /// <summary>The rune pieces that making it takes, and that breaking it gives.</summary>
    public readonly int composecost = row.Int("ComposeCost"), resolveget = row.Int("ResolveGet");

    /// <summary>Its bonuses, which reach the whole team.</summary>
    public readonly List<AttributeAdd> Proprety = ReadBonuses(row);

    public string GetIconUrl() => "ui://main/" + Icon;

    static List<AttributeAdd> ReadBonuses(DesignRow row)
    {
        var kinds = row["AddType"].Ints();
        var values = row["AddValue"].Reals(atLeast: kinds.Count);
        List<AttributeAdd> bonuses = [];
        for (int i = 0; i < kinds.Count; i++)
            bonuses.Add(new() { addtype = (AttributeAddValueType)kinds[i], targettype = AttributeAddTargetType.ALL, addvalue = values[i] });
        return bonuses;
    }
}
