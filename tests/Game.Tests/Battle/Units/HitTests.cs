/*
 * Calls the hit and healing methods of units directly and checks health, shield, points, credit
 * and floating numbers afterwards. A test first gets a board and a pair of units from Duel, or
 * from OpenBoard with Plain, then sets attributes, strikes or heals, and reads the result through
 * Lost, AssertHit or Labels. Two tables of rules, one for damage and one for healing, are each run
 * by a single test that makes new units for every row. Time passes only where Host.Run is called,
 * so the other results come from the calls alone.
 */
namespace Lampshore.Tests.Battle;

public class HitTests : UnitTest
{
    /// <summary>
    /// Goes to Lay as the value of buffs that put another buff on somebody. In both tests that use
    /// it, a LOSEHPBYTIME turns up on the other unit.
    /// </summary>
    const int Burn = 1401;

    /// <summary>What an attack of 100, or a skill of 200 percent, does before chance adds 0 to 5.</summary>
    static readonly (string Rule, bool BySkill, int Due, Action<Hero, Hero> Arrange)[] formula =
    [
        ("plain", false, 100, (a, v) => { }),
        ("defence 500 halves", false, 50, (a, v) => v.attribute.def = 500),
        ("defence rounds up", false, 91, (a, v) => v.attribute.def = 50),
        ("critical", false, 120, (a, v) => a.attribute.critalPer = 100),
        ("critical with bonus", false, 150, (a, v) => (a.attribute.critalPer, a.attribute.critDamageAddPer) = (100, 30)),
        ("level gap is capped", false, 120, (a, v) => (a.lv, v.lv) = (30, 5)),
        ("level gap downwards", false, 95, (a, v) => v.lv = 6),
        ("orange against green", false, 160, (a, v) => a.heroinfo = Data.GetHeroInfo(131)!),
        ("green against orange", false, 40, (a, v) => v.heroinfo = Data.GetHeroInfo(131)!),
        ("bonuses add up", false, 145, (a, v) =>
            (a.star, a.attribute.lowStarCauseExtraDamageRate, a.attribute.addDamagePer) = (2, 25, 20)),
        ("no bonus against equal stars", false, 100, (a, v) => a.attribute.lowStarCauseExtraDamageRate = 25),
        ("reduction before bonus", false, 75, (a, v) => (v.attribute.reduceDamagePer, a.attribute.addDamagePer) = (50, 50)),
        ("more than all is reduced", false, 0, (a, v) => v.attribute.reduceDamagePer = 150),
        ("a lucky hit ignores defence", false, 90, (a, v) =>
            (v.attribute.def, a.attribute.normalCauseDamageRate, a.attribute.normalRateCauseDamagePer) = (500, 100, 40)),
        ("nor does it heal when the attack is cut by more than all", false, 0, (a, v) =>
            (a.attribute.attPer, a.attribute.normalCauseDamageRate, a.attribute.normalRateCauseDamagePer) = (-150, 100, 40)),
        ("two events share an attack", false, 50, (a, v) => a.attacklength = 2),
        ("skill", true, 200, (a, v) => { }),
        ("skills are neither critical nor dodged", true, 200, (a, v) => (a.attribute.critalPer, v.attribute.dodgePer) = (100, 100)),
        ("skill bonus over three events", true, 86, (a, v) => (a.attribute.SkillDamageUpPer, a.skilllength) = (30, 3)),
        ("pierces half the defence", true, 100, (a, v) => (v.attribute.def, a.attribute.skillDamageIgnoreDefencePer) = (1000, 50)),
        ("guard against skills", true, 150, (a, v) => v.attribute.reduceSkillDamageRate = 25),
    ];

