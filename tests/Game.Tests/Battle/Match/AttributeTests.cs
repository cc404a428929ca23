/*
 * Checks how bonuses change the attributes of a unit: the final values, the effect of stars, how
 * two bonuses of a kind combine, and whom a bonus reaches. Bonus builds one,
 * BattleManager.AddAttribute applies it to a hero, and Snapshot and Changes show by field name
 * what is different afterwards. Some tests go through all kinds or all bonuses in the game data,
 * so a new kind or card is covered without a new case. They replace the hero's attributes before
 * each trial, as bonuses would otherwise pile up.
 */
using System.Reflection;
using Kind = Lampshore.Game.AttributeAddValueType;
using Reach = Lampshore.Game.AttributeAddTargetType;

namespace Lampshore.Tests.Battle;

public sealed class AttributeTests : BoardTest
{
    /// <summary>What a bonus leaves behind when the bonuses are cleared; its count or the bonus that reads it is gone.</summary>
    static readonly string[] lasting = ["normalCauseStunTime", "normalCauseFrozenTime"];

    /// <summary>
    /// Kinds that must leave a unit's attributes untouched. A new kind has to change some value of
    /// a unit or be listed here, or the test that goes through all kinds fails.
    /// </summary>
    static readonly Kind[] ofTheParticipant =
    [
        Kind.NULL, Kind.MORECOINPERROUND, Kind.EQUIPPROB, Kind.CHESSPLAYERPOWERUP, Kind.LASTDEADHEROREVIVE,
        .. Enum.GetValues<Kind>().Where(kind => (int)kind is (>= 71 and <= 77) or (>= 83 and <= 89)),
    ];

    /// <summary>
    /// Reaches everybody unless told otherwise, so a test of values need not care about targets.
    /// What the extras mean depends on the kind.
    /// </summary>
    internal static AttributeAdd Bonus(Kind kind, float value, Reach reach = Reach.ALL, int target = 0, params float[] extras) =>
        new() { addtype = kind, addvalue = value, targettype = reach, targetid = target, extraValueList = [.. extras] };

    /// <summary>All its numbers and switches by name.</summary>
    internal static Dictionary<string, object> Snapshot(HeroAttribute values) => typeof(HeroAttribute)
        .GetFields(BindingFlags.Public | BindingFlags.Instance).Where(field => field.FieldType.IsValueType)
        .ToDictionary(field => field.Name, field => field.GetValue(values)!);

    /// <summary>
    /// Values are compared exactly, without tolerance. Lists and other references are not in a
    /// snapshot, so a change in them goes unnoticed.
    /// </summary>
    internal static string[] Changes(Dictionary<string, object> before, HeroAttribute now) =>
        [.. Snapshot(now).Where(entry => !entry.Value.Equals(before[entry.Key])).Select(entry => entry.Key)];

    [Fact]
    public void Final_values_round_up_and_defence_is_never_negative()
    {
        var values = Own().attribute;
        values.att = 100;
        values.attPer = 15.5f;
        values.def = 40;
        values.defPer = -300;
        values.attackcd = 1.5f;
        values.attspeedPer = 20;
        values.LoseReducespeedPer = 10;
        // An attack of 100 with 15.5 percent is 115.5 and becomes 116. A defence of 40 less 300
        // percent would be -80 and stops at 0.
        Assert.Equal((116, 0), (values.GetFinalAtt(), values.GetFinalDef()));
        // Of the 20 percent more speed, 10 are lost again, so 1.5 seconds shrink by a tenth to
        // 1.35.
        Assert.Equal(1.35, values.GetFinalAttackcd(), 4);

        values.attPer = 15;
        values.attackAddValue = 10;
        values.hero.isBoss = true;
        // The fixed 10 is added after the percentage: 115 + 10 = 125. A boss keeps its defence of
        // 40 despite the -300 percent.
        Assert.Equal((125, 40), (values.GetFinalAtt(), values.GetFinalDef()));
    }

    /// <summary>
    /// Two stars give 1.3 times the values and three stars twice. The bonus multiplies that, as in
    /// 1.3 * 1.1 = 1.43, but has no effect at one star.
    /// </summary>
    [Theory]
    [InlineData(1, 10, 1)]
    [InlineData(2, 0, 1.3)]
    [InlineData(2, 10, 1.43)]
    [InlineData(3, 10, 2.2)]
    public void Stars_raise_health_and_attack_but_not_defence(int star, int bonus, double factor)
    {
        var plain = Own(row: 2).attribute;
        var values = Own(star: star).attribute;
        values.RefreshUpStarAttributeValues(bonus, init: false);
        // The value may be rounded up by as much as one but never down; the hundredths allow for
        // float errors.
        Assert.InRange(values.maxhp - plain.maxhp * factor, -.01, 1.01);
        Assert.InRange(values.att - plain.att * factor, -.01, 1.01);
        // A unit that was unhurt is also at full health after the change.
        Assert.Equal((values.maxhp, plain.def), (values.hp, values.def));
    }

