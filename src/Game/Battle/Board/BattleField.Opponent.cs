namespace Lampshore.Game;

// What the screens say about this round's opponent, and other small questions of theirs.
public sealed partial class BattleField
{
    /// <summary>For what happens only in a fight against another participant: that field, and its commander on this board.</summary>
    BattleField Opponent => rival ?? throw new InvalidOperationException($"{player.playername} fights no other participant");

    internal ChessPlayer OpposingCommander =>
        rivalchessplayer ?? throw new InvalidOperationException($"{player.playername} faces no commander");

    /// <summary>The field on whose board its fight takes place.</summary>
    internal BattleField Host => usingSelfField ? this : Opponent;

    /// <summary>The units that this field meets are copies of a team that fights elsewhere.</summary>
    public bool RivalIsMirror() => rival?.rival != null && rival.rival != this;

    /// <param name="checkMirror">Says so when it is only a copy of the rival's team.</param>
    public string GetRivalName(bool checkMirror) => Match.battletype switch
    {
        BattleType.BattleChallenge or BattleType.BOSSCHALLENGE => Match.rounddetail.name,
        BattleType.GUIDE00 or BattleType.BattleTeamTrain => "未知",
        _ when !FacesParticipant => monsterround?.name ?? "",
        _ when rival == null => "",
        _ => rival.player.playername + (checkMirror && rival.rival != this ? "(分身)" : ""),
    };

    /// <summary>The id of the rival's commander; empty when there is no rival, and none when only a copy of its team comes.</summary>
    public string? GetCurrentRivalChessID() =>
        !FacesParticipant || rival == null ? "" : RivalIsMirror() ? null : rival.player.chessplayer.ToString();

    /// <summary>Labels and projectiles are made only for such a field.</summary>
    public bool IsCurrentOrMine() => this == mine || IsCurrent();

    public List<EquipInfoVo> GetAllEquip() => [.. player.equipBagList];

    public void TestFullHp() => AddHp(maxhp, true);

    bool FacesParticipant => Match.battletype is BattleType.BattleTest or BattleType.BattleTrain
        || (Match.battletype == BattleType.BattleRank && monsterround == null);
}
