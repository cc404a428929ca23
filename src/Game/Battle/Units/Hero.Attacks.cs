using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Lampshore.Game;

// Whom a unit can reach, when it changes its target, and its normal attacks.
public partial class Hero
{
    const float SlowestSwing = .1f;

    /// <summary>Where a shot leaves a figure that names no bone for it: so far ahead, and so high.</summary>
    const float ShotAhead = .2f, ShotHeight = .5f;

    /// <summary>The next hit is followed by a second attack; and that one earns no skill points.</summary>
    bool continueAttack, notAddSp;

    /// <summary>The projectile of its normal attack at its star.</summary>
    internal string NormalWeapon => heroinfo.weapon.Nth(star, None);

    /// <summary>No bonus makes a melee unit reach further.</summary>
    public int GetAttRange() => heroinfo.attrange == 1 ? 1 : heroinfo.attrange + attribute.attRangeAdd;

    /// <summary>It fights only along its row.</summary>
    public bool UsingLineSkill() =>
        heroinfo.useLineSkill || currentskill?.targettype is TargetType.LINEENEMY or TargetType.LINEENEMYFOWARD;

    /// <summary>The target is within its range.</summary>
    [MemberNotNullWhen(true, nameof(target))]
    public bool MoveToTarget() =>
        target != null && GetMarkByGrid(target) is not -1 and var steps && steps <= GetAttRange()
        && (!UsingLineSkill() || IsInRowOf(target));

    /// <summary>A melee unit strikes across rows only when it has nowhere left to go.</summary>
    public bool CanAttackTarget()
    {
        if (giant) return true;
        bool wantsRow = GetAttRange() == 1 && heroinfo.vocation != VocationType.ASSASSIN && path.Count > 0;
        return MoveToTarget() && (!wantsRow || IsInRowOf(target));
    }

    /// <summary>
    /// Takes a nearer target, if there is one. At first it leaves an assassin to whoever is on it already; after two changes it stays
    /// with a target that fights back.
    /// </summary>
    public bool CheckChangeTarget()
    {
        bool settled = FindTargetCount >= 2;
        if (settled && target?.target == this) return false;
        var candidate = field.ChooseTarget(this, false);
        if (candidate == target) return false;
        if (!settled && candidate?.heroinfo.vocation == VocationType.ASSASSIN && field.GetAttackerCount(candidate) > 0) return false;

        target = candidate;
        FindTargetCount++;
        FindPath();
        return true;
    }

    /// <summary>The units on the cells within so many steps. The first on a cell decides whose cell it is.</summary>
    /// <param name="range">0 for its attack range.</param>
    /// <param name="getSelf">Those of its own side, in place of its enemies.</param>
    /// <param name="escSort">Sorted, the nearest come first, in place of the farthest.</param>
    public List<Hero> GetAroundHeroesByRange(int range, bool getSelf, bool needSort = false, bool escSort = true, Hero? blockHero = null)
    {
        if (range == 0) range = GetAttRange();
        List<Hero> around = [];
        foreach (var grid in field.UpHeroGrids)
        {
            if (GetMarkByGrid(grid) > range || grid.GetFirstHero() is not { } first || (first.teamtype == teamtype) != getSelf) continue;
            foreach (var unit in grid.currentlist)
            {
                if (unit != this && unit != blockHero && !around.Contains(unit)) around.Add(unit);
            }
        }
        if (needSort) around.SortBy(unit => escSort ? GetMarkByGrid(unit) : -GetMarkByGrid(unit));
        return around;
    }

    /// <summary>For the pieces of a split shot: the other enemies in range that are not behind it, nearest to the victim first.</summary>
    public List<Hero> GetHeroesAroundVictim(Hero victim) =>
    [
        .. field.UpHeroGrids
            .Where(grid => GetMarkByGrid(grid) <= GetAttRange() && ColumnsAhead(grid) >= 0)
            .SelectMany(grid => grid.currentlist)
            .Where(unit => unit.teamtype != teamtype && unit != victim)
            .Distinct()
            .OrderBy(unit => victim.GetMarkByGrid(unit.currentgrid))
            .ThenBy(unit => ColumnsAhead(unit.currentgrid)),
    ];

    bool IsInRowOf(Hero other) => currentgrid.yindex == other.currentgrid.yindex;

    void NormalAttack()
    {
        if (currentanim != AttackAnimation) atttimecounting += Time.StepLength;
        if (atttimecounting < attribute.GetFinalAttackcd()) return;
        FaceToTarget();
        Attack();
        atttimecounting = 0;
        if (!continueAttack) continueAttack = Chance(attribute.doubleAttackPer);
        if (!field.IsPlayedOut) StrikeAgainIfDue();
    }

    void Attack()
    {
        if (!field.IsPlayedOut)
        {
            for (int blows = BlowsOf(AttackAnimation); blows > 0; blows--) AttackEvent(isskill: false, isatt: true, "");
        }
        else if (HasHp && skeleton.HasAnimation(AttackAnimation))
        {
            Perform(AttackAnimation);
            skeleton.Speed = Math.Max(SlowestSwing, 1 + (attribute.attspeedPer - attribute.LoseReducespeedPer) / 100);
        }
    }

    void StrikeAgainIfDue()
    {
        if (!continueAttack) return;
        notAddSp = true;
        Attack();
        continueAttack = false;
    }

    /// <summary>An event that is marked neither as a skill's nor as an attack's ends the skill that is under way, if one is.</summary>
    /// <param name="shoot">The bone from which a projectile leaves.</param>
    void AttackEvent(bool isskill, bool isatt, string shoot)
    {
        bool ofSkill = !isatt && (isskill || readytouseskill);
        readytouseskill = ofSkill && isskill;
        if (!ofSkill) NormalHit(shoot);
        else if (field.progress <= RoundProgress.FIGHTING2) UseSkill(shoot, currentskill, starSkill: false);
    }

    /// <summary>A boss that shoots strikes a second enemy as well.</summary>
    void NormalHit(string shoot)
    {
        if (target is not { } victim || !HasHp) return;
        var second = isBoss && GetAttRange() > 1
            ? GetAroundHeroesByRange(0, getSelf: false, needSort: true, blockHero: victim).FirstOrDefault()
            : null;

        bool scatters = attribute.attackReflectCount > 0 || attribute.attackSplitCount > 0;
        if ((field.IsCurrentOrMine() || scatters) && Weapon.Template(NormalWeapon) != null)
        {
            var muzzle = Muzzle(shoot, victim.Position.X > Position.X ? ShotAhead : -ShotAhead);
            field.InitWeapon(NormalWeapon, muzzle).Init(victim, null, this, null, notAddSp: notAddSp);
            if (second != null) field.InitWeapon(NormalWeapon, muzzle).Init(second, null, this, null, notAddSp: notAddSp);
        }
        else
        {
            second?.LoseHp(this, null, attackerNotAddSp: notAddSp);
            if (victim.LoseHp(this, null, attackerNotAddSp: notAddSp) == HitResult.Down) target = null;
        }
        notAddSp = false;
    }

    Vector3 Muzzle(string bone, float ahead) => skeleton.FindBone(bone)?.Position ?? Position + new Vector3(ahead, ShotHeight, 0);
}
