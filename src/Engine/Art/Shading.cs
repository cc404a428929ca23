using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Art;

/// <summary>How a material takes the light, in colour steps: depth of the shade, strength of the bright edge and of the gradient.</summary>
public readonly record struct Finish(float Shade, float Rim, float Gradient);

/// <summary>The house style: every body gets a dark outline, a shaded side, a lit side and a bright edge.</summary>
public static class Shading
{
    /// <summary>The one colour of all outlines.</summary>
    public static readonly SKColor Ink = new(0x1b, 0x10, 0x30);

    /// <summary>The light comes from the upper front.</summary>
    static readonly Vector2 toLight = new(0.62f, -0.78f);

    const float ShadeShare = 0.17f, ThinnestShade = 1.2f, DeepestShade = 7;
    const float RimInset = 1.6f, WidestRim = 2.2f;

    /// <summary>
    /// Adds a body. Outline and paint go to separate lists, so that the outlines of several bodies can lie behind them all.
    /// </summary>
    public static void Fill(List<Area> ink, List<Area> paint, SKPath path, SKColor color, Finish finish, float outline)
    {
        ink.Add(Area.Stroke(path, Ink, outline * 2, filled: true));
        // A thin seam in a dark tone of the body's own colour sets it off from its neighbours within the same outline.
        paint.Add(Area.Stroke(path, Tone.Mix(Tone.Step(color, -2.2f), Ink, 0.45f), outline * 0.9f));
        paint.Add(Area.Flat(path, Tone.Step(color, -finish.Shade)));

        var box = path.TightBounds;
        float depth = Math.Clamp(MathF.Min(box.Width, box.Height) * ShadeShare, ThinnestShade, DeepestShade);
        using var lit = LitSide(path, depth);
        paint.Add(Area.Downward(lit, box, Tone.Step(color, finish.Gradient), color, Tone.Step(color, -finish.Gradient)));
        if (finish.Rim <= 0 || depth < RimInset) return;
        using var rim = Rim(path, MathF.Min(depth * 0.45f, WidestRim));
        paint.Add(Area.Flat(rim, Tone.Step(color, finish.Rim)));
    }

    /// <summary>The path without a crescent of this depth on the side away from the light.</summary>
    public static SKPath LitSide(SKPath path, float depth)
    {
        using var moved = path.Moved(toLight.X * depth, toLight.Y * depth);
        return path.Within(moved);
    }

    static SKPath Rim(SKPath path, float width)
    {
        using var edge = path.Stroked(RimInset);
        using var inner = path.Without(edge);
        using var moved = inner.Moved(-toLight.X * width, -toLight.Y * width);
        return inner.Without(moved);
    }
}
