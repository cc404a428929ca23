/*
 * Starts and ends what a buff does to one unit: shifts add and subtract a value, states switch
 * something on and off, and Begin does what happens once. AddBuff runs the matching table entry,
 * then Begin, and returns the action from GetRecoverBuff, which its caller must run when the buff
 * ends. ClearBuffStates puts marks and states back without those actions, as part of ClearAdd.
 * Buffs that cast further buffs draw with the dice of the attacker's field and cast through that
 * field.
 */
using static Lampshore.Game.BuffType;

namespace Lampshore.Game;

// What each kind of buff changes as it starts, and how that is taken back.
public sealed partial class HeroAttribute
{
    const string AnimalFigure = "monster/dog/guaiS8a";
    /// <summary>
    /// NotBlocked equals neither AllBlocked (1) nor OthersBlocked (2), so IsBlocked answers false
    /// for it, as it does for the 0 that ClearBuffStates sets.
    /// </summary>
    const int AnyFigure = 2, NotBlocked = -1;

    /// <summary>Kinds that add their value to a number while they last. Several of one kind add up.</summary>
    static readonly Dictionary<BuffType, Action<HeroAttribute, int>> shifts = new()
    {
        [ADDATT] = (a, n) => a.attackAddValue += n,
        [REDUCEATT] = (a, n) => a.attackAddValue -= n,
        [ADDATTPER] = (a, n) => a.attPer += n,
        [REDUCEATTPER] = (a, n) => a.attPer -= n,
        [ADDDEF] = (a, n) => a.defenceAddValue += n,
        [REDUCEDEF] = (a, n) => a.defenceAddValue -= n,
        [ADDDEFPER] = (a, n) => a.defPer += n,
        [REDUCEDEFPER] = (a, n) => a.defPer -= n,
        [ADDATTSPEED] = (a, n) => a.attspeedPer += n,
        [REDUCEATTSPEED] = (a, n) => a.attspeedPer -= n,
        [ADDMAXHPPER] = (a, n) => a.hpAddPer += n,
        [CRITALUP] = (a, n) => a.critalPer += n,
        [ADDCRITDAMAGE] = (a, n) => a.critDamageAddPer += n,
        [DODGE] = (a, n) => a.dodgePer += n,
        [REDUCEDAMAGE] = (a, n) => a.reduceDamagePer += n,
        [REBOUNDUP] = (a, n) => a.reboundPer += n,
        [TARGETDEATHBOOM] = (a, n) => a.deathBoomDamageRate += n,
        [ATTACKSELFADDHP] = (a, n) => a.attackSelfAddHpPer = Math.Max(0, a.attackSelfAddHpPer + n),
    };

    /// <summary>Kinds that hold the unit in a state while they last: each gets whether it is on, and the buff's value.</summary>
    static readonly Dictionary<BuffType, Action<HeroAttribute, bool, int>> states = new()
    {
        [STUN] = (a, on, _) => a.Stun = on,
        [FROZEN] = (a, on, _) => a.Frozen = on,
        [SILENCE] = (a, on, _) => a.Silence = on,
        [INVINCIBILITY] = (a, on, _) => a.invincibility = on,
        [IMMUNENORMALATTACK] = (a, on, _) => a.immuneNormalAttack = on,
        [IMMUNEDEBUFF] = (a, on, _) => a.immuneDebuffByBuff = on,
        [CANTGAINSP] = (a, on, _) => a.cantGainSp = on,
        [CANNOTDIE] = (a, on, _) => a.canNotDie = on,
        [TWOINJURIES] = (a, on, _) => a.twoInjuries = on,
        [ADDFLAMESHIELD] = (a, on, n) => a.flameShieldBuffId = on ? n : 0,
        [NOADDSPATTADDBUFF] = (a, on, n) => a.noAddSpAttAddBuffId = on ? n : 0,
        [CANNOTRECOVER] = (a, on, n) => a.recoverState = on ? n : NotBlocked,
        [GOODBUFFINVALID] = (a, on, n) => a.goodBuffState = on ? n : NotBlocked,
        [IMMUNECONTROL] = (a, on, _) => a.ResistControl(on),
        [TURNINTOANIMAL] = (a, on, n) => a.BeAnimal(on, skin: n),
        [AOEDAMAGEWEAKEN] = (a, on, n) => a.WeakenAreaDamage(on, n),
    };

    /// <summary>What each buff that weakens area damage lets through.</summary>
    readonly List<int> areaDamagePercents = [];