    /// <summary>
    /// The rows fit attack × 500 / (500 + defence): a defence of 50 gives 90.9, so 91, and one of
    /// 1000 pierced by half counts as 500. Bonuses are summed before they multiply, 100 × (1 + .25
    /// + .20) = 145 and not 150, while reduction is a factor of its own, 100 × .5 × 1.5 = 75. The
    /// lucky hit's 40 comes on top of the 50 that defence leaves. Sharing among events rounds down:
    /// 200 × 1.3 / 3 = 86.
    /// </summary>
    [Fact]
    public void The_damage_formula()
    {
        OpenBoard(shown: false);
        StandStill();
        foreach (var (rule, bySkill, due, arrange) in formula)
        {
            // New units for each row, since an arrangement changes attributes for good and would
            // carry over into the next rule.
            var attacker = Plain(Own());
            var victim = Plain(Rival());
            arrange(attacker, victim);
            var dealt = Enumerable.Range(0, 100).Select(_ =>
            {
                // Health is filled up before each blow, so that Lost measures that blow alone and
                // a hundred of them cannot bring the victim down.
                victim.attribute.hp = Health;
                victim.LoseHp(attacker, bySkill ? Skill(200) : null);
                return Lost(victim);
            }).ToList();
            // Both ends have to turn up among the hundred blows, not merely be respected. If the
            // six additions are equally likely, one end stays away about once in eighty million
            // rows. The rule stands on both sides of the comparison only so that a failure names
            // its row.
            Assert.Equal((rule, due, due + 5), (rule, dealt.Min(), dealt.Max()));
        }
    }

    [Fact]
    public void A_healer_whose_attack_is_cut_by_more_than_all_hurts_nobody()
    {
        var (healer, wounded) = Duel();
        // Leaves 100 × (1 - 1.5) = -50 of the attack. Unless that is stopped at zero, the healing
        // would take 50 from a unit that has 10. Health has to stay at exactly 10, so nothing is
        // added by chance either.
        healer.attribute.attPer = -150;
        wounded.attribute.hp = 10;
        wounded.recoverHp(healer, null, 0);
        Assert.Equal(10, wounded.attribute.hp);
    }

    /// <summary>
    /// ALL covers the warrior as his own vocation does, while NULL guards against nobody. A loss of
    /// exactly 0 is asked for, so this guard has to swallow the 0 to 5 added by chance too, unlike
    /// reduceDamagePer, which leaves them in the damage table.
    /// </summary>
    [Theory]
    [InlineData(VocationType.WARRIOR, true)]
    [InlineData(VocationType.ALL, true)]
    [InlineData(VocationType.MAGE, false)]
    [InlineData(VocationType.NULL, false)]
    public void A_guard_against_a_vocation_stops_its_hits_and_no_others(VocationType guarded, bool stops)
    {
        var (warrior, victim) = Duel();
        victim.attribute.reduceDamageVocation = guarded;
        victim.attribute.reduceVocationDamagePer = 100;
        victim.LoseHp(warrior, Skill(200));
        Assert.Equal(stops, Lost(victim) == 0);
    }

    /// <summary>
    /// A share of 0 means that the hit is not weakened, and not that nothing remains of it: 100 is
    /// due for 0 just as for 1.
    /// </summary>
    [Theory]
    [InlineData(0, 100)]
    [InlineData(1, 100)]
    [InlineData(.5f, 50)]
    public void A_weakened_hit(float share, int due)
    {
        var (attacker, victim) = Duel();
        victim.LoseHp(attacker, null, weakenRemainRate: share);
        AssertHit(due, victim);
    }

    [Fact]
    public void A_shield_takes_a_blow_first()
    {
        var (attacker, victim) = Duel();
        (int Shield, int Health, (int Shield, int Health, int Shown) After)[] blows =
            [(30, 1000, (0, 980, 20)), (80, 1000, (30, 1000, 50)), (30, 5, (0, 0, 5)), (0, 5, (0, 0, 50))];
        // CauseDamage takes the final amount, so each blow is exactly 50. A shield of 30 lets 20
        // through, and 20 is shown. One of 80 keeps 30, and the 50 it absorbed are shown. With a
        // shield of 30 and 5 health left, only those 5 are shown, but without a shield the number
        // is the full 50, whatever health was left.
        foreach (var (shield, health, after) in blows)
        {
            victim.attribute.shield = shield;
            victim.attribute.hp = health;
            victim.CauseDamage(50, attacker, null, hasCrit: false, checkZero: false);
            Assert.Equal(after, (victim.attribute.shield, (int)victim.attribute.hp, Labels.Numbers[^1]));
        }
        // The sum of the numbers shown, 20 + 50 + 5 + 50: what a shield absorbs whole counts for
        // both sides, and so does the excess of the last blow.
        Assert.Equal((125, 125), (attacker.attribute.dps, victim.attribute.tps));
    }

