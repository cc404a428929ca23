/*
 * Plays real battles through key presses, clicks and passing time, and checks which dialog is in
 * front, where the focus is and what the match has stored. Most battle tests begin with Prepare,
 * which starts a battle, gets past the first card offer and stops the clock; the rest either start
 * the battle by hand or need no more than the hub. The helpers of the base class act on one
 * running game, so the order of the steps within a test matters: each key goes to whatever the
 * step before it left in front.
 */
namespace Lampshore.Tests.Battle;

public sealed class BattleDialogTests : LiveBattleTest
{
    [Fact]
    public void ThePauseStopsTheGameAndAsksBeforeARankedMatchIsGivenUp()
    {
        // The ranked type is what brings up the question; the training battle in the next test is
        // left with the same keys and no question.
        Prepare(BattleType.BattleRank);
        Keys(Key.Escape);
        var pause = Assert.IsType<PausePanel>(Front);
        Keys(Key.Left, Key.Return);
        Assert.Equal("确定要退出吗？", FrontName);
        Keys(Key.Return);
        // Return on the question goes back to the very same pause panel, so the match is not given
        // up and time still stands. Closing that panel is what lets time run again.
        Assert.Same(pause, Front);
        Assert.True(TimeScale.IsPaused);

        Keys(Key.Escape);
        Assert.Same(Panel, Front);
        Assert.False(TimeScale.IsPaused);
    }

    [Fact]
    public void LeavingAnyOtherBattleLeadsToTheHub()
    {
        Prepare(BattleType.BattleTrain);
        Keys(Key.Escape, Key.Left, Key.Return);
        // Both conditions are needed: the hub may exist while the loading panel still covers it.
        Until(() => MainMenu.Current != null && LoadingPanel.Current == null);

        Assert.Null(Panel);
        Assert.False(TimeScale.IsPaused);
    }

    [Fact]
    public void ACardWaitsForTheEndOfThePause()
    {
        Prepare(BattleType.BattleRank);
        Keys(Key.Escape);
        // Counts the callbacks of all three cards, so the test can tell that each has had its turn
        // and not merely that one was shown.
        int shown = 0;
        BattleScreen.Current.ShowBlockingCard(Data.GetMagicCard(10504)!, Mine.chess, () => shown++);
        BattleScreen.Current.ShowRescue(new() { id = 10507 }, spent: false, Mine.chess, () => shown++);
        BattleScreen.Current.ShowRescue(new() { id = 10507 }, spent: true, Mine.chess, () => shown++);
        // Three seconds give a card the chance to push itself over the pause. The pause panel must
        // still be in front, and the cards come once it is closed.
        Pass(3);
        Assert.IsType<PausePanel>(Front);

        Keys(Key.Escape);
        Until(() => shown == 3, seconds: 20);
    }

    [Fact]
    public void ACardForOneFightIsUsedUpBeforeTheAdventuresResult()
    {
        // Prepare is not used here, so the clock is never stopped and the fight follows the ready
        // call as it would in play.
        StartBattle(BattleType.BattleChallenge);
        SkipOffer();
        Mine.hp = Mine.maxhp = 99;
        Mine.player.SetEquipList([new() { id = 10000, lv = 1 }]);
        GiveHeroes(2);
        Panel.ToReady();
        // The card's panel has to come first. While it is up the round's result must not exist
        // yet, and two seconds later the result is in front and the card is listed as used.
        Until(() => MagicCardDetailPanel.Current != null);
        Pass(.6f);
        Picture("spent-in-battle");
        Assert.Null(RoundOverPanel.Current);

        Assert.IsType<RoundOverPanel>(FrontAfter(2));
        Assert.Contains(10000, Save.levelplayerinfo.usedEquipList);
    }

    [Fact]
    public void TheTipPutsWaitingHeroesOnTheBoard()
    {
        Prepare(BattleType.BattleRank);
        GiveHeroes(1);
        // This hero is added as a hand card beside the one from GiveHeroes, so pressing ready
        // meets a hero who is still waiting and the tip opens instead of the fight.
        Mine.AddCard(new HandCard(Mine.player.cardlist[1]), index: 0);
        Choose(Panel.readybtng.gobj);
        Assert.IsType<BattleTipPanel>(Front);
        Keys(Key.Return);

        Assert.Same(Panel, Front);
        // One hero was on the board and one waited, so accepting the tip makes two. The focus
        // returns to the ready button, where a further press can start the fight.
        Assert.Equal(2, Mine.myherolist.Count);
        Assert.Same(Panel.readybtng.gobj, Focused);
    }

