/*
 * Adds a daily task's level, difficulty and dealing flag to the shared base, and supplies the
 * count its note shows.
 */
namespace Lampshore.Game;

public sealed class DailyTaskInfo(DesignRow row)
    : BaseDailyTaskInfo(row, row.Text("Note"), row.OptionalOrZero("Reward").Rewards(), row.Int("Difficulty"))
{
    public readonly int lv = row.Int("Lv"), condition = row.Int("Condition");

    /// <summary>It is dealt every day.</summary>
    public readonly bool onRand = row.Flag("OnRand");

    public override int GetCondition() => condition;
}
