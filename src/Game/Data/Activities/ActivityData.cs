namespace Lampshore.Game;

public enum NetActivityType { Null, PayReward, ActivitySign, HolidayGiftBag, VocationLTD, RandUp, CoinCost, DiamondCost, BackReward, Lotto }

/// <summary>An activity that the server runs.</summary>
public sealed class ActivityData
{
    public NetActivityType type;

    /// <summary>0: it has <see cref="rewardList"/> and <see cref="target"/>; otherwise its tiers are in <see cref="itemlist"/>.</summary>
    public int ismulti;

    public List<ActivityDataItem> itemlist = [];
    public List<Reward> rewardList = [];
    public int target;
    public DateTime startTime, endTime;
    public string desnote = "";
}

public sealed class ActivityDataItem
{
    public List<Reward> rewardList = [];
    public int target;
}
