namespace Lampshore.Game;

// Progress events and the four kinds of task that count them: achievements, master tasks, box tasks and daily tasks.
public sealed partial class SaveData
{
    const int MasterStages = 3;

    /// <summary>
    /// Achievements whose notices only queue: they advance in a battle or a reveal, which shows them when it is over. On the board a
    /// notice would cover the bench.
    /// </summary>
    static readonly TaskType[] AchievementType1 =
    [
        TaskType.MatchFight, TaskType.MatchVictory, TaskType.MatchTopTwo, TaskType.MatchComposeTowStar, TaskType.MatchComposeThreeStar,
        TaskType.MatchDrawCard, TaskType.MatchFightWithCard, TaskType.CardQualityOver, TaskType.VocationSquad, TaskType.HeroLevelUpStar,
        TaskType.HeroGain,
    ];

    /// <summary>Achievements that advance so often that only reaching a tier is worth a notice.</summary>
    static readonly TaskType[] AchievementType2 =
    [
        TaskType.HaveRune, TaskType.HaveChessPlayer, TaskType.MasterBuy, TaskType.TalentLevelUp, TaskType.RuneDecompose,
        TaskType.RuneTypeGain, TaskType.ChallengeChapter, TaskType.CoinCost, TaskType.OnlineTime, TaskType.MatchComposeTowStar,
        TaskType.MatchDrawCard,
    ];

    /// <summary>The one entry for all that the player does.</summary>
    /// <param name="extras">What a task may ask for besides the type, such as a quality.</param>
    /// <param name="conditions">For each extra value, whether more than the task asks for will do as well.</param>
    /// <param name="isPlay">Achievements may show a notice.</param>
    public void CheckTaskByType(TaskType type, int count, List<int>? extras = null, List<bool>? conditions = null, bool isPlay = true) =>
        Atomically(() =>
        {
            SetSaveAchievementByType(type, count, extras, isPlay, conditions);
            AddTaskProgress(type, count, extras, conditions);
            CheckDailyTaskByType(type, count, extras, conditions);
        });

    /// <summary>An event for box tasks and daily tasks only.</summary>
    public void CheckDailyTaskByType(TaskType type, int count, List<int>? extras = null, List<bool>? conditions = null) => Atomically(() =>
    {
        SetSaveBoxTaskByType(type, count, extras, conditions);
        SetSaveDailyTaskByType(type, count, extras, conditions);
    });

    /// <summary>For the developers' tools.</summary>
    public void AllTaskProgressAddOne() => Atomically(() =>
    {
        for (var type = TaskType.UpCard; type <= TaskType.CompleteAll; type++) CheckDailyTaskByType(type, 1);
    });

    public void InitAchievement(int index) =>
        AddMissing(SaveTables.Achievement, achievementsaves, Data.achievementlist.Skip(index), row => new() { ID = row.ID }, own => own.ID);

    public AchievementSave? GetAchievementSave(int id) => achievementsaves.Find(achievement => achievement.ID == id);

    public void SetSaveAchievementByType(
        TaskType type, int n, List<int>? extras = null, bool isPlay = true, List<bool>? conditions = null) =>
        Atomically(() =>
        {
            foreach (var row in Data.achievementlist.Where(row => row.type == type && Fits(row.FinishType, extras, conditions)))
            {
                if (GetAchievementSave(row.ID) is not { progress: < AchievementSave.Tiers } own || own.finishcount >= row.Count[^1])
                    continue;
                Change(SaveTables.Achievement, () => own.finishcount = type == TaskType.HeroGain ? GetCardNum() : own.finishcount + n);
                if (isPlay) AnnounceAchievement(row, own, own.finishcount - n);
            }
        });

    /// <summary>The next tier has been claimed.</summary>
    public void SetSaveAchievementProgress(int id) =>
        Change(SaveTables.Achievement, GetAchievementSave(id), own => own.progress = Math.Min(own.progress + 1, AchievementSave.Tiers));

    /// <summary>The cups for the tiers claimed in one kind of achievement.</summary>
    public CupCount GetAchievementCount(int kind)
    {
        var claimed = achievementsaves.Where(own => Data.GetAchievenmentInfo(own.ID)?.Kind == kind).Select(own => own.progress).ToList();
        return new() { copper = claimed.Count(n => n >= 1), silver = claimed.Count(n => n >= 2), gold = claimed.Count(n => n >= 3) };
    }

    public void InitMasterTask(int index) =>
        AddMissing(SaveTables.Task, tasklist, Data.tasklist.Skip(index), row => new() { ID = row.TaskID }, task => task.ID);

