using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Effects;

/// <summary>Colours by name. A name may stand for several colours: the rainbow of the fifth quality.</summary>
public sealed class Palette
{
    readonly Dictionary<string, SKColor[]> names = [];

    /// <summary>"gold", "ffcc00", "tint--@40"; "tint" is the colour that the shape is asked for in.</summary>
    public SKColor[] Read(string word, SKColor[] tint, DataLine line)
    {
        var color = ColorWord.Parse(word, line);
        var named = color.Name == "tint" ? tint
            : names.GetValueOrDefault(color.Name)
            ?? (Tone.TryParse(color.Name, out var hex) ? [hex] : throw line.Error($"no colour '{color.Name}'"));
        return Array.ConvertAll(named, one => color.Apply(one).WithAlpha((byte)(one.Alpha * color.Alpha / 255)));
    }

    /// <summary>The colour that a word of the line names.</summary>
    public SKColor Color(DataLine line, int word) => Read(line.Word(word), [SKColors.White], line)[0];

    internal void Add(DataLine line) => names[line.Key] = [.. line.Words.DefaultIfEmpty("").Select(hex => Tone.Parse(hex, line))];
}
