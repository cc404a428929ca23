using System.Numerics;

namespace Lampshore.Engine.Ui;

/// <summary>
/// Tweens of UI objects, in real time. Each starts from the value that the object has when its delay is over, and dies with the object.
/// Their properties, for <see cref="Tween.KillAll(SceneObject, string?, bool)"/>, are "x", "y", "xy", "scale", "alpha".
/// </summary>
public static class UiTweens
{
    public static Tween TweenXY(this UiObject thing, Vector2 to, float duration) =>
        Start(thing, "xy", () => thing.XY, v => thing.XY = v, to, duration);

    public static Tween TweenX(this UiObject thing, float to, float duration) =>
        Start(thing, "x", () => new(thing.X), v => thing.X = v.X, new(to), duration);

    public static Tween TweenY(this UiObject thing, float to, float duration) =>
        Start(thing, "y", () => new(thing.Y), v => thing.Y = v.X, new(to), duration);

    public static Tween TweenScale(this UiObject thing, Vector2 to, float duration) =>
        Start(thing, "scale", () => thing.ScaleXY, v => thing.ScaleXY = v, to, duration);

    public static Tween TweenScale(this UiObject thing, float to, float duration) => thing.TweenScale(new Vector2(to), duration);

    public static Tween TweenAlpha(this UiObject thing, float to, float duration) =>
        Start(thing, "alpha", () => new(thing.Alpha), v => thing.Alpha = v.X, new(to), duration);

    /// <summary>Any number, such as one that is counted up, for as long as the object lives.</summary>
    public static Tween TweenNumber(this UiObject thing, float from, float to, float duration, Action<float> set) =>
        Tween.To(from, to, duration, set).On(thing).InRealTime();

    /// <summary>Ends the tweens of all UI objects.</summary>
    public static void KillAll(bool complete = false) => Tween.KillAll(tween => tween.Target is UiObject, complete);

    /// <summary>Takes the place of a running tween of that property.</summary>
    internal static Tween TweenOf(this UiObject thing, string property, Func<Vector2> get, Action<Vector2> set, Vector2 to, float duration)
    {
        Tween.KillAll(thing, property);
        return Start(thing, property, get, set, to, duration);
    }

    static Tween Start(UiObject thing, string property, Func<Vector2> get, Action<Vector2> set, Vector2 to, float duration) =>
        Tween.To(get(), to, duration, set).StartingAt(() => new(get(), 0, 0)).On(thing, property).InRealTime();
}
