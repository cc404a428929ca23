/*
 * Pairs the kinds of in-match feat with the table rows that score them; LocalData looks a row up
 * by type, or collects the rows of one grade.
 */
namespace Lampshore.Game;

public enum BattleAchievementType
{
    /// <summary>
    /// The numbers are matched against the Type column, so renumbering would attach a feat to
    /// another row.
    /// </summary>
    Martyrdom = 1, EmptyDeck, MonsterHunter, AssassinsCreed, NaturalWin,
    Rich = 6, PerseverancePrevails, StreakingTenRounds, ExplosiveDps, Nurse,
    QualityExcellent = 11, FasterMaster, RiseCatch, FullHpVictory, FairStars,
    Comeback = 16, RoundKillAtLeastFive, Shoseiroku, MidClose, KingOfBots,
    LunaComes = 21, Anatman, ElementalBoon, PharaohOfWrath, PowerOfDragonVein,
    ForestDarling = 26, Flame, Resolve, AbyssalMaw, HealingSalve,
    HolyLightRuling = 31, SuzerainOfWater, SpeedSupport, MultipleCasts, Freeze,
    Member = 36, FastBreak, TheChosenOne,
}

/// <summary>A feat within one ranked match, which adds to the match's score.</summary>
public sealed class BattleAchievementInfo(DesignRow row)
{
    public readonly int id = row.Int("ID"), score = row.Int("Score"), grade = row.Int("Degree");
    public readonly string name = row.Text("Name"), des = row.Text("Desc");
    /// <summary>
    /// The cast accepts undeclared numbers too. When two rows share a type, a lookup by type gives
    /// the first in table order.
    /// </summary>
    public readonly BattleAchievementType type = (BattleAchievementType)row.Int("Type");
}
