namespace Lampshore.Game;

/// <summary>What a milestone of diamond summons gives.</summary>
public sealed class CallRewardInfo(DesignRow row)
{
    public readonly int id = row.Int("ID"), crystalcount = row.Int("CrystalCount"), piececount = row.Int("PieceCount");
}
