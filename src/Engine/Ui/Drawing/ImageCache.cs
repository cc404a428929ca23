using System.Diagnostics;

namespace Lampshore.Engine.Ui;

/// <summary>
/// The images of all artworks, shared by everything that looks the same. Blurs and glows cost far too much to be painted for each
/// picture. Beyond a budget, those unused for longest are dropped.
/// </summary>
static class ImageCache
{
    const long BudgetAtDesignSize = 48 << 20;
    const int MostImages = 1500;

    /// <summary>In a window, images up to this size are painted at once, until the picture has spent its time on that.</summary>
    const long LargestAtOnce = 256 << 10;

    static readonly TimeSpan timePerPicture = TimeSpan.FromMilliseconds(5);
    static readonly Dictionary<(Artwork Art, float Density), CachedImage> images = [];
    static TimeSpan spent;

    static ImageCache()
    {
        Resources.Releasing += () => Trim(0, 0);
        Runtime.Stopped += () => Trim(0, 0, usedBefore: long.MaxValue);
    }

    public static long Bytes { get; private set; }

    public static int Count => images.Count;

    /// <summary>Counts the pictures that were drawn.</summary>
    public static long Picture { get; private set; }

    /// <summary>Without a window the image is complete when this returns; in one it may come some pictures later.</summary>
    public static CachedImage Get(Artwork art, float density)
    {
        if (images.TryGetValue((art, density), out var cached)) return cached;
        images[(art, density)] = cached = new(art, density);
        Bytes += cached.Bytes;
        if (Runtime.IsHeadless || cached.Bytes <= LargestAtOnce && spent < timePerPicture)
        {
            long start = Stopwatch.GetTimestamp();
            cached.Paint();
            spent += Stopwatch.GetElapsedTime(start);
        }
        else
        {
            Resources.InBackground(cached.Paint);
        }
        return cached;
    }

    public static void BeginPicture()
    {
        long budget = (long)(BudgetAtDesignSize * Math.Max(Screen.PixelScale * Screen.PixelScale, 1));
        if (Bytes > budget || images.Count > MostImages) Trim(budget * 7 / 8, MostImages * 7 / 8);
        (Picture, spent) = (Picture + 1, TimeSpan.Zero);
    }

    static void Trim(long bytes, int count, long? usedBefore = null)
    {
        long limit = usedBefore ?? Picture;
        foreach (var cached in images.Values.Where(one => one.LastUse < limit && one.Image != null).OrderBy(one => one.LastUse).ToList())
        {
            if (Bytes <= bytes && images.Count <= count) return;
            images.Remove((cached.Art, cached.AskedDensity));
            Bytes -= cached.Bytes;
            cached.Drop();
        }
    }
}
