namespace Lampshore.Engine;

/// <summary>
/// The one generator behind every draw of the rules. What only shows or sounds (sparks, takes of a sound) must not use it:
/// the same seed has to give the same match whether or not anybody watches.
/// </summary>
public static class Rng
{
    const int FloatSteps = 1 << 24;

    static Random source = new();

    public static void Seed(int seed) => source = new Random(seed);

    /// <summary>
    /// From <paramref name="min"/> up to, but without, <paramref name="max"/>. An empty range gives <paramref name="min"/>.
    /// </summary>
    public static int Range(int min, int max) => max <= min ? min : source.Next(min, max);

    /// <summary>Both ends included.</summary>
    public static float Range(float min, float max) => float.Lerp(min, max, source.Next(FloatSteps + 1) / (float)FloatSteps);

    public static T Pick<T>(IReadOnlyList<T> items) => items[Range(0, items.Count)];
}
