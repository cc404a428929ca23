namespace Lampshore.Game;

/// <summary>The activities that the server runs, and how they reach the save. Offline there are none.</summary>
public sealed partial class NetData
{
    const int MostHolidayRewards = 5;

    /// <summary>The tiers of each top-up activity, in the server's order.</summary>
    public readonly List<List<PayRewardInfo>> NetPayActivityDataList = [];

    /// <summary>Those not bought yet, in the server's order. A holiday gift is known by its start.</summary>
    public readonly List<ActivityData> NetHolidayGiftBagList = [];

    /// <summary>The windows of the vocation summon and the periods of the rate-up summon, by their start.</summary>
    public readonly List<ActivityData> netVocationLTDList = [], netRandUpList = [];

    /// <summary>Periods, by their start.</summary>
    public readonly List<NetMouldData> netCoinCostList = [], netDiamondCostList = [], netBackReward = [], netActivitySign = [];

    static NetData() => Runtime.Stopped += () => GameManager.netdata = new();

    static Account Account => Save.account;

    public void Init()
    {
        SaveData.Hooks.ServerPayTiers = () => NetPayActivityDataList;
        SaveData.Hooks.DayReset += MarkTotalsDue;
    }

    /// <summary>Takes the server's whole list: new periods start, running ones follow its changes, all others end.</summary>
    public void ActivityDataHanle(List<ActivityData> activities)
    {
        var unended = activities.Where(activity => activity.endTime > Now).ToLookup(activity => activity.type);
        List<ActivityData> ByStart(NetActivityType type) => [.. unended[type].OrderBy(activity => activity.startTime)];
        IEnumerable<NetMouldData> Periods(NetActivityType type) => ByStart(type).Select(PeriodOf).Where(one => one.MouldDatas.Count > 0);

        NetPayActivityDataList.ReplaceWith(unended[NetActivityType.PayReward].Select(PayTiersOf).Where(tiers => tiers.Count > 0));
        netVocationLTDList.ReplaceWith(ByStart(NetActivityType.VocationLTD));
        netRandUpList.ReplaceWith(ByStart(NetActivityType.RandUp));
        netCoinCostList.ReplaceWith(Periods(NetActivityType.CoinCost));
        netDiamondCostList.ReplaceWith(Periods(NetActivityType.DiamondCost));
        netBackReward.ReplaceWith(Periods(NetActivityType.BackReward));
        netActivitySign.ReplaceWith(Periods(NetActivityType.ActivitySign));

        Save.Atomically(() =>
        {
            NetPayHandle();
            NetActivitySignHandle();
            HolidayGiftBagHandle([.. unended[NetActivityType.HolidayGiftBag].Where(bag => bag.itemlist.Count > 0)]);
            NetCoinCostHandle();
            NetDiamondCostHandle();
            NetActBackRewardHandle();
            NetLottoHandle(ByStart(NetActivityType.Lotto));
        });
        ActivityPanel.Current?.RefreshPage();
        ReqGetTotalPay();
    }

    /// <summary>The server has withdrawn its activities.</summary>
    public void ClearActivityInfo() => Save.Atomically(() =>
    {
        Account.HolidayGiftBagState.Clear();
        Save.ClearPayRewardTask();
        Save.ResetPayActivity();
    });

    /// <summary>Takes a new window into the save. True while one is open whose draw has not been made.</summary>
    public bool CheckVocationLTD()
    {
        var running = Running(netVocationLTDList);
        if (running.Exists(offer => offer.endTime == Save.account.vocLtdTime)) return !Save.account.vocLtdState;
        return Save.UpdateNetVocationLTD(running.FirstOrDefault());
    }

    /// <summary>Takes a new period into the save, or the end of the last. True while one runs.</summary>
    public bool CheckRandUp()
    {
        var running = Running(netRandUpList);
        if (running.Exists(period => period.endTime == Save.account.randUpTime)) return true;
        return Save.UpdateNetRandUp(running.FirstOrDefault());
    }

    static List<ActivityData> Running(List<ActivityData> activities) =>
        activities.FindAll(activity => activity.startTime <= Now && Now < activity.endTime);

    /// <summary>The single form is one tier.</summary>
    static List<ActivityDataItem> TiersOf(ActivityData activity) =>
        activity.ismulti != 0 ? activity.itemlist : [new() { rewardList = activity.rewardList, target = activity.target }];

    static NetMouldData PeriodOf(ActivityData activity) => new()
    {
        startTime = activity.startTime,
        endTime = activity.endTime,
        MouldDatas =
        [
            .. TiersOf(activity).Select((tier, index) => new MouldData { id = index + 1, rewards = tier.rewardList, costNum = tier.target })
                .Where(tier => tier.rewards.Count > 0),
        ],
    };

    /// <summary>The saved period follows the server's version of it, or gives way to the next, or to none.</summary>
    static void Reconcile(List<NetMouldData> periods, bool hasTiers, DateTime start, DateTime end,
        Action<NetMouldData> follow, Action<NetMouldData> begin, Action clear)
    {
        if (hasTiers && periods.Find(period => period.startTime == start && period.endTime == end) is { } same) follow(same);
        else if (periods is [var next, ..]) begin(next);
        else if (hasTiers || start.IsSet() || end.IsSet()) clear();
    }

    void NetCoinCostHandle() => Reconcile(netCoinCostList, Save.coinCostSaves.Count > 0, Account.coinTimeS, Account.coinTimeE,
        Save.CheckNetCoinCost, Save.ResetNetCoinCost, Save.ClearNetCoinCost);

    void NetDiamondCostHandle() => Reconcile(netDiamondCostList, Save.diamondCostSaves.Count > 0, Account.diaTimeS, Account.diaTimeE,
        Save.CheckNetDiamondCost, Save.ResetNetDiamondCost, Save.ClearNetDiamondCost);

    void NetActBackRewardHandle() => Reconcile(netBackReward, Save.backRewardSave.rewards.Count > 0, Account.actbrewardSm,
        Account.actbrewardEm, Save.CheckNetBackReward, Save.ResetNetBackReward, Save.ClearNetBackReward);

    /// <summary>It is for newcomers: a save only ever gets the first.</summary>
    void NetActivitySignHandle()
    {
        if (Save.activitySignSave.rewards.Count > 0 || netActivitySign is not [var period, ..]) return;
        Save.ResetActivitySign(period.MouldDatas[0]);
        Save.UpdateActivitySignCan(true);
        Save.UpdateActivitySignCount(add: false);
    }

    void HolidayGiftBagHandle(List<ActivityData> bags)
    {
        foreach (var rewards in bags.Select(bag => bag.itemlist[0].rewardList).Where(rewards => rewards.Count > MostHolidayRewards))
        {
            Log.Error("节日礼包多余5个");
            rewards.RemoveRange(MostHolidayRewards, rewards.Count - MostHolidayRewards);
        }
        int withdrawn = Account.HolidayGiftBagState.RemoveAll(own => !bags.Exists(bag => bag.startTime == own.time));
        if (withdrawn > 0) Save.SaveHolidayState();
        NetHolidayGiftBagList.ReplaceWith(bags.Where(bag => Save.GetHolidayGiftBagState(bag.startTime) is null or { state: 0 }));
    }
}

public partial class GameManager
{
    public static NetData netdata = new();
}
