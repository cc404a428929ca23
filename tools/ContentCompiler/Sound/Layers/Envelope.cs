using System.Numerics;

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>A note's loudness over time: it rises, falls to a held level, and fades as things do in nature.</summary>
/// <param name="rings">The source fades by itself; it is only cut short when it has an "out" and is let go.</param>
sealed class Envelope(Options options, bool rings)
{
    const double SlurredRise = .028, UsualHold = .1, LastFade = .005;

    readonly double rise = options.Seconds("in") ?? (rings ? .0004 : .003), release = options.Seconds("out") ?? (rings ? 0 : .05);
    readonly double? hold = rings ? null : options.Seconds("for");
    readonly double fall = rings ? 0 : options.Seconds("fall") ?? 0, level = rings ? 1 : options.Number("level", 0, 1) ?? 1;
    readonly Vector2 throb = options.Line.Point(options.Text("throb") ?? "0");

    /// <summary>The length of a note.</summary>
    public double Seconds(Stroke stroke, double ringSeconds) => Math.Min(rings ? ringSeconds : double.MaxValue, LetGo(stroke) + release);

    public void Apply(Span<float> samples, Stroke stroke, Dice dice)
    {
        int risen = Math.Clamp(Units.Frames(stroke.Slur != 0 ? Math.Max(rise, SlurredRise) : rise), 1, samples.Length);
        int letGo = Math.Max(risen, (int)Math.Min(LetGo(stroke) * Units.Rate, samples.Length));
        for (int i = 0; i < risen; i++) samples[i] *= (float)Units.Ease(i / (double)risen);
        double held = fall > 0 ? Approach(samples[risen..letGo], 1, level, -4 / fall) : 1;
        if (release > 0) Approach(samples[letGo..], held, 0, Units.DiedAway / release);
        samples.FadeOut(Units.Frames(rings ? 2 * LastFade : LastFade));
        if (throb.Y != 0) Throb(samples, dice.Next());
    }

    /// <summary>Lets the gain near a target, and returns how far it came.</summary>
    static double Approach(Span<float> samples, double from, double to, double exponentPerSecond)
    {
        double way = from - to, keep = Math.Exp(exponentPerSecond / Units.Rate);
        foreach (ref float sample in samples) sample *= (float)(to + (way *= keep));
        return to + way;
    }

    double LetGo(Stroke stroke) => !rings ? Math.Max(rise, hold ?? (stroke.Held > 0 ? stroke.Held : UsualHold))
        : stroke.Held > 0 && release > 0 ? stroke.Held : double.PositiveInfinity;

    void Throb(Span<float> samples, double startTurn)
    {
        double turnsPerFrame = throb.X / Units.Rate;
        for (int i = 0; i < samples.Length; i++) samples[i] *= 1 - throb.Y * (.5f + .5f * Wavetable.Sin(startTurn + turnsPerFrame * i));
    }
}
