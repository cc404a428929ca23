namespace Lampshore.ContentCompiler.Sounds;

/// <summary>A string: the shape that the finger left runs round a loop, which swallows its highs first.</summary>
sealed class PluckedString(Options options) : RingingSource(options)
{
    const int SoftStart = 26;

    readonly double brightness = options.Number("bright", 0, 1) ?? .5, spot = options.Number("spot", 0, .5) ?? .18;

    protected override void Ring(Span<float> samples, Gesture gesture, double hardness, Dice dice)
    {
        double keep = KeepPerTurn(gesture.Hertz, gesture.RingSeconds), dullness = Dullness(gesture, keep);

        // The loop's length is rarely a whole number of frames; an all-pass adds the rest, or the string would be out of tune.
        double turn = Math.Max(3, Units.Rate / gesture.Hertz - dullness / (1 - dullness));
        double[] loop = Pluck((int)(turn - .35), gesture.Hertz, hardness, dice);
        double rest = turn - loop.Length, pass = (1 - rest) / (1 + rest), dulled = 0, passed = 0;
        for (int i = 0, at = 0; i < samples.Length; i++, at = at + 1 == loop.Length ? 0 : at + 1)
        {
            samples[i] = (float)loop[at];
            double before = dulled;
            dulled = loop[at] * (1 - dullness) + dulled * dullness;
            passed = pass * (dulled - passed) + before;
            loop[at] = passed * keep;
        }
        samples.FadeIn(SoftStart);
    }

    static double KeepPerTurn(double hertz, double ringSeconds) => Math.Exp(Units.DiedAway / (hertz * ringSeconds));

    /// <summary>The pole of the loop's low pass, chosen so that the highs ring for their share of the time.</summary>
    double Dullness(Gesture gesture, double keep)
    {
        double bright = brightness * (1 - .2 * gesture.Softness), highHertz = Math.Max(3000, 2 * gesture.Hertz);
        double highKeep = KeepPerTurn(gesture.Hertz, gesture.RingSeconds * (.02 + .3 * bright * bright)) / keep;
        double power = highKeep * highKeep;
        double b = 1 - power * Math.Cos(Math.Tau * highHertz / Units.Rate), loss = 1 - power;
        return loss < 1e-6 ? 0 : (b - Math.Sqrt(Math.Max(0, b * b - loss * loss))) / loss;
    }

    /// <summary>A soft pulse and a little dust, at a spot of the string that mutes some of its harmonics.</summary>
    double[] Pluck(int frames, double hertz, double hardness, Dice dice)
    {
        double fingerHertz = Math.Min(16000, (900 + 9000 * hardness * hardness) * Math.Sqrt(hertz / 220));
        double softness = Math.Exp(-Math.Tau * fingerHertz / Units.Rate), once = 0, twice = 0;
        double[] pulse = new double[frames];
        for (int i = 0; i < frames; i++)
        {
            once = double.Lerp((i == 0 ? 3 : 0) + dice.Signed() * .22 * (.3 + hardness), once, softness);
            pulse[i] = twice = double.Lerp(once, twice, softness);
        }
        int echo = Math.Clamp((int)(frames * spot), 1, frames - 1);
        double[] shape = [.. pulse.Select((height, i) => height - .9 * pulse[(i + frames - echo) % frames])];
        double mean = shape.Average(), gain = .32 / Math.Sqrt(shape.Average(height => (height - mean) * (height - mean)) + 1e-12);
        return Array.ConvertAll(shape, height => (height - mean) * gain);
    }
}
