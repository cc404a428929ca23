using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>
/// One face as the game loads it: many small fonts in one file, of which only those are opened whose characters are shown. The file is
/// a byte for each character (the number of its font from 1, or 0), the count of fonts, where each ends, and then the fonts.
/// </summary>
public sealed class FontPack
{
    const int Characters = 1 << 16;

    readonly SKData file;
    readonly SKTypeface?[] opened;

    FontPack(SKData file)
    {
        this.file = file;
        opened = new SKTypeface?[Number(0)];
    }

    public static string PathOf(string face) => $"fonts/{face}.pack";

    /// <param name="fonts">TrueType files; where several have a character, the first is taken.</param>
    public static byte[] Pack(IReadOnlyList<byte[]> fonts)
    {
        var owners = new byte[Characters];
        int[] all = [.. Enumerable.Range(0, Characters)];
        for (int i = fonts.Count - 1; i >= 0; i--)
        {
            using var data = SKData.CreateCopy(fonts[i]);
            using var typeface = SKTypeface.FromData(data);
            using var font = new SKFont(typeface);
            foreach (var (character, glyph) in font.GetGlyphs(all).Index())
            {
                if (glyph != 0) owners[character] = checked((byte)(i + 1));
            }
        }

        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(owners);
        writer.Write(fonts.Count);
        int end = 0;
        foreach (byte[] font in fonts) writer.Write(end += font.Length);
        foreach (byte[] font in fonts) writer.Write(font);
        return bytes.ToArray();
    }

    /// <summary>Maps the file into memory; none when it is missing or cut short.</summary>
    internal static FontPack? Open(string face)
    {
        if (Resources.Folder.Locate(PathOf(face)) is not { } path) return null;
        if (SKData.Create(path) is not { Size: > Characters + (byte.MaxValue + 1) * sizeof(int) } file) return null;
        int count = BitConverter.ToInt32(file.AsSpan()[Characters..]);
        if (count is <= 0 or > byte.MaxValue) return null;
        var pack = new FontPack(file);
        return pack.Start(count) == file.Size ? pack : null;
    }

    /// <summary>The font that has the character, if any.</summary>
    internal SKTypeface? FontOf(int character)
    {
        int index = character < Characters ? file.AsSpan()[character] - 1 : -1;
        if (index < 0 || index >= opened.Length) return null;
        if (opened[index] != null) return opened[index];
        using var data = file.Subset((ulong)Start(index), (ulong)(Start(index + 1) - Start(index)));
        return opened[index] = SKTypeface.FromData(data);
    }

    int Number(int index) => BitConverter.ToInt32(file.AsSpan()[(Characters + index * sizeof(int))..]);

    int Start(int font) => Characters + (opened.Length + 1) * sizeof(int) + (font == 0 ? 0 : Number(font));
}
