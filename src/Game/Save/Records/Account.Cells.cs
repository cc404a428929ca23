/*
 * Packs groups of the account's fields into single text or list columns and unpacks them again.
 * Each getter writes its fields in the order in which the setter takes them, so the two must
 * change together. The setters differ on input that is too short: one throws, the others fall back
 * to defaults. New accounts get their chest counts and rank claims here at full length.
 */
namespace Lampshore.Game;

// The cells that hold several fields, and those that belong to the format of file and server although no rule uses them.
public sealed partial class Account
{
    const int ChestKinds = 9, BigRanks = 8;

    [Column] public string cdk_uid = "", AccountID = "";
    [Column("SaveID")] public int saveid;
    [Column("SaveAccount")] public string saveaccount = "";
    [Column("AutoSaveTime", None = "0")] public DateTime autoSaveTime;
    [Column("FreeMopUpCount")] public int freemopupcount;
    [Column("TopRankRewardLastedGetTime")] public string topRankRewardLGTime = "";
    [Column("NewMysteryCardRefreshCount")] public int newMysCRCount;
    [Column("ClickTimeDay", None = "0")] public DateTime clicktimeday;
    [Column("ClickTimeMonth", None = "0")] public DateTime clicktimemonth;
    [Column] public int MonthSignAllCount, SignAllCount, BoxRewardState, ChallengeLoseNum;
    [Column("BoxTaskReward")] public int boxtaskReward;
    [Column("OrangeSend")] public int orangesend;
    [Column("OrangeSendCount")] public int orangesendcount;
    public DateTime actsignstarttime;
    public string newMysShop = "";

    [Column] string BagItemNew { get; set; } = "";

    [Column]
    string RankDetail
    {
        get => $"{rank},{score},{protect}";
        // "7,120,1" gives rank 7, score 120 and protection 1. Numbers after the third are ignored;
        // fewer than three throw.
        set => (rank, score, protect) = CellForm.ReadInts(value) is [var id, var points, var shield, ..]
            ? (id, points, shield)
            : throw new FormatException("expected rank, score and protection");
    }

    /// <summary>Without a chest kind the daily chest is dealt anew at the next start.</summary>
    [Column]
    string RankDailyBox
    {
        get => $"{rankDailyBoxRStar},{rankDailyBoxType},{TimeUtil.ToText(rankDailyBoxReTime)}";
        // Two parts are enough: "3,2" has no reset text, so an empty one is read. An empty cell
        // splits into one part and gets the defaults.
        set => (rankDailyBoxRStar, rankDailyBoxType, rankDailyBoxReTime) = value.Split(',') is [var stars, var kind, .. var reset]
            ? (CellForm.ReadInt(stars), CellForm.ReadInt(kind), CellForm.ReadMoment(reset.FirstOrDefault("")))
            : (DailyBoxStars, 0, default);
    }

    [Column]
    string RankDanTime
    {
        get => $"{rankDan},{TimeUtil.ToText(rankTime)}";
        // Anything but exactly two parts resets both fields, to 0 and the earliest date.
        set => (rankDan, rankTime) = value.Split(',') is [var dan, var end] ? (CellForm.ReadInt(dan), CellForm.ReadMoment(end)) : default;
    }

    [Column]
    List<int> PushState
    {
        get => [pushType, pushLoseTwice ? 1 : 0];
        set
        {
            // An empty list gives 0 and false.
            pushType = value.ElementAtOrDefault(0);
            pushLoseTwice = value.ElementAtOrDefault(1) == 1;
        }
    }

    /// <summary>Goods that a shorter list does not name count as bought.</summary>
    [Column]
    List<int> NewMysFix
    {
        get => [.. newMysFix];
        // The result has exactly six entries: [1,0] becomes 1,0,1,1,1,1, while an empty list
        // becomes six zeros, nothing bought.
        set => newMysFix = [.. value.Concat(Enumerable.Repeat(value.Count > 0 ? 1 : 0, FixedShopGoods)).Take(FixedShopGoods)];
    }

    /// <summary>The account's row in the template.</summary>
    internal static Account Starting() => new() { box = [.. new int[ChestKinds]], bigReward = [.. new bool[BigRanks]] };
}
