using System.Numerics;
using System.Runtime.InteropServices;

namespace Lampshore.Game;

// Equal heroes of the same star merge into one of the next, up to three stars. The first copy on the board stays, or else the
// first on the bench.
public sealed partial class BattleField
{
    /// <summary>How many one-star copies are in a hero of two stars, and in one of three.</summary>
    internal const int TwoStarWorth = 3, ThreeStarWorth = 9;

    static int CopiesToMerge => GameConfig.GetInstance().ComposeNum;

    /// <summary>The copies of a hero with one, two and three stars: on the bench, on the board and among the pending cards.</summary>
    /// <param name="isupstaring">Those that only exist to complete a merge count too.</param>
    public List<int> GetSameHeroCount(int id, bool isupstaring) =>
    [
        .. Enumerable.Range(1, Hero.MostStars)
            .Select(star => CopyCount(id, star) + (isupstaring ? CopiesIn(tempherolist, id, star).Count : 0)),
    ];

    /// <summary>All copies of a hero, counted as those of one star that went into them.</summary>
    public int Holdings(int id) =>
        CopyCount(id, star: 1) + TwoStarWorth * CopyCount(id, star: 2) + ThreeStarWorth * CopyCount(id, Hero.MostStars);

    /// <summary>One more card of this hero completes a merge.</summary>
    public bool CanUpStar(int id) => CopyCount(id, star: 1) >= CopiesToMerge - 1;

    /// <summary>The star to which one more card would lead; 0 when it completes no merge.</summary>
    public int CanUpStarCount(int id) => !CanUpStar(id) ? 0 : CopyCount(id, star: 2) == 2 ? Hero.MostStars : 2;

    public bool HaveReadyUpStar() => HeldHeroes().Exists(hero => CanUpStar(hero.heroinfo.id));

    /// <summary>The hero may still be offered: its copies and its cards in <paramref name="list"/> do not yet make three stars.</summary>
    public bool IsReadyThreeStar(HeroInfo info, List<int> list) =>
        Holdings(info.id) + CollectionsMarshal.AsSpan(list).Count(info.id) < ThreeStarWorth;

    /// <summary>Merges what can be merged of a hero. One card can so lead from one star to three.</summary>
    /// <param name="addnum">Copies that have no figure. They count at every star.</param>
    public void UpStarProgress(int id, int addnum)
    {
        for (int star = 1; star < Hero.MostStars; star++)
        {
            List<Hero> copies = [.. PlacedCopies(id, star), .. CopiesIn(tempherolist, id, star)];
            if (copies.Count + addnum >= CopiesToMerge) Merge(copies[0], copies[1..]);
        }
        foreach (var spare in tempherolist.ToArray()) Discard(spare);
    }

    /// <summary>A computer player's merge that nobody sees. Only the number changes; <see cref="ComputerPlayer"/> does the rest.</summary>
    public void UpStarHeroDate(int id)
    {
        for (int star = 1; star < Hero.MostStars; star++)
        {
            var heroes = PlacedCopies(id, star);
            var cards = AIIDs.FindAll(card => card.id == id && card.star == star);
            if (heroes.Count + cards.Count < CopiesToMerge) continue;

            if (heroes.Count > 0) heroes[0].star++;
            else cards[0].star++;
            AIIDs.RemoveAll(card => card.id == id && card.star == star);
            foreach (var used in heroes.Skip(1)) Discard(used);
            TeamHasChanged();
        }
    }

    /// <summary>Three two-star copies of a restored team make a three-star hero; the other copies are sold.</summary>
    public void GetHeroNumByStar(int id)
    {
        const int Needed = ThreeStarWorth / TwoStarWorth;
        var twoStars = CopiesIn(HeldHeroes(), id, star: 2);
        if (twoStars.Count < Needed) return;

        foreach (var surplus in twoStars.Skip(Needed).Concat(CopiesIn([.. readyherolist.OfType<Hero>()], id, star: 1))) SellCard(surplus);
        // The hero who moves up into the place of a sold one is overlooked.
        for (int place = 0; place < myherolist.Count; place++)
        {
            if (IsCopy(myherolist[place], id, star: 1)) SellCard(myherolist[place]);
        }
        UpStarProgress(id, 0);
    }

    /// <summary>Sends an orb from a copy that is used up to the hero that rises. One that was flying to the copy turns instead.</summary>
    /// <param name="onbattle2">The rising hero stands on the board.</param>
    public void InitEnergy(Hero origin, Hero target, bool onbattle2)
    {
        var turning = heroenergylist.FindAll(orb => orb.targethero == origin || orb.upstarhero == origin);
        foreach (var orb in heroenergylist.FindAll(orb => orb.targethero == target)) orb.CompleteTweener();
        if (turning.Count == 0)
        {
            turning.Add(new(Hud.PointOf(origin, origin.HasCell)));
            heroenergylist.Add(turning[0]);
        }
        foreach (var orb in turning) orb.StartUpStar(target, onbattle2);
    }

    public void RemoveEnergy(HeroEnergy energy)
    {
        heroenergylist.Remove(energy);
        Hud.AllowSameHeroMarks();
    }

    public void EndAllEnergy()
    {
        foreach (var orb in heroenergylist.ToArray().Reverse()) orb.CompleteTweener();
    }

    void SendEnergy(Vector2 start, Hero hero)
    {
        var orb = new HeroEnergy(start);
        heroenergylist.Add(orb);
        orb.StartMove(Hud.PointOf(hero, hero.HasCell), hero);
    }

    /// <summary>Where the player watches orbs fly, the hero shows its new star when they arrive; elsewhere at once.</summary>
    void Merge(Hero survivor, List<Hero> used)
    {
        bool withOrbs = this == current && isSelf() && GameConfig.GetInstance().isHaveEffects;
        used.Reverse();
        foreach (var copy in used)
        {
            if (withOrbs) InitEnergy(copy, survivor, myherolist.Contains(survivor));
            Discard(copy);
        }
        survivor.UpStar(true, !withOrbs);
        if (!withOrbs) ShowEffect($"BeamUp{(int)survivor.heroinfo.quality}", survivor.Owner.Position, survivor.skeleton.SortingOrder + 1);
        Hud.RefreshHeroCount(this);
        TeamHasChanged();
    }

    int CopyCount(int id, int star)
    {
        int count = 0;
        foreach (var hero in readyherolist) count += IsCopy(hero, id, star) ? 1 : 0;
        foreach (var hero in myherolist) count += IsCopy(hero, id, star) ? 1 : 0;
        foreach (var card in AIIDs) count += card.id == id && card.star == star ? 1 : 0;
        return count;
    }

    /// <summary>Those of the board, then those of the bench.</summary>
    List<Hero> PlacedCopies(int id, int star) => CopiesIn(GetTeamAndReadyHeroes(), id, star);

    static List<Hero> CopiesIn(List<Hero> heroes, int id, int star) => heroes.FindAll(hero => IsCopy(hero, id, star));

    static bool IsCopy(Hero? hero, int id, int star) => hero != null && hero.heroinfo.id == id && hero.star == star;
}
