namespace Lampshore.Game;

/// <summary>A tier of the cumulative top-up activity. Offline tiers are told apart by their id, a server's by their target.</summary>
public sealed class PayRewardSave
{
    [Column] public int ID;

    /// <summary>1 once claimed.</summary>
    [Column] public int State;

    /// <summary>Its rewards with every card drawn; none while there was nothing to draw.</summary>
    [Column("Rewards")] public ActivityRewardList? list;

    public List<Reward> rewards = [];
    public DateTime starttime;

    /// <summary>Yuan to be paid.</summary>
    [Column("Target")] public int target;

    public DateTime endtime;
}
