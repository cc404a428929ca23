namespace Lampshore.ContentCompiler.Sounds;

/// <summary>Reading the words of sounds and scores; every fault names its line.</summary>
static class LineReading
{
    /// <summary>The number as it is written: ".1" as a float is not a tenth, and times are compared with bar lines.</summary>
    public static double Exact(this DataLine line, string word) => Math.Round(line.Number(word), 6);

    public static int Note(this DataLine line, string word) =>
        Units.Key(word) ?? throw line.Error($"expected a note like F#4, found '{word}'");

    public static T Pick<T>(this IReadOnlyDictionary<string, T> choices, string name, string what, DataLine line) =>
        choices.TryGetValue(name, out var choice)
            ? choice
            : throw line.Error($"'{name}' is no {what}; there are: {string.Join(' ', choices.Keys)}");

    /// <summary>The line and all below it without comments, spacing and line numbers: all that decides how it sounds.</summary>
    public static string Essence(this DataLine line) =>
        $"{line.Key} {string.Join(' ', line.Words)} ({string.Join(' ', line.Children.Select(Essence))})";
}
