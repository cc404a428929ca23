using Lampshore.Engine.Audio;

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>Something that becomes one sound file: an effect, an ambience or a track.</summary>
abstract class Piece
{
    const double HighestPeak = -.9, LargestOffset = .002, LoudnessLeeway = 1, LargestSpeakerLoss = 5;

    protected Piece(Options options, string folder)
    {
        Options = options;
        Name = options.Line.Word(0);
        if (Name.Split('/').Any(part => part == "" || !part.All(c => char.IsAsciiLetterOrDigit(c) || c is '_' or '\'')))
            throw Line.Error($"'{Name}' is no name: expected letters, digits and _, with / between folders");
        Address = $"{folder}/{Name}";
    }

    public string Name { get; }

    /// <summary>Its path below the resources, without the ending.</summary>
    public string Address { get; }

    public DataLine Line => Options.Line;

    /// <summary>All that decides how it sounds, beside the synthesiser's code.</summary>
    public abstract string Essence { get; }

    public virtual int Takes => 1;

    /// <summary>The frame at which it goes on after its last one; none when it ends.</summary>
    public virtual int? LoopStart => null;

    /// <summary>Frames at which it may begin when it comes back, beside its first.</summary>
    public virtual IReadOnlyList<int> Entries => [];

    public abstract int BitsPerSecond { get; }

    protected Options Options { get; }

    /// <summary>The loudness it is meant to have, as <see cref="Measure"/> tells it.</summary>
    protected abstract double Loudness { get; }

    public abstract Stereo Render(int take);

    /// <summary>The bytes of its file.</summary>
    /// <exception cref="ContentException">A take does not pass the checks.</exception>
    public byte[] Compile() => SoundFile.Pack([.. Enumerable.Range(0, Takes).Select(take =>
    {
        var sound = Render(take);
        string faults = string.Join("; ", Faults(sound));
        if (faults != "") throw Line.Error($"{Name}{(Takes > 1 ? $", take {take + 1}," : "")} {faults}");
        return Take.Encode(sound.Interleave(), LoopStart, BitsPerSecond) with { Entries = Entries };
    })]);

    /// <summary>What a listener would mind.</summary>
    public virtual IEnumerable<string> Faults(Stereo sound)
    {
        double loudness = Measure(sound), peak = Meter.TruePeak(sound), loss = Meter.SmallSpeakerLoss(sound), offset = 0;
        sound.Each(channel =>
        {
            foreach (float sample in channel) offset += sample;
        });
        if (!(Math.Abs(loudness - Loudness) <= LoudnessLeeway)) yield return $"reaches a loudness of {loudness:0.0}, not {Loudness:0.0}";
        if (peak > HighestPeak) yield return $"peaks at {peak:0.0} dB";
        if (loss > LargestSpeakerLoss) yield return $"loses {loss:0.0} dB on small speakers (more 'drive', or a higher line, helps)";
        if (Math.Abs(offset) > LargestOffset * 2 * sound.Frames) yield return "does not swing around zero";
    }

    protected abstract double Measure(Stereo sound);

    /// <summary>Brings a sound to its loudness, below the ceiling.</summary>
    protected void Level(Stereo sound)
    {
        sound.Scale(Units.Gain(Loudness - Measure(sound)));
        sound.Limit();
    }
}
