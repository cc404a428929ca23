using System.Collections;

namespace Lampshore.Game;

/// <summary>The records of one design table, in table order. Read-only once loaded.</summary>
/// <param name="idOf">The id that <see cref="ById(int)"/> finds records by.</param>
public sealed class DesignTable<T>(Func<T, int>? idOf = null) : IReadOnlyList<T>
{
    List<T> rows = [];
    Dictionary<int, int>? positions;

    public int Count => rows.Count;

    public T this[int index] => rows[index];

    /// <summary>The first record with that id, found without a scan; none when there is none.</summary>
    public T? ById(int id) => ById(id, default);

    /// <summary>For an id that the content compiler has found in this table.</summary>
    public T Known(int id) => ById(id) ?? throw new KeyNotFoundException($"There is no {typeof(T).Name} {id}");

    public T? ByIdOrLast(int id) => ById(id, rows.Nth(Count));

    public T? Find(Predicate<T> match) => rows.Find(match);

    /// <summary>A new list of the matching records; of all, when there is nothing to match.</summary>
    public List<T> FindAll(Predicate<T>? match) => match == null ? [.. rows] : rows.FindAll(match);

    public IEnumerator<T> GetEnumerator() => rows.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void Fill(IEnumerable<T> records)
    {
        rows = [.. records];
        positions = null;
    }

    T? ById(int id, T? fallback) => (positions ??= IndexIds()).TryGetValue(id, out int position) ? rows[position] : fallback;

    Dictionary<int, int> IndexIds()
    {
        if (idOf == null) throw new InvalidOperationException($"{typeof(T).Name} has no id");
        var index = new Dictionary<int, int>(Count);
        for (int position = 0; position < Count; position++) index.TryAdd(idOf(rows[position]), position);
        return index;
    }
}
