/*
 * Draws one step of a look, such as a fill, a shadow or a set of ornaments, as a layout node
 * describes it. The constructor reads the node once, and the fields stay fixed from then on. Draw
 * goes one of three ways, each ending in Stroke: ornaments are placed at their spots, shines and
 * patterns are clipped to the outline, and the rest paint the outline itself. Bounds works out the
 * room this takes, so its reach has to follow what Stroke does with blur and width.
 */
using System.Numerics;
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>One layer of a <see cref="Look"/>.</summary>
sealed class Layer
{
    const int RayCount = 24;

    /// <summary>A blur shows up to this many times its "blur" beyond the shape.</summary>
    const float BlurReach = 1.25f;

    static readonly Dictionary<string, SKBlendMode> modes = new()
    {
        ["over"] = SKBlendMode.SrcOver, ["add"] = SKBlendMode.Plus, ["screen"] = SKBlendMode.Screen,
        ["mul"] = SKBlendMode.Multiply, ["soft"] = SKBlendMode.SoftLight,
    };

    /// <summary>Where ornaments stand: the share of the free room on each axis, and whether they are mirrored on it.</summary>
    static readonly Dictionary<string, Spot[]> spots = new()
    {
        ["corners"] = [new(0, 0), new(1, 0, true), new(0, 1, false, true), new(1, 1, true, true)],
        ["top"] = [new(0, 0), new(1, 0, true)], ["bottom"] = [new(0, 1, false, true), new(1, 1, true, true)],
        ["sides"] = [new(0, .5f), new(1, .5f, true)],
        ["tl"] = [new(0, 0)], ["t"] = [new(.5f, 0)], ["tr"] = [new(1, 0)],
        ["l"] = [new(0, .5f)], ["c"] = [new(.5f, .5f)], ["r"] = [new(1, .5f)],
        ["bl"] = [new(0, 1)], ["b"] = [new(.5f, 1, false, true)], ["br"] = [new(1, 1)],
    };

    readonly Kind kind;
    /// <summary>
    /// What size measures depends on the kind: the side of an ornament's square, the step of a
    /// pattern, or a shine's height in percent of the area. It is at least 1, or the loops in
    /// PatternOn would not end.
    /// </summary>
    readonly float inset, width, blur, size, alpha;
    readonly SKPoint shift;
    readonly string? ownShape;
    readonly SKBlendMode mode;
    readonly Pattern pattern;
    readonly float[]? dashes;
    readonly SKPath? ornament;
    readonly Spot[] places;

    public Layer(LayoutNode node, Theme theme)
    {
        node.AllowOnly("p", "in", "w", "dx", "dy", "blur", "size", "alpha", "shape", "at", "mode", "kind", "dash", "d", "name");
        kind = Words.Choice<Kind>(node.Tag);
        Paint = node["p"] ?? (kind is Kind.Shadow or Kind.Inner ? "ink/60" : "white");
        // The result is dropped: this call makes unreadable words fail here and not in the middle
        // of drawing.
        theme.InkOf(Paint);
        (inset, width, size, alpha) =
            (node.Number("in", 0), node.Number("w", 2), Math.Max(node.Number("size", 24), 1), node.Number("alpha", 1));
        blur = node.Number("blur", kind is Kind.Glow or Kind.Shadow or Kind.Inner ? 12 : 0);
        shift = new(node.Number("dx", 0), node.Number("dy", 0));
        ownShape = node["shape"] is { } shape ? Outlines.Checked(shape) : null;
        mode = Words.Choice(node["mode"] ?? "over", modes);
        places = Words.Choice(node["at"] ?? "c", spots);
        if (node["dash"] is { } dash && Words.Pair(dash) is var lengths) dashes = [lengths.X, lengths.Y];
        if (kind == Kind.Pattern) pattern = Words.Choice<Pattern>(node.Need("kind"));
        if (kind == Kind.Art) ornament = Outlines.FromData(node.Need("d"), size / 100, size / 100);
        if (kind == Kind.Icon) ornament = Outlines.Glyph(node.Need("name"), size, size);
    }

    enum Kind { Fill, Line, Shadow, Glow, Inner, Shine, Pattern, Art, Icon }

    enum Pattern { Hex, Diamond, Lines, Rows, Rays }

    readonly record struct Spot(float X, float Y, bool MirrorX = false, bool MirrorY = false);

    public string Paint { get; }

    public bool IsPlainFill =>
        kind == Kind.Fill && inset == 0 && blur == 0 && alpha == 1 && shift.IsEmpty && ownShape == null && mode == SKBlendMode.SrcOver;

    public static bool IsTag(string tag) =>
        tag is "fill" or "line" or "shadow" or "glow" or "inner" or "shine" or "pattern" or "art" or "icon" or "use";

    public SKRect Bounds(SKRect box, string shape)
    {
        var area = AreaOn(box);
        if (kind is Kind.Inner or Kind.Shine or Kind.Pattern) return area;
        if (ornament != null)
            area = places.Select(spot => MatrixAt(spot, area).MapRect(ornament.Bounds)).Aggregate(SKRect.Union);
        else if ((ownShape ?? shape).StartsWith(Outlines.PathPrefix, StringComparison.Ordinal))
        {
            using var path = Outlines.Make(ownShape ?? shape, area);
            area = path.Bounds;
        }
        // Stroke blurs with a sigma of half the blur, so this allows 2.5 sigmas: a glow with blur
        // 12 and width 2 reaches 15 + 1 = 16.
        float reach = blur * BlurReach + (kind is Kind.Line or Kind.Glow ? width / 2 : 0);
        return SKRect.Inflate(area, reach, reach);
    }

