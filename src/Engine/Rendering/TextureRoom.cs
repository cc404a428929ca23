using SkiaSharp;

namespace Lampshore.Engine;

/// <summary>
/// Memory that a worker touches, and the main thread gives back just before it makes a texture of that size. Software GL then gets these
/// very pages. Pages that nobody has used lately cost a virtual machine up to 5 ms a megabyte.
/// </summary>
static class TextureRoom
{
    /// <summary>Only huge pages are handed on like that.</summary>
    const long SmallestBytes = 2 << 20;

    /// <summary>None where it would be of no use, as with a real graphics card.</summary>
    public static IDisposable? For(SKBitmap picture)
    {
        if (!Screen.IsGpuSimulated || picture.ByteCount < SmallestBytes) return null;
        var room = new SKBitmap(picture.Info);
        room.Erase(SKColors.White);
        return room;
    }
}
