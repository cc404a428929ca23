using System.Numerics;

namespace Lampshore.Engine;

/// <summary>
/// What the player did, as it stood when the frame began; it stays the same for the whole frame. The host reports to
/// <see cref="Feed"/>.
/// </summary>
public static class Input
{
    const float AxisChangePerFrame = .6f;

    static readonly HashSet<Key> held = [];
    static readonly List<Key> pressed = [], released = [];
    static readonly List<PointerEvent> pointerEvents = [];
    static readonly float[] axes = new float[4];

    public static InputFeed Feed { get; private set; } = new();

    /// <summary>The keys that went down in this frame, in order. The system's key repeat is not among them.</summary>
    public static IReadOnlyList<Key> PressedKeys => pressed;

    public static IReadOnlyList<PointerEvent> PointerEvents => pointerEvents;

    public static bool PointerHeld { get; private set; }

    /// <summary>The last press was a click, a touch or the wheel, not a key: for hints that name what to press.</summary>
    public static bool UsesPointer { get; private set; }

    /// <summary>1 while a finger or the mouse button is down, and in the frame in which it lifts.</summary>
    public static int TouchCount => PointerHeld || LetGoAt != null ? 1 : 0;

    /// <summary>Where the pointer was let go in this frame. A hand that trembles has moved it on since.</summary>
    public static Vector2? LetGoAt =>
        pointerEvents.FindLastIndex(e => e.Action == PointerAction.Up) is >= 0 and var last ? pointerEvents[last].Position : null;

    public static bool AnyKeyPressed => pressed.Count > 0;

    public static bool AnyKeyHeld => held.Count > 0 || pressed.Count > 0;

    /// <summary>While a field has the keyboard, keys go to it alone and the axes rest; unless it only listens.</summary>
    public static ITextTarget? TextTarget { get; set; }

    public static bool Pressed(Key key) => pressed.Contains(key);

    public static bool Released(Key key) => released.Contains(key);

    /// <summary>Also true in the frame of a tap that was over before the frame began.</summary>
    public static bool Held(Key key) => held.Contains(key) || Pressed(key);

    public static float Value(Axis axis) => IsTyping ? 0 : axes[(int)axis];

    static bool IsTyping => TextTarget is { OnlyListens: false };

    internal static void Reset()
    {
        Feed = new();
        TextTarget = null;
        PointerHeld = false;
        UsesPointer = false;
        held.Clear();
        Array.Clear(axes);
        BeginFrame();
    }

    internal static void BeginFrame()
    {
        pressed.Clear();
        released.Clear();
        pointerEvents.Clear();

        // A frame takes one press: a second, however quick, waits for the next, so that none is lost and their order holds.
        while (Feed.Events.TryPeek(out var next) && !(next.Kind == InputFeed.Kind.Press && pressed.Count > 0)) Take(Feed.Events.Dequeue());

        for (var axis = Axis.Axis1; axis <= Axis.Axis6; axis++)
        {
            float most = axis is Axis.Axis5 or Axis.Axis6 ? AxisChangePerFrame : float.MaxValue;
            axes[(int)axis] += Math.Clamp(Feed.TakeAxis(axis) - axes[(int)axis], -most, most);
        }
    }

    static bool Erases(Key key) => key is Key.Backspace or Key.Delete;

    static void Take(InputFeed.Event happened)
    {
        switch (happened.Kind)
        {
            case InputFeed.Kind.Press or InputFeed.Kind.Repeat when TextTarget != null && (IsTyping || Erases(happened.Key)):
                Guard.Run(TextTarget.Edit, happened.Key);
                break;
            case InputFeed.Kind.Text when TextTarget != null:
                Guard.Run(TextTarget.Insert, happened.Text);
                break;
            case InputFeed.Kind.Composition when TextTarget != null:
                Guard.Run(TextTarget.Compose, happened.Text);
                break;
            case InputFeed.Kind.Press when held.Add(happened.Key):
                pressed.Add(happened.Key);
                UsesPointer = happened.Key == Key.MouseBack;
                break;
            case InputFeed.Kind.Release when held.Remove(happened.Key):
                released.Add(happened.Key);
                break;
            case InputFeed.Kind.ReleaseAll:
                held.Clear();
                break;
            case InputFeed.Kind.Pointer:
                pointerEvents.Add(happened.Pointer);
                if (happened.Pointer.Action is PointerAction.Down or PointerAction.Up)
                    PointerHeld = happened.Pointer.Action == PointerAction.Down;
                UsesPointer |= happened.Pointer.Action != PointerAction.Move;
                break;
        }
    }
}
