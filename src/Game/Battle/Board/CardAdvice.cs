namespace Lampshore.Game;

/// <summary>Which cards of an offer are recommended to a participant, and how good a card is.</summary>
public static class CardAdvice
{
    const int RecommendedAtLeast = 2;

    /// <summary>
    /// The hero held most often and the last card of the offer; failing one of them, the best card of the highest cost; and every
    /// card that would complete a merge. None in the very first stage.
    /// </summary>
    /// <param name="heroList">The offer, slot by slot.</param>
    public static List<int>? GetRecommendationHeroId(this BattleField field, List<int> heroList)
    {
        if (Save.levelplayerinfo is { SceneID: 1, BigLevel: 1 }) return null;

        List<int> ids = [.. OpenSlots(heroList).Where(id => id > 0).Distinct()];
        int mostHeld = field.GetMostHero(ids);
        List<int> chosen = [.. new[] { mostHeld, ids.LastOrDefault(id => id != mostHeld) }.Where(id => id > 0)];
        if (chosen.Count < RecommendedAtLeast) chosen = [.. chosen.Union(RunnersUp(ids)).Take(RecommendedAtLeast)];
        return [.. chosen.Union(ids.Where(field.CanUpStar))];
    }

    /// <summary>The hero of whom the field holds most, the first of equals; 0 when it holds none of them.</summary>
    public static int GetMostHero(this BattleField field, List<int> heroIdList) =>
        heroIdList.Where(id => field.Holdings(id) > 0).DefaultIfEmpty().MaxBy(field.Holdings);

    /// <summary>The deck's best hero that is not on the board with two stars or more.</summary>
    public static HeroInfo? GetHighestRatingHero(this BattleField field) => field.player.cardlist
        .Where(card => !field.SideOf(TeamType.SELF).Any(unit => unit.star > 1 && unit.heroinfo.id == card.heroinfo.id))
        .MaxBy(RatingOf)?.heroinfo;

    /// <summary>The best card of the field's offer, which is sorted for it.</summary>
    public static CardGroup? GetCardByRating(this BattleField field)
    {
        field.list = [.. field.list.OrderBy(card => (-RatingOf(card), -(int)card.heroinfo.quality, card.heroinfo.cost))];
        return field.list.FirstOrDefault();
    }

    /// <summary>With one star.</summary>
    public static int RatingOf(CardGroup card) => GameManager.GetRating(card.heroinfo, card.lv, star: 1, attack1Duration: 0);

    /// <summary>With one star, at the level of the player's saved card.</summary>
    public static int SavedRating(HeroInfo hero) => GameManager.GetRating(hero, SavedLevel(hero.id), star: 1, attack1Duration: 0);

    public static int SavedLevel(int id) => Save.GetCardSave(id)?.Level ?? 1;

    /// <summary>The best rated hero of each cost from the dearest down, then all by rating.</summary>
    static IEnumerable<int> RunnersUp(List<int> ids)
    {
        var heroes = ids.Select(Data.herolist.Known).OrderByDescending(SavedRating).ToList();
        return heroes.DistinctBy(hero => hero.cost).OrderByDescending(hero => hero.cost).Concat(heroes).Select(hero => hero.id);
    }

    /// <summary>An adventure stage opens the last slots of its offer in later rounds.</summary>
    static IEnumerable<int> OpenSlots(List<int> offer)
    {
        if (BattleManager.GetInstance().battletype != BattleType.BattleChallenge) return offer;
        var run = Save.levelplayerinfo;
        int open = offer.Count;
        while (open > 0 && Data.ThisCardRoundIsCanUse(open, run.BigLevel, run.IsHard) > run.Round) open--;
        return offer.Take(open);
    }
}