    public void InitMasterNoticeStep(int index) =>
        ChangeAccount(() => account.masternotind.AddRange(Data.tasklist.Skip(index).Select(_ => 0)));

    public TaskSave? GetTaskStateByID(int id) => tasklist.Find(task => task.ID == id);

    public void SetMasterTaskGetState(int id, int state) => Change(SaveTables.Task, GetTaskStateByID(id), task => task.state = state);

    public void AddTaskProgress(TaskType type, int n, List<int>? extras = null, List<bool>? conditions = null) => Atomically(() =>
    {
        foreach (var row in Data.tasklist.Where(row => row.type == type && Fits(row.finishtype, extras, conditions)))
        {
            Change(SaveTables.Task, GetTaskStateByID(row.TaskID), task =>
            {
                if (IsJustReached(row, task.progress, task.progress + n)) Tell(Hooks.MasterTaskReached);
                task.progress += n;
            });
        }
    });

    /// <summary>The first stage of the master tasks that still has an open one.</summary>
    public int CurrentLockStage() => tasklist.Where(task => task.state == 0).Select(task => task.GetInfo()?.stage)
        .Where(stage => stage is >= 1 and <= MasterStages).Min() ?? MasterStages;

    /// <summary>The first open master task that follows a claimed one; the last task when it has been claimed, else 1.</summary>
    public int GetCurrentTask()
    {
        for (int i = 1; i < tasklist.Count; i++)
        {
            if (tasklist[i].state == 0 && tasklist[i - 1].state != 0) return tasklist[i].ID;
        }
        return tasklist is [_, .., { state: not 0 } last] ? last.ID : 1;
    }

    public BoxTaskSave? GetBoxTaskSave(int taskId) => boxtasksave.Find(task => task.TaskID == taskId);

    public void SetSaveBoxTaskByType(TaskType type, int n, List<int>? extras = null, List<bool>? conditions = null) => Atomically(() =>
    {
        foreach (var task in boxtasksave.Where(task => Counts(task.GetInfo(), type, extras, conditions)))
            Change(SaveTables.BoxTask, () => task.Progress += n);
    });

    public DailyTaskSave? GetDailyTaskSave(int id) => dailytasksaves.Find(task => task.id == id);

    public void SetSaveDailyTaskByType(TaskType type, double n, List<int>? extras = null, List<bool>? conditions = null) => Atomically(() =>
    {
        foreach (var task in dailytasksaves.Where(task => task.state != 1))
        {
            if (task.GetInfo() == null) Log.Once(LogLevel.Warning, $"id为{task.id}的每日任务没有配置");
            else if (Counts(task.GetInfo(), type, extras, conditions)) Change(SaveTables.DailyTasks, () => task.progress += n);
        }
    });

    public void AddDailyTaskSave(DailyTaskSave task) => Change(SaveTables.DailyTasks, () => dailytasksaves.Add(task));

    public void FinishDailyTask(DailyTaskSave task) => Change(SaveTables.DailyTasks, GetDailyTaskSave(task.id), own => own.state = 1);

    public void ClearAllDailyTask() => Change(SaveTables.DailyTasks, dailytasksaves.Clear);

    public void SaveDailyTaskProgress() => Store(SaveTables.DailyProgress);

    public void ResetDailyTaskProgress() => Change(SaveTables.DailyProgress, dailytaskprogress.Reset);

    /// <summary>Does this step bring an open master task of the current stage to its target?</summary>
    internal bool IsJustReached(TaskInfo row, int old, int now) =>
        old < row.finishcount && row.finishcount <= now && GetTaskStateByID(row.TaskID)?.state == 0 && row.stage == CurrentLockStage();

    internal void AnnounceAchievement(AchievementSave own, int before, int after, bool show) =>
        Tell(Hooks.AchievementAdvanced, (new CardNotice(own.ID, own.progress, before, after), show));

    static bool Counts(BaseDailyTaskInfo? row, TaskType type, List<int>? extras, List<bool>? conditions) =>
        row?.type == type && Fits(row.typeExtra, extras, conditions);

    /// <summary>Compares as many extra values as both the task and the event have.</summary>
    static bool Fits(List<int> asked, List<int>? extras, List<bool>? conditions) => extras == null || extras.Zip(asked)
        .Select((pair, i) => pair.First == pair.Second || pair.First > pair.Second && conditions?.ElementAtOrDefault(i) == true)
        .All(fits => fits);

    void AnnounceAchievement(AchievementInfo row, AchievementSave own, int before)
    {
        int target = row.Count[own.progress];
        if (AchievementType2.Contains(row.type) && !(before < target && target <= own.finishcount)) return;
        AnnounceAchievement(own, before, own.finishcount, show: !AchievementType1.Contains(row.type));
    }
}
