using static Lampshore.Game.CardAdvice;

namespace Lampshore.Game;

/// <summary>A place of the player's offer: its hero, none when it is empty, and the adventure round from which it is open.</summary>
public readonly record struct OfferSlot(HeroInfo? info, int RoundCanUse);

/// <summary>
/// Automatic play in the adventure. It buys, sells and refreshes through the offer's own buttons, one visible step at a time: a step that
/// asks the screen for something waits for it to set <see cref="BattleManager.cannext"/>; any other sets that itself.
/// </summary>
sealed class AutoPlay(BattleField side)
{
    /// <summary>Real seconds before the next step.</summary>
    const float PauseAfterMerge = .2f, PauseAfterSelling = .1f, PauseBetweenSteps = .25f;

    /// <summary>Holdings from which a hero is being collected, and from which it is too far along to be sold.</summary>
    const int Collected = 2, WorthKeeping = 5;

    public float autohandletime = 1.1f, Autotimecounting;

    /// <summary>The hero that it means to sell, and the rating that a card must beat to take its place.</summary>
    public int autosellid, sellrating;

    static BattleManager Match => BattleManager.GetInstance();
    static BattleScreen Hud => BattleScreen.Current;

    public void MineAutoHandle(IEnumerable<OfferSlot> listcard)
    {
        AutoRefreshLList(listcard);
        Match.cannext = Match.AutoHandle = true;
        Hud.ShowAutoPlay(true);
    }

    public void CancelAutoHandle()
    {
        Match.cannext = Match.AutoHandle = false;
        if (side.handletype is HandleType.SellCard or HandleType.SellOver && Hud.ReturnFocusToOffer()) side.OpenOwnHalf();
        side.handletype = HandleType.Null;
        autosellid = 0;
        sellrating = 0;
        side.OnlyReady = false;
        Hud.ShowAutoPlay(false);
    }

    /// <summary>Takes over the cards that the screen offers.</summary>
    public void AutoRefreshLList(IEnumerable<OfferSlot> listcard) => side.list =
    [
        .. listcard.Where(slot => slot.RoundCanUse <= Save.levelplayerinfo.Round).Select(slot => slot.info).OfType<HeroInfo>()
            .Select(hero => new CardGroup { heroinfo = hero, lv = SavedLevel(hero.id) }),
    ];

    public void SelfUpdate()
    {
        if (side.progress != RoundProgress.PREPARE) return;
        if (Match.cannext && Match.AutoHandle) Autotimecounting += Time.RealDelta;
        if (Autotimecounting < autohandletime) return;

        Match.cannext = false;
        if (!Hud.IsOfferOpen)
        {
            CancelAutoHandle();
            Hud.CloseDialogs();
        }
        else if (side.handletype == HandleType.SellCard)
        {
            SellCardAutoUse();
        }
        else
        {
            AutoStep();
        }
        Autotimecounting = 0;
        autohandletime = side.handletype switch
        {
            HandleType.UpStar => PauseAfterMerge,
            HandleType.SellOver => PauseAfterSelling,
            _ => PauseBetweenSteps,
        };
    }

    void AutoStep()
    {
        side.handletype = HandleType.Null;
        if (side.coin < 1) side.OnlyReady = true;
        else if (side.IsHandCardOverMax() && !side.BoardHasRoom) AutoSellCard();
        else if (side.list.Count > 0) AutoChooseCard();
        else AutoRefreshCard();

        if (side.OnlyReady) Hud.AutoFinish();
    }

    /// <summary>Buys a hero that is being collected, or else the best card, if that beats the hero who was sold for it.</summary>
    void AutoChooseCard()
    {
        var collected = GetCardCount();
        if ((collected ?? side.GetCardByRating()) is { } card)
        {
            if (collected == null && RatingOf(card) <= sellrating) side.list.Remove(card);
            else if (AutoChooseCard(card)) return;
        }
        Match.cannext = true;
    }

    /// <summary>Whether the screen was asked to buy it. Either way, the card is not looked at again.</summary>
    bool AutoChooseCard(CardGroup ca)
    {
        bool merges = side.CanUpStar(ca.heroinfo.id);
        side.list.Remove(ca);
        if (!side.UseCoin(ca.heroinfo.cost, false)) return false;
        if (!Hud.AutoBuy(ca.heroinfo)) return false;

        side.handletype = merges ? HandleType.UpStar : HandleType.BuyCard;
        if (merges) sellrating = 0;
        return true;
    }

    void AutoRefreshCard()
    {
        side.OnlyReady = side.coin < BattleField.RefreshCost;
        if (!side.OnlyReady) Hud.AutoRefresh();
    }

    /// <summary>There is no room, but a card that completes a merge needs none.</summary>
    void AutoSellCard()
    {
        if (CanUp() is not { } card) SellCardHandle();
        else if (!AutoChooseCard(card)) SellCardHandle();
    }

    void SellCardHandle()
    {
        if (!HaveCanBuy() || NeedSellCard() is not { } weakest)
        {
            AutoRefreshCard();
            return;
        }
        autosellid = weakest.heroinfo.id;
        sellrating = weakest.rating;
        SellCardAutoUse();
    }

    /// <summary>Sells the next copy of the hero that has to go.</summary>
    void SellCardAutoUse()
    {
        if (side.HeldHeroes().Find(hero => hero.heroinfo.id == autosellid) is { } copy)
        {
            side.handletype = HandleType.SellCard;
            Hud.AutoSell(copy);
            return;
        }
        side.handletype = HandleType.SellOver;
        autosellid = 0;
        if (NeedClearSellRat()) sellrating = 0;
        Match.cannext = true;
    }

    Hero? NeedSellCard()
    {
        var heroes = side.HeldHeroes();
        return heroes.Where(hero => side.Holdings(hero.heroinfo.id) < WorthKeeping).MinBy(hero => SavedRating(hero.heroinfo))
            ?? heroes.MinBy(hero => (hero.heroinfo.quality, SavedRating(hero.heroinfo)));
    }

    bool HaveCanBuy() => side.list.Exists(card => RatingOf(card) > sellrating);

    /// <summary>The deck has nothing better left to offer than the hero who was sold.</summary>
    bool NeedClearSellRat() => !side.StillToOffer([], _ => true).Exists(card => RatingOf(card) > sellrating);

    /// <summary>The card of the hero whose collection is furthest along, short of three stars.</summary>
    CardGroup? GetCardCount()
    {
        side.list.SortBy(card => -side.Holdings(card.heroinfo.id));
        int least = sellrating == 0 ? Collected : WorthKeeping;
        return side.list.Find(card => side.Holdings(card.heroinfo.id) is var held and < BattleField.ThreeStarWorth && held >= least);
    }

    /// <summary>The first card that completes a merge and is not worse than the hero who was sold.</summary>
    CardGroup? CanUp() => side.list.Find(card => side.CanUpStar(card.heroinfo.id) && RatingOf(card) >= sellrating);
}
