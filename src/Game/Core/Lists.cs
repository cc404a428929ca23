using System.Diagnostics.CodeAnalysis;

namespace Lampshore.Game;

/// <summary>The ways in which the rules pick from lists.</summary>
public static class Lists
{
    /// <summary>
    /// The entry for a round, star or level that counts from 1. The last entry goes on for ever, and the first also serves what
    /// lies before it.
    /// </summary>
    [return: NotNullIfNotNull(nameof(whenEmpty))]
    public static T? Nth<T>(this IReadOnlyList<T> list, int number, T? whenEmpty = default) =>
        list.Count == 0 ? whenEmpty : list[Math.Clamp(number, 1, list.Count) - 1];

    /// <summary>One item, each as likely as any other; none from an empty list.</summary>
    public static T? PickOrNone<T>(this IReadOnlyList<T> list) => list.Count == 0 ? default : Rng.Pick(list);

    /// <summary>The index of the first weight at which the running sum exceeds the roll; -1 when the weights run out first.</summary>
    public static int IndexOfRoll(this IEnumerable<float> weights, int roll)
    {
        float sum = 0;
        foreach (var (index, weight) in weights.Index())
        {
            sum += weight;
            if (roll < sum) return index;
        }
        return -1;
    }

    /// <summary>Sorts a short list in place. Equal items keep their order, so that ties always fall the same way.</summary>
    public static void SortStably<T>(this List<T> list, Comparison<T> compare)
    {
        for (int next = 1; next < list.Count; next++)
        {
            var item = list[next];
            int place = next;
            for (; place > 0 && compare(item, list[place - 1]) < 0; place--) list[place] = list[place - 1];
            list[place] = item;
        }
    }

    /// <summary>Sorts stably, the smallest key first.</summary>
    public static void SortBy<T, TKey>(this List<T> list, Func<T, TKey> key) where TKey : IComparable<TKey> =>
        list.SortStably((a, b) => key(a).CompareTo(key(b)));
}
