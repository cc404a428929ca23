/*
 * Keeps one daily task's state and progress, while its definition is looked up by id on each
 * GetInfo call.
 */
namespace Lampshore.Game;

public sealed partial class DailyTaskSave
{
    [Column("ID")] public int id;

    /// <summary>1 once its reward has been taken.</summary>
    [Column("State")] public int state;

    [Column("BeginTime", None = "0")] public DateTime begintime;
    [Column("Progress")] public double progress;

    public DailyTaskInfo? GetInfo() => GameManager.localdata.GetDailyTaskInfo(id);
}
