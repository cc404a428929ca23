namespace Lampshore.Game;

/// <summary>Turns the record of a running match into an entry of the history and a place that waits for its settlement.</summary>
static class MatchRecords
{
    /// <summary>One transaction: at every moment the save holds either the record or the place.</summary>
    public static void Close(HistoryRecordInfo result, bool isRanked) => Save.Atomically(() =>
    {
        Save.AddRankHistory(new() { recordInfo = result });
        if (!isRanked) return;
        Save.UpdateMidQuitPositionInfo([result.rankPosition, 0]);
        ForgetRecord();
    });

    /// <summary>A record without the player, or a place that does not exist, could never be settled.</summary>
    public static void DropUnusable() => Save.Atomically(() =>
    {
        bool lacksPlayer = Save.account.midQuitInfo is { } record && !record.ids.Contains(BattleRecordInfo.PlayerId);
        bool lacksPlace = Save.GetMidQuitPositionInfo(1) == 0 && !RankSettlement.IsPending;
        if (lacksPlayer) ForgetRecord();
        if (lacksPlace) Save.UpdateMidQuitPositionInfo(1, 1);
        if ((lacksPlayer || lacksPlace) && Save.account.midQuitInfo == null) ForgetFeats();
    });

    public static void ForgetFeats()
    {
        Save.account.settleinfo = null;
        Save.UpdateSettleAchievementInfo(null);
    }

    static void ForgetRecord()
    {
        Save.account.midQuitInfo = null;
        Save.UpdateMidQuitInfo(null);
    }
}
