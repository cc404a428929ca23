namespace Lampshore.Game;

public sealed class AchievementSave
{
    public const int Tiers = 3;

    [Column] public int ID;

    /// <summary>Tiers claimed.</summary>
    [Column("Progress")] public int progress;

    /// <summary>What has been counted so far.</summary>
    [Column("Count")] public int finishcount;
}
