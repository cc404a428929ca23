using SkiaSharp;

namespace Lampshore.Engine;

static class Boxes
{
    // Skia's own hashes take random bytes from OpenSSL, and a Linux without that would end the game. So records with such a field
    // that serve as a key combine their hash from these.
    public static int Hash(this SKRect box) => HashCode.Combine(box.Left, box.Top, box.Right, box.Bottom);
    public static int Hash(this SKSize size) => HashCode.Combine(size.Width, size.Height);
    public static int Hash(this in SKMatrix matrix) =>
        HashCode.Combine(matrix.ScaleX, matrix.SkewX, matrix.TransX, matrix.SkewY, matrix.ScaleY, matrix.TransY);

    public static float Area(this SKRect box) => box.Width * box.Height;

    /// <summary>The box around both; an empty one does not count.</summary>
    public static SKRect With(this SKRect box, SKRect other) => box.IsEmpty ? other : other.IsEmpty ? box : SKRect.Union(box, other);

    /// <summary>The upright box that lies wholly within this one once it is drawn through a matrix that doesn't turn it.</summary>
    public static SKRect Inscribed(this SKRect box, in SKMatrix place)
    {
        var topLeft = place.MapPoint(box.Left, box.Top);
        var topRight = place.MapPoint(box.Right, box.Top);
        var bottomLeft = place.MapPoint(box.Left, box.Bottom);
        var bottomRight = place.MapPoint(box.Right, box.Bottom);
        return new(
            Math.Max(topLeft.X, bottomLeft.X), Math.Max(topLeft.Y, topRight.Y),
            Math.Min(topRight.X, bottomRight.X), Math.Min(bottomLeft.Y, bottomRight.Y));
    }
}
