/*
 * Builds the hub's cheat screen and ties its buttons to their commands. Init joins three lists of
 * buttons into one focus grid and sets the practice battles beside it. Nearly all buttons go
 * through Command, which runs the action, refreshes the account bar and, if the panel is still
 * there, rewrites the line of standing. The order within the lists matters, because it alone
 * decides each button's row and column.
 */
namespace Lampshore.Game;

/// <summary>The cheats of the hub. Each acts at once, and none asks. This file says which button does what.</summary>
public sealed partial class MainTestPanel() : TestScreen<MainTestPanel>("MainTestPanel")
{
    const int Columns = 5, PracticeColumns = 4, DivisionsOfTier = 5, PlacesClimbed = 10, ManyPieces = 100_000;

    /// <summary>
    /// Asks Save at each use, so the panel does not hold on to an account object that has since
    /// been replaced.
    /// </summary>
    static Account Account => Save.account;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        WaitsForLevelUp = true;
        Ui.AddAccountBar(gcom.Component("account"));
        // Cards and goods give 15 entries each, three full rows of five, so every list begins on a
        // new row. A list whose length stops being a multiple of five shifts all the rows after
        // it.
        SetFocusGrid(Columns, [.. CardButtons(), .. GoodsButtons(), .. ProgressButtons()]);
        BindClose();
        // Joins the practice battles to the right of the grid, so that the focus can cross over to
        // them.
        control.Adjoin(enterKey.Right, SideArea());
        // A screen opened by a command can change the account after Command has done its own
        // refresh, so the line is written again on the way back.
        control.onPanelBack = ShowStanding;
        gcom.Child("buypower").Title = $"购买体力{Account.buypowercount}";
        ShowStanding();
    }

    /// <summary>
    /// Names and actions can differ: getAllWhiteHeroBtn gives no cards but opens TopChangePanel
    /// with the player's rank plus 10.
    /// </summary>
    UiObject?[] CardButtons()
    {
        // Bound once and listed twice, this button and the next each take the fourth and fifth
        // cell of their row, which keeps the rows at five without binding a button again.
        var levelUp = Command("orangeBtn", () => UpCard(Quality.Orange));
        var addLevels = Command("orange10Btn", () => UpCard10(Quality.Orange));
        return
        [
            Command("getAllWhiteHeroBtn", () => TopChangePanel.GetInstance().Refresh(Data.GetMyRank() + PlacesClimbed)),
            Command("getAllBlueHeroBtn", () => GetAllCardByQuality(Quality.Blue)),
            Command("getAllPurpleHeroBtn", () => GetAllCardByQuality(Quality.Purple)),
            Command("getAllOrangeHeroBtn", () => GetAllCardByQuality(Quality.Orange)),
            Command("testbattle", testbattle),

            Command("greenBtn", () => UpCard(Quality.Green)),
            Command("blueBtn", () => UpCard(Quality.Blue)),
            Command("purpleBtn", () => UpCard(Quality.Purple)),
            levelUp, levelUp,

            Command("green10Btn", () => UpCard10(Quality.Green)),
            Command("blue10Btn", () => UpCard10(Quality.Blue)),
            Command("purple10Btn", () => UpCard10(Quality.Purple)),
            addLevels, addLevels,
        ];
    }

    /// <summary>
    /// Chests from WoodBox to SuperBox are granted by GetBox, while LuckyBox, KingBox and LegendBox
    /// are opened through OpenBoxPanel. A bare gcom.Child gives a button its cell in the grid but
    /// no command.
    /// </summary>
    UiObject?[] GoodsButtons() =>
    [
        Command("getCionAndDiamonBtn", GetGoldDiamond),
        Command("newcoin", GetNewCoin),
        Command("runepiece", () => Give(new Reward(RewardType.RunePiece, 1, ManyPieces))),
        Command("silverCoin", () => Give(new Reward(RewardType.SilverCoin, 1, ManyPieces))),
        Command("getOneWoodBoxBtn", () => GetBox(BoxType.WoodBox)),

        Command("getOneSilverBoxBtn", () => GetBox(BoxType.SilverBox)),
        Command("getOneGoldBoxBtn", () => GetBox(BoxType.GoldBox)),
        Command("getOneDiamonBoxBtn", () => GetBox(BoxType.DiamondBox)),
        Command("getOneSuperBoxBtn", () => GetBox(BoxType.SuperBox)),
        Command("getOneLuckyBoxBtn", () => BuyBox(BoxType.LuckyBox)),

        Command("getOneKingBoxBtn", () => BuyBox(BoxType.KingBox)),
        Command("getOneLegendBoxBtn", () => BuyBox(BoxType.LegendBox)),
        gcom.Child("QuickKingBox"),
        Command("QuickLegendBox", SummonWhileDiamondsLast),
        Command("AllTask", AllTask),
    ];

    /// <summary>
    /// Each null keeps a cell empty, so the buttons after it stay in their columns: the two after
    /// rankSocreBe99Btn put rankUpOneBigDanBtn in the fifth. The last row has four entries.
    /// </summary>
    UiObject?[] ProgressButtons() =>
    [
        gcom.Child("refreshWeeklyTaskBtn"),
        Command("refreshDailyTaskBtn", DailyTaskDeal.onNextDay),
        Command("fillInBoxFenceBtn", FillBox),
        Command("boxCanOpenBtn", FinishBox),
        Command("accountLvUpOneBtn", () => LevelUp(1)),

        Command("accountLvUpFiveBtn", () => LevelUp(5)),
        Command("GetExp", GetExp),
        Command("chessplayerup", chessplayerup),
        Command("chessplayerdown", chessplayerdown),
        Command("RuneDraw", () => RuneDrawPanel.GetInstance().Show(true)),

        Command("getOneTimeGiftBtn", () => BagPanel.GetInstance().Show(true)),
        Command("trainhero", () => TrainHeroPanel.GetInstance().Show(true)),
        Command("errorupload", () => Ui.Notice("哈哈，点了也没用")),
        Command("testbattle2", testbattle2),
        Command("RankRandomSub", () => BattleResult(victory: false)),

        Command("RankRandomAdd", () => BattleResult(victory: true)),
        Command("rankSocreBe99Btn", NearlyPromote),
        null, null,
        Command("rankUpOneBigDanBtn", () => StepRank(DivisionsOfTier)),

        Command("rankUpOneLiitleDanBtn", () => StepRank(1)),
        Command("rankDownOneLiitleDanBtn", () => StepRank(-1)),
        null,
        Command("skipleveldifficulty", FinishHardStages),
        Command("skiplevel", AdventureRun.Skip),

        Command("NextHourBtn", () => Save.GoNextHour()),
        Command("buypower", BuyPower),
        Command("NextDayBtn", () => Save.GoNextDay()),
        Command("fullPower", BeFullPower),
        Command("magic", GetMagicDrug),

        Command("rage", GetRageDrug),
        Command("material", GetMaterial),
        Command("buySticket", BuySticket),
        Command("callticket", GetVouchers),
    ];

    /// <summary>The number of levels, and below it the practice battles.</summary>
    ControlUITVG SideArea()
    {
        var list = gcom.List("list");
        // BindField runs once, and Repeat lists its result four times, so the field takes up the
        // whole first row and the practice battles start in the second.
        List<UiObject> cells = [.. Enumerable.Repeat(BindField("n169"), PracticeColumns)];
        // The button shows the practice's id, but TrainBattle gets its place in the table counted
        // from 1: the first entry passes 1, whatever its id.
        foreach (var (index, practice) in Data.traininfolist.Index())
        {
            var entry = list.AddItem();
            entry.Title = $"{practice.id}";
            entry.SetClick(() => TrainBattle(index + 1));
            cells.Add(entry);
        }
        return ControlUITVG.On(list).Fill(PracticeColumns, cells);
    }

    UiObject Command(string button, Action command) => Bind(button, () =>
    {
        command();
        Ui.RefreshAccount();
        // A command may have closed the panel, as the start of a battle does, and then there is no
        // text left to write to.
        if (gcom.Exists()) ShowStanding();
    });

    /// <summary>What the commands move and the purses do not show.</summary>
    void ShowStanding() => gcom.Text("standing").Text =
        $"等级 {Account.accountlv}　　{Data.getRankInfoByID(Account.rank).name} {Account.score}分　　"
        + $"冒险 {GameManager.GetChallengTitle(AdventureRun.NewestStage)}　　宝箱 {Save.boxsave.Count(slot => !slot.IsEmpty)}";
}
