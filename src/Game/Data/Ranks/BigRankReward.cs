namespace Lampshore.Game;

/// <summary>What reaching a big rank gives, once.</summary>
public sealed class BigRankReward(DesignRow row)
{
    public readonly int id = row.Int("Id");
    public readonly string name = row.Text("Name"), icon = row.Text("Icon");
    public readonly List<Reward> rewardList = row.Optional("Reward").Rewards();
}
