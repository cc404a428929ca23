namespace Lampshore.Game;

/// <summary>A trophy milestone.</summary>
public sealed class RewardCupSave
{
    [Column("ID")] public int id;

    /// <summary>1 once claimed.</summary>
    [Column("State")] public int state;
}
