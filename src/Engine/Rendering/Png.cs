using SkiaSharp;

namespace Lampshore.Engine;

public static class Png
{
    /// <summary>Packed quickly rather than tightly: these pictures are looked at and thrown away.</summary>
    public static void SavePng(this SKBitmap picture, string file)
    {
        using var pixels = picture.PeekPixels();
        using var data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 1))!;
        Files.WriteWhole(file, data.AsSpan());
    }
}
