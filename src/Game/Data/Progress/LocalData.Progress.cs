/*
 * Holds the tables of tasks, achievements, activity chests, trophy and level rewards and account
 * levels, with the lookups on them. ReadProgress fills them once during Init. The stamina cap and
 * the rune slots both rest on explist, where a row states what leaving its level gives, so each is
 * a sum over the levels already left. Asked for level 0, they read the current account, and their
 * answer changes as the player advances.
 */
namespace Lampshore.Game;

public sealed partial class LocalData
{
    public readonly DesignTable<TaskInfo> tasklist = new(task => task.TaskID);
    public readonly DesignTable<DailyTaskInfo> dailytasklist = new(task => task.id);
    public readonly DesignTable<BoxTaskInfo> boxtasklist = new(task => task.id);
    /// <summary>
    /// Keyed by degree, not by id, so ById takes the chest's number within the day.
    /// </summary>
    public readonly DesignTable<DailyTaskBoxInfo> dailyTaskBoxInfoList = new(chest => chest.degree);
    public readonly DesignTable<AchievementInfo> achievementlist = new(achievement => achievement.ID);
    public readonly DesignTable<RewardCupInfo> rewardcuplist = new(reward => reward.ID);
    public readonly DesignTable<LevelRewardInfo> levelrewardinfos = new(reward => reward.id);

    /// <summary>The lowest level first.</summary>
    public readonly DesignTable<LevelExp> explist = new(row => row.level);

    void ReadProgress(DesignReader db)
    {
        tasklist.Fill(db.Read("Task", row => new TaskInfo(row)));
        dailytasklist.Fill(db.Read("DailyTasks", row => new DailyTaskInfo(row)));
        boxtasklist.Fill(db.Read("BoxTasks", row => new BoxTaskInfo(row)));
        dailyTaskBoxInfoList.Fill(db.Read("DailyTaskBox", row => new DailyTaskBoxInfo(row)));
        achievementlist.Fill(db.Read("Achievement", row => new AchievementInfo(row)));
        rewardcuplist.Fill(db.Read("RewardCup", row => new RewardCupInfo(row)));
        levelrewardinfos.Fill(db.Read("LevelReward", row => new LevelRewardInfo(row)));
        // The order matters: GetLevelExp takes the last row for the highest level, and
        // GetUnlockLevelByIndex adds up slots from the lowest level on.
        explist.Fill(db.Read("LevelUpExp", row => new LevelExp(row)).OrderBy(row => row.level));
    }

    public TaskInfo? GetTaskMasterByID(int id) => tasklist.ById(id);

    public List<TaskInfo> GetTaskInfosByStage(int stage) => tasklist.FindAll(task => task.stage == stage);

    public DailyTaskInfo? GetDailyTaskInfo(int id) => dailytasklist.ById(id);

    public List<DailyTaskInfo> GetDailyTaskInfoList(Predicate<DailyTaskInfo>? filter = null) => dailytasklist.FindAll(filter);

    public BoxTaskInfo? GetBoxTaskInfo(int id) => boxtasklist.ById(id);

    public DailyTaskBoxInfo? GetDailyTaskBoxInfo(int degree) => dailyTaskBoxInfoList.ById(degree);

    public AchievementInfo? GetAchievenmentInfo(int ID) => achievementlist.ById(ID);

    public List<AchievementInfo> GetAchievenmentInfoByKind(int index) => achievementlist.FindAll(achievement => achievement.Kind == index);

    public RewardCupInfo? GetRewardCupInfo(int id) => rewardcuplist.ById(id);

    public LevelRewardInfo? GetLevelRewardInfo(int id) => levelrewardinfos.ById(id);

    /// <summary>The last row also serves every level beyond the table.</summary>
    public LevelExp? GetLevelExp(int level) => explist is [.., var last] && level >= last.level ? last : explist.ById(level);

    /// <summary>The rows of all levels that the player has left since being at that one.</summary>
    public List<LevelExp> GetLevelExpsSince(int level) =>
        [.. Enumerable.Range(level, Math.Max(0, Account.accountlv - level)).Select(GetLevelExp).OfType<LevelExp>()];

    /// <summary>
    /// Beyond the table this is the last row's figure; a level that has no row below that gives 0.
    /// </summary>
    public float UpNeedExp(int level) => GetLevelExp(level)?.exp ?? 0;

    /// <summary>The cap on stamina at an account level; 0 stands for the player's.</summary>
    public int CurrentMaxPower(int lv = 0) => GameConfig.GetInstance().initPower + LevelsBelow(lv).Sum(row => row.addPower);

    /// <summary>The rune slots that are open at an account level; 0 stands for the player's.</summary>
    public int GetRuneSlotUnlockCountByLevel(int level = 0) => LevelsBelow(level).Sum(row => row.unlockRuneSlotCount);

    /// <summary>The account level at which rune slot number <paramref name="index"/> opens; 0 when it never does.</summary>
    public int GetUnlockLevelByIndex(int index)
    {
        int open = 0;
        foreach (var row in explist)
        {
            // Counts the slots open once this level is left. If levels 1, 2 and 3 unlock 0, 1 and
            // 1, slot 2 is reached at row 3 and the answer is 4.
            open += row.unlockRuneSlotCount;
            // A row's slots open on leaving its level, hence the next level; this must agree with
            // the strict comparison in LevelsBelow.
            if (open >= index) return row.level + 1;
        }
        return 0;
    }

    List<LevelExp> LevelsBelow(int level)
    {
        if (level == 0) level = Account.accountlv;
        // The row of the level itself is left out, as its gains come only on leaving it: level 3
        // counts rows 1 and 2, and the lowest level counts none.
        return explist.FindAll(row => row.level < level);
    }
}
