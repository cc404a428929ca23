namespace Lampshore.Engine.Ui;

/// <summary>The Chinese words of two characters and more that lines had better not break in.</summary>
public sealed class WordList
{
    public const string File = "words.txt";

    static readonly WordList none = new([]);

    readonly HashSet<string>.AlternateLookup<ReadOnlySpan<char>> words;
    readonly int longest;

    static WordList() => Runtime.Stopped += () => Known = none;

    public WordList(params IEnumerable<string> words)
    {
        var all = words.ToHashSet();
        longest = all.Select(word => word.Length).DefaultIfEmpty().Max();
        this.words = all.GetAlternateLookup<ReadOnlySpan<char>>();
    }

    /// <summary>The one that texts are laid out by. Forgotten when the engine stops.</summary>
    public static WordList Known { get; set; } = none;

    /// <summary>The list that the content compiler has written, a word a line.</summary>
    public static WordList Read()
    {
        if (Resources.Folder.ReadText(File) is { } text) return new(text.Split('\n'));
        Log.Warning($"{File}: missing, so lines may break inside words");
        return none;
    }

    /// <summary>For each character, whether a line that began there would tear a word.</summary>
    internal bool[] FindTears(ReadOnlySpan<char> text)
    {
        bool[] tears = new bool[text.Length];
        for (int start = 0; start < text.Length; start++)
        {
            int length = Math.Min(longest, text.Length - start);
            while (length > 1 && !words.Contains(text.Slice(start, length))) length--;
            if (length > 1) tears.AsSpan(start + 1, length - 1).Fill(true);
        }
        return tears;
    }
}
