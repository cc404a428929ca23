namespace Lampshore.Game;

/// <summary>A commander that the player owns or collects pieces of.</summary>
public sealed class ChessPlayerSave
{
    [Column("Id")] public int id;
    [Column("Lv")] public int lv = 1;

    /// <summary>1 when owned.</summary>
    [Column("State")] public int state;

    [Column("PieceCount")] public int piececount;
}
