namespace Lampshore.Game;

/// <summary>The player's side of a finished ranked match.</summary>
public sealed partial class HistoryRecordInfo
{
    public int chessPlayerId;

    /// <summary>The place, 1 to 5.</summary>
    public int rankPosition;

    public BattleRecordHeroInfo? battleRecordHeroInfo = new();

    /// <summary>The player's rank before the match was settled.</summary>
    public int rank;
}
