/*
 * Reads the schema file into one TableSchema per table, whose columns carry the CellForm that
 * their cells are held against. The constructor gathers the table names, then parses the named
 * forms, then the tables, because each stage looks things up in those before it. ParseForm splits
 * a form recursively and leaves single words to ParseWord; an unknown word ends the reading with
 * an error.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>A table's columns, and those of them that tell its rows apart. Other tables refer to the first of these.</summary>
public sealed record TableSchema(string Name, string[] Key, OrderedDictionary<string, CellForm> Columns);

/// <summary>What "data/schema.txt" says about every design table.</summary>
public sealed class Schema
{
    public const string File = "data/schema.txt";

    readonly Dictionary<string, CellForm> namedForms = [];
    readonly HashSet<string> tableNames;

    public Schema(ContentFolder content)
    {
        var lines = content.ReadLines(File).ToLookup(line => line.Key == "forms");
        tableNames = [.. lines[false].Select(line => line.Key)];
        // A named form may refer to any table, but only to named forms above it, as the dictionary
        // fills line by line.
        foreach (var line in lines[true].SelectMany(forms => forms.Children))
            namedForms[line.Key] = ParseForm(string.Concat(line.Words), line.Place);
        foreach (var line in lines[false]) Tables[line.Key] = ReadTable(line);
    }

    public OrderedDictionary<string, TableSchema> Tables { get; } = [];

    /// <summary>Reads a form such as "Hero-level,..": it is split at its weakest separator first, as the game splits the cell.</summary>
    public CellForm ParseForm(string form, Place place)
    {
        if (form.Contains(';')) return new ChoiceForm(form, [.. form.Split(';').Select(choice => ParseForm(choice, place))]);
        if (form.StartsWith("text:")) return new AsTextForm(ParseForm(form["text:".Length..], place));
        // "Hero-level,.." has no '*', '|' or '/', so ',' makes it a list, whose element
        // "Hero-level" then becomes a tuple split at '-'.
        foreach (char separator in "*|/,-")
        {
            if (form.EndsWith($"{separator}..")) return new ListForm(separator, ParseForm(form[..^3], place));
            if (form.Contains(separator))
                return new TupleForm(form, separator, [.. form.Split(separator).Select(part => ParseForm(part, place))]);
        }
        return ParseWord(form) ?? throw new ContentException(place, $"'{form}' is neither a form nor a table");
    }

    /// <summary>
    /// The first arm that fits wins: "1~5" is a whole number from 1 to 5, a bare "7" allows only 7
    /// because both ends are the same piece, and a table's name hides a named form of that name.
    /// </summary>
    CellForm? ParseWord(string word) => word switch
    {
        "int" => new WholeForm(int.MinValue, int.MaxValue),
        "real" => new RealForm(),
        "text" => new TextForm(0, int.MaxValue),
        "word" => new TextForm(1, int.MaxValue),
        "empty" => new TextForm(0, 0),
        _ when word.Split('@') is [(Asset.Picture or Asset.Effect or Asset.Sound) and var kind, .. var folders]
            => new AssetForm(kind, folders),
        _ when word.StartsWith("text<=") && int.TryParse(word["text<=".Length..], out int longest) => new TextForm(1, longest),
        _ when word.Split('~') is var ends && int.TryParse(ends[0], out int least) && int.TryParse(ends[^1], out int most)
            => new WholeForm(least, most),
        _ when tableNames.Contains(word) => new ReferenceForm(word),
        _ => namedForms.GetValueOrDefault(word) ?? KindForm.Parse(word),
    };

    TableSchema ReadTable(DataLine line)
    {
        // A line with the words "ID like Hero" has its own key but shares the column dictionary of
        // Hero, which must stand above it.
        if (line.Words is [.. var key, "like", var model])
            return new(line.Key, key, Tables.GetValueOrDefault(model)?.Columns ?? throw line.Error($"no table '{model}' stands above"));

        var table = new TableSchema(line.Key, line.Words, []);
        foreach (var columns in line.Children)
        {
            var form = ParseForm(columns.Key, columns.Place);
            foreach (string column in columns.Words)
            {
                if (!table.Columns.TryAdd(column, form)) throw columns.Error($"column '{column}' is listed twice");
            }
        }
        // A table without key words passes, as All holds for an empty list.
        return table.Key.All(table.Columns.ContainsKey) ? table : throw line.Error("the key must be among the columns");
    }
}
