/*
 * Lays buffs on one of two motionless units and checks what they change, when they end and what
 * they give back. The constructor sets up caster and bearer, and most tests go through Lay, which
 * runs Init and enters the buff in the bearer's list by hand. Host.Step and Host.Run then let time
 * pass, and the result is read from Values, the bearer's attributes. xUnit makes a new instance
 * for every case, so changed attributes do not reach the next one.
 */
using Lampshore.Engine.Effects;
using static Lampshore.Game.BuffType;

namespace Lampshore.Tests.Battle;

public sealed class BuffTests : BoardTest
{
    /// <summary>What these kinds change stays for the rest of the fight, or until it is used up.</summary>
    static readonly BuffType[] notUndone = [ADDMAXHP, ADDMAXHPPER, SHIELD, SHIELDPER, IMMUNENORMALATTACKCOUNT, IMMUNESKILL, SUMMONDEVOTE];

    readonly Hero caster, bearer;

    public BuffTests()
    {
        caster = Own();
        bearer = Rival();
        StandStill();
    }

    HeroAttribute Values => bearer.attribute;

    [Fact]
    public void Every_change_is_taken_back_once()
    {
        // Set ahead of the first snapshot, so both values belong to the state that has to come
        // back after every kind.
        Values.recoverState = -1;
        Values.goodBuffState = -1;
        foreach (var type in Enum.GetValues<BuffType>().Except(notUndone))
        {
            // The snapshot is renewed per kind because all kinds share one bearer; a leftover is
            // then blamed on the kind that caused it.
            var before = AttributeTests.Snapshot(Values);
            var buff = Lay(type, 20, 5, 2);
            buff.Clear();
            // The second Clear must change nothing. A buff that subtracted its 20 again would
            // leave the attribute below the snapshot.
            buff.Clear();
            Assert.True(AttributeTests.Changes(before, Values).Length == 0, $"{type}");
        }
        // This flag sits on the hero and not in its attributes, so the snapshots do not cover it.
        Assert.False(bearer.isAnimal);
    }

    /// <summary>
    /// ADDATTPER gets 5 + 3 = 8 seconds and ignores the cut, but 999 seconds stay 999. STUN is
    /// halved from 2 to 1, and a cut of 120 percent ends at 0, not below. REDUCEDEFPER and
    /// CANNOTRECOVER keep their 5. TURNINTOANIMAL goes both ways: 4 seconds are extended to 7,
    /// while 400 are cut to 200.
    /// </summary>
    [Theory]
    [InlineData(ADDATTPER, 5, 3, 50, 8)]
    [InlineData(ADDATTPER, 999, 3, 0, 999)]
    [InlineData(REDUCEDEFPER, 5, 3, 50, 5)]
    [InlineData(CANNOTRECOVER, 5, 3, 0, 5)]
    [InlineData(STUN, 2, 3, 50, 1)]
    [InlineData(STUN, 2, 0, 120, 0)]
    [InlineData(SILENCE, 400, 0, 50, 200)]
    [InlineData(TURNINTOANIMAL, 4, 3, 50, 7)]
    [InlineData(TURNINTOANIMAL, 400, 3, 50, 200)]
    public void Good_buffs_are_extended_and_controls_cut(BuffType type, float seconds, float extension, float cut, float expected)
    {
        // Both values must be in place before Lay, because the time is read right after Init with
        // no step between.
        Values.extendBuffTime = extension;
        Values.reduceControlTimePer = cut;
        Assert.Equal(expected, Lay(type, 10, seconds).timecounting);
    }

    [Fact]
    public void A_control_does_nothing_to_a_unit_that_is_immune()
    {
        Lay(IMMUNECONTROL, 0, 5);
        Lay(STUN, 0, 2);
        Assert.False(Values.Stun);
        Host.Step();
        // Lay enters the stun in the list even though it had no effect, so a single remaining buff
        // shows that the step dropped it.
        Assert.Single(bearer.battlebufflist);
    }

    /// <summary>
    /// 20 percent of 101 is 20.2, which costs 21 health. In 3.5 seconds there are three whole
    /// seconds, so 63 is lost. The raised attack of 500 must not count, since the amount is fixed
    /// when the buff is laid.
    /// </summary>
    [Fact]
    public void A_burn_takes_its_share_of_the_first_attack_every_whole_second()
    {
        caster.attribute.att = 101;
        Lay(LOSEHPBYTIME, 20, 3.5f);
        caster.attribute.att = 500;
        Host.Run(5);
        Assert.Equal(3 * 21, Values.maxhp - Values.hp);
        Assert.Empty(bearer.battlebufflist);
    }

    [Fact]
    public void Palsy_stuns_at_once_and_then_at_its_interval()
    {
        Lay(PALSY, 3, 5, 1.5f);
        List<bool> stunned = [];
        // The waits add up to looks at .1, 2.1, 3.6 and 6.6 seconds. That fits stuns of 1.5
        // seconds starting at 0 and 3, and none after the buff's own 5 seconds.
        foreach (float wait in (float[])[.1f, 2, 1.5f, 3])
        {
            Host.Run(wait);
            stunned.Add(Values.Stun);
        }
        Assert.Equal([true, false, true, false], stunned);
    }

