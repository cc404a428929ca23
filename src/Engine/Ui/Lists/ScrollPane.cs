using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>
/// Moves what a component holds within its box. Positions are pixels from the start; while it glides they tell where it is going, so
/// that several steps add up.
/// </summary>
public sealed class ScrollPane
{
    const string Gliding = "scroll", BarLook = "scrollbar";
    const float BarWidth = 8, ShortestBar = 48, Far = 1e6f;

    /// <summary>The bar stands just beyond the box, and there the pointer takes hold of it.</summary>
    internal const float BarReach = 32;

    /// <summary>Across the way that it scrolls, glows and raised cards may show this far beyond its box.</summary>
    const float SideRoom = 80;

    readonly UiComponent owner;
    Vector2 target, view, content, lowest, highest;
    Patch? bar;
    float stroke;
    int wheeledIn;

    internal ScrollPane(UiComponent owner) => this.owner = owner;

    /// <summary>It has moved; raised in every frame of a glide.</summary>
    public event Action? Scrolled;

    /// <summary>It has come to rest.</summary>
    public event Action? ScrollEnded;

    /// <summary>The seconds that a glide takes, in real time.</summary>
    public float GlideTime { get; set; } = .3f;

    /// <summary>The pixels of one of <see cref="ScrollSteps"/>.</summary>
    public float Step { get; set; } = 25;

    public bool ShowsBar { get; set; } = true;

    /// <summary>What it moves are pages as long as its view: wheel and finger leave it only where one begins.</summary>
    public bool HasPages { get; set; }

    public Vector2 Position => Clamp(Measured().target);

    /// <summary>Where it is at this moment of a glide.</summary>
    public Vector2 Offset { get => Clamp(field); private set; }

    public float X => Position.X;
    public float Y => Position.Y;

    public Vector2 ViewSize => Measured().view;
    public Vector2 ContentSize => Measured().content;

    /// <summary>How far it can scroll.</summary>
    public Vector2 Range => Vector2.Max(ContentSize - ViewSize, default);

    /// <summary>From 0 to 1, along the way that it scrolls; 0 when all shows.</summary>
    public float Share => Range[Axis] > 0 ? Position[Axis] / Range[Axis] : 0;

    public bool IsAtEnd => Position[Axis] >= Range[Axis] - .5f;

    internal ScrollWays Ways { get; set; }

    internal bool IsEndless { get; set; }

    internal bool CanMove => highest != lowest;

    internal bool IsAtRest => Offset == Position;

    internal SKRect? Window => !CanMove ? null
        : SKRect.Inflate(SKRect.Create(view.X, view.Y), highest.X > lowest.X ? 0 : SideRoom, highest.Y > lowest.Y ? 0 : SideRoom);

    /// <summary>0 when it scrolls sideways only, else 1.</summary>
    int Axis => Measured().highest.Y == 0 && highest.X > 0 ? 0 : 1;

    internal bool HasBar => ShowsBar && !IsEndless && highest.Y > 0;

    float BarLength => MathF.Round(Math.Max(view.Y * view.Y / content.Y, ShortestBar));

    /// <summary>Is that point of the owner on the bar's way, and not on what it moves?</summary>
    internal bool IsBeside(Vector2 local) => HasBar && local.X > view.X;

    internal void Wheel(float notches)
    {
        const float NotchPixels = 120;
        if (HasPages) TurnPages(notches);
        else ScrollAlong(notches * NotchPixels);
    }

    /// <summary>
    /// A wheel that runs on while a page is still turning turns no further one. Nor does a touchpad, which reports a stroke in many
    /// small parts, until the fingers have rested.
    /// </summary>
    void TurnPages(float notches)
    {
        const int RestFrames = 6;
        bool isNewStroke = Time.Frame - wheeledIn > RestFrames || notches == MathF.Round(notches);
        wheeledIn = Time.Frame;
        if (isNewStroke) stroke = 0;
        bool hasTurned = Math.Abs(stroke) >= 1;
        stroke += notches;
        if (!hasTurned && Math.Abs(stroke) >= 1 && IsAtRest) ScrollAlong(MathF.Sign(stroke) * ViewSize[Axis]);
    }

    /// <summary>A finger that has dragged it lets go at that speed, in pixels that it would still glide.</summary>
    internal void LetGo(Vector2 momentum)
    {
        ScrollBy(momentum);
        float page = ViewSize[Axis], place = Position[Axis];
        if (HasPages) ScrollAlong(MathF.Round(place / page) * page - place);
    }

    /// <summary>Moves the bar by so many pixels.</summary>
    internal void DragBar(float pixels) => SetPosition(Offset + new Vector2(0, pixels * highest.Y / (view.Y - BarLength)));

