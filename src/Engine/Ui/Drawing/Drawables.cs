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
        if (isExact && Cached.IsOpaque && state.Coloring.Alpha == 1 && paint.BlendMode == SKBlendMode.SrcOver) paint.BlendMode = SKBlendMode.Src;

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

sealed record PlainDrawable(SKRect Box, SKColor Color) : IDrawable
{
    public void Draw(Painter painter, in DrawState state, SKPaint paint)
    {
        painter.Canvas.Concat(state.Matrix);
        state.Coloring.Apply(paint, Color);
        painter.Canvas.DrawRect(Box, paint);
    }
}

/// <summary>A figure, an effect or another scene object that stands in the UI.</summary>
sealed record HostedDrawable(SceneObject Stand) : IDrawable
{
    public void Draw(Painter painter, in DrawState state, SKPaint paint)
    {
        painter.Canvas.Concat(state.Matrix);
        (painter.Alpha, painter.Grayed) = (state.Coloring.Alpha, state.Coloring.Gray);
        SceneDrawing.DrawHosted(Stand, painter);
        (painter.Alpha, painter.Grayed) = (1, false);
    }
}

/// <summary>Steps that are drawn on a sheet of their own, which then goes onto the picture as a whole.</summary>
/// <param name="Shape">An outline on <paramref name="Box"/> beyond which nothing shows.</param>
/// <param name="Sweep">The share of a full turn, clockwise from the top, that shows.</param>
sealed record SheetDrawable(ValueList<DrawStep> Steps, SKRect Box, string? Shape, float Sweep, float Blur, SKBlendMode? Blend) : IDrawable
{
    public void Draw(Painter painter, in DrawState state, SKPaint paint)
    {
        var canvas = painter.Canvas;
        if (Shape != null) ClipTo(canvas, Outlines.Make(Shape, Box), state.Matrix);
        if (Sweep < 1) ClipTo(canvas, Wedge(), state.Matrix);
        if (Blend != null)
        {
            float sigma = Blur * Screen.PixelScale;
            using var blur = sigma > 0 ? SKImageFilter.CreateBlur(sigma, sigma) : null;
            using var sheet = new SKPaint { BlendMode = Blend.Value, ImageFilter = blur };
            canvas.SaveLayer(sheet);
        }
        for (int i = 0; i < Steps.Count; i++) Compositor.Draw(Steps[i], painter);
    }

    static void ClipTo(SKCanvas canvas, SKPath path, in SKMatrix matrix)
    {
        path.Transform(matrix);
        using (path) canvas.ClipPath(path, antialias: true);
    }

    SKPath Wedge()
    {
        using var wedge = new SKPathBuilder();
        wedge.MoveTo(Box.MidX, Box.MidY);
        wedge.ArcTo(SKRect.Inflate(Box, Box.Width, Box.Height), -90, 360 * Sweep, forceMoveTo: false);
        return wedge.Detach();
    }
}
