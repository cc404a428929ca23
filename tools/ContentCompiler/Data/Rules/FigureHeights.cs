using Lampshore.Engine.Figures;

namespace Lampshore.ContentCompiler.Data;

/// <summary>
/// Measures each unit's figure, so that its bar sits over its head and effects at its feet whatever its build. From a monster's it also
/// takes the seconds of an attack, as the fight does: so the tower names the same strength before it. Computer players choose heroes by
/// what their rows say, so those keep the seconds of their vocation.
/// </summary>
sealed class FigureHeights : Rule
{
    const string AnchorBone = "body";

    public override string[] Makes => ["Hero", "Monster"];

    public override void Apply(Tables tables)
    {
        var library = new FigureLibrary(tables.Content);
        foreach (var (row, figure) in Figures(tables).Where(unit => library.Has(unit.Figure)))
        {
            var skeleton = library.Load(figure);
            var (waist, height) = Portraits.Heights(skeleton, AnchorBone);
            row.Set("waist", waist).Set("height", height);
            if (figure.StartsWith("monster/") && skeleton.FindAnimation("attack1") is { } attack) row.Set("AttackDuration", attack.Length);
        }
    }

    /// <summary>Every hero and monster with the name of its figure.</summary>
    public static IEnumerable<(TableRow Row, string Figure)> Figures(Tables tables) =>
        from table in (string[])["Hero", "Monster"]
        from row in tables[table]
        select (row, $"{table.ToLowerInvariant()}/{row["SkeletonID"]}");
}
