namespace Lampshore.Engine.Effects;

/// <summary>What a particle draws a random number of its own for.</summary>
enum Chance : uint { Life = 1, Direction, Away, X, Y, Sway, Size, Opacity, Width, Turn, Arc, Stretch, TargetX, TargetY, Jag }

/// <summary>A particle while it is being drawn. All that it is follows from these few values and the time.</summary>
/// <param name="Number">In its round of births, or in its stream.</param>
readonly record struct Particle(Emitter Emitter, int Number, uint Seed, float Birth, float End)
{
    const float GoldenSection = .618034f, Scatter = .7f;

    /// <summary>A well-stirred number from two others.</summary>
    public static uint Mix(uint seed, uint salt)
    {
        uint x = seed + salt * 0x9e3779b9;
        x = (x ^ x >> 16) * 0x7feb352d;
        x = (x ^ x >> 15) * 0x846ca68b;
        return x ^ x >> 16;
    }

    /// <summary>From 0 to 1.</summary>
    public static float Luck(uint seed, Chance what) => Mix(seed, (uint)what) / (float)uint.MaxValue;

    public bool IsFlipped => Emitter.Flips && Number % 2 == 1;

    public float Luck(Chance what) => Luck(Seed, what);

    /// <summary>How much of its life has passed, 0 to 1; for one that is held this starts again and again.</summary>
    public float Share(float time) =>
        Emitter.Hold > 0 ? (time - Birth) / Emitter.Hold % 1 : Math.Clamp((time - Birth) / (End - Birth), 0, 1);

    public float Value(Curve curve, float share, Chance what) => curve.At(share, Luck(what));

    /// <summary>In radians. Particles are spread evenly over their directions, since pure chance gathers them on one side.</summary>
    public float Direction(float time)
    {
        float scatter = Emitter.Swirl == 0 && Emitter.Hold == 0 ? (Luck(Chance.Direction) - .5f) * Scatter : 0;
        float spread = Emitter.IsStream ? Number * GoldenSection % 1 : (Number % Emitter.Count + .5f + scatter) / Emitter.Count;
        return float.DegreesToRadians(float.Lerp(Emitter.Directions.From, Emitter.Directions.To, spread) + Emitter.Swirl * (time - Birth));
    }
}
