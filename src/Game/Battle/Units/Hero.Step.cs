/*
 * In FIGHTING2 a unit's step first runs the clocks of its skills, buffs and regeneration, and only
 * then may it walk, choose a target, strike or move closer. FixedUpdateCustom is the entry, and
 * Act takes one branch per step, so choosing a target and striking it fall in different steps.
 * Fight picks the kind of blow and Pursue the next cell. They share the target, the path and
 * movetimecounting, which a fight sets back to zero just as a move does.
 */
namespace Lampshore.Game;

// What a unit decides in one fixed step of the fight.
public partial class Hero
{
    /// <summary>As "seconds since": long enough for anything.</summary>
    const float LongAgo = 10;

    const float MoveDecisionPause = .3f;

    const string SkillLessonPause = "skill lesson";

    /// <summary>Seconds since the last normal attack, and since the last decision where to go.</summary>
    float atttimecounting = LongAgo, movetimecounting = LongAgo;

    /// <summary>Seconds gathered toward the next regeneration in percent, and in points.</summary>
    float reviveTime, reviveTimeFixed;

    public bool HasCantMoveBuff() => attribute.Stun || attribute.Frozen;

    bool IsOnBench => this.field.readyherolist.Contains(this);

    public void FixedUpdateCustom()
    {
        if (cell == null || TimeScale.IsPaused) return;
        bool watched = needRevive || field.IsPlayedOut || BattleField.mine is { hp: < 1 };
        // Up to FIGHTING2 the figure of an idle unit with health is switched off, unless one of
        // the conditions above holds.
        if (watched || field.progress > RoundProgress.FIGHTING2) skeleton.Enabled = true;
        else if (skeleton.Enabled && HasHp && currentanim == Idle) skeleton.Enabled = false;

        if (!HasHp || IsStoppedByTester) return;
        if (field.progress != RoundProgress.FIGHTING2)
        {
            // Outside the fighting phase a unit only finishes the walk to its cell; no clock runs
            // and no target is sought.
            if (!ArriveGrid()) MoveLogic();
            return;
        }

        LetTimePass();
        // Health is asked a second time because the clocks and buffs that have just run may have
        // changed it.
        if (!HasHp || !IsFreeToAct()) return;
        if (!ArriveGrid()) MoveLogic();
        else if (canMove) Act(watched);
    }

    void LetTimePass()
    {
        foreach (var skill in attribute.cdskilllist) skill.Update(Time.StepLength);
        foreach (var skill in attribute.extracdskilllist) skill.Update(Time.StepLength);
        CheckBuffState();

        if (attribute.timeRestoreHpRate > 0 && IsDue(ref reviveTime, attribute.restoreHpTime))
            RecoverShare(this, attribute.timeRestoreHpRate);
        if (attribute.timeRestoreFixedHp > 0 && IsDue(ref reviveTimeFixed, attribute.restoreFixedHpTime))
            RecoverHp(this, attribute.timeRestoreFixedHp);

        // Slowing needs both time and strength; once either is used up, both are cleared together.
        if (attribute.LoseReducespeedTime > 0 && attribute.LoseReducespeedPer > 0) attribute.LoseReducespeedTime -= Time.StepLength;
        else EndSlowing();
    }

    void EndSlowing()
    {
        attribute.LoseReducespeedTime = 0;
        attribute.LoseReducespeedPer = 0;
    }

    /// <summary>
    /// The time is tested before the step is added, and the step that fires adds none. With an
    /// interval of 1 and steps of .25, four steps gather 1 and the fifth fires and starts again
    /// from 0.
    /// </summary>
    static bool IsDue(ref float gathered, float interval)
    {
        if (interval <= 0) return false;
        bool due = gathered >= interval;
        gathered = due ? 0 : gathered + Time.StepLength;
        return due;
    }

    /// <summary>Neither held by a stun or by ice, nor in the middle of an attack.</summary>
    bool IsFreeToAct()
    {
        if (HasCantMoveBuff())
        {
            // Ice stops the figure, while a stun lets its own animation run if the figure has one.
            skeleton.Speed = attribute.Frozen || !skeleton.HasAnimation(Stunned) ? 0 : 1;
            return false;
        }
        if (currentanim == Stunned) SetAniamtion(Idle, r: true, l: true);
        // A figure halted by ice must run again, but an attack under way keeps the speed it was
        // given.
        if (skeleton.Speed == 0 || currentanim != AttackAnimation) skeleton.Speed = 1;
        return currentanim is Idle or Jumping;
    }

