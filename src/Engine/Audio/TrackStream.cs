namespace Lampshore.Engine.Audio;

/// <summary>A track decoded a second ahead into a ring, which the decoder's thread writes and the device's reads without a lock.</summary>
/// <param name="heard">The frame up to which the listener has heard it before; none begins at its start.</param>
sealed class TrackStream(string path, int? heard)
{
    readonly short[] ring = new short[Mixer.SampleRate * Mixer.Channels];
    volatile TakeReader? reader;
    long written, consumed;
    volatile bool isClosed;

    /// <summary>Nobody listens any more, or the file is damaged.</summary>
    public bool IsClosed => isClosed;

    /// <summary>The frame up to which it has been heard.</summary>
    public int? Heard => Volatile.Read(ref consumed) is > 0 and var samples ? reader?.FrameAfter(samples / Mixer.Channels) : heard;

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
        var source = reader ??= Open(SoundFile.Load(path)[0]);
        while (Stretch(written, ring.Length - (int)(written - Volatile.Read(ref consumed))) is { IsEmpty: false } free)
        {
            // In small steps, so that a new track can start before all of the ring is filled.
            free = free[..Math.Min(free.Length, Take.PacketSamples)];
            source.ReadLooping(free);
            Volatile.Write(ref written, written + free.Length);
        }
    }

    TakeReader Open(Take take) => new(take, heard is { } frame ? take.EntryAfter(frame) : 0);

    Span<short> Stretch(long from, int length)
    {
        int start = (int)(from % ring.Length);
        return ring.AsSpan(start, Math.Min(length, ring.Length - start));
    }
}
