using SQLitePCL;

namespace Lampshore.Engine;

/// <summary>
/// The current row of a query. Its readers are strict: NULL, another storage class or a missing column raises, so that a
/// damaged table is noticed where it is read. Column names match as they do in SQL, without regard to case.
/// </summary>
public sealed class Row
{
    static readonly string[] classes = ["", "INTEGER", "REAL", "TEXT", "BLOB", "NULL"];

    readonly sqlite3_stmt statement;
    readonly Dictionary<string, int> columns = new(StringComparer.OrdinalIgnoreCase);

    internal Row(sqlite3_stmt statement)
    {
        this.statement = statement;
        Columns = [.. Enumerable.Range(0, raw.sqlite3_column_count(statement))
            .Select(i => raw.sqlite3_column_name(statement, i).utf8_to_string())];
        for (int i = 0; i < Columns.Count; i++) columns.TryAdd(Columns[i], i);
    }

    /// <summary>Counts from 1.</summary>
    public int Number { get; internal set; }

    public IReadOnlyList<string> Columns { get; }

    public int Int(string column) => raw.sqlite3_column_int(statement, Find(column, raw.SQLITE_INTEGER));
    public long Long(string column) => raw.sqlite3_column_int64(statement, Find(column, raw.SQLITE_INTEGER));
    public double Real(string column) => raw.sqlite3_column_double(statement, Find(column, raw.SQLITE_FLOAT));
    public string Text(string column) => raw.sqlite3_column_text(statement, Find(column, raw.SQLITE_TEXT)).utf8_to_string();

    /// <summary>Whatever the cell holds: a long, a double, a text, bytes or null.</summary>
    public object? Value(string column) => raw.sqlite3_column_type(statement, Find(column)) switch
    {
        raw.SQLITE_INTEGER => (object)Long(column),
        raw.SQLITE_FLOAT => Real(column),
        raw.SQLITE_BLOB => raw.sqlite3_column_blob(statement, Find(column)).ToArray(),
        raw.SQLITE_NULL => null,
        _ => Text(column),
    };

    int Find(string column) =>
        columns.TryGetValue(column, out int index) ? index : throw new DatabaseException($"there is no column {column}");

    int Find(string column, int wanted)
    {
        int index = Find(column), held = raw.sqlite3_column_type(statement, index);
        return held == wanted ? index : throw new DatabaseException($"column {column} holds {classes[held]}, expected {classes[wanted]}");
    }
}
