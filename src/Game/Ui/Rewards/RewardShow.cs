namespace Lampshore.Game;

/// <summary>One showing of a grant: what its caller asked for, and all that follows once the player has seen it.</summary>
/// <param name="Act">The caller's completion.</param>
public sealed record RewardShow(Grant Grant, Action? Act)
{
    public bool IsGuide { get; init; }
    public bool IsSummon { get; init; }

    /// <summary>A chest of this kind opens first.</summary>
    public BoxType Chest { get; init; }

    public bool IsCumulative { get; init; }
    public bool Flies { get; init; } = true;
    public bool RaisesLevel { get; init; }

    /// <summary>Off, new heroes are not presented and surpluses not mentioned.</summary>
    public bool HasFollowUps { get; init; } = true;

    public List<int> NewHeroes { get; init; } = Grant.NewHeroes;

    public List<Reward> Rewards => Grant.Rewards;

    static bool SkipsOffers => GameConfig.GetInstance().SkipQuickJumpLogic;

    bool IsWorthADeckPlace => GameManager.GetLowestRatCard(NewHeroes);

    public void ArmDeckLesson()
    {
        if (IsWorthADeckPlace && Lessons.Deck.Value == 0) Lessons.Deck.Set(1);
    }

    public void ShowNewHeroes(Action then)
    {
        if (!HasFollowUps || SkipsOffers) then();
        else OneByOne(new(Grant.Steps.Where(Grant.IsNewHero)), ShowNewHero, then);
    }

    /// <summary>Tells what became of pieces and copies that the player has no use for.</summary>
    public void TellSurpluses(Action then)
    {
        var steps = HasFollowUps ? Grant.Steps : [];
        OneByOne(new(steps.Where(step => step.actiontype == RewardActionType.ChessToCoin)), TellPayout, () =>
        {
            if (steps.Exists(step => step.actiontype == RewardActionType.CardMaxLv))
                Ui.Inform("卡牌超出所需上限,多余卡牌存入背包");
            App.ShowAchievementNotice();
            then();
        });
    }

    /// <summary>Offers what the player can now do with the cards. <paramref name="declined"/> runs unless that leads elsewhere.</summary>
    public void MakeOffers(Action? declined)
    {
        if (IsSummon) LeaveOffersToMenu();
        else if (IsGuide || SkipsOffers || GuideBase.Running is [_, ..]) Guard.Run(declined); // else a lesson would wait in vain
        else if (IsWorthADeckPlace)
            NewCardToUsePanel.GetInstance().Open(null, NewHeroes, NewCardToUsePanel.NewHeroes, LeaveRewardScreens, OfferLevelUp);
        else OfferLevelUp();

        void OfferLevelUp()
        {
            if (Grant.CanLevelUp is [var hero, ..]) CardCanLvUpTipPanel.GetInstance().Refresh(hero, LeaveRewardScreens, declined);
            else Guard.Run(declined);
        }
    }

    /// <summary>A player who follows an offer does not come back to the screen that gave the reward.</summary>
    static void LeaveRewardScreens()
    {
        MissionPanel.Current?.CloseAtOnce();
        BCShopPanel.Current?.CloseAtOnce();
        ShopPanel.Current?.CloseAtOnce();
    }

    void LeaveOffersToMenu()
    {
        if (SummonGuide.IsRunning) return;
        int best = Grant.CanLevelUp.OrderByDescending(id => Data.herolist.Known(id).quality).FirstOrDefault();
        MainMenu.NoteSummoned(IsWorthADeckPlace ? NewHeroes : [], best);
    }

    /// <summary>A hero who was made of copies is first seen coming together.</summary>
    static void ShowNewHero(RewardProcess step, Action then)
    {
        var hero = Save.KnownCard(step.rewarddata.id).GetInfo();
        if (step.actiontype == RewardActionType.CompoundHero) PieceFullAniPanel.GetInstance().Refresh(hero, Present);
        else Present();

        void Present() => NewHeroPanel.GetInstance().Refresh(hero.id, then);
    }

    static void TellPayout(RewardProcess step, Action then)
    {
        string commander = Data.KnownCommander(step.rewarddata.id).GetUbbColorNameByQuality();
        string text = $"棋手{commander}可获取碎片已达上限\n多余碎片已转换为\n<img src='ui://Lib/coin'/>x{step.rewarddata.count}";
        Ui.AddNoticePanel(text, showno: false, then, noact: then);
    }

    static void OneByOne(Queue<RewardProcess> steps, Action<RewardProcess, Action> show, Action then)
    {
        if (steps.TryDequeue(out var step)) show(step, () => OneByOne(steps, show, then));
        else then();
    }
}
