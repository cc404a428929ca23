namespace Lampshore.Game;

// The round's income and the card offer.
public sealed partial class LiveBattleScreen
{
    /// <summary>So long after a story's last line, an OK may still be meant for another one. The mouse has to be led to a card.</summary>
    const float SecondsForAnotherLine = 6;

    double storyEndedAt = double.NegativeInfinity;

    public override bool IsCoinIncomeShown => BattleCoinRewardPanel.Current != null;

    public override bool IsOfferOpen => BattleChooseCardPanel.IsOpen;

    public override IReadOnlyList<int> OfferedCards => Offer.cardlist;

    public override bool HoldsSameHeroMarks => UIControlG.IsOnGuideControl || Offer.dontShowSameHeroMark;

    static BattleChooseCardPanel Offer => BattleChooseCardPanel.GetInstance();

    static BattleChooseCardPanel? OpenOffer => BattleChooseCardPanel.IsOpen ? Offer : null;

    /// <summary>Closes the offer, the board's cursor, the formations and a hero's menu at once, and drops what was half done.</summary>
    public static void ClosePreparation()
    {
        DirChoosePanel.Current?.Show(false);
        TeamPanel.Current?.Show(false);
        FormationPanel.Current?.CloseAtOnce();
        BattleChooseCardPanel.Current?.CloseAtOnce();
    }

    /// <summary>The battle is over and its fields are gone, so the lowest panels go first: none may get the focus back.</summary>
    public static void DisposePreparation()
    {
        if (BattlePanel.Current is { } hud) UIControlG.GetInstance().closeUI(hud.gcom);
        GPanelBase?[] panels =
            [Offer, FormationPanel.Current, TeamPanel.Current, DirChoosePanel.Current, BattleCoinRewardPanel.Current, AutoTipPanel.Current];
        foreach (var panel in panels) panel?.Dispose();
    }

    public override void ShowCoinIncome(int roundCoin, BattleField field) => BattleCoinRewardPanel.GetInstance()
        .Open(roundCoin, field.extracoin, field.serialwincount, field.seriallosecount, field.rewardcoin);

    public override void OpenCardOffer(List<int> heroIds, bool? locked)
    {
        Offer.cardlock = locked ?? Offer.cardlock;
        Offer.Reset(heroIds);
        LetOfferSleep();
    }

    public override void OpenScriptedOffer(int index, bool? locked)
    {
        Offer.cardlock = locked ?? Offer.cardlock;
        Offer.Open(index);
        LetOfferSleep();
    }

    public override void RefreshOfferCoins(BattleField field) => OpenOffer?.RefreshPurse();

    public override void AllowSameHeroMarks() => BattleChooseCardPanel.Current?.dontShowSameHeroMark = false;

    public override void ShowAutoPlay(bool running)
    {
        UIControlG.CanResponseKeyControlUITVNoBack = !running;
        if (running) AutoTipPanel.GetInstance().Show(true);
        else AutoTipPanel.Current?.Show(false);
        BattleChooseCardPanel.Current?.ShowAutoPlay(running);
    }

    public override bool AutoBuy(HeroInfo hero) => Offer.AutoBuy(hero);

    public override void AutoRefresh() => Offer.AutoRefresh();

    public override void AutoSell(Hero hero) => Offer.AutoSell(hero);

    public override void AutoFinish() => Offer.AutoFinish();

    public override bool ReturnFocusToOffer() => OpenOffer?.ReturnFocus() ?? false;

    /// <summary>
    /// Whoever hurries through what is said before a fight must not buy the first card with that. A mouse that has clicked nothing for a
    /// second is in no hurry.
    /// </summary>
    void LetOfferSleep()
    {
        if (OpenOffer is not { control: var cards }) return;
        bool hurries = !Input.UsesPointer || Time.Frame - UiRoot.Instance.Pointer.LatestFrames.Pressed < Time.FramesPerSecond;
        cards.Sleep(isFinal: hurries);
        if (!Input.UsesPointer) cards.WakesAt = Math.Max(cards.WakesAt ?? 0, storyEndedAt + SecondsForAnotherLine);
    }
}
