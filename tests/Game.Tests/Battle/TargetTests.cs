/*
 * Checks on a small set-up board whom a unit attacks, whom an assassin jumps at, who acts first
 * and which units a skill reaches. Units are placed by row and column and the field's choosing
 * methods are called directly, without running a fight. The order in which units are placed
 * matters, because it is the order of the field's lists and decides between equals.
 */
using static Lampshore.Game.TargetType;

namespace Lampshore.Tests.Battle;

public sealed class TargetTests : BoardTest
{
    const int Assassin = 301, Boss = 1013;

    /// <summary>
    /// A search with addcount set is remembered on the hero, and one without is not. So the second
    /// call still finds the warrior, and only the third, after one counted search, accepts the
    /// nearer assassin.
    /// </summary>
    [Fact]
    public void Assassins_are_nobodys_first_target_unless_there_is_no_other()
    {
        var hero = Own();
        var assassin = Rival(Assassin, column: 4);
        var warrior = Rival(column: 7);
        Assert.Same(warrior, Field.ChooseTarget(hero, addcount: false));
        Assert.Same(warrior, Field.ChooseTarget(hero, addcount: true));
        Assert.Same(assassin, Field.ChooseTarget(hero, addcount: false));

        // With the count back at 0 the assassin would be passed over again, but the warrior has no
        // health left and nobody else remains.
        hero.FindTargetCount = 0;
        warrior.attribute.hp = 0;
        Assert.Same(assassin, Field.ChooseTarget(hero, addcount: false));
        assassin.attribute.hp = 0;
        Assert.Null(Field.ChooseTarget(hero, addcount: true));
    }

    /// <summary>
    /// Cells are written row first, then column. With friends on 02, 11 and 12 the enemy on 01 is
    /// closed in, so 37 is chosen though it is farther; on a board that is not shown the same
    /// set-up gives 01.
    /// </summary>
    [Theory]
    [InlineData(true, "36 24", "", "24")] // the nearer
    [InlineData(true, "14 35", "", "35")] // as near: the own row
    [InlineData(true, "44 24", "", "44")] // all alike: the first
    [InlineData(true, "01 37", "02 11 12", "37")] // walled in
    [InlineData(false, "01 37", "02 11 12", "01")] // unseen, walls don't count
    [InlineData(true, "01 61", "02 11 12 62 51 52", "61")] // all walled in: the last
    public void The_nearest_enemy_that_can_be_reached(bool shown, string enemies, string friends, string expected)
    {
        OpenBoard(shown);
        foreach (var cell in Cells(friends)) Own(Melee, cell.yindex, cell.xindex);
        foreach (var cell in Cells(enemies)) Rival(Melee, cell.yindex, cell.xindex);
        // The searching hero is placed last, after friends and enemies, and stands in row 3, which
        // is why 35 wins over the equally near 14.
        Assert.Equal(expected, Names([Field.ChooseTarget(Own(), addcount: true)?.currentgrid]));
    }

    /// <summary>
    /// The rival assassin stands in the last column too but is passed over. Once the cells around
    /// the first choice are filled, two rivals in column 6 remain, and the one in row 3 is nearer
    /// to row 4 than the one in row 0.
    /// </summary>
    [Fact]
    public void An_assassin_jumps_at_the_hindmost_who_has_room_beside_him()
    {
        var assassin = Own(Assassin, row: 4, column: 2);
        Rival(Assassin, row: 4, column: 7);
        Rival(row: 0, column: 6);
        var walledIn = Rival(row: 1, column: 7);
        var near = Rival(row: 3, column: 6);
        Assert.Same(walledIn, Field.ChooseBackTarget(assassin));

        foreach (var cell in Field.GetAroundEmptyGrids(walledIn)) Own(Melee, cell.yindex, cell.xindex);
        Assert.Same(near, Field.ChooseBackTarget(assassin));
    }

    /// <summary>
    /// The heroes are placed as idle, shooter, warrior, so the expected order can only come from
    /// the sorting.
    /// </summary>
    [Fact]
    public void Those_who_are_a_step_from_a_fight_act_first()
    {
        var idle = Own(row: 1);
        var shooter = Own(Ranged, row: 3, column: 1);
        var warrior = Own(row: 3, column: 3);
        Rival(row: 3, column: 5);
        Field.SortAllHero();
        Assert.Equal([shooter, warrior, idle], Field.myherolist);
    }

