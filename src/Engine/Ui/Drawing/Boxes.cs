using SkiaSharp;

namespace Lampshore.Engine.Ui;

static class Boxes
{
    public static float Area(this SKRect box) => box.Width * box.Height;

    /// <summary>The box around both; an empty one does not count.</summary>
    public static SKRect With(this SKRect box, SKRect other) => box.IsEmpty ? other : other.IsEmpty ? box : SKRect.Union(box, other);
}
