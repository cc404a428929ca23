namespace Lampshore.Game;

/// <summary>How far a lockable feature has been introduced to the player.</summary>
public sealed class GuideSave
{
    [Column("ID")] public int id;

    /// <summary>1 when its unlocking has been presented, or needs no presenting.</summary>
    [Column("ShowState")] public int state;

    /// <summary>1 when its tutorial is finished, or there is none.</summary>
    [Column("Finish")] public int finish;
}