    /// <summary>Starts a buff's change. Answers what takes it back; none when it stays for the rest of the fight.</summary>
    /// <param name="attacker">None for what a unit begins the fight with.</param>
    public Action? AddBuff(BuffType type, int value, List<float>? extra, Hero? attacker)
    {
        // The value comes in as a percentage and becomes an amount: 30 with a final attack of 250
        // gives 75. This has to happen before the shift and GetRecoverBuff use it, so that the
        // same 75 is taken back even if the attacker's attack has changed by then. Without an
        // attacker it is 0.
        if (type == TARGETDEATHBOOM) value = (int)MathF.Floor((attacker?.attribute.GetFinalAtt() ?? 0) * value * Percent);
        if (shifts.TryGetValue(type, out var shift)) shift(this, value);
        else if (states.TryGetValue(type, out var set)) set(this, true, value);
        Begin(type, value, extra ?? [], attacker);
        return GetRecoverBuff(type, value);
    }

    /// <summary>
    /// The action keeps the value given here, so it must be the one that was applied. For the
    /// REDUCE kinds the shift subtracts -value, which gives back what was taken. Kinds without a
    /// table entry or a case, such as SHIELD and ADDMAXHP, answer null.
    /// </summary>
    public Action? GetRecoverBuff(BuffType type, int value) => type switch
    {
        _ when shifts.TryGetValue(type, out var shift) => () => shift(this, -value),
        _ when states.TryGetValue(type, out var set) => () => set(this, false, value),
        CALLMONTHERAFTERDEAD => () => MarkForMonster(0, null, 0),
        PUPPETAFTERDEAD => () => MarkForPuppet(0, null, 0),
        ADDHPPERBELOWHPPER => () => PromiseHealing(0, 0),
        _ => null,
    };

    /// <summary>What happens once, at the start.</summary>
    void Begin(BuffType type, int value, List<float> extra, Hero? attacker)
    {
        // Its meaning depends on the kind: a delay in seconds for the two marks, the healing for
        // ADDHPPERBELOWHPPER, a switch for DODGE. An empty list gives 0, which leaves other dodge
        // buffs running.
        float first = extra.FirstOrDefault();
        switch (type)
        {
            case ADDMAXHP: Grow(value); break;
            // Counts from the current maximum, so repeats compound: 1000 with 20 gives 1200, and
            // another 20 gives 1440.
            case ADDMAXHPPER: Grow(maxhp * (value * Percent)); break;
            case SHIELD or SHIELDPER: shield += ShieldOf(type, value, attacker); break;
            case IMMUNENORMALATTACKCOUNT: immuneNormalAttackCount += value; break;
            case IMMUNESKILL: immuneSkillCount++; break;
            case SUMMONDEVOTE: summonDevoteRate = value; break;
            case CALLMONTHERAFTERDEAD: MarkForMonster(value, attacker, first); break;
            case PUPPETAFTERDEAD: MarkForPuppet(value, attacker, first); break;
            case ADDHPPERBELOWHPPER: PromiseHealing(value, (int)first); break;
            case DODGE when first != 0: Expire(buff => buff.bufftype == DODGE); break;
            case DISPERSE: Expire(buff => buff.IsGoodBuff()); break;
            case REMOVEDEBUFF: Expire(buff => buff.IsDeBuff()); break;
            case RANDOMBUFFLIST when attacker != null: Cast(EachByChance(Definitions(extra), attacker.field.Dice), attacker); break;
            case RANDOMONEBUFF when attacker != null: Cast(OneByWeight(Definitions(extra), attacker.field.Dice), attacker); break;
            case KILLTARGETADDSP when attacker != null && value >= 1: RewardIfFallen(attacker, value); break;
        }
    }

    /// <param name="state"><see cref="recoverState"/> or <see cref="goodBuffState"/>.</param>
    internal bool IsBlocked(int state, Hero? giver) => state == AllBlocked || state == OthersBlocked && giver != hero;

    /// <summary>
    /// Invincibility, immunity to normal attacks and the shield are not reset here, because
    /// ClearAdd has already done so through CopyAdd.
    /// </summary>
    void ClearBuffStates()
    {
        MarkForMonster(0, null, 0);
        MarkForPuppet(0, null, 0);
        PromiseHealing(0, 0);
        summonDevoteRate = flameShieldBuffId = noAddSpAttAddBuffId = recoverState = goodBuffState = 0;
        attackSelfAddHpPer = 0;
        cantGainSp = twoInjuries = canNotDie = false;
        aoeDamageWeakenBuffPer = 1;
        areaDamagePercents.Clear();
    }

    /// <summary>
    /// A later mark replaces the earlier one whole, attacker and delay included; 0, null and 0
    /// withdraw it.
    /// </summary>
    void MarkForMonster(int monster, Hero? attacker, float seconds)
    {
        callMonsterAfterDeadId = monster;
        callMonsterAfterDeadAttacker = attacker;
        callMonsterAfterDeadTime = seconds;
    }

    void MarkForPuppet(int percent, Hero? attacker, float seconds)
    {
        puppetAfterDeadAttrPer = percent;
        puppetAfterDeadAttacker = attacker;
        puppetAfterDeadTime = seconds;
    }

