namespace Lampshore.Engine.Audio;

/// <summary>A track decoded a second ahead into a ring, which the decoder's thread writes and the device's reads without a lock.</summary>
sealed class TrackStream(string path)
{
    readonly short[] ring = new short[Mixer.SampleRate * Mixer.Channels];
    TakeReader? reader;
    long written, consumed;
    volatile bool isClosed;

    /// <summary>Nobody listens any more, or the file is damaged.</summary>
    public bool IsClosed => isClosed;

    public void Close() => isClosed = true;

    /// <summary>The next samples that are ready, up to the ring's end.</summary>
    public ReadOnlySpan<short> Peek(int most) => Stretch(consumed, Math.Min(most, (int)(Volatile.Read(ref written) - consumed)));

    public void Consume(int samples) => Volatile.Write(ref consumed, consumed + samples);

    /// <summary>Decodes until the ring is full.</summary>
    public void Refill()
    {
        if (!SoundFile.TryDecode(path, Decode)) Close();
    }

    void Decode()
    {
        reader ??= new(SoundFile.Load(path)[0]);
        while (Stretch(written, ring.Length - (int)(written - Volatile.Read(ref consumed))) is { IsEmpty: false } free)
        {
            // In small steps, so that a new track can start before all of the ring is filled.
            free = free[..Math.Min(free.Length, Take.PacketSamples)];
            reader.ReadLooping(free);
            Volatile.Write(ref written, written + free.Length);
        }
    }

    Span<short> Stretch(long from, int length)
    {
        int start = (int)(from % ring.Length);
        return ring.AsSpan(start, Math.Min(length, ring.Length - start));
    }
}
