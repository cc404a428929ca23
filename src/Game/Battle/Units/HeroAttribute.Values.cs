namespace Lampshore.Game;

// From level and star to the base values, and from there to the final ones.
public sealed partial class HeroAttribute
{
    const float Percent = .01f;

    /// <summary>Has no bonus at all.</summary>
    static readonly HeroAttribute plain = new();

    /// <summary>Starts afresh for the unit's level and star, with only its own lasting bonuses.</summary>
    /// <param name="starupPer">What stars bring on top; 0 takes the participant's.</param>
    public void Init(Hero hero, int starupPer)
    {
        (this.hero, star, lv, sp) = (hero, hero.star, hero.lv, 0);
        def = AtLevel(ReturnType.Defense);
        RefreshUpStarAttributeValues(starupPer, init: true);
        (attackcd, skillCd) = (hero.heroinfo.attackcd, GameConfig.GetInstance().skillCommonCD);
        dps = hps = tps = 0;
        ClearAdd();
    }

    /// <summary>Health and attack grow with the star, defence does not.</summary>
    /// <param name="init">Also a wounded unit gets its full health.</param>
    public void RefreshUpStarAttributeValues(int starupPer, bool init)
    {
        float up = starUpPer + hero.OwnStarUpPer + (starupPer != 0 ? starupPer : hero.field?.player?.starupPer ?? 0), health = 0;
        if (GameManager.StarFactor(star) is { } factor)
        {
            if (star > 1) factor += up * factor * Percent;
            else def = AtLevel(ReturnType.Defense);
            (att, health) = (MathF.Ceiling(factor * AtLevel(ReturnType.Attack)), MathF.Ceiling(factor * AtLevel(ReturnType.Hp)));
        }
        else
        {
            Log.Error($"星级出现{star}星错误?");
        }
        if (init || hp == maxhp) hp = health;
        maxhp = baseHp = health;
    }

    /// <summary>Takes all bonuses away, then gives back those of its awakening, talents, equipment and commander.</summary>
    public void ClearAdd()
    {
        CopyAdd(plain);
        ClearBuffStates();
        (aoeDamage, LoseReducespeedPer, LoseReducespeedTime, skillDamageIgnoreDefencePer) = (false, 0, 0, 0);

        foreach (var node in hero.HeroAwakenList) BattleManager.AddAttribute(hero, node.attributeAdd, false);
        foreach (var talent in hero.startalentList) BattleManager.AddAttribute(hero, talent.attributeAdd, false);
        foreach (var piece in hero.advancedEquipList)
        {
            if (piece.pos == HeroEquip.AdvanceSlot && !GameManager.CountsInHeroAttribute(piece.attributeadd))
                BattleManager.AddAttribute(hero, piece.attributeadd, false);
        }
        AddCommandersFavour((hero.teamtype == TeamType.SELF ? hero.field : hero.field?.rival)?.player);
    }

    public float GetFinalHp() => baseHp + hpAdd + baseHp * hpAddPer * Percent;

    public int GetFinalAtt() =>
        (int)MathF.Ceiling(attackAddValue + (att + att * (attPer + rivalDeadAttPer + hpReduceAttPer + hpReduceAttackAddValue) * Percent));

    /// <summary>Nothing changes a boss's.</summary>
    public int GetFinalDef() => (int)MathF.Ceiling(hero.isBoss ? def : Math.Max(defenceAddValue + (def + def * defPer * Percent), 0));

    public float GetFinalAttackcd() => attackcd - attackcd * attspeedPer * Percent + attackcd * LoseReducespeedPer * Percent;

    /// <summary>Adds the health bonuses to the maximum and fills it. Every call adds them again.</summary>
    public void RefreshFinalHP() => hp = maxhp = maxhp + hpAdd + hp * hpAddPer / 100;

    /// <summary>From 0 to 1.</summary>
    public float GetHpPercent() => hp <= 0 ? 0 : hp / maxhp;

    public float GetSpPercent() => sp / GameConfig.GetInstance().MaxSp;

