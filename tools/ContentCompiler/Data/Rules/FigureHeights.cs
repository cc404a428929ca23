using Lampshore.Engine.Figures;

namespace Lampshore.ContentCompiler.Data;

/// <summary>Measures each unit's figure, so that its bar sits over its head and effects at its feet whatever its build.</summary>
sealed class FigureHeights : Rule
{
    const string AnchorBone = "body";

    public override string[] Makes => ["Hero", "Monster"];

    public override void Apply(Tables tables)
    {
        var library = new FigureLibrary(tables.Content);
        foreach (var (row, figure) in Figures(tables).Where(unit => library.Has(unit.Figure)))
        {
            var (waist, height) = Portraits.Heights(library.Load(figure), AnchorBone);
            row.Set("waist", waist).Set("height", height);
        }
    }

    /// <summary>Every hero and monster with the name of its figure.</summary>
    public static IEnumerable<(TableRow Row, string Figure)> Figures(Tables tables) =>
        from table in (string[])["Hero", "Monster"]
        from row in tables[table]
        select (row, $"{table.ToLowerInvariant()}/{row["SkeletonID"]}");
}
