/*
 * Builds tweens of an object's position and a camera's field of view, all through Of, which binds
 * each to its object under a property name that KillAll can look for, and converts colours to and
 * from vectors.
 */
using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine;

/// <summary>Tweens of scene objects, in game time. Each starts from the value that the object has when its delay is over.</summary>
public static class SceneTweens
{
    public static Tween TweenPosition(this SceneObject thing, Vector3 to, float duration) =>
        Of(thing, "position", () => thing.Position, v => thing.Position = v, to, duration);

    /// <summary>
    /// Linear keeps the travel in step with the hops, which go by raw time: with count 2, a quarter
    /// of the time is the top of the first arc.
    /// </summary>
    public static Tween TweenJump(this SceneObject thing, Vector3 to, float height, int count, float duration) =>
        thing.TweenPosition(to, duration).Eased(Ease.Linear).Hopping(new(0, height, 0), count);

    public static Tween TweenFieldOfView(this Camera camera, float to, float duration) =>
        Of(camera.Owner, "view", () => new(camera.FieldOfView), v => camera.FieldOfView = v.X, new(to), duration);

    public static Vector4 ToVector(this SKColor color) => new Vector4(color.Red, color.Green, color.Blue, color.Alpha) / 255;

    public static SKColor ToColor(this Vector4 rgba)
    {
        // BackOut can overshoot 1, so the clamp must come before the casts to byte.
        var bytes = Vector4.Round(Vector4.Clamp(rgba, Vector4.Zero, Vector4.One) * 255);
        return new((byte)bytes.X, (byte)bytes.Y, (byte)bytes.Z, (byte)bytes.W);
    }

    /// <summary>
    /// The get() here only fills From for now; StartingAt reads it again at the first step after
    /// the delay.
    /// </summary>
    static Tween Of(SceneObject thing, string property, Func<Vector3> get, Action<Vector3> set, Vector3 to, float duration) =>
        Tween.To(get(), to, duration, set).StartingAt(() => new(get(), 0)).On(thing, property);
}
