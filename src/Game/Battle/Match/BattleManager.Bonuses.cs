using static Lampshore.Game.AttributeAddValueType;

namespace Lampshore.Game;

// What each kind of bonus does to a unit, and the classes of targets and buffs.
public sealed partial class BattleManager
{
    /// <summary>The kinds that are missing here act on the participant as a whole.</summary>
    static readonly Dictionary<AttributeAddValueType, Action<HeroAttribute, Amounts>> bonusRules = new()
    {
        [ADDHP] = (a, n) => a.hpAdd += n.Value,
        [ADDPERCENTHP] = (a, n) => a.hpAddPer += n.Value,
        [ADDATT] = (a, n) => a.attPer += n.Value,
        [REDUCEATT] = (a, n) => a.attPer -= n.Value,
        [ATTACKADDVALUE] = (a, n) => a.attackAddValue += n.Value,
        [ATTACKREDUCEVALUE] = (a, n) => a.attackAddValue -= n.Value,
        [ADDDEF] = (a, n) => a.defPer += n.Value,
        [REDUCEDEF] = (a, n) => a.defPer -= n.Value,
        [DEFENCEADDVALUE] = (a, n) => a.defenceAddValue += n.Value,
        [DEFENCEREDUCEVALUE] = (a, n) => a.defenceAddValue -= n.Value,
        [ADDATTSPEED] = (a, n) => a.attspeedPer += n.Value,
        [REDUCEATTSPEED] = (a, n) => a.attspeedPer -= n.Value,
        [ATTRANGEADD] = (a, n) => a.attRangeAdd += (int)n.Value,
        [STARUP] = (a, n) => a.starUpPer += n.Value,

        // Dealing damage.
        [ADDCRITAL] = (a, n) => a.critalPer += n.Value,
        [CRITDAMAGEADDPER] = (a, n) => a.critDamageAddPer += n.Value,
        [ADDDAMAGEPER] = (a, n) => a.addDamagePer += n.Value,
        [LOWSTARCAUSEEXTRADAMAGE] = (a, n) => a.lowStarCauseExtraDamageRate += n.Value,
        [ADDTARGETVOCATIONDAMAGEPER] = (a, n) =>
        {
            a.addTargetVocationDamagePer += n.Value;
            a.addTargetVocationDamageVocationType = (VocationType)MathF.Round(n[0]);
        },
        [RIVALDEADADDATTACK] = (a, n) =>
        {
            float falls = a.addAttackRivalDeadCount;
            n.AddForEach(ref a.rivalDeadAddAttackRate, ref falls, n.Whole(0));
            a.addAttackRivalDeadCount = (int)falls;
        },
        [HPREDUCEADDATTACK] = (a, n) => n.AddForEach(ref a.hpReduceAddAttackRate, ref a.hpReduceRateAddAttack, n[0]),
        [HPREDUCEADDATTACKFIXED] = (a, n) => n.AddForEach(ref a.hpReduceAddAttackFixed, ref a.hpReduceRateAddAttackFixed, n[0]),

        // Normal attacks.
        [DOUBLEATTACK] = (a, n) => a.doubleAttackPer += n.Value,
        [AOEDAMAGE] = (a, _) => a.aoeDamage = true,
        [ATTACKREFLECT] = (a, n) => n.AddTo(ref a.attackReflectWeakenRate, ref a.attackReflectCount),
        [ATTACKSPLIT] = (a, n) =>
        {
            a.attackSplitCount = (int)MathF.Floor(n[0]);
            a.attackSplitDamagePer = Math.Max(a.attackSplitDamagePer, n.Value);
        },
        [ATTACKREDUCEATTSPEED] = (a, n) =>
        {
            a.AttackReducespeedPer += n.Whole(0);
            a.AttackReducespeedTime = Math.Max(a.AttackReducespeedTime, n.Value);
        },
        [NORMALCAUSEEXTRADAMAGE] = (a, n) =>
            KeepBetter(ref a.normalCauseExtraDamageRate, ref a.normalCauseExtraDamageCount, n.Value, n.Whole(0)),
        [NORMALCAUSESTUN] = (a, n) => KeepBetter(ref a.normalCauseStunTime, ref a.normalCauseStunCount, n[0], (int)n.Value),
        [NORMALCAUSEFROZEN] = (a, n) => KeepBetter(ref a.normalCauseFrozenTime, ref a.normalCauseFrozenCount, n[0], (int)n.Value),
        [NORMALRATECAUSEDAMAGE] = (a, n) =>
        {
            if (n.Value * n.Whole(0) >= a.normalRateCauseDamagePer * a.normalCauseDamageRate)
                (a.normalCauseDamageRate, a.normalRateCauseDamagePer) = (n.Whole(0), n.Value);
        },

        // Skills.
        [ADDSPSPEED] = (a, n) => a.spspeedPer += n.Value,
        [REDUCESKILLCD] = (a, n) => a.skillcdPer += n.Value,
        [DAMAGESKILLUPPER] = (a, n) => a.SkillDamageUpPer += n.Value,
        [SKILLDAMAGEIGNOREDEFENCE] = (a, n) => a.skillDamageIgnoreDefencePer += n.Value,
        [ADDTARGETCOUNT] = (a, n) => a.AddTargetCount += (int)n.Value,
        [SKILLREFLECT] = (a, n) => n.AddTo(ref a.skillReflectWeakenRate, ref a.skillReflectCount),

        // Taking damage.
        [ADDDOGE] = (a, n) => a.dodgePer += n.Value,
        [ADDREDUCEDAMAGE] = (a, n) => a.reduceDamagePer += n.Value,
        [REDUCESKILLDAMAGE] = (a, n) => a.reduceSkillDamageRate += n.Value,
        [REDUCEVOCATIONDAMAGE] = (a, n) => (a.reduceDamageVocation, a.reduceVocationDamagePer) = ((VocationType)n.Whole(0), n.Value),
        [REBOUND] = (a, n) => a.reboundPer += n.Value,
        [COUNTREBOUND] = (a, n) => (a.reboundPerCount, a.reboundCountPer) = (n.Whole(0), n.Value),
        [SHIELDADDPER] = (a, n) => a.shieldAddPer += n.Value,
        [EXTENDBUFFTIME] = (a, n) => a.extendBuffTime += n.Value,
        [REDUCECONTROLTIME] = (a, n) => a.reduceControlTimePer += n.Value,
        [IMMUNEDEBUFF] = (a, _) => a.immuneDebuff = true,
        [SHAPESHIFTING] = (a, n) =>
        {
            a.shapeShiftingBaseAttributePromote = n.Value;
            a.shapeShiftingHpPercent = n[0];
            a.shapeShiftingSkin = n.Whole(1);
            a.shapeShiftingAttackCdPromote = n[2];
        },

        // Healing.
        [BLOOD] = (a, n) => a.bloodPer += n.Value,
        [ATTACKSUCKBLOODPER] = (a, n) => a.attackSuckBloodPer += n.Value,
        [SKILLSUCKBLOODPER] = (a, n) => a.skillSuckBloodPer += n.Value,
        [RECOVEUP] = (a, n) => a.recoveUpPer += n.Rounded,
        [RECOVERADDPER] = (a, n) => a.recoverAddPer += n.Value,
        [TIMERESTOREHP] = (a, n) => n.AddForEach(ref a.timeRestoreHpRate, ref a.restoreHpTime, n.Whole(0)),
        [TIMERESTOREFIXEDHP] = (a, n) => n.AddForEach(ref a.timeRestoreFixedHp, ref a.restoreFixedHpTime, n.Whole(0)),

        // When somebody falls.
        [KILLREPLYHPPER] = (a, n) => a.killAddHpPer += n.Value,
        [KILLEPLYSPPER] = (a, n) => a.killAddSpPer += n.Value,
        [FRIENDHERODEADREPLYHP] = (a, n) => a.friendHeroDeadReplyHpPer += n.Value,
        [RIVALHERODEADREPLYHP] = (a, n) => a.rivalHeroDeadReplyHpPer += n.Value,
        [MARTYRDOM] = (a, n) => n.AddTo(ref a.martyrdomDamageRate, ref a.martyrdomDamageCount),
        [PROBABILITYREVIVE] = (a, n) =>
        {
            if (n.Value * n[1] < a.probabilityReviveHpRate * a.probabilityReviveOdds) return;
            a.probabilityReviveHpRate = n.Value;
            a.probabilityReviveWaitTime = n[0];
            a.probabilityReviveOdds = n[1];
        },

        // At the start of a fight and at the end of a round.
        [ROUNDSTARTSHIELD] = (a, n) => a.roundStartShield += n.Rounded,
        [ROUNDSTARTSHIELDPER] = (a, n) => a.roundStartShieldPer += n.Rounded,
        [ROUNDSTARTINVINCIBILITY] = (a, n) => a.roundStartInvincibilityTime += n.Value,
        [ROUNDSTARTSP] = (a, n) => a.roundStartSp += n.Rounded,
        [IMMUNENORMALATTACKCOUNT] = (a, n) => a.roundStartImmuneNormalAttackCount += n.Rounded,
        [IMMUNESKILL] = (a, _) => a.roundStartImmuneSkillCount++,
        [CALLMONSTER] = (a, n) =>
        {
            var (monster, star, level) = (n.Whole(0), n.Whole(1), (int)n.Value);
            var held = StrengthOfCalled(a, a.callMonsterId, a.callMonsterStar, a.callMonsterLevel);
            if (a.callMonsterCount > 0 && held.CompareTo(StrengthOfCalled(a, monster, star, level)) > 0) return;
            a.callMonsterCount = 1;
            a.callMonsterId = monster;
            a.callMonsterStar = star;
            a.callMonsterLevel = level;
            a.callMonsterParentAddHpPer = n[2];
        },
        [ROUNDLOSEGAINCOIN] = (a, n) => a.roundLoseGainCoin += n.Rounded,
        [ROUNDWINGAINCOIN] = (a, n) => a.roundWinGainCoin += n.Rounded,
        [ROUNDWINREVIEWPLAYERHP] = (a, n) => a.roundWinReviewPlayerHp += n.Rounded,
    };

