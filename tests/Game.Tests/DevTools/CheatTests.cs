/*
 * Tries the buttons of the hub's test panel, which give goods, cards and chests, move levels,
 * ranks and time, and start battles or summons. Most tests open the panel with OpenCheats and pass
 * a table of commands to Run, which presses each button and compares a measured number before and
 * after. The commands of a table work on the same save, so a later one relies on what the earlier
 * ones left. Where storing matters, AssertStored ends the test by comparing the save in memory
 * with the file.
 */
using Lampshore.Tests.Save;

namespace Lampshore.Tests.DevTools;

public class CheatTests : DevToolsTest
{
    /// <summary>Pressing the button moves what is measured by so much.</summary>
    sealed record Command(string Button, Func<int> Measure, int Change);

    static List<HeroSave> Cards(Quality quality) => Save.cardsaves.FindAll(card => Data.GetHeroInfo(card.ID)!.quality == quality);

    /// <summary>
    /// With BoxType.Null this counts the free slots, so filling them shows as a negative change.
    /// </summary>
    static int Chests(BoxType type) => Save.boxsave.Count(slot => slot.type == type);

    /// <summary>
    /// The expected changes are worked out when the caller builds the table, but the measuring is
    /// done just before and after each press. BackTo closes whatever a button has opened, since
    /// Press looks for the next button on the front screen.
    /// </summary>
    void Run(params Command[] commands)
    {
        foreach (var (button, measure, change) in commands)
        {
            int before = measure();
            Press(button);
            Assert.Equal((button, change), (button, measure() - before));
            BackTo(Cheats);
        }
    }

    /// <summary>Master tasks and achievements are left out: they count some of their progress anew whenever they are looked at.</summary>
    void AssertStored() => Assert.All(
        SaveDump.OfMemory().Except(SaveDump.OfFile(Path.Join(Host.UserFolder, "kobr", "savedata.db"))),
        line => Assert.Matches("^(Task|Achievement):", line));

    [Fact]
    public void GoodsAreGivenAndStored()
    {
        OpenCheats();
        Save.UsePower(Account.power - 5);
        // Experience is measured as the sum of all levels passed plus the current remainder, so a
        // level gained on the way does not look like a loss. At level 3 with 20 points it is the
        // first two rows plus 20.
        Run(new("getCionAndDiamonBtn", () => Account.coin + Account.diamond, 5_055_000),
            new("newcoin", () => Account.crystal, 1000),
            new("runepiece", () => Account.runepiece, 100_000),
            new("silverCoin", () => Account.silvercoin, 100_000),
            new("magic", () => Account.MagicDrug, 1),
            new("rage", () => Account.RageDrug, 1),
            new("GetExp", () => (int)Account._Exp + Data.explist.Take(Account.accountlv - 1).Sum(row => row.exp), 50),
            new("buySticket", () => Account.Sticket, 500),
            new("callticket", () => Account.coinCall1 + Account.coinCall10 + Account.diaCall1 + Account.diaCall10, 4));
        // Brought back to 5, whatever the first table left, so that filling up gives the maximum
        // less 5. Buying then goes 120 above the maximum, and the second fullPower must neither
        // add to that nor cut it.
        Save.UsePower(Account.power - 5);
        Run(new("fullPower", () => Account.power, Data.CurrentMaxPower() - 5),
            new("buypower", () => Account.power, 120),
            new("fullPower", () => Account.power, 0),
            new("material", () => Save.materialSaveList.Count(material => material.count is >= 50 and < 110), Data.materiallist.Count));
        Assert.Equal("1", Cheats.gcom.Child("buypower").Title);
        // The price is read before the press, so it is the one for this second purchase and not
        // for the next.
        Run(new Command("buypower", () => Account.diamond, -GameManager.BuyPowerCostDiamond()));
        AssertStored();
    }

    [Theory]
    [InlineData(Quality.Green, null, "green")]
    [InlineData(Quality.Blue, "getAllBlueHeroBtn", "blue")]
    [InlineData(Quality.Purple, "getAllPurpleHeroBtn", "purple")]
    [InlineData(Quality.Orange, "getAllOrangeHeroBtn", "orange")]
    public void CardsOfOneQualityAreGivenAndRaised(Quality quality, string? give, string colour)
    {
        OpenCheats();
        Save.updateRankDetail(); // stores the staged name
        // Green has no button that gives its cards, so that case works with those already in the
        // save.
        if (give != null) Press(give);
        if (give != null) Assert.All(Cards(quality), card => Assert.True(card is { Level: > 0, Count: > 50 }));
        // The first measure sums the levels of all cards, so it would also show a card of another
        // quality being raised. With 8 cards of the quality the changes are 8, then 80.
        int count = Cards(quality).Count;
        Run(new(colour + "Btn", () => Save.cardsaves.Sum(card => card.Level), count),
            new(colour + "10Btn", () => Cards(quality).Sum(card => card.Level), 10 * count));

        // The order matters. The largest int, typed with blanks around it, must stop at the
        // highest level and not overflow; "abc" changes nothing, so the level is still the
        // highest; -100 stops at 1.
        foreach (var (typed, level) in new[] { (" 2147483647 ", Config.MaxCardLevel), ("abc", Config.MaxCardLevel), ("-100", 1) })
        {
            Cheats.gcom.Input("n169.title").Text = typed;
            Press(colour + "10Btn");
            Assert.All(Cards(quality), card => Assert.Equal(level, card.Level));
        }
        Assert.Contains("请检查是否输入正确的数字", Toasts);
        AssertStored();
    }

