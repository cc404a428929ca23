using System.Buffers.Binary;

namespace Lampshore.Game;

/// <summary>Frames: a little-endian length of four bytes, then the body. This puts them together again, however they were cut.</summary>
public sealed class DataToken
{
    public const int PrefixLength = 4;

    /// <summary>The whole save travels in one frame, and is far below a megabyte.</summary>
    public const int LongestBody = 16 << 20;

    readonly byte[] byteArrayForPrefix = new byte[PrefixLength];
    byte[]? byteArrayForMessage;
    int prefixBytesDone, messageBytesDone;

    public static byte[] Frame(ReadOnlySpan<byte> body)
    {
        byte[] frame = new byte[PrefixLength + body.Length];
        BinaryPrimitives.WriteInt32LittleEndian(frame, body.Length);
        body.CopyTo(frame.AsSpan(PrefixLength));
        return frame;
    }

    /// <summary>Takes the next bytes of the stream, and hands on each body that they complete.</summary>
    /// <exception cref="InvalidDataException">A length that no frame can have.</exception>
    public void Feed(ReadOnlySpan<byte> chunk, Action<byte[]> deliver)
    {
        while (!chunk.IsEmpty)
        {
            Collect(ref chunk, byteArrayForPrefix, ref prefixBytesDone);
            if (prefixBytesDone < PrefixLength) return;

            byte[] body = byteArrayForMessage ??= new byte[AnnouncedLength()];
            Collect(ref chunk, body, ref messageBytesDone);
            if (messageBytesDone < body.Length) return;

            Reset();
            deliver(body);
        }
    }

    void Reset()
    {
        byteArrayForMessage = null;
        prefixBytesDone = messageBytesDone = 0;
    }

    int AnnouncedLength()
    {
        int length = BinaryPrimitives.ReadInt32LittleEndian(byteArrayForPrefix);
        return length is >= 0 and <= LongestBody ? length : throw new InvalidDataException($"A frame announces {length} bytes");
    }

    static void Collect(ref ReadOnlySpan<byte> chunk, byte[] target, ref int done)
    {
        int count = Math.Min(chunk.Length, target.Length - done);
        chunk[..count].CopyTo(target.AsSpan(done));
        chunk = chunk[count..];
        done += count;
    }
}
