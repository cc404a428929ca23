namespace Lampshore.ContentCompiler.Sounds;

/// <summary>A place in which sounds echo.</summary>
/// <param name="Size">Stretches the ways between its walls.</param>
/// <param name="EchoSeconds">Until an echo has died away.</param>
/// <param name="DarkHertz">Its walls swallow what lies above.</param>
/// <param name="GapSeconds">Before the first echo.</param>
/// <param name="UsualWet">How much of an effect goes into it, unless the effect says otherwise.</param>
sealed record Room(double Size, double EchoSeconds, double DarkHertz, double GapSeconds, double UsualWet)
{
    const double LowestEcho = 160;

    static readonly Dictionary<string, Room> named = new()
    {
        ["inn"] = new(.45, .55, 5600, .004, .16),
        ["yard"] = new(.8, 1.2, 5200, .012, .24),
        ["hall"] = new(1.1, 2.1, 4700, .022, .24),
        ["cave"] = new(1.6, 3.6, 4200, .04, .4),
    };

    public int TailFrames => Units.Frames(EchoSeconds * 1.1);

    public static Room Read(Options options, string usual) => named.Pick(options.Text("room") ?? usual, "room", options.Line);

    /// <summary>Adds the echoes of <paramref name="sent"/> to a sound of the same length.</summary>
    /// <param name="loopSeconds">For a loop: the room then sways in step with it, so that the seam cannot be heard.</param>
    public void Echo(Stereo sent, Stereo into, double? loopSeconds = null)
    {
        var walls = new Walls(this, loopSeconds);
        Doorway leftDoor = new(this, [.0047, .0036, .0127, .0093]), rightDoor = new(this, [.0051, .0039, .0119, .0087]);
        Span<float> left = stackalloc float[Units.Glance], right = stackalloc float[Units.Glance];
        for (int at = 0; at < into.Frames; at += Units.Glance)
        {
            int frames = Math.Min(Units.Glance, into.Frames - at);
            leftDoor.Pass(sent.Left.Slice(at, frames), left);
            rightDoor.Pass(sent.Right.Slice(at, frames), right);
            walls.Reflect(at, left, right);
            into.Left[at..].Add(left[..frames], 1);
            into.Right[at..].Add(right[..frames], 1);
        }
    }

    /// <summary>The way in: takes off the lows, waits for the gap, and smears clicks so that the first echoes do not rattle.</summary>
    sealed class Doorway(Room room, double[] smearSeconds)
    {
        const float Smear = .6f;

        readonly float[] gap = new float[Units.Frames(room.GapSeconds)];
        readonly float[][] smears = [.. smearSeconds.Select(seconds => new float[Units.Frames(seconds * room.Size * 1.3) + 1])];
        Filter lows = new(FilterKind.HighPass, LowestEcho);
        int time;

        public void Pass(ReadOnlySpan<float> input, Span<float> output)
        {
            input.CopyTo(output);
            lows.Apply(output);
            Delay(gap, output, feedback: 0);
            foreach (float[] line in smears) Delay(line, output, Smear);
            time += output.Length;
        }

        /// <summary>An all-pass; without feedback a plain delay.</summary>
        void Delay(float[] line, Span<float> samples, float feedback)
        {
            int at = time % line.Length;
            foreach (ref float sample in samples)
            {
                float delayed = line[at] - feedback * sample;
                line[at] = sample + feedback * delayed + Units.Dust;
                sample = delayed;
                if (++at == line.Length) at = 0;
            }
        }
    }
}
