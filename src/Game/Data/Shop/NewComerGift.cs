namespace Lampshore.Game;

/// <summary>An offer to a new player, for diamonds.</summary>
public sealed class NewComerGift(DesignRow row)
{
    public readonly int id = row.Int("ID"), price = row.Int("Price"), originalPrice = row.Int("OriginalPrice");

    /// <summary>The seconds for which it stands.</summary>
    public readonly int time = row.Int("Time");

    /// <summary>The band of players that it is meant for.</summary>
    public readonly int difficulty = row.Int("Difficulty");

    public readonly List<Reward> cardlist = row["RewardCard"].Rewards();

    /// <summary>The animation that each reward is shown with.</summary>
    public readonly List<string> animationList = Animations(row["RewardCard"]);

    /// <summary>A reward names its animation in a fourth part, or else keeps that of the one before.</summary>
    static List<string> Animations(DesignCell rewards)
    {
        string animation = "idle";
        return rewards.List('/', reward => animation = reward.Texts().ElementAtOrDefault(3) ?? animation);
    }
}
