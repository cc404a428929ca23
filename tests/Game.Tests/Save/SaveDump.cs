namespace Lampshore.Tests.Save;

/// <summary>A save as lines of text that can be compared.</summary>
static class SaveDump
{
    /// <summary>Every stored value of the open save as it is in memory, a row a line.</summary>
    public static string[] OfMemory(IEnumerable<SaveTable>? tables = null) =>
        [.. from table in tables ?? SaveTables.InFile from row in table.TakeImage(GameManager.savedata)
            select Line(table.Name, row.Cells)];

    /// <summary>The same lines from a file.</summary>
    public static string[] OfFile(string path)
    {
        using var database = Database.Open(path);
        return
        [
            .. from table in SaveTables.InFile
               from row in database.Query($"SELECT * FROM {table.Name} ORDER BY rowid")
               select Line(table.Name, table.Columns.Select(column => row.Value(column.Name))),
        ];
    }

    static string Line(string table, IEnumerable<object?> cells) => $"{table}: {string.Join(" | ", cells)}";
}
