/*
 * Tests what units do on the board as time passes, mostly by setting attributes directly, starting
 * a fight and running the host clock up to or just past the moment that matters. Tests that need a
 * passive opponent use Dummy; those that start from two idle units use Duel from the base class.
 * Several run both shown and not shown, since both ways must give the same result. The waiting
 * times are chosen around cooldowns and buff times, so changing one usually means changing the
 * other.
 */
namespace Lampshore.Tests.Battle;

/// <summary>What units do by themselves: walking, the pace of attacks, casting, and the pause for a skill.</summary>
public class UnitStepTests : UnitTest
{
    const int Assassin = 301, Repeater = 821, Tough = 1_000_000;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_melee_unit_walks_into_its_targets_row_and_a_shooter_only_into_range(bool shown)
    {
        OpenBoard(shown);
        var walker = Own(row: 0, column: 1);
        var shooter = Own(Ranged, row: 6, column: 1);
        var dummy = Dummy(row: 3, column: 7);
        Fight();
        // A dps above zero serves as the sign that a unit has begun to attack, so places are
        // compared only after both have stopped walking.
        Host.RunUntil(() => walker.attribute.dps > 0 && shooter.attribute.dps > 0, 10);
        Assert.Equal((Field.grids[3, 6], 3), (walker.currentgrid, shooter.GetMarkByGrid(dummy)));
        // The cell is assigned before the body gets there, so the position is checked as well.
        Assert.Equal(walker.currentgrid.Position, walker.Position);
    }

    [Fact]
    public void An_assassin_opens_behind_the_hindmost_enemy_and_draws_its_attention()
    {
        OpenBoard();
        var assassin = Own(Assassin, column: 1);
        var _ = Rival();
        var back = Rival(Ranged, row: 2, column: 6);
        Fight();
        // The hindmost enemy is on column 6, so the cell behind it is column 7 of the same row.
        Assert.Equal((Field.grids[2, 7], back, assassin), (assassin.currentgrid, assassin.target, back.target));
    }

