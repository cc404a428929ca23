using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;

namespace Lampshore.Engine.Ui;

/// <summary>How one stretch of a text is written.</summary>
sealed record Pen(FontFace Face, float Size, string Paint, bool Italic = false, bool Underlined = false, bool Raised = false);

/// <summary>Characters written with one pen, or a picture of that size.</summary>
readonly record struct Stretch(Pen Pen, string Text, PictureSource? Picture = null, Vector2 PictureSize = default);

/// <summary>Reads the tags of a text. Texts also come from players, so what cannot be read is shown as it is, or left out.</summary>
static partial class Markup
{
    /// <summary>An inline picture without a size is this many font sizes high.</summary>
    const float PictureHeight = 1.15f;

    const float LargestSize = 600;

    /// <summary>Replaces "{name}" and "{name=sample}" by the variable's value; one that is not set shows its sample.</summary>
    public static string Fill(string template, IReadOnlyDictionary<string, string>? variables)
    {
        if (!template.Contains('{')) return template;

        // By hand: the first call of Regex.Replace with a function takes long enough to compile to halt the picture.
        var filled = new StringBuilder();
        int read = 0;
        foreach (Match found in Variable().Matches(template))
        {
            filled.Append(template, read, found.Index - read);
            filled.Append(variables?.GetValueOrDefault(found.Groups[1].Value) ?? found.Groups[2].Value);
            read = found.Index + found.Length;
        }
        return filled.Append(template, read, template.Length - read).ToString();
    }

    public static IEnumerable<string> VariablesIn(string template) => Variable().Matches(template).Select(found => found.Groups[1].Value);

    public static List<Stretch> Read(string text, Pen plain)
    {
        if (!text.AsSpan().ContainsAny('[', '<')) return [new(plain, text)];
        var stretches = new List<Stretch>();
        var before = new Dictionary<string, Stack<Pen>>(); // for each open tag the pen that it took over, by the tag's name
        var pen = plain;
        int read = 0;
        foreach (Match tag in Tag().Matches(text))
        {
            stretches.Add(new(pen, text[read..tag.Index]));
            read = tag.Index + tag.Length;
            string name = tag.Groups["name"].Value, value = tag.Groups["value"].Value;
            if (name == "br") stretches.Add(new(pen, "\n"));
            else if (name == "img") stretches.AddRange(Picture(AttributesOf(tag), pen));
            else if (tag.Groups["close"].Success)
            {
                if (before.GetValueOrDefault(name)?.TryPop(out var old) == true) pen = Undo(pen, name, old);
            }
            else
            {
                if (!before.TryGetValue(name, out var pens)) before[name] = pens = [];
                pens.Push(pen);
                pen = Apply(pen, name, value);
            }
        }
        stretches.Add(new(pen, text[read..]));
        return stretches;
    }

    /// <summary>The addresses of its inline pictures.</summary>
    public static IEnumerable<string> PicturesIn(string text) =>
        Tag().Matches(text).Where(tag => tag.Groups["name"].Value == "img").Select(tag => AttributesOf(tag).GetValueOrDefault("src", ""));

    static Dictionary<string, string> AttributesOf(Match tag) =>
        tag.Value[0] == '<' ? Attributes(tag.Groups["value"].Value) : ShortForm(tag.Groups["value"].Value);

    static Pen Apply(Pen pen, string tag, string value) => tag switch
    {
        "b" when pen.Face == FontFace.Body => pen with { Face = FontFace.Bold },
        "i" => pen with { Italic = true },
        "u" => pen with { Underlined = true },
        "sup" => pen with { Raised = true },
        "size" when Words.IsNumber(value, out float size) => pen with { Size = Math.Clamp(size, 1, LargestSize) },
        "color" when value.Replace(',', ' ') is var paint && IsPaint(paint) =>
            pen with { Paint = Theme.Current.PaintForTag(paint) },
        _ => pen,
    };

    /// <summary>Takes back only what the tag had changed: tags may close in any order, or never.</summary>
    static Pen Undo(Pen pen, string tag, Pen before) => tag switch
    {
        "b" => pen with { Face = before.Face },
        "i" => pen with { Italic = before.Italic },
        "u" => pen with { Underlined = before.Underlined },
        "sup" => pen with { Raised = before.Raised },
        "size" => pen with { Size = before.Size },
        _ => pen with { Paint = before.Paint },
    };

    static bool IsPaint(string words)
    {
        try
        {
            Ink.Checked(words);
            return true;
        }
        catch (FormatException)
        {
            return false;
        }
    }

    /// <summary>"[img=ui://Lib/coin 60]": the percentage is of the usual height in this text.</summary>
    static Dictionary<string, string> ShortForm(string value) =>
        new() { ["src"] = Words.Split(value).FirstOrDefault(""), ["share"] = Words.Split(value).ElementAtOrDefault(1) ?? "" };

    static Dictionary<string, string> Attributes(string inside) => Attribute().Matches(inside)
        .DistinctBy(found => found.Groups[1].Value).ToDictionary(found => found.Groups[1].Value, found => found.Groups[2].Value);

    static IEnumerable<Stretch> Picture(Dictionary<string, string> given, Pen pen)
    {
        string address = given.GetValueOrDefault("src", "");
        if (PictureSource.Find(address) is not { } picture)
        {
            Log.Once(Log.MissingContent, $"There is no picture '{address}'");
            yield break;
        }
        var natural = picture.NaturalSize;
        float share = Words.IsNumber(given.GetValueOrDefault("share", ""), out float percent) ? percent / 100 : 1;
        float? across = Zoom("width", natural.X), down = Zoom("height", natural.Y);
        float usual = pen.Size * PictureHeight * share / Math.Max(natural.Y, 1);
        var size = natural * new Vector2(across ?? down ?? usual, down ?? across ?? usual);
        yield return new(pen, "", picture, Vector2.Clamp(size, Vector2.One, new(LargestSize)));

        float? Zoom(string side, float length) =>
            given.GetValueOrDefault(side) is { } word && Words.IsNumber(word.TrimEnd('%'), out float number)
            ? number / (word.EndsWith('%') ? 100 : Math.Max(length, 1))
            : null;
    }

    [GeneratedRegex(@"\{([A-Za-z_]\w*)(?:=([^{}]*))?\}")]
    private static partial Regex Variable();

    [GeneratedRegex(@"\[(?<close>/)?(?<name>color|size|b|i|u|sup|img)(?:=(?<value>[^\[\]]*))?\]|<(?<name>img|br)\b(?<value>[^<>]*?)/?>")]
    private static partial Regex Tag();

    [GeneratedRegex("""\b(\w+)\s*=\s*['"]?([^'"\s]*)""")]
    private static partial Regex Attribute();
}
