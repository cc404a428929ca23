namespace Lampshore.Game;

public enum BattleType
{
    BattleTest = 0,
    BattleChallenge = 1, // the adventure
    BattleRank = 2,
    BattleTrain = 3,
    MonsterRound = 4,
    BOSSCHALLENGE = 5, // the tower
    GUIDE00 = 6, // the story fight that opens the game
    BattleTeamTrain = 7, // practice with fixed teams
}
