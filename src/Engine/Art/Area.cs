using SkiaSharp;

namespace Lampshore.Engine.Art;

/// <summary>One coloured area, ready to draw. It keeps its own copy of the path, so the caller may dispose of the one it gave.</summary>
public sealed class Area : IDisposable
{
    /// <summary>A blur is invisible beyond this many times its radius.</summary>
    const float BlurReach = 2.5f;

    readonly float reach;

    Area(SKPath path, SKPaint paint, float reach = 0)
    {
        Path = new SKPath(path);
        Paint = paint;
        this.reach = reach;
    }

    public SKPath Path { get; }
    public SKPaint Paint { get; }

    /// <summary>The radius; 0 for a sharp edge.</summary>
    public float Blur { get; private init; }

    /// <summary>All that the area covers, its stroke and blur included.</summary>
    public SKRect Bounds => SKRect.Inflate(Path.TightBounds, reach, reach);

    public static Area Flat(SKPath path, SKColor color) => new(path, new SKPaint { Color = color, IsAntialias = true });

    /// <summary>A line along the path; when <paramref name="filled"/>, the inside as well.</summary>
    public static Area Stroke(SKPath path, SKColor color, float width, bool filled = false)
    {
        var pen = Paths.Pen(width);
        pen.Color = color;
        if (filled) pen.Style = SKPaintStyle.StrokeAndFill;
        return new(path, pen, width / 2);
    }

    public static Area Blurred(SKPath path, SKColor color, float radius)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, radius);
        return new(path, new SKPaint { Color = color, IsAntialias = true, MaskFilter = blur }, radius * BlurReach) { Blur = radius };
    }

    /// <summary>Uses up the shader.</summary>
    public static Area Shaded(SKPath path, SKShader shader)
    {
        using (shader) return new(path, new SKPaint { Shader = shader, IsAntialias = true });
    }

    /// <summary>The colours at even distances from the path's top to its bottom.</summary>
    public static Area Downward(SKPath path, params SKColor[] colors) => Downward(path, path.TightBounds, colors);

    public static Area Downward(SKPath path, SKRect span, params SKColor[] colors) =>
        Shaded(path, SKShader.CreateLinearGradient(new(0, span.Top), new(0, span.Bottom), colors, SKShaderTileMode.Clamp));

    /// <summary>The box around all areas; empty when there are none.</summary>
    public static SKRect BoundsOf(IEnumerable<Area> areas) =>
        areas.Where(area => !area.Path.IsEmpty).Select(area => area.Bounds).DefaultIfEmpty().Aggregate(SKRect.Union);

    public void Draw(SKCanvas canvas) => canvas.DrawPath(Path, Paint);

    public void Dispose()
    {
        Path.Dispose();
        Paint.Dispose();
    }
}
