using System.Numerics;

namespace Lampshore.Engine.Ui;

/// <summary>Hands out what the mouse or a finger does: clicks, drags of sliders and scroll panes, the wheel.</summary>
public sealed class UiPointer
{
    /// <summary>A press that wanders further than this in a scroll pane is a drag, and no click.</summary>
    const float DragDistance = 16;

    /// <summary>A finger that taps twice at one spot comes down so near the first tap.</summary>
    const float SameSpot = 48;

    /// <summary>A pane that is let go glides on for as far as it last moved in so many frames.</summary>
    const float GlideFrames = 6;

    readonly UiRoot root;
    UiObject? pressed, hovered, pressedScreen;
    ScrollPane? dragged, wheeled;
    bool isDown, holdsBar;
    int letGoIn;
    Vector2 pressedAt, lastAt, clickedAt = new(float.PositiveInfinity), restedAt = new(float.PositiveInfinity);

    /// <summary>Where a drag was when the frame began, and how far it came in the frame before.</summary>
    Vector2 frameBegan, speed;

    internal UiPointer(UiRoot root) => this.root = root;

    /// <summary>The pointer has come onto an object that answers it, or went down on one.</summary>
    public event Action<UiObject>? Entered;

    /// <summary>A click has met no button of that screen; true if it met only the shade that the screen lays around its dialog.</summary>
    public event Action<UiObject, bool>? ClickedBeside;

    /// <summary>Would a click do something where the pointer rests?</summary>
    public bool IsOverButton => TargetAt(lastAt) is { } target
        ? target is UiSlider || ButtonAround(target) != null
        : SceneAnswers?.Invoke(lastAt) == true;

    /// <summary>What would get a click where the pointer rests.</summary>
    public UiObject? Under => TargetAt(lastAt);

    /// <summary>It has stayed since it was last let go, so another click may be one too many.</summary>
    public bool IsWhereItClicked => IsStillAt(clickedAt);

    /// <summary>A click was due where it rests, and may still come. So that place counts as one where it has clicked.</summary>
    public void ExpectLateClick() => clickedAt = restedAt = lastAt;

    /// <summary>Something has come by itself. Who clicks there without having moved the pointer has not aimed at it.</summary>
    public void NoteArrival() => restedAt = lastAt;

    /// <summary>The pointer had moved before the last press, since the click before and since anything had come by itself.</summary>
    public bool HasAimed { get; private set; }

    /// <summary>The frames in which the last press came down, and the one before had been let go.</summary>
    public (int LetGo, int Pressed) LatestFrames { get; private set; }

    /// <summary>May the pointer act on this object now? Where it may not, nothing behind the object gets it either.</summary>
    public Func<UiObject, bool>? Allows { get; set; }

    /// <summary>Would a click at a point without a button do something to the scene behind the UI?</summary>
    public Func<Vector2, bool>? SceneAnswers { get; set; }

    /// <summary>The object that would get a click at that point of the screen.</summary>
    public UiObject? TargetAt(Vector2 point)
    {
        if (!Screen.Bounds.Contains(point.X, point.Y)) return null; // in the bars of a wide window, where screens park their buttons
        root.EnsureLayout();
        var hit = root.HitTest(point);
        return hit is { TakesPointer: true, Touchable: true } && Allows?.Invoke(hit) != false ? hit : null;
    }

    /// <summary>Letting go will click nothing: the press has meant something else.</summary>
    public void ForgetPress()
    {
        pressed?.IsHeld = false;
        pressed = null;
        pressedScreen = null;
    }

    /// <summary>Tells anew what it is on, which may not have taken the pointer until now.</summary>
    public void LookAgain()
    {
        hovered = null;
        Enter(Under);
    }

    internal void Read()
    {
        if (!hovered.Exists()) hovered = null;
        frameBegan = lastAt;
        for (int i = 0; i < Input.PointerEvents.Count; i++)
        {
            var (action, at, wheel) = Input.PointerEvents[i];
            switch (action)
            {
                case PointerAction.Down: Press(at); break;
                case PointerAction.Move: Move(at); break;
                case PointerAction.Up: Release(at); break;
                case PointerAction.Wheel: Wheel(at, wheel); break;
            }
        }
        if (wheeled is { IsAtRest: true })
        {
            if (!isDown && Input.UsesPointer) Enter(TargetAt(lastAt)); // what has come to lie under it, unless keys have led on
            wheeled = null;
        }
        speed = lastAt - frameBegan;
    }

