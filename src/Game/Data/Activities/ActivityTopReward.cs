namespace Lampshore.Game;

/// <summary>A milestone of the box track. Each period runs through the stages of one degree.</summary>
public sealed class ActivityTopReward(DesignRow row)
{
    public readonly int id = row.Int("Id"), degree = row.Int("Degree"), stage = row.Int("Stage");
    public readonly Reward? normalReward = row.OptionalOrZero("NormalReward").Reward();
    public readonly Reward? vipReward = row.OptionalOrZero("VipReward").Reward();
}
