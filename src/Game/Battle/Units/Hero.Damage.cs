using static Lampshore.Game.DamageFormula;

namespace Lampshore.Game;

public enum HitResult
{
    /// <summary>The victim has no health left, by this hit or from before.</summary>
    Down,

    Landed,

    /// <summary>It dodged, or was immune to every blow.</summary>
    Missed,
}

// Taking damage. In all of this the unit is the victim.
public partial class Hero
{
    /// <summary>The skill points that losing all its health would earn it.</summary>
    const float SpForAllHealth = 70;

    /// <summary>Stolen life that waits for the moment at which the skill's animation drinks it.</summary>
    float suckBloodValue;

    bool IsStoppedByTester => Match.isHeroStop && this.field.rivalherolist.Contains(this);
    bool IsHpLocked => Match.LockHeroHp || IsStoppedByTester;
    bool IsInFight => this.field.progress == RoundProgress.FIGHTING2;

    /// <summary>A hit, by a skill or else by a normal attack.</summary>
    /// <param name="appointAtt">From 1 on, in place of the attacker's attack.</param>
    /// <param name="weakenRemainRate">The share of the damage that is left; 0 for all of it.</param>
    /// <param name="spDivisionCount">So many hits share the skill points that one attack earns.</param>
    public HitResult LoseHp(
        Hero attacker, SkillInfo? skill, int appointAtt = 0, float weakenRemainRate = 0, int spDivisionCount = 1,
        bool attackerNotAddSp = false)
    {
        if (!HasHp) return HitResult.Down;
        if (!IsInFight) return HitResult.Landed;

        var hit = new Hit(attacker, skill, PowerOf(attacker, skill, appointAtt), weakenRemainRate);
        if (skill == null) hit.BonusPercent = attacker.TriggerOnHitGifts(this);
        int blows = BlowsThatGetThrough(hit), damage = 0;
        if (blows > 0 && !attribute.invincibility)
        {
            if (skill == null && Dodges()) return HitResult.Missed;
            if (skill == null) TakeNormalHit(ref hit);
            damage = DamageOf(hit, this);
            for (int blow = 0; blow < blows; blow++) CauseDamage(damage, attacker, skill, hit.IsCritical, checkZero: blow > 0);
            GainSpFromPain(damage, hit);
        }

        if (attacker.HasHp) LayBuff(attribute.flameShieldBuffId, attacker);
        if (skill == null && !attackerNotAddSp) attacker.GainSpFromAttack(spDivisionCount);
        if (field.IsCurrentOrMirror()) ShowHit(hit, hurts: damage > 0);
        WillBoomEffect();
        CheckDead(attacker, skill != null);
        for (int blow = 0; blow < blows; blow++) Rebound(damage, attacker);
        return DeathCheckLater(attacker) ? HitResult.Down : blows > 0 ? HitResult.Landed : HitResult.Missed;
    }

    /// <summary>Damage that nothing but a shield lessens: burns, rebounds, explosions.</summary>
    /// <param name="percent">The value is in percent of its full health.</param>
    /// <returns>Whether it has no health left.</returns>
    public bool LoseHp(int value, bool percent, Hero? attacker) => CanBeHurt() ? Suffer(value, percent, attacker) : !HasHp;

    /// <summary>The toll of a fight that has gone on too long, which even the invincible pay.</summary>
    public void Drain(int percent)
    {
        if (HasHp) Suffer(percent, percent: true, attacker: null);
    }

    bool Suffer(int value, bool percent, Hero? attacker)
    {
        if (percent) value = (int)(attribute.maxhp * value / 100);
        int counted = value, shown = value;
        if (!IsHpLocked)
        {
            value = Math.Max(value, 1);
            var (shielded, excess) = Absorb(value);
            counted = value - excess;
            shown = shielded < value ? value - shielded : value;
            WillBoomEffect();
        }
        attribute.tps += counted;
        if (attacker != null)
        {
            attacker.attribute.dps += counted;
            ShowNumber(Math.Max(shown, 1), DamageType.DAMAGE, rebound: !percent, percenthit: percent);
        }
        CheckDead(attacker, isSkill: true);
        return DeathCheckLater(attacker);
    }

    /// <summary>A commander's skill. It wears a shield down without being stopped by it, and strikes the armoured harder.</summary>
    /// <returns>Whether it has no health left.</returns>
    public bool LoseHp(ChessPlayer player, SkillInfo skill, int lv)
    {
        if (!CanBeHurt()) return !HasHp;
        int power = skill.GetDamageValueByStar(lv, 0, 1);
        power += Up(Percent(power, player.field.player.chessplayerPer));
        int damage = Up(Raised(power, attribute.GetFinalDef()));
        if (!IsHpLocked)
        {
            attribute.shield = Math.Max(attribute.shield - power, 0);
            attribute.hp = Math.Max(attribute.hp - damage, 0);
            WillBoomEffect();
        }
        ShowNumber(Math.Max(damage, 1), DamageType.DAMAGE);
        CheckDead(null, isSkill: false);
        return !HasHp;
    }

