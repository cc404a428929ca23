/*
 * Fills one buffer per gesture, either with a running noise or with scattered ticks. The colour's
 * function is picked once, when the source is made, and Make calls it unless the line has a
 * "grains" contour, in which case Grains fills the buffer instead. The sums behind pink and brown
 * are locals, so every note starts them from zero.
 */
namespace Lampshore.ContentCompiler.Sounds;

/// <summary>Air, water and breath; or, with a rate of grains, single ticks: rain, embers, gravel.</summary>
sealed class Noise(Options options) : Source
{
    static readonly Dictionary<string, Action<float[], Dice>> colours = new() { ["white"] = White, ["pink"] = Pink, ["brown"] = Brown };

    readonly Action<float[], Dice> colour = colours.Pick(options.Text("colour") ?? "white", "colour", options.Line);
    readonly Contour? grainsPerSecond = options.Contour("grains");

    public override float[] Make(Gesture gesture, Dice dice)
    {
        float[] samples = new float[gesture.Frames];
        if (grainsPerSecond == null) colour(samples, dice);
        else Grains(samples, grainsPerSecond.Draw(gesture.Seconds, gesture.Hertz, dice), dice);
        return samples;
    }

    static void White(float[] samples, Dice dice)
    {
        foreach (ref float sample in samples.AsSpan()) sample = .6f * dice.Signed();
    }

    /// <summary>Three leaky sums, which together fall by 3 dB an octave.</summary>
    static void Pink(float[] samples, Dice dice)
    {
        float low = 0, middle = 0, high = 0;
        foreach (ref float sample in samples.AsSpan())
        {
            // The three sums and the direct part below must share this one draw. Separate draws
            // would add up as unrelated noises and change the slope.
            float white = dice.Signed();
            (low, middle, high) = (.99765f * low + .099046f * white, .963f * middle + .2965164f * white, .57f * high + 1.0526913f * white);
            sample = .35f * (low + middle + high + .1848f * white);
        }
    }

    static void Brown(float[] samples, Dice dice)
    {
        float sum = 0;
        // The leak keeps the sum from wandering off: after 100 frames a draw has faded to about 37
        // %.
        foreach (ref float sample in samples.AsSpan()) sample = sum = .99f * sum + .16f * dice.Signed();
    }

    static void Grains(float[] samples, Curve perSecond, Dice dice)
    {
        double chance = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            // Frame 0 passes this test too, so the chance is set before its first use. Dividing by
            // the frames of a second turns ticks per second into the chance of one in a single
            // frame.
            if (i % Units.Glance == 0) chance = perSecond.At(Units.Seconds(i)) / Units.Rate;
            if (dice.Next() < chance) samples[i] = 6 * dice.Signed();
        }
    }
}
