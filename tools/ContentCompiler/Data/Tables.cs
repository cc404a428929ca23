using Lampshore.Game;

namespace Lampshore.ContentCompiler.Data;

/// <summary>The design tables: read from "content/data", completed by the rules, held against the schema and the checks.</summary>
public sealed class Tables(Build build, IEnumerable<Rule> rules)
{
    const string WordsFile = "data/rules/words.txt";

    readonly Table words = new(WordsFile, build.Content.ReadText(WordsFile) ?? "", null);
    readonly Dictionary<string, Table> read = [];
    readonly List<Rule> waiting = [.. rules];
    readonly Stack<Rule> running = [];

    public Tables(Build build) : this(build, Discovery.All<Rule>(typeof(Rule).Assembly)) { }

    public Schema Schema { get; } = new(build.Content);

    /// <summary>All authored files, for rules that look beyond the tables.</summary>
    public ContentFolder Content => build.Content;

    public GameConfig Tuning => field ??= ConfigStep.Read<GameConfig>(build.Content, ConfigStep.Tuning);

    /// <summary>A table of the schema, with the rows and cells that rules derive for it.</summary>
    public Table this[string name]
    {
        get
        {
            bool askedByItsMaker = running.TryPeek(out var asker) && asker.Makes.Contains(name);
            if (!askedByItsMaker) ApplyRulesFor(name);
            return Read(name, Schema.Tables[name].Key.FirstOrDefault());
        }
    }

    /// <summary>A file of "data/rules": numbers and word lists that a rule works from, in the format of a table.</summary>
    public Table Sheet(string name) => Read($"rules/{name}", null);

    /// <summary>Derives and checks everything. False when a fault was reported.</summary>
    public bool Complete(IEnumerable<Check> checks)
    {
        foreach (string file in build.Content.List("data").Where(IsStray)) build.Error(new(file), "the schema has no such table");
        var all = Schema.Tables.Values.Select(schema => (Schema: schema, Table: this[schema.Name])).ToList();
        foreach (var (schema, table) in all) Validate(schema, table);
        if (build.Errors.Count > 0) return false;

        foreach (var check in checks) build.Try(() => check.Run(this));
        return build.Errors.Count == 0;
    }

    public void Expect(bool holds, Place place, string problem)
    {
        if (!holds) build.Error(place, problem);
    }

    public void Expect(bool holds, TableRow row, string problem) => Expect(holds, row.Place, problem);

    /// <summary>For what no single row is to blame for, such as a missing one.</summary>
    public void Expect(bool holds, Table table, string problem) => Expect(holds, table.Settings, problem);

    Table Read(string name, string? idColumn)
    {
        string file = $"data/{name}.txt";
        return read.TryGetValue(name, out var table) ? table : read[name] = new(file, build.Content.ReadText(file) ?? "", idColumn, words);
    }

    void ApplyRulesFor(string table)
    {
        if (running.FirstOrDefault(rule => rule.Makes.Contains(table)) is { } unfinished)
            throw new InvalidOperationException($"{running.Peek()} and {unfinished} wait for each other over the table {table}.");
        while (waiting.Find(rule => rule.Makes.Contains(table)) is { } rule)
        {
            waiting.Remove(rule);
            running.Push(rule);
            rule.Apply(this);
            running.Pop();
        }
    }

    bool IsStray(string file) =>
        file != Schema.File && !file.StartsWith("data/rules/") && !Schema.Tables.Keys.Any(name => file == $"data/{name}.txt");

    void Validate(TableSchema schema, Table table)
    {
        HashSet<string> keys = [];
        foreach (var row in table)
        {
            // Columns in lower case are the author's own, for formulas and rules; they do not reach the database.
            foreach (string column in row.Columns.Where(column => !schema.Columns.ContainsKey(column)))
                Expect(column is [>= 'a' and <= 'z', ..], row, $"{schema.Name} has no column '{column}'");
            foreach (var (column, form) in schema.Columns) build.Try(() => ValidateCell(schema, row, column, form));
            if (schema.Key.Length > 0) build.Try(() => ValidateKey(schema, row, keys));
        }
    }

    void ValidateCell(TableSchema schema, TableRow row, string column, CellForm form)
    {
        if (form.Fault(row[column], this) is { } fault) throw row.Error($"{schema.Name}.{column}: {fault}");
    }

    static void ValidateKey(TableSchema schema, TableRow row, HashSet<string> taken)
    {
        string key = string.Join(", ", schema.Key.Select(column => $"{column} {row[column]}"));
        if (!taken.Add(key)) throw row.Error($"{schema.Name} has a second row with {key}");
    }
}
