/*
 * Places artworks by matrix, alpha and greyness and paints them in list order as one. Of drops the
 * group where a lone part would do, and otherwise fixes Edge, which Measure returns as the bounds.
 * Paint itself does not clip to Edge: CachedImage sizes its image by the bounds, and that cuts off
 * the rest.
 */
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>An artwork where it stands among others.</summary>
readonly record struct PlacedArt(Artwork Art, SKMatrix Matrix, float Alpha = 1, bool Gray = false)
{
    public SKRect Bounds => Matrix.MapRect(Art.Bounds);

    public bool IsAsItIs => Matrix.IsIdentity && Alpha == 1 && !Gray;

    public override int GetHashCode() => HashCode.Combine(Art, Matrix.Hash(), Alpha, Gray);
}

/// <summary>Several artworks melted into one, cut off at <paramref name="Edge"/>.</summary>
sealed record GroupArt(ValueList<PlacedArt> Parts, SKRect Edge) : Artwork
{
    public override bool IsLaborious => Parts.Any(part => part.Art.IsLaborious);

    /// <summary>None for no parts, and a part that needs nothing more as it is.</summary>
    public static Artwork? Of(IReadOnlyList<PlacedArt> parts, SKRect? edge = null)
    {
        if (parts.Count == 0) return null;
        var all = parts.Select(part => part.Bounds).Aggregate(SKRect.Union);
        var shown = SKRect.Intersect(all, edge ?? all);
        // A lone unchanged part still needs a group when the edge trims it, since its own bounds
        // would be too large.
        return parts is [{ IsAsItIs: true } only] && shown == all ? only.Art : new GroupArt([.. parts], shown);
    }

    public override int GetHashCode() => HashCode.Combine(Parts, Edge.Hash());

    public override void Paint(SKCanvas canvas)
    {
        foreach (var part in Parts)
        {
            int saved = canvas.Save();
            canvas.Concat(part.Matrix);
            if (part.Alpha < 1 || part.Gray)
            {
                // The layer fades the part as a whole; fading each stroke would let overlaps show
                // through.
                using var layer = new SKPaint { ColorF = new(1, 1, 1, part.Alpha), ColorFilter = part.Gray ? Coloring.GrayFilter : null };
                canvas.SaveLayer(part.Art.Bounds, layer);
            }
            part.Art.Paint(canvas);
            canvas.RestoreToCount(saved);
        }
    }

    protected override SKRect Measure() => Edge;
}
