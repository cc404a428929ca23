namespace Lampshore.Engine.Effects;

/// <summary>Walks through a line of words that may each be followed by a value.</summary>
sealed class WordReader(DataLine line, int start = 0)
{
    int next = start;
    string word = "";

    /// <summary>None at the end of the line.</summary>
    public string? Next() => next < line.Words.Length ? word = line.Words[next++] : null;

    public ContentException Unknown() => line.Error($"unknown word '{word}'");

    public string Text() => next < line.Words.Length ? line.Words[next++] : throw line.Error($"'{word}' needs a value");

    public float Number() => line.Number(Text());

    public float Positive() => Number() is > 0 and var number ? number : throw line.Error($"'{word}' must be above 0");

    /// <summary>"10..20", or one number for both ends.</summary>
    public (float From, float To) Range() => Two("..", line.Number);

    public Curve Curve() => Effects.Curve.Parse(Text(), line);

    /// <summary>"x,y".</summary>
    public (Curve X, Curve Y) Curves() => Two(",", text => Effects.Curve.Parse(text, line));

    (T, T) Two<T>(string between, Func<string, T> read)
    {
        string[] both = Text().Split(between, 2);
        return (read(both[0]), read(both[^1]));
    }
}
