namespace Lampshore.Game;

/// <summary>An entry of the ranked match history.</summary>
public sealed class RankRecordInfo
{
    [Column("Id")] public int id;
    [Column("RankRecordInfo")] public HistoryRecordInfo recordInfo;

    /// <summary>What the match did to the rank score; 0 until it has been settled.</summary>
    [Column("AddScore")] public int addScore;
}
