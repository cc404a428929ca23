/*
 * Plays tower runs through their panels by keys, mouse and random input, then checks what was
 * paid, what was saved and which screen is in front. A test usually stages a run, opens the map,
 * chooses a node and lets the base class decide the fight; two tests install LiveBattleScreen
 * instead. Run, Account and Clock are shared state, so an expected sum has to be taken before the
 * step that pays it. Restart stands for closing and reopening the game, so whatever is asserted
 * after it must have been saved.
 */
namespace Lampshore.Tests.Tower;

public class TowerRunTests : TowerTest
{
    /// <summary>
    /// Indexes into Run.map that StageRun marks as passed, in walking order, to leave the boss at
    /// 17 as the next node. Seven nodes and the boss make eight per floor.
    /// </summary>
    static readonly int[] wayToTheBoss = [0, 2, 5, 7, 10, 12, 15];

    static int CoinsOf(IEnumerable<Reward> rewards) =>
        rewards.Where(reward => reward.type == RewardType.SilverCoin).Sum(reward => reward.count);

    /// <summary>
    /// Read from the live run, so take it before the boss fight: a win moves the run to another
    /// floor, and the end of a period resets it.
    /// </summary>
    static int BossAndChest => CoinsOf(Run.map[^1].GetReward()) + CoinsOf(Run.GetBcMapInfo()!.rewardList);

    [Fact]
    public void AWholeRunOfThreeFloorsIsPlayedByKeysAndPaysEachFightAndChestOnce()
    {
        OpenEntrance();
        Assert.Empty(Unreachable(Entrance));
        Choose(Entrance.bossChallengeBtn);
        Choose(Assert.IsType<BcDegreePanel>(Front).items[0]);
        PressOnUntil<BCRoundPanel>();
        Assert.Null(BcDegreePanel.Current);
        Assert.Empty(Unreachable(Map));

        // The expected sum is built up node by node, each time before the node is played, and
        // compared with the account only at the end.
        int due = Account.silvercoin, nodes = 0;
        // The cap of 30 stops a run that never ends. The counter does not rise once another panel
        // is in front, because && skips it, so it ends as the exact number of nodes played.
        while (Front is BCRoundPanel && nodes++ < 30)
        {
            // Of the open nodes this takes the one with the highest index. Nodes whose Round() is
            // null add nothing to the sum.
            var item = Map.rounds.FindLast(item => item.canchoose)!;
            if (item.roundsave.Round() != null) due += CoinsOf(item.roundsave.GetReward());
            if (item.roundsave.type == BCRoundType.BOSS) due += CoinsOf(Run.GetBcMapInfo()!.rewardList);
            if (nodes is 4 or 8 or 14) Picture($"floor-{nodes}");
            Choose(item.gcom);
            if (nodes == 14) Picture("node-14");
            while (FrontAfterFight() is not (BCRoundPanel or ChallengeEntrancePanel)) Keys(Key.Return);
        }

        // Three floors of eight nodes each.
        Assert.Equal(24, nodes);
        Assert.True(Run.Finish());
        Assert.Equal(due, Account.silvercoin);
        Assert.Equal($"{due}", TextOf(Entrance.gcom.Component("account"), "silvercointext"));
        Assert.InRange(Run.equipList.Count, 1, TowerRun.MostMagicCards);
        Assert.Equal("剩余次数 [color=gold]0/1[/color]", TextOf(Entrance.bossChallengeBtn, "count"));
        Choose(Entrance.bossChallengeBtn);
        Assert.Equal((4, "BackBtn"), (Assert.IsType<BCDeadTipPanel>(Front).type, Focused!.Name)); // not on what sells the membership
    }

    [Fact]
    public void TheMouseAloneClimbsTheTowerAndLeavesIt()
    {
        OpenHub();
        Click(MainMenu.Current.ButtonOf(MainMenu.Entries.Challenges));
        Settle();
        Click(Entrance.bossChallengeBtn);
        // FrontAfterFight wins a fight that is open and returns the front panel; on the map the
        // click goes to a node, elsewhere to whatever has the focus. The cap of 400 keeps a stuck
        // screen from looping forever.
        for (int left = 400; left > 0 && FrontAfterFight() != Entrance; left--)
            Click(Front == Map ? Map.rounds.FindLast(item => item.canchoose)!.gcom : Focused!);

        Assert.True(Run.Finish());
        Click(Entrance.shopBtn);
        Click(Assert.IsType<BCShopPanel>(Front).itemlist[1].gcom);
        Click(Focused!);
        Assert.True(BCShopPanel.Current.itemlist[1].Goods.IsSold);
        for (int left = 10; left > 0 && Entrance != null; left--)
        {
            // Uses a panel's own back button where it has one, and otherwise clicks what has the
            // focus, until the entrance itself is closed.
            Click(Front.control.backBtn ?? Focused!);
            Settle();
        }
        Assert.Null(Entrance);
    }

