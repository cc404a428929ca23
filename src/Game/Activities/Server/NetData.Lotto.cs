namespace Lampshore.Game;

// The lotto. Its prizes are never saved, so they are always those of the latest list.
public sealed partial class NetData
{
    const int LottoForm = 2, RingItem = 1, BoxItem = 2;

    /// <summary>The ring's prizes, in the server's order.</summary>
    public ActivityDataItem? baseLottoActivityLeft;

    /// <summary>The same prizes in tiers, by the draws that must pass before one of a tier is won again.</summary>
    public readonly List<ActivityDataItem> lottoActivityLeftList = [];

    /// <summary>The lotto's rewards for so many draws.</summary>
    public readonly List<ActivityDataItem> lottoActivityRightList = [];

    static IEnumerable<ActivityDataItem> Grouped(ActivityDataItem? item) => (item?.rewardList ?? [])
        .GroupBy(reward => reward.extravalue, (draws, rewards) => new ActivityDataItem { target = draws, rewardList = [.. rewards] })
        .OrderBy(group => group.target);

    void NetLottoHandle(List<ActivityData> activities)
    {
        var lottos = activities.FindAll(activity => activity.ismulti == LottoForm);
        var running = lottos.Find(lotto => lotto.endTime == Account.lottoTime);
        var chosen = running ?? lottos.FirstOrDefault();
        baseLottoActivityLeft = chosen?.itemlist.Find(item => item.target == RingItem);
        lottoActivityLeftList.ReplaceWith(Grouped(baseLottoActivityLeft));
        lottoActivityRightList.ReplaceWith(Grouped(chosen?.itemlist.Find(item => item.target == BoxItem)));

        if (chosen == null || baseLottoActivityLeft == null)
        {
            if (Account.lottoTime.IsSet()) Save.ClearNetLotto();
            return;
        }
        if (running == null) Save.ResetNetLotto(chosen.endTime);
        if (running == null || lottoActivityLeftList.Count != Account.lottoDraws.Count) Save.ResetLottoDraws(lottoActivityLeftList);
    }
}