    [Theory]
    [InlineData("closed yes", Key.Return)]
    [InlineData("closed no", Key.Right, Key.Return)]
    [InlineData("closed", Key.Escape)]
    public void AQuestionRunsItsAnswerOnceAfterClosing(string expected, params Key[] keys)
    {
        OpenHub();
        List<string> ran = [];
        BattleTipPanel.GetInstance().Open(BattleTip.Confirm, null, () => ran.Add("yes"), () => ran.Add("no"), () => ran.Add("closed"));
        Keys(keys);
        // Waits until everything has come to rest, so a callback that ran late or twice would show
        // up in the joined text.
        Settle();
        Assert.Equal(expected, string.Join(' ', ran));
    }

    [Theory]
    [InlineData(BattleRulePanel.RankedRules, "ruleCom")]
    [InlineData(BattleRulePanel.AdventureRules, "n12")]
    public void FourPressesLeadThroughTheRules(int index, string page)
    {
        OpenHub();
        BattleRulePanel.GetInstance().Open(index);
        Keys(Key.Down, Key.Down, Key.Down);
        // Checking after the third press as well as the fourth pins the step size: a longer step
        // would reach the end too early, a shorter one would miss it.
        Assert.False(Front.gcom.Component(page).Scroll.IsAtEnd);
        Keys(Key.Down);
        Assert.True(Front.gcom.Component(page).Scroll.IsAtEnd);
    }

    [Fact]
    public void ATestBattleTakesThreeCardsOfTheCatalogueAndThenOffersToEmptyTheBag()
    {
        Prepare(BattleType.BattleTest);
        Choose(Panel.equipbtn);
        // Three pairs of a move and a Return pick three different cards, which the list must then
        // hold.
        Keys(Key.Down, Key.Return, Key.Right, Key.Return, Key.Down, Key.Return);
        Assert.Equal(3, Front.gcom.List("cardlist").ItemCount);
        Picture("catalogue");

        // Two further presses empty the bag, and both the shown list and the player's own list
        // have to agree on it.
        Keys(Key.Return, Key.Return);
        Assert.Equal(0, Front.gcom.List("cardlist").ItemCount);
        Assert.Empty(Mine.player.equipaddlist);
    }

    [Fact]
    public void TheBagShowsTheCardsAndGivesTheBarBack()
    {
        Prepare(BattleType.BattleRank);
        Assert.False(Panel.equipbtn.Grayed, "the starter card lies in the bag");
        Mine.player.TakeMagicCard(10507);
        Choose(Panel.equipbtn);
        Assert.Equal(2, Front.gcom.List("cardlist").ItemCount);
        // The click closes the bag. If it stayed open, the rule button of the bar below could not
        // be chosen in the next step.
        Click(Front.gcom.Child("cardlist"));
        Choose(Panel.gcom.Child("RuleBtn"));
        Assert.IsType<BattleRulePanel>(Front);
    }

    [Fact]
    public void EveryHerosSheetFitsAndLocksWhatItsStarsHaveNotReached()
    {
        Prepare(BattleType.BattleRank);
        var sheet = Panel.HeroDetial;
        // Flaws are gathered over the whole catalogue and reported together, so one run names
        // every hero whose sheet needs work.
        List<string> flaws = [];
        foreach (var info in Data.herolist)
        {
            // Two stars open the first star skill and leave the second locked. The remainder of
            // the id alternates personallv between heroes: 122 gets 0 and 231 gets 1.
            Mine.AddCard(new HandCard(info.id, herostar: 2, lv: 30, personallv: info.id % 2, personaluse: 1), checkupstar: false);
            var hero = Mine.myherolist.Single();
            Panel.ShowHeroDetial(hero);
            Assert.Equal(("open", "locked"), (StarLock(0), StarLock(1)));
            foreach (var box in new[] { "skillshow", "skillshow0", "skillshow1" }.Select(sheet.Component))
            {
                var text = box.Text("des");
                // A text fails if it is empty, shows a raw image tag or ends more than 4 below its
                // box. With a box height of 100, a text at 30 that is 80 high ends at 110, beyond
                // 104, and is noted.
                if (text.Text == "" || text.Text.Contains("<img") || text.Y + text.TextSize.Y > box.Height + 4)
                    flaws.Add($"{info.id} {box.Name}: {text.Text}");
            }
            if (info.id == 122) Assert.StartsWith("对3名随机敌方英雄", sheet.Component("skillshow").Text("des").Text);
            if (info.id is 122 or 231)
            {
                Pass(1);
                Picture($"sheet{info.id}");
            }
            // The hero must go before the next one comes, or Single would throw on a board of two.
            Mine.SellCard(hero);
        }
        Assert.True(flaws.Count == 0, string.Join('\n', flaws));

        string StarLock(int index) => sheet.Component($"skillshow{index}").Controller("c3").Page;
    }

