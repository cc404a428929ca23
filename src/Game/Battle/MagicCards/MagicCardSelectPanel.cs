using System.Numerics;
using static Lampshore.Game.MagicCardSelectType;

namespace Lampshore.Game;

/// <summary>
/// Offers three magic cards, or shows one. Only taking a card closes it: the player does that, or in a ranked match the countdown.
/// </summary>
public sealed class MagicCardSelectPanel() : ScreenPanel<MagicCardSelectPanel>("Lib", "MagicCardSelectPanel")
{
    public const int MiddleSlot = 1;

    const int LessonCard = 10000, FirstStateWithLesson = ChainState.Refreshing;
    const float WaitSeconds = 15, StarterSeconds = 3, ShowSeconds = 1;

    /// <summary>By slot. A single card lies in the middle one.</summary>
    public readonly MagicCardItem[] MagicCardItems = new MagicCardItem[MagicCardDraw.OfferSize];

    /// <summary>The cards on offer. For the types that only show a card, the caller puts it here first.</summary>
    public readonly List<MagicCard> magicCardList = [];

    MagicCardSelectType selectType;
    Action<Vector2>? onComplete;
    Action? beforeEffect;
    Countdown countdown;
    bool isBoss, isTaken;

    bool IsAdventure => selectType is Challenge or ChallengeGuide;

    /// <summary>The card is the player's already, and only shown.</summary>
    bool IsShowing => selectType is RankShow or RankShowCoin or RankShowUnique;

    /// <param name="show">Off, it only calls back.</param>
    /// <param name="onComplete">Gets the middle of the taken card, once that card has arrived where it belongs.</param>
    /// <param name="beforeEffect">Runs in the transaction in which the card is taken.</param>
    public void Refresh(bool show, MagicCardSelectType type, Action<Vector2>? onComplete, Action? beforeEffect = null)
    {
        if (!show || type == Challenge && RunMagicCards.IsBagFull)
        {
            onComplete?.Invoke(default);
            return;
        }
        this.onComplete = onComplete;
        this.beforeEffect = beforeEffect;
        isBoss = type == Challenge && IsLastRound();
        selectType = type == Challenge && Lessons.MagicCard.Value == 0 ? ChallengeGuide : type;
        magicCardList.AddRange(RandomMagicCards());
        Show(true);
        control.Sleep(isFinal: true);
        if (selectType == ChallengeGuide && Lessons.Chain.Value >= FirstStateWithLesson) MagicCardGuide.Start();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetControllerState("Type", Math.Min((int)selectType, (int)RankUnique));
        if (IsShowing) gcom.Child("Title").Title = selectType == RankShow ? "抢到魔法卡" : "魔法卡生效";

        int firstSlot = magicCardList.Count == 1 ? MiddleSlot : 0;
        foreach (var (index, card) in magicCardList.Index()) Deal(card, firstSlot + index);
        if (IsShowing) gcom.Transition("open").OnLabel("v1", () => opentrans?.Stop(toEnd: true, complete: true));

        bool isChosenByPlayer = selectType < RankUnique;
        control = ControlUITVG.On(gcom).Fill(MagicCardDraw.OfferSize,
            isChosenByPlayer ? MagicCardItems.Select(item => item?.button) : [], startX: MiddleSlot);
        control.backBtn = Bind("close", RefuseToClose);

        float seconds = IsShowing ? ShowSeconds : selectType == RankUnique ? StarterSeconds : WaitSeconds;
        countdown = Countdown.On(gcom.Progress("time"), seconds, WaitSeconds);
        if (selectType == Rank || !isChosenByPlayer) countdown.Run(() => SelectMagicCardItem(isChosenByPlayer ? control.nowX : MiddleSlot));
    }

    public void SelectMagicCardItem(int index)
    {
        if (isTaken) return;
        isTaken = true;
        countdown.Stop();
        opentrans?.Stop(toEnd: true, complete: true);
        Lock(true);
        UIControlG.GetInstance().ChooseBtn(null, ani: false, ShowV: true);

        var taken = MagicCardItems[index];
        Save.Atomically(() =>
        {
            beforeEffect?.Invoke();
            Keep(taken.magicCard);
        });
        PlaySelectTransition(taken);
    }

    static bool IsLastRound()
    {
        var run = Save.levelplayerinfo;
        return Save.GetUnLockCurrentRound() == Data.GetCurrentRoundInfoList(run.BigLevel, run.IsHard).Count;
    }

    List<MagicCard> RandomMagicCards() => selectType switch
    {
        Challenge => MagicCardDraw.ForAdventure(isBoss),
        BossChallenge => MagicCardDraw.ForTower(),
        Rank => MagicCardDraw.ForRanked(MagicCardDraw.OfferSize, [BattleManager.Mine]),
        ChallengeGuide => [Data.magicCardList.Known(LessonCard)],
        _ => [],
    };

    void Deal(MagicCard card, int slot)
    {
        var values = selectType == RankUnique ? Rank : selectType;
        var item = new MagicCardItem(gcom.Button($"magicCard{slot}"), card, values, isBoss, () => SelectMagicCardItem(slot));
        MagicCardItems[slot] = item;
        if (!IsShowing) gcom.Transition("open").OnLabel($"v{slot + 1}", () => item.Appear());
    }

    void RefuseToClose()
    {
        if (selectType != RankUnique) Ui.Notice("挑选魔法卡后继续战斗");
    }

    /// <summary>All that follows is show. The cards that a match hands out by itself, it also gives by itself.</summary>
    void Keep(MagicCard card)
    {
        if (IsAdventure) RunMagicCards.Take(card, isBoss);
        else if (selectType == BossChallenge) Save.AddBCEquip(card.id);
        else if (selectType == Rank) BattleManager.Mine.player.TakeMagicCard(card.id);
    }

    void PlaySelectTransition(MagicCardItem taken)
    {
        Audio.PlaySound("battle/SE_CARD_PICK");
        gcom.Child("Title").Visible = gcom.Child("time").Visible = false;
        foreach (var other in MagicCardItems.Where(item => item != taken)) other?.Disappear();
        if (taken == MagicCardItems[MiddleSlot]) Vanish(taken);
        else gcom.Transition("move").Play(() => Vanish(taken));
    }

    void Vanish(MagicCardItem taken)
    {
        if (IsAdventure && taken.magicCard.useType == MagicCardUseType.Immediately) taken.UseOver(() => HandOver(taken));
        else taken.FakeDisappear(() => taken.DisappearMidEvent(() => HandOver(taken)));
    }

    /// <summary>Closes, and lets the screen below fly the card to its place.</summary>
    void HandOver(MagicCardItem taken)
    {
        var card = taken.magicCard;
        var from = taken.Center;
        Close();

        if (IsAdventure && card.useType != MagicCardUseType.Immediately && RoundDetailPanel.Current is { } map)
            map.EquipPickUpEvent(card.id, card.quality, isBoss, from, needSave: false, Arrived);
        else if (selectType == BossChallenge && BCRoundPanel.Current is { } tower)
            tower.EquipPickUpEffect(from, card.quality, isequip: true, Arrived);
        else if (selectType is Rank or RankUnique or RankShow or RankShowCoin)
            LiveBattleScreen.FlyToButton(card.quality, from, paysCoins: selectType == RankShowCoin, Arrived);
        else
            Arrived();

        void Arrived()
        {
            if (IsAdventure) RunMagicCards.ShowGain(card, isBoss);
            onComplete?.Invoke(from);
        }
    }
}
