using System.Text;

namespace Lampshore.Engine;

/// <summary>The outlines of the icon pack by name, as SVG path data in a box of 512 x 512. Safe on any thread.</summary>
public static class IconPack
{
    public const string File = "icons.pack";
    public const float Size = 512;

    const string Dot = "M236 236H276V276H236Z";

    static readonly Lock gate = new();
    static BinaryReader? reader;
    static Dictionary<string, long>? index;
    static bool isDamaged;

    /// <summary>Without its file it has every icon, as a dot: one fault is not to be reported by each of its users.</summary>
    public static bool Has(string name)
    {
        lock (gate) return Index().ContainsKey(name) || isDamaged;
    }

    public static string? Outline(string name)
    {
        lock (gate)
        {
            if (!Index().TryGetValue(name, out long offset)) return isDamaged ? Dot : null;
            reader!.BaseStream.Position = offset;
            return reader.ReadString();
        }
    }

    /// <summary>The file: all outlines, then the index, then where the index starts. Only the index is ever held in memory.</summary>
    public static byte[] Pack(IEnumerable<(string Name, string Outline)> icons)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes, Encoding.UTF8);
        var offsets = new List<(string Name, long Offset)>();
        foreach (var (name, outline) in icons)
        {
            offsets.Add((name, bytes.Position));
            writer.Write(outline);
        }
        long start = bytes.Position;
        writer.Write(offsets.Count);
        foreach (var (name, offset) in offsets)
        {
            writer.Write(name);
            writer.Write(offset);
        }
        writer.Write(start);
        return bytes.ToArray();
    }

    static Dictionary<string, long> Index()
    {
        if (index != null) return index;
        index = [];
        try
        {
            reader = new BinaryReader(System.IO.File.OpenRead(Path.Join(Resources.Folder.Root, File)), Encoding.UTF8);
            reader.BaseStream.Seek(-sizeof(long), SeekOrigin.End);
            reader.BaseStream.Position = reader.ReadInt64();
            for (int left = reader.ReadInt32(); left > 0; left--) index[reader.ReadString()] = reader.ReadInt64();
        }
        catch (Exception fault) when (Files.IsFault(fault) || fault is ArgumentException or FormatException)
        {
            isDamaged = true;
            Log.Error($"{File}: missing or damaged, so icons are only dots ({fault.Message})");
        }
        return index;
    }
}
