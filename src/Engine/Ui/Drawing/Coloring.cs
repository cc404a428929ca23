using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>What the objects around a picture do to its colours.</summary>
/// <param name="Factor">Multiplies red, green, blue and opacity.</param>
readonly record struct Coloring(Vector4 Factor, bool Gray)
{
    public static readonly Coloring None = new(Vector4.One, false);

    /// <summary>A grey that is a little dark and blue, like the rest of the night.</summary>
    public static readonly SKColorFilter GrayFilter = SKColorFilter.CreateColorMatrix(
        [.24f, .44f, .1f, 0, .02f, .24f, .45f, .11f, 0, .03f, .25f, .47f, .14f, 0, .05f, 0, 0, 0, 1, 0]);

    public float Alpha => Factor.W;

    public Coloring With(Vector4 factor, bool gray) => new(Factor * factor, Gray || gray);

    /// <summary>Sets up a paint for something of that colour; white for an image.</summary>
    public void Apply(SKPaint paint, SKColor color)
    {
        paint.Color = color.WithAlpha((byte)MathF.Round(color.Alpha * Alpha));
        if (Factor.AsVector3() == Vector3.One)
        {
            paint.ColorFilter = Gray ? GrayFilter : null;
            return;
        }
        using var shade = SKColorFilter.CreateBlendMode((Factor with { W = 1 }).ToColor(), SKBlendMode.Modulate);
        using var both = Gray ? SKColorFilter.CreateCompose(shade, GrayFilter) : null;
        paint.ColorFilter = both ?? shade;
    }
}
