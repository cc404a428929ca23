using Lampshore.Engine.Ui;
using Lampshore.Tests.Ranked;
using static Lampshore.Game.TaskType;

namespace Lampshore.Game.Tests;

/// <summary>What tasks ask for is done by keys, on the screen that their "go to" leads to.</summary>
public sealed class DeedTests : AdventureTest
{
    const int Starter = 101;

    /// <summary>The first type of each gives the way.</summary>
    static readonly (Action<DeedTests> Do, TaskType[] Counts)[] deeds =
    [
        (player => player.LevelUpHero(), [UpCard, CoinCost]),
        (player => player.AdvanceHero(), [HeroAdvance, AdvanceEquipCompose, HaveQualityCard, PersonalEquipCompose]),
        (player => player.AwakenLastNode(), [AwakeCount, AllAwakeHeroCount]),
        (player => player.SummonTen(), [HeroGain, HaveVocationCard, CardQualityOver]),
        (player => player.MakeAndBreakRunes(), [ComposeRune, RuneComposeLevelOver, HaveRune, RuneTypeGain, RuneDecompose]),
        (player => player.DrawRune(), [RuneDrawCrystal]),
        (player => player.TakeFreeGoods(), [MasterBuy]),
        (player => player.BuyCommander(), [HaveChessPlayer]),
        (player => player.DrawPieces(), [ChessPlayerDraw]),
        (player => player.ClearStage(), [ChallengeLevelComplete, ChanllgePoints, ChallengeChapter]),
        (player => player.Sweep(), [CleanCount]),
        (player => player.RunErrand(), [StartSendCount, FinishSendCount]),
        (player => player.OpenChest(), [OpenBoxDiamondSpeedUp, OpenBox, BoxOpen]),
        (player => player.Host.Run(61), [OnlineTime]),
        (player => player.ClaimDailyTasks(), [CompleteAll]),
    ];

    public DeedTests()
    {
        Veteran(stages: 19, stars: 3);
        Save.UpdateGuideFinish();
        Give(RewardType.Coin, 0, 200_000);
        Give(RewardType.Diamond, 0, 2000);
        Give(RewardType.Crystal, 0, 1000);
        Give(RewardType.RunePiece, 0, 5000);
        Save.GetBox(BoxType.SilverBox);
        Rng.Seed(1);
        OpenHub();
    }

    public static TheoryData<TaskType> Ways => [.. deeds.Select(deed => deed.Counts[0])];

    static HeroSave Card => Save.GetCardSave(Starter)!;

    [Fact]
    public void Every_type_in_the_tables_has_its_deed()
    {
        var done = deeds.SelectMany(deed => deed.Counts).Concat(MatchDeedTests.Counts).Append(TodayLogin);
        Assert.Empty(GoalWatch.Goals.Select(goal => goal.Type).Except(done));
    }

    [Theory]
    [MemberData(nameof(Ways))]
    public void A_deed_counts_in_every_list_that_asks_for_it(TaskType way)
    {
        var watch = new GoalWatch(deeds.Single(deed => deed.Counts[0] == way).Counts);
        Do(way);
        Assert.Empty(watch.Unmoved);
        Restart();
        Assert.Empty(watch.Unmoved);
    }

