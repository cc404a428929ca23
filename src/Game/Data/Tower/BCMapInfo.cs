namespace Lampshore.Game;

public enum BCRoundType { FIGHT, HELPER, SPRING, BOSS, EMPTY, FLAG, FOG, MYSTERY }

/// <summary>A floor map of the boss tower.</summary>
public sealed class BCMapInfo(DesignRow row)
{
    public readonly int id = row.Int("Id"), level = row.Int("Level"), Degree = row.Int("Degree");

    /// <summary>The floor's nodes in map order.</summary>
    public readonly List<BCRoundType> list = row["Map"].List(',', node => (BCRoundType)node.Int());

    /// <summary>What the floor's chest holds.</summary>
    public readonly List<Reward> rewardList = row["Reward"].Rewards();

    public readonly List<int> equipPool = row.Optional("EquipPool").Ints();
}
