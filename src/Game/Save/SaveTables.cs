/*
 * Builds each table of the save once and registers it in a shared list, in the order of the field
 * initializers. Add puts a table into that list and hands it back for its field; List and Row are
 * short forms for tables that need only a name, access to SaveData and a place to be kept.
 * SaveFile goes through the InFile selection to look for lost tables and to bind the rest to the
 * database, and afterwards finds them by the instances held here.
 */
namespace Lampshore.Game;

/// <summary>
/// Every table of the save. With the <see cref="ColumnAttribute"/> marks on the records this is the one description from which the
/// template, the top-up of older files, loading, writing and the server's JSON all follow.
/// </summary>
static class SaveTables
{
    /// <summary>
    /// The ids of a new save's boxes run from 1 to this number.
    /// </summary>
    const int RewardBoxes = 3;

    /// <summary>
    /// Has to stay above the table fields: static initializers run in textual order, and Add would
    /// find null here if a table came first.
    /// </summary>
    static readonly List<SaveTable> all = [];

    /// <summary>
    /// GetBox starts with the ids 1, 2 and 3, the other list tables with no rows. Through Hero's
    /// Blank, a cell that cannot be read leaves the value of Unowned(0), not that of a bare new
    /// record. An order whose count equals GivenUp gets no row, yet ToJson still writes it. The
    /// name AISave occurs twice, so a name identifies a table only within InFile or OnServer, not
    /// within All.
    /// </summary>
    public static readonly SaveTable
        Account = Add(new RowTable<Account>("Account", s => s.account, (s, row) => s.account = row) { Starting = Game.Account.Starting }),
        Task = List("Task", s => s.tasklist),
        GuideLock = List("GuideLock", s => s.guidesave),
        Practice = List("PracticeSave", s => s.practicesaves),
        NewComer = Add(new IdTable("NewComerSave", s => s.newcomersave)),
        Round = List("RoundSave", s => s.roundsave),
        Level = List("Level", s => s.BigLevelSaves),
        CurrentRound = Add(new RowTable<CurrentLevelPlayerInfo>("CurrentRound", s => s.levelplayerinfo, (s, row) => s.levelplayerinfo = row)
        {
            Starting = () => new() { SceneID = 1, BigLevel = 1, runepage = 1 },
        }),
        BoxTask = List("BoxTaskSave", s => s.boxtasksave),
        SceneBox = List("SceneBoxState", s => s.SceneRewardSaves),
        RewardCup = List("RewardCup", s => s.rewardcupsaves),
        PayReward = List("PayRewardSave", s => s.payrewardsaves),
        LevelReward = List("LevelRewardSave", s => s.levelrewardsaves),
        Deck = List("CardGroupSave", s => s.cardgroupsave),
        GetBox = Add(new ListTable<RewardBox>("GetBox", s => s.getbox)
        {
            Starting = () => Enumerable.Range(1, RewardBoxes).Select(id => new RewardBox { id = id }),
        }),
        Rune = List("Rune", s => s.runesaves),
        EditorInfo = List("EditorInfo", s => s.editorsave),
        Box = List("BoxSave", s => s.boxsave),
        RunePage = List("RuneSave", s => s.runepagelist),
        Hero = Add(new ListTable<HeroSave>("Hero", s => s.cardsaves) { Blank = () => HeroSave.Unowned(0) }),
        Achievement = List("Achievement", s => s.achievementsaves),
        DailyProgress = Row("DailyTaskProgress", s => s.dailytaskprogress, (s, row) => s.dailytaskprogress = row),
        DailyTasks = List("DailyTasks", s => s.dailytasksaves),
        ChessPlayer = List("ChessPlayerInfo", s => s.chessplayersave),
        RankHistory = List("RankHistory", s => s.rankHistory),
        BossChallenge = Row("BossChallenge", s => s.bosschallengesave, (s, row) => s.bosschallengesave = row),
        SendMission = List("SendMission", s => s.sendmissionsaves),
        Material = List("MaterialSave", s => s.materialSaveList),
        PersonalEquip = List("PersonalEquipSave", s => s.personalEquipSaveList),
        CoinCost = List("CoinCost", s => s.coinCostSaves),
        DiamondCost = List("DiamondCost", s => s.diamondCostSaves),

        // The file has the whole ladder; the server only has names and commanders, under the same name.
        Opponents = List("AISave", s => s.aisave, Kept.InFile),
        OnlineOpponents = List("AISave", s => s.aisavenet, Kept.OnServer),

        Train = List("Train", s => s.trainHeroSave, Kept.InFile),
        Code = List("Code", s => s.giftCodes, Kept.OnDevice),
        PayOrders = Add(new ListTable<paystrInfo>("PayStrList", s => s.paystrList)
        {
            Kept = Kept.OnDevice,
            HasRow = order => order.count != paystrInfo.GivenUp,
        }),

        MapScene = List("Mapscene", s => s.mapscenesaves, Kept.OnServer),
        BackReward = Row("BackReward", s => s.backRewardSave, (s, row) => s.backRewardSave = row, Kept.OnServer),
        ActivitySign = Row("ActivitySign", s => s.activitySignSave, (s, row) => s.activitySignSave = row, Kept.OnServer);

    public static IReadOnlyList<SaveTable> All => all;

    /// <summary>
    /// Filters anew at each enumeration, in the order of registration.
    /// </summary>
    public static IEnumerable<SaveTable> InFile => all.Where(table => table.Kept.HasFlag(Kept.InFile));

    public static IEnumerable<SaveTable> OnServer => all.Where(table => table.Kept.HasFlag(Kept.OnServer));

    static SaveTable List<T>(string name, Func<SaveData, List<T>> list, Kept kept = Kept.Everywhere) where T : class, new() =>
        Add(new ListTable<T>(name, list) { Kept = kept });

    static SaveTable Row<T>(string name, Func<SaveData, T> get, Action<SaveData, T> set, Kept kept = Kept.Everywhere)
        where T : class, new() =>
        Add(new RowTable<T>(name, get, set) { Kept = kept });

    static SaveTable Add(SaveTable table)
    {
        all.Add(table);
        return table;
    }
}
