namespace Lampshore.Game;

/// <summary>The rewards of one tier or milestone, as they were drawn.</summary>
public sealed class ActivityRewardList
{
    public List<Reward> rewards = [];

    /// <summary>1 once claimed.</summary>
    public int state;
}
