using System.Collections;
using System.Collections.Immutable;

namespace Lampshore.ContentCompiler.Data;

/// <summary>One row, written by hand or made by a rule. A cell that it lacks comes from the defaults of its file.</summary>
public sealed class TableRow(Place place, ImmutableDictionary<string, string> defaults)
{
    readonly Dictionary<string, string> cells = [];
    readonly HashSet<string> beingFilled = [];

    /// <summary>The line that somebody would edit to change this row.</summary>
    public Place Place { get; } = place;

    /// <summary>The cells that the row has of its own.</summary>
    public IEnumerable<string> Columns => cells.Keys;

    /// <summary>A cell or a default, its formulas worked out.</summary>
    public string this[string column]
    {
        get
        {
            string cell = cells.GetValueOrDefault(column) ?? defaults.GetValueOrDefault(column) ?? throw Error($"{column} is missing");
            if (!beingFilled.Add(column)) throw Error($"{column} depends on itself");
            try { return Formula.Fill(cell, name => this[name]); }
            catch (FormatException fault) { throw Error($"{column}: {fault.Message}"); }
            finally { beingFilled.Remove(column); }
        }
    }

    public bool Has(string column) => cells.ContainsKey(column) || defaults.ContainsKey(column);

    public int Int(string column) => Whole(column, this[column]);

    public double Number(string column) => Real(column, this[column]);

    /// <summary>The pieces between commas, slashes or blanks; none for an empty cell.</summary>
    public string[] Words(string column) => this[column].Split([',', '/', ' '], StringSplitOptions.RemoveEmptyEntries);

    public int[] Ints(string column) => [.. Words(column).Select(word => Whole(column, word))];

    /// <summary>As <see cref="Ints"/>, where "3~6" stands for 3, 4, 5 and 6.</summary>
    public int[] Ids(string column) => [.. Words(column).Select(word => word.Split('~')).SelectMany(ends =>
        Enumerable.Range(Whole(column, ends[0]), Math.Max(0, Whole(column, ends[^1]) - Whole(column, ends[0]) + 1)))];

    /// <summary>The pieces between blanks, for lists of packed values such as rewards.</summary>
    public string[] Items(string column) => this[column].Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public double[] Numbers(string column) => [.. Words(column).Select(word => Real(column, word))];

    /// <summary>A flag is written 1 or 0, a list with commas.</summary>
    public TableRow Set(string column, object value)
    {
        cells[column] = Write(value);
        return this;
    }

    /// <summary>A row with the same cells and defaults. Formulas stay formulas, so they follow what is changed in the copy.</summary>
    public TableRow Copy()
    {
        var copy = new TableRow(Place, defaults);
        foreach (var (column, cell) in cells) copy.cells[column] = cell;
        return copy;
    }

    public ContentException Error(string problem) => new(Place, problem);

    static string Write(object value) => value switch
    {
        string text => text,
        bool flag => flag ? "1" : "0",
        IEnumerable items => string.Join(',', items.Cast<object>().Select(Write)),
        _ => Formula.Write(Convert.ToDouble(value)),
    };

    int Whole(string column, string text) =>
        int.TryParse(text, out int number) ? number : throw Error($"{column}: expected a whole number, found '{text}'");

    double Real(string column, string text) =>
        Formula.IsNumber(text, out double number) ? number : throw Error($"{column}: expected a number, found '{text}'");
}