    [Fact]
    public void AMonsterHasASheetToo()
    {
        Prepare(BattleType.BattleRank);
        GiveHeroes(1);
        Panel.ToReady();
        // The rival side is filled some time after the ready call, so its first entry cannot be
        // read at once.
        Until(() => Mine.rivalherolist.Count > 0);
        Panel.ShowHeroDetial(Mine.rivalherolist[0]);
        Pass(.3f);
        Picture("sheet-monster");
        Assert.Equal(Mine.rivalherolist[0].heroinfo.name, Panel.HeroDetial.Child("heroCard").Title);
    }

    [Fact]
    public void StandingsSlideFromTheLastOrderAndEndTheRoundOnce()
    {
        Prepare(BattleType.BattleRank);
        // The order before the changes is kept as the last one, because the report starts from it
        // and slides to the new order.
        Match.fieldlistlast = Match.GetRankByField();
        var first = Match.fieldlistlast[0];
        var fallen = Match.fieldlistlast[1];
        first.hp = 1;
        fallen.hp = 0;
        // The round of the defeat is set before FieldDead takes the player out of the match.
        fallen.deadround = 1;
        Match.FieldDead(fallen);
        int ended = 0;
        BattleScreen.Current.ShowRoundStatistics(() => ended++);

        var report = Assert.IsType<RoundReportPanel>(FrontAfter(.2f)).gcom;
        // At the start the leader is still in the first row, while the fallen player is already in
        // the fifth.
        Assert.Equal((first.player.playername, fallen.player.playername), (NameIn("n1"), NameIn("n5")));
        Pass(2.5f);
        Picture("standings");
        // With 1 hp the former leader is last of the four who live, hence the fourth row. The rows
        // must also have settled from top to bottom in their numbered order.
        Assert.Equal(first.player.playername, NameIn("n4"));
        Assert.Equal(["n1", "n2", "n3", "n4", "n5"], Enumerable.Range(1, 5).Select(n => $"n{n}").OrderBy(row => report.Child(row).Y));
        Pass(6);
        // Six more seconds are long enough for a second call of the callback to be noticed.
        Assert.Equal(1, ended);

        string NameIn(string row) => report.Text($"{row}.selfname").Text;
    }

    [Fact]
    public void TheOverviewShowsTheBoardAndItsLockedPlaces()
    {
        Prepare(BattleType.BattleRank);
        GiveHeroes(1);
        StatisticPanel.GetInstance().Show(true);

        var pages = Enumerable.Range(0, 3).Select(slot => Front.gcom.Component($"battleHero{slot}").Controller("state").Page);
        // The sequence is lazy, so the pages are read here, after the panel has been shown: one
        // hero, one free place and one that is not open yet.
        Assert.Equal(["hero", "empty", "locked"], pages);
    }

    /// <summary>
    /// The offer has to be gone before the tests send keys, since it would receive them. The clock
    /// is stopped last, so that time spent in a dialog does not move the match on.
    /// </summary>
    void Prepare(BattleType type)
    {
        StartBattle(type);
        SkipOffer();
        StopTheClock();
    }

    /// <summary>
    /// Lets the time pass first and then reads the front panel, so an assertion can name the delay
    /// and the expected dialog in one expression.
    /// </summary>
    GPanelBase FrontAfter(float seconds)
    {
        Pass(seconds);
        return Front;
    }
}
