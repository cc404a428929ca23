namespace Lampshore.Game;

/// <summary>The heroes that the lucky chest shows as a foretaste.</summary>
public sealed partial class LuckyBoxReward
{
    public List<Reward> relist = [];

    /// <summary>One hero of each quality, in random order.</summary>
    public static List<Reward> GetShowLuckyReward() => GameManager.RandomSort(
        from quality in new[] { Quality.Green, Quality.Blue, Quality.Purple, Quality.Orange }
        select new Reward(RewardType.Hero, Rng.Pick(Data.GetQuailtyCardDontLimit(quality)).id, 0));
}
