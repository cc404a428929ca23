using Lampshore.Engine.Audio;

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>The sound of a place: an effect's lines laid round a loop, so that what rings past its end is heard at its start.</summary>
sealed class Ambience : LoopingPiece
{
    /// <summary>The file repeats so much of its start, because a loop that went back to its very first packet would click.</summary>
    const int Overlap = Units.Rate / 2;

    readonly Blend blend;
    readonly int roundFrames;

    public Ambience(DataLine line, Band band) : base(new(line, 1), Sound.AmbienceFolder, usualLoudness: -35)
    {
        roundFrames = Units.Frames(Options.Number("seconds", 1, 120) ?? 30);
        blend = new(Options, line.Children, band);
        Options.RefuseOthers();
    }

    public override string Essence => $"{Name} {Loudness} {roundFrames} {blend.Essence}";

    public override int? LoopStart => Overlap;

    /// <summary>Any second will do, so a place that is left and entered again does not repeat its first noises.</summary>
    public override IReadOnlyList<int> Entries => [.. Enumerable.Range(0, roundFrames / Units.Rate).Select(second => second * Units.Rate)];

    public override int BitsPerSecond => 64000;

    public override Stereo Render(int take)
    {
        Stereo whole = blend.Render(new(Name)), round = new() { Frames = roundFrames };
        for (int from = 0; from < whole.Frames; from += roundFrames)
            round.Add(whole.Copy(from, Math.Min(from + roundFrames, whole.Frames)), gain: 1);
        Level(round);
        round.Add(round.Left[..Overlap], round.Right[..Overlap], at: roundFrames);
        return round;
    }
}