    /// <param name="rate">100 changes nothing.</param>
    public void SetBaseAttributeByRate(float rate)
    {
        float factor = rate * Percent;
        (baseHp, hp, maxhp, att, def) = (baseHp * factor, hp * factor, maxhp * factor, att * factor, def * factor);
    }

    /// <summary>Takes over how the other has come out of a fight.</summary>
    public void CopyBattleEnd(HeroAttribute target) =>
        (hp, maxhp, dps, tps, hps) = (target.hp, target.maxhp, target.dps, target.tps, target.hps);

    /// <summary>Takes over the other's bonuses and protection, but none of its base values or of the states that buffs put it in.</summary>
    public void CopyAdd(HeroAttribute target)
    {
        CopyValueBonuses(target);
        CopyAttackBonuses(target);
        CopySurvivalBonuses(target);
        CopyRoundBonuses(target);
    }

    int AtLevel(ReturnType value) => GameManager.AttributeWearing(hero.advancedEquipIds, value, lv, hero.heroinfo);

    void AddCommandersFavour(Player? side)
    {
        if (side is not { addVocationAbilityPer: > 0 and var favour } || side.addAbilityVocation != hero.heroinfo.vocation) return;
        switch (side.addAbilityVocation)
        {
            case VocationType.WARRIOR: defPer += favour; break;
            case VocationType.ASSASSIN: critalPer += favour; break;
            case VocationType.SHOOTER: attspeedPer += favour; break;
            case VocationType.MAGE: attPer += favour; break;
            case VocationType.CURE: reduceDamagePer += favour; break;
        }
    }

    void CopyValueBonuses(HeroAttribute o)
    {
        (hpAdd, hpAddPer, attackAddValue, attPer, defenceAddValue) = (o.hpAdd, o.hpAddPer, o.attackAddValue, o.attPer, o.defenceAddValue);
        (defPer, attspeedPer, spspeedPer, skillcdPer, starUpPer) = (o.defPer, o.attspeedPer, o.spspeedPer, o.skillcdPer, o.starUpPer);
        (attRangeAdd, addAttackRivalDeadCount) = (o.attRangeAdd, o.addAttackRivalDeadCount);
        (rivalDeadAddAttackRate, rivalDeadAttPer) = (o.rivalDeadAddAttackRate, o.rivalDeadAttPer);
        (hpReduceRateAddAttack, hpReduceAddAttackRate) = (o.hpReduceRateAddAttack, o.hpReduceAddAttackRate);
        (hpReduceAttPer, hpReduceRateAddAttackFixed) = (o.hpReduceAttPer, o.hpReduceRateAddAttackFixed);
        (hpReduceAddAttackFixed, shapeShiftingHpPercent) = (o.hpReduceAddAttackFixed, o.shapeShiftingHpPercent);
        (shapeShiftingSkin, shapeShiftingBaseAttributePromote) = (o.shapeShiftingSkin, o.shapeShiftingBaseAttributePromote);
        shapeShiftingAttackCdPromote = o.shapeShiftingAttackCdPromote;
    }