    [Fact]
    public void Direct_damage_ignores_defence_and_a_commanders_grows_with_it()
    {
        var (attacker, victim) = Duel();
        victim.attribute.def = 50;
        victim.attribute.shield = 30;
        for (int hit = 0; hit < 2; hit++) Assert.False(victim.LoseHp(10, percent: true, attacker)); // of the full health each time
        // Each hit is 10 percent of 1000, untouched by the defence of 50. The shield takes 30 of
        // the 200, which leaves 170, but the attacker is credited with all 200.
        Assert.Equal((170, 200), (Lost(victim), attacker.attribute.dps));

        victim.attribute.shield = 500;
        victim.LoseHp(Field.chess, Skill(100), 1);
        // Here the shield does not stand in for health: the same blow takes 150 from health and
        // 100 from the shield. The 50 that defence adds count against health only.
        Assert.Equal((170 + 150, 400), (Lost(victim), victim.attribute.shield));

        // Without defence the bonus of chessplayerPer shows alone: 100 × 1.5 = 150, this time from
        // health and shield alike.
        victim.attribute.def = 0;
        Field.player.chessplayerPer = 50;
        victim.LoseHp(Field.chess, Skill(100), 1);
        Assert.Equal((170 + 150 + 150, 250), (Lost(victim), victim.attribute.shield));
    }

    [Fact]
    public void Protections_stop_blows_one_by_one()
    {
        var (attacker, victim) = Duel();
        // Makes every attack two blows, and the protection counts blows. The first attack uses up
        // two of the three and misses. The second loses one blow to the last protection and lands
        // the other, hence 100 and not 200.
        attacker.attribute.twoInjuries = true;
        victim.attribute.immuneNormalAttackCount = 3;
        Assert.Equal((HitResult.Missed, 0), (victim.LoseHp(attacker, null), Lost(victim)));
        Assert.Equal(HitResult.Landed, victim.LoseHp(attacker, null));
        AssertHit(100, victim);
        Assert.Equal(["免疫", "免疫", "免疫"], Labels.Words);
    }

    [Fact]
    public void A_dodge_earns_nobody_points_but_counts_toward_the_heavy_hit()
    {
        var (attacker, victim) = Duel();
        attacker.attribute.normalCauseExtraDamageCount = 3;
        attacker.attribute.normalCauseExtraDamageRate = 120;
        victim.attribute.dodgePer = 100;
        for (int hit = 0; hit < 3; hit++) Assert.Equal(HitResult.Missed, victim.LoseHp(attacker, null));
        Assert.Equal((0, 0), (attacker.attribute.sp, victim.attribute.sp));

        // Three dodged attacks have filled the count, so the fourth carries the extra 120 percent:
        // 100 + 120 = 220. It is also the first to earn points, spAdd once for the attacker and
        // .07 for each point of health lost for the victim.
        victim.attribute.dodgePer = 0;
        victim.LoseHp(attacker, null);
        AssertHit(220, victim);
        Assert.Equal(attacker.currentskill!.spAdd, attacker.attribute.sp);
        Assert.Equal(Lost(victim) * .07f, victim.attribute.sp, .01f);
    }

    [Fact]
    public void The_invincible_take_nothing_and_give_nothing_back()
    {
        var (attacker, victim) = Duel();
        victim.attribute.invincibility = true;
        victim.attribute.reboundPer = 100;
        // The hit counts as landed although it takes nothing, which is why the attacker still
        // gains points. The rebound goes by the health lost, so 100 percent of nothing comes back.
        Assert.Equal(HitResult.Landed, victim.LoseHp(attacker, null));
        Assert.False(victim.LoseHp(5000, percent: false, attacker));
        Assert.Equal((0, 0), (Lost(victim), Lost(attacker)));
        Assert.Equal(["无敌", "无敌"], Labels.Words);
        Assert.True(attacker.attribute.sp > 0);
    }

