/*
 * Tracks one day's activity points and derives each chest's claim state from them and the stored
 * flags; Reset restores the starting values, including the five changes.
 */
namespace Lampshore.Game;

/// <summary>Today's activity points and the chests that they open.</summary>
public sealed class DailyTaskProgress
{
    public const int Chests = 5;

    const int DailyChanges = 5, PointsPerChest = 20;

    [Column("ActiveCount")] public int Activecount;
    [Column("ChangeCount")] public int changeCount = DailyChanges;
    [Column("DrawBoxStat1")] public int drawboxstat1;
    [Column("DrawBoxStat2")] public int drawboxstat2;
    [Column("DrawBoxStat3")] public int drawboxstat3;

    /// <summary>For each chest 0, or 2 once it has been opened.</summary>
    public int[] rewardGainState = new int[Chests];

    [Column]
    List<int> RewardGainState
    {
        get => [.. rewardGainState];
        // Appending five zeros before cutting to five keeps every chest index valid whatever
        // length was stored: [2] becomes [2, 0, 0, 0, 0].
        set => rewardGainState = [.. value.Concat(new int[Chests]).Take(Chests)];
    }

    /// <param name="chest">From 0.</param>
    public static int PointsFor(int chest) => PointsPerChest * (chest + 1);

    /// <summary>
    /// A stored 1 is claimable whatever the points; a stored 0 depends on them, so chest 2 needs
    /// 60.
    /// </summary>
    public ClaimState StateOf(int chest) => rewardGainState[chest] switch
    {
        0 => Activecount >= PointsFor(chest) ? ClaimState.Claimable : ClaimState.Open,
        1 => ClaimState.Claimable,
        _ => ClaimState.Claimed,
    };

    internal void Reset()
    {
        Activecount = 0;
        changeCount = DailyChanges;
        drawboxstat1 = 0;
        drawboxstat2 = 0;
        drawboxstat3 = 0;
        Array.Clear(rewardGainState);
    }
}
