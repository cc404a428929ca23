using System.Text;

namespace Lampshore.ContentCompiler.Data;

/// <summary>What several checks expect of their tables.</summary>
static class Expectations
{
    /// <summary>A column holds 1, 2, 3 ... once each: up to <paramref name="last"/>, or without it as far as there are rows.</summary>
    public static void ExpectCounted(this Tables tables, Table table, IEnumerable<TableRow> rows, string column, int? last = null)
    {
        int[] numbers = [.. rows.Select(row => row.Int(column)).Order()];
        last ??= Math.Max(1, numbers.Length);
        tables.Expect(numbers.SequenceEqual(Enumerable.Range(1, last.Value)), table, $"{column} must run from 1 to {last}");
    }

    public static void ExpectCounted(this Tables tables, string table, string column, int? last = null) =>
        tables.ExpectCounted(tables[table], tables[table], column, last);

    /// <summary>A text can be formatted with so many values: a stray brace or a gap too many would throw in the game.</summary>
    public static void ExpectGaps(this Tables tables, TableRow row, string column, int values)
    {
        try
        {
            int gaps = CompositeFormat.Parse(row[column]).MinimumArgumentCount;
            tables.Expect(gaps <= values, row, $"{column}: nothing fills the gap {{{gaps - 1}}}");
        }
        catch (FormatException)
        {
            tables.Expect(false, row, $"{column}: a brace belongs to no gap");
        }
    }
}
