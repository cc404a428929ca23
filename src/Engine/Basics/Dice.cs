namespace Lampshore.Engine;

/// <summary>One course of chance. The same seed gives the same draws.</summary>
public sealed class Dice(Random source)
{
    const int FloatSteps = 1 << 24;

    public Dice(int seed) : this(new Random(seed)) { }

    /// <summary>
    /// From <paramref name="min"/> up to, but without, <paramref name="max"/>. An empty range gives <paramref name="min"/>.
    /// </summary>
    public int Range(int min, int max) => max <= min ? min : source.Next(min, max);

    /// <summary>Both ends included.</summary>
    public float Range(float min, float max) => float.Lerp(min, max, source.Next(FloatSteps + 1) / (float)FloatSteps);

    public T Pick<T>(IReadOnlyList<T> items) => items[Range(0, items.Count)];
}
