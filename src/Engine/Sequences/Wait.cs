namespace Lampshore.Engine;

/// <summary>
/// What a sequence yields to wait. It may also yield null (the next frame), another <see cref="Sequence"/>, or an iterator,
/// which then runs as a part of it. A wait holds only its length, so any number of sequences can share one.
/// </summary>
public sealed class Wait
{
    internal enum Kind { NextFrame, EndOfFrame, FixedStep, Game, Real, Condition }

    Wait(Kind kind, long length = 1, Func<bool>? condition = null)
    {
        For = kind;
        Length = length;
        Condition = condition;
    }

    public static Wait NextFrame { get; } = new(Kind.NextFrame);

    /// <summary>After the drawing. Begun at the end of a frame, it lasts to the end of the next.</summary>
    public static Wait EndOfFrame { get; } = new(Kind.EndOfFrame);

    /// <summary>After the next fixed step; never while the game is paused.</summary>
    public static Wait FixedStep { get; } = new(Kind.FixedStep);

    internal Kind For { get; }
    internal long Length { get; }
    internal Func<bool>? Condition { get; }

    public static Wait FixedSteps(int count) => new(Kind.FixedStep, count);

    public static Wait EndsOfFrame(int count) => new(Kind.EndOfFrame, count);

    /// <summary>Game time. Like every timed wait it ends with the first frame that reaches it, at the earliest the next.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Game, Time.ToTicks(seconds));

    public static Wait RealSeconds(float seconds) => new(Kind.Real, Time.ToTicks(seconds));

    /// <summary>Asked at once, and then in every frame.</summary>
    public static Wait Until(Func<bool> condition) => new(Kind.Condition, condition: condition);
}
