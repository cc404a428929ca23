/*
 * Writes the takes of all matching sounds into one wave file, one after the other. Play turns each
 * take into samples with a pause behind them, and WriteWave puts the header before the joined
 * samples.
 */
using System.Runtime.InteropServices;
using Lampshore.Engine.Audio;

namespace Lampshore.Pictures;

sealed class ListenCommand : Command
{
    const int PauseFrames = Mixer.SampleRate / 3, FramesPastSeam = 5 * Mixer.SampleRate;

    public override string Usage => "listen OUT.wav PART...";
    public override string Summary => "All takes of the sounds whose names contain a PART, in a row; loops run on past their seam.";

    public override void Run(Arguments arguments)
    {
        var takes = CompiledSounds.Find([arguments.Word(1), .. arguments.Words[2..]]).SelectMany(sound => sound.Takes);
        WriteWave(arguments.Word(0), [.. takes.SelectMany(Play)]);
    }

    /// <summary>
    /// A take with a loop start above 0 runs five seconds past its end. The third of a second after
    /// that is never written to, so it stays silent.
    /// </summary>
    static short[] Play(Take take)
    {
        int frames = take.Frames + (take.LoopStart > 0 ? FramesPastSeam : 0);
        short[] samples = new short[(frames + PauseFrames) * Mixer.Channels];
        new TakeReader(take).ReadLooping(samples.AsSpan(0, frames * Mixer.Channels));
        return samples;
    }

    static void WriteWave(string file, short[] samples)
    {
        // The types matter: BinaryWriter writes two bytes for a short and four for an int, as the
        // header's fields require.
        const short PlainSamples = 1, Bits = 16, FrameBytes = Mixer.Channels * sizeof(short);
        const int FormatBytes = 16, HeadBytes = 36;
        var data = MemoryMarshal.AsBytes(samples.AsSpan());
        using var writer = new BinaryWriter(File.Create(file));
        writer.Write("RIFF"u8);
        // Counts the bytes after this field: 36 of header, then the samples.
        writer.Write(HeadBytes + data.Length);
        writer.Write("WAVEfmt "u8);
        writer.Write(FormatBytes);
        writer.Write(PlainSamples);
        writer.Write((short)Mixer.Channels);
        writer.Write(Mixer.SampleRate);
        writer.Write(Mixer.SampleRate * FrameBytes);
        writer.Write(FrameBytes);
        writer.Write(Bits);
        writer.Write("data"u8);
        writer.Write(data.Length);
        writer.Write(data);
    }
}
