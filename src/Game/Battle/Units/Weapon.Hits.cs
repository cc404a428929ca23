/*
 * Delivers what a projectile carries and sets off the ones that follow from it. Init plans bounces
 * and splits before the shot lands; Arrive then runs Attack, removes the projectile and bounces if
 * reflectCount is still above zero. Attack picks the hit by the flight's kind and by whether there
 * is a skill. Bounces and pieces pass through Init again, where a set previousReflectTarget stops
 * new planning and checkSplit: false stops further splitting.
 */
using Lampshore.Engine.Effects;

namespace Lampshore.Game;

// What a projectile does when it arrives: the hit, splashes, bounces and the pieces of a split shot.
public partial class Weapon
{
    const int HitEffectOrder = 1000, BounceRange = 3;

    /// <summary>The skill also reaches the target's neighbours. Some projectiles harden them all against further splashes.</summary>
    public static void AoeDamage(Flight flight, Hero attacker, Hero target, SkillInfo skill, bool onlyDamage)
    {
        // The target is hardened before the splash. Its neighbours follow only after it, so this
        // splash does not yet meet the buff that it leaves on them.
        Harden(target);
        var neighbours = target.GetAroundHeroesByRange(1, getSelf: true, blockHero: target);
        attacker.field.SkillAttack(attacker, skill, neighbours, attacker.star, onlyDamage, aoe: true, decImmune: true);
        if (flight is { SplashPercent: >= 0 and < 100, SplashSeconds: > 0 }) neighbours.ForEach(Harden);

        void Harden(Hero unit)
        {
            if (!unit.HasHp) return;
            attacker.field.AddBuf(attacker, BuffType.AOEDAMAGEWEAKEN, flight.SplashPercent, flight.SplashSeconds, Hero.None, null, unit);
        }
    }

    /// <summary>Only what flies straight can bounce. An arrow whose target has fallen stays where it came down.</summary>
    void Arrive()
    {
        // Asked before Attack, whose own hit may fell the target: only an arrow that came too late
        // sticks.
        bool sticks = flight.Kind == FlightKind.Bow && TargetIsDead && field.IsCurrentOrMine();
        Attack();
        Dispose(anim: sticks);
        if (reflectCount > 0 && targetrole != null && !IsArc) Bounce(targetrole);
    }

    void Attack()
    {
        if (flight.Kind == FlightKind.Stone) HitAroundAttacker();
        else if (flight.Kind == FlightKind.BigBall) ResolveWholeSkill();
        else if (skill != null) HitWithSkill(skill);
        else HitWithAttack();

        if (flight.Sound != "" && field == BattleField.current) AudioManager.GetInstance().PlaySound("battle/weapon/" + flight.Sound);
        ShowHit();
        if (skill != null && lineReturnGrids is { Count: > 0 }) truattacker.LineReturnAttack(lineReturnGrids, name, skill);
    }

    void HitWithAttack()
    {
        // Arrive reads reflectCount after the attack, so a miss ends the chain here.
        if (targetrole?.LoseHp(truattacker, null, 0, attackRemainRate, spDivisionCount, notAddSp) == HitResult.Missed) reflectCount = 0;
    }

    void HitWithSkill(SkillInfo skill)
    {
        field.SkillAttack(truattacker, skill, targetrolelist, truattacker.star, onlyDamage, aoe: true, decImmune: true);
        if (aoeDamage && targetrolelist is [var only]) AoeDamage(flight, truattacker, only, skill, onlyDamage);
    }

    void HitAroundAttacker()
    {
        var struck = field.GetRangeTarget(truattacker, 1);
        if (flight.Limit > 0 && struck.Count > flight.Limit) struck = struck[..flight.Limit];
        foreach (var unit in struck) unit.LoseHp(truattacker, skill);
        // Looked for in the shortened list: with a limit of 2, a target that came third was cut
        // off and still gets its own hit below, as does one out of range.
        if (targetrole != null && struck.Contains(targetrole)) return;
        if (skill != null) ResolveWholeSkill();
        else targetrole?.LoseHp(truattacker, null, attackerNotAddSp: notAddSp);
    }

    void ResolveWholeSkill()
    {
        if (skill == null) return;
        field.SkillAttack(truattacker, skill, targetrolelist, truattacker.star, onlyDamage: false, aoe: false, decImmune: true);
    }

    void ShowHit()
    {
        if (flight.Hit != "" && field.IsCurrentOrMirror()) BattleManager.InitFx("skill/" + flight.Hit, Owner.Position, HitEffectOrder);
    }

    /// <summary>A normal attack bounces once more than its gift says, and that many hits share its skill points.</summary>
    void PlanBounces(HeroAttribute gifts)
    {
        var (count, weaken) = skill == null
            ? (gifts.attackReflectCount, gifts.attackReflectWeakenRate)
            : (gifts.skillReflectCount, gifts.skillReflectWeakenRate);
        if (count <= 0 || weaken < 0) return;
        reflectCount = count;
        attackRemainRate = 1;
        // With a remaining share of .8, normal hits keep 1, .8 and .64 in turn. A gift of 2
        // bounces makes both numbers below 3.
        baseReflectWeakenRemainRate = 1 - weaken / 100;
        if (skill == null) spDivisionCount = ++reflectCount;
    }

    void Bounce(Hero struck)
    {
        var around = struck.GetAroundHeroesByRange(BounceRange, getSelf: true, needSort: true, blockHero: previousReflectTarget);
        // When the search finds nobody, the shot goes back to the one hit before; a first shot has
        // no such hero, so its chain ends.
        if ((around.FirstOrDefault() ?? previousReflectTarget) is not { } next) return;

        string own = truattacker.heroinfo.reflectWeapon is { Length: > 0 } given ? given : truattacker.NormalWeapon;
        var bounce = field.InitWeapon(Template(own) != null ? own : name, targetpos);
        // These three must be set before Init: it plans fresh bounces when previousReflectTarget
        // is missing, and on a field that nobody sees it lands, and bounces on, before it returns.
        bounce.reflectCount = reflectCount - 1;
        bounce.baseReflectWeakenRemainRate = baseReflectWeakenRemainRate;
        bounce.previousReflectTarget = struck;
        bounce.Init(next, null, truattacker, skill, baseReflectWeakenRemainRate * attackRemainRate, checkSplit: false, spDivisionCount);
    }

    void Split(HeroAttribute gifts, Hero target)
    {
        if (gifts.attackSplitCount <= 0 || gifts.attackSplitDamagePer <= 0) return;
        var victims = truattacker.GetHeroesAroundVictim(target);
        if (victims.Count == 0) return;

        // With a gift of 3 and two victims there are two pieces, and this shot's own normal hit
        // divides its skill points by 2 as well.
        spDivisionCount = Math.Min(gifts.attackSplitCount, victims.Count);
        foreach (var victim in victims[..spDivisionCount])
        {
            field.InitWeapon(name, Owner.Position)
                .Init(victim, null, truattacker, null, gifts.attackSplitDamagePer / 100, checkSplit: false, spDivisionCount);
        }
    }
}