    /// <summary>Applies a bonus to a unit, if it is among the bonus's targets.</summary>
    /// <param name="defaultTargetSelf">The caller has drawn this unit for a bonus that goes to random ones.</param>
    public static void AddAttribute(Hero h, AttributeAdd add, bool defaultTargetSelf)
    {
        bool reached = add.targettype == AttributeAddTargetType.SELF
            || (AttributeAdd.Reaches(add.targettype, add.targetid, h.heroinfo, h.GetAttRange()) ?? defaultTargetSelf);
        if (reached && bonusRules.TryGetValue(add.addtype, out var apply)) apply(h.attribute, new(add));
    }

    /// <summary>The targets of this kind are on the caster's own side.</summary>
    public static bool IsTargetSelf(TargetType targettype) => targettype is not (
        TargetType.RANGERANDOMENEMY or TargetType.RANDOMENEMY or TargetType.LINEENEMY or TargetType.HIGHSPENEMY or TargetType.ALLENEMY
        or TargetType.LINEENEMYFOWARD or TargetType.MELEEENEMY or TargetType.RANGEDENEMY or TargetType.HIGHESTATTACKENEMY
        or TargetType.HIGHESTHPPERENEMY or TargetType.LOWESTHPPERENEMY or TargetType.LINERETURNENEMY or TargetType.BOSS);

