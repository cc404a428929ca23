/*
 * Numbers the kinds of player action, which TaskInfo casts straight from the TaskType column, so
 * the values must stay in step with the design data.
 */
namespace Lampshore.Game;

/// <summary>What the player did, as features report it and as tasks and achievements count it.</summary>
public enum TaskType
{
    /// <summary>
    /// Names without a number count on from the one before: ComposeRune is 2 and GetBox 5. A name
    /// inserted mid-line shifts those after it, up to the next explicit value.
    /// </summary>
    UpCard = 1, ComposeRune, MatchFight, MatchVictory, GetBox,
    MasterBuy = 6, MatchTopTwo, OnlineTime, CardQualityOver, ClearLevel,
    RuneDecompose = 11, MatchComposeTowStar, MatchComposeThreeStar, MatchVictoryStreak, MatchKill,
    MatchGet = 16, OpenBox, MatchDrawCard, BoxOpen, RuneComposeLevelOver,
    TalentLevelUp = 21, CoinCost, MatchFightWithCard, BoxOpenShop, ChessPlayerDraw,
    ChallengeLevelComplete = 26, CompleteAll, ChessPlayerDrawCrystal, RuneDrawCrystal, OpenBoxDiamondSpeedUp,
    LevelUp = 31, HaveQualityCard, HaveVocationCard, HaveRune, HaveChessPlayer,
    VocationSquad = 36, HeroLevelUpStar, HeroGain, RuneTypeGain, ChallengeChapter,
    RuneLevelCompose = 41, MainGuide, ChanllgePoints, CleanCount, BuyPowerCount,
    HeroAdvance = 46, AdvanceEquipCompose, GetMaterialBag, PersonalEquipCompose, StartSendCount,
    /// <summary>
    /// The last line runs from 51 to TodayLogin at 54.
    /// </summary>
    FinishSendCount = 51, AwakeCount, AllAwakeHeroCount, TodayLogin,
}
