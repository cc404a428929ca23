using System.Buffers.Binary;
using System.Numerics;
using Concentus;

namespace Lampshore.Engine.Audio;

/// <summary>
/// The file of a sound: "LAMP", a checksum of the rest, the number of takes; then for each take its frames, loop start and lead,
/// its entries after their number, and its packets, each after its length. Numbers are 32 bits, lengths 16, low byte first.
/// </summary>
public static class SoundFile
{
    public const string Extension = ".lamp";

    const int HeadLength = 8;

    static ReadOnlySpan<byte> Mark => "LAMP"u8;

    public static byte[] Pack(params IReadOnlyList<Take> takes)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(Mark);
        writer.Write(0u);
        writer.Write(takes.Count);
        foreach (var take in takes)
        {
            writer.Write(take.Frames);
            writer.Write(take.LoopStart);
            writer.Write(take.Lead);
            writer.Write(take.Entries.Count);
            foreach (int entry in take.Entries) writer.Write(entry);
            foreach (byte[] packet in take.Packets)
            {
                writer.Write((ushort)packet.Length);
                writer.Write(packet);
            }
        }
        byte[] bytes = stream.ToArray();
        BinaryPrimitives.WriteUInt32LittleEndian(bytes.AsSpan(Mark.Length), Checksum(bytes.AsSpan(HeadLength)));
        return bytes;
    }

    /// <summary>Are these the bytes that <see cref="Pack"/> gave? A damaged packet would otherwise play as a burst of noise.</summary>
    public static bool IsWhole(ReadOnlySpan<byte> bytes) => bytes.Length > HeadLength && bytes.StartsWith(Mark)
        && BinaryPrimitives.ReadUInt32LittleEndian(bytes[Mark.Length..]) == Checksum(bytes[HeadLength..]);

    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    public static Take[] Unpack(byte[] bytes)
    {
        if (!IsWhole(bytes)) throw new InvalidDataException("its checksum is wrong");
        using var reader = new BinaryReader(new MemoryStream(bytes, HeadLength, bytes.Length - HeadLength));
        int count = reader.ReadInt32();
        return count > 0 ? [.. Enumerable.Range(0, count).Select(_ => ReadTake(reader))] : throw new InvalidDataException("it has no take");
    }

    internal static Take[] Load(string path) => Unpack(Resources.Folder.ReadBytes(path) ?? throw new InvalidDataException("it is gone"));

    /// <summary>Runs work on a file; false, and one line in the log, when the file is damaged.</summary>
    internal static bool TryDecode(string path, Action decode)
    {
        try
        {
            decode();
            return true;
        }
        catch (Exception fault) when (fault is InvalidDataException or EndOfStreamException or OpusException or ArgumentException)
        {
            Log.Once(LogLevel.Error, $"{path}: cannot be played, {fault.Message}");
            return false;
        }
    }

    static Take ReadTake(BinaryReader reader)
    {
        int frames = reader.ReadInt32(), loopStart = reader.ReadInt32(), lead = reader.ReadInt32();
        if (loopStart < 0 || loopStart >= frames || lead < 0) throw new InvalidDataException("a take is empty or loops outside itself");
        int[] entries = [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => reader.ReadInt32())];
        if (entries.Any(entry => entry < 0 || entry >= frames)) throw new InvalidDataException("a take begins outside itself");
        var packets = Enumerable.Range(0, Take.PacketsFor(frames + lead)).Select(_ => reader.ReadBytes(reader.ReadUInt16()));
        return new(frames, loopStart, lead, [.. packets]) { Entries = entries };
    }

    static uint Checksum(ReadOnlySpan<byte> bytes)
    {
        uint sum = uint.MaxValue;
        foreach (byte one in bytes) sum = BitOperations.Crc32C(sum, one);
        return sum;
    }
}
