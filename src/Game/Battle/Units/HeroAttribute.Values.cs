/*
 * Computes a unit's base values and keeps its lasting bonuses apart from them, so that bonuses can
 * be wiped and given again without touching the base. Init sets hero, star and level, has
 * RefreshUpStarAttributeValues work out attack and health, and ends with ClearAdd. ClearAdd
 * overwrites the bonuses with those of the empty plain through CopyAdd, then adds the lasting ones
 * again. The GetFinal methods combine both on each call and store nothing, while RefreshFinalHP
 * and SetBaseAttributeByRate change the stored numbers.
 */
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
        // Hero, star and level come first, because AtLevel and the star refresh read them from the
        // fields.
        this.hero = hero;
        star = hero.star;
        lv = hero.lv;
        sp = 0;
        // Needed for stars above 1, where the refresh below leaves defence as it is.
        def = AtLevel(ReturnType.Defense);
        RefreshUpStarAttributeValues(starupPer, init: true);
        attackcd = hero.heroinfo.attackcd;
        skillCd = GameConfig.GetInstance().skillCommonCD;
        dps = hps = tps = 0;
        ClearAdd();
    }

    /// <summary>Health and attack grow with the star, defence does not.</summary>
    /// <param name="init">Also a wounded unit gets its full health.</param>
    public void RefreshUpStarAttributeValues(int starupPer, bool init)
    {
        // The percentages add up. A unit without a field or participant gets 0 for the last one,
        // and health stays 0 if the star has no factor.
        float up = starUpPer + hero.OwnStarUpPer + (starupPer != 0 ? starupPer : hero.field?.player?.starupPer ?? 0), health = 0;
        if (GameManager.StarFactor(star) is { } factor)
        {
            // The bonus raises the factor itself, and only above one star: factor 2 with 20
            // percent becomes 2.4, so an attack of 101 at this level gives 242.4, rounded up to
            // 243.
            if (star > 1) factor += up * factor * Percent;
            else def = AtLevel(ReturnType.Defense);
            att = MathF.Ceiling(factor * AtLevel(ReturnType.Attack));
            health = MathF.Ceiling(factor * AtLevel(ReturnType.Hp));
        }
        else
        {
            Log.Error($"星级出现{star}星错误?");
        }
        // Compares with the old maximum, so it must come before the next assignment. At a new
        // maximum of 900, a unit with 500 of 500 gets 900, while one with 300 of 500 keeps 300.
        if (init || hp == maxhp) hp = health;
        // The maximum starts again from the base, so whatever Grow or RefreshFinalHP had added to
        // it is gone.
        maxhp = baseHp = health;
    }

    /// <summary>Takes all bonuses away, then gives back those of its awakening, talents, equipment and commander.</summary>
    public void ClearAdd()
    {
        // Wiping before adding is what keeps repeated calls from piling up bonuses. A new bonus
        // field has to be copied in one of the groups of CopyAdd or reset below, or it keeps its
        // value here.
        CopyAdd(plain);
        ClearBuffStates();
        // CopyAdd does not carry these five, so they are reset by hand.
        aoeDamage = false;
        LoseReducespeedPer = 0;
        LoseReducespeedTime = 0;
        skillDamageIgnoreDefencePer = 0;
        immuneDebuff = false;

        // The last argument tells whether the hero was drawn for a bonus with random targets, as
        // in Player.RefreshHeroAttribute; nothing is drawn here.
        foreach (var node in hero.HeroAwakenList) BattleManager.AddAttribute(hero, node.attributeAdd, false);
        foreach (var talent in hero.startalentList) BattleManager.AddAttribute(hero, talent.attributeAdd, false);
        foreach (var piece in hero.advancedEquipList)
        {
            // Pieces that CountsInHeroAttribute accepts are skipped; the equipment ids already go
            // into the base values through AtLevel.
            if (piece.pos == HeroEquip.AdvanceSlot && !GameManager.CountsInHeroAttribute(piece.attributeadd))
                BattleManager.AddAttribute(hero, piece.attributeadd, false);
        }
        // For a unit that is not of the SELF team, the commander is found through the rival of its
        // field. Without a field there is none, and no favour.
        AddCommandersFavour((hero.teamtype == TeamType.SELF ? hero.field : hero.field?.rival)?.player);
    }

    /// <summary>
    /// Works from baseHp, so neither wounds nor what Grow added to maxhp enter: base 1000, hpAdd 50
    /// and hpAddPer 10 give 1150.
    /// </summary>
    public float GetFinalHp() => baseHp + hpAdd + baseHp * hpAddPer * Percent;

    /// <summary>Never below 0, or a healer would hurt his friends.</summary>
    public int GetFinalAtt() => Math.Max(0,
        (int)MathF.Ceiling(attackAddValue + (att + att * (attPer + rivalDeadAttPer + hpReduceAttPer + hpReduceAttackAddValue) * Percent)));

    /// <summary>Nothing changes a boss's.</summary>
    public int GetFinalDef() => (int)MathF.Ceiling(hero.isBoss ? def : Math.Max(defenceAddValue + (def + def * defPer * Percent), 0));

    /// <summary>
    /// Both percentages apply to the base interval, not one after the other: 2 seconds with 25
    /// faster and 10 slower is 2 - .5 + .2 = 1.7.
    /// </summary>
    public float GetFinalAttackcd() => attackcd - attackcd * attspeedPer * Percent + attackcd * LoseReducespeedPer * Percent;

    /// <summary>Adds the health bonuses to the maximum and fills it. Every call adds them again.</summary>
    public void RefreshFinalHP() => hp = maxhp = maxhp + hpAdd + hp * hpAddPer / 100;

    /// <summary>From 0 to 1.</summary>
    public float GetHpPercent() => hp <= 0 ? 0 : hp / maxhp;

    /// <summary>
    /// A share like GetHpPercent, not percentage points: half of MaxSp gives .5.
    /// </summary>
    public float GetSpPercent() => sp / GameConfig.GetInstance().MaxSp;

    /// <param name="rate">100 changes nothing.</param>
    public void SetBaseAttributeByRate(float rate)
    {
        // Health and maximum shrink or grow alike, so their ratio stays. Calls multiply: 150 twice
        // makes 2.25 times the value. The bonuses are not scaled.
        float factor = rate * Percent;
        baseHp *= factor;
        hp *= factor;
        maxhp *= factor;
        att *= factor;
        def *= factor;
    }

    /// <summary>Takes over how the other has come out of a fight.</summary>
    public void CopyBattleEnd(HeroAttribute target)
    {
        // Current and maximum health go together, so GetHpPercent then answers the same for both.
        // The base health stays this unit's own.
        hp = target.hp;
        maxhp = target.maxhp;
        dps = target.dps;
        tps = target.tps;
        hps = target.hps;
    }

    /// <summary>Takes over the other's bonuses and protection, but none of its base values or of the states that buffs put it in.</summary>
    public void CopyAdd(HeroAttribute target)
    {
        // The groups set separate fields, so their order does not matter. The same copying serves
        // as a reset when the target is plain.
        CopyValueBonuses(target);
        CopyAttackBonuses(target);
        CopySurvivalBonuses(target);
        CopyRoundBonuses(target);
    }

    int AtLevel(ReturnType value) => GameManager.AttributeWearing(hero.advancedEquipIds, value, lv, hero.heroinfo);

    void AddCommandersFavour(Player? side)
    {
        // Goes on only with a commander whose favour is above 0 and meant for this hero's
        // vocation. Player.Take sets both numbers, so RefreshPlayerAttribute has to run before
        // ClearAdd for a changed favour to arrive.
        if (side is not { addVocationAbilityPer: > 0 and var favour } || side.addAbilityVocation != hero.heroinfo.vocation) return;
        switch (side.addAbilityVocation)
        {
            // Each vocation gains in one number of its own: a favour of 15 gives a mage 15 points
            // of attPer and a warrior 15 of defPer.
            case VocationType.WARRIOR: defPer += favour; break;
            case VocationType.ASSASSIN: critalPer += favour; break;
            case VocationType.SHOOTER: attspeedPer += favour; break;
            case VocationType.MAGE: attPer += favour; break;
            case VocationType.CURE: reduceDamagePer += favour; break;
        }
    }

    void CopyValueBonuses(HeroAttribute o)
    {
        hpAdd = o.hpAdd;
        hpAddPer = o.hpAddPer;
        attackAddValue = o.attackAddValue;
        attPer = o.attPer;
        defenceAddValue = o.defenceAddValue;
        defPer = o.defPer;
        attspeedPer = o.attspeedPer;
        spspeedPer = o.spspeedPer;
        skillcdPer = o.skillcdPer;
        // Copying this alone changes neither attack nor health; it counts at the next
        // RefreshUpStarAttributeValues.
        starUpPer = o.starUpPer;
        attRangeAdd = o.attRangeAdd;
        addAttackRivalDeadCount = o.addAttackRivalDeadCount;
        rivalDeadAddAttackRate = o.rivalDeadAddAttackRate;
        // The gain so far is copied along with its step and rate, so the receiver goes on from the
        // same point, and a copy from plain sets it back to 0.
        rivalDeadAttPer = o.rivalDeadAttPer;
        hpReduceRateAddAttack = o.hpReduceRateAddAttack;
        hpReduceAddAttackRate = o.hpReduceAddAttackRate;
        hpReduceAttPer = o.hpReduceAttPer;
        hpReduceRateAddAttackFixed = o.hpReduceRateAddAttackFixed;
        hpReduceAddAttackFixed = o.hpReduceAddAttackFixed;
        shapeShiftingHpPercent = o.shapeShiftingHpPercent;
        shapeShiftingSkin = o.shapeShiftingSkin;
        shapeShiftingBaseAttributePromote = o.shapeShiftingBaseAttributePromote;
        shapeShiftingAttackCdPromote = o.shapeShiftingAttackCdPromote;
    }

    void CopyAttackBonuses(HeroAttribute o)
    {
        critalPer = o.critalPer;
        critDamageAddPer = o.critDamageAddPer;
        addDamagePer = o.addDamagePer;
        doubleAttackPer = o.doubleAttackPer;
        SkillDamageUpPer = o.SkillDamageUpPer;
        AddTargetCount = o.AddTargetCount;
        lowStarCauseExtraDamageRate = o.lowStarCauseExtraDamageRate;
        addTargetVocationDamagePer = o.addTargetVocationDamagePer;
        addTargetVocationDamageVocationType = o.addTargetVocationDamageVocationType;
        normalCauseExtraDamageCount = o.normalCauseExtraDamageCount;
        normalCauseExtraDamageRate = o.normalCauseExtraDamageRate;
        // This and the stun and frozen counters are hits so far, not settings: with 3 of 5 hits
        // done, the receiver also stands at 3.
        extraDamageNormalAttackCount = o.extraDamageNormalAttackCount;
        normalCauseStunCount = o.normalCauseStunCount;
        stunNormalAttackCount = o.stunNormalAttackCount;
        normalCauseFrozenCount = o.normalCauseFrozenCount;
        frozenNormalAttackCount = o.frozenNormalAttackCount;
        normalCauseDamageRate = o.normalCauseDamageRate;
        normalRateCauseDamagePer = o.normalRateCauseDamagePer;
        AttackReducespeedPer = o.AttackReducespeedPer;
        AttackReducespeedTime = o.AttackReducespeedTime;
        attackReflectCount = o.attackReflectCount;
        attackReflectWeakenRate = o.attackReflectWeakenRate;
        skillReflectCount = o.skillReflectCount;
        skillReflectWeakenRate = o.skillReflectWeakenRate;
        attackSplitCount = o.attackSplitCount;
        attackSplitDamagePer = o.attackSplitDamagePer;
        martyrdomDamageCount = o.martyrdomDamageCount;
        martyrdomDamageRate = o.martyrdomDamageRate;
        // Already an amount, worked out in AddBuff from the attacker's attack, so it is taken over
        // without being converted again.
        deathBoomDamageRate = o.deathBoomDamageRate;
        killAddSpPer = o.killAddSpPer;
    }

    void CopySurvivalBonuses(HeroAttribute o)
    {
        dodgePer = o.dodgePer;
        reduceDamagePer = o.reduceDamagePer;
        reduceSkillDamageRate = o.reduceSkillDamageRate;
        reduceVocationDamagePer = o.reduceVocationDamagePer;
        reduceDamageVocation = o.reduceDamageVocation;
        reboundPer = o.reboundPer;
        reboundPerCount = o.reboundPerCount;
        reboundCountPer = o.reboundCountPer;
        // The points still left, as the two immunity counts below are what is left of them.
        shield = o.shield;
        shieldAddPer = o.shieldAddPer;
        // Buffs set this and the next flag through states, and ClearAdd relies on this copy to
        // switch them off.
        invincibility = o.invincibility;
        immuneNormalAttack = o.immuneNormalAttack;
        immuneNormalAttackCount = o.immuneNormalAttackCount;
        immuneSkillCount = o.immuneSkillCount;
        extendBuffTime = o.extendBuffTime;
        reduceControlTimePer = o.reduceControlTimePer;
        bloodPer = o.bloodPer;
        attackSuckBloodPer = o.attackSuckBloodPer;
        skillSuckBloodPer = o.skillSuckBloodPer;
        recoveUpPer = o.recoveUpPer;
        recoverAddPer = o.recoverAddPer;
        parentAddHpPer = o.parentAddHpPer;
        restoreHpTime = o.restoreHpTime;
        timeRestoreHpRate = o.timeRestoreHpRate;
        restoreFixedHpTime = o.restoreFixedHpTime;
        timeRestoreFixedHp = o.timeRestoreFixedHp;
        killAddHpPer = o.killAddHpPer;
        friendHeroDeadReplyHpPer = o.friendHeroDeadReplyHpPer;
        rivalHeroDeadReplyHpPer = o.rivalHeroDeadReplyHpPer;
        probabilityReviveOdds = o.probabilityReviveOdds;
        probabilityReviveHpRate = o.probabilityReviveHpRate;
        probabilityReviveWaitTime = o.probabilityReviveWaitTime;
    }

    void CopyRoundBonuses(HeroAttribute o)
    {
        roundStartShield = o.roundStartShield;
        roundStartShieldPer = o.roundStartShieldPer;
        roundStartSp = o.roundStartSp;
        roundStartInvincibilityTime = o.roundStartInvincibilityTime;
        roundStartImmuneNormalAttackCount = o.roundStartImmuneNormalAttackCount;
        roundStartImmuneSkillCount = o.roundStartImmuneSkillCount;
        // Player.RefreshPlayerAttribute sums these three over the heroes on the board and counts
        // negative ones as 0, so it sees a change made here only when it runs afterwards.
        roundLoseGainCoin = o.roundLoseGainCoin;
        roundWinGainCoin = o.roundWinGainCoin;
        roundWinReviewPlayerHp = o.roundWinReviewPlayerHp;
        callMonsterCount = o.callMonsterCount;
        callMonsterId = o.callMonsterId;
        callMonsterLevel = o.callMonsterLevel;
        callMonsterStar = o.callMonsterStar;
        callMonsterParentAddHpPer = o.callMonsterParentAddHpPer;
    }
}
