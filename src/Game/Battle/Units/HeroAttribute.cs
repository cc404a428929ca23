namespace Lampshore.Game;

/// <summary>
/// The numbers of one unit: base values from level and star, health and skill points, and what bonuses and buffs add. The final
/// values are worked out when they are asked for. "Per" and "Rate" are percentage points, times are game seconds.
/// </summary>
public sealed partial class HeroAttribute
{
    /// <summary>All of it, and only what comes from other units.</summary>
    internal const int AllBlocked = 1, OthersBlocked = 2;

    public Hero hero;

    // Base values.

    public int lv, star;

    /// <summary>The maximum before any bonus.</summary>
    public float baseHp;

    public float hp, maxhp, sp, att, def;

    /// <summary>Between two normal attacks, and the rest after a skill.</summary>
    public float attackcd = 1.5f, skillCd = 5;

    public readonly List<CDSkill> cdskilllist = [], extracdskilllist = [];

    /// <summary>Damage dealt, healing done and damage taken in this round.</summary>
    public int dps, hps, tps;

    // Bonuses that enter the final values or every blow.

    public float hpAdd, hpAddPer, attackAddValue, attPer, defenceAddValue, defPer, attspeedPer, spspeedPer, skillcdPer, starUpPer;
    public float critalPer, critDamageAddPer, dodgePer, addDamagePer, reduceDamagePer, reboundPer, doubleAttackPer;
    public float SkillDamageUpPer, reduceSkillDamageRate, skillDamageIgnoreDefencePer, lowStarCauseExtraDamageRate;
    public int attRangeAdd, AddTargetCount;

    /// <summary>Health won back from any damage dealt, from normal attacks and from skills.</summary>
    public float bloodPer, attackSuckBloodPer, skillSuckBloodPer;

    /// <summary>Added to the healing that it gives.</summary>
    public int recoveUpPer;

    /// <summary>Added to the healing and to the shields that it receives.</summary>
    public float recoverAddPer, shieldAddPer;

    /// <summary>Added to the buffs that it receives, and cut from the controls.</summary>
    public float extendBuffTime, reduceControlTimePer;

    public float addTargetVocationDamagePer, reduceVocationDamagePer;
    public VocationType addTargetVocationDamageVocationType, reduceDamageVocation;

    // Attack that grows in a fight: the size of a step, the gain of each, and the gain so far.

    public int addAttackRivalDeadCount;
    public float rivalDeadAddAttackRate, rivalDeadAttPer;
    public float hpReduceRateAddAttack, hpReduceAddAttackRate, hpReduceAttPer;
    public float hpReduceRateAddAttackFixed, hpReduceAddAttackFixed, hpReduceAttackAddValue;

    // Normal attacks that do more: after how many hits, the hits so far, and what they do.

    public int normalCauseExtraDamageCount, extraDamageNormalAttackCount;
    public float normalCauseExtraDamageRate;
    public int normalCauseStunCount, stunNormalAttackCount;
    public float normalCauseStunTime;
    public int normalCauseFrozenCount, frozenNormalAttackCount;
    public float normalCauseFrozenTime;

    /// <summary>The chance of a lucky hit.</summary>
    public int normalCauseDamageRate;

    /// <summary>What a lucky hit adds.</summary>
    public float normalRateCauseDamagePer;

    /// <summary>The slowing that its hits cause, and the one that it suffers.</summary>
    public float AttackReducespeedPer, AttackReducespeedTime, LoseReducespeedPer, LoseReducespeedTime;

    // Hits that reach more than their target. To reflect is to bounce on to the next.

    public int attackReflectCount, skillReflectCount, attackSplitCount;
    public float attackReflectWeakenRate, skillReflectWeakenRate, attackSplitDamagePer;
    public bool aoeDamage;

    /// <summary>How many blows it will still throw back, and how much of each.</summary>
    public int reboundPerCount;

    public float reboundCountPer;

    // Regeneration: the interval and the amount.

    public float restoreHpTime, timeRestoreHpRate, restoreFixedHpTime, timeRestoreFixedHp;

    // When somebody falls.

    public float killAddHpPer, killAddSpPer, friendHeroDeadReplyHpPer, rivalHeroDeadReplyHpPer;
    public int martyrdomDamageCount;
    public float martyrdomDamageRate, probabilityReviveOdds, probabilityReviveHpRate, probabilityReviveWaitTime;

    /// <summary>The share of its health, from 0 to 1, at which it changes its shape.</summary>
    public float shapeShiftingHpPercent;

    public float shapeShiftingBaseAttributePromote, shapeShiftingAttackCdPromote;
    public int shapeShiftingSkin;

    // At the start of a fight and at the end of a round.

    public int roundStartShield, roundStartShieldPer, roundStartSp, roundStartImmuneNormalAttackCount, roundStartImmuneSkillCount;
    public float roundStartInvincibilityTime;
    public int roundLoseGainCoin, roundWinGainCoin, roundWinReviewPlayerHp;

    /// <summary>Its companion. A level or star of 0 is its own.</summary>
    public int callMonsterCount, callMonsterId, callMonsterLevel, callMonsterStar;

    /// <summary>How much of its companion's damage heals it; how much of its own damage heals its summoner.</summary>
    public float callMonsterParentAddHpPer, parentAddHpPer;

    // What buffs switch on.

    public bool Stun, Silence, Frozen, immuneControl, immuneDebuff, immuneDebuffByBuff;
    public bool invincibility, immuneNormalAttack, canNotDie, cantGainSp, twoInjuries;
    public int shield, immuneNormalAttackCount, immuneSkillCount;
    public int flameShieldBuffId, noAddSpAttAddBuffId;

    /// <summary>Whether healing and good buffs are blocked: <see cref="AllBlocked"/>, <see cref="OthersBlocked"/> or neither.</summary>
    public int recoverState, goodBuffState;

    /// <summary>The damage that its neighbours take when it falls: an amount, despite the name.</summary>
    public int deathBoomDamageRate;

    /// <summary>What rises for the attacker when it falls, and after how long.</summary>
    public int callMonsterAfterDeadId;

    public float callMonsterAfterDeadTime, puppetAfterDeadAttrPer, puppetAfterDeadTime;
    public Hero? callMonsterAfterDeadAttacker, puppetAfterDeadAttacker;

    /// <summary>A summon falls in its place and leaves it so much of its health.</summary>
    public int summonDevoteRate;

    /// <summary>How much of the damage that it takes heals the attacker.</summary>
    public float attackSelfAddHpPer;

    /// <summary>The health at which it is healed once, and by how much.</summary>
    public int addHpPerBelowHpPer, belowHpPerAddHpPer;

    /// <summary>The factor on area damage that it takes, while that lies between 0 and 1.</summary>
    public float aoeDamageWeakenBuffPer = 1;
}
