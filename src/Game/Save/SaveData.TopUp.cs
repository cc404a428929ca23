namespace Lampshore.Game;

// The two activities that reward paying: the cumulative top-up and the rebate.
public sealed partial class SaveData
{
    /// <summary>The offline tier sets, by whom they are meant for.</summary>
    const int TiersForNonPayers = 1, TiersForMembers = 2, TiersForPayers = 3, TiersForNewPayers = 4;

    const int NewPlayerDays = 5;

    /// <summary>Offline.</summary>
    public static readonly TimeSpan TopUpPeriod = TimeSpan.FromDays(7);

    /// <summary>Offline: the week has passed, and its tiers go at the next look.</summary>
    public bool IsTopUpOver => !IsOnline && account.payrewardtime.IsSet() && Now - account.payrewardtime >= TopUpPeriod;

    /// <summary>Offline: begins a week with new tiers, unless one is running.</summary>
    public bool RenewTopUpIfOver()
    {
        UpdateRelateTimePayReward();
        if (Now - account.payrewardtime < TopUpPeriod) return false;
        Atomically(() =>
        {
            HandOver([.. payrewardsaves.Where(tier => tier.State == 0 && tier.target <= account.ActTotlePay).SelectMany(RewardsOf)]);
            ResetPayActivity();
            InitPayRewardTask(null, deleteFirst: true);
        });
        return true;
    }

    public List<Reward> RewardsOf(PayRewardSave tier) =>
        tier.list?.rewards ?? (IsOnline ? tier.rewards : Data.GetPayRewardInfo(tier.ID)?.list ?? []);

    /// <param name="received">Its rewards as they were granted.</param>
    public void ClaimPayTier(PayRewardSave tier, List<Reward> received) => Change(SaveTables.PayReward, () =>
    {
        tier.State = 1;
        tier.list = Received(received);
    });

    /// <summary>The number of offline tier groups.</summary>
    public int GetPayRewardCount() => Data.payrewardinfos.Select(row => row.group).Append(1).Max();

    /// <summary>Adds tiers: offline a set that fits the player, online the given ones (none: the server's first).</summary>
    public void InitPayRewardTask(List<PayRewardInfo>? tiers, bool deleteFirst) => Change(SaveTables.PayReward, () =>
    {
        if (deleteFirst) payrewardsaves.Clear();
        tiers = IsOnline ? tiers ?? Hooks.ServerPayTiers().FirstOrDefault([]) : DrawOfflinePayTiers();
        payrewardsaves.AddRange(tiers.OrderBy(tier => tier.PayNum).Select(tier => new PayRewardSave
        {
            ID = tier.id,
            target = tier.PayNum,
            starttime = tier.starttime,
            endtime = tier.endtime,
            rewards = tier.list,
            list = IsOnline ? null : DrawHeroes(tier.list),
        }));
    });

    /// <summary>Restarts the activity: offline from now, online until the server names a period.</summary>
    public void ResetPayActivity() => ChangeAccount(() =>
    {
        if (IsOnline) account.payrewardtime = account.payrewardendtime = default;
        else account.payrewardtime = Now;
        account.ActTotlePay = 0;
        Array.Fill(cardIdList, -1);
    });

    public void ClearPayRewardTask() => Change(SaveTables.PayReward, payrewardsaves.Clear);

    public void UpdateActivityTotlePay(int total) => ChangeAccount(() => account.ActTotlePay = total);

    public void UpdatePayRewardTime(DateTime start) => ChangeAccount(() => account.payrewardtime = start);

    public void UpdatePayRewardEndTime(DateTime end) => ChangeAccount(() => account.payrewardendtime = end);

    public void UpdatePayActivityVer() => ChangeAccount(() => account.activityVer = Config.activityVer);

    public PayRewardSave? NetGetPayRewardSave(int amount) => payrewardsaves.Find(tier => tier.target == amount);

    /// <summary>Open tiers of that amount show the server's present rewards.</summary>
    public void NetUpdatePayRewardListSavInit(int amount, List<Reward> rewards) =>
        payrewardsaves.FindAll(tier => tier.target == amount && tier.State == 0).ForEach(tier => tier.rewards = rewards);