    /// <summary>For the colour of its label. What can be dispelled is another matter: see <see cref="BattleBuff.IsGoodBuff"/>.</summary>
    public static bool IsGoodBuff(BuffType buffType) => buffType is not (
        (>= BuffType.REDUCEDEFPER and <= BuffType.SILENCE) or BuffType.REDUCEDAMAGE or BuffType.TARGETDEATHBOOM or BuffType.CANTGAINSP
        or BuffType.REDUCESPBYTIME or BuffType.REDUCEDEF or BuffType.REDUCEATT or BuffType.DISPERSE or BuffType.GOODBUFFINVALID);

    /// <summary>Counts towards the aura of a strengthened unit.</summary>
    public static bool IsAbUpBuff(BuffType type) => type is BuffType.ADDMAXHP or BuffType.ADDDEFPER or BuffType.ADDATTPER
        or BuffType.ADDATTSPEED or BuffType.CRITALUP or BuffType.ADDCRITDAMAGE or BuffType.AOEDAMAGEWEAKEN or BuffType.ADDMAXHPPER
        or BuffType.ADDDEF or BuffType.ADDATT or BuffType.CANNOTDIE or BuffType.REBOUNDUP;

    /// <summary>Counts towards the aura of a weakened unit.</summary>
    public static bool IsAbDownBuff(BuffType type) => type is BuffType.REDUCEDEFPER or BuffType.REDUCEATTPER or BuffType.REDUCEATTSPEED
        or BuffType.REDUCEDAMAGE or BuffType.PALSY or BuffType.CANTGAINSP or BuffType.REDUCESPBYTIME or BuffType.REDUCEDEF
        or BuffType.REDUCEATT or BuffType.CANNOTRECOVER or BuffType.GOODBUFFINVALID;

    /// <summary>Of two gifts that come with every so many blows, a unit has the one that gives more for each blow.</summary>
    static void KeepBetter(ref float gain, ref int blows, float newGain, int newBlows)
    {
        if (blows == 0 || newGain / (newBlows + 1) >= gain / (blows + 1)) (gain, blows) = (newGain, newBlows);
    }

    /// <summary>Of two companions, a unit has the one of more stars, then of the higher level, then of the better kind.</summary>
    static (int, int, Quality) StrengthOfCalled(HeroAttribute caller, int monster, int star, int level) =>
        (star >= 1 ? star : caller.star, level >= 1 ? level : caller.lv, GameManager.localdata.GetMonsterInfo(monster)?.quality ?? 0);

    /// <summary>A bonus's value, and by index its extra values, of which a missing one is 0.</summary>
    readonly struct Amounts(AttributeAdd bonus)
    {
        public float Value => bonus.addvalue;
        public int Rounded => (int)MathF.Round(Value);

        public float this[int index] => bonus.extraValueList.ElementAtOrDefault(index);

        public int Whole(int index) => (int)this[index];

        /// <summary>Adds the value to an amount, and the first extra value to the count that goes with it.</summary>
        public void AddTo(ref float amount, ref int count)
        {
            amount += Value;
            count += Whole(0);
        }

        /// <summary>Adds to what comes for each step: of health, of time or of fallen enemies. The first bonus's step stays.</summary>
        public void AddForEach(ref float amount, ref float step, float ownStep)
        {
            if (step <= 0) step = ownStep;
            amount += ownStep > 0 ? Value * step / ownStep : 0;
        }
    }
}
