/*
 * Wraps an array so that it compares by content, item by item in order; collection expressions
 * reach it through Create.
 */
using System.Collections;
using System.Runtime.CompilerServices;

namespace Lampshore.Engine.Ui;

/// <summary>A list that never changes and equals every list of equal items, so that records may hold one.</summary>
[CollectionBuilder(typeof(ValueList), nameof(ValueList.Create))]
sealed class ValueList<T>(T[] items) : IReadOnlyList<T>, IEquatable<ValueList<T>>
{
    /// <summary>
    /// Kept as given, not copied: whoever calls the constructor must not change the array
    /// afterwards, or the stored hash goes stale.
    /// </summary>
    readonly T[] items = items;
    int hash;

    public int Count => items.Length;

    public T this[int index] => items[index];

    public bool Equals(ValueList<T>? other) => other != null && items.AsSpan().SequenceEqual(other.items);

    public override bool Equals(object? obj) => Equals(obj as ValueList<T>);

    /// <summary>
    /// 0 means not yet computed; a list whose hash really is 0 computes it anew each time.
    /// </summary>
    public override int GetHashCode() => hash != 0 ? hash : hash = items.Aggregate(items.Length, HashCode.Combine);

    public IEnumerator<T> GetEnumerator() => items.AsEnumerable().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

static class ValueList
{
    public static ValueList<T> Create<T>(ReadOnlySpan<T> items) => new(items.ToArray());
}
