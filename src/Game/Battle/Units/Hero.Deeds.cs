namespace Lampshore.Game;

// What the player's units report to tasks and to a match's achievements. Some heroes have an achievement of their own, for which
// they count their deeds of a round in roundCheckCount.
public partial class Hero
{
    /// <summary>A rescue counts when an ally has less than this share of its health.</summary>
    const float NearDeath = .1f;

    const int Rescuer = 521;

    /// <summary>So many merged heroes in the first round make a born winner.</summary>
    const int NaturalWinHeroes = 3;

    enum Deed { Dodge, SkillKill, KillSilenced, KillStunned, Summon, Copy }

    static readonly Dictionary<int, Deed> deedOfHero = new()
    {
        [402] = Deed.Dodge, [421] = Deed.KillSilenced, [721] = Deed.KillStunned, [602] = Deed.Summon, [623] = Deed.Copy,
        [231] = Deed.SkillKill, [431] = Deed.SkillKill, [511] = Deed.SkillKill, [902] = Deed.SkillKill, [903] = Deed.SkillKill,
    };

    /// <summary>Heroes whose deeds must be done in one cast, and how many it takes. Each cast starts the count anew until then.</summary>
    static readonly Dictionary<int, int> deedsInOneCast = new() { [231] = 2, [511] = 2, [431] = 3, [903] = 3, [902] = 4, [702] = 6 };

    /// <summary>The hero whose achievement it may earn. An advanced form is still the same hero, and a monster is none.</summary>
    public int BaseHeroId => isHero ? GameManager.GetBaseHeroId(heroinfo.id) : 0;

    void Note(Deed deed)
    {
        if (IsPlayerHero() && deedOfHero.TryGetValue(BaseHeroId, out var own) && own == deed) roundCheckCount++;
    }

    void NoteCast()
    {
        if (!IsPlayerHero() || Match.battletype != BattleType.BattleRank) return;
        if (roundCheckCount < deedsInOneCast.GetValueOrDefault(BaseHeroId)) roundCheckCount = 0;
        if (BaseHeroId == Rescuer && field.myherolist.Exists(ally => ally.attribute.GetHpPercent() < NearDeath))
            Match.AddBattleAchievement(BattleAchievementType.SpeedSupport);
    }

    void NoteNewStar()
    {
        var save = GameManager.savedata;
        if (Match.battletype == BattleType.BattleRank && star <= MostStars)
            save.CheckTaskByType(star == MostStars ? TaskType.MatchComposeThreeStar : TaskType.MatchComposeTowStar, 1);
        save.CheckTaskByType(TaskType.HeroLevelUpStar, 1, [star]);
        if (Match.round == 1 && field.GetTeamAndReadyHeroes().Count(hero => hero.star > 1) >= NaturalWinHeroes)
            Match.AddBattleAchievement(BattleAchievementType.NaturalWin);
    }
}
