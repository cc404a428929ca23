using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>An artwork painted at so many pixels to the design pixel.</summary>
sealed class CachedImage
{
    const int LongestSide = 8192, MostPixels = 12 << 20, PixelsPerStrip = 50_000;
    const uint FullAlpha = 0xFF000000;

    volatile SKImage? painted;
    IDisposable? room;

    public CachedImage(Artwork art, float density)
    {
        var bounds = art.Bounds;
        Art = art;
        AskedDensity = density;
        Density = Math.Min(density,
            Math.Min((LongestSide - 2) / Math.Max(bounds.Width, bounds.Height), MathF.Sqrt(MostPixels / (bounds.Width * bounds.Height))));
        Pixels = SKRectI.Ceiling(SKMatrix.CreateScale(Density, Density).MapRect(bounds), outwards: true);
    }

    public Artwork Art { get; }
    public float AskedDensity { get; }

    /// <summary>Lower than asked for an artwork that is too large for one image.</summary>
    public float Density { get; }

    /// <summary>Where the image lies in the artwork's coordinates times <see cref="Density"/>.</summary>
    public SKRectI Pixels { get; }

    public long Bytes => 4L * Pixels.Width * Pixels.Height;

    /// <summary>None before it is painted and adopted, and after it was dropped.</summary>
    public SKImage? Image { get; private set; }

    public bool IsPainted => painted != null || Image != null;

    public bool IsOpaque { get; private set; }
    public bool IsDropped { get; private set; }

    /// <summary>The number of the last picture that asked for it.</summary>
    public long LastPicture { get; private set; }

    /// <summary>When that was, in real seconds.</summary>
    public double LastUsed { get; private set; }

    /// <summary>The picture that is being drawn needs it.</summary>
    public void Keep()
    {
        LastPicture = ImageCache.Picture;
        LastUsed = ImageCache.PictureTime;
    }

    /// <summary>Safe on any thread. A large image is painted in strips, side by side.</summary>
    public void Paint()
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Pixels.Width, Pixels.Height, ImageCache.ColorType, SKAlphaType.Premul));
        int strips = Math.Clamp(Pixels.Width * Pixels.Height / PixelsPerStrip, 1, Pixels.Height);
        if (strips == 1) PaintStrip(bitmap, 0, Pixels.Height);
        else Parallel.For(0, strips, i => PaintStrip(bitmap, Pixels.Height * i / strips, Pixels.Height * (i + 1) / strips));

        IsOpaque = !MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan()).ContainsAnyInRange(0u, FullAlpha - 1);
        bitmap.SetImmutable();
        room = TextureRoom.For(bitmap);
        painted = SKImage.FromBitmap(bitmap);
    }

    /// <summary>
    /// Makes what was painted the <see cref="Image"/>. On a graphics card only the texture is kept, not its pixels as well.
    /// </summary>
    public void Adopt(GRContext? gpu)
    {
        room?.Dispose();
        Image = (gpu != null ? painted!.ToTextureImage(gpu, mipmapped: false, budgeted: false) : null) ?? painted;
        if (Image != painted) painted!.Dispose();
        painted = null;
    }

    public void Drop()
    {
        room?.Dispose();
        (Image ?? painted)?.Dispose();
        Image = null;
        painted = null;
        IsDropped = true;
    }

    void PaintStrip(SKBitmap bitmap, int top, int bottom)
    {
        Workers.GiveWay();
        using var surface = SKSurface.Create(bitmap.Info with { Height = bottom - top }, bitmap.GetAddress(0, top), bitmap.RowBytes);
        var canvas = surface.Canvas;
        canvas.Clear();
        canvas.Translate(-Pixels.Left, -Pixels.Top - top);
        canvas.Scale(Density);
        try { Art.Paint(canvas); }
        catch (Exception fault) { Log.Once(LogLevel.Error, $"Painting a {Art.GetType().Name}: {fault}"); }
    }
}
