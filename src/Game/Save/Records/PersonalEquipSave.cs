namespace Lampshore.Game;

/// <summary>A hero's personal treasure.</summary>
public sealed class PersonalEquipSave
{
    [Column("ID")] public int id;

    /// <summary>It may be composed.</summary>
    [Column("LockState")] public bool unlockstate;

    /// <summary>0 until it has been composed.</summary>
    [Column("Level")] public int level;

    [Column("IsUse")] public int isuse;
}
