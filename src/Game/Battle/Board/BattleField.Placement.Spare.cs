using System.Numerics;
using static Lampshore.Game.Board;

namespace Lampshore.Game;

// Ways to line a team up without a formation, and to pick a cell. No mode uses them at present.
public sealed partial class BattleField
{
    static readonly int[] preferredRows = [3, 2, 4, 1, 5, 0, 6], behindTheFront = [2, 1, 0];

    /// <summary>The best rated heroes.</summary>
    public void SetOnOne() => LineUp(heroes => heroes.OrderByDescending(hero => hero.rating));

    /// <summary>Those who complete the cheapest steps of the synergies, then the rest by star and rating.</summary>
    public void SetOnTwo() => LineUp(heroes =>
    {
        var byStar = heroes.OrderByDescending(hero => hero.star).ToList();
        var distinct = byStar.DistinctBy(hero => hero.heroinfo.id).ToLookup(hero => hero.heroinfo.vocation);
        return GetCurrentLeastSort(distinct).Union(byStar.OrderByDescending(hero => (hero.star, hero.rating)));
    });

    /// <summary>The best rated heroes, but a second copy of one lets others of its star and quality go first.</summary>
    public void SetOnThree() => LineUp(heroes =>
    {
        List<Hero> ranked =
            [.. heroes.OrderByDescending(hero => (hero.rating, hero.star, hero.heroinfo.quality, hero.lv, hero.heroinfo.id))];
        List<Hero> order = [], waiting = [];
        foreach (var (index, hero) in ranked.Index())
        {
            bool isTwin = order.Exists(other => IsCopy(other, hero.heroinfo.id, hero.star));
            bool equalFollows = ranked.ElementAtOrDefault(index + 1) is { } next
                && (next.star, next.heroinfo.quality) == (hero.star, hero.heroinfo.quality);
            (isTwin && equalFollows ? waiting : order).Add(hero);
            if (equalFollows) continue;
            order.AddRange(waiting);
            waiting.Clear();
        }
        return order;
    });

    public static bool IsHaveSame(Hero h, List<Hero> heroes) => heroes.Exists(hero => hero.heroinfo.id == h.heroinfo.id);

    public bool IsHaveSameCard(Hero h) => myherolist.Exists(hero => IsCopy(hero, h.heroinfo.id, h.star));

    /// <param name="ishave">The team has a front line already.</param>
    public Grid? GridType1(int id, bool ishave) => FirstFree(board.Scan(GameManager.localdata.GetHeroInfo(id) switch
    {
        { vocation: VocationType.ASSASSIN } => ishave ? behindTheFront : FrontToBack,
        { attrange: > 1 } => [1, 0],
        _ => FrontToBack,
    }, preferredRows));

    public Grid? GridType2(int id, bool ishave) =>
        FirstFree(board.Scan(ishave && !FightsUpClose(id) ? behindTheFront : FrontToBack, preferredRows));

    public Grid? GridType3(int id, bool ishave) =>
        FirstFree(Cells(FightsUpClose(id) ? SecondLine : ishave ? Firstline : SecondLine.Concat(Firstline)));

    public Grid? ChooseDefaultGrid(int id) => FirstFree(
        board.Scan(GameManager.localdata.herolist.Known(id).attrange > 1 ? [2] : [3, 2], RowsFromTop)
            .Concat(Cells(Firstline.Concat(SecondLine))));

    public Grid? ChooseDefaultMonsterGrid() => FirstFree(board.Scan([7, 6, 5, 4], RowsFromTop));

    /// <param name="needNeutral">The cells on the board's middle line may be taken too.</param>
    public Grid? GetSelfGrip(bool leftToRight, bool needNeutral, bool neutralFirst)
    {
        var own = leftToRight
            ? Cells(Firstline.Concat(SecondLine)).Concat(board.Scan([.. behindTheFront, FrontColumn], preferredRows))
            : board.Scan(FrontToBack, preferredRows);
        var neutral = needNeutral ? board.Scan([BoardLayout.FirstRivalColumn], [3, 1, 5]) : [];
        return FirstFree(neutralFirst ? neutral.Concat(own) : own.Concat(neutral));
    }

    void LineUp(Func<List<Hero>, IEnumerable<Hero>> rank)
    {
        List<Hero> chosen = [.. rank(GetTeamAndReadyHeroes()).Take(HeroCap)];
        Rearrange(inside: false, () =>
        {
            foreach (var hero in chosen) Take(hero, AutoSetOChooseDefaultGrid(hero.heroinfo.id));
            return chosen;
        });
    }

    /// <summary>The heroes of the synergies' steps that can be reached: always those of the step that needs the fewest more.</summary>
    static IEnumerable<Hero> GetCurrentLeastSort(ILookup<VocationType, Hero> heroes)
    {
        var steps = heroes.OrderBy(vocation => vocation.Key).Select(StepsOf).ToList();
        while (steps.Where(left => left.Count > 0).MinBy(left => left.Peek().Length) is { } cheapest)
        {
            foreach (var hero in cheapest.Dequeue()) yield return hero;
        }

        static Queue<Hero[]> StepsOf(IGrouping<VocationType, Hero> vocation)
        {
            var needed = GameManager.localdata.GetVocationSkillByTargetID((int)vocation.Key)
                .Select(step => step.usecondition).Where(count => count <= vocation.Count()).ToList();
            return new(needed.Zip(needed.Prepend(0), (count, before) => vocation.Take(before..count).ToArray()));
        }
    }

    IEnumerable<Grid> Cells(IEnumerable<Vector2> places) => places.Select(place => grids[(int)place.X, (int)place.Y]);

    static bool FightsUpClose(int id) => GameManager.localdata.GetHeroInfo(id) is { attrange: 1 } or { vocation: VocationType.ASSASSIN };
}
