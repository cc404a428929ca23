using System.Globalization;
using System.Numerics;

namespace Lampshore.Engine;

/// <summary>
/// One line of the text format that figures, effects and sounds are written in: a key, its words, and the lines indented
/// below it. "# " starts a comment, "\" at the end joins the next line.
/// </summary>
public sealed class DataLine(string key, string[] words, Place place)
{
    public string Key { get; } = key;
    public string[] Words { get; } = words;
    public Place Place { get; } = place;
    public List<DataLine> Children { get; } = [];

    /// <summary>The outermost lines of a file's text.</summary>
    public static List<DataLine> Parse(string text, string file)
    {
        var outermost = new List<DataLine>();
        var open = new Stack<(int Indent, DataLine Line)>();
        string[] lines = text.Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            var place = new Place(file, i + 1);
            string line = WithoutComment(lines[i]);
            while (line.EndsWith('\\') && i + 1 < lines.Length) line = line[..^1] + " " + WithoutComment(lines[++i]);
            string[] all = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (all.Length == 0) continue;

            int indent = line.Length - line.AsSpan().TrimStart().Length;
            while (open.Count > 0 && open.Peek().Indent >= indent) open.Pop();
            var parsed = new DataLine(all[0], all[1..], place);
            (open.Count > 0 ? open.Peek().Line.Children : outermost).Add(parsed);
            open.Push((indent, parsed));
        }
        return outermost;
    }

    public DataLine? Child(string key) => Children.Find(c => c.Key == key);

    public string Word(int index) => index < Words.Length ? Words[index] : throw Error($"'{Key}' needs at least {index + 1} words");

    public string Word(int index, string fallback) => index < Words.Length ? Words[index] : fallback;

    public float Number(int index) => Number(Word(index));

    public float Number(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number)
            ? number
            : throw Error($"expected a number, found '{word}'");

    /// <summary>"1,2,3".</summary>
    public float[] Numbers(string word) => Array.ConvertAll(word.Split(','), Number);

    /// <summary>"x,y", or one number for both.</summary>
    public Vector2 Point(string word) => Numbers(word) switch
    {
        [var both] => new(both),
        [var x, var y] => new(x, y),
        _ => throw Error($"expected x,y, found '{word}'"),
    };

    /// <summary>The words from <paramref name="first"/> on, two by two: "turn 60 len 30".</summary>
    public IEnumerable<(string Name, string Value)> Pairs(int first) =>
        Words.Skip(first).Chunk(2).Select(pair => pair.Length == 2 ? (pair[0], pair[1]) : throw Error($"'{pair[0]}' needs a value"));

    /// <summary>The line that begins at one of this line's words, with the same lines below it.</summary>
    public DataLine From(int word)
    {
        var inner = new DataLine(Word(word), Words[(word + 1)..], Place);
        inner.Children.AddRange(Children);
        return inner;
    }

    public ContentException Error(string problem) => new(Place, problem);

    static string WithoutComment(string line)
    {
        line = line.TrimEnd();
        if (line.StartsWith('#') || line.AsSpan().TrimStart() is "#") return "";
        int comment = line.IndexOf(" # ", StringComparison.Ordinal);
        return comment < 0 ? line : line[..comment].TrimEnd();
    }
}
