namespace Lampshore.Game;

/// <summary>A task of the box track.</summary>
public sealed class BoxTaskInfo(DesignRow row) : BaseDailyTaskInfo(row, row.Text("Des"), row["Reward"].Rewards())
{
    public readonly List<int> condition = row["Condition"].Ints();

    public override int GetCondition() => condition[0];
}
