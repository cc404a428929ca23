using System.Collections;

namespace Lampshore.Game;

/// <summary>The units of one side of a board, heroes before summons: a view of the field's lists that costs nothing to walk.</summary>
public readonly struct Side(List<Hero> heroes, List<Hero> summons) : IReadOnlyList<Hero>
{
    public int Count => heroes.Count + summons.Count;

    public Hero this[int index] => index < heroes.Count ? heroes[index] : summons[index - heroes.Count];

    public List<Hero> FindAll(Predicate<Hero> wanted)
    {
        List<Hero> found = new(Count);
        foreach (var unit in this)
        {
            if (wanted(unit)) found.Add(unit);
        }
        return found;
    }

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<Hero> IEnumerable<Hero>.GetEnumerator() => heroes.Concat(summons).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => heroes.Concat(summons).GetEnumerator();

    public struct Enumerator(Side side)
    {
        int index = -1;

        public readonly Hero Current => side[index];

        public bool MoveNext() => ++index < side.Count;
    }
}
