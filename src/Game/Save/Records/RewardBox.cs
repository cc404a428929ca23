namespace Lampshore.Game;

/// <summary>A rank reward box. The template supplies these and nothing changes them.</summary>
public sealed class RewardBox
{
    [Column("ID")] public int id;
    [Column("Get")] public int get;
    [Column("CurrentCount")] public int currentcount;
}