    [Fact]
    public void ChestsAreGivenUnlockedAndOpened()
    {
        OpenCheats();
        // The two given chests become ready, and filling takes the two slots still free. The gold
        // chest then finds no room, hence the 0.
        Run(new("getOneWoodBoxBtn", () => Chests(BoxType.WoodBox), 1),
            new("getOneSilverBoxBtn", () => Chests(BoxType.SilverBox), 1),
            new("boxCanOpenBtn", () => Save.boxsave.Count(slot => slot.IsReady), 2),
            new("fillInBoxFenceBtn", () => Chests(BoxType.Null), -2),
            new("getOneGoldBoxBtn", () => Chests(BoxType.GoldBox), 0));
        // Empties the slots for the three chests below. List.ForEach throws if the list gains or
        // loses items meanwhile, so this relies on slots being reset in place.
        Save.boxsave.ForEach(slot => Save.FinishBox(slot.ID));
        Run(new("getOneGoldBoxBtn", () => Chests(BoxType.GoldBox), 1),
            new("getOneDiamonBoxBtn", () => Chests(BoxType.DiamondBox), 1),
            new("getOneSuperBoxBtn", () => Chests(BoxType.SuperBox), 1));

        foreach (string button in (string[])["getOneLuckyBoxBtn", "getOneKingBoxBtn", "getOneLegendBoxBtn"])
        {
            // Kept as text, because a reference to the list would be compared with itself.
            string cards = Json.Write(Save.cardsaves);
            Press(button);
            Assert.IsType<OpenBoxPanel>(Front);
            Assert.NotEqual(cards, Json.Write(Save.cardsaves));
            BackTo(Cheats);
        }
    }

    [Fact]
    public void LevelsAndTheLadderMoveWithinTheirBounds()
    {
        OpenCheats();
        int owned = Save.chessplayersave.Count(commander => commander.state != 0);
        // Going down is tried at the lowest rank first and changes nothing. A later step down
        // leaves highestRank where it was, so the gap grows by 1. At a score of 99 the next 10
        // points carry over into a new rank.
        Run(new("accountLvUpOneBtn", () => Account.accountlv, 1),
            new("accountLvUpFiveBtn", () => Account.accountlv, 5),
            new("chessplayerup", CommanderLevels, owned),
            new("chessplayerdown", CommanderLevels, -owned),
            new("chessplayerdown", CommanderLevels, 0),
            new("rankDownOneLiitleDanBtn", () => Account.rank, 0),
            new("RankRandomAdd", () => Account.score, 10),
            new("RankRandomSub", () => Account.score, -10),
            new("rankUpOneLiitleDanBtn", () => Account.rank, 1),
            new("rankUpOneBigDanBtn", () => Account.highestRank, 5),
            new("rankDownOneLiitleDanBtn", () => Account.highestRank - Account.rank, 1),
            new("rankSocreBe99Btn", () => Account.score, 99),
            new("RankRandomAdd", () => Account.rank, 1));
        // Two ranks and one level short of the top, so the steps of five are cut to 2 and 1, and a
        // further level-up gives 0.
        Account.rank = Data.ranklist.Count - 2;
        Account.accountlv = Data.explist[^1].level - 1;
        Run(new("rankUpOneBigDanBtn", () => Account.rank, 2),
            new("accountLvUpFiveBtn", () => Account.accountlv, 1),
            new("accountLvUpOneBtn", () => Account.accountlv, 0));
        AssertStored();

        static int CommanderLevels() => Save.chessplayersave.Sum(commander => commander.lv);
    }

    [Fact]
    public void TimeAndTasksMoveOn()
    {
        OpenCheats();
        // HoursUnlocking reads slot 0, so the chest has to land there. Its clock starts now to
        // make the elapsed time begin at 0.
        Save.UpdateBoxStartTime(TimeUtil.GetNowTime(), Save.boxsave[Save.GetBox(BoxType.SuperBox)].ID);
        Run(new("NextHourBtn", HoursUnlocking, 1), new("NextDayBtn", HoursUnlocking, 24));
        Press("refreshDailyTaskBtn");
        // The first refresh sets the baseline that the second one has to restore.
        double fresh = Progress();
        Press("AllTask");
        Assert.NotEqual(fresh, Progress());
        Press("refreshDailyTaskBtn");
        Assert.Equal(fresh, Progress());

        static double Progress() => Save.dailytasksaves.Sum(task => task.progress);

        // Whole hours, so the few seconds the test itself takes are cut off: 3605 seconds give 1,
        // and a day later 90005 give 25, a change of 24.
        static int HoursUnlocking() => Save.boxsave[0].Elapsed / 3600;
    }