    [Fact]
    public void TheResetButtonOffersTheMembershipAndResetsOnceItIsBought()
    {
        // The first 0 is the difficulty, the second a passed node. With progress made, the
        // entrance shows the tip panel instead of going straight to the map.
        StageRun(0, 0);
        OpenEntrance();
        Choose(Entrance.bossChallengeBtn);
        var tip = Front;
        Choose(tip.gcom.Child("ResetBtn"));
        Assert.Equal("您当前还不是会员,是否成为会员获得重置权利?", FrontName);
        Keys(Key.Return);
        Assert.IsType<MonthCardPanel>(Front);
        Keys(Key.Return);
        Agree();
        Keys(Key.Return);
        // The purchase takes effect some frames after the key, so the test waits for the
        // membership before it goes back.
        Host.RunUntil(() => Save.IsVip());
        BackTo(tip);

        Keys(Key.Return, Key.Return);
        Assert.Same(tip, Front); // the focus has come back to the button by itself
        Keys(Key.Return);
        Agree();
        Assert.IsType<BcDegreePanel>(Front);
        BackTo(Entrance);
        Assert.Equal("剩余次数 [color=gold]1/2[/color]", TextOf(Entrance.bossChallengeBtn, "count"));
    }

    [Fact]
    public void ARealFightLeadsFromTheTeamChoiceThroughItsResultBackToTheMap()
    {
        // Replaces the base class's ResultsOnly, so the fight is really fought and nothing here
        // calls BossChallengeHandle until the result panel is open.
        BattleScreen.Current = new LiveBattleScreen();
        StageRun();
        OpenMap();
        ChooseNode(0);
        BeginFight();
        Choose(BattlePanel.Current.readybtn);
        Host.RunUntil(() => BCOverPanel.Current != null, 240);
        PressOnUntil<BCRoundPanel>();

        // The fight may be won or lost, so the test only asks that the node is no longer untouched
        // and that health was recorded for a full team.
        Assert.NotEqual(BCRoundSave.Untouched, Run.map[0].status);
        Assert.Equal(TowerRun.MostOnTeam, TowerRun.Team.teamhp.Count);
        Keys(Key.Escape);
        Assert.Same(Entrance, Front);
        Assert.Same(Entrance.bossChallengeBtn, Focused);
    }

    [Fact]
    public void LeavingAFightReturnsToTheMapWhereOnlyThatFightIsOpen()
    {
        BattleScreen.Current = new LiveBattleScreen();
        StageRun();
        OpenMap();
        ChooseNode(1);
        BeginFight();
        Keys(Key.Escape);
        Choose(Assert.IsType<PausePanel>(Front).gcom.Child("pauseScaler.exitBtn"));
        Host.RunUntil(() => Map != null && LoadingPanel.Current == null);

        Assert.IsType<BCRoundPanel>(Front);
        // Entering a fight commits the run to its node: after leaving, node 1 is open and its
        // neighbours are closed.
        Assert.Same(Map.rounds[1], Assert.Single(Map.rounds, item => item.canchoose));
        Keys(Key.Return);
        // The start button has the focus at once, without any hero being picked, because the team
        // was kept from the abandoned fight.
        Assert.Same(BCReadyPanel.Current.startbtn, Focused);
        Host.Step(20);
        Picture("team-full");
    }

    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public void RandomKeysNeverStrandARun(int seed)
    {
        // Return fills four of nine places, so the random walk still gets ahead; the fixed seeds
        // make a failure repeatable.
        Key[] keys = [Key.Return, Key.Return, Key.Return, Key.Return, Key.Down, Key.Up, Key.Left, Key.Right, Key.Escape];
        var random = new Random(seed);
        StageRun();
        OpenMap();
        for (int i = 0; i < 500 && !Run.Finish(); i++)
        {
            // Next(3) gives 0, 1 or 2, so about two fights in three are won, and both outcomes are
            // covered.
            if (IsFightOpen) BattleField.mine.BossChallengeHandle(iswin: random.Next(3) > 0);
            // Escape can lead out to the entrance; the map is reopened so that the remaining keys
            // go on playing the run.
            if (Map == null && Entrance != null) BCRoundPanel.GetInstance().Show(true);
            Host.Press(keys[random.Next(keys.Length)]);
            // About half of the presses are not followed by a wait, so some keys arrive while a
            // screen is still changing.
            if (random.Next(2) == 0) Host.RunUntil(() => IsFightOpen || UIControlG.NowShowControlUITV is { TakesKeys: true });
        }
        Assert.NotEmpty(TowerRun.Team.teamhp);
    }

