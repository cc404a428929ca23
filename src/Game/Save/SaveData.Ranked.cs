namespace Lampshore.Game;

// The player's rank, its rewards, the match history and the record of the running match.
public sealed partial class SaveData
{
    const int HistoryLength = 10, MostWeeklyMatches = 20, WeekDays = 7;

    /// <summary>Places up to this one count as a win.</summary>
    const int LastWinningPlace = 2;

    /// <summary>Which of a rank's chests is the daily one.</summary>
    const int DailyBoxIndex = 3;

    int ScoreToRise => Data.ranklist[account.rank - 1].upneedscore;

    /// <summary>Answers how many ranks the player has gained beyond the highest so far.</summary>
    public int AddRankScore(int n) => Atomically(() =>
    {
        account.score += n;
        while (account.score >= ScoreToRise && account.rank < Data.ranklist.Count)
        {
            account.score -= ScoreToRise;
            account.rank++;
        }
        account.score = Math.Min(account.score, ScoreToRise);
        account.protect = 1;
        updateRankDetail();

        int old = account.highestRank;
        if (account.rank <= old) return 0;
        foreach (var row in Data.achievementlist.Where(row => row.type == TaskType.LevelUp))
        {
            if (GetAchievementSave(row.ID) is { } own) AnnounceAchievement(own, old, account.rank, show: false);
        }
        GameManager.MasterTaskJustFinish(TaskType.LevelUp, old, account.rank);
        SetHighestRank();
        return account.rank - old;
    });

    /// <summary>Takes a negative score. Protection stops one fall from a rank; the first rank cannot be lost.</summary>
    public void SubRankScore(int n) => ChangeAccount(() =>
    {
        account.score += n;
        if (account.score >= 0) return;
        if (account.rank == 1) account.protect = 1;
        else if (account.protect != 0) account.protect = 0;
        else
        {
            account.rank--;
            account.protect = 1;
            account.score += ScoreToRise;
        }
        account.score = Math.Max(0, account.score);
    });

    public void SetHighestRank() => ChangeAccount(() =>
    {
        account.highestRank = account.rank;
        AddNewCanShowTips(TipType.Rank);
    });

    public void ResetRank() => Atomically(() =>
    {
        account.rank = 1;
        account.score = 0;
        account.protect = 1;
        account.highestRank = 1;
        updateRankDetail();
    });

    public void updateRankDetail() => StoreAccount();

    public void IncRankWeeklyRewardCount()
    {
        if (account.rankCount < MostWeeklyMatches) ChangeAccount(() => account.rankCount++);
    }

    public void UpdateRankWeeklyRewardGain(int n) => ChangeAccount(() => account.rankGain = n);

    /// <summary>Starts a week of match-count rewards for the present rank, and draws their cards.</summary>
    public void ResetRankWeeklyReward() => ChangeAccount(() =>
    {
        account.rankDan = account.rank;
        account.rankTime = DayStartIn(WeekDays);
        account.rankCount = 0;
        account.rankGain = 0;
        account.rankCardIds = [.. Data.GetRankRewardList(account.rankDan).SelectMany(row => row.rewards)
            .Where(reward => reward.type == RewardType.RandomCard).Select(reward => GameManager.Drawn(reward).id)];
    });

    public void ResetBigRankReward() => ChangeAccount(() => account.bigReward = [.. new bool[Data.bigRankRewardList.Count]]);

    public void UpdateBigRankReward(int index, bool state) => ChangeAccount(() =>
    {
        if (account.bigReward.HasIndex(index)) account.bigReward[index] = state;
    });

    public void ResetRankDailyBox() => ChangeAccount(() =>
    {
        account.rankDailyBoxRStar = Account.DailyBoxStars;
        account.rankDailyBoxType = Data.getRankInfoByID(account.rank).GetRewardBox(DailyBoxIndex);
        account.rankDailyBoxReTime = Today;
    });

    /// <summary>Notes the standings of the ranked match, if one is being played.</summary>
    public void RefreshMidRecordInfo() => Change(SaveTables.Account, Hooks.RankedMatch, match =>
    {
        account.midQuitInfo ??= new() { chessPlayerId = account.ChessPlayerId };
        match.Describe(account.midQuitInfo);
        account.midQuitInfo.isEnd = false;
    });

    /// <summary>None stores the account's record as it is, also when that is none.</summary>
    public void UpdateMidQuitInfo(BattleRecordInfo? info) => ChangeAccount(() => account.midQuitInfo = info ?? account.midQuitInfo);

    /// <summary>Notes the round of the ranked match, if one is being played.</summary>
    public void RefreshBattleAchievementInfo() =>
        Change(SaveTables.Account, Hooks.RankedMatch, _ => (account.settleinfo ??= new()).RefreshOther());

    /// <summary>None stores the account's record as it is, also when that is none.</summary>
    public void UpdateSettleAchievementInfo(SettleAchievementInfo? info) =>
        ChangeAccount(() => account.settleinfo = info ?? account.settleinfo);

    /// <summary>-1 beyond the list's end.</summary>
    public int GetMidQuitPositionInfo(int index) => account.midQuitPositionInfo.HasIndex(index) ? account.midQuitPositionInfo[index] : -1;

    public void UpdateMidQuitPositionInfo(List<int>? info) =>
        ChangeAccount(() => account.midQuitPositionInfo = info ?? account.midQuitPositionInfo);

    public void UpdateMidQuitPositionInfo(int index, int value) => ChangeAccount(() =>
    {
        if (account.midQuitPositionInfo.HasIndex(index)) account.midQuitPositionInfo[index] = value;
    });

    public void AddRankHistory(RankRecordInfo record) => Change(SaveTables.RankHistory, () =>
    {
        record.id = (rankHistory.LastOrDefault()?.id ?? 0) + 1;
        rankHistory.Add(record);
    });

    /// <summary>Completes the newest entry, and forgets the oldest beyond ten.</summary>
    public void SetRankHistoryAddScore(int addScore) => Change(SaveTables.RankHistory, rankHistory.LastOrDefault(), newest =>
    {
        newest.addScore = addScore;
        rankHistory.ReplaceWith(rankHistory.TakeLast(HistoryLength));
    });

    /// <summary>The streak that ends with the newest match: wins as a positive number, losses as a negative one.</summary>
    public int GetRankSerialNum()
    {
        var won = Enumerable.Reverse(rankHistory).Select(entry => entry.recordInfo?.rankPosition <= LastWinningPlace).ToList();
        return won is [var newest, ..] ? won.TakeWhile(result => result == newest).Count() * (newest ? 1 : -1) : 0;
    }
}
