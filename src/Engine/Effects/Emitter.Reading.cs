/*
 * Builds an emitter, and through recursion its children, from one data line. The constructor
 * offers each word to the timing, motion and look readers in turn; the one that knows it takes the
 * values after it from the shared WordReader. Colours and the tail are worked out only after that
 * loop, because they depend on the count, period, life and hold read there. The timing check comes
 * last, as it needs the tail.
 */
using SkiaSharp;

namespace Lampshore.Engine.Effects;

// Reads the words of a line.
sealed partial class Emitter
{
    /// <summary>An effect's own lines and so many less one levels of children.</summary>
    public const int MostLevels = 4;

    const int MostAlive = 2000;

    public Emitter(DataLine line, SKColor[] tint, Atlas atlas, int level = 1)
    {
        if (level > MostLevels) throw line.Error($"lines nest at most {MostLevels} deep");
        Kind = line.Key switch
        {
            "ring" => ParticleKind.Ring,
            "slash" => ParticleKind.Slash,
            "bolt" => ParticleKind.Bolt,
            "ribbon" => ParticleKind.Ribbon,
            _ => ParticleKind.Stamp,
        };

        // For a band the key has already given the kind, so its shape is "band" unless "of" names
        // another.
        string shape = Kind == ParticleKind.Stamp ? line.Key : "band", colors = "tint";
        for (var words = new WordReader(line); words.Next() is { } word;)
        {
            if (word == "of") shape = words.Text();
            else if (word == "color") colors = words.Text();
            else if (!ReadTiming(word, words) && !ReadMotion(word, words) && !ReadLook(word, words)) throw words.Unknown();
        }
        // Held values start over every Hold seconds, so the default fade would run again and
        // again; only a line with another fade keeps it.
        if (Hold > 0 && Opacity == fading) Opacity = one;

        Stamps = [.. ReadColors(colors, tint, atlas.Palette, line).Select(color => atlas.Find(shape, color, line))];
        Children = [.. line.Children.Select(child => new Emitter(child, tint, atlas, level + 1))];
        // The 0 serves childless lines and children that are gone before their parent.
        Tail = Children.Select(OutlivedBy).Append(0).Max();
        CheckTiming(line);
    }

    bool ReadTiming(string word, WordReader words)
    {
        switch (word)
        {
            case "n": Count = (int)words.Positive(); break;
            case "gap": Gap = words.Positive(); break;
            case "every": Period = words.Positive(); break;
            // "rate 20" gives a period of .05; as a stream, its particles spread by running
            // number, not by their place in the count.
            case "rate": (Period, IsStream) = (1 / words.Positive(), true); break;
            case "for": For = words.Positive(); break;
            case "wait": Wait = words.Positive(); break;
            case "life": Life = words.Curve(); break;
            case "hold": Hold = words.Positive(); break;
            case "end": AtEnd = true; break;
            default: return false;
        }
        return true;
    }

    bool ReadMotion(string word, WordReader words)
    {
        switch (word)
        {
            case "at": Place = words.Curves(); break;
            case "away": Away = words.Curve(); break;
            case "dir": Directions = words.Range(); break;
            case "swirl": Swirl = words.Number(); break;
            case "tilt": Tilt = words.Number(); break;
            case "fall": Fall = words.Number(); break;
            case "sway": Sway = words.Number(); break;
            case "stay": Stays = true; break;
            default: return false;
        }
        return true;
    }

    bool ReadLook(string word, WordReader words)
    {
        switch (word)
        {
            case "size": Size = words.Curve(); break;
            case "long": Stretch = words.Curve(); break;
            case "turn": Turn = words.Curve(); break;
            case "spin": Spin = words.Number(); break;
            case "fade": Opacity = words.Curve(); break;
            case "aim": Aims = true; break;
            case "flip": Flips = true; break;
            case "flat": LiesFlat = true; break;
            case "under": LiesUnder = true; break;
            case "width": Width = words.Curve(); break;
            case "arc": Arc = words.Curve(); break;
            case "to": Target = words.Curves(); break;
            case "jag": Jag = words.Number(); break;
            default: return false;
        }
        return true;
    }

    /// <summary>
    /// A single name with five colours gives a crowd five stamps of one colour each, but a lone
    /// particle one stamp with all five.
    /// </summary>
    IEnumerable<SKColor[]> ReadColors(string list, SKColor[] tint, Palette palette, DataLine line)
    {
        ColorsInSteps = list.Contains('>');
        SKColor[][] colors = [.. list.Split('>', '|').Select(word => palette.Read(word, tint, line))];
        // Of a rainbow each particle of a crowd takes one colour; a single one wears them all.
        return colors is [var only] && (Count > 1 || Period > 0) ? only.Select(color => new[] { color }) : colors;
    }

    /// <summary>
    /// The shortest life is the worst case: with life 1, a last birth at .4 and a span of .8, the
    /// child outlives its parent by .2. Later births count as if at the parent's death.
    /// </summary>
    float OutlivedBy(Emitter child) => Lasts || child.AtEnd || child.IsEndless
        ? child.Aftermath
        : Math.Min(child.LastBirth - Life.Smallest, 0) + child.Span;

    void CheckTiming(DataLine line)
    {
        if (Count < 1 || Life.Smallest <= 0) throw line.Error("needs a count and a life above 0");
        if (Lasts && Period > 0) throw line.Error("what lasts cannot be born again and again");
        if (AtEnd && IsEndless) throw line.Error("what starts at the end must end by itself");
        // Rounds overlap while older ones still show: 10 particles every .5 seconds with a span of
        // 2 make 10 * (1 + 4) = 50.
        if (Count * (Period > 0 ? 1 + Span / Period : 1) > MostAlive) throw line.Error($"more than {MostAlive} particles at a time");
    }
}
