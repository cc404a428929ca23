namespace Lampshore.Game;

/// <summary>One slot of a rune page; the slots take the three colours in turn.</summary>
public sealed class RunePageInfo
{
    /// <summary>The rune; 0 for an empty slot.</summary>
    [Column] public int ID;

    [Column] public int Page;
    [Column("IndexSite")] public int index;
}