    [Fact]
    public void Counted_rebounds_go_before_the_lasting_one()
    {
        var (attacker, victim) = Duel();
        // The names are easily swapped: reboundPerCount is how many hits are thrown back,
        // reboundCountPer the percentage. The first hit returns in full without the lasting 10
        // percent on top. The second finds the count used up and returns a tenth of 100 to 105.
        victim.attribute.reboundPerCount = 1;
        victim.attribute.reboundCountPer = 100;
        victim.attribute.reboundPer = 10;
        victim.LoseHp(attacker, null);
        int first = Lost(victim);
        Assert.Equal(first, Lost(attacker));
        victim.LoseHp(attacker, null);
        Assert.InRange(Lost(attacker) - first, 10, 11);
    }

    [Fact]
    public void A_unit_that_has_been_turned_into_an_animal_throws_nothing_back()
    {
        var (attacker, victim) = Duel();
        victim.attribute.reboundPer = 100;
        Lay(BuffType.TURNINTOANIMAL, victim);
        victim.LoseHp(attacker, null);
        Assert.Equal((true, 0), (Lost(victim) > 0, Lost(attacker)));
    }

    [Fact]
    public void A_normal_hit_slows_its_victim_for_a_while_and_a_flaming_shield_burns_whoever_strikes_it()
    {
        var (attacker, victim) = Duel();
        attacker.attribute.AttackReducespeedPer = 40;
        attacker.attribute.AttackReducespeedTime = 2;
        Lay(BuffType.ADDFLAMESHIELD, victim, Burn);
        // Taken with the shield already laid, so that only the hits can change it. The skill must
        // leave it alone; the normal hit makes the wait between attacks 1.4 times as long.
        float pace = victim.attribute.GetFinalAttackcd();
        victim.LoseHp(attacker, Skill(100));
        Assert.Equal(pace, victim.attribute.GetFinalAttackcd());

        victim.LoseHp(attacker, null);
        Assert.Equal(pace * 1.4f, victim.attribute.GetFinalAttackcd(), .001f);
        Assert.Equal(BuffType.LOSEHPBYTIME, Assert.Single(attacker.battlebufflist).bufftype);
        Host.Run(2.1f);
        Assert.Equal(pace, victim.attribute.GetFinalAttackcd());
    }

    [Fact]
    public void Who_lays_a_buff_with_each_attack_earns_no_points()
    {
        var (attacker, victim) = Duel();
        Lay(BuffType.NOADDSPATTADDBUFF, attacker, Burn);
        victim.LoseHp(attacker, null);
        Assert.Equal((0, true), (attacker.attribute.sp, victim.attribute.sp > 0));
        Assert.Equal(BuffType.LOSEHPBYTIME, Assert.Single(victim.battlebufflist).bufftype);
    }

    /// <summary>
    /// The drain may sit on the skill itself or come from a star skill in currentExtraBuff, and
    /// both have to be looked at. The victim starts without points, so a remaining 0 shows that the
    /// damage, which would otherwise earn some, gave none.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_cast_that_drains_points_earns_its_victim_none(bool byStarSkill)
    {
        var (caster, victim) = Duel();
        var drain = new BuffInfo { bufftype = BuffType.REDUCESP };
        if (byStarSkill) caster.currentExtraBuff.Add(Skill(0, buffs: drain));
        victim.LoseHp(caster, byStarSkill ? Skill(200) : Skill(200, buffs: drain));
        Assert.Equal((true, 0), (Lost(victim) > 0, victim.attribute.sp));
    }

    [Fact]
    public void Nothing_hurts_outside_the_fight()
    {
        var (attacker, victim) = Duel();
        // All three ways to hurt have to look at the progress for themselves: an attack, a fixed
        // amount and a commander's skill.
        Field.progress = RoundProgress.FIGHTEND1;
        victim.LoseHp(attacker, null);
        victim.LoseHp(100, percent: false, attacker);
        victim.LoseHp(Field.chess, Skill(100), 1);
        Assert.Equal(0, Lost(victim));
    }

