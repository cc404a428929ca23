namespace Lampshore.Game;

/// <summary>What a number of matches in a week earns, and whether it has been paid.</summary>
public sealed class RankRewardCom(UiComponent component)
{
    List<RewardItem> items = [];

    /// <summary>None for a widget that the week has no use for.</summary>
    public RankReward? rankReward { get; private set; }

    public void Refresh(RankReward? tier)
    {
        rankReward = tier;
        component.Visible = tier != null;
        if (tier == null) return;

        component.Text("value").SetVar("count", tier.value);
        var list = component.List("rewardList");
        list.ItemCount = tier.rewards.Count;
        items = [.. tier.rewards.Select((reward, i) => RewardItem.On(list[i].Component("reward"), reward))];
        RefreshRewardListState();
    }

    public void RefreshRewardListState()
    {
        if (rankReward == null) return;
        bool paid = Save.account.rankGain >= rankReward.value;
        component.Controller("state").IsOn = paid;
        foreach (var item in items)
        {
            item.Form = paid ? RewardForm.Picture : RewardForm.Counted;
            item.GetController("c10").IsOn = paid;
        }
    }
}
