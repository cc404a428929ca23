namespace Lampshore.Engine;

/// <summary>
/// The generator behind the draws of the rules. What only shows or sounds (sparks, takes of a sound) must not use it:
/// the same seed has to give the same match whether or not anybody watches.
/// </summary>
public static class Rng
{
    static Dice dice = new(new Random());

    public static void Seed(int seed) => dice = new(seed);

    /// <summary>A generator whose draws change none of the others'.</summary>
    public static Dice Branch() => new(Range(0, int.MaxValue));

    /// <inheritdoc cref="Dice.Range(int, int)"/>
    public static int Range(int min, int max) => dice.Range(min, max);

    /// <inheritdoc cref="Dice.Range(float, float)"/>
    public static float Range(float min, float max) => dice.Range(min, max);

    public static T Pick<T>(IReadOnlyList<T> items) => dice.Pick(items);
}
