/*
 * Proves that each goal in the task tables can be advanced by playing, starting from the screen
 * its "go to" opens. The deeds table pairs a sequence of key presses with the task types it should
 * advance, and the first type serves as its key. Do opens the missions, follows the way of that
 * type, plays the deed and returns to the hub. A GoalWatch made beforehand then names the goals
 * that stood still, both at once and after a restart. The match goals need a ranked game and are
 * covered by MatchDeedTests, whose Counts complete the list.
 */
using Lampshore.Engine.Ui;
using Lampshore.Tests.Adventure;
using Lampshore.Tests.Ranked;
using static Lampshore.Game.TaskType;

namespace Lampshore.Tests.Tasks;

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

    /// <summary>
    /// Stocks the account so that no deed fails for lack of means, and does so before a test makes
    /// its GoalWatch, so the gifts do not count as progress. The fixed seed makes draws repeatable,
    /// and the chest given here is the one that OpenChest opens.
    /// </summary>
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

    /// <summary>
    /// One test case for each deed. Lookups by this first type use Single, so two deeds that begin
    /// with the same type would throw.
    /// </summary>
    public static TheoryData<TaskType> Ways => [.. deeds.Select(deed => deed.Counts[0])];

    static HeroSave Card => Save.GetCardSave(Starter)!;

    [Fact]
    public void Every_type_in_the_tables_has_its_deed()
    {
        var done = deeds.SelectMany(deed => deed.Counts).Concat(MatchDeedTests.Counts).Append(TodayLogin);
        // A type that is new in the tables fails here until a deed or the match claims it.
        // TodayLogin is added by hand, as no deed is played for it.
        Assert.Empty(GoalWatch.Goals.Select(goal => goal.Type).Except(done));
    }

    [Theory]
    [MemberData(nameof(Ways))]
    public void A_deed_counts_in_every_list_that_asks_for_it(TaskType way)
    {
        // The watch notes the sums in its constructor, so it has to exist before Do. Unmoved is
        // worked out anew at each reading, which lets the same watch judge the state after the
        // restart.
        var watch = new GoalWatch(deeds.Single(deed => deed.Counts[0] == way).Counts);
        Do(way);
        Assert.Empty(watch.Unmoved);
        Restart();
        Assert.Empty(watch.Unmoved);
    }

    [Fact]
    public void A_hero_that_advances_still_counts_towards_the_quality_that_it_leaves()
    {
        var blue = Save.cardsaves.Find(card => card.GetInfo().quality == Quality.Blue)!;
        Save.CardLevelToLevel(blue.ID, 1);
        var before = Collected();
        Save.UpdateHeroSaveId(blue, blue.GetInfo().GetAdvancedHeroInfo()!.id, 1);
        // The tables hold three such rows. Only the middle one gains a hero, and none loses the
        // one that moved up.
        Assert.Equal([before[0], before[1] + 1, before[2]], Collected());

        static List<int> Collected() =>
            [.. Data.achievementlist.Where(row => row.type == HaveQualityCard).Select(row => row.GetCondition())];
    }

    [Fact]
    public void An_afternoon_of_play_earns_every_kind_of_reward_and_the_badges_tell_of_each_until_it_is_taken()
    {
        // One level short of the first level reward, so the play and its rewards have to earn the
        // last level themselves.
        Account.accountlv = Data.GetLevelRewardInfo(1)!.level - 1;
        Array.ForEach([UpCard, HeroAdvance, ComposeRune, ComposeRune, MasterBuy, HeroGain, ChallengeLevelComplete], Do);
        // Draws on until the first tier of spent coins is reached, but ten times at most, so that
        // a cost that does not grow cannot hang the test.
        for (int draws = 0; draws < 10 && Account.coinCost < Save.coinCostSaves[0].costNum; draws++) Do(ChessPlayerDraw);
        HubEntry[] doors = [MainMenu.Entries.Missions, MainMenu.Entries.MasterTasks, MainMenu.Entries.Activities];
        Assert.All(doors, door => Assert.True(IsLit(door)));

        // A reward may finish a goal behind another door.
        for (int visits = 0; Array.Find(doors, IsLit) is { } door; visits++)
        {
            // Ten visits are allowed. Claims may light another door again, but a badge that
            // nothing puts out would otherwise loop forever.
            Assert.True(visits < 10, $"The badge of {door.Name} does not go out");
            Choose(MainMenu.Current.ButtonOf(door));
            var screen = Front;
            // The tabs are copied by ToList first, since the claims inside the loop may alter the
            // list of buttons.
            foreach (var tab in screen.control.buttons.Select(button => (UiComponent)button.gobj).ToList()) TakeAll(tab, screen);
            BackTo(MainMenu.Current);
        }

        // The rewards were taken, so after a restart with the clock a day back the badges must
        // stay dark and the states below must still read as claimed. A setback must not open a day
        // anew.
        Restart(() => Clock -= TimeSpan.FromDays(1));
        Assert.DoesNotContain(doors, door => door.Badge!());
        Assert.Equal([2, 2], Save.dailytaskprogress.rewardGainState[..2]);
        Assert.Equal((1, 1, 1), (Account.boxlist[0].state, Save.GetTaskStateByID(2)!.state, Account.signInIndex));
        Assert.Equal(1, Save.levelrewardsaves[0].State);
        Assert.Contains(Save.coinCostSaves, tier => tier.state == 1);
        Assert.Contains(Save.rewardcupsaves, cup => cup.state == 1);
        Assert.Contains(Save.diamondCostSaves, tier => tier.state == 1);
    }

    static bool IsLit(HubEntry entry) => MainMenu.Current.ButtonOf(entry).Controller("redPoint").IsOn;

    static void Give(RewardType type, int id, int count) => GameManager.ToGetReward([new(type, id, count)], false, false);

    /// <summary>By what is shown, not by the save.</summary>
    static bool IsClaimable(UiComponent cell) => cell.Name switch
    {
        "signInBtn" => ((UiComponent)cell.Parent!).Controller("button").Page == "sign",
        "button" or "Button" => IsDue((UiComponent)cell.Parent!),
        var name when name.StartsWith("vipReward") => false,
        var name when name.StartsWith("ActivBtn") => IsDue(cell),
        _ => cell.FindController("state") != null && IsDue(cell),
    };

    /// <summary>
    /// Rows without a state controller show theirs in c1. The page index is compared with the
    /// enum's number, so the pages must keep the order of ClaimState.
    /// </summary>
    static bool IsDue(UiComponent row) => (row.FindController("state") ?? row.Controller("c1")).Index == (int)ClaimState.Claimable;

    void Do(TaskType way)
    {
        // The way is followed from the missions, as a player would. The deeds rely on this and
        // often check first which panel it has led to.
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
        MoveTo(tab);
        while (true)
        {
            // Left leads from the tab into its list, and only then does NowShowControlUITV stand
            // for that list. It is read anew each round, because a claim may rebuild the page.
            Keys(Key.Left);
            var list = UIControlG.NowShowControlUITV;
            var due = list.buttons.Concat(list.upControl?.buttons ?? []).Select(button => button.gobj)
                .OfType<UiComponent>().FirstOrDefault(IsClaimable);
            // The badge must be lit exactly while something is due. The title is in both tuples
            // only to name the tab when this fails.
            Assert.Equal((tab.Title, due != null), (tab.Title, tab.Controller("redPoint").IsOn));
            if (due != null)
            {
                Choose(due);
                BackTo(screen);
            }
            // Escape puts the focus back on the tab, where the next round's Left has to start.
            if (!screen.control.IsLive) Keys(Key.Escape); // some claims leave the focus on the tab
            // Leaving only here means that the badge has also been checked once with nothing left
            // to claim.
            if (due == null) return;
        }
    }

    void OpenStarter() => Choose(Assert.IsType<CardMenuPanel>(Front).FindCardsItemSameID(Card.ID)!.gcom);

    void LevelUpHero()
    {
        // Gives just the copies that the price names, while the coins come from the constructor.
        Give(RewardType.Card, Starter, LevelPrice.Of(Card, 12).Copies);
        OpenStarter();
        Choose(Assert.IsType<CardDetailPanel>(Front).levelUpButton);
        Keys(Key.Right, Key.Return);
    }

    void AdvanceHero()
    {
        var treasure = Data.GetPersonalEquipById(Starter)!;
        // The two lists run in parallel, one amount for each material. They are given now for the
        // treasure that ComposeBtn makes at the end.
        foreach (var (material, count) in treasure.compose.Zip(treasure.GetMaterialCount())) Give(RewardType.Material, material, count);
        Save.CardLevelToLevel(Starter, 13);
        OpenStarter();
        for (int quality = 0; quality < 2; quality++)
        {
            // Asked anew in each round, since the first advance changes the hero and with it the
            // pieces that he lacks.
            CardGrowth.MissingPieces(Card).ForEach(piece => Give(RewardType.Material, piece.compose, piece.composeCount));
            Press("UpBtn");
            Keys(Key.Return, Key.Return, Key.Return);
            Agree();
            PressOnUntil<CardDetailPanel>();
        }
        Keys(Key.Escape, Key.Down, Key.Down, Key.Down);
        Press("ComposeBtn");
    }

    void AwakenLastNode()
    {
        int last = Card.awakenLvs.Count - 1;
        var node = CardGrowth.Node(Card.GetInfo(), last);
        // The hero's id is his quality times 1000 plus the starter's number, so a quality of 3
        // gives 3101. A node that asks for level 0 still gets level 1.
        Save.UpdateHeroSaveId(Card, (int)node.quality * 1000 + Starter, Math.Max(1, node.lv));
        // The earlier nodes are set directly, so with five nodes 0 to 3 are done and only the last
        // is left to awaken by keys.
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
        // Steps down to the wanted kind, but no more often than there are kinds, so a missing one
        // cannot cause an endless walk.
        for (int left = hall.seltypelist.Count; left > 0 && hall.nowtype != CallHeroSelType.NORMALDIA; left--) Keys(Key.Down);
        Keys(Key.Left);
        for (int summons = 0; summons < 3; summons++)
        {
            Choose(hall.PageOf(hall.nowtype)!.gcom.Child("tenbtn"));
            Agree();
            BackTo(hall);
        }
    }

    void MakeAndBreakRunes()
    {
        Press("runegroup3");
        Press("n257.n3#1");
        // Composing comes before resolving, so there is a rune to break. The second one made lets
        // a rune remain.
        foreach (string button in (string[])["ComposeBtn", "ComposeBtn", "ResolveBtn"])
        {
            Press(button);
            if (button == "ResolveBtn") Keys(Key.Left);
            PressOnUntil<RuneDetailPanel>();
        }
    }

    void DrawRune()
    {
        // The last character of the name is cut off, so any of the similarly named buttons may
        // hold the focus.
        Assert.Equal(("RuneDrawPanel", "NewCoinBtn"), (FrontName, Focused!.Name[..^1]));
        Keys(Key.Return);
        Agree();
        Settle();
    }

    void TakeFreeGoods()
    {
        Choose(Assert.IsType<ShopPanel>(Front).fixedItemList[0]);
        Keys(Key.Return);
    }

    void BuyCommander()
    {
        Keys(Key.Down, Key.Left, Key.Return);
        Agree();
    }

    void DrawPieces()
    {
        Assert.IsType<ChessPlayerDrawPanel>(Front);
        Keys(Key.Return);
        Agree();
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
        // The sweep takes a while, so wait for its panel to go instead of for a fixed time.
        Host.RunUntil(() => StartCleanPanel.Current == null);
    }

    void RunErrand()
    {
        var board = Assert.IsType<SendPanel>(Front);
        var slip = board.iconlist[0];
        Choose(slip.gcom);
        Keys(Key.Return);
        PressOnUntil<SendPanel>();
        // Jumps ahead by exactly the time left. The second that follows lets the board see that
        // the errand is over, and the last Return collects it.
        Clock += slip.save.TimeLeft();
        Host.Run(1);
        Keys(Key.Return);
    }

    void OpenChest()
    {
        BackTo(MainMenu.Current); // a first chest brings the offer of a membership
        Keys(Key.Return, Key.Return);
        BackTo(MainMenu.Current);
        // The chest needs time after it was started, and moving the clock spares the wait. The
        // reward panel below proves that nine hours are enough.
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
        // The list is built anew for each check. The loop ends when its first task is no longer
        // claimable, so it counts on claimable ones standing first.
        while (TaskLine.Daily()[0].State == ClaimState.Claimable)
        {
            Keys(Key.Return);
            BackTo(MissionPanel.Current);
        }
    }
}

