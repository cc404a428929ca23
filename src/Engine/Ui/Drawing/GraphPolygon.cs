using System.Numerics;
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>A polygon that code draws in a graph. It is simple enough to be drawn anew for every picture, sharp at any scale.</summary>
/// <param name="Reaches">The corners' distances from the middle.</param>
/// <param name="Degrees">The direction of the first corner.</param>
sealed record GraphPolygon(ValueList<float> Reaches, float Degrees, SKColor Fill, SKColor Middle, SKColor Line, float LineWidth) : IDrawable
{
    public SKRect Box { get; init; }

    public void Draw(Painter painter, in DrawState state, SKPaint paint)
    {
        var canvas = painter.Canvas;
        canvas.Concat(state.Matrix);
        SKPoint[] corners = [.. Reaches.Select(CornerAt)];
        if (corners.Length < 3) return;
        using var path = Paths.Polygon(corners);
        using var fill = new SKPaint { IsAntialias = true };
        state.Coloring.Apply(fill, SKColors.White);
        DrawFan(canvas, corners, fill);

        if (LineWidth <= 0) return;
        using var pen = Paths.Pen(LineWidth);
        state.Coloring.Apply(pen, Line);
        canvas.DrawPath(path, pen);
    }

    SKPoint CornerAt(float reach, int index) =>
        new Vector2(Box.MidX, Box.MidY)
            + Outlines.Direction(Degrees / 360 + index / (float)Reaches.Count) * reach * Math.Min(Box.Width, Box.Height) / 2;

    void DrawFan(SKCanvas canvas, SKPoint[] corners, SKPaint paint)
    {
        SKPoint[] points = [new(Box.MidX, Box.MidY), .. corners, corners[0]];
        using var fan = SKVertices.CreateCopy(SKVertexMode.TriangleFan, points, [Middle, .. Enumerable.Repeat(Fill, corners.Length + 1)]);
        canvas.DrawVertices(fan, SKBlendMode.Dst, paint);
    }
}