    [Fact]
    public void An_afternoon_of_play_earns_every_kind_of_reward_and_the_badges_tell_of_each_until_it_is_taken()
    {
        foreach (var way in (TaskType[])[UpCard, HeroAdvance, ComposeRune, ComposeRune, MasterBuy, HeroGain, ChallengeLevelComplete])
            Do(way);
        Assert.True(IsLit(MainMenu.Entries.Missions));
        ClaimDailyTasks();
        var missions = MissionPanel.Current;
        Press("dailyCom.ActivBtn0");
        BackTo(missions);
        Press("dailyCom.ActivBtn1");
        BackTo(missions);
        Keys(Key.Escape);

        foreach (var tab in Enum.GetValues<MissionShowType>().Skip(1))
        {
            MoveTo(missions.control.buttons[(int)tab].gobj);
            TakeAll((UiComponent)Focused!, missions);
        }
        BackTo(MainMenu.Current);
        Assert.False(IsLit(MainMenu.Entries.Missions));

        Assert.True(IsLit(MainMenu.Entries.MasterTasks));
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.MasterTasks));
        TakeAll(TaskGatherPanel.Current.GetButtonCom(TaskGatherPanelType.Master), TaskGatherPanel.Current);
        BackTo(MainMenu.Current);
        Assert.False(IsLit(MainMenu.Entries.MasterTasks));

        Assert.True(IsLit(MainMenu.Entries.Activities));
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Activities));
        Settle();
        var market = ActivityPanel.Current;
        foreach (var tab in (ActivityPanelType[])[ActivityPanelType.CoinCost, ActivityPanelType.DiamondCost])
        {
            MoveTo(market.GetButtonCom(tab)!);
            TakeAll((UiComponent)Focused!, market);
        }

        Restart(() => Clock -= TimeSpan.FromDays(1));
        Assert.False(RedPointState.GetAllAchievementState() || RedPointState.GetMasterState() || RedPointState.GetDiamondCostState());
        Assert.Equal([2, 2, 0, 0, 0], Save.dailytaskprogress.rewardGainState);
        Assert.Contains(Save.boxtasksave, task => task.State == 1);
        Assert.Contains(Save.rewardcupsaves, cup => cup.state == 1);
        Assert.Contains(Save.diamondCostSaves, tier => tier.state == 1);
    }

    static bool IsLit(HubEntry entry) => MainMenu.Current.ButtonOf(entry).Controller("redPoint").IsOn;

    static void Give(RewardType type, int id, int count) => GameManager.ToGetReward([new(type, id, count)], false, false);

    void Do(TaskType way)
    {
        MissionPanel.GetInstance().Show(true);
        Settle();
        TaskWay.GetTaskWayAction(way, []);
        deeds.Single(deed => deed.Counts[0] == way).Do(this);
        BackTo(MainMenu.Current);
    }

    void Press(string child) => Choose(Front.gcom.Child(child));

    /// <summary>Claims whatever the page shows as claimable. The tab's badge has to agree at every step.</summary>
    void TakeAll(UiComponent tab, GPanelBase screen)
    {
        while (true)
        {
            Keys(Key.Left);
            var due = UIControlG.NowShowControlUITV.buttons.Select(button => button.gobj).LastOrDefault(IsClaimable);
            Assert.Equal(due != null, tab.Controller("redPoint").IsOn);
            if (due != null)
            {
                Choose(due);
                BackTo(screen);
            }
            Keys(Key.Escape);
            if (due == null) return;
        }

        static bool IsClaimable(UiObject cell) => cell.Name.Equals("button", StringComparison.OrdinalIgnoreCase)
            ? IsDue((UiComponent)cell.Parent!)
            : cell is UiComponent card && card.FindController("state") != null && IsDue(card);

        static bool IsDue(UiComponent row) => (row.FindController("state") ?? row.Controller("c1")).Index == (int)ClaimState.Claimable;
    }

    void OpenStarter() => Choose(Assert.IsType<CardMenuPanel>(Front).FindCardsItemSameID(Card.ID)!.gcom);

    void LevelUpHero()
    {
        Give(RewardType.Card, Starter, LevelPrice.Of(Card, 12).Copies);
        OpenStarter();
        Choose(Assert.IsType<CardDetailPanel>(Front).levelUpButton);
        Keys(Key.Return);
    }

    void AdvanceHero()
    {
        var treasure = Data.GetPersonalEquipById(Starter)!;
        foreach (var (material, count) in treasure.compose.Zip(treasure.GetMaterialCount())) Give(RewardType.Material, material, count);
        Save.CardLevelToLevel(Starter, 13);
        OpenStarter();
        for (int quality = 0; quality < 2; quality++)
        {
            CardGrowth.MissingPieces(Card).ForEach(piece => Give(RewardType.Material, piece.compose, piece.composeCount));
            Press("UpBtn");
            Keys(Key.Return, Key.Return);
            PressOnUntil<CardDetailPanel>();
        }
        Keys(Key.Escape, Key.Down, Key.Down, Key.Down);
        Press("ComposeBtn");
    }

    void AwakenLastNode()
    {
        int last = Card.awakenLvs.Count - 1;
        var node = CardGrowth.Node(Card.GetInfo(), last);
        Save.UpdateHeroSaveId(Card, (int)node.quality * 1000 + Starter, Math.Max(1, node.lv));
        for (int index = 0; index < last; index++) Card.awakenLvs[index] = 1;
        node.cost.ForEach(cost => Give(RewardType.Material, cost.id, cost.count));
        CardMenuPanel.OpenOnHero(Card.ID);
        Keys(Key.Down, Key.Down);
        Choose(CardDetailPanel.Current.Awakelist[last].gcom);
        Keys(Key.Return);
    }

    void SummonTen()
    {
        var hall = Assert.IsType<CallHeroPanel>(Front);
        for (int left = hall.seltypelist.Count; left > 0 && hall.nowtype != CallHeroSelType.NORMALDIA; left--) Keys(Key.Down);
        Keys(Key.Left);
        for (int summons = 0; summons < 3; summons++)
        {
            Choose(hall.PageOf(hall.nowtype)!.gcom.Child("tenbtn"));
            Keys(Key.Return);
            BackTo(hall);
        }
    }

    void MakeAndBreakRunes()
    {
        Press("runegroup3");
        Press("n257.n3#1");
        foreach (string button in (string[])["ComposeBtn", "ComposeBtn", "ResolveBtn"])
        {
            Press(button);
            PressOnUntil<RuneDetailPanel>();
        }
    }

    void DrawRune()
    {
        Assert.Equal(("RuneDrawPanel", "NewCoinBtn"), (FrontName, Focused!.Name[..^1]));
        Keys(Key.Return);
    }

    void TakeFreeGoods()
    {
        Choose(Assert.IsType<ShopPanel>(Front).fixedItemList[0]);
        Keys(Key.Return);
    }

    void BuyCommander() => Keys(Key.Down, Key.Left, Key.Return, Key.Return);

    void DrawPieces()
    {
        Assert.IsType<ChessPlayerDrawPanel>(Front);
        Keys(Key.Return);
    }

    void ClearStage()
    {
        Keys(Key.Return);
        StartFromDetail();
        PressOnUntil<BattleWinPanel>();
        Press("btnOk");
        PressOnUntil<MapScenePanel>();
    }

    void Sweep()
    {
        Save.AddSticket(1);
        Keys(Key.Return, Key.Right, Key.Return, Key.Return);
        Host.RunUntil(() => StartCleanPanel.Current == null);
    }

    void RunErrand()
    {
        var board = Assert.IsType<SendPanel>(Front);
        var slip = board.iconlist[0];
        Choose(slip.gcom);
        Keys(Key.Return);
        PressOnUntil<SendPanel>();
        Clock += slip.save.TimeLeft();
        Host.Run(1);
        Keys(Key.Return);
    }

    void OpenChest()
    {
        Assert.Equal("MainMenu box0", $"{FrontName} {Focused!.Name}");
        Keys(Key.Return, Key.Return);
        BackTo(MainMenu.Current);
        Clock += TimeSpan.FromHours(9);
        Host.Run(1);
        Keys(Key.Return);
        Assert.IsType<RewardPubPanel>(Front);
    }

    void ClaimDailyTasks()
    {
        BackTo(MainMenu.Current);
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Missions));
        Settle();
        Keys(Key.Left);
        while (TaskLine.Daily()[0].State == ClaimState.Claimable)
        {
            Keys(Key.Return);
            BackTo(MissionPanel.Current);
        }
    }
}