    [Fact]
    public void SkippingStagesStopsAtTheLast()
    {
        OpenCheats();
        AdventureRun.Start(3, hard: false);
        Press("skiplevel");
        Assert.Equal((3, 22, false), (Save.GetNewLevelSave(21)!.star, AdventureRun.Run.BigLevel, AdventureRun.IsUnderWay));
        Assert.Equal(Save.GetCurrentChallengeLevelInitHp(), AdventureRun.Run.Hp);

        // With the stage before the last cleared, another skip must add no stage and leave the run
        // at the last one.
        Staging.ClearStages(Data.GetLastLevel() - 1);
        Run(new Command("skiplevel", () => Save.BigLevelSaves.Count, 0));
        Assert.Equal(Data.GetLastLevel(), AdventureRun.Run.BigLevel);
        Press("skipleveldifficulty");
        Assert.All(Save.BigLevelSaves, stage => Assert.True(stage.finishdifficulty));
    }

    [Fact]
    public void ArrowsReachEveryCommandAndScreensOpenOverIt()
    {
        OpenCheats();
        Assert.Empty(Unreachable(Cheats));
        (string, Type)[] screens =
        [
            ("getAllWhiteHeroBtn", typeof(TopChangePanel)), ("getOneTimeGiftBtn", typeof(BagPanel)),
            ("RuneDraw", typeof(RuneDrawPanel)), ("trainhero", typeof(TrainHeroPanel)), ("testbattle2", typeof(ChooseRankPanel)),
        ];
        foreach (var (button, screen) in screens)
        {
            Press(button);
            Assert.IsType(screen, Front);
            BackTo(Cheats);
        }
        BackTo(MainMenu.Current);
    }

    [Theory]
    [InlineData("testbattle", BattleType.BattleTest)]
    [InlineData("list#0", BattleType.BattleTeamTrain)]
    public void BattlesStart(string button, BattleType type)
    {
        OpenCheats();
        Press(button);
        AwaitBattle();
        Assert.Equal(type, Match.battletype);
        Assert.Null(Cheats);
    }

    [Fact]
    public void TheChosenTierSitsAtTheTable()
    {
        OpenCheats();
        Press("testbattle2");
        Choose(Front.gcom.List("list")[4]);
        AwaitBattle();
        // The first field is skipped; the other four must hold the first four opponents of the
        // chosen range, in the same order.
        Assert.Equal(Data.GetPKTargetList(11, 15).Take(4).Select(ai => ai.id), Match.fieldlist.Skip(1).Select(field => field.player.aiID));
    }

    [Fact]
    public void TheLobbyAsksForTheTierBeforeItsMatchMaking()
    {
        Save.ResetRankWeeklyReward();
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Ranked));
        Press("startMatchBtn");
        Press("list#8");
        Assert.IsType<BattleMatchPanel>(Front);
    }

    [Fact]
    public void QuickSummonsEarnTheirGifts()
    {
        OpenCheats();
        // The count starts at 14, so that the gifts go 1, 2, 2: the third quick call earns none.
        for (int i = 0; i < 14; i++) Save.AddCallHeroCount(0);
        foreach (int gifts in (int[])[1, 2, 2])
        {
            Cheats.QuickDia450Call();
            Assert.Equal(gifts, Account.TCallRew);
            Assert.IsType<RewardNoticePanel>(Front);
            BackTo(Cheats);
        }

        // With no heroes chosen the call opens nothing. Once four are set, the count reads 10,
        // then 5 with the index up by 1, so the surplus carries over instead of being lost.
        Cheats.QuickRandUpCall();
        Assert.Same(Cheats, Front);
        Account.randUpHero = [.. Cards(Quality.Orange).Take(2).Concat(Cards(Quality.Purple).Take(2)).Select(card => card.ID)];
        foreach (var expected in new[] { (10, 0), (5, 1) })
        {
            Cheats.QuickRandUpCall();
            Assert.Equal(expected, (Account.randUpCount, Account.randUpIndex));
            BackTo(Cheats);
        }
    }

    [Fact]
    public void SummoningGoesOnWhileDiamondsLast()
    {
        OpenCheats();
        Account.diamond = 1000;
        Press("QuickLegendBox");
        // Two summons at 450 each take 1000 down to 100, which cannot pay for a third.
        Assert.Equal((100, 2, 1), (Account.diamond, Account.GetCallHeroCount(1), Account.TCallRew));
        // Closes the reward screens until the notice about diamonds appears. The limit of 30 keeps
        // a missing notice from looping for ever; the next check then fails.
        for (int left = 30; left > 0 && Front is not NoticePanel; left--) Keys(Key.Escape);
        Assert.Contains("钻石", FrontName);
    }
}
