namespace Lampshore.Tests.Battle;

/// <summary>
/// A bare board of the real game: a test match of two participants in its first preparation, without clock, computer play, bonuses or
/// commander skills. A test puts units on <see cref="Field"/> and then lets them <see cref="Fight"/>, or works on them while they
/// <see cref="StandStill"/>.
/// </summary>
public abstract class BoardTest : GameTest
{
    protected override bool ShowsBattles => false;

    /// <summary>A plain hero of each reach.</summary>
    protected const int Melee = 501, Ranged = 101;

    /// <summary>The field under test, and that of the participant whose bonuses its rival units have.</summary>
    protected BattleField Field { get; private set; } = null!;

    protected BattleField Other { get; private set; } = null!;

    protected static BattleManager Match => BattleManager.GetInstance();

    /// <summary>Putting a hero works out the own team's numbers and bonds anew, as it does in the game.</summary>
    protected virtual bool RefreshesTeam => true;

    /// <summary>Opens the board; whatever stood on an earlier one is gone. Putting a unit opens it too.</summary>
    /// <param name="shown">Otherwise it is a computer player's, which nobody looks at: there blows land without animations.</param>
    /// <param name="type">The rules that hold once it is open.</param>
    protected BattleField OpenBoard(bool shown = true, BattleType type = BattleType.BattleTest)
    {
        Match.EndBattle();
        Match.StartRankBattle(BattleType.BattleTest, 2);
        Host.RunUntil(() => Match.aiCanHandle);
        Match.battletype = type;
        Match.preparetimeCountingSwitch = false;
        Match.aiCanHandle = false;
        Match.fieldlist.ForEach(TakeBonusesAway);

        (Field, Other) = shown ? (Match.fieldlist[0], Match.fieldlist[1]) : (Match.fieldlist[1], Match.fieldlist[0]);
        Field.usingSelfField = true;
        Other.usingSelfField = true;
        Other.rival = null!;
        // An unwatched fight is slow for as long as the player's goes on.
        if (!shown) Other.progress = RoundProgress.FIGHTEND2;
        return Field;
    }

    /// <summary>A hero of the own side; its half has the columns 0 to 3.</summary>
    protected Hero Own(int id = Melee, int row = 3, int column = 3, int star = 1, int lv = 1, int treasure = 0) =>
        Put(TeamType.SELF, id, row, column, star, lv, treasure);

    protected Hero Rival(int id = Melee, int row = 3, int column = 4, int star = 1, int lv = 1, int treasure = 0) =>
        Put(TeamType.RIVAL, id, row, column, star, lv, treasure);

    protected Hero Monster(int id, int row = 3, int column = 5, int star = 1, int lv = 1, TeamType side = TeamType.RIVAL) =>
        Board.InitMonster(id, star, lv, Board.grids[row, column], side);

    /// <summary>A hero in the first free slot of the bench.</summary>
    protected Hero Benched(int id = Melee, int star = 1, int lv = 1) =>
        Board.InitHero(id, star, lv, [], 0, 0, null, TeamType.SELF, battle: false);

    /// <summary>The fight is on, but nobody acts by himself. Buffs and animations go on when frames are stepped.</summary>
    protected void StandStill() => Board.progress = RoundProgress.FIGHTING2;

    /// <summary>Opens the fight with its skills and jumps, and returns when the units have been let loose.</summary>
    protected void Fight()
    {
        Field.timeCounting = BattleField.FightSeconds;
        Field.timeCountingSwitch = true;
        Field.progress = RoundProgress.FIGHTING1;
        Field.StartSequence(Field.waitforHeroArrive(0));
        Host.RunUntil(() => Field.progress > RoundProgress.FIGHTING1);
    }

    /// <summary>Fights until one side has fallen, and answers whether the own one has won. The units are still there to look at.</summary>
    protected bool FightToTheEnd(float seconds = 300)
    {
        if (Field.progress < RoundProgress.FIGHTING1) Fight();
        Host.RunUntil(() => Field.progress == RoundProgress.FIGHTEND3, seconds);
        return Field.serialwincount > 0;
    }

    /// <summary>A cell by two digits: its row and its column.</summary>
    protected Grid At(int cell) => Board.grids[cell / 10, cell % 10];

    protected IEnumerable<Grid> Cells(string names) =>
        names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => At(int.Parse(name)));

    protected static string Names(IEnumerable<Grid?> cells) => string.Join(' ', cells.Select(cell => $"{cell?.yindex}{cell?.xindex}"));

    BattleField Board => Field.Exists() ? Field : OpenBoard();

    Hero Put(TeamType side, int id, int row, int column, int star, int lv, int treasure) =>
        Board.InitHero(id, star, lv, [], treasure, Math.Sign(treasure), Board.grids[row, column], side, RefreshesTeam);

    static void TakeBonusesAway(BattleField field)
    {
        field.player.runeaddlist.Clear();
        field.player.vocationskilllist.Clear();
        field.player.chessplaeraddlist.Clear();
        field.player.RefreshPlayerAttribute();
        field.chess.cdskilllist.Clear();
        field.chess.driveSkillList.Clear();
    }
}
