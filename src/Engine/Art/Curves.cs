/*
 * Turns a few points into filled or open outlines. Through joins knots with cubic stretches, whose
 * control points come from Tangent and Handle, while Tube samples a spline along a centre line and
 * sets points off to both sides of it. Both need at least one point, and both give the caller a
 * new path to dispose of.
 */
using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Art;

/// <summary>A point that a curve passes: smoothly, or with a corner.</summary>
public readonly record struct Knot(Vector2 At, bool Corner = false);

/// <summary>Smooth outlines through a few given points.</summary>
public static class Curves
{
    /// <summary>
    /// Lengths below this count as zero; as a floor under divisors it keeps coinciding points from
    /// giving NaN.
    /// </summary>
    const float Tiny = 0.01f;
    const int SamplesPerStretch = 8;

    /// <summary>Between smooth knots the curve runs in near-circular arcs, so that a handful of points gives a round shape.</summary>
    public static SKPath Through(IReadOnlyList<Knot> knots, bool closed)
    {
        const float PullOfCorner = 0.45f;
        int count = knots.Count;
        using var builder = new SKPathBuilder();
        builder.MoveTo(knots[0].At.X, knots[0].At.Y);
        // A closed curve has one stretch more, from the last knot back to the first.
        for (int i = 0; i < (closed ? count : count - 1); i++)
        {
            Vector2 from = At(i), to = At(i + 1);
            if (IsCorner(i) && IsCorner(i + 1))
            {
                builder.LineTo(to.X, to.Y);
                continue;
            }
            // On an open curve the neighbours wrap around at both ends, but the handles made from
            // them are replaced below, because the ends count as corners.
            Vector2 leaving = Handle(from, to, Tangent(At(i - 1), from, to)), arriving = Handle(to, from, -Tangent(from, to, At(i + 2)));
            // At most one of these two lines applies, as two corners took the straight line above.
            // The corner's handle goes 45% of the way to the other one: from 0,0 with arriving at
            // 10,20 it is 4.5,9.
            if (IsCorner(i)) leaving = Vector2.Lerp(from, arriving, PullOfCorner);
            if (IsCorner(i + 1)) arriving = Vector2.Lerp(to, leaving, PullOfCorner);
            builder.CubicTo(leaving.X, leaving.Y, arriving.X, arriving.Y, to.X, to.Y);
        }
        if (closed) builder.Close();
        return builder.Detach();

        Vector2 At(int i) => knots[(i + count) % count].At;
        bool IsCorner(int i) => knots[i % count].Corner || (!closed && (i == 0 || i == count - 1));
    }

    /// <summary>A stroke of changing width along a smooth line; z is the width at each point.</summary>
    public static SKPath Tube(IReadOnlyList<Vector3> points, bool roundEnds)
    {
        var middle = Spline(points);
        var outline = new SKPoint[middle.Count * 2];
        for (int i = 0; i < middle.Count; i++)
        {
            // The direction comes from the samples on either side; at the ends the sample itself
            // stands in for the missing one.
            var way = (middle[Math.Min(i + 1, middle.Count - 1)] - middle[Math.Max(i - 1, 0)]).AsVector2();
            // The spline can overshoot below zero between narrow points, and a negative width
            // would swap the two sides.
            var side = new Vector2(-way.Y, way.X) / MathF.Max(way.Length(), Tiny) * MathF.Max(middle[i].Z, 0) / 2;
            outline[i] = middle[i].AsVector2() + side;
            // Filled from the back, so that the outline runs up one side and returns along the
            // other.
            outline[^(i + 1)] = middle[i].AsVector2() - side;
        }
        using var crossing = Paths.Polygon(outline);
        // In tight bends the sides cross each other; simplifying resolves that into a plain area.
        using var body = crossing.Simplify() ?? new SKPath(crossing);
        if (!roundEnds) return new SKPath(body);

        using var builder = new SKPathBuilder();
        foreach (var end in (ReadOnlySpan<Vector3>)[points[0], points[^1]])
        {
            if (end.Z > 1) builder.AddCircle(end.X, end.Y, end.Z / 2);
        }
        using var caps = builder.Detach();
        return body.Union(caps);
    }

    /// <summary>The direction, at a point, of the circle through it and its two neighbours.</summary>
    static Vector2 Tangent(Vector2 before, Vector2 at, Vector2 after)
    {
        // Each direction is weighted by the other's length, so the nearer neighbour counts more.
        // Coming (1,0) and going (0,3) give (3,0) + (0,1) = (3,1), the circle's exact tangent.
        Vector2 coming = at - before, going = after - at;
        float comingLength = MathF.Max(coming.Length(), Tiny), goingLength = MathF.Max(going.Length(), Tiny);
        var tangent = coming * (goingLength / comingLength) + going * (comingLength / goingLength);
        // When the line doubles back, the two parts cancel out and the way to the next point is
        // taken.
        return tangent.Length() < Tiny ? going / goingLength : Vector2.Normalize(tangent);
    }

    /// <summary>The control point that makes a cubic stretch a circular arc.</summary>
    static Vector2 Handle(Vector2 from, Vector2 to, Vector2 tangent)
    {
        float chord = Vector2.Distance(from, to);
        if (chord < Tiny) return from;
        // Without the floor, a tangent that points backwards would bring the divisor below near
        // zero and the handle would shoot far off.
        float cosine = MathF.Max(0, Vector2.Dot((to - from) / chord, tangent));
        // Straight ahead the cosine is 1 and the handle a third of the chord. For a quarter circle
        // of radius 100 the chord is 141.4 and the cosine 0.707, which gives 55.2.
        return from + tangent * (chord * 2 / 3 / (1 + cosine));
    }

    /// <summary>
    /// The end points serve as their own missing neighbours. Three points give 2 × 8 samples and
    /// the last point, 17 in all; width is smoothed along with position.
    /// </summary>
    static List<Vector3> Spline(IReadOnlyList<Vector3> points)
    {
        var samples = new List<Vector3>();
        for (int i = 0; i < points.Count - 1; i++)
        {
            Vector3 a = points[Math.Max(i - 1, 0)], b = points[i], c = points[i + 1], d = points[Math.Min(i + 2, points.Count - 1)];
            for (int sample = 0; sample < SamplesPerStretch; sample++)
                samples.Add(CatmullRom(a, b, c, d, sample / (float)SamplesPerStretch));
        }
        samples.Add(points[^1]);
        return samples;
    }

    /// <summary>
    /// Gives b at t = 0 and c at t = 1, so the curve passes through the points themselves.
    /// </summary>
    static Vector3 CatmullRom(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));
}