    [Fact]
    public void Each_kind_of_skill_picks_its_targets()
    {
        var caster = Own(Ranged, 3, 2);
        // The units enter the field in this order, and the expected names follow it wherever a
        // kind does not sort. The fallen one has no health and must not turn up in any result.
        Dictionary<Hero, string> names = new()
        {
            [caster] = "caster",
            [With(Own(Melee, 2, 3), health: .5f, sp: 900)] = "hurt",
            [With(Own(Melee, 0, 6), health: .8f, sp: 100)] = "far",
            [With(Own(Melee, 4, 3), health: 0, sp: 0)] = "fallen",
            [With(Rival(Melee, 3, 4), health: .9f, sp: 200)] = "front",
            [With(Rival(Ranged, 3, 1, star: 3), health: .3f, sp: 800)] = "behind",
            [With(Monster(Boss, 5, 7), health: 1, sp: 0)] = "boss",
        };
        caster.attribute.sp = 500;
        caster.target = Field.rivalherolist[0];

        // The meaning of the value depends on the kind. For LOWSPSELF it is a limit: 2 gives far
        // with 100 and caster with 500, leaving out hurt with 900. For MELEEENEMY 0 stands for no
        // limit and gives front and boss, while 1 gives front alone.
        foreach (var (kind, value, expected) in new[]
        {
            (RANGERANDOMSELF, 0, "caster hurt"), (RANGERANDOMENEMY, 0, "front behind"), (RANDOMSELF, 0, "caster hurt far"),
            (RANDOMENEMY, 1, "front"), (LOWHPSELF, 2, "hurt far"), (LOWHPSELF, 0, ""), (LINEENEMY, 1, "front behind"),
            (LOWSPSELF, 2, "far caster"), (HIGHSPENEMY, 9, "behind front boss"), (ALLSELF, 1, "caster hurt far"),
            (ALLENEMY, 1, "front behind boss"), (SELF, 1, "caster"), (VOCATIONSELF, (int)VocationType.WARRIOR, "hurt far"),
            (TARGETHERO, 1, "front"), (LINEENEMYFOWARD, 1, "front"), (MELEESELF, 0, "hurt far"), (RANGEDSELF, 0, "caster"),
            (MELEEENEMY, 0, "front boss"), (MELEEENEMY, 1, "front"), (RANGEDENEMY, 0, "behind"), (HIGHESTATTACKENEMY, 3, "behind"),
            (HIGHESTHPPERENEMY, 1, "boss"), (LOWESTHPPERENEMY, 1, "behind"), (LINERETURNENEMY, 1, ""), (BOSS, 1, "boss"),
        })
        {
            var targets = Field.GetSkillTarget(caster, new() { targettype = kind, targetvalue = [value] }, 1);
            Assert.Equal((kind, expected), (kind, string.Join(' ', targets.Select(unit => names[unit]))));
        }

        static Hero With(Hero unit, float health, int sp)
        {
            unit.attribute.hp = unit.attribute.maxhp * health;
            unit.attribute.sp = sp;
            return unit;
        }
    }

    /// <summary>
    /// Five picks from two rivals stop at two unless the second value allows repeats; with 2 there
    /// they go a, b, a, b, a.
    /// </summary>
    [Fact]
    public void Random_targets_repeat_only_where_the_skill_says_so_and_grow_only_for_the_casters_own_skill()
    {
        var caster = Own();
        var a = Rival(row: 2);
        var b = Rival(row: 4);
        Assert.Equal([a, b, a, b, a], Field.GetSkillTarget(caster, new() { targettype = RANDOMENEMY, targetvalue = [5, 2] }, 1));
        Assert.Equal([a, b], Field.GetSkillTarget(caster, new() { targettype = RANDOMENEMY, targetvalue = [5] }, 1));

        // The caster's extra target counts for the skill he is casting, 1 + 1 = 2. The same target
        // data passed separately, without a skill, stays at 1.
        caster.currentskill = new() { targettype = RANDOMENEMY, targetvalue = [1] };
        caster.attribute.AddTargetCount = 1;
        Assert.Equal(2, Field.GetSkillTarget(caster, caster.currentskill, 1).Count);
        Assert.Single(Field.GetSkillTarget(caster, null, 1, new() { targettype = RANDOMENEMY, targetvalue = [1] }));
    }
}
