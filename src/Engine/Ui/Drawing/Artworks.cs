/*
 * Gives the artworks for looks, glyphs, outside painters, scenery and groups, each a value that
 * measures and paints itself. Artwork.Bounds calls Measure once and keeps the result; CachedImage
 * sizes its image by it and then calls Paint, so what is painted beyond Measure is lost. A large
 * image is painted in strips on several threads, so Paint must not change the artwork. GroupArt
 * holds other artworks as PlacedArt and calls their Paint in turn.
 */
using System.Numerics;
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>Looks, one over the other, on a box.</summary>
sealed record LookArt(ValueList<Look> Looks, SKSize Size, string? Shape, string Tint) : Artwork
{
    public override SKColor? PlainColor =>
        Looks is [{ PlainFill: { } paint } only] && ShapeOf(only) == Outlines.Rectangle && Ink.Of(paint, Tint) is { IsSolid: true } ink
            ? ink.First
            : null;

    /// <summary>
    /// A tint that no look uses is swapped for the usual one, or equal pictures in different tints
    /// would count as different artworks.
    /// </summary>
    public static LookArt Of(IReadOnlyList<Look> looks, Vector2 size, string? shape, string tint) =>
        new([.. looks], new(size.X, size.Y), shape, looks.Any(look => look.IsTinted) ? tint : Ink.UsualTint);

    public override void Paint(SKCanvas canvas)
    {
        foreach (var look in Looks) look.Paint(canvas, SKRect.Create(Size), ShapeOf(look), Tint);
    }

    protected override SKRect Measure() => Looks.Select(look => look.Bounds(SKRect.Create(Size), ShapeOf(look))).Aggregate(SKRect.Union);

    /// <summary>
    /// With no shape given and looks shaped A and B, both take A; B counts only where the first
    /// look names none.
    /// </summary>
    string ShapeOf(Look look) => Shape ?? Looks[0].Shape ?? look.Shape ?? Outlines.Rectangle;
}

/// <param name="Bevel">The width of the light on upper edges; none goes by the glyph's size.</param>
sealed record GlyphStyle(string Paint = "ivory", float? Bevel = null)
{
    public Halo Halo { get; init; } = new();
}

/// <summary>A silhouette of the icon pack; with outline, gradient and a light upper edge it passes for drawn art.</summary>
sealed record GlyphArt(string Name, SKSize Size, GlyphStyle Style, string Tint) : Artwork
{
    const float GlowBlur = .07f, UsualBevel = .012f;

    public override void Paint(SKCanvas canvas)
    {
        using var path = Outlines.Glyph(Name, Size.Width, Size.Height);
        // The halo goes first so that the fill covers its inner part; each pass draws its own copy
        // of the path, lowered by drop.
        Style.Halo.Paint(Size.Height * GlowBlur, Tint, (pen, drop) =>
        {
            using var dropped = path.Moved(0, drop);
            canvas.DrawPath(dropped, pen);
        });
        using (var fill = Ink.Of(Style.Paint, Tint).On(path.Bounds)) canvas.DrawPath(path, fill);

        float bevel = Style.Bevel ?? Size.Height * UsualBevel;
        if (bevel <= 0) return;
        // Clipping away a copy moved right and down leaves a thin rim at the upper left to be lit.
        // At a height of 100 the usual bevel is 1.2, so the copy moves by .6 and 1.92.
        using var unlit = path.Moved(bevel * .5f, bevel * 1.6f);
        using var light = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(130) };
        canvas.Save();
        canvas.ClipPath(unlit, SKClipOperation.Difference, antialias: true);
        canvas.DrawPath(path, light);
        canvas.Restore();
    }

    protected override SKRect Measure()
    {
        // Makes room for the halo on all four sides, or the image would cut it off.
        float reach = Style.Halo.Reach(Size.Height / 2);
        return SKRect.Inflate(SKRect.Create(Size), reach, reach);
    }
}

/// <summary>An icon or portrait that another part of the engine paints.</summary>
sealed record PaintedArt(string Name, SKSize Size, Action<SKCanvas, string, SKRect> Painter) : Artwork
{
    public override void Paint(SKCanvas canvas) => Painter(canvas, Name, SKRect.Create(Size));

    protected override SKRect Measure() => SKRect.Create(Size);
}

/// <param name="Points">Those that a trail passes.</param>
sealed record SceneryArt(Scenery.Kind Kind, SKSize Size, ValueList<(string Name, string Value)> Given, ValueList<Vector2> Points, string Tint)
    : Artwork
{
    public string? Word(string name) => Given.FirstOrDefault(word => word.Name == name).Value;

    public float Number(string name, float usual) => Word(name) is { } word ? Words.Number(word) : usual;

    public override void Paint(SKCanvas canvas) => Kind.Paint(new Scenery(this, canvas));

    protected override SKRect Measure()
    {
        var overhang = Kind.Overhang(this);
        // Each point becomes a box of no size, and their union spans the trail.
        var box = Points.Count == 0 ? SKRect.Create(Size) : Points.Select(point => SKRect.Create(point, SKSize.Empty)).Aggregate(SKRect.Union);
        return SKRect.Inflate(box, overhang.X, overhang.Y);
    }
}

/// <summary>An artwork where it stands among others.</summary>
readonly record struct PlacedArt(Artwork Art, SKMatrix Matrix, float Alpha = 1, bool Gray = false)
{
    public SKRect Bounds => Matrix.MapRect(Art.Bounds);

    public bool IsAsItIs => Matrix.IsIdentity && Alpha == 1 && !Gray;
}

/// <summary>Several artworks melted into one, cut off at <paramref name="Edge"/>.</summary>
sealed record GroupArt(ValueList<PlacedArt> Parts, SKRect Edge) : Artwork
{
    /// <summary>None for no parts, and a part that needs nothing more as it is.</summary>
    public static Artwork? Of(IReadOnlyList<PlacedArt> parts, SKRect? edge = null)
    {
        // Must come before Aggregate, which throws on an empty list.
        if (parts.Count == 0) return null;
        var all = parts.Select(part => part.Bounds).Aggregate(SKRect.Union);
        var shown = SKRect.Intersect(all, edge ?? all);
        // A lone unchanged part 100 wide with no edge is returned itself and can share its image;
        // with an edge at 50 it becomes a group that ends there.
        return parts is [{ IsAsItIs: true } only] && shown == all ? only.Art : new GroupArt([.. parts], shown);
    }

    public override void Paint(SKCanvas canvas)
    {
        foreach (var part in Parts)
        {
            int saved = canvas.Save();
            canvas.Concat(part.Matrix);
            if (part.Alpha < 1 || part.Gray)
            {
                using var layer = new SKPaint { ColorF = new(1, 1, 1, part.Alpha), ColorFilter = part.Gray ? Coloring.GrayFilter : null };
                // The matrix is already applied, so the layer's box is in the part's own
                // coordinates.
                canvas.SaveLayer(part.Art.Bounds, layer);
            }
            part.Art.Paint(canvas);
            // Closes the layer, if one was opened, and undoes the matrix, so that the next part
            // starts from the group's own coordinates.
            canvas.RestoreToCount(saved);
        }
    }

    protected override SKRect Measure() => Edge;
}
