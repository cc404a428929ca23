namespace Lampshore.Game;

/// <summary>What daily tasks and the tasks of the box track share.</summary>
public abstract class BaseDailyTaskInfo(DesignRow row, string note, List<Reward> rewards, int difficulty = 0)
{
    public readonly int id = row.Int("ID");
    public readonly TaskType type = (TaskType)row.Int("TaskType");

    /// <summary>The further parameters of its type.</summary>
    public readonly List<int> typeExtra = row.Optional("TypeExtra").Ints();

    /// <summary>The activity points that it gives.</summary>
    public readonly int active = row.Int("Active");

    public readonly List<Reward> rewardlist = rewards;
    public readonly string name = row.Text("Name"), note = note;
    public readonly int difficulty = difficulty;

    /// <summary>The count that finishes it.</summary>
    public abstract int GetCondition();

    public string GetNote() => TaskGoal.Describe(type, note, GetCondition(), typeExtra);
}
