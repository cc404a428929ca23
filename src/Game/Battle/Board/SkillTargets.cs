using static Lampshore.Game.HeroOrders;
using static Lampshore.Game.TargetType;

namespace Lampshore.Game;

/// <summary>Whom skills, buffs and projectiles pick. Every answer is a new list that belongs to the caller.</summary>
public static class SkillTargets
{
    /// <summary>The targets of a buff, or without one those of the skill, at a level.</summary>
    public static List<Hero> GetSkillTarget(this BattleField field, Hero attacker, SkillInfo? skill, int lv, BuffInfo? buff = null)
    {
        var (kind, values) = buff != null ? (buff.targettype, buff.targetvalue)
            : skill != null ? (skill.targettype, skill.targetvalue)
            : throw new ArgumentNullException(nameof(skill));
        int count = values.Nth(lv) + (skill == attacker.currentskill ? Math.Max(attacker.attribute.AddTargetCount, 0) : 0);
        bool mayRepeat = skill != null && skill.GetTargetValueByLv(2, outRetZero: true) != 0;
        var units = (BattleManager.IsTargetSelf(kind) ? field.SideOf(attacker.teamtype) : field.EnemiesOf(attacker))
            .FindAll(unit => IsStanding(unit) && Suits(unit, kind, attacker, values.Nth(lv)));

        return kind switch
        {
            SELF => [attacker],
            TARGETHERO => attacker.target is { } target && IsStanding(target) ? [target] : [],
            LINERETURNENEMY => [],
            RANGERANDOMSELF or RANGERANDOMENEMY or RANDOMSELF or RANDOMENEMY =>
                AtRandom(field.Dice, units, count, attacker.target, mayRepeat),
            MELEESELF or RANGEDSELF or MELEEENEMY or RANGEDENEMY when values.Nth(1) != 0 =>
                AtRandom(field.Dice, units, count, attacker.target, mayRepeat),
            LOWHPSELF => First(count, units, HeroComparerByHpLower),
            LOWSPSELF => First(count, units, HeroComparerBySPLower),
            HIGHSPENEMY => First(count, units, HeroComparerBySPHigher),
            HIGHESTATTACKENEMY => First(1, units, HeroComparerByAttackHigher),
            HIGHESTHPPERENEMY => First(1, units, HeroComparerByHpHigher),
            LOWESTHPPERENEMY => First(1, units, HeroComparerByHpLower),
            _ => units,
        };
    }

    /// <summary>The enemies on the cell so many columns ahead of the attacker.</summary>
    public static List<Hero> GetSkillTargetFront(this BattleField field, Hero attacker, int range) =>
        field.GetGrid(attacker.currentgrid.yindex, attacker.currentgrid.xindex + (attacker.IsFaceToRight() ? range : -range))
            ?.GetRivalHeroes(attacker.teamtype) ?? [];

    /// <summary>The enemy heroes, without summons, within so many steps of the attacker.</summary>
    public static List<Hero> GetRangeTarget(this BattleField field, Hero attacker, int range) =>
        (attacker.teamtype == TeamType.SELF ? field.rivalherolist : field.myherolist)
            .FindAll(enemy => attacker.GetMarkByGrid(enemy) <= range);

    public static bool IsStanding(Hero unit) => unit.attribute.GetHpPercent() > 0;

    static bool Suits(Hero unit, TargetType kind, Hero attacker, int targetValue) => kind switch
    {
        RANGERANDOMSELF or RANGERANDOMENEMY => attacker.GetMarkByGrid(unit) <= attacker.GetAttRange(),
        LINEENEMY => unit.currentgrid.yindex == attacker.currentgrid.yindex,
        LINEENEMYFOWARD => unit.currentgrid.yindex == attacker.currentgrid.yindex && attacker.IsFowardToSelf(unit),
        VOCATIONSELF => (int)unit.heroinfo.vocation == targetValue,
        MELEESELF or MELEEENEMY => unit.GetAttRange() < 2,
        RANGEDSELF or RANGEDENEMY => unit.GetAttRange() != 1,
        BOSS => unit.heroinfo is MonsterInfo { boss: true },
        _ => true,
    };

    /// <summary>So many of the units, or all for a count of 0. Too few may be hit again in turn; one of them is never left out.</summary>
    static List<Hero> AtRandom(Dice dice, List<Hero> units, int count, Hero? certain, bool mayRepeat)
    {
        if (count < 1 || units.Count == 0) return units;
        for (int again = 0; mayRepeat && units.Count < count; again++) units.Add(units[again]);
        while (units.Count > count)
        {
            int index = dice.Range(0, units.Count);
            if (units[index] != certain) units.RemoveAt(index);
        }
        return units;
    }

    static List<Hero> First(int count, List<Hero> units, Comparison<Hero> order)
    {
        units.SortStably(order);
        return units[..Math.Clamp(count, 0, units.Count)];
    }
}
