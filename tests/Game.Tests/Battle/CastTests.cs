/*
 * Checks the rules that the field applies when a skill hits and when a buff is added. The
 * constructor puts up three units and stops the fight, so that changes come from the test's own
 * calls. Cast sends a made-up skill through SkillAttack, while Give goes straight to AddBuf and
 * answers whether the buff was taken. The tests then read the target's attributes and its list of
 * buffs.
 */
using static Lampshore.Game.BuffType;

namespace Lampshore.Tests.Battle;

/// <summary>What the field does with a skill and with a buff, whatever those then do to a unit.</summary>
public sealed class CastTests : BoardTest
{
    /// <summary>
    /// The caster is in row 3 and column 3, the friend one row off in the same column and the enemy
    /// facing the caster in column 4.
    /// </summary>
    readonly Hero caster, friend, enemy;

    public CastTests()
    {
        caster = Own();
        friend = Own(row: 2);
        enemy = Rival();
        StandStill();
    }

    [Fact]
    public void One_cast_uses_up_one_immunity_however_much_it_does()
    {
        var skill = Skill(DamageType.DAMAGE, 100, Buff(STUN), Buff(SILENCE), Buff(REDUCEATTPER));
        enemy.attribute.immuneSkillCount = 2;
        // The enemy is listed twice and the skill carries three buffs, yet a counting cast takes
        // one immunity: 2, then 1, then 0. The first cast is blocked too but costs nothing.
        foreach (var (counts, left) in new[] { (false, 2), (true, 1), (true, 0) })
        {
            Field.SkillAttack(caster, skill, [enemy, enemy], 1, onlyDamage: false, aoe: false, decImmune: counts);
            Assert.Equal((left, 1f, 0), (enemy.attribute.immuneSkillCount, enemy.attribute.GetHpPercent(), enemy.battlebufflist.Count));
        }
        Field.SkillAttack(caster, skill, [enemy], 1, onlyDamage: true, aoe: false, decImmune: true);
        Assert.True(enemy.attribute.GetHpPercent() < 1);
        Assert.Empty(enemy.battlebufflist);
        Cast(skill, enemy);
        Assert.Equal([STUN, SILENCE, REDUCEATTPER], enemy.battlebufflist.Select(buff => buff.bufftype));
    }

    /// <summary>
    /// The bonus is 20 percent: 100 becomes 120, and 25 percent of 1000, which is 250, becomes 300.
    /// </summary>
    [Theory]
    [InlineData(DamageType.RECOVERVALUE, 100, 120)]
    [InlineData(DamageType.RECOVERPERBYMAXHP, 25, 300)]
    public void Healing_grows_with_the_healers_bonus_and_ignores_a_friends_immunity(DamageType type, int value, int healed)
    {
        caster.attribute.recoveUpPer = 20;
        friend.attribute.immuneSkillCount = 1;
        friend.attribute.maxhp = 1000;
        friend.attribute.hp = 100;
        Cast(Skill(type, value), friend);
        Assert.Equal((100f + healed, 1), (friend.attribute.hp, friend.attribute.immuneSkillCount));
    }

    [Fact]
    public void A_kind_of_skill_without_a_rule_says_so_and_does_nothing()
    {
        // Health is halved so that an unwanted healing would show as well as a loss.
        enemy.attribute.hp /= 2;
        float before = enemy.attribute.hp;
        Cast(Skill((DamageType)99, 100), enemy);
        Assert.Equal(before, enemy.attribute.hp);
        Assert.Single(TakeLog());
    }

    [Fact]
    public void A_summons_reads_count_level_and_star_from_its_values()
    {
        Field.SkillAttack(
            caster, new() { damagetype = DamageType.SUMMON, damagevalue = [1, 2, 3, 5, 1, 30], targetvalue = [1001, 1006] }, [], 2,
            false, false, true);
        Host.Run(2);
        Assert.Equal([(1006, 5, 1), (1006, 5, 1)], Field.mySummonList.Select(unit => (unit.heroinfo.id, unit.lv, unit.star)));
    }

    [Fact]
    public void A_commanders_talent_multiplies_his_buffs()
    {
        Field.player.chessplayerPer = 1;
        Field.SkillAttack(Field.chess, Skill(DamageType.NULL, 0, Buff(ADDATTPER)), [friend], 1);
        // A chessplayerPer of 1 adds the whole value once more, so 10 becomes 20.
        Assert.Equal(20, Assert.Single(friend.battlebufflist).buffvalue);
    }

