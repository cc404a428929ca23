/*
 * Keeps the claim state of three reward tracks in the save. ResetBoxTaskData rebuilds a box-task
 * period as a whole: it draws a degree, derives the milestones from it and replaces the tasks. The
 * period's degree, start, points and milestone lists live in account, its tasks in boxtasksave.
 * The level and trophy tracks do not restart here; their Init methods append records for table
 * rows that have none, both when a save is seeded and when it is compared with the tables.
 */
namespace Lampshore.Game;

// The box-task period, the rewards for account levels and the trophy milestones.
public sealed partial class SaveData
{
    /// <summary>Milestones of a box-task period.</summary>
    public const int TopRewardCount = 8;

    public static readonly TimeSpan BoxTaskPeriod = TimeSpan.FromDays(4);

    /// <summary>
    /// The limit itself counts: a period begun on Monday at 10:00 is overdue from Friday at 10:00.
    /// </summary>
    public bool ActivityBoxOverdue() => Now - account.activityboxtime >= BoxTaskPeriod;

    /// <summary>Starts a period with another of the degrees (none: those of the table). False when there is no degree at all.</summary>
    public bool ResetBoxTaskData(List<int>? degrees = null)
    {
        degrees ??= Data.GetActivityTopRewardDegreeList();
        // Leaves before anything has changed, so the running period stays as it is.
        if (degrees.Count == 0) return false;
        var others = degrees.FindAll(degree => degree != account.boxtype);
        Atomically(() =>
        {
            // Must come first, as the rows below are picked by account.boxtype. With degrees 1, 2
            // and 3 and 2 running, the draw is between 1 and 3; the running degree repeats only
            // when there is no other.
            UpdateActivityBoxType(Rng.Pick(others.Count > 0 ? others : degrees));
            var rows = Data.GetActivityTopRewardList(row => row.degree == account.boxtype).OrderBy(row => row.stage).ToList();
            // A milestone is found by its place in stage order. Six rows give six open milestones
            // and two that count as claimed; rows beyond the eighth are dropped.
            UpdateVipBoxRewardListSave(
                Milestones(rows.ConvertAll(row => row.vipReward)), Milestones(rows.ConvertAll(row => row.normalReward)));
            UpdateActivityBoxTime(default);
            InitBoxTask();
            UpdateDontCheckTime(0);
            ClearBoxTaskActive();
        });
        return true;
    }

    /// <summary>
    /// Replaces the records, so finished states and received rewards of the old period are lost. ID
    /// is the place in the table from 0, TaskID the row's own id.
    /// </summary>
    public void InitBoxTask() => Change(SaveTables.BoxTask, () =>
        boxtasksave.ReplaceWith(Data.boxtasklist.Select((row, position) => new BoxTaskSave { ID = position, TaskID = row.id })));

    public void SetBoxTaskFinishState(int taskId) => Change(SaveTables.BoxTask, GetBoxTaskSave(taskId), task => task.State = 1);

    /// <summary>
    /// Leaves State alone; SetBoxTaskFinishState sets that.
    /// </summary>
    public void UpdateBoxRewardListSave(int taskId, List<Reward> rewards) =>
        Change(SaveTables.BoxTask, GetBoxTaskSave(taskId), task => task.list = Received(rewards));

    public void IncBoxTaskStage() => ChangeAccount(() => CountUp(ref account.boxtaskactive, out account.lastboxtaskactive, 1));

    public void ClearBoxTaskActive() => ChangeAccount(() => account.boxtaskactive = account.lastboxtaskactive = 0);

    public void UpdateActivityBoxActiveAndTime(int points, DateTime start) =>
        ChangeAccount(() =>
        {
            account.boxtaskactive = points;
            account.activityboxtime = start;
        });

    /// <summary>Sets the period's start; an unset moment stands for now.</summary>
    public void UpdateActivityBoxTime(DateTime start) => ChangeAccount(() => account.activityboxtime = start.IsSet() ? start : Now);

    public void UpdateActivityBoxType(int degree) => ChangeAccount(() => account.boxtype = degree);

    public void UpdateDontCheckTime(int value) => ChangeAccount(() => account.dontchecktime = value);

    public void UpdateVipBoxRewardListSave(List<ActivityRewardList> vip, List<ActivityRewardList> normal) =>
        ChangeAccount(() =>
        {
            account.boxviplist = vip;
            account.boxlist = normal;
        });

    public void UpdateBoxRewardList() => StoreAccount();

    public void InitLevelRewardTask() =>
        AddMissing(SaveTables.LevelReward, levelrewardsaves, Data.levelrewardinfos, row => new() { ID = row.id }, own => own.ID);

    /// <summary>The index of the first unclaimed level reward, else of the last; -1 when there are none.</summary>
    public int GetLevelRewardCurrent() => levelrewardsaves.CurrentTier(own => own.State == 0);

    /// <summary>
    /// Moves GetLevelRewardCurrent on: states 1, 0, 0 give index 1, and claiming that one gives 2.
    /// </summary>
    public void SetLevelRewardSaveState(int id) => Change(SaveTables.LevelReward, LevelReward(id), own => own.State = 1);

    public void UpdateLevelRewardListSave(int id, List<Reward> rewards) =>
        Change(SaveTables.LevelReward, LevelReward(id), own => own.list = Received(rewards));

    /// <summary>
    /// The index is a number of table rows to pass over, not an id.
    /// </summary>
    public void InitRewardCupSave(int index) =>
        AddMissing(SaveTables.RewardCup, rewardcupsaves, Data.rewardcuplist.Skip(index), row => new() { id = row.ID }, own => own.id);

    public RewardCupSave? GetRewardCupSave(int id) => rewardcupsaves.Find(own => own.id == id);

    public void UpdateRewardCupState(int id) => Change(SaveTables.RewardCup, GetRewardCupSave(id), own => own.state = 1);

    /// <summary>
    /// Copies the list, so that later additions to the caller's list do not reach the save.
    /// </summary>
    static ActivityRewardList Received(List<Reward> rewards) => new() { rewards = [.. rewards] };

    /// <summary>A milestone without a reward counts as claimed.</summary>
    static List<ActivityRewardList> Milestones(List<Reward?> rewards) =>
    [
        .. Enumerable.Range(0, TopRewardCount).Select(rewards.ElementAtOrDefault)
            .Select(reward => reward == null ? new() { state = 1 } : Received([GameManager.Drawn(reward)])),
    ];

    LevelRewardSave? LevelReward(int id) => levelrewardsaves.Find(own => own.ID == id);
}
