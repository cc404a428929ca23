namespace Lampshore.Game;

/// <summary>The activities that the server runs. Offline there are none.</summary>
public sealed class NetData
{
    /// <summary>In the server's order. A holiday gift is known by its start.</summary>
    public readonly List<ActivityData> NetHolidayGiftBagList = [];

    /// <summary>The lotto's rewards for so many draws.</summary>
    public readonly List<ActivityDataItem> lottoActivityRightList = [];

    /// <summary>The windows of the vocation summon and the periods of the rate-up summon, by their start.</summary>
    public readonly List<ActivityData> netVocationLTDList = [], netRandUpList = [];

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
        return running.Exists(period => period.endTime == Save.account.randUpTime) || Save.UpdateNetRandUp(running.FirstOrDefault());
    }

    static List<ActivityData> Running(List<ActivityData> activities)
    {
        var now = TimeUtil.GetNowTime();
        return activities.FindAll(activity => activity.startTime <= now && now < activity.endTime);
    }
}