    /// <summary>What a unit that lacks 500 points regains.</summary>
    static readonly (string Rule, int Gain, Action<Hero, Hero> Heal)[] healings =
    [
        ("a skill goes by the attack", 150, (healer, unit) => unit.recoverHp(healer, Skill(150, DamageType.RECOVER), 0)),
        ("both bonuses", 270, (healer, unit) =>
        {
            healer.attribute.recoveUpPer = 20;
            unit.attribute.recoverAddPer = 50;
            unit.recoverHp(healer, Skill(150, DamageType.RECOVER), 0);
        }),
        ("a commander's goes by its value", 80, (_, unit) => unit.recoverHp(null, Skill(80, DamageType.RECOVER), 1)),
        ("never beyond full", 500, (healer, unit) => unit.RecoverHp(healer, 900)),
        ("a rate leaves bonuses out", 30, (healer, unit) =>
        {
            healer.attribute.attPer = 100;
            unit.RecoverHpRate(healer, 30);
        }),
        ("shut out for all", 0, (_, unit) =>
        {
            unit.attribute.recoverState = 1;
            unit.RecoverHp(unit, 100);
            unit.SuckBlood(100);
        }),
        ("shut out for others", 40, (healer, unit) =>
        {
            unit.attribute.recoverState = 2;
            unit.RecoverHp(healer, 100);
            unit.RecoverHp(unit, 40);
        }),
        ("stolen with a hit", 30, (victim, unit) =>
        {
            unit.attribute.bloodPer = 10;
            unit.attribute.attackSuckBloodPer = 20;
            unit.attribute.skillSuckBloodPer = 40;
            victim.CauseDamage(100, unit, null, false, false);
        }),
        ("stolen with a skill", 75, (victim, unit) =>
        {
            unit.attribute.bloodPer = 10;
            unit.attribute.attackSuckBloodPer = 20;
            unit.attribute.skillSuckBloodPer = 40;
            victim.CauseDamage(100, unit, Skill(100, buffs: new BuffInfo { bufftype = BuffType.BLOOD, buffvalue = [25] }), false, false);
        }),
        ("stolen by a star skill", 25, (victim, unit) =>
        {
            unit.currentExtraBuff.Add(Skill(0, buffs: new BuffInfo { bufftype = BuffType.BLOOD, buffvalue = [25] }));
            victim.CauseDamage(100, unit, Skill(100), false, false);
        }),
        ("won from a marked enemy", 30, (victim, unit) =>
        {
            victim.attribute.attackSelfAddHpPer = 30;
            victim.CauseDamage(100, unit, null, false, false);
        }),
    ];

    [Fact]
    public void Healing()
    {
        // Only the board is wanted; the pair is left unused.
        Duel();
        // Each unit starts at 500 of 1000, and the other one is healer or victim as the row needs.
        // The two healing bonuses multiply, 150 × 1.2 × 1.5 = 270, but the shares of stolen blood
        // add up: 10 + 20 for a hit, 10 + 40 + 25 for a skill with BLOOD.
        foreach (var (rule, gain, heal) in healings)
        {
            var other = Plain(Own());
            var unit = Plain(Own());
            unit.SetHpPercent(.5f);
            heal(other, unit);
            Assert.Equal((rule, gain), (rule, 500 - Lost(unit)));
        }
    }

    [Fact]
    public void The_number_shows_the_whole_healing_and_the_healer_is_credited_with_what_was_needed()
    {
        var (healer, unit) = Duel();
        unit.SetHpPercent(.9f);
        // Only 100 are missing, so 100 are credited while the number says 300.
        unit.RecoverHp(healer, 300);
        unit.SuckBlood(1); // too little for a number of its own
        Assert.Equal((300, 100), (Labels.Numbers.Single(), healer.attribute.hps));
    }

    [Fact]
    public void Regeneration_goes_by_the_full_health()
    {
        var (unit, _) = Duel();
        unit.SetHpPercent(.5f);
        unit.attribute.restoreHpTime = 1;
        unit.attribute.timeRestoreHpRate = 2;
        unit.attribute.restoreFixedHpTime = 2;
        unit.attribute.timeRestoreFixedHp = 7;
        // Stops between two ticks: three times 2 percent of 1000, and the fixed 7 once, since its
        // second turn would come after four seconds.
        Host.Run(3.5f);
        Assert.Equal(500 - 3 * 20 - 7, Lost(unit));
    }
}
