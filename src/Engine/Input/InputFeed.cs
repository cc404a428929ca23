namespace Lampshore.Engine;

/// <summary>Where a window or a script reports input. It takes effect when the next frame begins.</summary>
public sealed class InputFeed
{
    internal enum Kind { Press, Repeat, Release, ReleaseAll, Pointer, Text, Composition }

    internal readonly record struct Event(Kind Kind, Key Key = Key.None, PointerEvent Pointer = default, string Text = "");

    readonly float[] axes = new float[4], farthest = new float[4];

    internal Queue<Event> Events { get; } = [];

    public void Press(Key key) => Events.Enqueue(new(Kind.Press, key));

    /// <summary>The system's key repeat; only a text field hears it.</summary>
    public void Repeat(Key key) => Events.Enqueue(new(Kind.Repeat, key));

    public void Release(Key key) => Events.Enqueue(new(Kind.Release, key));

    /// <summary>Lets go of all keys without anybody seeing them released: the window has lost the keyboard.</summary>
    public void ReleaseAll() => Events.Enqueue(new(Kind.ReleaseAll));

    public void Point(PointerEvent pointer) => Events.Enqueue(new(Kind.Pointer, Pointer: pointer));

    public void Type(string text) => Events.Enqueue(new(Kind.Text, Text: text));

    public void Compose(string text) => Events.Enqueue(new(Kind.Composition, Text: text));

    public void SetAxis(Axis axis, float value)
    {
        axes[(int)axis] = Math.Clamp(value, -1, 1);
        farthest[(int)axis] = MathF.MaxMagnitude(farthest[(int)axis], axes[(int)axis]);
    }

    /// <summary>A flick that was over before the frame began still counts for that frame.</summary>
    internal float TakeAxis(Axis axis)
    {
        float value = axes[(int)axis] != 0 ? axes[(int)axis] : farthest[(int)axis];
        farthest[(int)axis] = 0;
        return value;
    }
}
