using static Lampshore.Game.DamageFormula;

namespace Lampshore.Game;

// The way from the last point of health to the end of the fight, and the ways back.
public partial class Hero
{
    const float HurriedNumbers = 3, QuickestAttackPause = .1f;
    const int ReviveEffectAbove = 5;

    enum Fall { Standing, Falling, Fallen }

    Fall fall;

    /// <summary>What it wore before it transformed; empty while it has not.</summary>
    string beforeShapeShiftingSkinName = "";

    /// <summary>Out of the fight for good: without health, and without a revival to come.</summary>
    /// <param name="beforeAnimation">It counts from the moment at which its health is gone.</param>
    /// <param name="checkActive">Otherwise it counts once its figure has vanished.</param>
    public bool HasDead(bool beforeAnimation, bool checkActive) =>
        !HasHp && !CanRevive() && (beforeAnimation || (checkActive && !skeleton.Owner.Active));

    public bool CanRevive() => needRevive || reviveHpRate > 0;

    /// <summary>After every loss of health.</summary>
    /// <param name="isSkill">Anything but a normal attack and a commander.</param>
    public void CheckDead(Hero? attacker, bool isSkill)
    {
        if (!HasHp && attribute.canNotDie) attribute.hp = 1;
        if (HasHp)
        {
            Survive();
            return;
        }
        CheckIngoreTimeScale();
        if (attribute.summonDevoteRate > 0) field.GetFirstSummon(this)?.Devote(attribute.summonDevoteRate);
        if (!HasHp) Die(attacker, isSkill);
    }

    /// <summary>Dies in its summoner's place, who gets so many percent of its health.</summary>
    public void Devote(float rate)
    {
        if (parent == null) return;
        parent.RecoverHp(parent, (float)Percent(attribute.hp, rate), devote: true);
        attribute.hp = 0;
        reviveHpRate = 0;
        needRevive = false;
        Collapse();
        LeaveCurrentGrid();
        DeadEvent(false);
    }

    /// <summary>The fall has been played, or an explosion has cut it short: the unit now waits for its revival, or vanishes.</summary>
    public void DeadEvent(bool checkHelpSystem)
    {
        if (fall != Fall.Falling) return;
        fall = Fall.Fallen;
        if (CanRevive()) Later(Wait.Seconds(needRevive ? needReviveWaitTime : reviveHpRateWaitTime), RiseAgain);
        else Vanish(checkHelpSystem);
    }

    /// <summary>The revival that it has been waiting for, if it still is. The end of a fight brings it forward.</summary>
    public void RiseAgain()
    {
        if (HasHp || !CanRevive()) return;
        if (needRevive) Revive(100, () => needRevive = false);
        else Revive(reviveHpRate, SpendChanceOfRevival);
    }

    /// <param name="hpRate">In percent of its full health.</param>
    public void Revive(float hpRate, Action? onComplete = null)
    {
        fall = Fall.Standing;
        attribute.hp = (float)Percent(attribute.maxhp, Math.Min(hpRate, 100));
        attribute.sp = 0;
        StandUp();
        if (field.IsCurrentOrMirror())
        {
            PlaySound("ui/fuhuo");
            PlayEffect("skill/relive", heroBone.GetCenterPosition(), ReviveEffectAbove);
            Say("复活", isskill: true);
        }
        onComplete?.Invoke();
    }

    /// <summary>A unit that has gone down turns to whoever did it.</summary>
    bool DeathCheckLater(Hero? attacker)
    {
        if (!HasHp) FaceToTarget(attacker);
        return !HasHp;
    }

    /// <summary>What some units gain from their wounds.</summary>
    void Survive()
    {
        var gifts = attribute;
        float left = gifts.GetHpPercent();
        if (gifts.hpReduceRateAddAttack > 0 && gifts.hpReduceAddAttackRate > 0)
            gifts.hpReduceAttPer = gifts.hpReduceAddAttackRate * StepsLost(gifts.hpReduceRateAddAttack);
        if (gifts.hpReduceRateAddAttackFixed > 0 && gifts.hpReduceAddAttackFixed > 0)
            gifts.hpReduceAttackAddValue = gifts.hpReduceAddAttackFixed * StepsLost(gifts.hpReduceRateAddAttackFixed);

        // The first hit that it survives decides whether it transforms.
        if (gifts.shapeShiftingHpPercent > 0 && gifts.shapeShiftingBaseAttributePromote > 0)
        {
            if (left <= gifts.shapeShiftingHpPercent) ShiftShape();
            gifts.shapeShiftingHpPercent = 0;
            gifts.shapeShiftingBaseAttributePromote = 0;
            gifts.shapeShiftingAttackCdPromote = 0;
        }
        RefreshHpBar();

        if (gifts.addHpPerBelowHpPer >= 1 && gifts.belowHpPerAddHpPer >= 1 && left <= gifts.addHpPerBelowHpPer / 100f)
        {
            RecoverHp(this, (float)Percent(gifts.maxhp, gifts.belowHpPerAddHpPer));
            gifts.addHpPerBelowHpPer = 0;
            gifts.belowHpPerAddHpPer = 0;
        }

        float StepsLost(float percentPerStep) => MathF.Floor((gifts.maxhp - gifts.hp) * 100 / (gifts.maxhp * percentPerStep));
    }

