namespace Lampshore.ContentCompiler.Sounds;

/// <summary>A track's time. Its file holds the first round and the start of the second, and the loop goes back to that point.</summary>
/// <param name="Swing">How late the notes between two beats come.</param>
/// <param name="Breathe">How much a phrase hurries and lingers.</param>
/// <param name="OnceBeats">The opening that is not repeated.</param>
sealed record Pulse(double BeatSeconds, double BeatsPerBar, double Swing, double Breathe, double OnceBeats, double AllBeats)
{
    /// <summary>Of the second round: the first start is clean, and the loop has the last chord's echo in it.</summary>
    const double OverlapSeconds = 5;

    const int BarsPerPhrase = 4;

    public int RoundFrames => Units.Frames((AllBeats - OnceBeats) * BeatSeconds);

    public int LoopStart => Units.Frames(OnceBeats * BeatSeconds + OverlapSeconds);

    public int Frames => LoopStart + RoundFrames;

    double PhraseBeats => BarsPerPhrase * BeatsPerBar;

    public double Seconds(double beat)
    {
        if (Math.Abs(beat % 1 - .5) < Rhythm.Hair) beat += Swing / 2;
        return (beat + Breathe * PhraseBeats * (Math.Cos(Math.Tau * beat / PhraseBeats) - 1) / Math.Tau) * BeatSeconds;
    }

    /// <summary>Phrases are loudest in their middle.</summary>
    public double Swell(double beat) => .05 * Math.Sin(Math.PI * (beat / PhraseBeats % 1)) - .02;

    /// <summary>All times in the file at which a note of that beat starts.</summary>
    public IEnumerable<double> Rounds(double beat, double firstSeconds)
    {
        for (int frame = Units.Frames(firstSeconds); frame < Frames; frame += RoundFrames)
        {
            // Half a frame in, so that rounding puts every round on the same sample.
            yield return (frame + .5) / Units.Rate;
            if (beat < OnceBeats) break;
        }
    }
}
