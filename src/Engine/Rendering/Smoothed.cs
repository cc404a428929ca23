using System.Numerics;

namespace Lampshore.Engine;

/// <summary>
/// Fills the pictures between two frames for one value. Keep it in a field and pass the value through it whenever it is drawn.
/// Only steady motion is smoothed: a value that rested in the frame before jumps, so nothing is ever seen on its way to a place
/// where it was put.
/// </summary>
public struct Smoothed
{
    Vector4 before, now;
    int frame;
    bool known, moving;

    public float At(float value) => At(new Vector4(value)).X;
    public Vector2 At(Vector2 value) => At(new Vector4(value, 0, 0)).AsVector2();
    public Vector3 At(Vector3 value) => At(new Vector4(value, 0)).AsVector3();

    public Vector4 At(Vector4 value)
    {
        if (frame != Time.Frame || !known)
        {
            bool follows = known && frame == Time.Frame - 1;
            moving = follows && before != now;
            before = follows ? now : value;
            frame = Time.Frame;
            known = true;
        }
        now = value;
        return moving && Time.Blend < 1 ? Vector4.Lerp(before, now, Time.Blend) : now;
    }
}
