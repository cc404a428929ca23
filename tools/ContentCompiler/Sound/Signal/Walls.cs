/*
 * Feeds sixteen delay lines back into each other, one glance at a time. Reflect first lets every
 * wall listen, which fills its Heard buffer from its ring, then throws the mixed echoes and the
 * new input back into the rings, and last overwrites the input spans with the output. Time must
 * advance by one glance per call from a multiple of it, since each wall writes a whole glance at
 * that place in its ring.
 */
namespace Lampshore.ContentCompiler.Sounds;

/// <summary>Sixteen delays that each feed all the others: the dense tail of a room's echo.</summary>
sealed class Walls(Room room, double? loopSeconds)
{
    static readonly double[] ways =
        [.0311, .0353, .0419, .0467, .0523, .0571, .0613, .0659, .0733, .0797, .0853, .0907, .0971, .1039, .1103, .1163];

    readonly Wall[] walls = [.. ways.Select((seconds, index) => new Wall(room, seconds * room.Size, index, loopSeconds))];

    /// <summary>Turns one glance of what comes in into the echoes heard at that time.</summary>
    public void Reflect(int time, Span<float> left, Span<float> right)
    {
        Span<float> all = stackalloc float[Units.Glance];
        foreach (var wall in walls) all.Add(wall.Listen(time), 1);
        // Taking 2/16 of the sum from each wall mixes them without changing their total energy: a
        // lone 1 becomes .875 there and -.125 in the other fifteen. Fading is thus left to the
        // walls themselves.
        for (int i = 0; i < walls.Length; i++) walls[i].Throw(time, i % 2 == 0 ? left : right, all, share: 2f / walls.Length);

        left.Clear();
        right.Clear();
        for (int i = 0; i < walls.Length; i++) (i % 2 == 0 ? left : right).Add(walls[i].Heard, i % 4 < 2 ? 1 : -1);
    }

    sealed class Wall
    {
        /// <summary>
        /// The ring's size is a power of two, so the mask wraps even negative places. A delay must
        /// stay shorter than the ring and longer than a glance, or it would read frames not yet
        /// written.
        /// </summary>
        const int Ring = 1 << 14, Mask = Ring - 1, SwayFrames = 10;

        readonly float[] line = new float[Ring];
        readonly int way;
        readonly float keep, dullness;
        readonly double swayStart, swayHertz;
        float dulled;

        public Wall(Room room, double seconds, int index, double? loopSeconds)
        {
            way = Units.Frames(seconds) + SwayFrames;
            // A way of .05 s in a room of 2 s keeps .841 per pass, and so .001, or -60 dB, after
            // 40 passes.
            keep = (float)Math.Exp(Units.DiedAway * seconds / room.EchoSeconds);
            dullness = (float)Math.Exp(-Math.Tau * room.DarkHertz / Units.Rate);
            swayStart = .37 * index;
            swayHertz = .27 + .083 * index;
            // Whole turns per loop: .27 Hz over 10 s is 2.7 turns, rounded to 3, hence .3 Hz.
            if (loopSeconds is { } loop) swayHertz = Math.Round(swayHertz * loop) / loop;
        }

        public float[] Heard { get; } = new float[Units.Glance];

        /// <summary>The wall sways a little, so that no note of the room stands out.</summary>
        public float[] Listen(int time)
        {
            float sway = SwayFrames * (1 + Wavetable.Sin(swayStart + Units.Seconds(time) * swayHertz));
            int at = time - way + (int)sway;
            float between = sway - (int)sway, last = dulled, fresh = 1 - dullness;
            float[] heard = Heard;
            for (int i = 0; i < heard.Length; i++)
            {
                float a = line[(at + i) & Mask], b = line[(at + i + 1) & Mask];
                // Reads between two frames, as the sway is seldom whole, then smooths with weights
                // that add up to 1, so that the lows pass undimmed.
                last = last * dullness + (a + (b - a) * between) * fresh;
                heard[i] = last * keep;
            }
            dulled = last;
            return heard;
        }

        public void Throw(int time, ReadOnlySpan<float> input, ReadOnlySpan<float> all, float share)
        {
            var next = line.AsSpan(time & Mask, Units.Glance);
            Heard.CopyTo(next);
            next.Add(input, .5);
            next.Add(all, -share);
        }
    }
}
