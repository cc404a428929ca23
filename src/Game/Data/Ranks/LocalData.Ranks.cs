namespace Lampshore.Game;

public sealed partial class LocalData
{
    public readonly DesignTable<RankInfo> ranklist = new(rank => rank.id);
    public readonly DesignTable<RankReward> rankRewardList = new();
    public readonly DesignTable<BigRankReward> bigRankRewardList = new();
    public readonly DesignTable<BattleAchievementInfo> battleachievementlist = new(feat => feat.id);

    /// <summary>The computer players of the current network mode, the best first.</summary>
    public readonly DesignTable<AIInfo> ailist = new(ai => ai.id);

    void ReadRanks(DesignReader db)
    {
        ranklist.Fill(db.Read("Rank", row => new RankInfo(row)));
        rankRewardList.Fill(db.Read("RankReward", row => new RankReward(row)));
        bigRankRewardList.Fill(db.Read("BigRankReward", row => new BigRankReward(row)));
        battleachievementlist.Fill(db.Read("BattleAchievement", row => new BattleAchievementInfo(row)));
        ailist.Fill(db.Read(GameManager.IsInternetVersion() ? "NetAI" : "AI", row => new AIInfo(row))
            .OrderByDescending(ai => ai.rank).ThenByDescending(ai => ai.score));
    }

    /// <summary>An id beyond either end of the ladder gives that end.</summary>
    public RankInfo getRankInfoByID(int rankId) => ranklist.ById(rankId) ?? NearestEndOfLadder(rankId);

    /// <summary>The next higher rank that gives a reward.</summary>
    public RankInfo getRankInfoAndRewardByID(int rankId) =>
        ranklist.Find(rank => rank.id > rankId && rank.rewardList.Count > 0) ?? NearestEndOfLadder(rankId);

    RankInfo NearestEndOfLadder(int rankId) => rankId < ranklist.Count ? ranklist[0] : ranklist[^1];

    public List<RankReward> GetRankRewardList(int rank) => rankRewardList.FindAll(row => row.minRank <= rank && rank <= row.maxRank);

    public BattleAchievementInfo? GetBattleAchievementInfo(BattleAchievementType type) =>
        battleachievementlist.Find(feat => feat.type == type);

    public List<BattleAchievementInfo> GetBattleAchievementInfoListByGrade(int grade) =>
        battleachievementlist.FindAll(feat => feat.grade == grade);

    public AIInfo? getAiInfoByID(int id) => ailist.ById(id);

    public List<AIInfo> GetPKTargetList(int rankidL, int rankidH) => ailist.FindAll(ai => rankidL <= ai.rank && ai.rank <= rankidH);

    public List<AIInfo> GetPKTargetList(IReadOnlyCollection<int> ranklist) => ailist.FindAll(ai => ranklist.Contains(ai.rank));

    /// <summary>Draws opponents near the player's rank. When there are too few of them, the answer is the whole pool, shuffled.</summary>
    /// <param name="aiList">The pool; none for all computer players.</param>
    public List<AIInfo> GetPKTargetList(int playercount, IReadOnlyList<AIInfo>? aiList = null)
    {
        const int WiderAboveRank = 14, HotStreak = 3;
        var pool = GameManager.RandomSort(aiList ?? ailist);
        int rank = Account.rank, highestOpponent = rank + (rank > WiderAboveRank ? 2 : 1);
        var chosen = pool.Where(ai => rank - 1 <= ai.rank && ai.rank <= highestOpponent).Take(playercount).ToList();

        int streak = Save.GetRankSerialNum();
        Log.Info("连胜情况:" + streak);
        if (streak >= HotStreak && rank < Account.highestRank) BringInOneOfRank(Account.highestRank, chosen, pool);
        return chosen.Count == playercount ? chosen : pool;
    }

    /// <summary>A player who is winning their way back up meets one opponent of the best rank that they have held.</summary>
    static void BringInOneOfRank(int rank, List<AIInfo> chosen, List<AIInfo> pool)
    {
        if (chosen.Exists(ai => ai.rank >= rank) || pool.Find(ai => ai.rank == rank) is not { } challenger) return;
        if (chosen.Count > 0) chosen.RemoveAt(Rng.Range(0, chosen.Count));
        chosen.Add(challenger);
    }

    /// <summary>The player's place among the saved computer players, from 1. A tie goes to the player.</summary>
    public int GetMyRank() =>
        1 + Save.aisave.TakeWhile(ai => ai.rank > Account.rank || (ai.rank == Account.rank && ai.score > Account.score)).Count();
}