    /// <summary>Adds the tiers that the server has added to the running period.</summary>
    public void NetCheckPayRewardSave()
    {
        var added = ServerTiersOf(account.payrewardtime, account.payrewardendtime)
            .Where(tier => NetGetPayRewardSave(tier.PayNum) == null).ToList();
        if (added.Count > 0) InitPayRewardTask(added, deleteFirst: false);
    }

    /// <summary>Drops the tiers that the server has withdrawn.</summary>
    public void NetCheckPayRewardLocal() => Change(SaveTables.PayReward, () =>
        payrewardsaves.RemoveAll(own => !ServerTiersOf(own.starttime, own.endtime).Any(tier => tier.PayNum == own.target)));

    public void ResetNetBackReward(NetMouldData period) =>
        SetRebate(period.startTime, period.endTime, period.MouldDatas[0].rewards.ConvertAll(GameManager.Drawn));

    public void ClearNetBackReward() => SetRebate(default, default, []);

    /// <summary>Follows the server's changes to the running rebate, whose rewards are told apart by their extra value.</summary>
    public void CheckNetBackReward(NetMouldData period) => Reconcile(SaveTables.BackReward, backRewardSave.rewards,
        period.MouldDatas[0].rewards.ConvertAll(GameManager.Drawn), reward => reward.extravalue, reward => reward.state == 0);

    public void SetBackRewardState(MouldDataSave save, int index) => Change(SaveTables.BackReward, () => save.rewards[index].state = 1);

    public void UpdateActBackRewardPay(int total) => ChangeAccount(() => account.brewardpay = total);

    static IEnumerable<PayRewardInfo> ServerTiersOf(DateTime start, DateTime end) =>
        Hooks.ServerPayTiers().Where(tiers => tiers is [var first, ..] && first.starttime == start && first.endtime == end)
            .SelectMany(tiers => tiers);

    List<PayRewardInfo> DrawOfflinePayTiers()
    {
        int group = Rng.Range(1, GetPayRewardCount() + 1);
        int difficulty = ActionNumber(DaysUnpaid) >= Config.NoPayDay || ActionNumber(Paid) == 0 ? TiersForNonPayers
            : ActionNumber(DaysPlayed) < NewPlayerDays ? TiersForNewPayers
            : IsVip() ? TiersForMembers : TiersForPayers;
        return Data.payrewardinfos.FindAll(row => row.group == group && row.difficulty == difficulty && row.Random == 1);
    }

    /// <summary>None when there is nothing to draw.</summary>
    ActivityRewardList? DrawHeroes(List<Reward> rewards) =>
        rewards.Exists(reward => reward.type == RewardType.Card) ? Received(rewards.ConvertAll(WithHero)) : null;

    /// <summary>A copy of an offline tier's reward. There a card names a quality, and all cards of one quality are of one hero.</summary>
    Reward WithHero(Reward reward)
    {
        if (reward.type != RewardType.Card) return new(reward);
        var heroes = Data.GetQuailtyCardDontLimit((Quality)reward.id);
        if (!cardIdList.HasIndex(reward.id) || heroes.Count == 0)
        {
            Log.Error($"A top-up tier asks for a hero of quality {reward.id}, and there is none");
            return new(reward);
        }
        if (cardIdList[reward.id] == -1) cardIdList[reward.id] = Rng.Pick(heroes).id;
        return new(reward) { id = cardIdList[reward.id] };
    }

    void SetRebate(DateTime start, DateTime end, List<Reward> rewards) => ChangeAccount(() =>
    {
        account.actbrewardSm = start;
        account.actbrewardEm = end;
        account.brewardpay = 0;
        Change(SaveTables.BackReward, () => backRewardSave.rewards = rewards);
    });

    /// <summary>Open tiers follow the server's: they go, are renewed or are added. Claimed ones stay as they are.</summary>
    void Reconcile<T>(SaveTable table, List<T> saved, List<T> current, Func<T, int> threshold, Func<T, bool> isOpen) => Change(table, () =>
    {
        saved.RemoveAll(own => isOpen(own) && !current.Exists(tier => threshold(tier) == threshold(own)));
        foreach (var tier in current)
        {
            int index = saved.FindIndex(own => threshold(own) == threshold(tier));
            if (index < 0) saved.Add(tier);
            else if (isOpen(saved[index])) saved[index] = tier;
        }
    });
}