    void ShiftShape()
    {
        attribute.SetBaseAttributeByRate(100 + attribute.shapeShiftingBaseAttributePromote);
        if (attribute.shapeShiftingAttackCdPromote is > 0 and var quicker)
            attribute.attackcd = quicker >= 100 ? QuickestAttackPause : (float)Lowered(attribute.attackcd, quicker);
        if (isAnimal) return;
        beforeShapeShiftingSkinName = skeleton.Skin;
        skeleton.SetSkin("lv" + attribute.shapeShiftingSkin);
    }

    void Die(Hero? attacker, bool isSkill)
    {
        attacker?.TakeKillRewards();
        HealMourners();
        TryChanceOfRevival();
        CallOnParticipants();
        if (IsPlayerHero() && parent == null && field.monsterround != null) Match.monsterHunter = false;
        EncourageEnemies();
        if (IsMartyr || attribute.deathBoomDamageRate > 0) ImmediateBoom();
        OrderSuccessors();
        attacker?.CreditKill(this, isSkill);

        if (heroinfo.deadvoice != "" && field.IsCurrentOrMirror()) PlaySound("dead/" + heroinfo.deadvoice);
        Collapse();
        if (CanRevive()) return;

        LeaveCurrentGrid();
        DropLoot();
        if (CountsTowardHelper()) return;
        foreach (var number in damageUI) number.AtSpeed(HurriedNumbers);
        if (field.progress <= RoundProgress.FIGHTING2) field.CheckAllDead(true, DeclareWin, DeclareLoss);
    }

    /// <summary>The buffs go first, since one of them may have given it another figure.</summary>
    void Collapse()
    {
        DestroyAuras();
        DropBuffs();
        Perform(Dying);
        fall = Fall.Falling;
        status.Show(false);
    }

    void TryChanceOfRevival()
    {
        if (attribute.probabilityReviveOdds <= 0 || attribute.probabilityReviveHpRate <= 0) return;
        reviveHpRate = Chance(attribute.probabilityReviveOdds) ? attribute.probabilityReviveHpRate : 0;
        reviveHpRateWaitTime = attribute.probabilityReviveWaitTime;
    }

    void SpendChanceOfRevival()
    {
        reviveHpRate = 0;
        attribute.probabilityReviveOdds = 0;
        attribute.probabilityReviveHpRate = 0;
    }

    void Vanish(bool checkHelpSystem)
    {
        if (checkHelpSystem)
        {
            bool hasCounted = CountsTowardHelper();
            if (!hasCounted && AwaitsHelper(HeroHelpType.Lose) && IsLastOfSide()) heroHelpLoseType = true;
        }
        deadtime = (int)field.timeCountingDps;
        skeleton.Owner.Active = false;

        bool callsHelper = (heroHelpLoseType || heroHelpDeadCountType) && !field.myherolist.Exists(hero => hero.isHelpHero);
        if (callsHelper && Match.heroHelpSystemConfig is { } helper)
        {
            field.StartHeroHelpSystemTimeScale(helper, null);
            return;
        }
        if (teamtype == TeamType.SELF) field.CheckDeadAddCoin();
        field.CheckAllDead();
    }

    bool IsLastOfSide() => field.GetAllTeamHeroes(teamtype, false).TrueForAll(unit => unit == this);

    /// <summary>Whoever it has called may still stand.</summary>
    bool IsLastHeroOfSide() =>
        parent == null && field.GetAllTeamHeroes(teamtype, false).TrueForAll(unit => unit == this || unit.parent != null);

    bool AwaitsHelper(HeroHelpType occasion) =>
        teamtype == TeamType.SELF && Match.battletype == BattleType.BattleChallenge && Match.heroHelpSystemConfig?.type == occasion;

    /// <summary>Some helpers come when so many of the player's heroes have fallen.</summary>
    /// <returns>Whether such a helper is on the way, for this death or an earlier one.</returns>
    bool CountsTowardHelper()
    {
        if (!AwaitsHelper(HeroHelpType.DeadCount)) return false;
        if (field.myherolist.Exists(hero => hero.heroHelpDeadCountType)) return true;
        int fallen = field.myherolist.Count(hero => hero.HasDead(true, true));
        heroHelpDeadCountType = fallen == Match.heroHelpSystemConfig?.typeExtra;
        return heroHelpDeadCountType;
    }

    void DeclareWin(int stars)
    {
        field.progress = RoundProgress.FIGHTEND1;
        field.RoundWinTip(stars);
    }

    /// <summary>The fight is not lost while a helper is still to come.</summary>
    void DeclareLoss(int stars)
    {
        bool isOwn = teamtype == TeamType.SELF;
        if (field.myherolist.Exists(hero => hero.heroHelpLoseType || (isOwn && hero.heroHelpDeadCountType))) return;
        if (isOwn && Match.heroHelpSystemConfig?.type == HeroHelpType.Lose)
        {
            heroHelpLoseType = true;
            return;
        }
        field.progress = RoundProgress.FIGHTEND1;
        field.RoundLoseTip(stars);
    }
}