    void PromiseHealing(int atPercent, int byPercent)
    {
        addHpPerBelowHpPer = atPercent;
        belowHpPerAddHpPer = byPercent;
    }

    /// <summary>
    /// Both rise by the same points, so the missing health stays the same: 500 of 1000 grown by 200
    /// is 700 of 1200.
    /// </summary>
    void Grow(float health)
    {
        hp += health;
        maxhp += health;
    }

    /// <summary>A shield that is laid again is at least as strong as a new one.</summary>
    internal void RenewShield(BattleBuff buff) => shield = Math.Max(shield, ShieldOf(buff.bufftype, buff.buffvalue, buff._attacker));

    /// <summary>
    /// SHIELD is a plain amount, the other kind a percentage of the attacker's base attack, not the
    /// final one. The bonus is the receiver's: attack 400, value 50 and shieldAddPer 20 give 200 *
    /// 1.2 = 240. Without an attacker the percentage kind gives 0.
    /// </summary>
    int ShieldOf(BuffType type, int value, Hero? attacker)
    {
        float points = type == SHIELD ? value : (attacker?.attribute.att ?? 0) * value * Percent;
        return (int)MathF.Round(points * (1 + shieldAddPer * Percent));
    }

    /// <summary>
    /// FindAll builds a list of its own, so an Expire that removes its buff from battlebufflist
    /// does not disturb the loop.
    /// </summary>
    void Expire(Predicate<BattleBuff> which) => hero.battlebufflist.FindAll(which).ForEach(buff => buff.Expire());

    void ResistControl(bool on)
    {
        immuneControl = on;
        hero.RefreshMatColor();
    }

    void BeAnimal(bool on, int skin)
    {
        if (on) hero.ChangeSkeletonAnimation(AnyFigure, AnimalFigure, skin == 0 ? "default" : $"{skin}", false, "idle");
        else hero.RecoverSkeletonAnimation();
        hero.isAnimal = on;
        hero.canMove = !on;
        // A mirror's skill points stay hidden, also when it turns back from an animal.
        hero.status.ShowSp(!on && !hero.isMirror);
    }

    /// <summary>The product is made anew, since a factor of 0 could not be divided out again.</summary>
    void WeakenAreaDamage(bool on, int percent)
    {
        // Equal percentages may be in the list several times, and Remove takes out just one. With
        // 50 and 80 the factor is .4; when the 50 ends it is .8, and with an empty list 1.
        if (on) areaDamagePercents.Add(percent);
        else areaDamagePercents.Remove(percent);
        aoeDamageWeakenBuffPer = areaDamagePercents.Aggregate(1f, (factor, next) => factor * next * Percent);
    }

    /// <summary>The skill's damage comes after its buffs, so it looks in the next frame.</summary>
    void RewardIfFallen(Hero attacker, int points)
    {
        // Life is noted now and compared in the next frame, so an attacker whose Life has changed
        // in between gets no points. The hp checked there is that of this unit, the target.
        int life = attacker.Life;
        BattleManager.GetInstance().mono.RunDelayed(0, () =>
        {
            if (hp <= 0 && attacker.Life == life) attacker.AddSp(points, true);
        });
    }

    /// <summary>
    /// OfType drops the nulls of ids without a definition, so positions in the result need not
    /// match those in the ids.
    /// </summary>
    static List<BuffInfo> Definitions(List<float> ids) =>
        [.. ids.Select(id => GameManager.localdata.GetBuffInfoById((int)id)).OfType<BuffInfo>()];

    static int WeightOf(BuffInfo buff) => (int)buff.extraList.LastOrDefault();

    /// <summary>Each weight is a chance in percent, but at least one is taken.</summary>
    static List<BuffInfo> EachByChance(List<BuffInfo> buffs, Dice dice)
    {
        // Every buff has its own roll, so several can succeed: a weight of 30 wins on 0 to 29, one
        // of 100 on any roll.
        var lucky = buffs.FindAll(buff => dice.Range(0, 100) < WeightOf(buff));
        return lucky.Count > 0 || buffs.Count == 0 ? lucky : [dice.Pick(buffs)];
    }

    static List<BuffInfo> OneByWeight(List<BuffInfo> buffs, Dice dice)
    {
        // Here weights count against their sum, not against 100: 20 and 60 are rolled out of 80, a
        // quarter and three quarters. A negative index means no hit and casts nothing.
        int drawn = buffs.Select(buff => (float)WeightOf(buff)).IndexOfRoll(dice.Range(0, buffs.Sum(WeightOf)));
        return drawn < 0 ? [] : [buffs[drawn]];
    }

    static void Cast(List<BuffInfo> buffs, Hero caster) => caster.field.AddBuffList(buffs, caster, null, null, 0, true);
}
