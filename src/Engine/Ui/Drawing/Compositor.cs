using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>
/// Puts a picture's steps on the canvas while touching as few pixels as it can, since filling pixels is what costs without a graphics
/// card. What lies under an opaque ground is left out. What has settled is kept in one image, the still; a picture is then a copy of
/// the still with the few moving things on top. What lies on a moving thing is either drawn with it in every picture, or, where that
/// is cheaper, stays in the still while the small place that moves is drawn anew from the ground up (see <see cref="Peepholes"/>).
/// </summary>
sealed class Compositor : IDisposable
{
    /// <summary>When more than this share of the picture still lacks its images, the picture before is shown for a moment longer.</summary>
    const float MostMissing = .1f, LongestWait = .5f;

    /// <summary>Where there is no scene either, what lacks its ground would stand on black.</summary>
    const float LongestWaitForGround = 1.5f;

    /// <summary>A loading screen has nothing to press, so it can wait until it is painted, unless that fails.</summary>
    const float LongestWaitForLoading = 10;

    /// <summary>Over the scene the still is see-through, and pays only when its steps cover its area this many times.</summary>
    const float LeastOverlap = 1.2f;

    /// <summary>Such a still is drawn in whole squares of so many pixels, which keeps its parts few.</summary>
    const int Tile = 64;

    static readonly SKPaint paint = new(), copying = new();

    /// <summary>Changing between the two ways repaints the still, so the other has to be cheaper by this much.</summary>
    const float WorthAChange = 1.3f;

    readonly List<DrawStep> moving = [];
    readonly Peepholes peepholes = new();
    bool usesPeepholes;
    List<DrawStep> still = [], stillBefore = [];
    DrawList shown = new(), next = new();
    double fitAt;
    SKSurface? stillSurface;
    (GRContext? Gpu, SKRect Area) stillFor;

    public bool IsComplete { get; private set; }

    /// <summary>What is drawn behind a loading screen is half built, and no ground for it.</summary>
    public bool IsLoading { get; set; }

    /// <summary>The picture before is still shown, but the scene that was its ground has gone, or one of its figures.</summary>
    public bool IsOutlived { get; private set; }

    /// <summary>An empty list for the next picture.</summary>
    public DrawList Begin(GRContext? gpu)
    {
        ImageCache.BeginPicture(gpu);
        next.Clear();
        return next;
    }

    /// <param name="area">The whole picture. The canvas is in its pixels.</param>
    public void Present(Painter painter, SKRect area)
    {
        IsComplete = next.MissingPixels == 0;
        bool isFit = next.MissingPixels <= area.Area() * MostMissing;
        if (isFit) fitAt = Time.Real;
        bool isNew = isFit || IsOverdue(area);
        if (isNew) (shown, next) = (next, shown);
        else KeepImages(shown.Steps);

        int ground = GroundOf(shown, area);
        int first = Math.Max(ground, 0);
        bool hasGround = ground >= 0;
        IsOutlived = !isNew && shown.Count > 0 && (!hasGround && !SceneDrawing.HasScene || !AreAlive(shown.Steps));
        if (!hasGround) shown.UnsettleWhatMixesWithTheScene();
        Sort(first);
        if (TryPeepholes(painter, area, first, hasGround)) return;
        if (still.Count < 2 || !DrawStill(painter, area, hasGround, holes: [])) moving.InsertRange(0, still);
        foreach (ref readonly var step in CollectionsMarshal.AsSpan(moving)) Draw(step, painter);
    }

    public static void Draw(in DrawStep step, Painter painter)
    {
        int saved = painter.Canvas.Save();
        painter.Canvas.ClipRect(step.State.Clip);
        paint.BlendMode = SKBlendMode.SrcOver;
        step.What.Draw(painter, step.State, paint);
        painter.Canvas.RestoreToCount(saved);
    }

    public void Dispose()
    {
        stillSurface?.Dispose();
        stillSurface = null;
    }