    [Fact]
    public void Who_refuses_which_buff()
    {
        var boss = Monster(1013, row: 5);
        Assert.False(Give(boss, STUN));
        // The boss refuses the stun at its usual 2 seconds but takes it at 300, so the length
        // decides and not the type alone.
        Assert.True(Give(boss, STUN, seconds: 300));
        Assert.True(Give(enemy, IMMUNEDEBUFF));
        Assert.False(Give(enemy, SILENCE));

        // State 0 takes good buffs from everybody, 1 from nobody, and 2 only those that a unit
        // gives itself. The caster is the giver in both calls.
        foreach (var (state, own, others) in new[] { (0, true, true), (1, false, false), (2, true, false) })
        {
            caster.attribute.goodBuffState = friend.attribute.goodBuffState = state;
            Assert.Equal((own, others), (Give(caster, ADDATTPER), Give(friend, ADDATTPER)));
        }
    }

    [Theory]
    [InlineData(STUN, 10, new[] { 1.5f })] // renewed, less a quarter
    [InlineData(INVINCIBILITY, 10, new[] { 3f })] // renewed, and a second longer
    [InlineData(LOSEHPBYTIME, 10, new[] { 2f })]
    [InlineData(LOSEHPBYTIME, 20, new[] { .5f, 2 })] // another burn
    [InlineData(ADDATTPER, 10, new[] { .5f, 3 })]
    [InlineData(TARGETDEATHBOOM, 10, new[] { 0f, 2 })] // begun anew
    public void A_second_buff_renews_the_first_or_stands_beside_it(BuffType type, int value, float[] secondsLeft)
    {
        Give(enemy, type, seconds: .5f);
        // Set after the first buff, which therefore keeps its .5 seconds. The second lasts 2: a
        // stun drops to 2 * .75 = 1.5, invincibility and the attack bonus grow to 3, and the burn
        // is changed by neither.
        enemy.attribute.reduceControlTimePer = 25;
        enemy.attribute.extendBuffTime = 1;
        Give(enemy, type, value);
        Assert.Equal(secondsLeft, enemy.battlebufflist.Select(buff => buff.timecounting));
    }

    [Theory]
    [InlineData(STUN)]
    [InlineData(INVINCIBILITY)]
    public void A_shorter_buff_does_not_shorten_one_of_its_kind(BuffType type)
    {
        Give(enemy, type, seconds: 4);
        Give(enemy, type, seconds: 1.6f);
        Assert.Equal(4, Assert.Single(enemy.battlebufflist).timecounting);
    }

    [Fact]
    public void A_shield_that_is_laid_again_is_as_strong_as_a_new_one_whatever_is_left_of_it()
    {
        Give(enemy, SHIELD, 100);
        // Of 100 only 30 are left when 80 is laid: the result is 80, not 110. The weaker 50 then
        // leaves the 80 alone, and there is still one buff.
        enemy.attribute.shield = 30;
        Give(enemy, SHIELD, 80);
        Assert.Equal(80, enemy.attribute.shield);
        Give(enemy, SHIELD, 50);
        Assert.Equal((80, 1), (enemy.attribute.shield, enemy.battlebufflist.Count));
    }

    [Fact]
    public void Some_buffs_act_at_once()
    {
        Give(friend, ADDSP, 300);
        Give(friend, REDUCESP, 100);
        Assert.Equal((200, 0), (friend.attribute.sp, friend.battlebufflist.Count));
        // 200 less 300 stops at 0.
        Give(friend, REDUCESP, 300);
        Assert.Equal(0, friend.attribute.sp);
        Assert.False(Give(Monster(1006, row: 5), REDUCESP));

        Give(friend, STUN);
        Give(friend, IMMUNECONTROL);
        // Immunity has to lift a stun that is already there; the flag is read after one step.
        Host.Step();
        Assert.False(friend.attribute.Stun);
    }

    static BuffInfo Buff(BuffType type) => new() { bufftype = type, followSkill = true, buffvalue = [10], bufftime = [2], bufffx = "0" };

    static SkillInfo Skill(DamageType type, int value, params List<BuffInfo> buffs) =>
        new() { damagetype = type, damagevalue = [value], bufflist = buffs, hitfx = "0" };

    void Cast(SkillInfo skill, Hero target) =>
        Field.SkillAttack(caster, skill, [target], 1, onlyDamage: false, aoe: false, decImmune: true);

    /// <summary>
    /// The defaults of 10 and 2 seconds are what the expected values in the tests above are worked
    /// out from.
    /// </summary>
    bool Give(Hero target, BuffType type, int value = 10, float seconds = 2) => Field.AddBuf(caster, type, value, seconds, "0", [], target);
}
