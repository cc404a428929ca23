using System.Numerics;

namespace Lampshore.Engine.Effects;

/// <summary>The way that an effect has come in the last second, for ribbons and for particles that stay behind.</summary>
sealed class Trail
{
    const int Length = 32;

    readonly (float Time, Vector2 Place)[] notes = new (float, Vector2)[Length];
    int count;
    Vector2 origin;
    Matrix3x2 toEffect;

    public void Clear() => count = 0;

    public void Note(float time, Vector3 world)
    {
        if (count > 0 && Back(0).Time == time) count--;
        notes[count++ % Length] = (time, world.AsVector2());
    }

    /// <summary>Sets the moment and the object from which <see cref="At"/> sees the way.</summary>
    public void LookFrom(float time, SceneObject owner, Matrix3x2 effectToCanvas)
    {
        origin = InWorld(time);
        var right = Vector3.Transform(Vector3.UnitX, owner.Rotation);
        var toWorld = effectToCanvas
            * Matrix3x2.CreateScale(owner.Scale.AsVector2() * new Vector2(1, -1) / Renderer.UnitsPerSceneUnit)
            * Matrix3x2.CreateRotation(MathF.Atan2(right.Y, right.X));
        if (!Matrix3x2.Invert(toWorld, out toEffect)) toEffect = default;
    }

    /// <summary>Where the effect was at that time, in its own units.</summary>
    public Vector2 At(float time) => Vector2.TransformNormal(InWorld(time) - origin, toEffect);

    Vector2 InWorld(float time)
    {
        if (count == 0) return Vector2.Zero;
        var later = Back(0);
        for (int i = 1; i < Math.Min(count, Length) && time < later.Time; i++)
        {
            var earlier = Back(i);
            if (earlier.Time <= time) return Vector2.Lerp(earlier.Place, later.Place, (time - earlier.Time) / (later.Time - earlier.Time));
            later = earlier;
        }
        return later.Place;
    }

    (float Time, Vector2 Place) Back(int steps) => notes[(count - 1 - steps) % Length];
}