public sealed class MatchDeedTests : RankedTest
{
    /// <summary>
    /// Public because DeedTests adds these types to its own when it checks that none is missing.
    /// </summary>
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
        // Made after the deck is filled, so that only the match itself can move the goals.
        var watch = new GoalWatch(Counts);
        EnterMatch();
        AwaitOffer();
        // With 99 health against 1 for each rival the match is won soon, and the goals for victory
        // and top two are met.
        Mine.hp = 99;
        Mine.coin += 10;
        foreach (var rival in Match.fieldlist.Where(field => field != Mine)) rival.hp = 1;
        Choose(BattleChooseCardPanel.Current.callbtn);
        // Nine copies of each of three cards, 27 in all, are added with the star check on, to
        // serve the goals for two and three stars.
        foreach (var card in Mine.player.cardlist.Take(3).SelectMany(card => Enumerable.Repeat(card, 9)))
            Mine.AddCard(new HandCard(card), checkupstar: true);
        while (BattleResultPanel.Current == null)
        {
            // A limit on real time, so that a match that gets stuck fails with a message instead
            // of hanging.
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
        // Zip stops at the shorter list: with 8 slots and 5 warriors, 5 slots are filled and the
        // others keep their cards.
        foreach (var (slot, card) in Save.CardPageIndex(Account.DeckId).Zip(warriors))
        {
            Save.CardLevelToLevel(card.ID, 1);
            Save.UpdateCardGroupInfo(card.ID, Account.DeckId, slot.Index);
        }
    }
}
