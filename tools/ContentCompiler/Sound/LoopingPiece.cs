namespace Lampshore.ContentCompiler.Sounds;

/// <summary>A piece that plays round and round. Its loudness is that of the whole, and its seam must not be heard.</summary>
abstract class LoopingPiece(Options options, string folder, double usualLoudness) : Piece(options, folder)
{
    const double ComparedSeconds = .25, LargestStep = 1;

    protected override double Loudness { get; } = options.Number("loud", -60, 0) ?? usualLoudness;

    public override IEnumerable<string> Faults(Stereo sound) =>
        base.Faults(sound).Concat(new[] { SeamFault(sound.Left), SeamFault(sound.Right) }.OfType<string>().Take(1));

    protected override double Measure(Stereo sound) => Meter.Integrated(sound);

    /// <summary>At the seam the wave may not jump more than it does before, and the sound may not change.</summary>
    string? SeamFault(ReadOnlySpan<float> samples)
    {
        int start = LoopStart!.Value;
        double usualJump = 0, atEnd = 0, atStart = 0;
        for (int i = 1; i < Units.Frames(ComparedSeconds); i++)
        {
            usualJump = Math.Max(usualJump, Math.Abs(samples[^i] - samples[^(i + 1)]));
            atEnd += samples[^i] * samples[^i];
            atStart += samples[start - i] * samples[start - i];
        }
        double step = Math.Abs(Units.Decibels(Math.Sqrt(atEnd)) - Units.Decibels(Math.Sqrt(atStart)));
        return Math.Abs(samples[start] - samples[^1]) > usualJump ? "clicks where it loops"
            : step > LargestStep ? $"jumps by {step:0.0} dB where it loops" : null;
    }
}
