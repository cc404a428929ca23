namespace Lampshore.ContentCompiler.Sounds;

/// <summary>A source and what is done to each of its notes: bent, coloured, shaped in loudness, spread between the ears.</summary>
sealed class Patch(Source source, Options options) : IPlayable
{
    const int FewestFrames = 64;

    /// <summary>So quick a slur joins two notes; a slower one is heard as a slide.</summary>
    static readonly double[] slurSeconds = [0, .012, .034];

    readonly Envelope envelope = new(options, source is RingingSource);
    readonly Colouring colouring = new(options);
    readonly Contour? bend = options.Contour("bend");
    readonly double wide = options.Number("wide", 0, 1) ?? 0;

    public bool Rings => source is RingingSource;

    public void Play(Stereo into, Spot spot, Stroke stroke, Dice dice)
    {
        float[] left = Make(stroke, dice), right = wide > 0 ? Make(stroke, dice) : left;
        int frames = Math.Min(left.Length, right.Length);
        if (wide > 0) DrawTogether(left, right, frames);
        into.Add(left.AsSpan(0, frames), right.AsSpan(0, frames), Units.Frames(spot.At), spot.Gain * stroke.Loud * stroke.Loud, spot.Pan);
    }

    float[] Make(Stroke stroke, Dice dice)
    {
        double hertz = stroke.Hertz!.Value, ring = (source as RingingSource)?.RingSeconds(hertz, dice) ?? 0;
        double seconds = envelope.Seconds(stroke, ring);
        int frames = Math.Max(FewestFrames, Units.Frames(seconds));
        var gesture = new Gesture(hertz, frames, 1 - stroke.Loud, ring, Bend(stroke, frames, dice));
        float[] samples = source.Make(gesture, dice);
        colouring.Apply(samples, gesture, dice);
        envelope.Apply(samples, stroke, dice);
        return samples;
    }

    /// <summary>The factor on the pitch for every glance; none when it stands still.</summary>
    double[]? Bend(Stroke stroke, int frames, Dice dice)
    {
        double seconds = Units.Seconds(frames), hertz = stroke.Hertz!.Value;
        var glide = stroke.Glide?.Draw(seconds, hertz, dice);
        var halfSteps = stroke.Slur != 0 ? new Curve(slurSeconds, [stroke.Slur, .4 * stroke.Slur, 0]) : bend?.Draw(seconds, hertz, dice);
        if (glide == null && halfSteps == null) return null;

        double[] factors = new double[frames / Units.Glance + 1];
        for (int i = 0; i < factors.Length; i++)
        {
            double time = Units.Seconds(i * Units.Glance);
            factors[i] = (glide?.At(time) / glide?.Values[0] ?? 1) * Units.Interval(halfSteps?.At(time) ?? 0);
        }
        return factors;
    }

    /// <summary>Two playings, one for each ear, are as wide as can be; mixing each into the other narrows them.</summary>
    void DrawTogether(float[] left, float[] right, int frames)
    {
        float shared = (float)(1 - wide), level = 1 / MathF.Sqrt(1 + shared * shared);
        for (int i = 0; i < frames; i++)
            (left[i], right[i]) = ((left[i] + right[i] * shared) * level, (right[i] + left[i] * shared) * level);
    }
}
