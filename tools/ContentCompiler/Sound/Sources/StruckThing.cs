namespace Lampshore.ContentCompiler.Sounds;

/// <summary>Wood, metal, glass or skin after a blow: the sum of its modes, each a sine that dies away.</summary>
sealed class StruckThing(Material material, Options options) : RingingSource(options)
{
    const double HighestHertz = 19000;

    readonly double unevenness = options.Number("odd", 0, .5) ?? .004, beatHertz = options.Number("beat", 0) ?? 0;
    readonly double gritSeconds = (options.Number("grit", 0, 100) ?? material.Grit) / 1000;

    protected override void Ring(Span<float> samples, Gesture gesture, double hardness, Dice dice)
    {
        double[] blow = Blow(dice);
        double dullness = (1 - hardness) * 2.2 - .15;
        for (int mode = 0; mode < material.Ratios.Length; mode++)
        {
            double ratio = material.Ratios[mode] * (mode == 0 ? 1 : dice.Spread(unevenness)), hertz = gesture.Hertz * ratio;
            double seconds = gesture.RingSeconds / Math.Pow(Math.Max(1, ratio), material.Damping);
            double strength = 1.2 * material.Strengths[mode] * Math.Pow(Math.Max(1, ratio), -dullness) * dice.Spread(2 * unevenness);

            // No bell is quite round: each mode has a weaker twin close by, and the two beat.
            AddMode(samples, blow, hertz, seconds, beatHertz > 0 ? strength / 2 : strength);
            if (beatHertz > 0) AddMode(samples, blow, hertz + beatHertz * dice.Spread(.3), seconds, strength / 3);
        }
    }

    static void AddMode(Span<float> samples, double[] blow, double hertz, double seconds, double strength)
    {
        if (hertz > HighestHertz) return;
        double angle = Math.Tau * hertz / Units.Rate, keep = Math.Exp(Units.DiedAway / (seconds * Units.Rate));
        double ofLast = 2 * keep * Math.Cos(angle), ofBefore = keep * keep, push = strength * Math.Sin(angle), last = 0, before = 0;
        samples = samples[..Math.Min(samples.Length, Units.Frames(seconds * 1.15) + blow.Length)];
        for (int i = 0; i < samples.Length; i++)
        {
            (before, last) = (last, ofLast * last + ((i < blow.Length ? push * blow[i] : 0) - ofBefore * before));
            samples[i] += (float)last;
        }
    }

    /// <summary>The force of the blow over time: one clean push, or a short scrape.</summary>
    double[] Blow(Dice dice)
    {
        int frames = Units.Frames(4 * gritSeconds);
        if (frames == 0) return [1];
        return [.. Enumerable.Range(0, frames).Select(i => dice.Signed() * Math.Exp(-4.0 * i / frames) * 3.5 / Math.Sqrt(frames))];
    }
}
