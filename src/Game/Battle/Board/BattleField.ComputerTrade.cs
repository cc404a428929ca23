namespace Lampshore.Game;

// What computer players buy and sell. Unseen, they keep their purchases as pending cards until the buying of a pass is over.
public sealed partial class BattleField
{
    /// <summary>The <see cref="AIDegree.Difficulty"/> player keeps no hero that costs more.</summary>
    const int DearestKept = 2;

    bool HasNoRoom => IsHandCardOverMax() && myherolist.Count == HeroCap;

    /// <summary>It holds the card's hero already.</summary>
    public bool ReadyHeroSameCard(CardGroup card) => HeldHeroes().Exists(hero => hero.heroinfo == card.heroinfo);

    /// <summary>Buys a card if it can. Either way the card leaves the offer.</summary>
    bool ChooseCard(CardGroup ca)
    {
        if (ca == null) return false;
        list.Remove(ca);
        if (!UseCoin(ca.heroinfo.cost, true)) return false;

        bool merges = CanUpStar(ca.heroinfo.id);
        if (iscurrent) AddCard(new(ca), checkupstar: true);
        else AIIDs.Add(new(ca));
        if (merges) UpStarHeroDate(ca.heroinfo.id);
        OnlyReady = false;
        handletype = merges ? HandleType.UpStar : HandleType.BuyCard;
        return true;
    }

    /// <summary>It overlooks the card behind each one that is too dear.</summary>
    void BuyWhatItCan()
    {
        for (int place = 0; place < list.Count; place++)
        {
            if (ChooseCard(list[place])) return;
        }
    }

    CardGroup? CostCard(int cost) => list.Find(card => card.heroinfo.cost == cost);

    /// <summary>A card of a hero that it holds; of the last, when there are several.</summary>
    CardGroup? ReadyHeroSameCard() =>
        HeldHeroes().Select(hero => list.Find(card => card.heroinfo.id == hero.heroinfo.id)).LastOrDefault(card => card != null);

    /// <summary>Pays for a new offer. If that leaves too little to buy with, it does not even look at it.</summary>
    bool RefreshCard()
    {
        if (!UseCoin(RefreshCost, true) || coin < CallCost) return false;
        list = AIRandomChooseCardList();
        OnlyReady = false;
        handletype = HandleType.RefreshCard;
        return true;
    }

    void RefreshOrStop() => OnlyReady = !RefreshCard();

    /// <summary>What was bought and merged unseen takes shape.</summary>
    void ShowEffectHero()
    {
        if (iscurrent) return;
        foreach (var hero in GetTeamAndReadyHeroes()) hero.UpStarEffect(true, false);
        foreach (var card in AIIDs) AddCard(card, checkupstar: false);
        AIIDs.Clear();
    }

    void SameHandle()
    {
        CardSortQualitySameCard();
        for (int tries = Rng.Range(1, 6); tries > 0 && WantsToBuy; tries--)
        {
            if (list.Count == 0)
            {
                RefreshOrStop();
                CardSortQualitySameCard();
            }
            else if (!ChooseCard(CanUp(false)))
            {
                BuyWhatItCan();
            }
        }
        ShowEffectHero();
    }

    void CardSortQualitySameCard() => list = [.. list.OrderByDescending(card => (card.heroinfo.quality, HaveSameCard(card.heroinfo.id)))];

    bool HaveSameCard(int id) => HeldHeroes().Count(hero => hero.heroinfo.id == id) > 1;

    /// <summary>Whether it has coins but no room. With room and only small change, it stops once the offer is empty.</summary>
    bool NeedsRoom()
    {
        if (coin is > 0 and < CallCost && !HasNoRoom) OnlyReady = list.Count == 0;
        return coin > 0 && HasNoRoom;
    }

    void SellAndBuyCard(Func<Hero> leastWanted)
    {
        if (NeedsRoom()) SellCard(leastWanted());
    }

    Hero? ChooseCardNoSameSell() => HeldHeroes().Where(hero => !HaveSameCard(hero.heroinfo.id)).MinBy(hero => hero.rating)
        ?? HeldHeroes().MinBy(hero => (hero.lv, hero.heroinfo.quality, hero.rating));

    Hero? ChooseCardSortSell() => HeldHeroes().MinBy(hero => (hero.heroinfo.quality, hero.rating));

    /// <summary>Without room, it hunts for a card that completes a merge, or else sells.</summary>
    void FullOnlyCallUp()
    {
        if (!NeedsRoom()) return;
        if (!HaveReadyUpStar()) SelllowestCard();
        else if (list.Count == 0) RefreshOrStop();
        else BuyForMerge();
    }

    /// <summary>It overlooks the card behind each one that it passes over.</summary>
    void BuyForMerge()
    {
        for (int place = 0; place < list.Count; place++)
        {
            var card = list[place];
            list.RemoveAt(place);
            if (!CanUpStar(card.heroinfo.id)) continue;
            if (!UseCoin(card.heroinfo.cost, true)) continue;
            AddCard(new(card), checkupstar: true);
            return;
        }
    }

    void SelllowestCard() => SellCard(HeldHeroes().MinBy(hero => hero.rating));

    /// <summary>All heroes of three stars go, and those of two as long as another is left.</summary>
    void SellThreeTwoStarHero()
    {
        HeldHeroes().FindAll(hero => hero.star == Hero.MostStars).ForEach(SellCard);
        SellAllButTheLast(hero => hero.star == 2);
    }

    void SellThreeTwoCostHero() => SellAllButTheLast(hero => hero.heroinfo.cost > DearestKept);

    void SellAllButTheLast(Func<Hero, bool> unwanted)
    {
        var held = HeldHeroes();
        foreach (var hero in held.Where(unwanted).Take(held.Count - 1).ToList()) SellCard(hero);
    }
}
