namespace Lampshore.Game;

/// <summary>What the player is told about one kind of reward.</summary>
public sealed class RewardTypeInfo(DesignRow row)
{
    public readonly RewardType type = (RewardType)row.Int("Type");
    public readonly string des = row.Text("Des"), rewardDes = row.Text("RewardDes");

    /// <summary>Where it is found.</summary>
    public readonly List<string> gainWayList = row.Optional("GainWay").Texts();
}
