namespace Lampshore.Game;

/// <summary>Makes a database hold every table and column of <see cref="SaveTables"/>. Nothing is ever dropped.</summary>
public static class SaveSchema
{
    /// <summary>How many tables the saves had that do not tell.</summary>
    const int FirstTableCount = 35;

    /// <summary>The file from which every save starts.</summary>
    public static byte[] Template()
    {
        using var database = Database.FromBytes([]);
        CheckColumnContain(database);
        return database.ToBytes();
    }

    /// <summary>Adds what the database lacks, in one transaction.</summary>
    internal static void CheckColumnContain(Database database)
    {
        database.Execute("BEGIN IMMEDIATE");
        foreach (var table in SaveTables.InFile)
        {
            var present = ColumnNames(database, table.Name);
            if (present.Count == 0) Create(database, table);
            else AddNewColumns(database, table, table.Columns.Where(column => !present.Contains(column.Name)));
        }
        if (TableCount(database) < SaveTables.InFile.Count()) database.ExecuteScript($"PRAGMA user_version = {SaveTables.InFile.Count()}");
        database.Execute("COMMIT");
    }

    /// <summary>How many tables the file must have: as many as the latest release knew that has topped it up.</summary>
    internal static int TableCount(Database database) =>
        database.Query("PRAGMA user_version").Select(row => row.Int("user_version")).Single() is > 0 and var count
            ? count
            : FirstTableCount;

    internal static bool HasTable(Database database, SaveTable table) => ColumnNames(database, table.Name).Count > 0;

    /// <summary>True when the table has that column and at least one row.</summary>
    internal static bool HasContainsColumn(Database database, string table, string column) =>
        ColumnNames(database, table).Contains(column) && database.Query($"SELECT 1 FROM {Quote(table)}").Any();

    internal static string Select(SaveTable table) => $"SELECT rowid, {Names(table)} FROM {Quote(table.Name)} ORDER BY rowid";

    internal static string Insert(SaveTable table) => $"INSERT INTO {Quote(table.Name)}({Names(table)}) VALUES({Places(table)})";

    internal static string Update(SaveTable table) =>
        $"UPDATE {Quote(table.Name)} SET ({Names(table)}) = ({Places(table)}) WHERE rowid = ?";

    internal static string Delete(SaveTable table) => $"DELETE FROM {Quote(table.Name)} WHERE rowid = ?";

    static void Create(Database database, SaveTable table)
    {
        object defaults = table.NewRecord();
        database.ExecuteScript($"CREATE TABLE {Quote(table.Name)}({string.Join(", ", table.Columns.Select(c => Declare(c, defaults)))})");
        foreach (object record in table.StartingRecords()) database.Execute(Insert(table), table.CellsOf(record));
    }

    static void AddNewColumns(Database database, SaveTable table, IEnumerable<SaveColumn> columns)
    {
        foreach (var column in columns) database.ExecuteScript($"ALTER TABLE {Quote(table.Name)} ADD {Declare(column, table.NewRecord())}");
    }

    static HashSet<string> ColumnNames(Database database, string table) =>
        new(database.Query("SELECT name FROM pragma_table_info(?)", table).Select(row => row.Text("name")),
            StringComparer.OrdinalIgnoreCase);

    static string Declare(SaveColumn column, object defaults) =>
        $"{Quote(column.Name)} {column.SqlType} NOT NULL DEFAULT {Literal(column.CellOf(defaults))}";

    static string Literal(object cell) => cell is string text ? $"'{text.Replace("'", "''")}'" : $"{cell}";

    static string Quote(string name) => $"[{name}]";

    static string Names(SaveTable table) => string.Join(", ", table.Columns.Select(column => Quote(column.Name)));

    static string Places(SaveTable table) => string.Join(", ", table.Columns.Select(_ => "?"));
}
