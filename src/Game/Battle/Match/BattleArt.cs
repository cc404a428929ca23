namespace Lampshore.Game;

/// <summary>Gathers the figures that a battle is going to show, each skin once, and has them and the effects prepared.</summary>
public sealed class BattleArt
{
    /// <summary>All effects and projectiles share one atlas, so this one path brings them all.</summary>
    const string Effects = "tessar/fx/skill";

    readonly List<(string Path, string Skin)> figures = [];

    public IReadOnlyList<(string Path, string Skin)> Figures => figures;

    /// <summary>The unit, and the monsters that its skills summon.</summary>
    public void AddUnit(int id, bool isHero, int star)
    {
        var data = GameManager.localdata;
        if ((isHero ? data.GetHeroInfo(id) : data.GetMonsterInfo(id)) is not { } unit) return;
        var figure = unit is MonsterInfo monster
            ? (FigurePaths.Monster(unit.skeletonID), monster.skin is "0" or "" ? GameManager.SkinOf(star, advanced: false) : monster.skin)
            : (FigurePaths.Hero(unit.skeletonID), GameManager.SkinOf(star, unit.NeedChangeSkin()));
        if (figures.Contains(figure)) return;

        figures.Add(figure);
        foreach (var skill in unit.skilllist.Select(data.GetSkillInfo))
        {
            if (skill?.damagetype == DamageType.SUMMON) AddUnit(skill.targetvalue.Nth(star), isHero: false, star);
        }
    }

    public void AddDeck(IEnumerable<int> heroIds, int upToStar)
    {
        foreach (int id in heroIds)
        {
            for (int star = 1; star <= upToStar; star++) AddUnit(id, isHero: true, star);
        }
    }

    public void Add(ChallengeRoundInfo round)
    {
        foreach (var (index, unit) in round.herolist.Index()) AddUnit(unit.id, unit.ishero, round.herostarlist.Nth(index + 1, 1));
    }

    public void Add(MonsterRoundInfo? wave)
    {
        if (wave == null) return;
        foreach (var (index, id) in wave.monsterlist.Index()) AddUnit(id, isHero: false, wave.monsterstarlist[index]);
    }

    public void Add(TrainInfo? teams)
    {
        foreach (var unit in teams?.mylist.Concat(teams.enemylist) ?? []) AddUnit(unit.id, unit.ishero, unit.star);
    }

    /// <summary>Nothing waits for it. Without a window nothing is prepared, since most runs never draw.</summary>
    public void Load()
    {
        if (Runtime.IsHeadless) return;
        foreach (var (path, skin) in figures) ResourcesMgr.LoadRes(path, skin: skin);
        ResourcesMgr.LoadRes(Effects);
    }
}
