/*
 * Makes a tone by shifting the phase of one sine with another, whose own phase runs at a multiple
 * of the first. Pitch, vibrato and depth are looked up once per glance, while phase and last carry
 * over, so the wave runs on unbroken.
 */
namespace Lampshore.ContentCompiler.Sounds;

/// <summary>One sine shakes another: metal, glass, sparks.</summary>
sealed class FmPair(Options options) : Source
{
    readonly double ratio = options.Number("ratio") ?? 1, feedback = options.Number("self") ?? 0;
    readonly Contour index = options.Contour("index") ?? new("2>0", options.Line);
    readonly Vibrato vibrato = Vibrato.Read(options);

    public override float[] Make(Gesture gesture, Dice dice)
    {
        float[] samples = new float[gesture.Frames];
        var depths = index.Draw(gesture.Seconds, gesture.Hertz, dice);
        double phase = 0;
        float last = 0;
        for (int at = 0; at < samples.Length; at += Units.Glance)
        {
            // The index is in radians but the sine counts turns, so an index of 2 shifts by .318
            // turns.
            double time = Units.Seconds(at), turns = gesture.TurnsAt(at) * vibrato.At(time), depth = depths.At(time) / Math.Tau;
            foreach (ref float sample in samples.AsSpan(at, Math.Min(Units.Glance, samples.Length - at)))
            {
                // The phase is left unwrapped: with a ratio of 1.5, going from 1 back to 0 would
                // make the inner sine jump half a turn.
                sample = last = Wavetable.Sin(phase + depth * Wavetable.Sin(phase * ratio + feedback * last));
                phase += turns;
            }
        }
        return samples;
    }
}
