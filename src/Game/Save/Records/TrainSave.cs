namespace Lampshore.Game;

/// <summary>An unlocked training slot.</summary>
public sealed class TrainSave
{
    /// <summary>The <see cref="traintime"/> of a free slot.</summary>
    public const string NotTraining = "0";

    [Column("ID")] public int id;

    /// <summary>0 while the slot is free.</summary>
    [Column("HeroID")] public int heroid;

    /// <summary>When the training began, in the form of <see cref="TimeUtil.ToText"/>.</summary>
    [Column("TrainTime")] public string traintime = NotTraining;

    /// <summary>Minutes, as a decimal number.</summary>
    [Column("NeedTime")] public string needtime = "0";

    [Column("RewardCount")] public int rewardcount;

    /// <summary>Crystals for finishing at once.</summary>
    [Column("SpeedCost")] public int speedcost;

    internal void Free()
    {
        heroid = 0;
        traintime = NotTraining;
    }
}
