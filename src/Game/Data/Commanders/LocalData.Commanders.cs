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

    public SkillInfo? GetChessSkill(int id) => chessSkillList.ById(id);

    public ChessTalent? GetChessTalent(int id) => chessTalentLlist.ById(id);

    /// <summary>The pieces that the player's commander still needs to reach its highest level.</summary>
    public int GetChessPlayerLvFullPieceCount(int id) =>
        GetChessPlayerById(id).levelUpCount.Take(ChessPlayerInfo.MaxLevel - 1).Skip(Save.GetChessPlayerSave(id).lv - 1).Sum();
}
