namespace Lampshore.Game;

/// <summary>The star boxes of one scene of the world map.</summary>
public sealed class SceneRewardState
{
    public const int Boxes = 4;

    [Column("ID")] public int id;

    /// <summary>1 for each box that has been claimed.</summary>
    [Column("BoxReward")] public List<int> boxrewardstate = [];
}
