namespace Lampshore.Game;

/// <summary>
/// What a participant is offered, drawn from its own deck: first a cost by the round's odds, then a hero of that cost. A hero stays out
/// once its copies and the cards already on offer would make three stars.
/// </summary>
public static class CardOffers
{
    /// <summary>In the player's offer: a slot for which the deck has nothing left, and an adventure slot that keeps its card.</summary>
    public const int NoCardLeft = -1, KeptCard = 0;

    const int BestCardChance = 50, BestCardsForRookies = 3, UpgradeChance = 30;

    static readonly int[] adventureSlotCosts = [1, 1, 1, 2, 2, 2, 3, 3];

    static BattleManager Match => BattleManager.GetInstance();

    static int OfferSize => GameConfig.GetInstance().GetCurrentCardLockNum(Match.round);

    /// <summary>The player's offer outside the adventure, as hero ids, the cheapest first.</summary>
    /// <param name="rookie">A beginner is offered the best cards of the deck more often.</param>
    public static List<int> RandomChooseCardList(this BattleField field, bool rookie)
    {
        var cards = DrawOffer(field, rookie);
        cards.SortBy(card => card.heroinfo.cost);
        return [.. cards.Select(card => card.heroinfo.id), .. Enumerable.Repeat(NoCardLeft, OfferSize - cards.Count)];
    }

    /// <summary>A computer player's offer: the deck's own cards, as they were drawn.</summary>
    public static List<CardGroup> AIRandomChooseCardList(this BattleField field) => DrawOffer(field, rookie: false);

    /// <summary>The adventure's offer as hero ids, each slot with a cost of its own.</summary>
    /// <param name="listlastround">The saved offer, whose cards are kept, or an empty list.</param>
    public static List<int> ChallengeRandomChooseCardList(this BattleField field, List<int> listlastround, bool rookie)
    {
        var kept = listlastround.Count > 0 ? Save.levelplayerinfo.cardlist : [];
        List<int> offer = [], offered = [.. listlastround];
        foreach (var (slot, cost) in adventureSlotCosts.Index())
        {
            offer.Add(kept.ElementAtOrDefault(slot) > 0 ? KeptCard : DrawOne(field, cost, offered, rookie)?.heroinfo.id ?? NoCardLeft);
            if (offer[slot] > 0) offered.Add(offer[slot]);
        }
        if (!rookie) UpgradeSome(field, offer, offered);
        return offer;
    }

    /// <summary>The id of a hero of that cost; 0 when none is left.</summary>
    /// <param name="list">The ids already on offer.</param>
    public static int RandomOneCardByCost(this BattleField field, int cost, List<int> list, bool limitQuality) =>
        DrawOne(field, cost, list, limitQuality)?.heroinfo.id ?? 0;

    /// <summary>The id of a hero that costs the same as this one and is of a higher quality; 0 when none is left.</summary>
    public static int GetSameCostHighQuality(this BattleField field, int id, List<int> listlastround)
    {
        var hero = Data.herolist.Known(id);
        return field.StillToOffer(listlastround, other => other.cost == hero.cost && other.quality > hero.quality)
            .PickOrNone()?.heroinfo.id ?? 0;
    }

    /// <summary>The cards of the deck that can still be offered.</summary>
    /// <param name="offered">The ids already on offer.</param>
    public static List<CardGroup> StillToOffer(this BattleField field, List<int> offered, Predicate<HeroInfo> wanted) =>
        field.player.cardlist.FindAll(card => wanted(card.heroinfo) && field.IsReadyThreeStar(card.heroinfo, offered));

    static List<CardGroup> DrawOffer(BattleField field, bool rookie)
    {
        var odds = new CostOdds(Match.GetCardInterval());
        List<CardGroup> cards = [];
        List<int> ids = [];
        while (cards.Count < OfferSize && odds.Draw() is { } cost)
        {
            if (DrawOne(field, cost, ids, rookie) is { } card)
            {
                cards.Add(card);
                ids.Add(card.heroinfo.id);
            }
            else
            {
                odds.Exhaust(cost);
            }
        }
        if (cards.Count < OfferSize) Log.Warning("什么卡都没有");
        return cards;
    }

    static CardGroup? DrawOne(BattleField field, int cost, List<int> offered, bool rookie)
    {
        var cards = field.StillToOffer(offered, hero => hero.cost == cost);
        if (!rookie || cards.Count == 0) return cards.PickOrNone();

        // Lots decide among cards of the same quality.
        var best = cards.OrderBy(card => (-(int)card.heroinfo.quality, Rng.Range(0f, 1f))).Take(BestCardsForRookies).ToList();
        return Rng.Range(0, 100) < BestCardChance ? best[0] : Rng.Pick(best);
    }

    static void UpgradeSome(BattleField field, List<int> offer, List<int> offered)
    {
        for (int slot = 0; slot < offer.Count; slot++)
        {
            if (offer[slot] <= 0 || Rng.Range(0, 100) >= UpgradeChance) continue;
            if (field.GetSameCostHighQuality(offer[slot], offered) is not (> 0 and var better)) continue;
            offered.Remove(offer[slot]);
            offered.Add(offer[slot] = better);
        }
    }
}