    /// <summary>The steps: in the fight, won, on the result, and on each screen after it.</summary>
    [Theory]
    [InlineData(false, 0), InlineData(false, 1), InlineData(false, 2), InlineData(false, 3), InlineData(false, 4)]
    [InlineData(true, 0), InlineData(true, 1), InlineData(true, 2), InlineData(true, 3), InlineData(true, 4)]
    public void ClosingTheGameAtAnyStepLosesAndDoublesNothing(bool boss, int step)
    {
        StageRun(0, boss ? wayToTheBoss : []);
        // Node 17 is the boss. The sum is fixed before the fight, so a reward that is lost or paid
        // twice after the restart shows as a difference.
        int node = boss ? 17 : 0, due = Account.silvercoin + (boss ? BossAndChest : CoinsOf(Run.map[0].GetReward()));
        OpenMap();
        ChooseNode(node);
        BeginFight();
        // The plain BattleScreen takes the place of ResultsOnly, which opens the result panel, so
        // step 1 closes the game after the win but before its result.
        if (step == 1) BattleScreen.Current = new();
        if (step >= 1) BattleField.mine.BossChallengeHandle(iswin: true);
        if (step >= 3) Keys(Key.Return);
        if (step >= 3) Assert.IsType(boss ? typeof(BCChestPanel) : typeof(MagicCardSelectPanel), Front);
        if (step >= 4) Keys(Key.Return);

        Restart();
        // Puts ResultsOnly back, which step 1 had replaced.
        DecideFights();
        OpenMap();
        // At step 0 the fight was undecided, so it must be entered again. From step 1 on the win
        // is saved, and pressing OK alone has to lead through what is still owed.
        if (step == 0) ChooseNode(node);
        PressOnUntil<BCRoundPanel>();

        Assert.Equal(due, Account.silvercoin);
        Assert.Equal(boss ? 2 : 1, Run.level);
        Assert.Equal(boss ? 0 : 1, Run.equipList.Count);
        // After the boss the next floor starts with nodes 0 and 1 open; after node 0 the way goes
        // on to 2 or 3.
        Assert.Equal(boss ? [0, 1] : [2, 3], Map.rounds.Index().Where(stop => stop.Item.canchoose).Select(stop => stop.Index));
    }

    [Fact]
    public void APeriodThatEndsDuringTheBossFightStillPaysBossAndChest()
    {
        StageRun(0, wayToTheBoss);
        int due = Account.silvercoin + BossAndChest;
        OpenMap();
        ChooseNode(17);
        BeginFight();
        // The period runs out while the fight is open. PressOnUntil then wins it, so the win has
        // to be paid before the reset clears the run.
        Clock = Run.starttime + TowerRun.Period;
        PressOnUntil<NoticePanel>();

        Assert.Equal("挑战时间已到，已重置当前挑战进度", FrontName);
        Assert.Null(Map);
        PressOnUntil<ChallengeEntrancePanel>();
        Assert.Equal((due, 0, 1), (Account.silvercoin, Run.level, Account.firstbchandle));
        Choose(Entrance.bossChallengeBtn);
        Assert.IsType<BcDegreePanel>(Front);
    }

    [Fact]
    public void AResetGivesOnceWhatHasBeenWonAndNotYetGiven()
    {
        StageRun();
        int coins = Account.silvercoin;
        // Won, unlike Passed, means that the reward is still owed. Restarting before the reset
        // shows that the debt is read from the save.
        TowerRun.SetStatus(Run.map.First(node => node.type == BCRoundType.FIGHT), BCRoundSave.Won);
        Restart();

        int given = TowerRun.Reset().Rewards.Where(reward => reward.type == RewardType.SilverCoin).Sum(reward => reward.count);
        Assert.True(given > 0);
        Assert.Equal(coins + given, Account.silvercoin);
        // A second reset finds nothing owed, so the same win cannot be paid again.
        Assert.Empty(TowerRun.Reset().Rewards);
    }

