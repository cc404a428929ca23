/*
 * Builds, combines and converts Skia paths for the drawing code. The shapes go through a builder
 * that is detached into a finished path, and the set operations fall back to a path of their own
 * where Skia answers null. The caller owns each result and has to dispose of it, even when it
 * looks the same as the argument.
 */
using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Art;

/// <summary>Geometry on paths. Every method gives a new path and leaves its arguments as they are.</summary>
public static class Paths
{
    /// <summary>Outlines of strokes stay smooth up to this enlargement.</summary>
    const float Precision = 4;

    /// <summary>
    /// If Skia fails, the first path comes back without the other.
    /// </summary>
    public static SKPath Union(this SKPath path, SKPath other) => path.Op(other, SKPathOp.Union) ?? new SKPath(path);

    /// <summary>
    /// If Skia fails, the path comes back uncut.
    /// </summary>
    public static SKPath Within(this SKPath path, SKPath other) => path.Op(other, SKPathOp.Intersect) ?? new SKPath(path);

    /// <summary>
    /// Here failure gives an empty path, unlike in the two methods above.
    /// </summary>
    public static SKPath Without(this SKPath path, SKPath other) => path.Op(other, SKPathOp.Difference) ?? new SKPath();

    public static SKPath Moved(this SKPath path, float x, float y) => path.Transformed(SKMatrix.CreateTranslation(x, y));

    public static SKPath Transformed(this SKPath path, in SKMatrix matrix)
    {
        // Transform changes the path it is called on, hence the copy.
        var copy = new SKPath(path);
        copy.Transform(matrix);
        return copy;
    }

    /// <summary>The area that a round pen of this width covers along the path.</summary>
    public static SKPath Stroked(this SKPath path, float width)
    {
        using var pen = Pen(width);
        return pen.GetFillPath(path, Precision) ?? new SKPath();
    }

    /// <summary>The path with its holes filled.</summary>
    public static SKPath Hull(this SKPath path)
    {
        // Unites the contours one by one, each as a filled area of its own. A ring's inner contour
        // lies within the outer one and adds nothing, so its hole disappears.
        var hull = new SKPath();
        using var measure = new SKPathMeasure(path, forceClosed: true);
        // The measure already stands on the first contour, so the step to the next comes last.
        do
        {
            using var builder = new SKPathBuilder();
            measure.GetSegment(0, measure.Length, builder, startWithMoveTo: true);
            builder.Close();
            using var contour = builder.Detach();
            // Hands the previous union over for disposal at the end of this pass, while hull moves
            // on to the new one.
            using var before = hull;
            hull = before.Union(contour);
        }
        while (measure.NextContour());
        return hull;
    }

    public static SKPath Polygon(IEnumerable<SKPoint> corners)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly(corners.ToArray(), close: true);
        return builder.Detach();
    }

    public static SKPath Oval(SKRect box)
    {
        using var builder = new SKPathBuilder();
        builder.AddOval(box);
        return builder.Detach();
    }

    public static SKPath RoundedBox(SKRect box, float radius)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(box, radius, radius);
        return builder.Detach();
    }

    /// <summary>
    /// Numerics keeps the translation in its third row, Skia in its third column, so the values are
    /// transposed: a move by 5,7 has M31 = 5 and M32 = 7, which land in third and sixth place.
    /// </summary>
    public static SKMatrix ToSkia(this Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);

    /// <summary>
    /// Round joins and caps reach no further than half the width from the path. Area.Stroke counts
    /// on that for its bounds; mitred corners would stick out. The caller disposes of the pen.
    /// </summary>
    internal static SKPaint Pen(float width) => new()
    {
        Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round,
        IsAntialias = true,
    };
}
