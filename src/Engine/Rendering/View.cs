using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine;

/// <summary>What a camera sees at one moment: it stands at <paramref name="Position"/> and looks along +z.</summary>
/// <param name="FieldOfView">Degrees from the top of the picture to its bottom.</param>
public readonly record struct View(Vector3 Position, float FieldOfView, bool Mirrored = false)
{
    /// <summary>Pixels that one unit covers at a distance of one unit.</summary>
    public float Focus => Screen.Height / 2f / float.TanPi(FieldOfView / 360);

    public float PixelsPerUnit(Vector3 world) => Focus / (world.Z - Position.Z);

    /// <summary>To the design pixels of the screen, y running down; these are also the UI root's coordinates.</summary>
    public Vector2 ToScreen(Vector3 world)
    {
        var seen = (world - Position) * PixelsPerUnit(world);
        return new(Screen.Width / 2f + (Mirrored ? -seen.X : seen.X), Screen.Height / 2f - seen.Y);
    }

    /// <summary>Takes the x and y of an object with that world matrix to the screen, in perspective.</summary>
    public SKMatrix PlaneToScreen(in Matrix4x4 world)
    {
        const float MiddleX = Screen.Width / 2f, MiddleY = Screen.Height / 2f;
        var origin = world.Translation - Position;
        float focus = Focus, across = Mirrored ? -focus : focus, unit = 1 / origin.Z;
        return new(
            (across * world.M11 + MiddleX * world.M13) * unit, (across * world.M21 + MiddleX * world.M23) * unit,
                across * origin.X * unit + MiddleX,
            (MiddleY * world.M13 - focus * world.M12) * unit, (MiddleY * world.M23 - focus * world.M22) * unit,
                MiddleY - focus * origin.Y * unit,
            world.M13 * unit, world.M23 * unit, 1);
    }
}