    static bool AreAlive(ReadOnlySpan<DrawStep> steps)
    {
        foreach (ref readonly var step in steps)
        {
            if (!step.What.IsAlive) return false;
        }
        return true;
    }

    static void KeepImages(ReadOnlySpan<DrawStep> steps)
    {
        foreach (ref readonly var step in steps) (step.What as ImageDrawable)?.Cached.Keep();
    }

    bool IsOverdue(SKRect area)
    {
        float longest = GroundOf(next, area) >= 0 ? LongestWait
            : IsLoading ? LongestWaitForLoading
            : SceneDrawing.HasScene ? LongestWait
            : LongestWaitForGround;
        return Time.Real - fitAt > longest;
    }

    /// <summary>The last step that hides all before it; -1 for none.</summary>
    static int GroundOf(DrawList list, SKRect area)
    {
        int ground = list.Count - 1;
        while (ground >= 0 && !IsGround(list.Steps[ground], area)) ground--;
        return ground;
    }

    static bool IsGround(in DrawStep step, SKRect area) =>
        step.State.Coloring.Alpha == 1 && step.State.Matrix.SkewX == 0 && step.State.Clip.Contains(area) && step.What switch
        {
            ImageDrawable { Cached: { IsOpaque: true, Image: not null } cached } => Covers(step, cached.Art.Bounds, area),
            PlainDrawable { Color.Alpha: byte.MaxValue } plain => Covers(step, plain.Box, area),
            _ => false,
        };

    static bool Covers(in DrawStep step, SKRect box, SKRect area) =>
        SKRect.Inflate(step.State.Matrix.MapRect(box), .5f, .5f).Contains(area);

    void Sort(int first)
    {
        still.Clear();
        moving.Clear();
        for (int i = first; i < shown.Count; i++)
        {
            ref readonly var step = ref shown.Steps[i];
            (shown.HasSettled(i) && !LiesOnMoving(step.Bounds) ? still : moving).Add(step);
        }
    }

    bool TryPeepholes(Painter painter, SKRect area, int first, bool hasGround)
    {
        float pixelsOnTop = 0;
        foreach (ref readonly var step in CollectionsMarshal.AsSpan(moving)) pixelsOnTop += step.Bounds.Area();
        float pixelsInHoles = peepholes.Plan(shown, first, hasGround);
        usesPeepholes = pixelsInHoles * (usesPeepholes ? 1 : WorthAChange) < pixelsOnTop && peepholes.AreNeeded;
        if (!usesPeepholes) return false;

        still.Clear();
        for (int i = first; i < shown.Count; i++)
        {
            if (shown.HasSettled(i)) still.Add(shown.Steps[i]);
        }
        bool hasStill = DrawStill(painter, area, hasGround, peepholes.Holes);
        if (hasStill) peepholes.Draw(shown, first, painter);
        else Sort(first);
        return hasStill;
    }

    bool LiesOnMoving(SKRect bounds)
    {
        foreach (ref readonly var step in CollectionsMarshal.AsSpan(moving))
        {
            if (step.Bounds.IntersectsWith(bounds)) return true;
        }
        return false;
    }

    bool DrawStill(Painter painter, SKRect area, bool isOpaque, ReadOnlySpan<SKRect> holes)
    {
        var covered = DrawStep.BoundsOf(CollectionsMarshal.AsSpan(still));
        if (!isOpaque && still.Sum(step => step.Bounds.Area()) < covered.Area() * LeastOverlap) return false;
        if (stillFor != (painter.Gpu, area))
        {
            Dispose();
            var info = new SKImageInfo((int)area.Width, (int)area.Height, ImageCache.ColorType, SKAlphaType.Premul);
            stillSurface = painter.Gpu != null ? SKSurface.Create(painter.Gpu, budgeted: false, info) : SKSurface.Create(info);
            stillFor = (painter.Gpu, area);
            stillSurface?.Canvas.Clear();
            stillBefore.Clear();
        }
        if (stillSurface == null) return false;

        int same = CollectionsMarshal.AsSpan(still).CommonPrefixLength(CollectionsMarshal.AsSpan(stillBefore));
        if (same == stillBefore.Count) AddToStill(painter.Gpu, same);
        else if (Changed(same) is { IsEmpty: false } changed) Repaint(painter.Gpu, SKRectI.Ceiling(changed, outwards: true));
        copying.BlendMode = isOpaque ? SKBlendMode.Src : SKBlendMode.SrcOver;
        if (isOpaque) CopyStill(painter.Canvas, SKRectI.Ceiling(covered, outwards: true));
        else BlendStill(painter, holes);
        (still, stillBefore) = (stillBefore, still);
        return true;
    }

