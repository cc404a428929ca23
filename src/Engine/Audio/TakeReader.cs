using Concentus;

namespace Lampshore.Engine.Audio;

/// <summary>Decodes a take packet by packet into 16-bit samples, left and right in turn.</summary>
public sealed class TakeReader
{
    /// <summary>Turns a sample into -1 to 1.</summary>
    public const float SampleScale = 1f / 32768;

    /// <summary>Packets that the decoder needs to find its feet after a jump.</summary>
    const int RunUp = 12;

    readonly IOpusDecoder decoder = Take.CreateDecoder();
    readonly short[] decoded = new short[Take.PacketSamples];
    readonly Take take;
    readonly int start;
    int nextPacket, frame;

    /// <param name="start">The frame at which to begin.</param>
    public TakeReader(Take take, int start = 0)
    {
        this.take = take;
        this.start = start;
        if (start > 0) JumpTo(start);
    }

    public static short[] ReadAll(Take take)
    {
        short[] samples = new short[take.Frames * Mixer.Channels];
        new TakeReader(take).ReadLooping(samples);
        return samples;
    }

    /// <summary>The frame that comes after so many have been read.</summary>
    public int FrameAfter(long read)
    {
        long next = start + read;
        return (int)(next < take.Frames ? next : take.LoopStart + (next - take.LoopStart) % (take.Frames - take.LoopStart));
    }

    /// <summary>Fills all of <paramref name="stereo"/>; after the take's end it goes on at the start of its loop.</summary>
    public void ReadLooping(Span<short> stereo)
    {
        while (stereo.Length >= Mixer.Channels)
        {
            if (frame == take.Frames) JumpTo(take.LoopStart);
            var (packet, offset) = Math.DivRem(frame + take.Lead, Take.PacketFrames);
            while (nextPacket <= packet) decoder.Decode(take.Packets[nextPacket++], decoded, Take.PacketFrames);

            int frames = Math.Min(Math.Min(Take.PacketFrames - offset, take.Frames - frame), stereo.Length / Mixer.Channels);
            decoded.AsSpan(offset * Mixer.Channels, frames * Mixer.Channels).CopyTo(stereo);
            stereo = stereo[(frames * Mixer.Channels)..];
            frame += frames;
        }
    }

    void JumpTo(int target)
    {
        decoder.ResetState();
        frame = target;
        nextPacket = Math.Max(0, (target + take.Lead) / Take.PacketFrames - RunUp);
    }
}
