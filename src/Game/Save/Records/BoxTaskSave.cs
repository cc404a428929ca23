namespace Lampshore.Game;

/// <summary>A task of the box-task period.</summary>
public sealed class BoxTaskSave
{
    /// <summary>Its position in the list.</summary>
    [Column] public int ID;

    [Column] public int Progress, TaskID;

    /// <summary>1 once its reward has been taken.</summary>
    [Column] public int State;

    /// <summary>What claiming it gave.</summary>
    [Column("Rewards")] public ActivityRewardList? list;

    public BoxTaskInfo? GetInfo() => GameManager.localdata.GetBoxTaskInfo(TaskID);
}
