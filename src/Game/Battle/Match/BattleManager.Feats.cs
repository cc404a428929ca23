/*
 * Collects the player's feats of a match in battleAchievementList, which BattleEndHandle passes to
 * the settlement of a ranked one. BattleAchievementInit clears the list and the counters and flags
 * behind it, so it has to run before anything is recorded. At the end CheckBattleAchievementAtEnd
 * judges the last board and those counters, and adds what was earned through Earn.
 */
using System.Collections;
using static Lampshore.Game.BattleAchievementType;

namespace Lampshore.Game;

// The player's feats in a match, which add to the score of a ranked one.
public sealed partial class BattleManager
{
    const int ManyRefreshes = 20, ManyCoins = 30, SeveralOranges = 2, SeveralAssassins = 3;

    /// <summary>A match won before this round is quick, and one won after it is long.</summary>
    const int UsualLastRound = 7;

    const int FastMinutes = 8, FastestMinutes = 5;

    static readonly Wait minute = Wait.RealSeconds(60);

    /// <summary>
    /// monsterHunter starts true, so that feat is earned unless something clears the flag during
    /// the match.
    /// </summary>
    public void BattleAchievementInit()
    {
        battleAchievementList.Clear();
        cardRefreshCount = 0;
        monsterHunter = true;
        backwardTenHp = false;
        battleDuration = 0;
    }

    public void AddBattleAchievement(BattleAchievementType type)
    {
        if (!battleAchievementList.Contains(type)) battleAchievementList.Add(type);
    }

    /// <param name="record">The player's last board.</param>
    public void CheckBattleAchievementAtEnd(BattleRecordHeroInfo record, bool midQuit)
    {
        // An id without hero info keeps its star here, so it still counts towards FairStars.
        var heroes = record.heroIds.Zip(record.heroStars, (id, star) => (Info: Data.GetHeroInfo(id), Star: star)).ToList();
        // Equal infos count once, so copies of one hero don't add up.
        int Different(Func<HeroInfo, bool> kind) => heroes.Select(hero => hero.Info).OfType<HeroInfo>().Distinct().Count(kind);
        Earn(
            (Shoseiroku, heroes.Exists(hero => hero is { Star: Hero.MostStars, Info.quality: Quality.Orange })),
            (EmptyDeck, cardRefreshCount >= ManyRefreshes),
            (MonsterHunter, monsterHunter),
            (QualityExcellent, Different(hero => hero.quality == Quality.Orange) >= SeveralOranges),
            (FairStars, heroes.Count(hero => hero.Star == Hero.MostStars) >= Formation.FullTeam));

        // The feats above are earned even in defeat. Those below need the player's field to be the
        // only one left and, after leaving midway, a midQuitInfo that says it is won.
        if (!HasPlayerWon || (midQuit && Account.midQuitInfo?.IsWin() != true)) return;
        Earn(
            (AssassinsCreed, Different(hero => hero.vocation == VocationType.ASSASSIN) >= SeveralAssassins),
            (Rich, Mine.coin >= ManyCoins),
            (FasterMaster, round < UsualLastRound),
            (PerseverancePrevails, round > UsualLastRound),
            (RiseCatch, backwardTenHp),
            (FullHpVictory, Mine.hp == Mine.maxhp),
            (Comeback, Mine.hp == 1),
            (FastBreak, battleDuration <= FastMinutes),
            (TheChosenOne, battleDuration <= FastestMinutes && Mine.hp >= Mine.maxhp));
    }

    /// <summary>Tells the tasks how many heroes of each vocation stood on the player's last board.</summary>
    public void CheckVocationSquadAchievement(BattleRecordHeroInfo record)
    {
        // Copies count here, unlike in Different: three of one assassin make a squad of 3.
        var squads = record.heroIds.Select(Data.GetHeroInfo).OfType<HeroInfo>().CountBy(hero => hero.vocation);
        foreach (var (vocation, size) in squads.OrderBy(squad => squad.Key))
            Save.CheckTaskByType(TaskType.VocationSquad, 1, [size, (int)vocation], [true, false]);
    }

    void Earn(params ReadOnlySpan<(BattleAchievementType Feat, bool Done)> feats)
    {
        foreach (var (feat, done) in feats)
        {
            if (done) AddBattleAchievement(feat);
        }
    }

    IEnumerator CheckBattleDuration()
    {
        // Counts full minutes, so a win after 8:59 still has 8 and is fast. Counting stops at 9,
        // the first value past the limit.
        for (; battleDuration <= FastMinutes; battleDuration++) yield return minute;
    }
}