    [Fact]
    public void Shields_and_immunities_end_when_they_are_used_up()
    {
        Values.shieldAddPer = 25;
        var shield = Lay(SHIELD, 10, 1);
        var counted = Lay(IMMUNENORMALATTACKCOUNT, 2, 0);
        var timed = Lay(IMMUNESKILL, 3, 1);
        // The shield of 10 grows by 25 percent to 12.5 and is cut to 12.
        Assert.Equal((12, 2, 1), (Values.shield, Values.immuneNormalAttackCount, Values.immuneSkillCount));
        // Two seconds outlast the times given to all three, yet only the timed immunity ends. The
        // shield and the counted immunity wait for their numbers to reach 0.
        Host.Run(2);
        Assert.Equal([shield, counted], bearer.battlebufflist);
        Assert.DoesNotContain(timed, bearer.battlebufflist);

        Values.shield = 0;
        Values.immuneNormalAttackCount = 0;
        Host.Step();
        Assert.Empty(bearer.battlebufflist);
    }

    /// <summary>
    /// The four attack buffs sum to 10 + 100 - 20 - 200. REMOVEDEBUFF takes out the -20, DISPERSE
    /// the +10 and the dodge of 7, and the two laid with WholeBattle stay in every case. A second
    /// DODGE adds up to 7 + 3 = 10, or replaces the first and leaves 3 when its extra value is 1.
    /// </summary>
    [Theory]
    [InlineData(REMOVEDEBUFF, 0, 10 + 100 - 200, 7)]
    [InlineData(DISPERSE, 0, 100 - 20 - 200, 0)]
    [InlineData(DODGE, 0, 10 + 100 - 20 - 200, 10)]
    [InlineData(DODGE, 1, 10 + 100 - 20 - 200, 3)]
    public void Some_buffs_end_others_but_none_of_the_whole_fight(BuffType type, float extra, float attack, float dodge)
    {
        Lay(ADDATTPER, 10, 9);
        Lay(ADDATTPER, 100, BuffInfo.WholeBattle);
        Lay(REDUCEATTPER, 20, 9);
        Lay(REDUCEATTPER, 200, BuffInfo.WholeBattle);
        Lay(DODGE, 7, 9);
        Lay(type, 3, 9, extra);
        Host.Step();
        Assert.Equal((attack, dodge), (Values.attPer, Values.dodgePer));
    }

    /// <summary>
    /// The value is the percent of damage that remains, so 70 gives a factor of .7 and 0 gives 0. A
    /// factor of 0 cannot be undone by dividing, so clearing the second buff has to bring back .7
    /// some other way.
    /// </summary>
    [Fact]
    public void Weakening_area_damage_to_nothing_can_be_undone()
    {
        var some = Lay(AOEDAMAGEWEAKEN, 70, 9);
        var all = Lay(AOEDAMAGEWEAKEN, 0, 9);
        all.Clear();
        Assert.Equal(.7, Values.aoeDamageWeakenBuffPer, 4);
        some.Clear();
        Assert.Equal(1, Values.aoeDamageWeakenBuffPer);
    }

    [Fact]
    public void A_death_mark_holds_its_share_of_the_casters_attack()
    {
        caster.attribute.att = 333;
        Lay(TARGETDEATHBOOM, 50, 9);
        // Half of 333 is 166.5, and the fraction is dropped.
        Assert.Equal(166, Values.deathBoomDamageRate);
    }

    [Fact]
    public void Its_effect_appears_when_the_field_is_looked_at_and_goes_with_the_buff()
    {
        static int Stars() => World.Roots.Count(thing => thing.Name == "skill/buff04" && thing.Get<Effect>() != null);
        OpenBoard(shown: false);
        var unit = Rival();
        StandStill();
        // Goes through the field and not through Lay, on a unit of the newly opened board, since
        // the field decides whether an effect is shown.
        Field.AddBuf(unit, STUN, 0, 1, "0", [], unit);
        Host.Step(2);
        Assert.Equal(0, Stars());

        Field.ChangeTo(false);
        // Only two steps, so that the short stun is still running when its effect is counted.
        Host.Step(2);
        Assert.Equal(1, Stars());
        Host.Run(3);
        Assert.Equal(0, Stars());
    }

    /// <summary>
    /// Calls Init before the buff enters the list, and enters it whatever Init made of it. Tests
    /// that expect a refused buff to vanish therefore need a step afterwards.
    /// </summary>
    BattleBuff Lay(BuffType type, int value, float seconds, params float[] extra)
    {
        var buff = new BattleBuff();
        buff.Init(caster, bearer, type, value, seconds, "0", [.. extra]);
        bearer.battlebufflist.Add(buff);
        return buff;
    }
}
