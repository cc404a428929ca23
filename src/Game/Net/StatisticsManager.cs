/*
 * Takes purchase reports, which go no further than a version check unless the game is the internet
 * version.
 */
namespace Lampshore.Game;

public enum StatisticsBuyItemType
{
    /// <summary>
    /// Numbers run on from 1, so CALLHERO is 9; a member inserted earlier would shift those after
    /// it.
    /// </summary>
    ShopBox = 1, QuickOpenBox, Activity, BossChallengeRevive, BoxRescue, BuyChessPlayer, CrystalExchange, PushBox, CALLHERO,
}

/// <summary>Reports to the developers' statistics service, online only.</summary>
public sealed partial class StatisticsManager
{
    public static StatisticsManager GetInstance() => new();

    public void BuyItem(StatisticsBuyItemType type, string des)
    {
        if (GameManager.IsInternetVersion()) Unbuilt.Reached(this);
    }
}
