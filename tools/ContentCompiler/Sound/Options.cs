namespace Lampshore.ContentCompiler.Sounds;

/// <summary>
/// The "word value word value" part of a line. It remembers which words were asked for, so that a mistyped one, or one that
/// means nothing in this place, does not pass in silence.
/// </summary>
sealed class Options
{
    readonly HashSet<string> known = [];

    /// <param name="first">How many words come before the pairs.</param>
    public Options(DataLine line, int first)
    {
        Line = line;
        if (line.Words.Length < first) throw line.Error($"'{line.Key}' needs at least {first} words");
        if ((line.Words.Length - first) % 2 != 0)
            throw line.Error($"expected words with their values, but '{line.Words[^1]}' is left over");
        Pairs = [.. line.Words.Skip(first).Chunk(2).Select(pair => (pair[0], pair[1]))];
    }

    public DataLine Line { get; }

    public IReadOnlyList<(string Word, string Value)> Pairs { get; }

    /// <summary>Answers for the words that this line leaves out: the recipe of a sound.</summary>
    public Options? Fallback { get; set; }

    public string? Text(string word)
    {
        known.Add(word);
        string? fallback = Fallback?.Text(word);
        return Pairs.FirstOrDefault(pair => pair.Word == word).Value ?? fallback;
    }

    public double? Number(string word, double least = double.MinValue, double most = double.MaxValue)
    {
        if (Text(word) is not { } text) return null;
        double number = Line.Exact(text);
        if (number < least) throw Line.Error($"'{word}' must be at least {least}");
        return number <= most ? number : throw Line.Error($"'{word}' must be at most {most}");
    }

    /// <summary>A time: never below zero, and short enough to fit into memory.</summary>
    public double? Seconds(string word) => Number(word, 0, 120);

    public int Count(string word, int usual) => (int)(Number(word, 1, 1000) ?? usual);

    public Contour? Contour(string word) => Text(word) is { } text ? new(text, Line) : null;

    public int Key(string word, string usual) => Line.Note(Text(word) ?? usual);

    /// <summary>Call it when all that the line may say has been asked for.</summary>
    public void RefuseOthers()
    {
        if (Pairs.FirstOrDefault(pair => !known.Contains(pair.Word)).Word is { } other)
            throw Line.Error($"'{other}' is no word here; there are: {string.Join(' ', known.Order(StringComparer.Ordinal))}");
    }
}
