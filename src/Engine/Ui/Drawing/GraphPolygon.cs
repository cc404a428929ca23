using System.Numerics;
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>A shape that code draws in a graph. It is simple enough to be drawn anew for every picture, sharp at any scale.</summary>
sealed record GraphShape(SKColor Fill, SKColor Line, float LineWidth) : IDrawable
{
    public SKRect Box { get; init; }
    public float CornerRadius { get; init; }
    public bool IsEllipse { get; init; }

    /// <summary>Of a polygon: its corners' distances from the middle, the direction of the first, and the colour in the middle.</summary>
    public ValueList<float>? Reaches { get; init; }

    public float Degrees { get; init; }
    public SKColor Middle { get; init; }

    public void Draw(Painter painter, in DrawState state, SKPaint paint)
    {
        var canvas = painter.Canvas;
        canvas.Concat(state.Matrix);
        var corners = Reaches?.Select(CornerAt).ToArray();
        if (corners is { Length: < 3 }) return;
        using var path = corners != null ? Paths.Polygon(corners) : IsEllipse ? Paths.Oval(Box) : Paths.RoundedBox(Box, CornerRadius);
        using var fill = new SKPaint { IsAntialias = true };
        state.Coloring.Apply(fill, corners != null ? SKColors.White : Fill);
        if (corners == null) canvas.DrawPath(path, fill);
        else DrawFan(canvas, corners, fill);

        if (LineWidth <= 0) return;
        using var pen = Paths.Pen(LineWidth);
        state.Coloring.Apply(pen, Line);
        canvas.DrawPath(path, pen);
    }

    SKPoint CornerAt(float reach, int index) =>
        new Vector2(Box.MidX, Box.MidY)
            + Outlines.Direction(Degrees / 360 + index / (float)Reaches!.Count) * reach * Math.Min(Box.Width, Box.Height) / 2;

    void DrawFan(SKCanvas canvas, SKPoint[] corners, SKPaint paint)
    {
        SKPoint[] points = [new(Box.MidX, Box.MidY), .. corners, corners[0]];
        using var fan = SKVertices.CreateCopy(SKVertexMode.TriangleFan, points, [Middle, .. Enumerable.Repeat(Fill, corners.Length + 1)]);
        canvas.DrawVertices(fan, SKBlendMode.Dst, paint);
    }
}
