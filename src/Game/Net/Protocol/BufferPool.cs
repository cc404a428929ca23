namespace Lampshore.Game;

/// <summary>Scratch buffers for writers on any thread. Most messages fit into one; a buffer that had to grow is not kept.</summary>
static class BufferPool
{
    public const int BufferLength = 1024, PoolSize = 20;

    static readonly byte[]?[] byteArrayPool = new byte[PoolSize][];

    public static byte[] GetBuffer()
    {
        for (int slot = 0; slot < PoolSize; slot++)
        {
            if (Interlocked.Exchange(ref byteArrayPool[slot], null) is { } buffer) return buffer;
        }
        return new byte[BufferLength];
    }

    public static void Release(byte[]? buffer)
    {
        if (buffer?.Length != BufferLength) return;
        for (int slot = 0; slot < PoolSize; slot++)
        {
            if (Interlocked.CompareExchange(ref byteArrayPool[slot], buffer, null) == null) return;
        }
    }

    /// <summary>Exchanges the buffer for one of at least that size, which begins with its first <paramref name="kept"/> bytes.</summary>
    public static byte[] Resize(byte[] buffer, int count, int kept)
    {
        byte[] larger = new byte[Math.Max(buffer.Length * 2, count)];
        buffer.AsSpan(0, kept).CopyTo(larger);
        Release(buffer);
        return larger;
    }
}
