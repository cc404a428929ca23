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
    public override string[] After => ["effects"];

    public override void Run(Build build)
    {
        byte[][] pictures = Array.ConvertAll(sizes, Paint);
        build.Write(Picture, pictures[^1]);
        build.Write(WindowsIcon, PackForWindows(pictures));
    }

    static byte[] Paint(int size)
    {
        using var bitmap = new SKBitmap(size, size);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        Places.Draw(canvas, "app-icon", SKRect.Create(size, size));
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

        int offset = HeaderBytes + EntryBytes * pictures.Length;
        foreach (var (size, picture) in sizes.Zip(pictures))
        {
            byte side = (byte)(size % Largest); // 0 stands for the largest
            writer.Write([side, side]);
            foreach (short field in (short[])[NoPalette, Planes, BitsPerPixel]) writer.Write(field);
            writer.Write(picture.Length);
            writer.Write(offset);
            offset += picture.Length;
        }
        foreach (byte[] picture in pictures) writer.Write(picture);
        return file.ToArray();
    }
}
