namespace Lampshore.Game;

// Which heroes a formation takes, and in which order they fill its cells.
public sealed partial class Formation
{
    /// <summary>The priority types: by what heroes are preferred when there are more than may stand on the board.</summary>
    public const int NoPriority = 0, ByRating = 1, ByQuality = 2, ByVocation = 3;

    const int MostOfAVocationInTurn = 2;

    /// <summary>
    /// The heroes for the formation's cells, vocation by vocation; nobody without a priority type. Sorts <paramref name="heroes"/>,
    /// and takes out of it those that it picks <see cref="ByVocation"/>.
    /// </summary>
    /// <param name="maxCount">0 for no limit.</param>
    public List<Hero> GetOrderHeroList(List<Hero> heroes, int sortOrder, int maxCount)
    {
        if (sortOrder is < ByRating or > ByVocation) return [];
        heroes.SortBy(hero => sortOrder switch
        {
            ByRating => (-hero.rating, -(int)hero.heroinfo.quality),
            ByQuality => (-(int)hero.heroinfo.quality, -hero.rating),
            _ => (hero.rating, (int)hero.heroinfo.quality),
        });

        var chosen = maxCount == 0 || maxCount >= heroes.Count ? heroes
            : sortOrder == ByVocation ? TakeVocationsInTurn(heroes, maxCount)
            : heroes[..maxCount];
        return [.. VocationRuler.SelectMany(vocation => chosen.FindAll(hero => (int)hero.heroinfo.vocation == vocation))];
    }

    List<Hero> TakeVocationsInTurn(List<Hero> weakestFirst, int count)
    {
        List<Hero> taken = [];
        int before;
        do
        {
            before = taken.Count;
            foreach (int vocation in VocationRuler)
            {
                var best = weakestFirst.Where(hero => (int)hero.heroinfo.vocation == vocation).Reverse();
                taken.AddRange(best.Take(Math.Min(MostOfAVocationInTurn, count - taken.Count)));
                weakestFirst.RemoveAll(taken.Contains);
            }
        }
        while (taken.Count > before);
        return taken;
    }
}
