namespace Lampshore.Game;

/// <summary>A master task.</summary>
public sealed class TaskSave
{
    [Column] public int ID;
    [Column("Progress")] public int progress;

    /// <summary>0 until its reward has been taken.</summary>
    [Column("State")] public int state;

    public TaskInfo? GetInfo() => GameManager.localdata.GetTaskMasterByID(ID);
}
