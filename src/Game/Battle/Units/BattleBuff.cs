using static Lampshore.Game.BuffType;

namespace Lampshore.Game;

/// <summary>
/// One buff that lies on a unit: it changes the unit's attributes as it starts, counts down, ticks, and takes its change back as it
/// ends. Whether it takes hold at all, and whether it stacks, the field has decided before.
/// </summary>
public sealed partial class BattleBuff
{
    /// <summary>What lasts longer than this lasts the whole fight: it is neither extended, nor dispelled, nor resisted.</summary>
    const float LongestPassing = 200;

    /// <summary>The hero whose frost counts towards a feat.</summary>
    const int FrostFeatHero = 702;

    /// <summary>None for what a unit begins the fight with.</summary>
    public Hero? _attacker;

    public BuffType bufftype;
    public int buffvalue;

    /// <summary>Seconds left, and seconds gathered towards the next tick.</summary>
    public float timecounting, hitcounting;

    public float hitInterval = 1;

    /// <summary>It does not count down: it ends when it is used up, or with the fight.</summary>
    public bool isDuration;

    /// <summary>The effect that its definition names.</summary>
    public string fx;

    Hero bearer;
    Action? recoverAct, hitAct;

    /// <param name="extra">The further numbers of its definition.</param>
    public void Init(Hero? attacker, Hero target, BuffType type, int value, float time, string fx, List<float>? extra)
    {
        _attacker = attacker;
        bearer = target;
        bufftype = type;
        buffvalue = value;
        timecounting = time;
        this.fx = fx;
        if (time > 0 && !FitDuration(target.attribute)) return;

        recoverAct = target.attribute.AddBuff(type, value, extra, attacker);
        isDuration = type is SHIELD or SHIELDPER or ADDFLAMESHIELD || (type is IMMUNENORMALATTACKCOUNT or IMMUNESKILL && time <= 0);
        hitAct = TickOf(attacker, extra);
        Begin(attacker);
        ChooseLook();
    }

    /// <summary>One fixed step. True when it has ended, and has already taken its change back.</summary>
    /// <param name="order">For its effect.</param>
    public bool Update(float deltatime, int order)
    {
        bool isOver = IsUsedUp();
        if (!isOver && !isDuration) isOver = CountDown(deltatime);
        if (isOver) Clear();
        else ShowAt(order);
        return isOver;
    }

    /// <summary>Ends it now. Its change is taken back once, however often this is called.</summary>
    public void Clear()
    {
        var recover = recoverAct;
        recoverAct = null;
        hitAct = null;
        recover?.Invoke();
        ClearBuffFx();
    }

    /// <summary>Lets it end at its next step.</summary>
    public void Expire() => timecounting = hitcounting = 0;

    /// <summary>What a dispel removes, and a block of good buffs refuses.</summary>
    public bool IsGoodBuff() =>
        timecounting <= LongestPassing && !IsHarmful(bufftype) && bufftype is not (CANNOTRECOVER or GOODBUFFINVALID);

    /// <summary>What a cleansing removes, and immunity refuses.</summary>
    public bool IsDeBuff() => timecounting <= LongestPassing && (IsHarmful(bufftype) || bufftype == TURNINTOANIMAL);

    public bool IsControlBuff() => bufftype is STUN or FROZEN or SILENCE or TURNINTOANIMAL;

    /// <summary>Laid again, it starts anew instead of lasting longer.</summary>
    public bool NeedResetBuff() => bufftype == TARGETDEATHBOOM;

    static bool IsHarmful(BuffType type) => type is (>= REDUCEDEFPER and <= SILENCE) or REDUCEDAMAGE or TARGETDEATHBOOM or REDUCESPBYTIME;

    /// <summary>Good buffs last longer and controls shorter, as the unit's bonuses say. False for a control that it is immune to.</summary>
    bool FitDuration(HeroAttribute unit)
    {
        if (IsGoodBuff())
        {
            timecounting += unit.extendBuffTime;
        }
        else if (IsControlBuff())
        {
            timecounting *= unit.immuneControl ? 0 : Math.Max(0, 1 - unit.reduceControlTimePer / 100);
            return !unit.immuneControl;
        }
        return true;
    }

    bool IsUsedUp() => bufftype switch
    {
        SHIELD or SHIELDPER => bearer.attribute.shield <= 0,
        IMMUNENORMALATTACKCOUNT => bearer.attribute.immuneNormalAttackCount <= 0,
        IMMUNESKILL => bearer.attribute.immuneSkillCount <= 0,
        _ => false,
    };

    /// <summary>True when its time is up.</summary>
    bool CountDown(float seconds)
    {
        timecounting -= seconds;
        hitcounting += seconds;
        if (hitcounting >= hitInterval)
        {
            hitcounting -= hitInterval;
            hitAct?.Invoke();
        }
        return timecounting <= 0;
    }

    void Begin(Hero? attacker)
    {
        switch (bufftype)
        {
            case STUN: bearer.SetAniamtion(bearer.skeleton.HasAnimation("stun") ? "stun" : "idle", r: true, l: true); break;
            case FROZEN: Freeze(attacker); break;
            case ADDHPPER: Heal(attacker); break;
            case PALSY:
                hitInterval = buffvalue;
                hitcounting = buffvalue; // the first stun comes at once
                break;
        }
    }

    Action? TickOf(Hero? attacker, List<float>? extra) => bufftype switch
    {
        ADDSPBYTIME => GainSp,
        REDUCESPBYTIME => () => bearer.ReduceSp(buffvalue, attacker),
        LOSEHPBYTIME => Burn(attacker),
        ADDHPBYTIME => () => Heal(attacker),
        PALSY => () => bearer.field.AddBuf(attacker, STUN, 0, extra?.FirstOrDefault() ?? 0, "", null, bearer),
        _ => null,
    };

    /// <summary>It goes by the attack that the attacker had at the start.</summary>
    Action Burn(Hero? attacker)
    {
        int damage = (int)Math.Ceiling((attacker ?? bearer).attribute.GetFinalAtt() * buffvalue / 100.0);
        return () => bearer.LoseHp(damage, false, attacker);
    }

    void GainSp()
    {
        bearer.AddSp(buffvalue, needSpeedPer: true, needfx: true);
        if (bearer.field.IsCurrentOrMirror()) BattleScreen.Current.InitSp(buffvalue, bearer.heroBone.GetHpPosition(), bearer.field);
    }

    void Heal(Hero? attacker)
    {
        bearer.RecoverHpRate(attacker ?? bearer, buffvalue);
        bearer.field.InitFx("skill/recover", bearer, bearer.skeleton.SortingOrder + 1, followbone: bufftype == ADDHPPER);
    }

    /// <summary>The pose stands still until the unit's own step lets it move again.</summary>
    void Freeze(Hero? attacker)
    {
        if (bearer.skeleton.HasAnimation("stun")) bearer.SetAniamtion("stun", r: true, l: true);
        bearer.skeleton.Speed = 0;
        if (attacker is { BaseHeroId: FrostFeatHero } && attacker.IsPlayerHero()) attacker.roundCheckCount++;
    }
}
