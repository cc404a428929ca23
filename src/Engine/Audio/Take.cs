using Concentus;
using Concentus.Enums;

namespace Lampshore.Engine.Audio;

/// <summary>One recording as Opus packets of 20 ms, stereo. A frame is one sample for each ear.</summary>
/// <param name="LoopStart">The frame at which a loop goes on after the last one.</param>
/// <param name="Lead">Frames that the decoder gives before the first real one.</param>
public sealed record Take(int Frames, int LoopStart, int Lead, byte[][] Packets)
{
    public const int PacketFrames = Mixer.SampleRate / 50, PacketSamples = PacketFrames * Mixer.Channels;

    const int LargestPacket = 1275;

    /// <summary>Of 10: a player waits for the encoder at the first start, and our bit rates are generous.</summary>
    const int Complexity = 4;

    // A library of the system would give other bytes on every machine.
    static Take() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    /// <summary>Frames at which it may begin, beside its first: where a part of the music does.</summary>
    public IReadOnlyList<int> Entries { get; init; } = [];

    /// <param name="stereo">Left and right in turn.</param>
    /// <param name="loopStart">None for a sound that ends.</param>
    public static Take Encode(ReadOnlySpan<float> stereo, int? loopStart = null, int bitsPerSecond = 96000)
    {
        const OpusApplication NoSpeechCoding = OpusApplication.OPUS_APPLICATION_RESTRICTED_LOWDELAY;
        using var encoder = OpusCodecFactory.CreateEncoder(Mixer.SampleRate, Mixer.Channels, NoSpeechCoding);
        encoder.Bitrate = bitsPerSecond;
        encoder.Complexity = Complexity;
        encoder.UseVBR = true;
        int frames = stereo.Length / Mixer.Channels;
        byte[][] packets = new byte[PacketsFor(frames + encoder.Lookahead)][];
        Span<float> input = stackalloc float[PacketSamples];
        Span<byte> packet = stackalloc byte[LargestPacket];
        for (int p = 0; p < packets.Length; p++)
        {
            for (int i = 0, at = p * PacketSamples; i < PacketSamples; i++, at++)
            {
                // Behind its end a loop goes on, so that the encoder hears no edge there.
                if (at >= stereo.Length && loopStart is { } start) at = start * Mixer.Channels + at - stereo.Length;
                input[i] = at < stereo.Length ? stereo[at] : 0;
            }
            packets[p] = packet[..encoder.Encode(input, PacketFrames, packet, packet.Length)].ToArray();
        }
        return new(frames, loopStart ?? 0, encoder.Lookahead, packets);
    }

    /// <summary>Where to begin for a listener who has heard it up to a frame: at the next entry, and after the last at the first.</summary>
    internal int EntryAfter(int heard) => Entries.FirstOrDefault(entry => entry > heard, Entries.FirstOrDefault());

    internal static int PacketsFor(int frames) => (frames + PacketFrames - 1) / PacketFrames;

    internal static IOpusDecoder CreateDecoder() => OpusCodecFactory.CreateDecoder(Mixer.SampleRate, Mixer.Channels);
}
