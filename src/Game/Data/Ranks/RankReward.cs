namespace Lampshore.Game;

/// <summary>A weekly reward for the number of ranked matches played.</summary>
public sealed class RankReward(DesignRow row)
{
    public readonly int id = row.Int("Id"), sortIndex = row.Int("SortIndex");

    /// <summary>The number of matches that earns it.</summary>
    public readonly int value = row.Int("Value");

    /// <summary>It serves players who began the week within these ranks.</summary>
    public readonly int minRank = row.Optional("Range").Ints().ElementAtOrDefault(0),
        maxRank = row.Optional("Range").Ints().ElementAtOrDefault(1);

    public List<Reward> rewards { get; private set; } = row.Optional("RewardItem").Rewards();

    /// <summary>The same row with other rewards.</summary>
    public RankReward Copy(List<Reward> rewards)
    {
        var copy = (RankReward)MemberwiseClone();
        copy.rewards = rewards;
        return copy;
    }
}
