using System.Globalization;
using System.Numerics;

namespace Lampshore.Game;

/// <summary>
/// A text that packs numbers, points, rewards or lists of them. Pieces are neither trimmed nor dropped when empty, and a piece
/// that is not what was asked for raises a <see cref="FormatException"/>. A cell without text stands for nothing: its lists are empty.
/// </summary>
public readonly struct DesignCell(string? text)
{
    public string? Text => text;

    /// <summary>Nothing, when the text is <paramref name="none"/>.</summary>
    public DesignCell Unless(string none) => text == none ? default : this;

    public int Int() => TryInt() ?? throw Fault("an integer");

    public int? TryInt() => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : null;

    public float Real() => TryReal() ?? throw Fault("a number");

    public float? TryReal() =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number) ? number : null;

    public DesignCell[] Split(char separator, int atLeast = 0)
    {
        string[] texts = text?.Split(separator) ?? [];
        if (texts.Length < atLeast) throw Fault($"{atLeast} parts joined by \"{separator}\"");
        var pieces = new DesignCell[texts.Length];
        for (int i = 0; i < pieces.Length; i++) pieces[i] = new(texts[i]);
        return pieces;
    }

    public List<T> List<T>(char separator, Func<DesignCell, T> read, int atLeast = 0)
    {
        List<T> items = [];
        foreach (var piece in Split(separator, atLeast)) items.Add(read(piece));
        return items;
    }

    public List<string> Texts(char separator = ',') => [.. text?.Split(separator) ?? []];

    public List<int> Ints(char separator = ',', int atLeast = 0) => List(separator, piece => piece.Int(), atLeast);

    public List<float> Reals(int atLeast = 0) => List(',', piece => piece.Real(), atLeast);

    /// <summary>Items of <paramref name="size"/> integers each: "1-2,3-4" with "," between the items and "-" within.</summary>
    public List<T> Tuples<T>(char between, char within, int size, Func<List<int>, T> make) =>
        List(between, item => make(item.Ints(within, size)));

    /// <summary>"x,y".</summary>
    public Vector2 Point(Vector2 whenNothing = default)
    {
        if (text == null) return whenNothing;
        var pieces = Split(',', atLeast: 2);
        return new(pieces[0].Real(), pieces[1].Real());
    }

    /// <summary>"kind,id,count"; none for nothing.</summary>
    public Reward? Reward() => text == null ? null : new Reward(text);

    /// <summary>Rewards joined by "/".</summary>
    public List<Reward> Rewards() => Texts('/').ConvertAll(piece => new Reward(piece));

    FormatException Fault(string expected) => new($"expected {expected}, found \"{text}\"");
}
