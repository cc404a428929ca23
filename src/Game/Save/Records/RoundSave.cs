namespace Lampshore.Game;

/// <summary>A node on the round map of the stage being played.</summary>
public sealed class RoundSave
{
    [Column("ID")] public int id;

    /// <summary>It has been played.</summary>
    [Column("State")] public bool state;

    [Column("UnLock")] public bool Unlock;

    /// <summary>True until a loss is recorded.</summary>
    [Column("IsWin")] public bool iswin;

    [Column("IsHard")] public bool ishard;
    [Column("GainMagicCard")] public bool gainMagicCard;

    /// <summary>Its find has been granted. That goes to the account, so neither a step back nor a restart puts it there again.</summary>
    [Column("Rewarded")] public bool rewarded;

    /// <summary>Its place on the map, counted from 1.</summary>
    public int Step => id / ChallengeRoundInfo.CodesPerRound;

    internal void MakeUnplayed(bool unlocked)
    {
        state = false;
        Unlock = unlocked;
        iswin = true;
    }
}
