namespace Lampshore.Game;

/// <summary>
/// The standings of the running ranked match, kept in the save so that a match left midway can still be settled. The lists have
/// one entry for each participant, in the order of placing.
/// </summary>
public sealed partial class BattleRecordInfo
{
    /// <summary>The player's entry in <see cref="ids"/>; the others are ids of computer opponents.</summary>
    public const int PlayerId = 0;

    public List<int> ids = [], hps = [];
    public List<BattleRecordHeroInfo> battleRecordHeroInfos = [];
    public List<int> winRoundCounts = [], loseRoundCounts = [];
    public bool isEnd;
    public int chessPlayerId;

    public BattleRecordInfo() { }

    /// <summary>Takes the present standings of the match.</summary>
    public void Refresh(bool isEnd)
    {
        SaveData.Hooks.RankedMatch?.Describe(this);
        this.isEnd = isEnd;
    }

    public void Clear()
    {
        ids = [];
        hps = [];
        battleRecordHeroInfos = [];
        winRoundCounts = [];
        loseRoundCounts = [];
    }

    public bool IsWin() => ids is [PlayerId, ..];

    public BattleRecordHeroInfo? GetMyBattleRecordHeroInfo() => battleRecordHeroInfos.ElementAtOrDefault(ids.IndexOf(PlayerId));

    /// <summary>The player's entry for the match history; none when the player is not in the record.</summary>
    public HistoryRecordInfo? ConvertToHistoryRecordInfo() => !ids.Contains(PlayerId) ? null : new()
    {
        chessPlayerId = chessPlayerId,
        rankPosition = ids.IndexOf(PlayerId) + 1,
        battleRecordHeroInfo = GetMyBattleRecordHeroInfo(),
        rank = GameManager.savedata.account.rank,
    };
}

/// <summary>The heroes on one participant's board.</summary>
public sealed partial class BattleRecordHeroInfo
{
    public List<int> heroIds = [], heroStars = [];
}
