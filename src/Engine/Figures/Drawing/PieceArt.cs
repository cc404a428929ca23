/*
 * Turns pieces into coloured areas in two passes: Of first runs the layers of each piece through
 * Add in their written order, then paints shadows between pieces, which needs finished
 * silhouettes. The bodies left by fill layers tie it together: they clip and tint later layers,
 * shape the shadows and give BoundsIn its box. BoundsIn reads paths that Dispose frees, so it has
 * to be called before.
 */
using System.Numerics;
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>A piece as coloured areas: its outline, which lies behind its whole group, and its paint.</summary>
sealed class PieceArt : IDisposable
{
    const float DarkStep = -1, LiteStep = 0.8f;

    /// <summary>
    /// Copies of the filled shapes in layer order: the last one clips and tints what follows, the
    /// first one gives a shadow its colour.
    /// </summary>
    readonly List<(SKPath Shape, SKColor Color)> bodies = [];

    PieceArt(Piece piece) => Piece = piece;

    public Piece Piece { get; }
    public List<Area> Ink { get; } = [];
    public List<Area> Paint { get; } = [];

    /// <param name="scale">Pixels per figure unit: small figures get a thicker outline.</param>
    public static List<PieceArt> Of(IEnumerable<Piece> pieces, Rig rig, float scale)
    {
        // In figure units: 3 at scale 1, but 3.9 at scale 0.5, which is still about 2 pixels
        // there.
        float outline = 2.1f + 0.9f / scale;
        List<PieceArt> all = [.. pieces.Select(piece => new PieceArt(piece))];
        foreach (var art in all)
        {
            Workers.GiveWay();
            art.Piece.Layers.ForEach(layer => art.Add(layer, outline));
        }

        // A painted shadow stays while faces change, so pieces tied to faces neither throw nor
        // catch one. Without a body there would be no silhouette to start from.
        var steady = all.Where(art => art is { bodies.Count: > 0, Piece.Faces: [] }).ToList();
        foreach (var below in steady)
        {
            if (rig.Shadows.GetValueOrDefault(below.Piece.Slot.Name) is not { } slots) continue;
            foreach (var above in steady.Where(art => slots.Contains(art.Piece.Slot.Name))) below.AddShadowOf(above);
        }
        return all;
    }

    /// <summary>
    /// The box around its bodies, so without their glows. A soft piece is taken as stiff, but reaching the tip of its bones.
    /// </summary>
    public SKRect BoundsIn(Pose pose)
    {
        var matrix = (Piece.ToBone * pose.Bones[Piece.Bones[0]]).ToSkia();
        var shapes = bodies.Count > 0 ? bodies.Select(body => body.Shape) : Paint.Select(area => area.Path);
        // DefaultIfEmpty supplies an empty box, because Aggregate throws on a sequence without
        // elements.
        var bounds = shapes.Where(shape => !shape.IsEmpty).Select(Placed).DefaultIfEmpty().Aggregate(SKRect.Union);
        // The pattern takes two or more bones; a stiff piece ends here.
        if (Piece.Bones is not [_, .., var last] || bounds.IsEmpty) return bounds;
        var tip = Vector2.Transform(new(0, pose.Outfit.Rig.Bones[last].Length), pose.Bones[last]);
        return SKRect.Union(bounds, SKRect.Create(tip, SKSize.Empty));

        SKRect Placed(SKPath shape)
        {
            using var placed = shape.Transformed(matrix);
            return placed.TightBounds;
        }
    }

    public void Dispose()
    {
        foreach (var area in Ink.Concat(Paint)) area.Dispose();
        foreach (var body in bodies) body.Shape.Dispose();
    }

    void Add(Layer layer, float outline)
    {
        using var shape = layer.BuildShape();
        var bodyColor = bodies.LastOrDefault().Color;
        switch (layer.Brush)
        {
            case Brush.Fill:
                Shading.Fill(Ink, Paint, shape, layer.Color, layer.Finish, outline);
                // A copy, because the shape itself is disposed when this method ends.
                bodies.Add((new(shape), layer.Color));
                break;
            case Brush.Flat: Paint.Add(Area.Flat(shape, layer.Color)); break;
            case Brush.Line: Paint.Add(Area.Stroke(shape, layer.Color, layer.Number)); break;
            case Brush.Glow: Paint.Add(Area.Blurred(shape, layer.Color, layer.Number)); break;
            case Brush.Fade: Paint.Add(Area.Downward(shape, layer.Color.WithAlpha(0), layer.Color)); break;
            case Brush.In: AddWithinBody(shape, layer.Color); break;
            case Brush.Dark: AddWithinBody(shape, Tone.Step(bodyColor, DarkStep)); break;
            case Brush.Lite: AddWithinBody(shape, Tone.Step(bodyColor, LiteStep)); break;
            case Brush.Cut:
                using (var stroke = shape.Stroked(layer.Number)) AddWithinBody(stroke, layer.Color);
                break;
        }
    }

    void AddWithinBody(SKPath shape, SKColor color)
    {
        // Before the first fill there is nothing to clip by, so the shape is taken whole.
        using var within = bodies.Count > 0 ? shape.Within(bodies[^1].Shape) : new(shape);
        Paint.Add(Area.Flat(within, color));
    }

    /// <summary>Hair and hats throw a shadow on the face. It can be painted on, because both sit on the same bone.</summary>
    void AddShadowOf(PieceArt above)
    {
        // The caster moves 1 left and 6 down, so its point 10,20 shades 9,26; only what then falls
        // on this piece's own silhouette is painted.
        const float Back = -1, Down = 6, Step = -0.9f;
        const byte Opacity = 190;
        using SKPath caster = above.Silhouette(), own = Silhouette(), moved = caster.Moved(Back, Down), shadow = moved.Within(own);
        Paint.Add(Area.Flat(shadow, Tone.Step(bodies[0].Color, Step).WithAlpha(Opacity)));
    }

    /// <summary>
    /// Starts from a copy, so that disposing each partial sum leaves the bodies intact. The caller
    /// disposes the result.
    /// </summary>
    SKPath Silhouette() => bodies.Skip(1).Aggregate(new SKPath(bodies[0].Shape), (sum, body) =>
    {
        using (sum) return sum.Union(body.Shape);
    });
}
