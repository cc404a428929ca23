/*
 * Draws the icon once at 256 pixels, shrinks that drawing to each size as a PNG, and writes the
 * largest alone and all six together as an .ico file. PackForWindows pairs pictures with sizes by
 * position, so both must keep the same order.
 */
using Lampshore.Engine.Effects;
using SkiaSharp;

namespace Lampshore.ContentCompiler;

/// <summary>Paints the place "app-icon" as a picture for the window, and in several sizes for the Windows program file.</summary>
sealed class AppIconStep : Step
{
    const string Picture = "app-icon.png", WindowsIcon = "app-icon.ico";
    const int Largest = 256;

    static readonly int[] sizes = [16, 24, 32, 48, 64, Largest];

    public override string Name => "appicon";
    public override string[] Inputs => ["tools/ContentCompiler/AppIconStep.cs"];
    public override string[] Outputs => [Picture, WindowsIcon];
    /// <summary>
    /// The stamp of "effects" goes into this step's own, so a change there paints the icon anew.
    /// </summary>
    public override string[] After => ["effects"];

    public override void Run(Build build)
    {
        using var large = new SKBitmap(Largest, Largest);
        using var canvas = new SKCanvas(large);
        canvas.Clear();
        Places.Draw(canvas, "app-icon", SKRect.Create(Largest, Largest));
        byte[][] pictures = Array.ConvertAll(sizes, size => Shrink(large, size));
        // This is the 256 picture only as long as Largest stands last in sizes.
        build.Write(Picture, pictures[^1]);
        build.Write(WindowsIcon, PackForWindows(pictures));
    }

    /// <summary>Painted that small, the layers would show through each other at every edge.</summary>
    static byte[] Shrink(SKBitmap large, int size)
    {
        using var bitmap = large.Resize(new SKSizeI(size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, quality: 100);
        return png.ToArray();
    }

    /// <summary>A header, an entry for each picture, the pictures.</summary>
    static byte[] PackForWindows(byte[][] pictures)
    {
        const short Reserved = 0, KindIcon = 1, NoPalette = 0, Planes = 1, BitsPerPixel = 32;
        const int HeaderBytes = 6, EntryBytes = 16;
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        foreach (short field in (short[])[Reserved, KindIcon, (short)pictures.Length]) writer.Write(field);

        // Offsets count from the start of the file: with six pictures the first begins at 6 + 16 *
        // 6 = 102.
        int offset = HeaderBytes + EntryBytes * pictures.Length;
        foreach (var (size, picture) in sizes.Zip(pictures))
        {
            // A byte ends at 255: 48 % 256 stays 48, while 256 % 256 gives 0.
            byte side = (byte)(size % Largest); // 0 stands for the largest
            writer.Write([side, side]);
            // Two side bytes, these three shorts and two ints make 2 + 6 + 4 + 4 = 16, which must
            // match EntryBytes.
            foreach (short field in (short[])[NoPalette, Planes, BitsPerPixel]) writer.Write(field);
            writer.Write(picture.Length);
            writer.Write(offset);
            offset += picture.Length;
        }
        foreach (byte[] picture in pictures) writer.Write(picture);
        return file.ToArray();
    }
}