    [Fact]
    public void A_unit_arrives_although_its_place_on_a_shared_cell_has_changed_in_the_air()
    {
        var (hopper, other) = Duel();
        hopper.ChangeGrid(other.currentgrid, movenow: false);
        // The other unit leaves the shared cell while the hopper is still on its way, which
        // changes the hopper's place there in mid-flight.
        other.ChangeGrid(Field.grids[1, 6], movenow: true);
        Host.Run(.5f);
        Assert.True(hopper.ArriveGrid() && hopper.currentanim == "idle");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_double_attack_neither_chains_nor_earns_points(bool shown)
    {
        OpenBoard(shown);
        var attacker = Plain(Own());
        var dummy = Dummy();
        attacker.attribute.doubleAttackPer = 100;
        // With a cooldown of 5 and a run of 4 seconds there is time for one attack only. The
        // second hit must therefore be the double, and the points must be those of a single
        // attack.
        attacker.attribute.attackcd = 5;
        Fight();
        Host.Run(4);
        Assert.Equal((2, attacker.currentskill!.spAdd), (Lost(dummy) / Attack, attacker.attribute.sp));
    }

    /// <summary>
    /// The speed is 1 plus the gain minus the loss in percent: 1 + .50 - .80 = .7. In the second
    /// case 1 - 2.00 would be negative, and the speed stops at .1.
    /// </summary>
    [Theory]
    [InlineData(50, 80, .7f)]
    [InlineData(0, 200, .1f)]
    public void The_swing_follows_the_attack_speed(int quicker, int slower, float speed)
    {
        OpenBoard();
        var attacker = Own();
        var _ = Dummy();
        var numbers = attacker.attribute;
        numbers.attspeedPer = quicker;
        numbers.LoseReducespeedPer = slower;
        // The slowing must outlast the wait for the first swing, or the speed would be read
        // without it.
        numbers.LoseReducespeedTime = 9;
        Fight();
        Host.RunUntil(() => attacker.currentanim == "attack1");
        Assert.Equal(speed, attacker.skeleton.Speed, .001f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Every_cast_of_several_hits_deals_all_its_damage_and_lays_its_buffs_once(bool shown)
    {
        OpenBoard(shown);
        var caster = Own(Repeater);
        var dummy = Dummy();
        Assert.Equal(3, caster.skilllength);
        BuffInfo Buff(BuffType kind, TargetType on) =>
            new() { bufftype = kind, targettype = on, buffvalue = [5], bufftime = [99], targetvalue = [1], bufffx = "0" };
        // Each buff is worth 5, so laying it with every one of the three hits would show as 15
        // after one cast.
        caster.currentskill = Skill(300, buffs: [Buff(BuffType.CRITALUP, TargetType.SELF), Buff(BuffType.REDUCEATT, TargetType.ALLENEMY)]);
        // An attack of 100 makes 300 percent come to 300 points, which the ranges below rely on.
        caster.attribute.att = Attack;
        dummy.heroinfo = caster.heroinfo;
        StandStill();

        for (int casts = 1; casts <= 2; casts++)
        {
            // A cast spends all the points, so they are filled up again before each round.
            caster.attribute.sp = Config.MaxSp;
            Assert.Equal(shown, caster.SkillAttack());
            Host.Run(2);
            // Each of the three hits may add up to 5, so a cast deals 300 to 315, and two casts
            // 600 to 630.
            Assert.InRange(Lost(dummy), casts * 300, casts * 315);
            Assert.Equal((0, casts * 5, casts * -5), (caster.attribute.sp, caster.attribute.critalPer, dummy.attribute.attackAddValue));
            Assert.Equal(!shown, caster.canUseSkill);
            // In a shown fight the caster is still barred from its skill after the 2 seconds
            // above; the second cast needs the common cooldown to be over.
            Host.Run(Config.skillCommonCD);
        }
    }

    [Fact]
    public void A_silenced_unit_loses_the_use_that_comes_due()
    {
        OpenBoard();
        var caster = Plain(Own());
        var dummy = Dummy();
        var skill = Skill(5000);
        // The skill falls due every 3 seconds. The use at 3 is lost to the silence, nothing
        // happens up to 5.8 although the silence is over, and the next use lands by 6.3.
        skill.usevalue = 3;
        caster.attribute.Silence = true;
        // Keeps ordinary attacks out of the measured time, so that any loss comes from the skill.
        caster.attribute.attackcd = 100;
        caster.attribute.extracdskilllist.Add(new(skill));
        Fight();
        Host.Run(4);
        caster.attribute.Silence = false;
        Host.Run(1.8f);
        Assert.Equal(0, Lost(dummy));
        Host.Run(.5f);
        AssertHit(5000, dummy);
    }

    /// <summary>
    /// Public because a public test method takes it as a parameter.
    /// </summary>
    public enum Interruption { None, Stun, Animal, Death, Removal }

    [Theory]
    [InlineData(Interruption.None)]
    [InlineData(Interruption.Stun)]
    [InlineData(Interruption.Animal)]
    [InlineData(Interruption.Death)]
    [InlineData(Interruption.Removal)]
    public void The_pause_for_a_skill_ends_whatever_happens_to_the_caster(Interruption what)
    {
        var (caster, other) = Duel(type: BattleType.BattleChallenge);
        // A second unit keeps the caster's side from being empty once the caster dies or is
        // removed.
        Own(row: 1);
        Assert.True(caster.SkillAttack());
        Host.Step(3);
        // During the pause the others turn grey while the caster keeps its colours.
        Assert.True(TimeScale.IsPaused && other.skeleton.Tint.GrayPhase > 0 && caster.skeleton.Tint.GrayPhase == 0);

        if (what == Interruption.Stun) Lay(BuffType.STUN, caster);
        if (what == Interruption.Animal) Lay(BuffType.TURNINTOANIMAL, caster);
        if (what == Interruption.Death) Kill(caster);
        if (what == Interruption.Removal) caster.Dispose();
        Host.RunUntil(() => !TimeScale.IsPaused, 3);
        Host.Run(1);
        // The skill does its damage only if the caster was left alone; every interruption cancels
        // the hit but must still release the pause.
        Assert.Equal(what == Interruption.None, Lost(other) > 0);
        // Greyness, speed and clock are all changed for the pause, and each has to come back even
        // when the caster is gone.
        Assert.Equal((0, 1, Engine.Figures.FigureClock.Game), (other.skeleton.Tint.GrayPhase, other.skeleton.Speed, caster.skeleton.Clock));
    }

    [Fact]
    public void A_frozen_unit_is_still_frozen_after_a_pause_for_a_skill()
    {
        var (caster, frozen) = Duel(type: BattleType.BattleChallenge);
        Lay(BuffType.FROZEN, frozen);
        caster.SkillAttack();
        Assert.True(TimeScale.IsPaused);
        Host.RunUntil(() => !TimeScale.IsPaused, 3);
        Host.Step(3);
        // Ending the pause must not simply set every speed to 1, as the freeze holds this one at
        // 0. HasHp shows that the unit is standing still alive.
        Assert.Equal((0, true), (frozen.skeleton.Speed, frozen.HasHp));
    }

    [Fact]
    public void A_new_star_brings_its_numbers_skin_and_talent_once()
    {
        OpenBoard();
        var hero = Own(Ranged);
        // Created with two stars from the start, as the measure for the one that rises to them.
        var born = Own(Ranged, row: 2, star: 2);
        hero.UpStar(refreshRatingShow: true, playeffectImmediately: false);
        // The rise is left pending by UpStar. The first call carries it out and returns true; the
        // second finds nothing to do, so the talent is not added twice.
        Assert.Equal((true, false), (hero.UpStarEffect(true, true), hero.UpStarEffect(true, true)));
        Assert.Equal(
            (born.attribute.maxhp, born.attribute.GetFinalAttackcd(), born.rating, "lv2"),
            (hero.attribute.maxhp, hero.attribute.GetFinalAttackcd(), hero.rating, hero.skeleton.Skin));
        Assert.Single(hero.startalentList);
    }

    [Fact]
    public void A_fight_begins_with_one_shield_of_both_kinds()
    {
        var (unit, _) = Duel();
        unit.attribute.roundStartShield = 100;
        unit.attribute.roundStartShieldPer = 20;
        unit.StartFight();
        // 100 points plus 20 percent of the 1000 health make 300, held in one buff and not two.
        Assert.Equal((300, 1), (unit.attribute.shield, unit.battlebufflist.Count));
    }

    [Fact]
    public void A_fight_begins_with_the_protections_that_the_unit_has_earned()
    {
        var (unit, _) = Duel();
        var gifts = unit.attribute;
        gifts.roundStartInvincibilityTime = 2;
        gifts.roundStartImmuneNormalAttackCount = 3;
        gifts.roundStartImmuneSkillCount = 1;
        gifts.roundStartSp = 50;
        unit.StartFight();
        Assert.Equal((true, 3, 1, 50), (gifts.invincibility, gifts.immuneNormalAttackCount, gifts.immuneSkillCount, gifts.sp));
        Host.Run(2.1f);
        // Invincibility runs out after its 2 seconds, while the counted protections stay until
        // they are used.
        Assert.Equal((false, 3, 1), (gifts.invincibility, gifts.immuneNormalAttackCount, gifts.immuneSkillCount));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Monsters_that_come_along_are_there_when_the_fight_begins(bool shown)
    {
        OpenBoard(shown);
        var caller = Own();
        var _ = Dummy();
        caller.attribute.callMonsterId = 1006;
        caller.attribute.callMonsterCount = 2;
        var otherTalent = Data.heroTalentList[0];
        // This talent has nothing to do with the call, so its name must not rise from the caller
        // when the monsters come.
        caller.startalentList.Add(otherTalent);
        Host.Run(1);
        Fight();
        Assert.Equal([true, true], Field.mySummonList.Select(monster => monster.canMove));
        Assert.DoesNotContain(otherTalent.name, Labels.Words);
    }

    [Theory]
    [InlineData(BuffType.STUN)]
    [InlineData(BuffType.FROZEN)]
    [InlineData(BuffType.TURNINTOANIMAL)]
    public void An_opening_skill_that_stops_a_caller_does_not_hold_up_the_fight(BuffType control)
    {
        var caller = Own();
        var enemy = Rival();
        caller.attribute.callMonsterId = 1006;
        caller.attribute.callMonsterCount = 1;
        enemy.currentskill = Skill(0, DamageType.NULL, buffs: new BuffInfo
        {
            bufftype = control, buffvalue = [0], bufftime = [2], bufffx = "0", followSkill = true,
        });
        // The control is laid in the opening of the fight itself, when the caller is also due to
        // bring its monster. The check below is reached only if Fight returns.
        enemy.currentskill.usetype = UseType.BATTLESTART;
        Fight();
        Assert.Contains(caller.battlebufflist, buff => buff.bufftype == control);
    }

    [Fact]
    public void A_battle_that_is_left_during_the_lesson_about_skills_lets_the_game_go_on()
    {
        var lesson = new OpenLesson();
        var pupil = Own();
        var _ = Dummy();
        BattleScreen.Current = lesson;
        Account.guide[0] = 1;
        Account.guide[5] = 0;
        pupil.attribute.sp = Config.MaxSp;
        Fight();
        Host.RunUntil(() => lesson.Done != null);
        Assert.True(TimeScale.IsPaused);

        // The lesson is still open here, so ending the battle has to lift the pause by itself.
        // Calling Done afterwards must do no harm.
        Match.EndBattle();
        Assert.False(TimeScale.IsPaused);
        lesson.Done!();
    }

    [Fact]
    public void A_unit_that_the_tables_lack_is_logged_and_left_out()
    {
        const int Unknown = 987_654;
        var caller = Own();
        Assert.Null(Own(Unknown, row: 2));
        caller.CallMonster(Unknown, 1, 0, 0, 0, fight: false);
        Assert.Equal([caller], Field.GetAllMyHeroes(false));
        // One line comes from placing the unit and one from calling it as a monster.
        Assert.Equal(2, TakeLog().Count(line => line.StartsWith("heroinfo 为空")));
    }

    [Fact]
    public void A_grey_unit_finishes_cheering_before_it_stands_still()
    {
        OpenBoard();
        var hero = Own();
        hero.WinEffect();
        hero.ToGray(1);
        // The grey waits for the cheer, so the figure still moves at full speed; it halts only
        // after the length of the victory animation.
        Assert.Equal(1, hero.skeleton.Speed);
        Host.Run(hero.getAnimationLength("victory") + .3f);
        Assert.Equal(0, hero.skeleton.Speed);
    }

    /// <summary>An enemy that takes anything and does nothing.</summary>
    Hero Dummy(int row = 3, int column = 4)
    {
        var dummy = Plain(Rival(row: row, column: column), Tough);
        // Set on the attribute itself and not laid as a buff, so there is no buff time to run out
        // during a test.
        dummy.attribute.Stun = true;
        return dummy;
    }

    sealed class OpenLesson : BattleScreen
    {
        public Action? Done;

        /// <summary>
        /// Keeps the callback without calling it, which leaves the lesson open until the test
        /// decides to end it.
        /// </summary>
        public override void OpenSkillGuide(Hero unit, Action done) => Done = done;
    }
}
