using static Lampshore.Game.DamageFormula;

namespace Lampshore.Game;

// The attacker's side of a hit: how hard it strikes, what its gifts add, and what it gains.
public partial class Hero
{
    /// <summary>What comes with a normal hit, whether or not the victim then dodges it.</summary>
    /// <returns>The percent by which this hit is stronger.</returns>
    float TriggerOnHitGifts(Hero victim)
    {
        var gifts = attribute;
        bool heavy = gifts.normalCauseExtraDamageRate > 0
            && CountHit(ref gifts.extraDamageNormalAttackCount, gifts.normalCauseExtraDamageCount);
        if (gifts.normalCauseStunTime > 0 && CountHit(ref gifts.stunNormalAttackCount, gifts.normalCauseStunCount))
            field.AddBuf(this, BuffType.STUN, 0, gifts.normalCauseStunTime, None, null, victim);
        if (gifts.normalCauseFrozenTime > 0 && CountHit(ref gifts.frozenNormalAttackCount, gifts.normalCauseFrozenCount))
            field.AddBuf(this, BuffType.FROZEN, 0, gifts.normalCauseFrozenTime, None, null, victim);
        LayBuff(gifts.noAddSpAttAddBuffId, victim);
        return heavy ? gifts.normalCauseExtraDamageRate : 0;
    }

    /// <summary>True for the hit that follows so many plain ones.</summary>
    static bool CountHit(ref int counted, int plainHits)
    {
        if (plainHits <= 0) return false;
        counted = counted < plainHits ? counted + 1 : 0;
        return counted == 0;
    }

    /// <summary>The buff of that id, if there is one, as it is at one star.</summary>
    void LayBuff(int id, Hero victim)
    {
        if (id <= 0 || GameManager.localdata.GetBuffInfoById(id) is not { } buff) return;
        field.AddBuf(this, buff.bufftype, buff.GetBuffValueByStar(1), buff.GetBuffTimeByStar(1), buff.bufffx, buff.extraList, victim);
    }

    void GainSpFromAttack(int spDivisionCount)
    {
        float points = currentskill?.spAdd ?? GameConfig.GetInstance().GetSpAtt((int)heroinfo.vocation);
        AddSp(points / (attacklength * spDivisionCount), needSpeedPer: true, needfx: false);
    }

    /// <summary>Damage that it deals heals itself, and whoever called it.</summary>
    void FeedOn(int damage, SkillInfo? skill)
    {
        if (LifeStealPercent(skill) is > 0 and var percent)
        {
            // Only an animation that is playing will come to its event.
            bool waits = skill?.ContainBuffType(BuffType.BLOOD) == true && IsUsingSkill() && HasSkillEvent("blood");
            suckBloodValue = waits ? suckBloodValue + (float)Percent(damage, percent) : 0;
            if (!waits) SuckBlood(damage, percent);
        }
        if (attribute.parentAddHpPer > 0) parent?.RecoverHp(this, (float)Percent(damage, attribute.parentAddHpPer));
    }

    float LifeStealPercent(SkillInfo? skill)
    {
        float percent = Math.Max(attribute.bloodPer, 0);
        if (skill == null) return percent + Math.Max(attribute.attackSuckBloodPer, 0);

        percent += Math.Max(attribute.skillSuckBloodPer, 0) + StolenBy(skill, star);
        foreach (var extra in currentExtraBuff) percent += StolenBy(extra, 1);
        return percent;
    }

    static int StolenBy(SkillInfo skill, int star)
    {
        int percent = 0;
        foreach (var buff in skill.bufflist)
        {
            if (buff.bufftype != BuffType.BLOOD) continue;
            if (buff.buffvalue.Count == 0) Log.Error("吸血技能的buff值为空！");
            percent += buff.GetBuffValueByStar(star);
        }
        return percent;
    }
}
