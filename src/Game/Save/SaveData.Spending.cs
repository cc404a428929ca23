/*
 * Tracks what the player spends in coins and diamonds and keeps the reward tiers that the totals
 * unlock. The public methods come in pairs that only choose Coins or Diamonds; the private methods
 * behind them hold the logic once for both. A Spending value has no state of its own: it points at
 * the saved tier list and at the account fields for total, start and end. SetPeriod starts afresh,
 * whereas FollowPeriod adjusts the tiers of a running period and leaves its total and dates alone.
 */
namespace Lampshore.Game;

// The two activities that reward spending, one for coins and one for diamonds. Offline they run from week to week, online in the
// server's periods.
public sealed partial class SaveData
{
    /// <summary>
    /// The lambdas look the account fields up at each call, so reads and writes go straight to the
    /// account.
    /// </summary>
    Spending Coins =>
        new(SaveTables.CoinCost, coinCostSaves, () => ref account.coinCost, () => ref account.coinTimeS, () => ref account.coinTimeE);

    Spending Diamonds =>
        new(SaveTables.DiamondCost, diamondCostSaves, () => ref account.diaCost, () => ref account.diaTimeS, () => ref account.diaTimeE);

    public void AddCoinCost(int n) => AddSpent(Coins, n);
    public void AddDiamondCost(int n) => AddSpent(Diamonds, n);

    public void UpdateCoinCost(bool reset) => StoreSpent(Coins, reset);
    public void UpdateDiamondCost(bool reset) => StoreSpent(Diamonds, reset);

    public void ResetCoinCost(List<MouldData> rows) => SetTiers(Coins, rows);
    public void ResetDiamondCost(List<MouldData> rows) => SetTiers(Diamonds, rows);

    public void ResetNetCoinCost(NetMouldData period) => SetPeriod(Coins, period);
    public void ResetNetDiamondCost(NetMouldData period) => SetPeriod(Diamonds, period);

    public void ClearNetCoinCost() => SetPeriod(Coins, new());
    public void ClearNetDiamondCost() => SetPeriod(Diamonds, new());

    public void CheckNetCoinCost(NetMouldData period) => FollowPeriod(Coins, period);
    public void CheckNetDiamondCost(NetMouldData period) => FollowPeriod(Diamonds, period);

    public void SetCoinState(MouldDataSave tier, int state) => Change(SaveTables.CoinCost, () => tier.state = state);
    public void SetDiamondState(MouldDataSave tier, int state) => Change(SaveTables.DiamondCost, () => tier.state = state);

    /// <summary>
    /// Evaluated lazily, so turn it into a list before the total or the tiers are reset. With 500
    /// spent, an open tier at 500 counts, one at 800 does not, and neither does one already
    /// claimed.
    /// </summary>
    static IEnumerable<Reward> UntakenPresents(Spending activity) =>
        activity.Tiers.Where(tier => tier.state == 0 && tier.costNum <= activity.Spent()).SelectMany(tier => tier.rewards);

    static List<MouldDataSave> OpenTiers(List<MouldData> rows) => rows.ConvertAll(row => new MouldDataSave(row));

    /// <summary>A day or an activity ends. What the player has reached and not taken is his, and the hub shows it to him.</summary>
    internal void HandOver(List<Reward> untaken)
    {
        if (untaken.Count == 0) return;
        // The rewards are granted first, and the resulting grant is what the hub is given to show.
        var grant = Grant.Give(untaken);
        Tell(() => GameManager.handedOver.Add(grant));
    }

    void AddSpent(Spending activity, int n)
    {
        // Online the end is exclusive: spending at that very moment no longer counts.
        if (!IsOnline || Now < activity.End()) ChangeAccount(() => activity.Spent() += n);
    }

    void StoreSpent(Spending activity, bool reset) => ChangeAccount(() =>
    {
        // Without a reset nothing is assigned, and the call only stores the account.
        if (reset) activity.Spent() = 0;
    });

    void SetTiers(Spending activity, List<MouldData> rows) => Change(activity.Table, () => activity.Tiers.ReplaceWith(OpenTiers(rows)));

    void SetPeriod(Spending activity, NetMouldData period) => ChangeAccount(() =>
    {
        activity.Start() = period.startTime;
        activity.End() = period.endTime;
        // The total must restart with the period, or old spending would unlock the new tiers.
        activity.Spent() = 0;
        SetTiers(activity, period.MouldDatas);
    });

    /// <summary>
    /// Tiers are matched by costNum. With 100 claimed and 300 and 500 open, a server list of 100,
    /// 300 and 800 keeps 100 as it is, renews 300, drops 500 and adds 800.
    /// </summary>
    void FollowPeriod(Spending activity, NetMouldData period) =>
        Reconcile(activity.Table, activity.Tiers, OpenTiers(period.MouldDatas), tier => tier.costNum, tier => tier.state == 0);

    /// <summary>
    /// Returns a reference, which Func cannot do, so that Spent() can be assigned to.
    /// </summary>
    delegate ref T Field<T>();

    /// <summary>Where one of the two activities keeps its state.</summary>
    sealed record Spending(SaveTable Table, List<MouldDataSave> Tiers, Field<int> Spent, Field<DateTime> Start, Field<DateTime> End);
}
