using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Lampshore.Game;
using static Lampshore.Game.Shared;

namespace Lampshore.Tools;

/// <summary>Every stored value of a save at one moment.</summary>
sealed partial class SaveState
{
    readonly Dictionary<SaveTable, RowImage[]> tables;

    SaveState(Func<SaveTable, RowImage[]> rows) => tables = SaveTables.InFile.ToDictionary(table => table, rows);

    public static SaveState Committed() => new(Save.Committed);

    public static SaveState InMemory() => new(table => table.TakeImage(Save));

    /// <summary>Reads a copy, so that a log which a kill has left is still there for the game to deal with.</summary>
    public static SaveState InFolder(string userFolder)
    {
        string copy = Directory.CreateTempSubdirectory("lampshore-").FullName;
        try
        {
            UserFolders.Copy(userFolder, copy);
            using var database = Database.Open(UserFolders.SaveIn(copy));
            SaveSchema.CheckColumnContain(database);
            return new(table => [.. new StoredTable(database, table).Rows.Select(row => new RowImage(row, row.Cells))]);
        }
        finally
        {
            Directory.Delete(copy, recursive: true);
        }
    }

    public object? Cell(SaveTable table, string column) => tables[table][0].Cells[Array.FindIndex(table.Columns, one => one.Name == column)];

    /// <summary>The columns that differ, as "Table.Column"; "Table.rows" where the number of rows does.</summary>
    public IEnumerable<string> Differences(SaveState other)
    {
        foreach (var (table, rows) in tables)
        {
            var others = other.tables[table];
            if (rows == others) continue;
            if (rows.Length != others.Length) yield return $"{table.Name}.rows";
            foreach (var (index, column) in table.Columns.Index())
            {
                if (rows.Zip(others).Any(pair => !AreSame(pair.First.Cells[index], pair.Second.Cells[index])))
                    yield return $"{table.Name}.{column.Name}";
            }
        }
    }

    /// <summary>Short enough to tell another process.</summary>
    public string Fingerprint()
    {
        string text = string.Join('\n', tables.Values.SelectMany(rows => rows).Select(row => string.Join('|', row.Cells)));
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
    }

    static bool AreSame(object? cell, object? other) =>
        Equals(cell, other) || cell is string text && RewardTexts().Replace(text, "") == RewardTexts().Replace($"{other}", "");

    /// <summary>A stored reward fills these in whenever it is shown.</summary>
    [GeneratedRegex("""
        "(desSmall|desBig|name|icon)":"[^"]*"
        """)]
    private static partial Regex RewardTexts();
}
