namespace Lampshore.Game;

/// <summary>A place of the player's offer: its hero, none when it is empty, and the adventure round from which it is open.</summary>
public readonly record struct OfferSlot(HeroInfo? info, int RoundCanUse);

// Automatic play in the adventure. It buys, sells and refreshes through the offer's own buttons, one visible step at a time:
// a step that asks the screen for something waits for it to set BattleManager.cannext; any other sets that itself.
public sealed partial class BattleField
{
    /// <summary>Real seconds before the next step.</summary>
    const float PauseAfterMerge = .2f, PauseAfterSelling = .1f, PauseBetweenSteps = .25f;

    /// <summary>Holdings from which a hero is being collected, and from which it is too far along to be sold.</summary>
    const int Collected = 2, WorthKeeping = 5;

    public void MineAutoHandle(IEnumerable<OfferSlot> listcard)
    {
        AutoRefreshLList(listcard);
        Match.cannext = Match.AutoHandle = true;
        Hud.ShowAutoPlay(true);
    }

    public void CancelAutoHandle()
    {
        Match.cannext = Match.AutoHandle = false;
        if (handletype is HandleType.SellCard or HandleType.SellOver && Hud.ReturnFocusToOffer()) OpenOwnHalf();
        handletype = HandleType.Null;
        autosellid = 0;
        sellrating = 0;
        OnlyReady = false;
        Hud.ShowAutoPlay(false);
    }

    /// <summary>Takes over the cards that the screen offers.</summary>
    public void AutoRefreshLList(IEnumerable<OfferSlot> listcard) => list =
    [
        .. listcard.Where(slot => slot.info != null && slot.RoundCanUse <= RunRound)
            .Select(slot => new CardGroup { heroinfo = slot.info, lv = SavedLevel(slot.info.id) }),
    ];

    public void SelfUpdate()
    {
        if (progress != RoundProgress.PREPARE) return;
        if (Match.cannext && Match.AutoHandle) Autotimecounting += Time.RealDelta;
        if (Autotimecounting < autohandletime) return;

        Match.cannext = false;
        if (!Hud.IsOfferOpen)
        {
            CancelAutoHandle();
            Hud.CloseDialogs();
        }
        else if (handletype == HandleType.SellCard)
        {
            SellCardAutoUse();
        }
        else
        {
            AutoStep();
        }
        Autotimecounting = 0;
        autohandletime = handletype switch
        {
            HandleType.UpStar => PauseAfterMerge,
            HandleType.SellOver => PauseAfterSelling,
            _ => PauseBetweenSteps,
        };
    }

    void AutoStep()
    {
        handletype = HandleType.Null;
        if (coin < 1) OnlyReady = true;
        else if (IsHandCardOverMax() && !BoardHasRoom) AutoSellCard();
        else if (list.Count > 0) AutoChooseCard();
        else AutoRefreshCard();

        if (OnlyReady) Hud.AutoFinish();
    }

    /// <summary>Buys a hero that is being collected, or else the best card, if that beats the hero who was sold for it.</summary>
    void AutoChooseCard()
    {
        var collected = GetCardCount();
        var card = collected ?? GetCardByRating();
        if (collected == null && CardRating(card) <= sellrating) list.Remove(card);
        else if (AutoChooseCard(card)) return;
        Match.cannext = true;
    }

    /// <summary>Whether the screen was asked to buy it. Either way, the card is not looked at again.</summary>
    bool AutoChooseCard(CardGroup ca)
    {
        bool merges = CanUpStar(ca.heroinfo.id);
        list.Remove(ca);
        if (!UseCoin(ca.heroinfo.cost, false)) return false;
        if (!Hud.AutoBuy(ca.heroinfo)) return false;

        handletype = merges ? HandleType.UpStar : HandleType.BuyCard;
        if (merges) sellrating = 0;
        return true;
    }

    void AutoRefreshCard()
    {
        OnlyReady = coin < RefreshCost;
        if (!OnlyReady) Hud.AutoRefresh();
    }

    /// <summary>There is no room, but a card that completes a merge needs none.</summary>
    void AutoSellCard()
    {
        if (CanUp(needrat: true) is not { } card) SellCardHandle();
        else if (!AutoChooseCard(card)) SellCardHandle();
    }

    void SellCardHandle()
    {
        if (!HaveCanBuy())
        {
            AutoRefreshCard();
            return;
        }
        var weakest = NeedSellCard();
        autosellid = weakest.heroinfo.id;
        sellrating = weakest.rating;
        SellCardAutoUse();
    }

    /// <summary>Sells the next copy of the hero that has to go.</summary>
    void SellCardAutoUse()
    {
        if (HeldHeroes().Find(hero => hero.heroinfo.id == autosellid) is { } copy)
        {
            handletype = HandleType.SellCard;
            Hud.AutoSell(copy);
            return;
        }
        handletype = HandleType.SellOver;
        autosellid = 0;
        if (NeedClearSellRat()) sellrating = 0;
        Match.cannext = true;
    }

    Hero? NeedSellCard()
    {
        var heroes = HeldHeroes();
        return heroes.Where(hero => Holdings(hero.heroinfo.id) < WorthKeeping).MinBy(hero => SavedRating(hero.heroinfo))
            ?? heroes.MinBy(hero => (hero.heroinfo.quality, SavedRating(hero.heroinfo)));
    }

    bool HaveCanBuy() => list.Exists(card => CardRating(card) > sellrating);

    /// <summary>The deck has nothing better left to offer than the hero who was sold.</summary>
    bool NeedClearSellRat() => !StillToOffer([], _ => true).Exists(card => CardRating(card) > sellrating);

    /// <summary>The card of the hero whose collection is furthest along, short of three stars.</summary>
    CardGroup? GetCardCount()
    {
        list.SortBy(card => -Holdings(card.heroinfo.id));
        int least = sellrating == 0 ? Collected : WorthKeeping;
        return list.Find(card => Holdings(card.heroinfo.id) is var held and < ThreeStarWorth && held >= least);
    }

    CardGroup? GetCardByRating()
    {
        list = [.. list.OrderBy(card => (-CardRating(card), -(int)card.heroinfo.quality, card.heroinfo.cost))];
        return list.FirstOrDefault();
    }

    /// <summary>The first card that completes a merge.</summary>
    /// <param name="needrat">It must not be worse than the hero who was sold.</param>
    CardGroup? CanUp(bool needrat) => list.Find(card => CanUpStar(card.heroinfo.id) && (!needrat || CardRating(card) >= sellrating));
}
