/*
 * Lets weapons fly across the board and checks whom they hit, how hard and when they vanish. Range
 * sets a shooter and a target four columns apart; Shoot then launches a weapon by name, or
 * UseSkill does so through a skill. Nothing lands until Host moves time on, so each test changes
 * the scene in mid-flight or runs long enough for the last hit. Tests with a shown parameter
 * expect the same outcome either way.
 */
namespace Lampshore.Tests.Battle;

public class ProjectileTests : UnitTest
{
    [Theory]
    [InlineData("arrow")]
    [InlineData("bomb")]
    [InlineData("bullet")]
    [InlineData("ray")]
    [InlineData("orb")]
    public void A_shot_follows_its_target_hits_once_and_is_gone(string name)
    {
        var (shooter, target) = Range();
        var shot = Shoot(name, shooter, target);
        Host.Step(2);
        Assert.Equal(0, Lost(target));
        // The target moves to another row while the shot is under way, so a shot that kept to its
        // first course would miss.
        target.ChangeGrid(Field.grids[1, 6], movenow: false);
        Host.Run(2);
        AssertHit(Attack, target);
        Assert.True(!shot.Exists() && Field.weaponlist.Count == 0);
    }

    [Fact]
    public void An_arrow_whose_target_has_fallen_stays_for_a_moment()
    {
        var (shooter, target) = Range();
        // Leaves the other side one unit when the target has fallen.
        Rival(row: 1);
        var shot = Shoot("arrow", shooter, target);
        Kill(target);
        // The shot leaves the field's list first and its object goes later, so the two are waited
        // for separately.
        Host.RunUntil(() => Field.weaponlist.Count == 0, 1);
        Assert.True(shot.Exists());
        Host.RunUntil(() => !shot.Exists(), 2);
    }

    [Fact]
    public void A_shot_does_not_outlive_its_round()
    {
        var (shooter, target) = Range();
        var shot = Shoot("bullet", shooter, target);
        shooter.Reset();
        Host.Run(2);
        Assert.True(!shot.Exists() && Lost(target) == 0);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Each_bounce_is_weaker_and_the_last_goes_back_when_nobody_else_is_near(bool shown)
    {
        var (shooter, first) = Range(shown);
        var second = Plain(Rival(column: 6));
        // Large enough to tell the weakened hits apart, yet the first victim survives both of its
        // own. The blows are 500, 400, 320 and 256, each 80 percent of the one before, and
        // alternate between the two enemies.
        shooter.attribute.att = 500;
        shooter.attribute.attackReflectCount = 2;
        shooter.attribute.attackReflectWeakenRate = 20;
        Shoot("bullet", shooter, first);
        Host.Run(3);
        Assert.InRange(Lost(first), 500 + 320, 500 + 320 + 11);
        Assert.InRange(Lost(second), 400 + 256, 400 + 256 + 12);
        // Fits four blows that each earn a third of spAdd.
        Assert.Equal(shooter.currentskill!.spAdd * 4 / 3f, shooter.attribute.sp, .1f);
    }

    [Fact]
    public void A_dodge_ends_the_bounces()
    {
        var (shooter, first) = Range();
        var second = Plain(Rival(column: 6));
        shooter.attribute.attackReflectCount = 2;
        // The shot aimed at the first enemy misses, and the second, though near enough for a
        // bounce, must stay unhurt.
        first.attribute.dodgePer = 100;
        Shoot("bullet", shooter, first);
        Host.Run(3);
        Assert.Equal(0, Lost(second));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_split_shot_reaches_the_others_in_range_ahead(bool shown)
    {
        OpenBoard(shown);
        var shooter = Plain(Own(Ranged, column: 2));
        Hero[] enemies = [.. new[] { (3, 4), (2, 4), (3, 5), (3, 7), (3, 1) }.Select(at => Plain(Rival(row: at.Item1, column: at.Item2)))];
        shooter.attribute.attackSplitCount = 3;
        shooter.attribute.attackSplitDamagePer = 40;
        StandStill();
        Shoot("bullet", shooter, enemies[0]);
        Host.Run(2);
        // Dividing by 10 drops the 0 to 5 added by chance. The target takes the full 100 and two
        // others 40 percent; the enemy five columns away and the one behind the shooter get
        // nothing.
        Assert.Equal([10, 4, 4, 0, 0], enemies.Select(enemy => Lost(enemy) / 10));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_skill_splashes_on_the_neighbours_and_not_on_its_target_again(bool shown)
    {
        var (shooter, target) = Range(shown);
        var neighbour = Plain(Rival(column: 6));
        var far = Plain(Rival(column: 7));
        var skill = Skill(200, weapon: "bullet");
        skill.targettype = TargetType.TARGETHERO;
        shooter.target = target;
        shooter.attribute.aoeDamage = true;
        shooter.UseSkill("", skill, starSkill: true);
        Host.Run(2);
        // The target takes 200 once, not 400, although it stands within its own splash. The
        // neighbour takes the same 200, and two columns away nothing arrives.
        Assert.Equal([20, 20, 0], new[] { target, neighbour, far }.Select(enemy => Lost(enemy) / 10));
    }

    [Fact]
    public void A_volley_leaves_one_by_one()
    {
        var (shooter, _) = Range();
        Rival(row: 2);
        Rival(row: 4);
        var skill = Skill(100, weapon: "bomb");
        skill.targetvalue = [3, 2, 10];
        shooter.UseSkill("", skill, starSkill: true);
        // The count is read before time moves on: one bomb leaves with the call itself and one
        // more in each fifth of a second, while none has landed yet.
        Assert.Equal([1, 2, 3], Enumerable.Range(0, 3).Select(_ =>
        {
            int flying = Field.weaponlist.Count;
            Host.Run(.2f);
            return flying;
        }));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_skill_along_the_row_hits_on_its_way_out_and_back(bool shown)
    {
        var (shooter, target) = Range(shown);
        var aside = Plain(Rival(row: 2));
        var skill = Skill(100, weapon: "ray");
        skill.targettype = TargetType.LINERETURNENEMY;
        shooter.UseSkill("", skill, starSkill: true);
        Host.Run(8);
        // Two hits of 100 to 105, one for each direction.
        Assert.InRange(Lost(target), 200, 210);
        Assert.Equal(0, Lost(aside));
    }

    (Hero Shooter, Hero Target) Range(bool shown = true)
    {
        OpenBoard(shown);
        var pair = (Plain(Own(Ranged, column: 1)), Plain(Rival(column: 5)));
        StandStill();
        return pair;
    }

    /// <summary>
    /// Hands over no skill, so the hit counts as a normal attack. The name has to be one that
    /// InitWeapon knows, for its result is used unchecked.
    /// </summary>
    Weapon Shoot(string name, Hero shooter, Hero target)
    {
        var shot = Field.InitWeapon(name, shooter.heroBone.GetCenterPosition())!;
        shot.Init(target, null, shooter, null);
        return shot;
    }
}
