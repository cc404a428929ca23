/*
 * Turns the words of a paint into colour stops and, on request, into a SkiaSharp paint for a given
 * box. Parse lets direction words set the spread, angle, centre or radius and reads the rest as
 * colours, calling itself for names and for the tint. On then uses a plain colour for one stop and
 * a shader for several. Once parsed, an ink holds at least one stop and nothing here changes it.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>
/// One colour or a gradient, written as words: "[right | 45deg | radial | sweep] [c:x,y] [r:n] colour[@percent] ...". A colour is
/// #RRGGBB, a paint's name or "tint", then any of /opacity, +lighter and -darker in percent.
/// </summary>
sealed partial class Ink
{
    public const string TintWord = "tint", UsualTint = "gold";

    /// <summary>
    /// Counts names within names, the tint included. Depths 0 to 8 are read; a paint that leads
    /// back to itself reaches 9 and throws instead of recursing without end.
    /// </summary>
    const int DeepestNaming = 8;

    /// <summary>Warm colours darken towards brown: towards blue-black, yellow would turn olive.</summary>
    static readonly SKColor coolDark = new(5, 8, 24), warmDark = new(84, 20, 4);

    readonly List<(SKColor Color, float? At)> stops = [];
    Spread spread;
    float degrees = 90, radius = .5f;
    Vector2 centre = new(.5f);

    enum Spread { Linear, Radial, Sweep }

    public bool IsSolid => stops.Count == 1;

    public SKColor First => stops[0].Color;

    public static Ink Of(string words, string tint = UsualTint) => Theme.Current.InkOf(words, tint);

    public static Ink Parse(string words, string tint, Theme theme) => Parse(words, tint, theme, depth: 0);

    /// <summary>The words themselves, once it is certain that they can be read.</summary>
    public static string Checked(string words)
    {
        Of(words);
        return words;
    }

    public static bool IsTinted(string? words) => words?.Contains(TintWord, StringComparison.Ordinal) == true;

    /// <summary>A new paint for something that fills the box.</summary>
    public SKPaint On(SKRect box, float alpha = 1)
    {
        var color = IsSolid ? First : SKColors.White;
        using var shader = IsSolid ? null : Shader(box);
        return new SKPaint { IsAntialias = true, Color = color.WithAlpha((byte)(color.Alpha * alpha)), Shader = shader };
    }

    SKShader Shader(SKRect box)
    {
        SKColor[] colors = [.. stops.Select(stop => stop.Color)];
        // Three stops without a percentage land on 0, .5 and 1. The division needs two stops or
        // more, which holds because On comes here only when the ink is not solid.
        float[] places = [.. stops.Select((stop, i) => stop.At ?? i / (stops.Count - 1f))];
        var middle = new SKPoint(box.Left + centre.X * box.Width, box.Top + centre.Y * box.Height);
        if (spread == Spread.Sweep) return SKShader.CreateSweepGradient(middle, colors, places);
        if (spread == Spread.Radial)
            return SKShader.CreateRadialGradient(middle, Math.Max(1, radius * Math.Max(box.Width, box.Height)),
                colors, places, SKShaderTileMode.Clamp);

        // 0 degrees points right and 90 down. Half the box's extent along the angle goes to each
        // side of the middle, so the ends just reach the outermost corners: 45 degrees in a 100 by
        // 100 box gives a half of (50, 50).
        var (sin, cos) = float.SinCosPi(degrees / 180);
        var half = new Vector2(cos, sin) * (Math.Abs(cos) * box.Width + Math.Abs(sin) * box.Height) / 2;
        var boxMiddle = new Vector2(box.MidX, box.MidY);
        return SKShader.CreateLinearGradient(boxMiddle - half, boxMiddle + half, colors, places, SKShaderTileMode.Clamp);
    }

    static Ink Parse(string text, string tint, Theme theme, int depth)
    {
        if (depth > DeepestNaming) throw new FormatException($"the paint '{text}' names itself");
        var ink = new Ink();
        // The filter does work too: TakeDirection stores direction words in the ink, and what it
        // turns down is left as colours. This has to come before allTints, which reads the spread.
        string[] words = Words.Split(text), colors = [.. words.Where(word => !ink.TakeDirection(word))];
        if (colors.Length == 0) throw new FormatException($"expected a colour, found '{text}'");

        // A tint that is itself a gradient (the rainbow) takes the place of a plain run of tints; elsewhere its first colour stands for it.
        bool allTints = ink.spread != Spread.Radial && colors.All(word => word.StartsWith(TintWord, StringComparison.Ordinal));
        foreach (string word in colors)
        {
            if (ColorWord().Match(word) is not { Success: true, Groups: var parts })
                throw new FormatException($"expected a colour, found '{word}'");
            string name = parts[1].Value, changes = parts[2].Value;
            // The tint's own text is read with the usual tint, so a tint written as "tint" ends at
            // gold and does not call for itself.
            var named = name[0] == '#' ? Plain(name)
                : Parse(name == TintWord ? tint : theme.PaintNamed(name), name == TintWord ? UsualTint : tint, theme, depth + 1);
            if (!named.IsSolid && (colors.Length == 1 || allTints))
            {
                // A gradient named alone, or standing for a run of tints, brings its direction
                // along; "right" before a single name wins over it.
                if (words.Length == 1 || colors.Length > 1) ink.TakeDirection(named);
                // The first word's changes go on every stop, and the words after it are not read.
                ink.stops.AddRange(named.stops.Select(stop => (Changed(stop.Color, changes), stop.At)));
                break;
            }
            ink.stops.Add((Changed(named.First, changes), parts[3].Success ? Words.Number(parts[3].Value) / 100 : null));
        }
        return ink;
    }

    static Ink Plain(string hex)
    {
        // #112233 is padded to 112233FF, and rotating by one byte gives FF112233, the alpha-first
        // order that SKColor takes.
        uint rgba = Convert.ToUInt32(hex[1..].PadRight(8, 'F'), 16);
        return new Ink { stops = { (new SKColor(BitOperations.RotateRight(rgba, 8)), null) } };
    }

    void TakeDirection(Ink other)
    {
        spread = other.spread;
        degrees = other.degrees;
        centre = other.centre;
        radius = other.radius;
    }

    bool TakeDirection(string word)
    {
        if (word is "radial" or "sweep") spread = Words.Choice<Spread>(word);
        else if (word is "right" or "down") degrees = word == "right" ? 0 : 90;
        else if (word is [.. var angle, 'd', 'e', 'g']) degrees = Words.Number(angle);
        else if (word is ['c', ':', .. var point]) centre = Words.Pair(point.Replace(',', ' ')) / 100;
        else if (word is ['r', ':', .. var length]) radius = Words.Number(length) / 100;
        else return false;
        return true;
    }

    static SKColor Changed(SKColor color, string changes)
    {
        foreach (Match change in Change().Matches(changes))
        {
            float share = Math.Min(Words.Number(change.Value[1..]) / 100, 1);
            // Judged anew for each change: (255, 215, 0) is warm, while pure red is not, having no
            // more green than blue.
            bool isWarm = color.Red > color.Blue + 90 && color.Green > color.Blue + 20;
            var towards = change.Value[0] switch { '/' => color, '+' => SKColors.White, _ => isWarm ? warmDark : coolDark };
            // Opacity multiplies the alpha so far, so /50/50 leaves about a quarter; lighter and
            // darker keep it.
            byte alpha = change.Value[0] == '/' ? (byte)(color.Alpha * share) : color.Alpha;
            color = Vector4.Lerp(color.ToVector(), towards.ToVector(), share).ToColor().WithAlpha(alpha);
        }
        return color;
    }

    [GeneratedRegex(@"^(#[0-9a-fA-F]{6}(?:[0-9a-fA-F]{2})?|[a-zA-Z]\w*)((?:[/+\-]\d+)*)(?:@(-?\d+))?$")]
    private static partial Regex ColorWord();

    [GeneratedRegex(@"[/+\-]\d+")]
    private static partial Regex Change();
}
