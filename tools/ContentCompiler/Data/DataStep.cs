/*
 * Builds the database of design tables. Run loads the tables, has them completed with the checks
 * found in this assembly, and calls Write only if that succeeds. Write creates each table from the
 * schema and fills it row by row, with Value choosing the type of each cell. Relevant narrows what
 * counts as a change in the game's code.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Lampshore.ContentCompiler.Data;

/// <summary>Writes the design tables into the configuration database.</summary>
sealed partial class DataStep : Step
{
    public const string File = "telmdata.db";

    const string Code = "src/Game";

    public override string Name => "data";

    /// <summary>
    /// The game's code is listed because the tables name its enum values; Relevant reduces those
    /// files to their enums, so editing a method leaves the relevant bytes as they were.
    /// </summary>
    public override string[] Inputs =>
        ["content/data", "content/config", "content/figures/rigs", "content/figures/units", "tools/ContentCompiler/Data", Code];

    public override string[] Outputs => [File];

    /// <summary>Of the game's code only the enums, whose values the tables name.</summary>
    public override byte[] Relevant(string file, byte[] bytes) =>
        file.StartsWith(Code) ? Encoding.UTF8.GetBytes(string.Concat(Enums().Matches(Encoding.UTF8.GetString(bytes)))) : bytes;

    public override void Run(Build build)
    {
        var tables = new Tables(build);
        if (tables.Complete(Discovery.All<Check>(typeof(Check).Assembly))) Write(tables, build.OutputPath(File));
    }

    public static void Write(Tables tables, string path)
    {
        using var database = Database.Open(path, create: true);
        // One transaction spans all tables, which spares a commit for each row.
        database.Execute("BEGIN");
        foreach (var (name, _, columns) in tables.Schema.Tables.Values)
        {
            // No primary key: the game relies on reading the rows in the order in which they were written.
            var declarations = columns.Select(column => $"\"{column.Key}\" {column.Value.Storage.ToString().ToUpperInvariant()} NOT NULL");
            database.ExecuteScript($"CREATE TABLE \"{name}\" ({string.Join(", ", declarations)})");
            string insert = $"INSERT INTO \"{name}\" VALUES ({string.Join(", ", columns.Select(_ => "?"))})";
            // Values are bound by position, so they must follow the same column order as the
            // declarations and the question marks.
            foreach (var row in tables[name]) database.Execute(insert, [.. columns.Select(column => Value(row, column.Key, column.Value))]);
        }
        database.Execute("COMMIT");
    }

    static object Value(TableRow row, string column, CellForm form) => form.Storage switch
    {
        StorageClass.Integer => row.Int(column),
        StorageClass.Real => row.Number(column),
        _ => row[column],
    };

    /// <summary>
    /// A match ends at the first closing brace, so a brace in a comment inside an enum would cut
    /// off the members after it.
    /// </summary>
    [GeneratedRegex(@"\benum \w+[^{]*\{[^}]*\}")]
    private static partial Regex Enums();
}
