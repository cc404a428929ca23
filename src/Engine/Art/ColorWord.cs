using SkiaSharp;

namespace Lampshore.Engine.Art;

/// <summary>
/// A colour as content writes it, "cloth--@40": a name or hex value, steps lighter (+) and darker (-), opacity in percent.
/// </summary>
public readonly record struct ColorWord(string Name, string Steps, byte Alpha)
{
    const float Lighter = 0.7f, Darker = -1;

    public static ColorWord Parse(string word, DataLine line)
    {
        string[] halves = word.Split('@', 2);
        string name = halves[0].TrimEnd('+', '-');
        float percent = halves.Length > 1 ? Math.Clamp(line.Number(halves[1]), 0, 100) : 100;
        return new(name, halves[0][name.Length..], (byte)MathF.Round(percent * 2.55f));
    }

    /// <summary>The colour that the name stands for, with the word's steps and opacity.</summary>
    public SKColor Apply(SKColor named)
    {
        foreach (char step in Steps) named = Tone.Step(named, step == '+' ? Lighter : Darker);
        return named.WithAlpha(Alpha);
    }
}