    public void SetPosition(Vector2 position, bool animated = false)
    {
        Measured().target = Clamp(position);
        if (animated && GlideTime > 0 && target != Offset && owner.ActiveInHierarchy)
        {
            owner.TweenOf(Gliding, () => Offset, Show, target, GlideTime).Eased(Ease.CubicOut).OnComplete(() => Guard.Run(ScrollEnded));
            return;
        }
        Tween.KillAll(owner, Gliding);
        if (target == Offset) return;
        Show(target);
        Guard.Run(ScrollEnded);
    }

    public void SetX(float x, bool animated = false) => SetPosition(Position with { X = x }, animated);

    public void SetY(float y, bool animated = false) => SetPosition(Position with { Y = y }, animated);

    public void SetShare(float share, bool animated = false) => ScrollAlong(share * Range[Axis] - Position[Axis], animated);

    public void ScrollBy(Vector2 pixels, bool animated = true) => SetPosition(Position + pixels, animated);

    /// <summary>By pixels along the way that it scrolls; positive shows what comes later.</summary>
    public void ScrollAlong(float pixels, bool animated = true) => ScrollBy(Vector2.Zero.WithElement(Axis, pixels), animated);

    public void ScrollSteps(float steps, bool animated = true) => ScrollAlong(steps * Step, animated);

    /// <summary>
    /// Scrolls until an object anywhere within it shows, or with <paramref name="asFirst"/> until it is at the start of the view.
    /// </summary>
    public void ScrollTo(UiObject thing, bool animated = false, bool asFirst = false)
    {
        if (thing == owner || !thing.IsWithin(owner)) return;
        Measured();
        var corner = Vector2.Zero;
        for (var at = thing; at != owner; at = at.UiParent!) corner += at.Corner;
        Reveal(SKRect.Create(corner.X, corner.Y, thing.Width, thing.Height), animated, asFirst);
    }

    /// <summary>Has the nearest pane that can move show the whole of its item that holds the object.</summary>
    public static void Reveal(UiObject thing, bool animated)
    {
        if (Around(thing.UiParent) is not { } pane) return;
        var item = thing;
        while (pane.owner is UiList && item.UiParent != pane.owner) item = item.UiParent!;
        pane.ScrollTo(item, animated);
    }

    /// <summary>Has the pane around it moved a good part of it out of view?</summary>
    public static bool CutsOff(UiObject thing)
    {
        const float ShareInView = .8f;
        if (Around(thing.UiParent) is not { } pane) return false;
        var whole = thing.RootBounds;
        var view = pane.owner.RootBounds;
        var seen = SKRect.Intersect(whole, view);
        return seen.Width < Math.Min(whole.Width, view.Width) * ShareInView
            || seen.Height < Math.Min(whole.Height, view.Height) * ShareInView;
    }

    /// <summary>Where the pane around it stands, or is going.</summary>
    public static Vector2? PlaceAround(UiObject thing) => Around(thing.UiParent)?.Position;

    /// <summary>The nearest pane that can move, from this object outwards.</summary>
    internal static ScrollPane? Around(UiObject? thing) =>
        thing == null ? null : thing is UiComponent { Scrolls: true, Scroll: { CanMove: true } pane } ? pane : Around(thing.UiParent);

    internal void Reveal(SKRect area, bool animated, bool asFirst)
    {
        Vector2 start = new Vector2(area.Left, area.Top) - (owner.Flow?.PadBefore ?? default),
            end = new Vector2(area.Right, area.Bottom) + (owner.Flow?.PadAfter ?? default);
        SetPosition(asFirst ? start : Vector2.Min(Vector2.Max(Position, end - ViewSize), start), animated);
    }

    /// <summary>The owner was laid out.</summary>
    internal void Fit(Vector2 viewSize, Vector2 contentSize, int endlessAxis = 0)
    {
        view = viewSize;
        content = contentSize;
        lowest = default;
        highest = Vector2.Max(content - view, default) * new Vector2(Ways == ScrollWays.Y ? 0 : 1, Ways == ScrollWays.X ? 0 : 1);
        if (IsEndless)
        {
            lowest = Vector2.Zero.WithElement(endlessAxis, -Far);
            highest = Vector2.Zero.WithElement(endlessAxis, Far);
        }
        target = Clamp(target);
        Offset = Clamp(Offset);
    }

    internal void DrawBar(DrawList list, in DrawState state)
    {
        if (!HasBar) return;
        float length = BarLength, top = (view.Y - length) * Offset.Y / highest.Y;
        var art = LookArt.Of([Theme.Current.LookNamed(BarLook)], new(BarWidth, length), null, Ink.UsualTint);
        (bar ??= new(art)).Art = art;
        list.Add(bar, state.MovedBy(view.X + BarWidth / 2, top));
    }

    ScrollPane Measured()
    {
        owner.EnsureLayout();
        return this;
    }

    Vector2 Clamp(Vector2 position) => Vector2.Clamp(position, lowest, highest);

    void Show(Vector2 offset)
    {
        Offset = offset;
        Guard.Run(Scrolled);
    }
}

enum ScrollWays { Both, X, Y }