    void CopyAttackBonuses(HeroAttribute o)
    {
        (critalPer, critDamageAddPer, addDamagePer, doubleAttackPer) = (o.critalPer, o.critDamageAddPer, o.addDamagePer, o.doubleAttackPer);
        (SkillDamageUpPer, AddTargetCount) = (o.SkillDamageUpPer, o.AddTargetCount);
        (lowStarCauseExtraDamageRate, addTargetVocationDamagePer) = (o.lowStarCauseExtraDamageRate, o.addTargetVocationDamagePer);
        addTargetVocationDamageVocationType = o.addTargetVocationDamageVocationType;
        (normalCauseExtraDamageCount, normalCauseExtraDamageRate) = (o.normalCauseExtraDamageCount, o.normalCauseExtraDamageRate);
        (extraDamageNormalAttackCount, normalCauseStunCount) = (o.extraDamageNormalAttackCount, o.normalCauseStunCount);
        (stunNormalAttackCount, normalCauseFrozenCount) = (o.stunNormalAttackCount, o.normalCauseFrozenCount);
        (frozenNormalAttackCount, normalCauseDamageRate) = (o.frozenNormalAttackCount, o.normalCauseDamageRate);
        (normalRateCauseDamagePer, AttackReducespeedPer) = (o.normalRateCauseDamagePer, o.AttackReducespeedPer);
        (AttackReducespeedTime, attackReflectCount) = (o.AttackReducespeedTime, o.attackReflectCount);
        (attackReflectWeakenRate, skillReflectCount) = (o.attackReflectWeakenRate, o.skillReflectCount);
        (skillReflectWeakenRate, attackSplitCount) = (o.skillReflectWeakenRate, o.attackSplitCount);
        (attackSplitDamagePer, martyrdomDamageCount) = (o.attackSplitDamagePer, o.martyrdomDamageCount);
        (martyrdomDamageRate, deathBoomDamageRate, killAddSpPer) = (o.martyrdomDamageRate, o.deathBoomDamageRate, o.killAddSpPer);
    }

    void CopySurvivalBonuses(HeroAttribute o)
    {
        (dodgePer, reduceDamagePer, reduceSkillDamageRate) = (o.dodgePer, o.reduceDamagePer, o.reduceSkillDamageRate);
        (reduceVocationDamagePer, reduceDamageVocation, reboundPer) = (o.reduceVocationDamagePer, o.reduceDamageVocation, o.reboundPer);
        (reboundPerCount, reboundCountPer, shield, shieldAddPer) = (o.reboundPerCount, o.reboundCountPer, o.shield, o.shieldAddPer);
        (invincibility, immuneNormalAttack, immuneNormalAttackCount) = (o.invincibility, o.immuneNormalAttack, o.immuneNormalAttackCount);
        (immuneSkillCount, extendBuffTime, reduceControlTimePer) = (o.immuneSkillCount, o.extendBuffTime, o.reduceControlTimePer);
        (bloodPer, attackSuckBloodPer, skillSuckBloodPer) = (o.bloodPer, o.attackSuckBloodPer, o.skillSuckBloodPer);
        (recoveUpPer, recoverAddPer, parentAddHpPer, restoreHpTime) = (o.recoveUpPer, o.recoverAddPer, o.parentAddHpPer, o.restoreHpTime);
        (timeRestoreHpRate, restoreFixedHpTime, timeRestoreFixedHp) = (o.timeRestoreHpRate, o.restoreFixedHpTime, o.timeRestoreFixedHp);
        (killAddHpPer, friendHeroDeadReplyHpPer) = (o.killAddHpPer, o.friendHeroDeadReplyHpPer);
        (rivalHeroDeadReplyHpPer, probabilityReviveOdds) = (o.rivalHeroDeadReplyHpPer, o.probabilityReviveOdds);
        (probabilityReviveHpRate, probabilityReviveWaitTime) = (o.probabilityReviveHpRate, o.probabilityReviveWaitTime);
    }

    void CopyRoundBonuses(HeroAttribute o)
    {
        (roundStartShield, roundStartShieldPer, roundStartSp) = (o.roundStartShield, o.roundStartShieldPer, o.roundStartSp);
        roundStartInvincibilityTime = o.roundStartInvincibilityTime;
        roundStartImmuneNormalAttackCount = o.roundStartImmuneNormalAttackCount;
        (roundStartImmuneSkillCount, roundLoseGainCoin) = (o.roundStartImmuneSkillCount, o.roundLoseGainCoin);
        (roundWinGainCoin, roundWinReviewPlayerHp, callMonsterCount) = (o.roundWinGainCoin, o.roundWinReviewPlayerHp, o.callMonsterCount);
        (callMonsterId, callMonsterLevel, callMonsterStar) = (o.callMonsterId, o.callMonsterLevel, o.callMonsterStar);
        callMonsterParentAddHpPer = o.callMonsterParentAddHpPer;
    }
}
