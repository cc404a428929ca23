/*
 * Turns table rows into records and reports bad data by file, table, row and column. Read collects
 * what ForEachRow hands over, and ReadRow wraps each database row in a DesignRow that remembers
 * the column last asked for. The database opens with the reader and stays open until Dispose, so
 * tables must be read before then.
 */
using System.Text.Json;

namespace Lampshore.Game;

/// <summary>Reads tables out of the design database's bytes. Whatever is wrong there becomes a <see cref="DesignDataException"/>.</summary>
sealed class DesignReader(string file, byte[] image) : IDisposable
{
    readonly Database db = Database.FromBytes(image);

    /// <summary>One record for every row, in stored order.</summary>
    public List<T> Read<T>(string table, Func<DesignRow, T> record)
    {
        List<T> records = [];
        ForEachRow(table, row => records.Add(record(row)));
        return records;
    }

    public void ForEachRow(string table, Action<DesignRow> read)
    {
        try
        {
            // A DesignDataException from ReadRow passes the catch below untouched, so the message
            // that names row and column survives.
            foreach (var row in db.Query("SELECT * FROM " + table)) ReadRow(table, row, read);
        }
        catch (DatabaseException fault)
        {
            throw new DesignDataException(file, $"已损坏（表 {table}：{fault.Message}）", fault);
        }
    }

    public void Dispose() => db.Dispose();

    void ReadRow(string table, Row row, Action<DesignRow> read)
    {
        // Created outside the try so that the catch can still ask it for LastColumn.
        var cells = new DesignRow(row);
        try
        {
            // An ID of 3000000000, for example, does not fit an int: DesignRow raises a
            // FormatException, and the column blamed is ID. Exceptions of kinds not listed below
            // pass through unchanged.
            read(cells);
        }
        catch (Exception fault) when (fault is DatabaseException or FormatException or JsonException)
        {
            throw new DesignDataException(file, $"已损坏（表 {table} 第 {row.Number} 行 {cells.LastColumn} 列：{fault.Message}）", fault);
        }
    }
}
