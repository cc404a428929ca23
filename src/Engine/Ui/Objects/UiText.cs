using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>
/// A text, with tags for colours, sizes and inline pictures, and with variables. Without a width it is as large as its words, and
/// that is known as soon as they are set.
/// </summary>
public class UiText : UiObject
{
    const float SizeStep = 2;

    Dictionary<string, string>? variables;
    (string Text, TextStyle Style, bool HasTags, float Widest, float Highest) laidOutFor;
    TextLayout? layout;

    /// <summary>With its tags, and with its variables not filled in.</summary>
    public virtual string Text { get; set => Reshape(ref field, value ?? ""); } = "";

    /// <summary>With its variables filled in.</summary>
    public string FilledText => HasTags ? Markup.Fill(Text, variables) : Text;

    public override string Title
    {
        get => Text;
        set => Text = value;
    }

    public SKColor Color
    {
        get => Ink.Of(Style.Paint).First;
        set => Style = Style with { Paint = $"#{value.Red:X2}{value.Green:X2}{value.Blue:X2}{value.Alpha:X2}" };
    }

    public float FontSize
    {
        get => Style.Size;
        set => Style = Style with { Size = value };
    }

    public bool Underlined
    {
        get => Style.Underlined;
        set => Style = Style with { Underlined = value };
    }

    /// <summary>Off, brackets and braces stand for themselves: for what players have written.</summary>
    public bool HasTags { get; set => Reshape(ref field, value); } = true;

    /// <summary>So many of its first letters can be seen; the others keep their room, so that no word moves while a text is being typed.</summary>
    public int LettersShown { get; set => Repaint(ref field, value); } = int.MaxValue;

    /// <summary>The size of its words, whatever that of its box is.</summary>
    public Vector2 TextSize
    {
        get
        {
            EnsureLayout();
            return Layout.Size;
        }
    }

    /// <summary>How many of its lines begin inside a word, after a number that counts, or with a phrase's last character.</summary>
    public int TornWords
    {
        get
        {
            EnsureLayout();
            return Layout.TornWords;
        }
    }

    internal TextStyle Style { get; set => Reshape(ref field, value); } = TextStyle.Plain;

    /// <summary>The width at which a text without one of its own breaks its lines.</summary>
    internal float WrapWidth { get; set => Reshape(ref field, value); } = float.PositiveInfinity;

    /// <summary>It breaks no lines, and gets smaller when it would not fit its width.</summary>
    internal bool Shrinks { get; set => Reshape(ref field, value); }

    /// <summary>Above 0, its letters get smaller, down to this size, until its lines fit its height.</summary>
    internal float LeastSize { get; set => Reshape(ref field, value); }

    internal float Zoom => Shrinks && MeasuredSize.X > 0 ? Math.Min(MeasuredSize.X / Layout.Size.X, 1) : 1;

    /// <summary>Where its words are on the screen, without the room between lines.</summary>
    internal SKRect Written
    {
        get
        {
            var words = TextSize * Zoom;
            var corner = (Size - words) * new Vector2(Style.Across.Share(), Style.Down.Share());
            var leading = new Vector2(0, Style.Size * Zoom * (Style.Leading - 1) / 2);
            var from = ToRoot(corner + leading);
            var to = ToRoot(corner + words - leading);
            return new SKRect(from.X, from.Y, to.X, to.Y).Standardized;
        }
    }

    /// <summary>Where on the screen there is something to read or to fill in within that object.</summary>
    public static IEnumerable<SKRect> WordsWithin(UiObject thing) =>
        from text in thing.Shown.OfType<UiText>()
        where (text is UiTextInput || text.FilledText.Trim() != "") && !ScrollPane.CutsOff(text)
        select text is UiTextInput ? text.RootBounds : text.Written;

    internal IEnumerable<string> UnsetVariables =>
        HasTags ? Markup.VariablesIn(Text).Where(name => variables?.ContainsKey(name) != true) : [];

    private protected TextLayout Layout => layout!;

    private protected virtual string ShownText => FilledText;

    private protected virtual TextStyle ShownStyle => Style;

    private protected virtual bool BreaksLines => !Shrinks;

    /// <summary>Fills "{name}" in this and every later text.</summary>
    public UiText SetVar(string name, object? value)
    {
        (variables ??= [])[name] = value?.ToString() ?? "";
        InvalidateLayout();
        return this;
    }

    private protected override Vector2 SizeFrom(float? width, float? height, Vector2 room)
    {
        float widest = BreaksLines ? width ?? WrapWidth : float.PositiveInfinity;
        float highest = LeastSize > 0 ? height ?? float.PositiveInfinity : float.PositiveInfinity;
        var wanted = (ShownText, ShownStyle, HasTags, widest, highest);
        if (layout == null || wanted != laidOutFor)
        {
            laidOutFor = wanted;
            Repaint(ref layout, LayOut());
        }
        return new(width ?? Math.Min(Layout.Size.X, Shrinks ? WrapWidth : float.MaxValue), height ?? Layout.Size.Y);
    }

    TextLayout LayOut()
    {
        float size = laidOutFor.Style.Size;
        var best = LayOut(size);
        while (best.Size.Y > laidOutFor.Highest && size - SizeStep >= LeastSize) best = LayOut(size -= SizeStep);
        if (LeastSize == 0) return best;

        // Another line may spare it a torn word, or letters that are a step smaller.
        foreach (float other in (float[])[size, Math.Max(size - SizeStep, LeastSize)])
        {
            if (best.TornWords == 0) break;
            var lines = LayOut(other, sparesWords: true);
            if (lines.TornWords < best.TornWords && lines.Size.Y <= laidOutFor.Highest) best = lines;
        }
        return best;
    }

    TextLayout LayOut(float size, bool sparesWords = false) =>
        new(laidOutFor.Text, laidOutFor.Style with { Size = size }, HasTags, laidOutFor.Widest, sparesWords);

    private protected override Artwork? Content(string tint)
    {
        float zoom = Zoom;
        return Layout.ToArtwork(MeasuredSize / zoom, tint, LettersShown) is { } words
            ? GroupArt.Of([new(words, SKMatrix.CreateScale(zoom, zoom))])
            : null;
    }
}
