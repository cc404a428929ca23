namespace Lampshore.Game;

/// <summary>The activities that the server runs. Offline there are none.</summary>
public sealed class NetData
{
    /// <summary>In the server's order. A holiday gift is known by its start.</summary>
    public readonly List<ActivityData> NetHolidayGiftBagList = [];

    /// <summary>The lotto's rewards for so many draws.</summary>
    public readonly List<ActivityDataItem> lottoActivityRightList = [];
}
