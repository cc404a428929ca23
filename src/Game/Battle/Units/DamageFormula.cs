namespace Lampshore.Game;

/// <summary>One hit on its way to a victim, by a skill or else by a normal attack.</summary>
/// <param name="Power">Before defence.</param>
/// <param name="Share">What a bounce or a splash has left of it.</param>
record struct Hit(Hero Attacker, SkillInfo? Skill, int Power, float Share)
{
    public float BonusPercent;
    public bool IsCritical;
}

/// <summary>How hard a unit strikes, and what that costs its victim; and how these rules reckon in percent.</summary>
static class DamageFormula
{
    /// <summary>So much defence halves a hit.</summary>
    const double HalvingDefence = 500;

    /// <summary>Percent: of a critical hit before bonuses, of the widest gap in levels, and for each step of quality.</summary>
    const int CriticalPercent = 120, WidestLevelGap = 20, PercentPerQuality = 20;

    /// <summary>Every hit does up to this much more, by chance.</summary>
    const int MostScatter = 5;

    /// <summary>The damage of one hit of its skill or normal attack, before the victim has a say.</summary>
    /// <param name="appointAtt">From 1 on, in place of its attack.</param>
    public static int PowerOf(Hero attacker, SkillInfo? skill, int appointAtt)
    {
        var gifts = attacker.attribute;
        if (skill == null) return appointAtt >= 1 ? appointAtt : gifts.GetFinalAtt() / attacker.attacklength;
        int attack = skill.damagetype == DamageType.FIXEDDAMAGE ? 0 : appointAtt >= 1 ? appointAtt : gifts.GetFinalAtt();
        int power = skill.GetDamageValueByStar(attacker.star, attack, attacker.lv);
        return (int)(Raised(power, Math.Max(gifts.SkillDamageUpPer, 0)) / attacker.skilllength);
    }

    /// <summary>Defence, then the factors, then chance, then the guard against a vocation.</summary>
    public static int DamageOf(in Hit hit, Hero victim)
    {
        var attacker = hit.Attacker;
        var gifts = attacker.attribute;
        var guard = victim.attribute;
        bool bySkill = hit.Skill != null;
        int defence = guard.GetFinalDef();
        if (bySkill) defence = Math.Max(0, (int)Lowered(defence, Gain(gifts.skillDamageIgnoreDefencePer)));
        double damage = Math.Max(0, Up(hit.Power * HalvingDefence / (HalvingDefence + defence)));

        if (hit.IsCritical) damage = Percent(damage, CriticalPercent + gifts.critDamageAddPer);
        damage = Math.Max(0, Lowered(damage, guard.reduceDamagePer));
        float bonus = hit.BonusPercent + Gain(gifts.addTargetVocationDamagePer) + Gain(gifts.addDamagePer);
        damage = Raised(damage, victim.star < attacker.star ? bonus + Gain(gifts.lowStarCauseExtraDamageRate) : bonus);
        if (hit.Share is > 0 and < 1) damage *= hit.Share;
        if (bySkill) damage = Math.Max(0, Lowered(damage, Gain(guard.reduceSkillDamageRate)));
        damage = Raised(damage, Math.Clamp(attacker.lv - victim.lv, -WidestLevelGap, WidestLevelGap));
        damage = Raised(damage, (attacker.heroinfo.quality - victim.heroinfo.quality) * PercentPerQuality);

        int total = Up(damage) + victim.field.Dice.Range(0, MostScatter + 1);
        if (!bySkill && gifts.normalRateCauseDamagePer > 0 && victim.Chance(gifts.normalCauseDamageRate))
            total += Up(Percent(hit.Power, gifts.normalRateCauseDamagePer));
        return GuardsAgainst(attacker.heroinfo.vocation, guard) ? Math.Max(0, Up(Lowered(total, guard.reduceVocationDamagePer))) : total;

        static float Gain(float percent) => Math.Max(percent, 0);
    }

    public static double Percent(double value, double percent) => value * percent / 100;

    public static double Raised(double value, double percent) => Percent(value, 100 + percent);

    public static double Lowered(double value, double percent) => Percent(value, 100 - percent);

    public static int Round(double value) => (int)Math.Round(value);

    /// <summary>Rounds up, but not for the last digits of a fraction that floats cannot hold.</summary>
    public static int Up(double value) => (int)Math.Ceiling(value - 1e-4);

    static bool GuardsAgainst(VocationType vocation, HeroAttribute victim) => victim.reduceVocationDamagePer > 0
        && victim.reduceDamageVocation is not VocationType.NULL and var guarded && (guarded == vocation || guarded == VocationType.ALL);
}