    /// <summary>One blow of a hit whose amount is settled, with all that feeds on it.</summary>
    /// <param name="checkZero">A blow without damage counts for nothing, in place of 1.</param>
    public void CauseDamage(int damage, Hero attacker, SkillInfo? skill, bool hasCrit, bool checkZero)
    {
        if (!IsHpLocked && Absorb(damage) is ( > 0 and var shielded, var excess) && shielded < damage) damage -= shielded + excess;
        if (checkZero && damage < 1) return;
        damage = Math.Max(damage, 1);

        if (attribute.attackSelfAddHpPer > 0) attacker.RecoverHp(this, Math.Max(1, Round(Percent(damage, attribute.attackSelfAddHpPer))));
        attacker.attribute.dps += damage;
        attribute.tps += damage;
        attacker.FeedOn(damage, skill);
        ShowNumber(damage, DamageType.DAMAGE, hasCrit);
    }

    bool CanBeHurt()
    {
        if (HasHp && attribute.invincibility) Say("无敌");
        return HasHp && !attribute.invincibility && IsInFight;
    }

    /// <summary>Takes it from the shield first, then from the health.</summary>
    /// <returns>What the shield took, and what was more than the unit had.</returns>
    (int Shielded, int Excess) Absorb(int damage)
    {
        int shielded = Math.Clamp(attribute.shield, 0, damage);
        float left = attribute.hp - (damage - shielded);
        attribute.shield -= shielded;
        attribute.hp = Math.Max(left, 0);
        return (shielded, Round(Math.Max(-left, 0)));
    }

    /// <summary>A normal attack may have two blows, and an immunity may stop each of them.</summary>
    int BlowsThatGetThrough(in Hit hit)
    {
        int blows = hit.Skill == null && hit.Attacker.attribute.twoInjuries ? 2 : 1;
        if (attribute.invincibility) Say("无敌");
        if (attribute.invincibility || hit.Skill != null) return blows;

        for (; blows > 0 && (attribute.immuneNormalAttack || attribute.immuneNormalAttackCount > 0); blows--)
        {
            if (!attribute.immuneNormalAttack) attribute.immuneNormalAttackCount--;
            Say("免疫");
        }
        return blows;
    }

    bool Dodges()
    {
        if (!Chance(attribute.dodgePer)) return false;
        Say("闪避");
        this.Note(Deed.Dodge);
        return true;
    }

    void TakeNormalHit(ref Hit hit)
    {
        var gifts = hit.Attacker.attribute;
        if (gifts.AttackReducespeedPer > 0 && gifts.AttackReducespeedTime > 0)
        {
            attribute.LoseReducespeedPer = gifts.AttackReducespeedPer;
            attribute.LoseReducespeedTime = gifts.AttackReducespeedTime;
        }
        hit.IsCritical = Chance(gifts.critalPer);
    }

    /// <summary>Not from a skill that drains skill points, which would undo its own work.</summary>
    void GainSpFromPain(int damage, in Hit hit)
    {
        var attacker = hit.Attacker;
        var skill = hit.Skill;
        if (skill != null && (Drains(skill) || attacker.currentExtraBuff.Exists(Drains))) return;
        int shares = skill != null ? attacker.skilllength : attacker.attacklength;
        AddSp(damage / attribute.maxhp * SpForAllHealth / shares, needSpeedPer: true, needfx: false);

        static bool Drains(SkillInfo skill) => skill.ContainBuffType(BuffType.REDUCESP);
    }

    /// <summary>The rebounds that are counted go first.</summary>
    void Rebound(int damage, Hero attacker)
    {
        if (damage < 1 || isAnimal) return;
        bool counted = attribute.reboundPerCount > 0 && attribute.reboundCountPer > 0;
        float percent = counted ? attribute.reboundCountPer : attribute.reboundPer;
        if (percent > 0) attacker.LoseHp(Up(Percent(damage, percent)), percent: false, this);
        if (counted) attribute.reboundPerCount--;
    }

    void ShowHit(in Hit hit, bool hurts)
    {
        string own = hit.Skill?.hitfx ?? hit.Attacker.heroinfo.hitfx, usual = hit.Skill != null || hit.IsCritical ? "hurt02" : "hurt01";
        PlayEffect("skill/" + (own != None ? own : usual), heroBone.GetCenterPosition());
        PlaySound(hit.IsCritical ? "battle/SE_arrow_h" : hit.Skill != null ? "battle/hit_01" : "battle/hit_0" + Random.Shared.Next(2, 4));
        if (hurts) tint.Flash();
    }
}