    [Fact]
    public void APeriodThatEndsOverTheTeamChoiceClosesTheTowersScreens()
    {
        StageRun();
        OpenMap();
        ChooseNode(0);
        Clock = Run.starttime + TowerRun.Period;
        Host.Step();
        Keys(Key.Escape);

        Assert.Same(Entrance, Front);
        // A new period begins at 04:00 of the current day, not at the moment when its start is
        // noticed.
        Assert.Equal(Clock.Date.AddHours(4), Run.starttime);
        Assert.False(TowerRun.HasStart);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APeriodWithoutARunOrWithAFinishedOneEndsWithoutAWord(bool finished)
    {
        if (finished)
        {
            StageRun(0, 17);
            // Finish() depends on the level as well as on the nodes, so the level is set by hand
            // after the last node is marked as passed.
            Save.UpdateBcLevel(BossChallengeSave.FloorsPerDifficulty);
            Assert.True(Run.Finish());
        }
        OpenEntrance();
        var begun = Run.starttime;
        // A used reset is recorded first; only then does the 0 below prove that the period was
        // really renewed.
        Save.UpdateBcReset(1);
        Clock += TowerRun.Period;
        Host.Step();
        Assert.Same(Entrance, Front);
        Assert.Equal(0, Account.BcReset);
        Assert.Equal(begun + TowerRun.Period, Run.starttime);
    }

    [Fact]
    public void ALostFightKeepsBothSidesWoundsAndAWipeIsRevivedForDiamonds()
    {
        StageRun();
        // Adding the difference makes the balance exactly 20, whatever the staged save held.
        Save.AddDiamond(20 - Account.diamond);
        OpenMap();
        ChooseNode(1);
        int enemies = Front.gcom.List("rival").ItemCount;
        LoseFight();
        // LoseFight kills the first enemy, and the dead stay dead: the next team choice lists one
        // rival fewer.
        Assert.Equal(enemies - 1, Front.gcom.List("rival").ItemCount);
        Keys(Key.Return);
        Assert.Same(Map, Front);
        Assert.Equal([1], Map.rounds.Index().Where(stop => stop.Item.canchoose).Select(stop => stop.Index));

        ChooseNode(1);
        var fallen = BCReadyPanel.Current.itemlist[^1];
        Click(fallen.gcom);
        Assert.Contains($"{fallen.cardgroup.heroinfo.name}已在本次挑战阵亡", Toasts);
        Picture("team-after-loss");
        // BeginFight presses Return on what has the focus, so the focus must first leave the
        // fallen hero for one who can still fight.
        MoveTo(BCReadyPanel.Current.itemlist[0].gcom);
        LoseFight();
        Keys(Key.Return);
        // The first defeat led back to the map because others could still fight; after the second
        // nobody is left, and the revival is offered.
        Assert.Equal(0, Assert.IsType<BCDeadTipPanel>(Front).type);
        Keys(Key.Return);
        Agree();

        Assert.Same(Map, Front);
        Restart();
        // The revival cost 15 of the 20 diamonds, and the next would cost 30. Both values are read
        // after a restart.
        Assert.Equal((5, 30), (Account.diamond, Run.GetReviveDiamond()));
        Assert.All(TowerRun.Deck, card => Assert.Equal(100, TowerRun.HealthOf(card)));
    }

    /// <summary>
    /// The numbers are the resets counted and the tickets left afterwards. Each row starts with one
    /// ticket, so a ticket button leaves 0 and ResetBtn leaves 1.
    /// </summary>
    [Theory]
    [InlineData("ResetBtn", 1, 1)]
    [InlineData("TicketResetBtn", 0, 0)]
    [InlineData("TicketReviveBtn", 0, 0)]
    public void AWipedRunIsResetOrRevivedFromTheEntrance(string button, int resets, int tickets)
    {
        StageRun(1, 0);
        TowerRun.Deck.ForEach(card => Wound(card, 0));
        Save.AddChallengeTicket(1 - Account.challengeTicket);
        Account.monPassExpTime = Clock.AddDays(5);
        OpenEntrance();
        Choose(Entrance.bossChallengeBtn);
        Assert.Empty(Unreachable(Front));
        Choose(Front.gcom.Child(button));
        Keys(Key.Return);

        bool revives = button == "TicketReviveBtn";
        Assert.IsType(revives ? typeof(BCRoundPanel) : typeof(BcDegreePanel), Front);
        // Level 4 is the first floor of difficulty 1, since difficulty 0 has levels 1 to 3. After
        // a reset the level is 0 until a difficulty is chosen.
        Assert.Equal((resets, tickets, revives ? 4 : 0), (Account.BcReset, Account.challengeTicket, Run.level));
        Assert.False(TowerRun.Team.CheckLose());
    }

    [Fact]
    public void ATeamThatFellWithItsLastEnemyIsOfferedARevivalAfterARestartToo()
    {
        // The node counts as passed although the whole team is dead, so the revival must depend on
        // the team's health and not on a lost fight.
        StageRun(0, 0);
        TowerRun.Deck.ForEach(card => Wound(card, 0));
        Save.UpdateBcReset(1);
        OpenEntrance();
        Choose(Entrance.bossChallengeBtn);

        Assert.Equal(0, Assert.IsType<BCDeadTipPanel>(Front).type);
        Keys(Key.Escape);
        Assert.Same(Entrance, Front);
    }
}
