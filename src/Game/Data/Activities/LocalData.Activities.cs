/*
 * Holds the design tables for missions, sign-in plans, activity rewards, the orange-card offer and
 * the two cost activities, and answers questions about them. ReadActivities fills the tables and
 * has to run before the queries, which read nothing else of the design data. Some queries also
 * depend on the player: the account's level, payments and membership decide which missions and
 * offers come back.
 */
namespace Lampshore.Game;

public sealed partial class LocalData
{
    public readonly DesignTable<SendMissionInfo> sendmissionlist = new(mission => mission.id);
    public readonly DesignTable<SignInInfo> signInInfoList = new(plan => plan.id);
    public readonly DesignTable<MonthSignInfo> signlist = new();
    public readonly DesignTable<ActivityReward> activityrewardlist = new(reward => reward.id);
    public readonly DesignTable<ActivityTopReward> activityTopRewardList = new();
    /// <summary>
    /// Keyed by hero, so ById on this table takes a hero's id and not an offer's.
    /// </summary>
    public readonly DesignTable<OrangeActivityInfo> orangeactivityinfos = new(offer => offer.heroid);
    public readonly DesignTable<MouldData> coinCostList = new(), diamondCostList = new();

    void ReadActivities(DesignReader db)
    {
        sendmissionlist.Fill(db.Read("SendMission", row => new SendMissionInfo(row)));
        signInInfoList.Fill(db.Read("SignInInfo", row => new SignInInfo(row)));
        signlist.Fill(db.Read("MonthSignReward", row => new MonthSignInfo(row)));
        activityrewardlist.Fill(db.Read("ActivityReward", row => new ActivityReward(row)));
        activityTopRewardList.Fill(db.Read("ActivityTopReward", row => new ActivityTopReward(row)));
        orangeactivityinfos.Fill(db.Read("OrangeActivity", row => new OrangeActivityInfo(row)));
        // Both cost tables share one row type; only the name of the cost column differs, so it is
        // passed in.
        coinCostList.Fill(db.Read("CoinCost", row => MouldData.Read(row, "CoinCostNum")));
        diamondCostList.Fill(db.Read("DiamondCost", row => MouldData.Read(row, "DiamondCostNum")));
    }

    public SendMissionInfo? GetSendMissionInfo(int id) => sendmissionlist.ById(id);

    /// <summary>The missions that suit the player. Each call uses up one of a beginner's refreshes.</summary>
    /// <param name="special">Not 0 for the special pools.</param>
    public List<SendMissionInfo> GetSendMissionByDiff(int special)
    {
        const int SpecialPools = 800, BeginnerTier = 6, BeginnerRefreshes = 6;
        // Kept in a local because the refresh is recorded before the tier is chosen. Counts 0 to 5
        // are a beginner's.
        bool beginner = Account.firstsendhandle < BeginnerRefreshes;
        if (beginner) Save.UpdateSendHandle();
        // The special offset is added last, so a beginner gets 806 and a player of tier 1 gets
        // 801.
        int tier = (beginner ? BeginnerTier : MissionTier()) + (special != 0 ? SpecialPools : 0);
        Log.Info("这次派遣刷新的设定等级是" + tier);

        // Only the ordinary tiers 1 to 3 mix in other pools: tier 3 draws on 3, 2 and 4. Tiers 4,
        // 5 and 6 and the special ones match just their own number.
        int[] pools = tier switch { 1 or 3 => [tier, 2, 4], 2 => [tier, 4, 5], _ => [tier] };
        return sendmissionlist.FindAll(mission => pools.Contains(mission.difficulty));
    }

    /// <summary>
    /// The first arm that fits wins, so the order is part of the rule: at level 25 with rank 21, a
    /// player who has paid 200 gets tier 2, not 3. The bounds on level and MaxHisFP are strict;
    /// level 10 cannot reach tier 2.
    /// </summary>
    static int MissionTier() => Account switch
    {
        { accountlv: > 15, MaxHisFP: > 35000 } => 1,
        { accountlv: > 10 } when HasPaidMuch() => 2,
        { accountlv: > 20, highestRank: >= 21 } => 3,
        { accountlv: > 6 } when Save.IsVip() => 4,
        _ => 5,
    };

    /// <summary>
    /// The sum is stored as text. A missing or unreadable one counts as not paid, and exactly 200
    /// is enough.
    /// </summary>
    static bool HasPaidMuch() => int.TryParse(Save.GetAction("pay"), out int paid) && paid >= 200;

    /// <summary>The heroes that the orange-card offer may show this player.</summary>
    public List<int> GetOrangeActivityCard()
    {
        // The match is exact, not cumulative: those who have paid much see the offers of
        // difficulty 2 and none of difficulty 1.
        int difficulty = HasPaidMuch() ? 2 : 1;
        return [.. orangeactivityinfos.Where(offer => offer.difficulty == difficulty).Select(offer => offer.heroid)];
    }

    /// <param name="id">The hero's.</param>
    public OrangeActivityInfo? GetOrangeActivityInfoByID(int id) => orangeactivityinfos.ById(id);

    public SignInInfo? GetSignInInfo(int id) => signInInfoList.ById(id);

    /// <summary>Draws the id of a plan: among those marked for it, or else among all. 0 when there is none.</summary>
    public int RandomOneSignInInfo() => (signInInfoList.FindAll(plan => plan.onRand).PickOrNone() ?? signInInfoList.PickOrNone())?.id ?? 0;

    public List<ActivityTopReward> GetActivityTopRewardList(Predicate<ActivityTopReward>? filter = null) =>
        activityTopRewardList.FindAll(filter);

    /// <summary>
    /// Each degree comes once, however many stages it has: milestones of degrees 1, 1, 2 give 1 and
    /// 2.
    /// </summary>
    public List<int> GetActivityTopRewardDegreeList() => [.. activityTopRewardList.Select(milestone => milestone.degree).Distinct()];

    /// <summary>Draws one group of the tiers; no tiers when there are none.</summary>
    public List<MouldData> RandomMouldDataList(IEnumerable<MouldData> MouldDatas) =>
        MouldDatas.GroupBy(tier => tier.group).ToList().PickOrNone()?.ToList() ?? [];
}
