/*
 * Tries out every card of Data.magicCardList that has bossFlag set. Hold opens a fresh board,
 * gives the player the card and sets up own and enemy; the kind of bonus then picks an entry from
 * proofs. That entry plays its situation with the helpers below and returns two numbers: what is
 * due by the card's values, and what was measured on the units. They must lie less than .2 apart.
 * A kind without an entry fails the test, so a new kind of card needs a proof of its own.
 */
using static Lampshore.Game.AttributeAddValueType;

namespace Lampshore.Tests.Battle;

/// <summary>In the fight, each magic card does what its sentence says.</summary>
public sealed class MagicCardEffectTests : UnitTest
{
    /// <summary>So strong that the few points of chance in a hit do not count.</summary>
    const int Strength = 10_000, Toughness = 1_000_000;

    /// <summary>What a card's bonus promises, and what comes of it. A blow is measured in percent of the attack.</summary>
    static readonly Dictionary<AttributeAddValueType, Func<MagicCardEffectTests, AttributeAdd, (double Due, double Done)>> proofs = new()
    {
        [ADDATT] = (t, card) => (100 + card.addvalue, t.Blow()),
        [ADDDAMAGEPER] = (t, card) => (100 + card.addvalue, t.Blow()),
        [DAMAGESKILLUPPER] = (t, card) => (100 + card.addvalue, t.Blow(Skill(100))),
        [REDUCEATT] = (t, card) => (100 - card.addvalue, t.BlowOfEnemy()),
        [REDUCESKILLDAMAGE] = (t, card) => (100 - card.addvalue, t.BlowOfEnemy(Skill(100))),
        [ADDDEF] = (t, card) => (100 + card.addvalue, DefenceOf(t.own)),
        [ADDPERCENTHP] = (t, card) => (100 + card.addvalue, 100 * t.own.attribute.GetFinalHp() / Toughness),
        [ADDATTSPEED] = (t, card) => (100 - card.addvalue, PauseOf(t.own)),
        [REDUCEATTSPEED] = (t, card) => (100 + card.addvalue, PauseOf(t.enemy)),
        [DOUBLEATTACK] = (t, card) => (card.addvalue, t.own.attribute.doubleAttackPer),
        [ADDSPSPEED] = (t, card) =>
        {
            t.own.AddSp(100, needfx: false);
            return (100 + card.addvalue, t.own.attribute.sp);
        },
        [BLOOD] = (t, card) => (card.addvalue, t.HealedBy(() => t.Blow()) * Toughness / Strength),
        [SKILLSUCKBLOODPER] = (t, card) => (card.addvalue, t.HealedBy(() => t.Blow(Skill(100))) * Toughness / Strength),
        [REBOUND] = (t, card) =>
        {
            // The enemy strikes and is then examined itself: what it lost, in percent of its own
            // attack, is the share thrown back.
            t.BlowOfEnemy();
            return (card.addvalue, 100.0 * Lost(t.enemy) / Strength);
        },
        [LOWSTARCAUSEEXTRADAMAGE] = (t, card) =>
        {
            t.own.star = 2;
            return (100 + card.addvalue, t.Blow());
        },

        [NORMALCAUSEEXTRADAMAGE] = (t, card) => (100 + card.addvalue, t.BlowAfter(card.extraValueList[0])),
        [NORMALRATECAUSEDAMAGE] = (t, card) => (100 + card.addvalue, Enumerable.Range(0, 200).Max(_ => t.Blow())),
        [NORMALCAUSESTUN] = (t, card) => (card.extraValueList[0], t.SecondsOf(BuffType.STUN, card.addvalue)),
        [NORMALCAUSEFROZEN] = (t, card) => (card.extraValueList[0], t.SecondsOf(BuffType.FROZEN, card.addvalue)),
        [ATTACKREDUCEATTSPEED] = (t, card) =>
        {
            // Adds the pause while slowed to the pause after the effect has run out, so one number
            // proves both. With 30 percent the sum is 130 + 100 = 230; an effect that never ended
            // would give 260.
            t.Blow();
            double slowed = PauseOf(t.enemy);
            t.Host.Run(card.addvalue + .1f);
            return (100 + card.extraValueList[0] + 100, slowed + PauseOf(t.enemy));
        },

        [RIVALDEADADDATTACK] = (t, card) =>
        {
            // Two rivals die, and extraValueList[0] is the number of deaths that earn the bonus
            // once.
            for (int row = 1; row <= 2; row++) Kill(t.Rival(row: row));
            return (100 + 2 * card.addvalue / card.extraValueList[0], t.Blow());
        },
        [HPREDUCEADDATTACK] = (t, card) =>
        {
            // Only full steps count: with a step of 10 percent, a loss of 45 earns the bonus 4
            // times.
            t.own.LoseHp(45, percent: true, t.enemy);
            return (100 + (int)(45 / card.extraValueList[0]) * card.addvalue, t.Blow());
        },
        [FRIENDHERODEADREPLYHP] = (t, card) => (card.addvalue, t.HealedBy(() => Kill(t.Own(row: 1)))),
        [MARTYRDOM] = (t, card) =>
        {
            // Five enemies stand around the hero. The damage is summed over all of them, so it
            // does not matter which ones are hit, only that the card's number of hits comes out.
            List<Hero> around = [t.enemy];
            foreach (int row in new[] { 2, 4 }) around.AddRange([t.Strong(t.Rival(row: row)), t.Strong(t.Rival(row: row, column: 3))]);
            t.Own(row: 0, column: 0); // or the fight would be over
            Kill(t.own);
            t.Host.Step(2);
            return (card.extraValueList[0] * card.addvalue, around.Sum(unit => 100.0 * Lost(unit) / Strength));
        },
        [PROBABILITYREVIVE] = (t, card) =>
        {
            // The odds are compared with the card first and then raised to 100, so that the
            // revival itself does not depend on luck.
            Assert.Equal(card.extraValueList[1], t.own.attribute.probabilityReviveOdds);
            t.own.attribute.probabilityReviveOdds = 100;
            Kill(t.own);
            t.Host.RunUntil(() => t.own.HasHp, card.extraValueList[0] + 2);
            return (card.addvalue, 100 * t.own.attribute.GetHpPercent());
        },

        [ROUNDSTARTSHIELDPER] = (t, card) => (card.addvalue, 100.0 * t.AtStart().shield / Toughness),
        [ROUNDSTARTSP] = (t, card) => (card.addvalue, t.AtStart().sp),
        [IMMUNENORMALATTACKCOUNT] = (t, card) => (card.addvalue, t.AtStart().immuneNormalAttackCount),
        [ROUNDSTARTINVINCIBILITY] = (t, card) =>
        {
            t.AtStart();
            // One blow falls .1 before the protection ends and one .1 after. The first must do 0
            // and the second 100, which makes the sum 100.
            t.Host.Run(card.addvalue - .1f);
            double early = t.BlowOfEnemy();
            t.Host.Run(.2f);
            return (100, early + t.BlowOfEnemy());
        },
        [ADDTARGETCOUNT] = (t, card) =>
        {
            // Gives the skill three more enemies to choose from, since extra targets cannot show
            // with a single rival.
            for (int row = 0; row < 3; row++) t.Rival(row: row);
            t.own.currentskill = Skill(100);
            t.own.currentskill.targettype = TargetType.RANDOMENEMY;
            return (1 + card.addvalue, t.Field.GetSkillTarget(t.own, t.own.currentskill, 1, null).Count);
        },
        [CALLMONSTER] = (t, card) =>
        {
            t.own.StartBeforeFight();
            t.Host.RunUntil(() => t.Field.mySummonList.Count > 0, 5);
            var called = Assert.Single(t.Field.mySummonList);
            // Packs the summoned unit's id and star into one number, so that both are compared at
            // once.
            return (10 * card.extraValueList[0] + t.own.star, 10 * called.heroinfo.id + called.star);
        },
    };