    public void Draw(SKCanvas canvas, SKRect box, string shape, string tint)
    {
        var area = AreaOn(box);
        if (area.Width <= 0 || area.Height <= 0) return;
        var ink = Ink.Of(Paint, tint);
        if (ornament != null)
        {
            foreach (var spot in places)
            {
                using var placed = ornament.Transformed(MatrixAt(spot, area));
                Stroke(canvas, placed, ink, placed.Bounds);
            }
            return;
        }

        using var outline = Outlines.Make(ownShape ?? Outlines.Inset(shape, inset), area);
        int saved = canvas.Save();
        if (kind is Kind.Shadow or Kind.Glow or Kind.Inner)
        {
            // Shadows and glows fall outside only, so that see-through panels stay clean.
            using var edge = Outlines.Make(ownShape ?? shape, box);
            // The edge comes from the box itself, not from the moved and inset area. That is why a
            // shadow with dy 4 shows below the shape but not through it, and an inner one stays
            // within it.
            canvas.ClipPath(edge, kind == Kind.Inner ? SKClipOperation.Intersect : SKClipOperation.Difference, antialias: true);
        }
        if (kind is Kind.Shine or Kind.Pattern)
        {
            canvas.ClipPath(outline, antialias: true);
            // The gloss is the lower half of an oval centred on the area's top edge and 30 percent
            // wider on each side. With size 24 and an area from 0 to 100, the oval runs from -24
            // to 24 and the clip hides what is above 0.
            var gloss = area with { Bottom = area.Top + area.Height * size / 100 };
            using var inside = kind == Kind.Pattern ? PatternOn(area)
                : Paths.Oval(SKRect.Inflate(gloss with { Top = area.Top - gloss.Height }, area.Width * .3f, 0));
            Stroke(canvas, inside, ink, kind == Kind.Pattern ? area : gloss);
        }
        else
        {
            Stroke(canvas, outline, ink, area);
        }
        canvas.RestoreToCount(saved);
    }

    void Stroke(SKCanvas canvas, SKPath path, Ink ink, SKRect inkArea)
    {
        // A gradient spans inkArea, not the path: a pattern has one across the whole area, while
        // each ornament gets a full one of its own.
        using var paint = ink.On(inkArea, alpha);
        using var softening = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2) : null;
        using var dashing = dashes != null ? SKPathEffect.CreateDash(dashes, 0) : null;
        paint.MaskFilter = softening;
        paint.PathEffect = dashing;
        paint.BlendMode = mode;
        paint.StrokeJoin = SKStrokeJoin.Round;
        // Half of a stroke lies outside its path, where the clip cuts it off. With blur 12 and
        // width 2, an inner layer neither moved nor inset keeps 7 of 14.
        paint.StrokeWidth = kind == Kind.Inner ? width + blur : width;
        paint.Style = kind switch
        {
            Kind.Line or Kind.Inner or Kind.Pattern => SKPaintStyle.Stroke,
            Kind.Glow => SKPaintStyle.StrokeAndFill,
            _ => SKPaintStyle.Fill,
        };
        canvas.DrawPath(path, paint);
    }

    SKRect AreaOn(SKRect box)
    {
        box.Inflate(-inset, -inset);
        box.Offset(shift);
        return box;
    }

    /// <summary>
    /// Mirroring flips an ornament to the far side of 0, so its size is added back. In an area from
    /// 0 to 100, size 24 at X 1 is moved by 76 + 24, which puts its 0 at 100 and its 24 at 76.
    /// </summary>
    SKMatrix MatrixAt(Spot spot, SKRect area) => SKMatrix.CreateScaleTranslation(
        spot.MirrorX ? -1 : 1, spot.MirrorY ? -1 : 1,
        area.Left + (area.Width - size) * spot.X + (spot.MirrorX ? size : 0),
        area.Top + (area.Height - size) * spot.Y + (spot.MirrorY ? size : 0));

    SKPath PatternOn(SKRect area)
    {
        using var lines = new SKPathBuilder();
        var middle = new Vector2(area.MidX, area.MidY);
        switch (pattern)
        {
            case Pattern.Hex:
                // Hexagons stand on a point, size wide and about 27.7 tall for a size of 24. Rows
                // are three quarters of that apart, and every other one is moved by half a size.
                // Each cell draws its left and two upper sides; its neighbours add the rest, so no
                // side is drawn twice.
                float tall = size * 2 / MathF.Sqrt(3);
                for (var (y, odd) = (area.Top - tall / 2, false); y < area.Bottom + tall; (y, odd) = (y + tall * .75f, !odd))
                {
                    for (float x = area.Left - (odd ? size / 2 : size); x < area.Right + size; x += size)
                        Add(new(x, y + tall * .75f), new(x, y + tall / 4), new(x + size / 2, y), new(x + size, y + tall / 4));
                }
                break;
            case Pattern.Lines or Pattern.Diamond:
                // Lines rise as far as they run, so they start one height to the left of the area;
                // otherwise its upper left corner would stay empty.
                for (float x = area.Left - area.Height; x < area.Right; x += size)
                {
                    Add(new(x, area.Bottom), new(x + area.Height, area.Top));
                    if (pattern == Pattern.Diamond) Add(new(x, area.Top), new(x + area.Height, area.Bottom));
                }
                break;
            case Pattern.Rows:
                for (float y = area.Top; y < area.Bottom; y += size) Add(new(area.Left, y), new(area.Right, y));
                break;
            case Pattern.Rays:
                // Width plus height is more than the way to a corner, so it is the clip that ends
                // the rays.
                for (int i = 0; i < RayCount; i++)
                    Add(middle, middle + Outlines.Direction(i / (float)RayCount) * (area.Width + area.Height));
                break;
        }
        return lines.Detach();

        void Add(params SKPoint[] points) => lines.AddPoly(points, close: false);
    }
}