public sealed class MatchDeedTests : RankedTest
{
    public static readonly TaskType[] Counts =
    [
        MatchFight, MatchVictory, MatchTopTwo, GetBox, MatchComposeTowStar, MatchComposeThreeStar, HeroLevelUpStar, MatchDrawCard,
        MatchFightWithCard, VocationSquad, LevelUp,
    ];

    [Fact]
    public void A_won_match_counts_in_every_list_that_asks_for_it()
    {
        Rng.Seed(1);
        StandAt(rank: 1, score: 99);
        FillDeckWithWarriors();
        OpenHub();
        var watch = new GoalWatch(Counts);
        EnterMatch();
        AwaitOffer();
        Mine.hp = 99;
        Mine.coin += 10;
        foreach (var rival in Match.fieldlist.Where(field => field != Mine)) rival.hp = 1;
        Choose(BattleChooseCardPanel.Current.callbtn);
        foreach (var card in Mine.player.cardlist.Take(3).SelectMany(card => Enumerable.Repeat(card, 9)))
            Mine.AddCard(new HandCard(card), checkupstar: true);
        while (BattleResultPanel.Current == null)
        {
            Assert.True(Time.Real < 3600, "The match does not end");
            PlayOn();
            AwaitKeys();
        }
        ConfirmUntil<BattleReadyPanel>();
        Restart();
        Assert.Empty(watch.Unmoved);
    }

    static void FillDeckWithWarriors()
    {
        var warriors = Save.cardsaves.FindAll(card => card.GetInfo().vocation == VocationType.WARRIOR);
        foreach (var (slot, card) in Save.CardPageIndex(Account.DeckId).Zip(warriors))
        {
            Save.CardLevelToLevel(card.ID, 1);
            Save.UpdateCardGroupInfo(card.ID, Account.DeckId, slot.Index);
        }
    }
}