    void Wheel(Vector2 at, float notches)
    {
        lastAt = at;
        wheeled = ScrollPane.Around(TargetAt(at));
        wheeled?.Wheel(notches);
    }

    void Press(Vector2 at)
    {
        isDown = true;
        pressed?.IsHeld = false;
        lastAt = at;
        HasAimed = !IsStillAt(restedAt);
        LatestFrames = (letGoIn, Time.Frame);
        pressed = TargetAt(at);
        hovered = null;
        dragged = null;
        holdsBar = pressed is UiComponent { Scrolls: true } scrolling && scrolling.Scroll.IsBeside(scrolling.FromRoot(at));
        pressedAt = at;
        frameBegan = at;
        speed = default;
        if (Input.TextTarget is UiTextInput { OnlyListens: false } typing && typing != pressed) typing.ReleaseFocus();
        pressedScreen = pressed == null ? ScreenAt(at) : null;
        Enter(pressed);
        pressed?.IsHeld = true;
        pressed?.Drag(pressed.FromRoot(at));
    }

    void Move(Vector2 at)
    {
        var step = at - lastAt;
        lastAt = at;
        if (!pressed.Exists())
        {
            if (!isDown) Enter(TargetAt(at)); // a drag that began on nothing means nothing on its way
            return;
        }
        if (dragged == null && pressed.Drag(pressed.FromRoot(at))) return;
        if (dragged == null && (holdsBar || !Rests(at))) dragged = ScrollPane.Around(pressed);
        if (dragged == null) return;
        pressed.IsHeld = false;
        if (holdsBar) dragged.DragBar(step.Y);
        else dragged.SetPosition(dragged.Offset - step);
    }

    void Release(Vector2 at)
    {
        var target = pressed;
        var pane = dragged;
        isDown = false;
        pressed = null;
        dragged = null;
        target?.IsHeld = false;
        if (pane != null)
        {
            pane.LetGo(holdsBar ? default : -LatestSpeed() * GlideFrames);
        }
        else if (target.Exists() && IsStillMeant(target, at)) ButtonAround(target)?.Click();
        else if (pressedScreen is { } screen && ScreenAt(at) == screen && Rests(at))
            Guard.Run(() => ClickedBeside?.Invoke(screen, screen.ShownAt(at) is { IsShade: true }));
        pressedScreen = null;
        clickedAt = restedAt = at;
        letGoIn = Time.Frame;
    }

    /// <summary>A hand that rested before it let go throws nothing.</summary>
    Vector2 LatestSpeed()
    {
        var now = lastAt - frameBegan;
        return now.Length() > speed.Length() ? now : speed;
    }

    /// <summary>The press itself may have made a list glide, and so have moved the button from under a pointer that rests.</summary>
    bool IsStillMeant(UiObject target, Vector2 at) => TargetAt(at) == target || Rests(at) && TargetAt(target.RootCenter) == target;

    bool Rests(Vector2 at) => Vector2.Distance(at, pressedAt) <= DragDistance;

    bool IsStillAt(Vector2 spot) => Vector2.Distance(lastAt, spot) <= SameSpot;

    UiObject? ScreenAt(Vector2 point) => root.HitTest(point) is { Touchable: true, TakesPointer: false } screen ? screen : null;

    /// <summary>What merely scrolls or notices the pointer passes a click on to what it lies in.</summary>
    static UiObject? ButtonAround(UiObject? thing) =>
        thing == null || thing.HasClickHandler ? thing
        : thing.StandsFor is { ActiveInScene: true } button ? button
        : ButtonAround(thing.UiParent);

    void Enter(UiObject? target)
    {
        if (target == hovered) return;
        hovered = target;
        if (target != null) Guard.Run(Entered, target);
    }
}
