using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine;

/// <summary>
/// Where a renderer has been drawing, in its canvas units. It is a far closer guess at its next picture than its
/// <see cref="Renderer.Reach"/>, and lets the UI leave alone what merely stands near it.
/// </summary>
struct Extent
{
    /// <summary>It counts only once it has been followed for so many frames in a row.</summary>
    const int FramesToKnow = 8;

    const float Margin = 24;

    SKRect seen;
    int firstFrame, lastFrame;

    /// <summary>None while too little is known.</summary>
    public readonly SKRect? Guess =>
        Time.Frame - lastFrame <= FramePacer.MostFramesAtOnce && lastFrame - firstFrame >= FramesToKnow && !seen.IsEmpty
            ? SKRect.Inflate(seen, Margin, Margin)
            : null;

    public void Note(SKRect drawn)
    {
        if (Time.Frame - lastFrame > FramePacer.MostFramesAtOnce)
        {
            seen = SKRect.Empty;
            firstFrame = Time.Frame;
        }
        lastFrame = Time.Frame;
        if (!drawn.IsEmpty) seen = seen.IsEmpty ? drawn : SKRect.Union(seen, drawn);
    }

    public static SKRect Around(ReadOnlySpan<SKPoint> points)
    {
        if (points.IsEmpty) return SKRect.Empty;
        var (least, most) = ((Vector2)points[0], (Vector2)points[0]);
        foreach (var point in points) (least, most) = (Vector2.Min(least, point), Vector2.Max(most, point));
        return new(least.X, least.Y, most.X, most.Y);
    }
}
