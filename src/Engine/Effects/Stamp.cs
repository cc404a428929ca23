using SkiaSharp;

namespace Lampshore.Engine.Effects;

/// <summary>A shape in one colour, and its place in the <see cref="Atlas"/> once it is painted.</summary>
public sealed class Stamp
{
    volatile int edition;

    internal Stamp(DataLine shape, SKColor[] tint)
    {
        Shape = shape;
        Tint = tint;
    }

    internal DataLine Shape { get; }
    internal SKColor[] Tint { get; }

    /// <summary>Its pixels in the atlas.</summary>
    internal SKRect Source { get; set; }

    /// <summary>What those pixels cover when it is drawn at size 1; empty when it could not be painted.</summary>
    internal SKRect Box { get; set; }

    /// <summary>The first edition of the atlas that holds it; 0 until it is painted.</summary>
    internal int Edition { get => edition; set => edition = value; }
}
