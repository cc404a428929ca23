/*
 * Extends Random with the weighted key, screen point, list item and chance draws that random
 * players share.
 */
using System.Numerics;

namespace Lampshore.Tools;

/// <summary>The draws that all random players make.</summary>
static class RandomInput
{
    /// <summary>
    /// Repeats act as weights: of ten entries, Return has three, Left and Right two each, the rest
    /// one.
    /// </summary>
    static readonly Key[] keys =
        [Key.Up, Key.Down, Key.Left, Key.Left, Key.Right, Key.Right, Key.Return, Key.Return, Key.Return, Key.Escape];

    public static Key AnyKey(this Random random) => random.AnyOf(keys);

    public static Vector2 AnyPlace(this Random random) => new(random.Next(Screen.Width), random.Next(Screen.Height));

    public static T AnyOf<T>(this Random random, IReadOnlyList<T> items) => items[random.Next(items.Count)];

    public static bool OneIn(this Random random, int times) => random.Next(times) == 0;
}
