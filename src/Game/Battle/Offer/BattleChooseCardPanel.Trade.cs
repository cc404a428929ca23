/*
 * Settles what the stall offers and what the buyer pays for it. A refresh pays first, draws a list
 * and hands it to Reset; a purchase pays, adds the hero and marks the slot as bought. Whether
 * Reset takes the incoming list depends on cardlock, which Reset then clears, so a lock carries
 * over one new offer at most. The offer and its cards are kept in step by slot, posid n standing
 * for cardlist[n - 1].
 */
using System.Numerics;
using SkiaSharp;

namespace Lampshore.Game;

// Setting the offer, buying from it, refreshing and locking it.
public sealed partial class BattleChooseCardPanel
{
    const string TooFewCoins = "能量不足", BenchFull = "备战区已满";

    /// <summary>Before this stage the draw of a single card is kind to a beginner.</summary>
    const int FirstStageOfFreeDraws = 16;

    static readonly Vector2 priceLabelOffset = new(164, 40);
    static readonly SKColor priceColor = new(255, 96, 96);

    /// <summary>The notice of the full bench, while it stays up.</summary>
    UiComponent? tipcom;

    static bool RefreshIsFree => IsAdventure && Buyer.player.refreshCardFreeCount > 0;
    /// <summary>
    /// At 0 a free refresh also counts as affordable to the focus and the coin display, even with
    /// an empty purse.
    /// </summary>
    static int RefreshPrice => RefreshIsFree ? 0 : Match.GetResetHeroCoin();

    /// <summary>Sets a new offer, as far as the lock allows.</summary>
    public void Reset(List<int> list, bool open = true)
    {
        // The list is taken as it is, not copied, so later purchases write into it. Locked outside
        // an adventure, neither branch runs and the old offer stays.
        if (!cardlock) cardlist = list;
        else if (IsAdventure) cardlist = CarriedOffer(fresh: list);
        cardlock = false;

        bool bestComesFirst = Match.battletype == BattleType.BattleRank && Buyer.player.refreshHighestRatingHero;
        if (bestComesFirst && cardlist.Count > 0) cardlist[0] = Buyer.GetHighestRatingHero()?.id ?? cardlist[0];
        // Comes after the first slot is settled, so that the advice fits the final offer.
        recommendationHeroList = Buyer.GetRecommendationHeroId(cardlist) ?? [];
        if (!open) return;

        if (IsOpen)
        {
            Refresh();
            ShowLessonsAfterRedraw();
        }
        else
        {
            // Opening draws the cards itself, and lessons wait until the opening transition has
            // played.
            Show(true);
        }
    }

    /// <summary>Buys the card.</summary>
    /// <param name="isguidemore">A lesson buys it, and needs not be told.</param>
    public void ClickListItem(ChooseCardUI card, bool isguidemore = false)
    {
        if (!BattlePanel.CanArrange) return;
        if (card.info is not { } hero)
        {
            Ui.Notice("请刷新后继续购买");
            return;
        }
        if (Buyer.coin < hero.cost)
        {
            Ui.Notice(TooFewCoins);
            return;
        }
        ShowWayLeft(Arrow.Faint);
        if (Buyer.HasRoomFor(hero.id)) Buy(card, hero);
        else if (!Match.AutoHandle) TellBenchIsFull();
        NotePurchase(isguidemore);
    }

    public void CallBtn()
    {
        if (!BattlePanel.CanArrange) return;
        if (cardlock && !IsAdventure)
        {
            Ui.Inform("已锁定");
            return;
        }
        if (RefreshIsFree)
        {
            Buyer.player.refreshCardFreeCount--;
        }
        else if (!Pay(RefreshPrice))
        {
            Ui.Notice(TooFewCoins);
            return;
        }
        Ui.fingerChoose.Hide();
        Audio.PlaySound("battle/Use_Gold");
        Audio.PlaySound("battle/SE_GACHA_SUMMON_Flip_Tier0");
        Match.cardRefreshCount++;
        // In an adventure a locked offer gets this far, and Reset would then build a carried offer
        // instead of taking the fresh list.
        cardlock = false;
        Reset(IsAdventure ? FreshAdventureOffer() : Buyer.RandomChooseCardList(rookie: false));
        uilist.ForEach(card => card.TurnOver());
        if (Match.battletype == BattleType.BattleRank) Save.CheckTaskByType(TaskType.MatchDrawCard, 1);
        if (cardlist.Exists(Buyer.CanUpStar)) GetController("c2").IsOn = false;
    }

