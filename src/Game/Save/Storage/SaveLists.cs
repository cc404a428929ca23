namespace Lampshore.Game;

static class SaveLists
{
    /// <summary>The items may come from the list itself.</summary>
    public static void ReplaceWith<T>(this List<T> list, IEnumerable<T> items)
    {
        T[] taken = [.. items];
        list.Clear();
        list.AddRange(taken);
    }

    /// <summary>Appends zeros (or false) until the list is that long.</summary>
    public static void PadTo<T>(this List<T> list, int length) where T : struct => list.AddRange(new T[Math.Max(0, length - list.Count)]);

    public static bool HasIndex<T>(this IReadOnlyCollection<T> list, int index) => index >= 0 && index < list.Count;

    /// <summary>The first open tier of a reward track; its last one when all are claimed, -1 when it has none.</summary>
    public static int CurrentTier<T>(this List<T> tiers, Predicate<T> isOpen) =>
        tiers.FindIndex(isOpen) is >= 0 and var index ? index : tiers.Count - 1;

    /// <summary>Takes a random item out of the list.</summary>
    public static T TakeRandom<T>(this List<T> list)
    {
        int index = Rng.Range(0, list.Count);
        var item = list[index];
        list.RemoveAt(index);
        return item;
    }
}
