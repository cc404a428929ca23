namespace Lampshore.Game;

// Which cards of an offer are recommended, and what the participant's deck says of a hero.
public sealed partial class BattleField
{
    const int RecommendedAtLeast = 2;

    /// <summary>The adventure round that the run has reached.</summary>
    static int RunRound => Save.levelplayerinfo.Round;

    /// <summary>
    /// The hero held most often and the last card of the offer; failing one of them, the best card of the highest cost; and every
    /// card that would complete a merge. None in the very first stage.
    /// </summary>
    /// <param name="heroList">The offer, slot by slot.</param>
    public List<int>? GetRecommendationHeroId(List<int> heroList)
    {
        if (Save.levelplayerinfo is { SceneID: 1, BigLevel: 1 }) return null;

        List<int> ids = [.. OpenSlots(heroList).Where(id => id > 0).Distinct()];
        int mostHeld = GetMostHero(ids);
        List<int> chosen = [.. new[] { mostHeld, ids.LastOrDefault(id => id != mostHeld) }.Where(id => id > 0)];
        if (chosen.Count < RecommendedAtLeast) chosen = [.. chosen.Union(RunnersUp(ids)).Take(RecommendedAtLeast)];
        return [.. chosen.Union(ids.Where(CanUpStar))];
    }

    /// <summary>The hero of whom the field holds most, the first of equals; 0 when it holds none of them.</summary>
    public int GetMostHero(List<int> heroIdList) => heroIdList.Where(id => Holdings(id) > 0).DefaultIfEmpty().MaxBy(Holdings);

    /// <summary>The deck's best hero that is not on the board with two stars or more.</summary>
    public HeroInfo? GetHighestRatingHero() => player.cardlist
        .Where(card => card.heroinfo != null && !SideOf(TeamType.SELF).Any(unit => unit.star > 1 && unit.heroinfo.id == card.heroinfo.id))
        .MaxBy(CardRating)?.heroinfo;

    public static int CardRating(CardGroup card) => GameManager.GetRating(card.heroinfo, card.lv, star: 1, attack1Duration: 0);

    /// <summary>The level of the deck's card of a hero; 0 without one.</summary>
    public int GetCardLV(int id) => DeckCard(id)?.lv ?? 0;

    public int GetCardPersonalEquipLv(int id) => DeckCard(id)?.personallv ?? 0;

    CardGroup? DeckCard(int id) => player.cardlist.FindLast(card => card.heroinfo?.id == id);

    /// <summary>The best rated hero of each cost from the dearest down, then all by rating.</summary>
    static IEnumerable<int> RunnersUp(List<int> ids)
    {
        var heroes = ids.Select(Data.GetHeroInfo).OrderByDescending(SavedRating).ToList();
        return heroes.DistinctBy(hero => hero.cost).OrderByDescending(hero => hero.cost).Concat(heroes).Select(hero => hero.id);
    }

    /// <summary>An adventure stage opens the last slots of its offer in later rounds.</summary>
    static IEnumerable<int> OpenSlots(List<int> offer)
    {
        if (Match.battletype != BattleType.BattleChallenge) return offer;
        var run = Save.levelplayerinfo;
        int open = offer.Count;
        while (open > 0 && Data.ThisCardRoundIsCanUse(open, run.BigLevel, run.IsHard) > RunRound) open--;
        return offer.Take(open);
    }

    /// <summary>With one star, at the level of the player's saved card.</summary>
    static int SavedRating(HeroInfo hero) => GameManager.GetRating(hero, SavedLevel(hero.id), star: 1, attack1Duration: 0);

    static int SavedLevel(int id) => Save.GetCardSave(id)?.Level ?? 1;
}
