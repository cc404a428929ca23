namespace Lampshore.ContentCompiler.Sounds;

/// <summary>Something that is set going once and then dies away by itself. It is bent as a tape is, by its speed.</summary>
abstract class RingingSource : Source
{
    const double MiddleC = 261.6, LongestRing = 9;

    readonly Contour ring;
    readonly double shrink, hard;

    protected RingingSource(Options options)
    {
        ring = options.Contour("ring") ?? new("1", options.Line);
        if (!ring.IsPositive) throw options.Line.Error("'ring' must be above 0");
        shrink = options.Number("shrink") ?? 0;
        hard = options.Number("hard", 0, 1) ?? .5;
    }

    /// <summary>Higher notes ring shorter.</summary>
    public double RingSeconds(double hertz, Dice dice) =>
        Math.Min(LongestRing, ring.Start(hertz, dice) * Math.Pow(MiddleC / hertz, shrink));

    public sealed override float[] Make(Gesture gesture, Dice dice)
    {
        const int Margin = 4;
        float[] tape = new float[gesture.Bend == null ? gesture.Frames : (int)(gesture.Frames * gesture.HighestBend) + Margin];
        Ring(tape, gesture, hard * (1 - .45 * gesture.Softness), dice);
        return gesture.Bend == null ? tape : Replay(tape, gesture);
    }

    /// <param name="hardness">0 felt or finger, 1 steel or plectrum.</param>
    protected abstract void Ring(Span<float> samples, Gesture gesture, double hardness, Dice dice);

    static float[] Replay(float[] tape, Gesture gesture)
    {
        float[] samples = new float[gesture.Frames];
        double place = 0;
        for (int i = 0; i < samples.Length; place += gesture.BendAt(i++))
        {
            // A cubic through the four nearest samples.
            int at = (int)place;
            float part = (float)(place - at), a = at > 0 ? tape[at - 1] : 0, b = tape[at], c = tape[at + 1], d = tape[at + 2];
            samples[i] = b + .5f * part * (c - a + part * (2 * a - 5 * b + 4 * c - d + part * (3 * (b - c) + d - a)));
        }
        return samples;
    }
}
