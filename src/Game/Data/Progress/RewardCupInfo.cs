namespace Lampshore.Game;

/// <summary>A reward to claim for a number of trophies.</summary>
public sealed class RewardCupInfo(DesignRow row)
{
    public readonly int ID = row.Int("ID"), RewardCupCount = row.Int("RewardCup");
    public readonly List<Reward> RewardList = row["RewardCount"].Rewards();
}