    void Act(bool watched)
    {
        if (target == null)
        {
            target = giant ? field.GiantChooseTarget(this) : field.ChooseTarget(this, true);
            FindPath();
        }
        else if (!target.HasHp)
        {
            // The next step finds no target and chooses a new one.
            target = null;
        }
        else if (!watched || !AnimationIsTransitioning())
        {
            if (CanAttackTarget()) Fight(target);
            else if (heroinfo.vocation == VocationType.ASSASSIN) Jump(target);
            else Pursue();
        }
    }

    void Fight(Hero enemy)
    {
        if (!enemy.ArriveGrid()) return;
        // After a blow, a pursuit waits the full pause before its first decision.
        movetimecounting = 0;
        if (FirstReady(attribute.cdskilllist) is { } main)
        {
            currentskill = main;
            SkillAttack();
        }
        else if (FirstReady(attribute.extracdskilllist) is { } extra)
        {
            if (field == BattleField.current) Announce(extra.name);
            UseStarSkill(extra);
        }
        else if (HasSkillPointsToCast())
        {
            if (!CastMainSkill()) NormalAttack();
        }
        else
        {
            NormalAttack();
        }
    }

    /// <summary>A silenced unit loses every use that comes due.</summary>
    SkillInfo? FirstReady(List<CDSkill> skills)
    {
        foreach (var skill in skills)
        {
            // CanUse is asked even under silence, as the use that comes due is to be lost and not
            // saved up.
            bool isDue = skill.CanUse();
            if (isDue && !attribute.Silence) return skill.skillinfo;
        }
        return null;
    }

    /// <summary>
    /// Without a game manager, casting counts as allowed.
    /// </summary>
    bool HasSkillPointsToCast() =>
        attribute.sp >= MaxSp && currentskill?.usetype == UseType.ACTIVE && canUseSkill && !attribute.Silence
        && GameManager.GetInstance()?.isUseSkill != false;

    /// <returns>Whether that has taken the rest of the step.</returns>
    bool CastMainSkill()
    {
        if (!IsSkillLessonDue()) return Cast();
        int life = Life;
        // The cast waits until the lesson closes. True is returned meanwhile, so that Fight does
        // not add a normal attack.
        TimeScale.Pause(SkillLessonPause);
        BattleScreen.Current.OpenSkillGuide(this, () =>
        {
            TimeScale.Resume(SkillLessonPause);
            // The pause is lifted in any case, but a unit that was reset or placed anew during the
            // lesson must not cast.
            if (life == Life) Cast();
        });
        return true;

        bool Cast()
        {
            FaceToTarget();
            return SkillAttack();
        }
    }

    bool IsSkillLessonDue() =>
        field == BattleField.mine && field == BattleField.current && field.myherolist.Contains(this)
        && Save.account != null && Lessons.Chain.Value != ChainState.Story && !Lessons.Skill.IsOver;

    void Pursue()
    {
        movetimecounting += Time.StepLength;
        // The counter starts at LongAgo, so the first pursuit decides at once.
        if (movetimecounting < MoveDecisionPause) return;
        // A changed target that is gone or already within reach needs no move, and the counter
        // stays full, so the next step can act or decide again.
        if (!CheckChangeTarget()) FindPath();
        else if (target == null || CanAttackTarget()) return;

        while (path.TryPeek(out var next) && !next.CanUse()) path.Pop();
        // Taken cells on top of the path have just been dropped, so the next one, if any is left,
        // can be entered.
        if (path.Count > 0) FollowPath();
        else ForceWay();
        movetimecounting = 0;
    }

    /// <summary>One cell at a time; but a melee unit that has come within reach leaps the rest, to get into its target's row.</summary>
    void FollowPath()
    {
        ChangeGrid(path.Pop(), movenow: false);
        if (GetAttRange() != 1 || !MoveToTarget()) return;
        // The last cell popped is the one nearest the target: with A, B and C on the path, the
        // unit takes A and then leaps to C.
        Grid? goal = null;
        while (path.Count > 0) goal = path.Pop();
        ChangeGrid(goal, movenow: false);
    }

    /// <summary>No free way is left: it looks for a target with room around it, or leaps over those who stand between.</summary>
    void ForceWay()
    {
        if (target != null && heroinfo.attrange <= 1 && !field.IsArroundEmpty(this, target, GetAttRange()))
        {
            // The path to the new target is sought at the next decision, not now.
            target = field.ChooseTargetByArround(this);
            return;
        }
        FindPath(throughUnits: true);
        if (!path.TryPop(out var goal)) return;
        // Taken cells are passed over until a free one comes: if X and Y are taken and Z is free,
        // the goal becomes Z.
        while (path.TryPop(out var further))
        {
            goal = further;
            if (goal.CanUse()) break;
        }
        ChangeGrid(goal, movenow: false);
    }

    void FindPath(bool throughUnits = false)
    {
        if (target != null) field.GetTargetPath(this, target, throughUnits, ref path);
    }
}