    /// <summary>
    /// Health follows the new maximum only for an unhurt unit. If it did so here, working out the
    /// stars anew would heal the wounded one.
    /// </summary>
    [Fact]
    public void A_wounded_unit_keeps_its_health_when_only_its_stars_are_worked_out_anew()
    {
        var values = Own(star: 2).attribute;
        float before = values.maxhp;
        values.hp = 10;
        values.RefreshUpStarAttributeValues(50, init: false);
        Assert.True(values.maxhp > before);
        Assert.Equal(10, values.hp);
    }

    [Fact]
    public void Every_bonus_of_a_unit_changes_something_that_clearing_takes_back()
    {
        var hero = Own();
        foreach (var kind in Enum.GetValues<Kind>())
        {
            // Fresh attributes for each kind, so that what one kind leaves behind is not blamed on
            // the next.
            hero.attribute = new();
            hero.attribute.Init(hero, 0);
            var before = Snapshot(hero.attribute);
            BattleManager.AddAttribute(hero, Bonus(kind, 7, extras: [2, 3, 4]), false);
            // Exactly one of the two must hold: the kind changes something in the unit, or it is
            // on the participant's list.
            Assert.True(Changes(before, hero.attribute).Length > 0 != ofTheParticipant.Contains(kind),
                $"{kind} is a unit's and has no rule, or a participant's and has one");

            hero.attribute.ClearAdd();
            string left = string.Join(", ", Changes(before, hero.attribute).Except(lasting));
            Assert.True(left == "", $"{kind}: clearing leaves {left}; is it in CopyAdd?");
        }
    }

    /// <summary>
    /// The kinds follow different rules. Shields add up to 2.5 + 3.5 = 6, and a split attack keeps
    /// the stronger 50 whichever comes second. Martyrdom adds its counts to 4, while the attack for
    /// fallen rivals adds its rates to 16 and keeps the count of 2. Stun gives the same count in
    /// either order.
    /// </summary>
    [Theory]
    [InlineData(Kind.ROUNDSTARTSHIELD, 2.5f, 3.5f, "roundStartShield", 6)]
    [InlineData(Kind.IMMUNESKILL, 5, 0, "roundStartImmuneSkillCount", 2)]
    [InlineData(Kind.ATTACKSPLIT, 50, 30, "attackSplitDamagePer", 50f)]
    [InlineData(Kind.ATTACKSPLIT, 50, 30, "attackSplitCount", 2)]
    [InlineData(Kind.MARTYRDOM, 50, 30, "martyrdomDamageCount", 4)]
    [InlineData(Kind.NORMALCAUSESTUN, 5, 3, "normalCauseStunCount", 3)]
    [InlineData(Kind.NORMALCAUSESTUN, 3, 5, "normalCauseStunCount", 3)]
    [InlineData(Kind.NORMALCAUSEEXTRADAMAGE, 90, 50, "normalCauseExtraDamageRate", 90f)]
    [InlineData(Kind.RIVALDEADADDATTACK, 10, 6, "rivalDeadAddAttackRate", 16f)]
    [InlineData(Kind.RIVALDEADADDATTACK, 10, 6, "addAttackRivalDeadCount", 2)]
    [InlineData(Kind.HPREDUCEADDATTACK, 10, 6, "hpReduceRateAddAttack", 2f)]
    [InlineData(Kind.REDUCEATT, 10, 5, "attPer", -15f)]
    public void Two_bonuses_of_a_kind_add_up_or_replace_each_other(Kind kind, float first, float second, string field, object expected)
    {
        var hero = Own();
        // Both bonuses have the same extra value of 2, so a count of 4 shows that counts were
        // added and a count of 2 that one was kept.
        foreach (float value in (float[])[first, second]) BattleManager.AddAttribute(hero, Bonus(kind, value, extras: 2), false);
        Assert.Equal(expected, Snapshot(hero.attribute)[field]);
    }

