using System.Diagnostics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>
/// The images of all artworks, shared by everything that looks the same. Blurs and glows cost far too much to be painted for each
/// picture. The <see cref="PictureMemory"/> bounds them.
/// </summary>
static class ImageCache
{
    const int MostImages = 1500;
    const long UnusedMilliseconds = 100;

    /// <summary>In a window, simple images up to this size are painted at once, until the picture has spent its time on that.</summary>
    const long LargestAtOnce = 256 << 10;

    /// <summary>A new image of this size means a new screen, which waits for it anyway, so workers get its small images too.</summary>
    const long SmallestGround = 2 << 20;

    static readonly TimeSpan timePerPicture = TimeSpan.FromMilliseconds(5);
    static readonly Dictionary<(Artwork Art, float Density), CachedImage> images = [];
    static TimeSpan painting;
    static GRContext? gpu;

    static ImageCache()
    {
        Resources.Releasing += () => DropAllBut(0);
        Runtime.Stopped += () => DrawWith(null);
    }

    /// <summary>The order of colours that goes to the screen without being converted.</summary>
    public static SKColorType ColorType => Screen.HasGpu ? SKColorType.Rgba8888 : SKImageInfo.PlatformColorType;

    public static long Bytes { get; private set; }

    public static int Count => images.Count;

    /// <summary>Counts the pictures that were drawn.</summary>
    public static long Picture { get; private set; }

    /// <summary>When the last of them was begun, in real seconds.</summary>
    public static double PictureTime { get; private set; }

    /// <summary>Without a window the image is complete when this returns; in one it may come some pictures later.</summary>
    public static CachedImage Get(Artwork art, float density)
    {
        if (images.TryGetValue((art, density), out var cached)) return cached;
        images[(art, density)] = cached = new(art, density);
        Bytes += cached.Bytes;
        if (Runtime.IsHeadless || cached.Bytes <= LargestAtOnce && painting < timePerPicture && !art.IsLaborious)
        {
            long start = Stopwatch.GetTimestamp();
            cached.Paint();
            painting += Stopwatch.GetElapsedTime(start);
        }
        else
        {
            Resources.InBackground(cached.Paint);
            if (cached.Bytes >= SmallestGround) painting = timePerPicture;
        }
        return cached;
    }

    /// <summary>Can it be drawn now?</summary>
    public static bool IsReady(CachedImage cached)
    {
        if (cached.Image != null) return true;
        if (!cached.IsPainted || gpu != null && !Uploads.HaveTime) return false;
        using (Uploads.Begin()) cached.Adopt(gpu);
        return true;
    }

    public static void BeginPicture(GRContext? context)
    {
        if (context != gpu) DrawWith(context);
        if (images.Count > MostImages) DropAllBut(MostImages * 7 / 8);
        Picture++;
        PictureTime = Time.Real;
        painting = TimeSpan.Zero;
    }

    /// <summary>All that the last picture did not ask for.</summary>
    public static IEnumerable<Spare> Spares() => images.Values
        .Where(cached => cached.LastPicture < Picture && cached.IsPainted)
        .Select(cached => new Spare(cached.Bytes, cached.LastUsed, () => Drop(cached)));

    /// <summary>
    /// The graphics card keeps dropped ones for later. Those go that no recent picture has needed: the next one may draw on the others, and
    /// would halt for as much fresh memory.
    /// </summary>
    public static void FreeTextures() => gpu?.PurgeUnusedResources(UnusedMilliseconds);

    /// <summary>Textures belong to their context, so with another all images are painted anew.</summary>
    static void DrawWith(GRContext? context)
    {
        foreach (var cached in images.Values) cached.Drop();
        images.Clear();
        gpu = context;
        Bytes = 0;
    }

    static void DropAllBut(int count)
    {
        foreach (var spare in Spares().OrderBy(spare => spare.LastUsed).Take(images.Count - count).ToList()) spare.Drop();
        FreeTextures();
    }

    static void Drop(CachedImage cached)
    {
        images.Remove((cached.Art, cached.AskedDensity));
        Bytes -= cached.Bytes;
        cached.Drop();
    }
}
