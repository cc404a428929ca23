namespace Lampshore.Tests.Battle;

/// <summary>Every skill, star skill and treasure that the game ships is played in a fight, and has to make a difference there.</summary>
public class RosterTests : UnitTest
{
    const int Tough = 200_000;

    static IEnumerable<HeroInfo> Units => Data.herolist.Concat(Data.monsterList);

    /// <summary>Each star skill or talent, with one unit that has it.</summary>
    static List<(HeroInfo Holder, StarSkill Gift)> Gifts(bool skills) =>
    [
        .. Units.SelectMany(info => info.starskilllist.Select(gift => (info, gift)))
            .Where(entry => entry.gift.id > 0 && entry.gift.isskill == skills)
            .DistinctBy(entry => entry.gift),
    ];

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Every_skill_does_all_that_it_says(bool shown)
    {
        OpenBoard(shown);
        foreach (var info in Units.Where(info => info is MonsterInfo || !info.IsAdvanced))
            Check(info, Data.GetSkillInfo(info.skilllist[0]));
        foreach (var info in Data.herolist.Where(info => info.quality == Quality.Orange))
            Check(info, Data.GetSkillInfo(Data.GetPersonalEquipById(info.personal)!.skill), treasure: 1);
        foreach (var (info, gift) in Gifts(skills: true)) Check(info, Data.GetSkillInfo(gift.id), star: 3);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Every_star_talent_changes_the_fight(bool shown)
    {
        OpenBoard(shown);
        var gifts = Gifts(skills: false);
        Assert.Equal(Outcome(gifts[0].Holder, [], 1), Outcome(gifts[0].Holder, [], 1));
        var idle = gifts.FindAll(entry =>
            Enumerable.Range(1, 8).All(seed => Outcome(entry.Holder, [entry.Gift], seed).SequenceEqual(Outcome(entry.Holder, [], seed))));
        Assert.Equal("", string.Join(' ', idle.Select(entry => entry.Gift.id)));
    }

    void Check(HeroInfo info, SkillInfo? skill, int star = 1, int treasure = 0)
    {
        if (skill == null) return;
        var caster = Stage(info, star, treasure);
        Assert.True(star > 1 || caster.currentskill == skill, $"{info.id} has not got skill {skill.id}");
        caster.attribute.sp = Config.MaxSp;
        caster.attribute.attackcd = 100;
        caster.attribute.extracdskilllist.ForEach(countdown => countdown.timecounting = 0);
        caster.StartFight();
        caster.StartMove();

        HashSet<string> missing = [.. skill.bufflist.Select(buff => $"{buff.bufftype}"), $"{skill.damagetype}"];
        missing.Remove($"{DamageType.NULL}");
        for (int frame = 0; frame < 5 * Time.FramesPerSecond && missing.Count > 0; frame++)
        {
            Host.Step();
            missing.ExceptWith(Effects(caster));
        }
        Assert.True(missing.Count == 0, $"{info.id}, skill {skill.id}: no {string.Join(", ", missing)}");
    }

    /// <summary>
    /// Everybody's health and skill points, second by second, in a fight in which that unit has just these gifts. It begins far from
    /// its enemies, sees one of them fall, gets to strike and to cast, and is killed in the end with an enemy beside it.
    /// </summary>
    List<float> Outcome(HeroInfo info, StarSkill[] gifts, int seed)
    {
        Clear();
        // Figures strike in the order in which they were made, and steps fall on frames in a pattern of three.
        GameManager.RemoveSceneObject("");
        Host.Step(3 - Time.Frame % 3);
        Field.Dice = new(seed);
        info.starskilllist.Clear();
        info.starskilllist.AddRange(gifts);
        Hero[] all =
        [
            Place(info, column: info is MonsterInfo ? 2 : 1, star: 2), Own(row: 0, column: 1),
            Rival(column: 7), Rival(row: 2, column: 7), Rival(row: 0, column: 6),
        ];
        Field.RefreshAllHeroAttributeAdd();
        foreach (var unit in all) unit.attribute.hp = unit.attribute.maxhp *= 10;
        Fight();
        all[0].SetHpPercent(.6f);
        all[0].AddSp(seed * 100, needfx: false);
        Kill(all[^1]);

        List<float> course = [];
        for (int second = 0; second < 26; second++)
        {
            if (second == 22) Kill(all[0]);
            Host.Run(1);
            course.AddRange(all.SelectMany(unit => new[] { unit.attribute.hp, unit.attribute.sp }));
        }
        return course;
    }

    Hero Place(HeroInfo info, int column, int star, int treasure = 0) => info is MonsterInfo monster
        ? Monster(info.id, column: monster.giant ? column - 1 : column, star: star, side: TeamType.SELF)
        : Own(info.id, column: column, star: star, treasure: treasure);

    /// <summary>The caster between a wounded, weakened ally and enemies with skill points, none of whom acts.</summary>
    Hero Stage(HeroInfo info, int star, int treasure)
    {
        Clear();
        var caster = Place(info, column: 3, star, treasure);
        Hero[] others = [Own(row: 2), Rival(), Rival(row: 2), Rival(Ranged, column: 5)];
        foreach (var unit in others) Plain(unit, Tough).attribute.sp = Config.MaxSp / 2;
        caster.SetHpPercent(.5f);
        others[0].SetHpPercent(.5f);
        StandStill();
        Lay(BuffType.REDUCEDEFPER, others[0], 1, by: others[0]);
        return caster;
    }

    /// <summary>The kinds of damage and of buffs that can be seen on the board now.</summary>
    IEnumerable<string> Effects(Hero caster)
    {
        var friends = Field.GetAllMyHeroes(false);
        var enemies = Field.GetAllRivalHeroes(false);
        (Enum Kind, bool Seen)[] signs =
        [
            (DamageType.DAMAGE, enemies.Exists(enemy => Lost(enemy) > 0)),
            (DamageType.RECOVER, caster.attribute.hps > 0),
            (DamageType.SUMMON, friends.Exists(friend => friend.parent == caster && !friend.isMirror)),
            (DamageType.MIRRORCOPY, friends.Exists(friend => friend.isMirror)),
            (BuffType.BLOOD, caster.attribute.hps > 0),
            (BuffType.ADDSP, friends[1].attribute.sp > Config.MaxSp / 2),
            (BuffType.REDUCESP, enemies.Exists(enemy => enemy.attribute.sp < Config.MaxSp / 2)),
            (BuffType.REMOVEDEBUFF, friends[1].attribute.defPer == 0),
        ];
        var laid = friends.Concat(enemies).SelectMany(unit => unit.battlebufflist).Where(buff => buff._attacker == caster);
        return signs.Where(sign => sign.Seen).Select(sign => $"{sign.Kind}").Concat(laid.Select(buff => $"{buff.bufftype}"));
    }

    /// <summary>Quicker than a new board.</summary>
    void Clear()
    {
        Field.timeCountingDps = 0;
        Field.ClearWeapon();
        foreach (var units in new[] { Field.myherolist, Field.mySummonList, Field.rivalherolist, Field.rivalSummonList })
        {
            units.ForEach(unit => unit.Dispose());
            units.Clear();
        }
    }
}
