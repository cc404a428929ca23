using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>The ways to put paint on a piece; each is written as its name in small letters (docs/figures.md, "Layers").</summary>
enum Brush { Fill, Flat, Line, In, Cut, Dark, Lite, Glow, Fade }

/// <summary>One line of a piece with its colour resolved: "BRUSH [COLOUR] [NUMBER] SHAPE".</summary>
/// <param name="Number">The width of a line or the radius of a blur.</param>
sealed record Layer(Brush Brush, SKColor Color, Finish Finish, float Number, DataLine Line, int FirstShapeWord)
{
    static readonly Dictionary<string, Brush> brushes = Enum.GetValues<Brush>().ToDictionary(brush => brush.ToString().ToLowerInvariant());

    public static Layer Read(DataLine line, Outfit outfit, PartUse use)
    {
        if (!brushes.TryGetValue(line.Key, out var brush))
            throw line.Error($"expected {string.Join(", ", brushes.Keys)} or cord, found '{line.Key}'");
        if (brush is Brush.Dark or Brush.Lite) return new(brush, default, default, 0, line, FirstShapeWord: 0);
        var word = use.ColorWord(line.Word(0), line);
        bool hasNumber = brush is Brush.Line or Brush.Cut or Brush.Glow;
        return new(brush, outfit.Color(word, line), outfit.Finish(word), hasNumber ? line.Number(1) : 0, line, hasNumber ? 2 : 1);
    }

    public SKPath BuildShape() => Shape.Parse(Line, FirstShapeWord);
}
