using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>A cached image.</summary>
/// <param name="Stretch">Design pixels that are put in at the image's middle on each axis, leaving its corners as they are.</param>
sealed record ImageDrawable(CachedImage Cached, Vector2 Middle = default, Vector2 Stretch = default) : IDrawable
{
    static readonly SKSamplingOptions exact = new(SKFilterMode.Nearest), smooth = new(SKFilterMode.Linear);

    public void Draw(Painter painter, in DrawState state, SKPaint paint)
    {
        if (Cached.Image is not { } image) return;
        var matrix = state.Matrix.PreConcat(SKMatrix.CreateScale(1 / Cached.Density, 1 / Cached.Density));
        bool isExact = Math.Abs(matrix.ScaleX - 1) < 1e-4f && Math.Abs(matrix.ScaleY - 1) < 1e-4f && matrix.SkewX == 0;

        // On whole pixels an image is copied, which is sharper and several times quicker than filtering it.
        painter.Canvas.Concat(isExact ? SKMatrix.CreateTranslation(MathF.Round(matrix.TransX), MathF.Round(matrix.TransY)) : matrix);
        state.Coloring.Apply(paint, SKColors.White);
        if (isExact && Cached.IsOpaque && state.Coloring.Alpha == 1 && paint.BlendMode == SKBlendMode.SrcOver)
            paint.BlendMode = SKBlendMode.Src;

        var pixels = Cached.Pixels;
        if (Stretch == default)
        {
            painter.Canvas.DrawImage(image, pixels.Left, pixels.Top, isExact ? exact : smooth, paint);
            return;
        }
        Vector2 middle = Middle * Cached.Density, more = Vector2.Round(Stretch * Cached.Density);
        painter.Canvas.DrawImageNinePatch(image, SKRectI.Create((int)middle.X - pixels.Left, (int)middle.Y - pixels.Top, 1, 1),
            new SKRect(pixels.Left, pixels.Top, pixels.Right + more.X, pixels.Bottom + more.Y), SKFilterMode.Linear, paint);
    }
}