    public void LockBtn()
    {
        if (cardlist.Exists(id => id > 0)) cardlock = !cardlock;
        else if (!cardlock) Ui.AddNoticePanel("已经没有卡牌可以锁定了", showno: false, yesact: null);
        RefreshLockStat();
    }

    static List<int> FreshAdventureOffer() =>
        Buyer.ChallengeRandomChooseCardList([], Match.rounddetail.id < BattleManager.FirstSeasonedStage);

    /// <summary>What the run's last round left, but for heroes that are complete; empty slots take the fresh cards.</summary>
    static List<int> CarriedOffer(List<int> fresh)
    {
        // Pads a short or empty saved list with 0, so with five saved entries slots 5 to 7 start
        // at 0.
        List<int> offer = [.. Enumerable.Range(0, Slots).Select(Save.levelplayerinfo.cardlist.ElementAtOrDefault)];
        for (int slot = 0; slot < Slots; slot++)
        {
            if (offer[slot] > 0 && Data.GetHeroInfo(offer[slot]) is { } hero && !Buyer.IsReadyThreeStar(hero, []))
                offer[slot] = Buyer.RandomOneCardByCost(hero.cost, offer, Match.rounddetail.id < FirstStageOfFreeDraws);
            // Takes the fresh card of the same position, or 0 if the fresh list is too short.
            if (offer[slot] < 1) offer[slot] = fresh.ElementAtOrDefault(slot);
        }
        return offer;
    }

    void Buy(ChooseCardUI card, HeroInfo hero)
    {
        // Asked before AddCard, which changes what is held and so could change the answer.
        bool merges = Buyer.CanUpStar(hero.id);
        var treasure = Save.GetPersonalEquipSaveById(hero.personal);
        Buyer.teamHasChanged = true;
        // The result can be ignored, because ClickListItem has already compared the coins with the
        // cost.
        Pay(hero.cost);
        Buyer.AddCard(new(hero.id, 1, card.Level, treasure?.level ?? 0, treasure?.isuse ?? 0), checkupstar: true, card.gcom.RootCenter);
        dontShowSameHeroMark = true;

        cardlist[card.posid - 1] = ChooseCardUI.Bought;
        card.Refresh(ChooseCardUI.Bought);
        // Needs the card refreshed first. A lock kept on a sold-out offer would carry nothing but
        // bought slots into the next round.
        if (!uilist.Exists(other => other.IsAvailable)) cardlock = false;
        RefreshLockStat();
        RefreshCoinState();
        RefreshStatus(merges ? hero.id : 0);
        FocusAfterPurchase(card, hero);
        ShowLessonAfterPurchase();
    }

    bool Pay(int price)
    {
        // Without enough coins nothing is shown, and the caller decides what to say.
        if (!Buyer.UseCoin(price, cost: true)) return false;
        UIManager.InitLabel($"-{price}", UiRoot.Instance, gcom.Child("coin").ToRoot(priceLabelOffset), priceColor);
        return true;
    }

    /// <summary>Neither hint nor lesson asks for a sale before heroes can be sold.</summary>
    void TellBenchIsFull()
    {
        bool canMakeRoom = !Match.IsTeamLocked;
        // The selling hint needs at least 4 coins; RefreshCoinState puts it out again at 3 or
        // fewer.
        GetController("c2").IsOn = canMakeRoom && Buyer.coin > CoinsWorthMakingRoom;
        if (IsAdventure && canMakeRoom && !Lessons.Selling.IsOver) Ui.AddNoticePanel(BenchFull, showno: false, TeachSelling);
        else tipcom = Ui.ComNotice(BenchFull, "t1", callback: false);
    }

    void HideBenchFullNotice()
    {
        if (tipcom.Exists()) Ui.ComNotice(BenchFull, "t2", callback: true);
        // Forgotten at once, so that repeated calls from moves, closing and disposal do not
        // dismiss it twice.
        tipcom = null;
    }
}
