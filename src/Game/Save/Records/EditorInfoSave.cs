namespace Lampshore.Game;

/// <summary>What a deck page is played with.</summary>
public sealed class EditorInfoSave
{
    [Column] public int Page, RunePage;
    [Column("ChessPlayerID")] public int ChessPalyerID;
    [Column] public int CardGroup;
}
