namespace Lampshore.Game;

public sealed partial class LocalData
{
    /// <summary>The table begins with the starting commander's rows, one for each network mode.</summary>
    const int StartingCommanderRows = 2;

    public readonly DesignTable<SkillInfo> chessSkillList = new(skill => skill.id);
    public readonly DesignTable<ChessTalent> chessTalentLlist = new(talent => talent.id);

    /// <summary>Every row of the table.</summary>
    public readonly DesignTable<ChessPlayerInfo> chessplayerlist = new(commander => commander.id);

    /// <summary>The commanders offered to the player: the starting one only once.</summary>
    public readonly DesignTable<ChessPlayerInfo> chessPlayerList = new();

    void ReadCommanders(DesignReader db)
    {
        chessSkillList.Fill(db.Read("ChessPlayerSkill", row => SkillInfo.ReadCommanderSkill(row, buffs)));
        chessTalentLlist.Fill(db.Read("ChessPlayerTalent", row => new ChessTalent(row)));
        chessplayerlist.Fill(db.Read("ChessPlayerInfo", row => new ChessPlayerInfo(row)));
        var others = chessplayerlist.Skip(StartingCommanderRows);
        chessPlayerList.Fill(GetChessPlayerById(1) is { } starting ? others.Prepend(starting) : others);
    }

    public ChessPlayerInfo? GetChessPlayerById(int id) => chessplayerlist.ById(GameManager.GetChessPlayerId(id));

    /// <summary>For an id that the content compiler has checked.</summary>
    public ChessPlayerInfo KnownCommander(int id) => chessplayerlist.Known(GameManager.GetChessPlayerId(id));

    public SkillInfo? GetChessSkill(int id) => chessSkillList.ById(id);

    public ChessTalent? GetChessTalent(int id) => chessTalentLlist.ById(id);

    /// <param name="filter">0 for all offered commanders, 1 for those that the player owns, 2 for the others.</param>
    public List<int> GetChessPlayerIdList(int filter) =>
    [
        .. chessPlayerList.Select(commander => commander.id)
            .Where(id => filter == 0 || (filter, Save.GetChessPlayerSave(id)?.state ?? 0) is (1, 1) or (2, 0)),
    ];

    /// <summary>The pieces that it takes to bring the player's commander from its level to the highest.</summary>
    public int GetChessPlayerLvFullPieceCount(int id)
    {
        int level = Save.GetChessPlayerSave(id)?.lv ?? 1;
        return KnownCommander(id).levelUpCount.Take(ChessPlayerInfo.MaxLevel - 1).Skip(level - 1).Sum();
    }

    public bool CheckChessPlayerCanLvFull(int chessPlayerId) =>
        Save.GetChessPlayerSave(chessPlayerId) is { } held && held.piececount >= GetChessPlayerLvFullPieceCount(chessPlayerId);
}
