/*
 * Adds one reading of a wavetable per player into a shared buffer. Make picks a single table for
 * the whole note, and AddPlayer runs through it with a tuning, phase and slow wander of its own.
 * Pitch and loudness are worked out once a glance, while the phase runs on from frame to frame, so
 * the wave does not jump where a glance ends.
 */
namespace Lampshore.ContentCompiler.Sounds;

/// <summary>Any steady wave, by one player or by several who each drift and sway on their own.</summary>
sealed class Oscillator(Options options) : Source
{
    readonly Wavetable wave = Wavetable.Parse(options.Text("wave") ?? "sine", options.Line);
    readonly int players = options.Count("players", 1);
    readonly double cents = options.Number("cents") ?? 8;
    readonly Vibrato vibrato = Vibrato.Read(options);

    public override float[] Make(Gesture gesture, Dice dice)
    {
        // The table is chosen for the highest pitch that the bend reaches, because it is not
        // changed during the note.
        float[] samples = new float[gesture.Frames], table = wave.For(gesture.Hertz * gesture.HighestBend);
        for (int player = 0; player < players; player++) AddPlayer(samples, table, gesture, player, dice);
        return samples;
    }

    void AddPlayer(float[] samples, float[] table, Gesture gesture, int player, Dice dice)
    {
        bool isAlone = players == 1;
        // Spreads the players evenly, then shifts each by chance: two players at 8 cents are
        // centred on -4 and +4. The division by 100 turns cents into semitones.
        double tuning = isAlone ? 1 : Units.Interval(cents * ((player + .5) / players * 2 - 1 + .2 * dice.Signed()) / 100);
        double phase = isAlone ? 0 : dice.Next(), wander = isAlone ? .0004 : cents * .00015;
        double drift = dice.Next(), gustHertz = 2.3 + 2 * dice.Next();
        var sway = vibrato.Vary(dice);
        for (int at = 0; at < samples.Length; at += Units.Glance)
        {
            double time = Units.Seconds(at);
            double turns = gesture.TurnsAt(at) * tuning * sway.At(time) * (1 + wander * Wavetable.Sin(drift + .7 * time));

            // Nobody blows or bows quite evenly.
            float gusts = .07f * Wavetable.Sin(drift + gustHertz * time) + .05f * Wavetable.Sin(sway.StartTurn + 1.7 * gustHertz * time);
            // Waves of unrelated phase add up by the square root of their number, so four players
            // at half gain are about as loud as one.
            float gain = (1 + gusts) / MathF.Sqrt(players);
            foreach (ref float sample in samples.AsSpan(at, Math.Min(Units.Glance, samples.Length - at)))
            {
                sample += gain * Wavetable.Read(table, phase);
                // Taking off the floor also copes with steps of more than a cycle: 2.3 becomes .3.
                if ((phase += turns) >= 1) phase -= Math.Floor(phase);
            }
        }
    }
}
