namespace Lampshore.Game;

/// <summary>Where the player comes from, or wants to go, when the main menu is reached again.</summary>
public enum BackMainType
{
    ROOT, Rank, Challenge, Shop, Card, ChessPlayer, Activity, Rune, BattleChallenge, BattleChallengeWin, SkipCard, SkipRune,
    SkipChessPlayer, SkipShop, RewardBox, BattleReady, BOSSCHALLENGE, NewComer, BossTrain, BattleTrain, Bag, SkipCardAdvance, SkipCardAwake,
}
