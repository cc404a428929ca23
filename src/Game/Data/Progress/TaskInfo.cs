namespace Lampshore.Game;

/// <summary>A master task.</summary>
public sealed class TaskInfo(DesignRow row)
{
    public readonly int TaskID = row.Int("ID");
    public readonly string Name = row.Text("Name"), Desc = row.Text("Desc");
    public readonly List<Reward> reward = row["Reward"].Rewards();
    public readonly TaskType type = (TaskType)row.Int("TaskType");
    public readonly int finishcount = row.Int("FinishCount");

    /// <summary>The further parameters of its type.</summary>
    public readonly List<int> finishtype = row.Optional("FinishType").Ints();

    /// <summary>The stage of the master tasks that it belongs to.</summary>
    public readonly int stage = row.Int("Stage");

    public string GetDes() => TaskGoal.Describe(type, Desc, finishcount, finishtype);

    /// <summary>The player's progress. It also brings the saved record up to date, in memory.</summary>
    public int GetCondition()
    {
        if (GameManager.savedata.GetTaskStateByID(TaskID) is not { } saved) return 0;

        // Master tasks count runes as they are gained; only achievements ask how many are held.
        if (type != TaskType.HaveRune) saved.progress = TaskGoal.Measure(type, finishtype) ?? saved.progress;
        return saved.progress;
    }
}
