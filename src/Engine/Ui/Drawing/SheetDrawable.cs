using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>Steps that are drawn on a sheet of their own, which then goes onto the picture as a whole.</summary>
/// <param name="Shape">An outline on <paramref name="Box"/> beyond which nothing shows.</param>
/// <param name="Sweep">The share of a full turn, clockwise from the top, that shows.</param>
sealed record SheetDrawable(ValueList<DrawStep> Steps, SKRect Box, string? Shape, float Sweep, float Blur, SKBlendMode? Blend) : IDrawable
{
    public bool IsAlive
    {
        get
        {
            for (int i = 0; i < Steps.Count; i++)
            {
                if (!Steps[i].What.IsAlive) return false;
            }
            return true;
        }
    }

    public void Draw(Painter painter, in DrawState state, SKPaint paint)
    {
        var canvas = painter.Canvas;
        if (Shape != null) ClipTo(canvas, Outlines.Make(Shape, Box), state.Matrix);
        if (Sweep < 1) ClipTo(canvas, Wedge(), state.Matrix);
        if (ErasedArea() is { } erased)
        {
            // A lesson's dusk covers the screen: a sheet of that size takes 12 MB, and halts the picture that first needs it.
            DrawAround(erased, painter, state.Clip);
            canvas.ClipRect(erased);
        }
        if (Blend != null)
        {
            float sigma = Blur * Screen.PixelScale;
            using var blur = sigma > 0 ? SKImageFilter.CreateBlur(sigma, sigma) : null;
            using var sheet = new SKPaint { BlendMode = Blend.Value, ImageFilter = blur };
            canvas.SaveLayer(sheet);
        }
        DrawSteps(painter);
    }

    /// <summary>Where the sheet is there only for holes to be punched into it, the pixels that those may touch; otherwise none.</summary>
    SKRectI? ErasedArea()
    {
        if (Blend != SKBlendMode.SrcOver || Blur > 0 || Shape != null || Sweep < 1) return null;
        var erased = SKRect.Empty;
        for (int i = 0; i < Steps.Count; i++)
        {
            if (Steps[i].What is SheetDrawable { Blend: SKBlendMode.DstOut }) erased = erased.With(Steps[i].Bounds);
            else if (Steps[i].What is not (PlainDrawable or ImageDrawable)) return null;
        }
        return SKRectI.Ceiling(erased, outwards: true);
    }

    /// <summary>Straight onto the picture.</summary>
    void DrawAround(SKRectI spared, Painter painter, SKRect whole)
    {
        using var around = new SKRegion(SKRectI.Ceiling(whole, outwards: true));
        around.Op(spared, SKRegionOperation.Difference);
        using var parts = around.CreateRectIterator();
        while (parts.Next(out var part))
        {
            painter.Canvas.Save();
            painter.Canvas.ClipRect(part);
            DrawSteps(painter);
            painter.Canvas.Restore();
        }
    }

    void DrawSteps(Painter painter)
    {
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
