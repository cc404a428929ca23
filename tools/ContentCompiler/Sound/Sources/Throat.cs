/*
 * Sends a saw wave and noise through three formant filters and one fixed ring filter, side by
 * side, and adds up what they let through. Once a glance Make asks Mouth.Within for the shape at
 * that point of the word, retunes the formants if they moved, and sets the pitch. The inner loop
 * then makes each frame, and the smoothed levels and filters carry over from glance to glance.
 */
namespace Lampshore.ContentCompiler.Sounds;

/// <summary>A voice: pulses and breath through a mouth that goes through the letters of a word.</summary>
sealed class Throat(Options options) : Source
{
    const double RingHertz = 3700;

    readonly Mouth[] word = Mouth.Spell(options.Text("mouth") ?? "a", options.Line);
    readonly double size = options.Number("size", .1) ?? 1;
    readonly double breath = options.Number("breath", 0) ?? .1, rough = options.Number("rough", 0, 1) ?? .1;
    readonly Vibrato vibrato = Vibrato.Read(options);

    public override float[] Make(Gesture gesture, Dice dice)
    {
        float[] samples = new float[gesture.Frames], pulse = Wavetable.Named["saw"].For(gesture.Hertz * gesture.HighestBend);
        Filter first = new(), second = new(), third = new(), ring = new(FilterKind.BandPass, RingHertz / size, 5);
        // The air starts at the first letter's level, so a word that opens with a breath does not
        // have to fade in.
        double phase = dice.Next(), growl = 0, cords = 0, air = word[0].Breath * breath;
        // An empty mouth has formants of 0, which no letter has, so the first glance is sure to
        // tune the three filters.
        var mouth = default(Mouth);
        for (int at = 0; at < samples.Length; at += Units.Glance)
        {
            var before = mouth;
            mouth = Mouth.Within(word, at / (float)samples.Length);
            // While the mouth rests on a letter its formants stay equal, and the filters need no
            // new tuning.
            if (mouth.Hertz != before.Hertz)
            {
                // A larger size lowers every formant: at size 2 the 760 Hz of an "a" become 380.
                first.Tune(FilterKind.BandPass, mouth.Hertz.X / size, 4.5);
                second.Tune(FilterKind.BandPass, mouth.Hertz.Y / size, 7);
                third.Tune(FilterKind.BandPass, mouth.Hertz.Z / size, 7);
            }
            double turns = gesture.TurnsAt(at) * vibrato.At(Units.Seconds(at)) * (1 + (.008 + .03 * rough) * dice.Near());
            foreach (ref float sample in samples.AsSpan(at, Math.Min(Units.Glance, samples.Length - at)))
            {
                // Gravel is cords that close differently every time.
                if ((phase += turns) >= 1)
                {
                    phase -= Math.Floor(phase);
                    // Drawn once a cycle and held, so that whole pulses differ in strength; at a
                    // roughness of 0 they are all alike.
                    growl = rough * dice.Next();
                }
                // Closes 59 % of the gap in each frame, which rounds off the saw's edge.
                cords += (Wavetable.Read(pulse, phase) * (1 - growl) - cords) * .59;
                // Far slower than the cords: about 63 % of a change of breath is reached after 100
                // frames.
                air += (mouth.Breath * breath - air) * .01;
                // The noise sinks to 40 % of its strength in the course of each cycle, so the
                // breath pulses with the voice.
                double flow = cords * mouth.Voice + air * dice.Signed() * (1 - .6 * phase);
                sample = 1.6f * (float)(mouth.Strengths.X * first.Next(flow) + mouth.Strengths.Y * second.Next(flow)
                    + mouth.Strengths.Z * (third.Next(flow) + .3 * ring.Next(flow)));
            }
        }
        return samples;
    }
}
