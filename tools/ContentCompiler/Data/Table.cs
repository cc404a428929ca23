using System.Collections;
using System.Collections.Immutable;
using System.Text.RegularExpressions;

namespace Lampshore.ContentCompiler.Data;

/// <summary>The rows of one file of "content/data", and those that rules add. A missing file has no rows.</summary>
public sealed partial class Table : IReadOnlyList<TableRow>
{
    readonly List<TableRow> rows = [];
    readonly Dictionary<int, TableRow> byId = [];
    readonly string? idColumn;
    ImmutableDictionary<string, string> defaults;
    int indexedRows;

    /// <param name="words">A table whose defaults this one starts with.</param>
    public Table(string file, string text, string? idColumn, Table? words = null)
    {
        File = file;
        defaults = words?.defaults ?? ImmutableDictionary<string, string>.Empty;
        this.idColumn = idColumn;
        string[]? header = null;
        foreach (var (index, written) in text.Split('\n').Index())
        {
            var place = new Place(file, index + 1);
            string line = written.Trim();
            if (line.Length == 0 || line.StartsWith('#')) continue;

            if (Default().Match(line) is { Success: true } setting)
                defaults = defaults.SetItem(setting.Groups[1].Value, Unescape(setting.Groups[2].Value));
            else if (header == null || line.StartsWith('>')) header = Split(line.TrimStart('>'));
            else rows.AddRange(ReadRows(place, header, Split(line)));
        }
        Settings = new(new(file), defaults);
    }

    public string File { get; }

    /// <summary>The file's "name = value" lines as they stand at its end.</summary>
    public TableRow Settings { get; }

    public int Count => rows.Count;

    public TableRow this[int index] => rows[index];

    /// <summary>The first row with this id.</summary>
    public TableRow? Find(int id)
    {
        for (; indexedRows < rows.Count; indexedRows++) byId.TryAdd(rows[indexedRows].Int(idColumn ?? "ID"), rows[indexedRows]);
        return byId.GetValueOrDefault(id);
    }

    /// <summary>The row with this id, which <paramref name="asker"/> cannot do without.</summary>
    public TableRow Get(int id, TableRow asker) =>
        Find(id) ?? throw asker.Error($"{Path.GetFileNameWithoutExtension(File)} has no row '{id}'");

    /// <summary>Appends a row that has the file's last defaults. Its faults are reported at the row that it was made from.</summary>
    public TableRow Add(TableRow source, params ReadOnlySpan<(string Column, object Value)> cells) =>
        Append(new(source.Place, defaults), cells);

    /// <summary>Appends a copy of a row with some cells changed.</summary>
    public TableRow AddCopy(TableRow original, params ReadOnlySpan<(string Column, object Value)> cells) => Append(original.Copy(), cells);

    public IEnumerator<TableRow> GetEnumerator() => rows.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    TableRow Append(TableRow row, ReadOnlySpan<(string Column, object Value)> cells)
    {
        foreach (var (column, value) in cells) row.Set(column, value);
        rows.Add(row);
        return row;
    }

    /// <summary>One row, or one for every number of a cell such as "1..5"; the range furthest right runs fastest.</summary>
    List<TableRow> ReadRows(Place place, string[] header, string[] cells)
    {
        if (cells.Length != header.Length) throw new ContentException(place, $"{cells.Length} cells for {header.Length} columns");
        List<TableRow> made = [new(place, defaults)];
        foreach (var (column, cell) in header.Zip(cells))
        {
            if (Range().Match(cell) is { Success: true } range)
            {
                int first = int.Parse(range.Groups[1].Value), last = int.Parse(range.Groups[2].Value);
                if (last < first) throw new ContentException(place, $"{column}: the range {cell} runs backwards");
                var numbers = Enumerable.Range(first, last - first + 1);
                made = [.. made.SelectMany(_ => numbers, (row, number) => row.Copy().Set(column, number))];
            }
            else if (cell.Length > 0 || !defaults.ContainsKey(column)) made.ForEach(row => row.Set(column, cell));
        }
        return made;
    }

    static string[] Split(string line) => [.. Bar().Split(line).Select(Unescape)];

    static string Unescape(string cell) => cell.Trim().Replace(@"\n", "\n").Replace(@"\|", "|");

    [GeneratedRegex(@"^([A-Za-z]\w*)\s*=(.*)$")]
    private static partial Regex Default();

    [GeneratedRegex(@"(?<!\\)\|")]
    private static partial Regex Bar();

    [GeneratedRegex(@"^([0-9]{1,6})\.\.([0-9]{1,6})$")]
    private static partial Regex Range();
}
