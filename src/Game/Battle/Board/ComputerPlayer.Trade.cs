namespace Lampshore.Game;

// What it buys and sells. Unseen, it keeps its purchases as pending cards until the buying of a pass is over.
partial class ComputerPlayer
{
    /// <summary>The <see cref="AIDegree.Difficulty"/> player keeps no hero that costs more.</summary>
    const int DearestKept = 2;

    bool HasNoRoom => side.IsHandCardOverMax() && side.myherolist.Count == side.HeroCap;

    /// <summary>Buys a card if it can. Either way the card leaves the offer.</summary>
    bool ChooseCard(CardGroup? ca)
    {
        if (ca == null) return false;
        side.list.Remove(ca);
        if (!side.UseCoin(ca.heroinfo.cost, true)) return false;

        bool merges = side.CanUpStar(ca.heroinfo.id);
        if (iscurrent) side.AddCard(new(ca), checkupstar: true);
        else side.AIIDs.Add(new(ca));
        if (merges) side.UpStarHeroDate(ca.heroinfo.id);
        side.OnlyReady = false;
        side.handletype = merges ? HandleType.UpStar : HandleType.BuyCard;
        return true;
    }

    /// <summary>It overlooks the card behind each one that is too dear.</summary>
    void BuyWhatItCan()
    {
        for (int place = 0; place < side.list.Count; place++)
        {
            if (ChooseCard(side.list[place])) return;
        }
    }

    CardGroup? CostCard(int cost) => side.list.Find(card => card.heroinfo.cost == cost);

    /// <summary>The first card that completes a merge.</summary>
    CardGroup? CanUp() => side.list.Find(card => side.CanUpStar(card.heroinfo.id));

    /// <summary>A card of a hero that it holds; of the last, when there are several.</summary>
    CardGroup? ReadyHeroSameCard() => side.HeldHeroes()
        .Select(hero => side.list.Find(card => card.heroinfo.id == hero.heroinfo.id)).LastOrDefault(card => card != null);

    /// <summary>Pays for a new offer. If that leaves too little to buy with, it does not even look at it.</summary>
    bool RefreshCard()
    {
        if (!side.UseCoin(BattleField.RefreshCost, true) || side.coin < BattleField.CallCost) return false;
        side.list = side.AIRandomChooseCardList();
        side.OnlyReady = false;
        side.handletype = HandleType.RefreshCard;
        return true;
    }

    void RefreshOrStop() => side.OnlyReady = !RefreshCard();

    /// <summary>What was bought and merged unseen takes shape.</summary>
    void ShowEffectHero()
    {
        if (iscurrent) return;
        foreach (var hero in side.GetTeamAndReadyHeroes()) hero.UpStarEffect(true, false);
        foreach (var card in side.AIIDs) side.AddCard(card, checkupstar: false);
        side.AIIDs.Clear();
    }

    void SameHandle()
    {
        CardSortQualitySameCard();
        for (int tries = Rng.Range(1, 6); tries > 0 && WantsToBuy; tries--)
        {
            if (side.list.Count == 0)
            {
                RefreshOrStop();
                CardSortQualitySameCard();
            }
            else if (!ChooseCard(CanUp()))
            {
                BuyWhatItCan();
            }
        }
        ShowEffectHero();
    }

    void CardSortQualitySameCard() =>
        side.list = [.. side.list.OrderByDescending(card => (card.heroinfo.quality, HaveSameCard(card.heroinfo.id)))];

    bool HaveSameCard(int id) => side.HeldHeroes().Count(hero => hero.heroinfo.id == id) > 1;

    /// <summary>Whether it has coins but no room. With room and only small change, it stops once the offer is empty.</summary>
    bool NeedsRoom()
    {
        if (side.coin is > 0 and < BattleField.CallCost && !HasNoRoom) side.OnlyReady = side.list.Count == 0;
        return side.coin > 0 && HasNoRoom;
    }

    void SellAndBuyCard(Func<Hero?> leastWanted)
    {
        if (NeedsRoom() && leastWanted() is { } hero) side.SellCard(hero);
    }

    Hero? ChooseCardNoSameSell() => side.HeldHeroes().Where(hero => !HaveSameCard(hero.heroinfo.id)).MinBy(hero => hero.rating)
        ?? side.HeldHeroes().MinBy(hero => (hero.lv, hero.heroinfo.quality, hero.rating));

    Hero? ChooseCardSortSell() => side.HeldHeroes().MinBy(hero => (hero.heroinfo.quality, hero.rating));

    /// <summary>Without room, it hunts for a card that completes a merge, or else sells.</summary>
    void FullOnlyCallUp()
    {
        if (!NeedsRoom()) return;
        if (!side.HaveReadyUpStar()) SelllowestCard();
        else if (side.list.Count == 0) RefreshOrStop();
        else BuyForMerge();
    }

    /// <summary>It overlooks the card behind each one that it passes over.</summary>
    void BuyForMerge()
    {
        for (int place = 0; place < side.list.Count; place++)
        {
            var card = side.list[place];
            side.list.RemoveAt(place);
            if (!side.CanUpStar(card.heroinfo.id)) continue;
            if (!side.UseCoin(card.heroinfo.cost, true)) continue;
            side.AddCard(new(card), checkupstar: true);
            return;
        }
    }

    void SelllowestCard()
    {
        if (side.HeldHeroes().MinBy(hero => hero.rating) is { } lowest) side.SellCard(lowest);
    }

    /// <summary>All heroes of three stars go, and those of two as long as another is left.</summary>
    void SellThreeTwoStarHero()
    {
        side.HeldHeroes().FindAll(hero => hero.star == Hero.MostStars).ForEach(side.SellCard);
        SellAllButTheLast(hero => hero.star == 2);
    }

    void SellThreeTwoCostHero() => SellAllButTheLast(hero => hero.heroinfo.cost > DearestKept);

    void SellAllButTheLast(Func<Hero, bool> unwanted)
    {
        var held = side.HeldHeroes();
        foreach (var hero in held.Where(unwanted).Take(held.Count - 1).ToList()) side.SellCard(hero);
    }
}