    /// <summary>
    /// Filled by Hold, and null before it. The entries of proofs are static, so they reach these
    /// through the test instance passed to them.
    /// </summary>
    Hero own = null!, enemy = null!;

    [Fact]
    public void Every_card_of_a_family_does_what_it_says()
    {
        foreach (var card in Data.magicCardList.Where(card => card.bossFlag))
        {
            // Must come before the proof: it replaces both units and the board, so nothing done
            // for the previous card remains.
            Hold(card);
            var kind = (AttributeAddValueType)card.addType;
            Assert.True(proofs.TryGetValue(kind, out var proof), $"{card.id} {card.name}: no proof says what comes of {kind}");
            // The proof gets the bonus as the player holds it, looked up by the card's id, and not
            // the raw row of the table.
            var (due, done) = proof(this, Field.player.equipaddlist[card.id]);
            // Blows vary by a few points. With an attack of 10,000, the margin of .2 percent
            // leaves room for 20 of them.
            Assert.True(Math.Abs(due - done) < .2, $"{card.id} {card.name}, bonus {card.addType}: {due} became {done}");
        }
    }

    [Fact]
    public void A_second_gong_or_ice_lolly_of_the_same_size_does_not_make_the_first_take_more_blows()
    {
        // Two copies must still strike at the sixth blow; adding up the counts would make it the
        // twelfth.
        const int Gong = 10131, Lolly = 10128;
        Hold(Data.GetMagicCard(Gong)!, copies: 2);
        Assert.Equal(6, own.attribute.normalCauseStunCount);
        Hold(Data.GetMagicCard(Lolly)!, copies: 2);
        Assert.Equal(6, own.attribute.normalCauseFrozenCount);
    }

