using static Lampshore.Game.DamageFormula;

namespace Lampshore.Game;

// Regaining health, and gaining and losing skill points.
public partial class Hero
{
    /// <summary>A rune's trickle comes with every blow. Below this share of the full health it is not worth a number.</summary>
    const float LeastShownHealing = .005f;

    /// <summary>A healing skill whose strength follows the healer's attack; without a healer, a commander's.</summary>
    /// <param name="skilllv">The level of a commander's skill.</param>
    public void recoverHp(Hero? attacker, SkillInfo? skill, int skilllv)
    {
        if (!AcceptsHealing(attacker)) return;
        double amount = skill == null ? attacker?.attribute.GetFinalAtt() ?? 0
            : attacker == null ? Raised(skill.GetDamageValueByStar(skilllv, 0, 1), field.player.chessplayerPer)
            : Raised(
                skill.GetDamageValueByStar(attacker.star, attacker.attribute.GetFinalAtt(), attacker.lv),
                Math.Max(attacker.attribute.recoveUpPer, 0));
        if (skill != null && skill.hitfx != None) PlayEffect("skill/" + skill.hitfx, Position);
        Heal(attacker, Up(Raised(amount, attribute.recoverAddPer)), DamageType.RECOVER);
    }

    /// <summary>Heals by so many points.</summary>
    /// <param name="attacker">The healer.</param>
    /// <param name="devote">A summon's sacrifice, which reaches even a unit that is down or cannot be healed.</param>
    public void RecoverHp(Hero? attacker, float value, SkillInfo? skillInfo = null, bool devote = false)
    {
        if (devote || AcceptsHealing(attacker)) Heal(attacker, (float)Raised(value, attribute.recoverAddPer), DamageType.RECOVERVALUE);
    }

    /// <summary>Heals by so many percent of the healer's attack, without its bonuses.</summary>
    public void RecoverHpRate(Hero attacker, float value) => RecoverHp(attacker, (float)Percent(attacker.attribute.att, value));

    /// <summary>Heals by so many percent of the unit's own full health.</summary>
    void RecoverShare(Hero healer, float percent) => RecoverHp(healer, (float)Percent(attribute.maxhp, percent));

    /// <summary>Stolen life.</summary>
    /// <param name="per">The percent of the value that it gets; 0 for all of it.</param>
    /// <param name="skill">With the look of a healing.</param>
    public void SuckBlood(float value, float per = 0, bool skill = false)
    {
        if (!AcceptsHealing(this)) return;
        Heal(this, Up(Raised(per != 0 ? Percent(value, per) : value, attribute.recoverAddPer)), DamageType.RECOVER);
        if (skill) PlayEffect("skill/recover", Position);
    }

    /// <param name="percent">From 0 to 1.</param>
    public void SetHpPercent(float percent)
    {
        attribute.hp = attribute.maxhp * percent;
        RefreshHpBar();
    }

    /// <summary>It collects skill points at all.</summary>
    public bool hasSp() => currentskill?.usetype == UseType.ACTIVE && !isAnimal;

    /// <param name="needSpeedPer">Raised by its bonus on gaining them.</param>
    public void AddSp(float v, bool needSpeedPer, bool needfx)
    {
        if (!hasSp() || attribute.cantGainSp || attribute.noAddSpAttAddBuffId > 0 || field.HasAllCantUseSkill() != 0) return;
        attribute.sp = Math.Min(attribute.sp + (needSpeedPer ? (float)Raised(v, attribute.spspeedPer) : v), MaxSp);
        RefreshSpBar();
        if (needfx && field.IsCurrentOrMirror()) Carry(PlayEffect("skill/addsp", heroBone.GetCenterPosition()));
    }

    public void AddSp(float v, bool needfx) => AddSp(v, needSpeedPer: true, needfx);

    /// <returns>False for a unit that collects none.</returns>
    public bool ReduceSp(float v, Hero? attacker = null)
    {
        if (!hasSp()) return false;
        attribute.sp = Math.Max(attribute.sp - v, 0);
        RefreshSpBar();
        return true;
    }

    /// <summary>A healing that a curse turns away shows as a 0.</summary>
    bool AcceptsHealing(Hero? healer)
    {
        if (!HasHp) return false;
        bool cursed = attribute.IsBlocked(attribute.recoverState, giver: healer);
        if (cursed) ShowNumber(0, DamageType.RECOVER);
        return !cursed;
    }

    /// <summary>The number shows the whole healing; the healer is credited with what was needed of it.</summary>
    void Heal(Hero? healer, float amount, DamageType look)
    {
        healer?.attribute.hps += Round(Math.Min(amount, attribute.maxhp - attribute.hp));
        attribute.hp = Math.Min(attribute.hp + amount, attribute.maxhp);
        RefreshHpBar();
        WillBoomEffect();
        if (Round(amount) > attribute.maxhp * LeastShownHealing) ShowNumber(Round(amount), look);
    }
}