    /// <summary>
    /// Only where it holds something, and not into the holes, where what is see-through would then lie twice. Where it holds nothing
    /// but a dialog's dusk, that colour is cheaper.
    /// </summary>
    void BlendStill(Painter painter, ReadOnlySpan<SKRect> holes)
    {
        int dusk = Dusk();
        using var region = new SKRegion();
        for (int i = 0; i < still.Count; i++)
        {
            if (i != dusk) region.Op(TilesUnder(still[i].Bounds), SKRegionOperation.Union);
        }
        foreach (var hole in holes) region.Op(SKRectI.Round(hole), SKRegionOperation.Difference);
        ForEachPart(region, part => CopyStill(painter.Canvas, part));
        if (dusk < 0) return;

        using var rest = new SKRegion(SKRectI.Round(still[dusk].Bounds));
        rest.Op(region, SKRegionOperation.Difference);
        foreach (var hole in holes) rest.Op(SKRectI.Round(hole), SKRegionOperation.Difference);
        ForEachPart(rest, part =>
        {
            painter.Canvas.Save();
            painter.Canvas.ClipRect(part);
            Draw(still[dusk], painter);
            painter.Canvas.Restore();
        });
    }

    int Dusk() => still.FindIndex(step => step.What is PlainDrawable && step.Bounds.Area() > stillFor.Area.Area() / 2);

    static void ForEachPart(SKRegion region, Action<SKRectI> draw)
    {
        using var parts = region.CreateRectIterator();
        while (parts.Next(out var part)) draw(part);
    }

    static SKRectI TilesUnder(SKRect box) => new(
        (int)box.Left / Tile * Tile, (int)box.Top / Tile * Tile, ((int)box.Right / Tile + 1) * Tile, ((int)box.Bottom / Tile + 1) * Tile);

    void CopyStill(SKCanvas canvas, SKRectI part)
    {
        canvas.Save();
        canvas.ClipRect(part);
        canvas.DrawSurface(stillSurface, 0, 0, copying);
        canvas.Restore();
    }

    /// <summary>A dialog that comes to rest over the hub, for example: what lies below need not be painted again.</summary>
    void AddToStill(GRContext? gpu, int first)
    {
        var painter = new Painter(stillSurface!.Canvas, gpu);
        foreach (ref readonly var step in CollectionsMarshal.AsSpan(still)[first..]) Draw(step, painter);
    }

    /// <summary>The area of the steps that have come into the still or left it.</summary>
    /// <param name="same">So many of its first steps are the same as before.</param>
    SKRect Changed(int same)
    {
        ReadOnlySpan<DrawStep> now = CollectionsMarshal.AsSpan(still)[same..], before = CollectionsMarshal.AsSpan(stillBefore)[same..];
        while (now.Length > 0 && before.Length > 0 && now[^1] == before[^1])
        {
            now = now[..^1];
            before = before[..^1];
        }
        return DrawStep.BoundsOf(now).With(DrawStep.BoundsOf(before));
    }

    void Repaint(GRContext? gpu, SKRect changed)
    {
        var canvas = stillSurface!.Canvas;
        var painter = new Painter(canvas, gpu);
        canvas.Save();
        canvas.ClipRect(changed);
        canvas.Clear();
        foreach (var step in still)
        {
            if (step.Bounds.IntersectsWith(changed)) Draw(step, painter);
        }
        canvas.Restore();
    }
}
