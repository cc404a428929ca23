namespace Lampshore.Game;

/// <summary>A reward for reaching an account level.</summary>
public sealed class LevelRewardSave
{
    [Column] public int ID;

    /// <summary>1 once claimed.</summary>
    [Column] public int State;

    /// <summary>What claiming it gave.</summary>
    [Column("Rewards")] public ActivityRewardList? list;
}
