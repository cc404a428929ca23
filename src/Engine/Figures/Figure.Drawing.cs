using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>How far a bone is from where its animation has it, in the units and degrees of the figure's recipe.</summary>
public readonly record struct BoneShift(float X, float Y, float Turn = 0);

// Pictures. All state in this file serves drawing alone.
public partial class Figure
{
    /// <summary>The share of the usual reach that even the smallest figure keeps.</summary>
    const float LeastReach = .3f;

    static readonly Mesh mesh = new();
    static readonly Random shimmer = new();

    CachedLook? shown, awaited;
    Pose? shownPose, pastPose;
    Springs? springs;
    Dictionary<string, BoneShift>? shifts;
    (Playhead Main, Playhead Over, double Age) shownAt;
    (Tint.ColorChange Change, SKColorFilter? Filter) colorFilter = (Tint.None.Change, null);

    /// <summary>Change one value with <c>figure.Tint = figure.Tint with { GrayPhase = 1 }</c>.</summary>
    public Tint Tint { get; set; } = Tint.None;

    /// <summary>Scene units by which its corners tremble, anew in every picture, also in a pause.</summary>
    public float Jitter { get; set; }

    /// <summary>Is what lies on the ground drawn: the shadow, and the ring of light of three stars?</summary>
    public bool HasShadow { get; set; } = true;

    /// <summary>Any look that is ready will do, however blurred: for a passing image that is not worth painting a larger one.</summary>
    public bool TakesAnyLook { get; set; }

    protected internal override bool HasUnder => HasShadow;

    protected internal override float Reach => base.Reach * Math.Clamp(outfit.Size, LeastReach, 1);

    /// <summary>
    /// Prepares a look on a worker thread. Without this a figure shows a few pictures late when it is first drawn at a size; the
    /// window never waits for it. Without a window nothing is prepared, since most runs never draw.
    /// </summary>
    /// <param name="skin">None, or one that it lacks, means its first.</param>
    /// <param name="pixelsPerUnit">Design pixels per figure unit: 1 for a figure at scale 100 in the UI, about 0.85 on the board.</param>
    public static Task Preload(string name, string? skin, float pixelsPerUnit)
    {
        var skeleton = FigureLibrary.Shared.LoadOrEmpty(name);
        return OutfitOf(skeleton, skin != null && skeleton.HasSkin(skin) ? skin : skeleton.Skins[0]) is { } outfit && !Runtime.IsHeadless
            ? LookCache.Preload(outfit, LookCache.StepFor(outfit, pixelsPerUnit * Screen.PixelScale))
            : Task.CompletedTask;
    }

    /// <summary>Moves a bone in pictures, on top of whatever plays, until it is shifted anew: a head that turns to look.</summary>
    public void Shift(string bone, BoneShift shift) => (shifts ??= [])[bone] = shift;

    protected internal override void Draw(Painter painter) => Draw(painter, ground: false);

    protected internal override void DrawUnder(Painter painter) => Draw(painter, ground: true);

    void Draw(Painter painter, bool ground)
    {
        float opacity = Tint.Opacity * painter.Alpha;
        if (opacity <= 0 || LookFor(painter.PixelsPerUnit) is not { } look) return;

        mesh.Clear();
        look.AddTo(mesh, PoseToShow(), ground);
        if (!ground && look.Trail is { } trail && trail.ShowsAt(shownAt.Main)) trail.AddTo(mesh, shownAt.Main, pastPose ??= new(outfit));
        if (mesh.IsEmpty) return;
        if (Jitter > 0) Tremble();

        if (painter.View == null) Extent.Note(SKMatrix.CreateScale(FlipX ? -1 : 1, 1).MapRect(mesh.Bounds));
        if (FlipX) painter.Canvas.Scale(-1, 1);
        MeshPainter.Draw(mesh, painter, look, ColorFilter(painter.Grayed), opacity, overlaps: !ground);
    }

    /// <summary>While the right look is being baked, another size of it stands in, or else the skin that was worn before.</summary>
    Look? LookFor(float pixelsPerUnit)
    {
        int step = LookCache.StepFor(outfit, pixelsPerUnit);
        if (TakesAnyLook && LookCache.AnyReady(outfit) is { } any) shown = any;
        else if (shown?.Outfit != outfit || !shown.Suits(step))
        {
            // One order at a time, or a figure that grows would order every size on its way.
            if (awaited?.Outfit != outfit || awaited.IsReleased) awaited = LookCache.Order(outfit, step);
            awaited.LastUsed = Time.Real;
            awaited.Hurry();
            if (awaited.CanBeDrawn)
            {
                shown = awaited;
                awaited = null;
            }
            else if (shown?.Outfit != outfit || shown.IsReleased) shown = LookCache.AnyReady(outfit) ?? shown;
        }
        if (shown?.Outfit.Skeleton != Skeleton) return null;
        shown.LastUsed = Time.Real;
        return shown.Look;
    }

    /// <summary>Pictures come more often than frames: the pose lies between the last two frames, like the places of objects.</summary>
    Pose PoseToShow()
    {
        double lag = lastStrideFrame == Time.Frame ? lastStride * (1 - Time.Blend) : 0;
        var (main, over) = Playheads(lag);
        if (shownPose?.Outfit != outfit)
        {
            shownPose = new(outfit);
            pastPose = null;
            springs = new(outfit.Rig);
        }
        else if (shownAt == (main, over, age - lag)) return shownPose;

        shownAt = (main, over, age - lag);
        springs!.MoveTo(shownAt.Age);
        shownPose.Take(main, over, springs, shifts);
        return shownPose;
    }

    SKColorFilter? ColorFilter(bool grayed)
    {
        var change = (grayed ? Tint with { GrayPhase = 1 } : Tint).Change;
        if (change != colorFilter.Change)
        {
            colorFilter.Filter?.Dispose();
            colorFilter = (change, change.ToFilter());
        }
        return colorFilter.Filter;
    }

    void Tremble()
    {
        foreach (ref var place in mesh.Places)
        {
            var (sine, cosine) = float.SinCosPi(2 * shimmer.NextSingle());
            place += (SKPoint)(new Vector2(cosine, sine) * MathF.Sqrt(shimmer.NextSingle()) * Jitter * UnitsPerSceneUnit);
        }
    }
}