    /// <summary>
    /// Picks a hero the bonus applies to: one of the right vocation, the Ranged one for bonuses
    /// tied to attack range, and the Melee one for all other targets.
    /// </summary>
    static bool Reaches(MagicCard card, HeroInfo hero) => (AttributeAddTargetType)card.targetType switch
    {
        AttributeAddTargetType.VOCATION => (int)hero.vocation == card.targetId,
        AttributeAddTargetType.ATTRANGEMORETHAN => hero.id == Ranged,
        _ => hero.id == Melee,
    };

    /// <summary>Two of a hero whom the card reaches stand against each other, and the player has it.</summary>
    void Hold(MagicCard card, int copies = 1)
    {
        // The order matters. The bag is filled first, then the player's numbers are refreshed and
        // then the heroes', the enemy with self: false so that it takes what harms. Strong comes
        // last and sets round base values, to which the percentages from the refresh apply.
        OpenBoard();
        int hero = Data.herolist.First(hero => Reaches(card, hero)).id;
        own = Own(hero);
        enemy = Rival(hero);
        StandStill();
        Field.player.SetEquipList([.. Enumerable.Range(0, copies).Select(_ => new EquipInfoVo { id = card.id, lv = 1 })]);
        Field.player.RefreshPlayerAttribute();
        Field.player.RefreshHeroAttribute(own, self: true);
        Field.player.RefreshHeroAttribute(enemy, self: false);
        Strong(own);
        Strong(enemy);
    }

    /// <summary>
    /// With a base of 100, the final defence reads directly as a percentage, so a bonus of 15 gives
    /// 115.
    /// </summary>
    static double DefenceOf(Hero unit)
    {
        unit.attribute.def = 100;
        return unit.attribute.GetFinalDef();
    }

    /// <summary>
    /// The pause between attacks, again on a base of 100: faster attacks give less than 100, slower
    /// ones more.
    /// </summary>
    static double PauseOf(Hero unit)
    {
        unit.attribute.attackcd = 100;
        return unit.attribute.GetFinalAttackcd();
    }

    /// <summary>
    /// Refills the victim first, so that only this blow is counted and repeated blows do not add
    /// up. A loss of 12,000 against an attack of 10,000 returns 120. Without a skill it is a normal
    /// attack.
    /// </summary>
    static double Blow(Hero attacker, Hero victim, SkillInfo? skill)
    {
        victim.SetHpPercent(1);
        victim.LoseHp(attacker, skill);
        return 100.0 * Lost(victim) / Strength;
    }

    double Blow(SkillInfo? skill = null) => Blow(own, enemy, skill);

    double BlowOfEnemy(SkillInfo? skill = null) => Blow(enemy, own, skill);

    /// <summary>
    /// The blows before the special one must each do a plain 100 percent, which proves that the
    /// bonus does not come too early.
    /// </summary>
    double BlowAfter(float others)
    {
        for (int blow = 0; blow < others; blow++) Assert.Equal(100, Blow(), tolerance: .2);
        return Blow();
    }

    double SecondsOf(BuffType buff, float others)
    {
        BlowAfter(others);
        // Read right after the blow, before any time has passed, so the full duration is still
        // there. The buff must be present exactly once.
        return Assert.Single(enemy.battlebufflist, laid => laid.bufftype == buff).timecounting;
    }

    /// <summary>In percent of the full health.</summary>
    double HealedBy(Action deed)
    {
        // Starting at half health leaves room for healing, and the 50 is taken off again at the
        // end. Healing 2,000 of 1,000,000 returns .2; the life-stealing proofs multiply that by
        // Toughness / Strength, which is 100, and get 20 percent of the attack.
        own.SetHpPercent(.5f);
        deed();
        return 100 * own.attribute.GetHpPercent() - 50;
    }

    HeroAttribute AtStart()
    {
        // What a card gives at the start of a round arrives with this call and is not yet there
        // after Hold.
        own.StartFight();
        return own.attribute;
    }

    Hero Strong(Hero unit)
    {
        Plain(unit, Toughness).attribute.att = Strength;
        return unit;
    }
}
