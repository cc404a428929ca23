namespace Lampshore.Game;

/// <summary>What some heroes count for an achievement of their own.</summary>
enum Deed { Dodge, SkillKill, KillSilenced, KillStunned, Summon, Copy }

/// <summary>
/// What the player's units report to tasks and to a match's achievements. Some heroes have an achievement of their own, for which they
/// count their deeds of a round in <see cref="Hero.roundCheckCount"/>.
/// </summary>
static class Deeds
{
    /// <summary>A rescue counts when an ally has less than this share of its health.</summary>
    const float NearDeath = .1f;

    const int Rescuer = 521;

    /// <summary>So many merged heroes in the first round make a born winner.</summary>
    const int NaturalWinHeroes = 3;

    static readonly Dictionary<int, Deed> deedOfHero = new()
    {
        [402] = Deed.Dodge, [421] = Deed.KillSilenced, [721] = Deed.KillStunned, [602] = Deed.Summon, [623] = Deed.Copy,
        [231] = Deed.SkillKill, [431] = Deed.SkillKill, [511] = Deed.SkillKill, [902] = Deed.SkillKill, [903] = Deed.SkillKill,
    };

    /// <summary>Heroes whose deeds must be done in one cast, and how many it takes. Each cast starts the count anew until then.</summary>
    static readonly Dictionary<int, int> deedsInOneCast = new() { [231] = 2, [511] = 2, [431] = 3, [903] = 3, [902] = 4, [702] = 6 };

    static BattleManager Match => BattleManager.GetInstance();

    public static void Note(this Hero unit, Deed deed)
    {
        if (unit.IsPlayerHero() && deedOfHero.TryGetValue(unit.BaseHeroId, out var own) && own == deed) unit.roundCheckCount++;
    }

    public static void NoteCast(this Hero unit)
    {
        if (!unit.IsPlayerHero() || Match.battletype != BattleType.BattleRank) return;
        if (unit.roundCheckCount < deedsInOneCast.GetValueOrDefault(unit.BaseHeroId)) unit.roundCheckCount = 0;
        if (unit.BaseHeroId == Rescuer && unit.field.myherolist.Exists(ally => ally.attribute.GetHpPercent() < NearDeath))
            Match.AddBattleAchievement(BattleAchievementType.SpeedSupport);
    }

    public static void NoteNewStar(this Hero unit)
    {
        int star = unit.star;
        if (Match.battletype == BattleType.BattleRank && star <= Hero.MostStars)
            Save.CheckTaskByType(star == Hero.MostStars ? TaskType.MatchComposeThreeStar : TaskType.MatchComposeTowStar, 1);
        Save.CheckTaskByType(TaskType.HeroLevelUpStar, 1, [star]);
        if (Match.round == 1 && unit.field.GetTeamAndReadyHeroes().Count(hero => hero.star > 1) >= NaturalWinHeroes)
            Match.AddBattleAchievement(BattleAchievementType.NaturalWin);
    }
}