    /// <summary>For the gifts whose numbers say only together how much they are worth.</summary>
    static readonly Dictionary<Kind, Func<HeroAttribute, double>> worths = new()
    {
        [Kind.RIVALDEADADDATTACK] = a => a.rivalDeadAddAttackRate / a.addAttackRivalDeadCount,
        [Kind.HPREDUCEADDATTACK] = a => a.hpReduceAddAttackRate / a.hpReduceRateAddAttack,
        [Kind.NORMALCAUSEEXTRADAMAGE] = a => a.normalCauseExtraDamageRate / (a.normalCauseExtraDamageCount + 1),
        [Kind.NORMALRATECAUSEDAMAGE] = a => a.normalRateCauseDamagePer * a.normalCauseDamageRate,
        [Kind.NORMALCAUSESTUN] = a => a.normalCauseStunTime / (a.normalCauseStunCount + 1),
        [Kind.NORMALCAUSEFROZEN] = a => a.normalCauseFrozenTime / (a.normalCauseFrozenCount + 1),
        [Kind.PROBABILITYREVIVE] = a => a.probabilityReviveHpRate * a.probabilityReviveOdds,
    };

    /// <summary>
    /// Applies each card together with each bonus of the same kind, from cards, talents, runes and
    /// awakenings, and demands that the pair is worth no less than either alone.
    /// </summary>
    [Fact]
    public void No_magic_card_weakens_another_bonus_or_is_weakened_by_it()
    {
        var hero = Own();
        // Cards that act immediately are left out, as they do not stay with a hero as a bonus.
        var cards = Data.magicCardList.Where(card => card.useType != MagicCardUseType.Immediately)
            .Select(card => card.GetAttributeAdd(MagicCardSelectType.Challenge)).ToList();
        List<AttributeAdd> all =
        [
            .. cards, .. Data.heroTalentList.Select(talent => talent.attributeAdd), .. Data.runelist.SelectMany(rune => rune.Proprety),
            .. Data.heroAwakenList.Select(node => node.attributeAdd), .. Data.chessTalentLlist.Select(talent => talent.attributeAdd),
        ];
        foreach (var card in cards.Where(card => card.IsTargetSelf()))
        {
            foreach (var other in all.Where(bonus => bonus.addtype == card.addtype))
            {
                // Both orders are tried, because a rule that replaces values may keep the better
                // one only when it comes second.
                foreach (var both in (double[][])[With(card, other), With(other, card)])
                {
                    // Each number of either bonus alone is held against the same number of the
                    // pair. With attack for fallen rivals of 10 and 6, each per 2 deaths, the
                    // worths alone are 5 and 3 and together 16 / 2 = 8, so nothing is lost.
                    bool isLess = With(card).Concat(With(other)).Zip(both.Concat(both)).Any(worth => worth.Second < worth.First - .001);
                    Assert.False(isLess, $"{card.addtype} of {card.addvalue} and {other.addvalue}");
                }
            }
        }

        double[] With(params AttributeAdd[] bonuses)
        {
            var values = hero.attribute = new();
            values.Init(hero, 0);
            // The bonus is rebuilt without its own target, since one meant for other heroes would
            // not reach this one and would seem worthless.
            foreach (var bonus in bonuses)
                BattleManager.AddAttribute(hero, Bonus(bonus.addtype, bonus.addvalue, extras: [.. bonus.extraValueList]), false);
            // For kinds in the table a single number may get smaller while the gift gets better,
            // so only the combined worth is compared. For the others it is every int and float, in
            // the same order each time so that they can be paired.
            return worths.TryGetValue(bonuses[0].addtype, out var worth)
                ? [worth(values)]
                : [.. Snapshot(values).Values.Where(value => value is int or float).Select(Convert.ToDouble)];
        }
    }

    /// <summary>
    /// The melee hero has a range of 1, and "less than" includes the number itself, so a target of
    /// 1 still reaches him. The draw matters only for RANDOM: a drawn bonus of another reach still
    /// passes over the ranged hero.
    /// </summary>
    [Theory]
    [InlineData(Reach.ATTRANGEEQUAL, 1, false, true, false)]
    [InlineData(Reach.ATTRANGEMORETHAN, 2, false, false, true)]
    [InlineData(Reach.ATTRANGELESSTHAN, 1, true, true, false)]
    [InlineData(Reach.RANDOM, 1, false, false, false)]
    [InlineData(Reach.RANDOM, 1, true, true, true)]
    public void A_bonus_reaches_only_its_targets(Reach reach, int target, bool drawn, bool melee, bool ranged)
    {
        Hero[] heroes = [Own(Melee), Own(Ranged, column: 1)];
        foreach (var hero in heroes) BattleManager.AddAttribute(hero, Bonus(Kind.ADDHP, 5, reach, target), drawn);
        Assert.Equal([melee, ranged], heroes.Select(hero => hero.attribute.hpAdd == 5));
    }
}
