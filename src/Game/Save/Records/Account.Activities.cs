namespace Lampshore.Game;

// Sign-in, gifts, reward tracks and activities.
public sealed partial class Account
{
    [Column("SettleAchievement")] public SettleAchievementInfo? settleinfo;
    [Column("LuckyBoxReward")] public LuckyBoxReward? luckyboxreward;

    // Newcomer gifts
    [Column("NewComerGift", None = "0")] public DateTime ncgift;
    [Column("NewComerCount")] public int nccount;
    [Column("NewComerSpecial")] public int ncspecial;
    [Column("NewComerGiftID")] public int ncid;
    [Column("NewComerGiftNextCheckDay")] public int ncNextCheckDay;

    // Daily sign-in
    [Column] public int MonthSignDayCount, SignDayCount;
    [Column("SignInIndex")] public int signInIndex;
    [Column("SignInTicket")] public bool signInGainTicket;
    [Column("SignInTime")] public DateTime signInTime;
    [Column("SignInRewardsId")] public int signInRewardsId;

    // The box-task period
    [Column("BoxTaskActive")] public int boxtaskactive;
    /// <summary>The period's degree.</summary>
    [Column("BoxType")] public int boxtype;
    /// <summary>1 when the period ran out while its screen was not in front.</summary>
    [Column("DontCheckTime")] public int dontchecktime;
    [Column("ActivityBoxTime", None = "0")] public DateTime activityboxtime;
    /// <summary>The milestones' rewards for everybody and for members.</summary>
    [Column("BoxRewards")] public List<ActivityRewardList> boxlist;
    [Column("VipRewards")] public List<ActivityRewardList> boxviplist;

    // Cumulative top-up
    [Column("PayRewardTime", None = "0")] public DateTime payrewardtime;
    public DateTime payrewardendtime;
    [Column("ActivityTotlePay")] public int ActTotlePay;
    public string activityVer = "";

    // The orange card and the carnival gift
    [Column("OrangeActivityState")] public int OrangeActState;
    [Column("OrangeActivityID", None = "0")] public List<int> OrangeActIDList = [];
    [Column("CurrentOrangeID")] public int CurrentOrangeActID;
    [Column("OrangeActivityTime", None = "0")] public DateTime OrangeActTime;
    [Column("CarnivalActivityTime", None = "0")] public DateTime CarnivalActTime;
    [Column("CarnivalActivityState")] public int CarnivalActState;
    [Column("CarnivalActivityNeedNotice")] public int CarnivalActNeedNot;
    [Column("CarnivalActivity", Separator = '|')] public List<Reward> CarnivalActRewardList = [];

    // Spending: the totals, and online the start and end of their periods
    [Column("CoinCost")] public int coinCost;
    [Column("DiaCost")] public int diaCost;
    public DateTime coinTimeS, coinTimeE, diaTimeS, diaTimeE;

    // Activities that only a server runs
    /// <summary>Days signed in the activity sign-in.</summary>
    public int ActivitySign;
    /// <summary>0 while today's activity sign-in is on offer.</summary>
    public int actsigncan;
    public DateTime actbrewardSm, actbrewardEm;
    public int brewardpay;
    public List<HolidayGiftState> HolidayGiftBagState = [];
    public DateTime vocLtdTime;
    public bool vocLtdState;
    public DateTime randUpTime;
    public List<int> randUpHero = [];
    public int randUpCount, randUpIndex;
    public DateTime lottoTime;
    public int lottoPower, lottoRemain, lottoCount;
    public List<bool> lottoGains = [];
    public List<int> lottoDraws = [];

    public int GetBoxTaskStage() => boxtaskactive / 2;

    /// <summary>All that the player has ever paid, in yuan.</summary>
    public int GetPayCount() => Documents.Parse(action).Int(SaveData.Paid);

    public void SetChessPlayerId(int id) => ChessPlayerId = GameManager.GetChessPlayerId(id);
}
