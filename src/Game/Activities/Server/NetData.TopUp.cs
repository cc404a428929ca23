namespace Lampshore.Game;

// The cumulative top-up, and what the player has paid during it and during the rebate.
public sealed partial class NetData
{
    /// <summary>The total paid in that period has yet to be asked for.</summary>
    public bool IsReqPay, IsReqBackReward;

    /// <summary>The period that the last request was for.</summary>
    NetActivityType currenttype;

    /// <summary>The server's tiers of the period that the save is in.</summary>
    public IEnumerable<PayRewardInfo> RunningPayTiers => NetPayActivityDataList
        .Where(tiers => tiers[0].starttime == Account.payrewardtime && tiers[0].endtime == Account.payrewardendtime)
        .SelectMany(tiers => tiers);

    /// <summary>On entering the game and with each new day, before the list is fetched.</summary>
    public void MarkTotalsDue() => IsReqPay = IsReqBackReward = GameManager.IsInternetVersion();

    /// <summary>One request at a time, because an answer does not say what it is for. Each answer sends the next.</summary>
    public void ReqGetTotalPay()
    {
        if (IsReqPay && Account.payrewardtime.IsSet() && Save.payrewardsaves.Count > 0)
        {
            IsReqPay = false;
            currenttype = NetActivityType.PayReward;
            NetManager.GetTotalPay(Account.payrewardtime);
        }
        else if (IsReqBackReward && Account.actbrewardSm.IsSet() && Save.backRewardSave.rewards.Count > 0)
        {
            IsReqBackReward = false;
            currenttype = NetActivityType.BackReward;
            NetManager.GetTotalPay(Account.actbrewardSm);
        }
    }

    /// <param name="totalPay">In fen.</param>
    public void GetTotalTotalPayRsp(long totalPay)
    {
        int yuan = (int)(totalPay / PayProp.FenPerYuan);
        if (currenttype == NetActivityType.BackReward) Save.UpdateActBackRewardPay(yuan);
        else if (currenttype == NetActivityType.PayReward) Save.UpdateActivityTotlePay(yuan);
        ReqGetTotalPay();
    }

    static List<PayRewardInfo> PayTiersOf(ActivityData activity) =>
    [
        .. TiersOf(activity).Where(tier => tier.rewardList.Count > 0).Select(tier => new PayRewardInfo
        {
            PayNum = tier.target,
            list = tier.rewardList,
            note = activity.ismulti != 0 ? activity.desnote : "",
            starttime = activity.startTime,
            endtime = activity.endTime,
        }),
    ];

    void NetPayHandle()
    {
        if (Save.payrewardsaves.Count > 0 && Account.payrewardendtime > Now)
        {
            FollowPayPeriod();
            if (Save.payrewardsaves.Count > 0) return;
        }
        Save.ResetPayActivity();
        Save.ClearPayRewardTask();
        if (NetPayActivityDataList is [var next, ..]) ResetAndStartNext(next);
    }

    void FollowPayPeriod()
    {
        if (GameConfig.GetInstance().activityVer == Account.activityVer)
        {
            Save.NetCheckPayRewardSave();
            Save.NetCheckPayRewardLocal();
        }
        foreach (var tier in RunningPayTiers) Save.NetUpdatePayRewardListSavInit(tier.PayNum, tier.list);
    }

    static void ResetAndStartNext(List<PayRewardInfo> tiers)
    {
        Save.InitPayRewardTask(tiers, deleteFirst: true);
        Save.UpdatePayRewardTime(tiers[0].starttime);
        Save.UpdatePayRewardEndTime(tiers[0].endtime);
        Save.UpdatePayActivityVer();
    }
}
