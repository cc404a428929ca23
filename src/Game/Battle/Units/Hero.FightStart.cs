using static Lampshore.Game.DamageFormula;

namespace Lampshore.Game;

// The three steps with which a unit enters a fight, and the buffs that it carries through it.
public partial class Hero
{
    /// <summary>Buffs that last this long are part of the unit, and no reason for an aura.</summary>
    const float LastingBuff = 60;

    /// <summary>Names of skills and talents that it has shown at this fight's start; each stands above the last.</summary>
    int skilladdcount;

    /// <summary>A magic card may call somebody, too, without a talent.</summary>
    HeroTalent? CallingTalent => startalentList.FindLast(talent => talent.attributeAdd.addtype == AttributeAddValueType.CALLMONSTER);

    /// <summary>Casts a main skill that opens the fight. Whom it calls comes with the hit of its skill's animation.</summary>
    public void StartBeforeFight()
    {
        if (isMirror)
        {
            attribute.callMonsterCount = 0;
            return;
        }
        string? performed = null;
        if (currentskill is { usetype: UseType.BATTLESTART } opening)
        {
            if (opening.damagetype is DamageType.SUMMON or DamageType.MIRRORCOPY && field.IsPlayedOut) performed = opening.name;
            else UseSkill("", opening, starSkill: false);
            UseSkillBuff(opening);
        }
        performed = CallingTalent?.name ?? performed;
        if (performed == null && attribute.callMonsterCount < 1) return;

        if (performed != null && field == BattleField.current) Announce(performed, skilladdcount++);
        // The call must come even from an animation without the right event.
        Perform(SkillAnimation, complete: ThreeStarCallMonster);
    }

    /// <summary>Star skills and talents that take effect as the fight begins.</summary>
    public void StartFight()
    {
        foreach (var skill in extraskill)
        {
            UseStarSkill(skill);
            Announce(skill.name, skilladdcount++);
        }
        if (attribute.roundStartSp > 0) AddSp(attribute.roundStartSp, needSpeedPer: true, needfx: false);

        int shield = Math.Max(attribute.roundStartShield, 0) + Round(attribute.maxhp * Math.Max(attribute.roundStartShieldPer, 0) / 100);
        BeginWith(BuffType.SHIELD, shield);
        BeginWith(BuffType.INVINCIBILITY, 0, attribute.roundStartInvincibilityTime);
        BeginWith(BuffType.IMMUNENORMALATTACKCOUNT, attribute.roundStartImmuneNormalAttackCount);
        BeginWith(BuffType.IMMUNESKILL, attribute.roundStartImmuneSkillCount);

        foreach (var talent in startalentList)
        {
            if (talent.attributeAdd.IsRoundStartTalent()) Announce(talent.name, skilladdcount++);
        }
        skilladdcount = 0;
    }

    public void StartMove()
    {
        ChangeStatusToFight();
        canMove = true;
    }

    public void ChangeStatusToFight() => status.InFight = true;

    public void ClearBattleBuff()
    {
        DropBuffs();
        RefreshMatColor();
        ShowBuffAura(strengthening: 0, weakening: 0);
    }

    void BeginWith(BuffType type, int value, float seconds = 0)
    {
        if (value <= 0 && seconds <= 0) return;
        var buff = new BattleBuff();
        buff.Init(null, this, type, value, seconds, None, null);
        battlebufflist.Add(buff);
    }

    /// <summary>Lets a step pass for every buff, the newest first. A tick may kill the unit, and with it take all its buffs.</summary>
    void CheckBuffState()
    {
        int strengthening = 0, weakening = 0;
        for (int i = battlebufflist.Count - 1; i >= 0 && HasHp; i = Math.Min(i, battlebufflist.Count) - 1)
        {
            var buff = battlebufflist[i];
            if (buff.Update(Time.StepLength, skeleton.SortingOrder + 1)) battlebufflist.Remove(buff);
            else if (buff._attacker == null || buff.timecounting >= LastingBuff) continue;
            else if (BattleManager.IsAbUpBuff(buff.bufftype)) strengthening++;
            else if (BattleManager.IsAbDownBuff(buff.bufftype)) weakening++;
        }
        if (HasHp) ShowBuffAura(strengthening, weakening);
    }

    void DropBuffs()
    {
        while (battlebufflist is [.., var newest])
        {
            battlebufflist.RemoveAt(battlebufflist.Count - 1);
            newest.Clear();
        }
    }
}
