using Lampshore.Engine.Figures;
using Lampshore.Engine.Ui;

namespace Lampshore.Engine;

/// <summary>Something painted that is kept although nothing shows it now.</summary>
/// <param name="LastUsed">In real seconds.</param>
sealed record Spare(long Bytes, double LastUsed, Action Drop);

/// <summary>
/// One budget for the images of the UI, the looks of the figures and the scenery: menus need mostly the first, a battle the others.
/// What is in use stays, however much that is.
/// </summary>
static class PictureMemory
{
    const long BudgetAtDesignSize = 48 << 20;

    /// <summary>So much is kept even beyond the budget, or what blinks on a rich screen would be painted again and again.</summary>
    const long LeastSpare = 4 << 20;

    /// <summary>Looking through the caches in every picture would be too dear, so they first have to grow or age by this much.</summary>
    const long Growth = 2 << 20;
    const double Age = .25;

    static (long Bytes, double Time) trimmed;

    static PictureMemory() => Runtime.Stopped += () => trimmed = default;

    public static long Budget => AtThisSize(BudgetAtDesignSize);

    /// <summary>What the backdrops hold.</summary>
    public static long SceneryBytes { get; set; }

    static long Bytes => ImageCache.Bytes + LookCache.Bytes + SceneryBytes;

    /// <summary>After a picture, when all that it needs is marked as used. Drops what was unused for longest.</summary>
    public static void Trim()
    {
        long bytes = Bytes;
        if (bytes <= Budget || bytes < trimmed.Bytes + Growth && Time.Real < trimmed.Time + Age) return;

        var spares = ImageCache.Spares().Concat(LookCache.Spares()).ToList();
        spares.Sort((a, b) => b.LastUsed.CompareTo(a.LastUsed));
        long room = Budget - bytes;
        foreach (var spare in spares) room += spare.Bytes;
        room = Math.Max(room, AtThisSize(LeastSpare));
        foreach (var spare in spares)
        {
            if (spare.Bytes <= room) room -= spare.Bytes;
            else spare.Drop();
        }
        trimmed = (Bytes, Time.Real);
        if (trimmed.Bytes < bytes) ImageCache.FreeTextures();
    }

    static long AtThisSize(long bytes) => (long)(bytes * Math.Max(Screen.PixelScale * Screen.PixelScale, 1));
}
