/*
 * Evaluates formulas inside cells with a recursive descent parser. Fill replaces each hole by the
 * result of a new Formula, whose Whole calls Sum, Sum calls Product and Product calls Factor, so
 * that * / % bind tighter than + and -. All of them consume one shared queue of tokens, which
 * makes the order of the calls matter. Values travel as text and become numbers only where
 * arithmetic needs them, so a hole with just a name can yield words.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Lampshore.ContentCompiler.Data;

/// <summary>
/// Works out the "${...}" parts of a cell: numbers, + - * / %, brackets, names, name[n] for the n-th word of a name's value,
/// and round, floor, ceil, min, max. Throws <see cref="FormatException"/>.
/// </summary>
public sealed partial class Formula
{
    const int Decimals = 6;

    readonly Queue<string> tokens;
    readonly Func<string, string> lookUp;

    Formula(string text, Func<string, string> lookUp)
    {
        tokens = new(Token().Matches(text).Select(token => token.Value));
        this.lookUp = lookUp;
    }

    /// <summary>
    /// Results are not searched for further holes, so a looked-up value that contains "${" stays as
    /// it is.
    /// </summary>
    public static string Fill(string cell, Func<string, string> lookUp) =>
        cell.Contains("${") ? Hole().Replace(cell, hole => new Formula(hole.Groups[1].Value, lookUp).Whole()) : cell;

    /// <summary>
    /// Exponents, thousands separators and surrounding spaces are refused, as are infinity and NaN.
    /// </summary>
    public static bool IsNumber(string text, out double number) =>
        double.TryParse(text, NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint, null, out number) && double.IsFinite(number);

    /// <summary>A number as a cell holds it, without the dust of binary fractions.</summary>
    public static string Write(double number) => (Math.Round(number, Decimals) + 0.0).ToString("0.######");

    /// <summary>To the nearest multiple of <paramref name="step"/>; halves go away from zero.</summary>
    public static double Round(double number, double step = 1) =>
        Math.Round(Math.Round(number / step, Decimals), MidpointRounding.AwayFromZero) * step;

    string Whole()
    {
        string value = Sum();
        // Tokens left over mean that the formula went on after a complete value, as in "2 3".
        return tokens.TryPeek(out string? rest) ? throw new FormatException($"unexpected '{rest}'") : value;
    }

    /// <summary>
    /// The loop works from left to right: 10-4-3 gives 6 and then 3.
    /// </summary>
    string Sum()
    {
        string value = Product();
        while (true)
        {
            if (Take("+")) value = Write(Number(value) + Number(Product()));
            else if (Take("-")) value = Write(Number(value) - Number(Product()));
            else return value;
        }
    }

    /// <summary>
    /// Each step is rounded to six decimals by Write, so 1/3*3 gives 0.999999 and 1*3/3 gives 1.
    /// </summary>
    string Product()
    {
        string value = Factor();
        while (true)
        {
            if (Take("*")) value = Write(Number(value) * Number(Factor()));
            else if (Take("/")) value = Write(Number(value) / Number(Factor()));
            else if (Take("%")) value = Write(Number(value) % Number(Factor()));
            else return value;
        }
    }

    string Factor()
    {
        // The sign belongs to the factor right after it, and the recursion allows several in a
        // row.
        if (Take("-")) return Write(-Number(Factor()));
        if (Take("(")) return Before(")", Sum());
        if (!tokens.TryDequeue(out string? token)) throw new FormatException("the formula ends too early");
        if (IsNumber(token, out _)) return token;
        // A name is a function if a bracket follows, a list of words if "[" follows, and otherwise
        // a plain name for lookUp.
        if (Take("(")) return Write(Call(token, Before(")", Arguments())));
        return Take("[") ? Word(token, (int)Number(Before("]", Sum()))) : lookUp(token);
    }

    /// <summary>
    /// Positions start at 1: with the value "3 5 8", name[2] gives 5. Position 0 or one past the
    /// end throws.
    /// </summary>
    string Word(string name, int position) =>
        lookUp(name).Split(' ', StringSplitOptions.RemoveEmptyEntries).ElementAtOrDefault(position - 1)
        ?? throw new FormatException($"'{name}' has no word number {position}");

    double[] Arguments()
    {
        List<double> arguments = [];
        do arguments.Add(Number(Sum()));
        while (Take(","));
        return [.. arguments];
    }

    /// <summary>
    /// The name and the number of arguments choose the arm together, so round with three numbers
    /// ends in the exception.
    /// </summary>
    static double Call(string function, double[] arguments) => (function, arguments) switch
    {
        ("round", [var number]) => Round(number),
        ("round", [var number, var step]) => Round(number, step),
        ("floor", [var number]) => Math.Floor(number),
        ("ceil", [var number]) => Math.Ceiling(number),
        ("min", _) => arguments.Min(),
        ("max", _) => arguments.Max(),
        _ => throw new FormatException($"there is no function '{function}' of {arguments.Length} numbers"),
    };

    static double Number(string value) =>
        IsNumber(value, out double number) ? number : throw new FormatException($"'{value}' is no number");

    /// <summary>
    /// Removes the next token only if it matches; otherwise the queue stays untouched and the
    /// caller can try another.
    /// </summary>
    bool Take(string token) => tokens.TryPeek(out string? next) && next == token && tokens.TryDequeue(out _);

    /// <summary>
    /// C# evaluates the value argument before the body runs, so the inner expression has consumed
    /// its tokens by the time the closing one is sought.
    /// </summary>
    T Before<T>(string closing, T value) => Take(closing) ? value : throw new FormatException($"'{closing}' is missing");

    /// <summary>
    /// A hole ends at the first "}", so a formula cannot contain one.
    /// </summary>
    [GeneratedRegex(@"\$\{([^}]*)\}")]
    private static partial Regex Hole();

    /// <summary>
    /// Letters, digits, underscores and dots form one token, any other visible character its own:
    /// "2.5*a.b" gives 2.5, * and a.b. A minus is therefore never part of a number token.
    /// </summary>
    [GeneratedRegex(@"[\w.]+|\S")]
    private static partial Regex Token();
}
