namespace Lampshore.ContentCompiler.Data;

/// <summary>Each formation once more in the right half of the board, for enemy teams.</summary>
sealed class MirroredFormations : Rule
{
    /// <summary>Even rows of the board have one cell less than odd ones.</summary>
    const int LastColumnOfEvenRows = 7;

    public override string[] Makes => ["Formation"];

    public override void Apply(Tables tables)
    {
        foreach (var formation in tables["Formation"].ToArray())
        {
            var cells = Cells(formation).Select(cell => $"{cell.Row},{LastColumnOfEvenRows + cell.Row % 2 - cell.Column}");
            tables["Formation"].AddCopy(formation,
                ("ID", formation.Int("ID") + formation.Int("twin")), ("Using", false), ("Grids", string.Join('/', cells)));
        }
    }

    public static (int Row, int Column)[] Cells(TableRow formation) =>
        [.. formation.Ints("Grids").Chunk(2).Select(cell => (cell[0], cell[^1]))];
}
