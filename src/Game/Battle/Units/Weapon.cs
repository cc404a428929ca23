using System.Numerics;
using Lampshore.Engine.Effects;

namespace Lampshore.Game;

/// <summary>
/// A projectile: it flies in fixed steps in the way that its effect's <see cref="Flight"/> says, delivers a normal hit or a skill, and
/// removes itself. Its maker calls one of the <c>Init</c> methods at once. Pieces of a split shot and bounces are projectiles of their own.
/// On a field that nobody sees it arrives the moment it is set off.
/// </summary>
public sealed partial class Weapon : Component
{
    const string Folder = "weapon/";

    /// <summary>A leg of a skill that runs along a row falls onto its cell from this height.</summary>
    const float FallHeight = 3;

    /// <summary>How far from the middle of its field a shot that only crosses the board ends.</summary>
    const float BoardSide = 7;

    readonly Effect look;
    readonly Flight flight;
    readonly string name;

    BattleField field;
    Hero truattacker;
    int attackerLife;

    /// <summary>None for a normal attack.</summary>
    SkillInfo? skill;

    Hero? targetrole;
    List<Hero> targetrolelist = [];
    Vector3 targetpos;

    /// <summary>The share of its damage that a normal hit keeps.</summary>
    float attackRemainRate;

    /// <summary>So many hits share the skill points of one attack.</summary>
    int spDivisionCount;

    bool notAddSp, aoeDamage;

    /// <summary>Bounces still to come, the share that each keeps of the hit before it, and whom the last one hit.</summary>
    int reflectCount;
    float baseReflectWeakenRemainRate;
    Hero? previousReflectTarget;

    /// <summary>The cells that a skill along a row has yet to visit.</summary>
    Queue<Grid>? lineReturnGrids;

    Weapon(string name, Effect look, Flight flight)
    {
        this.name = name;
        this.look = look;
        this.flight = flight;
    }

    /// <summary>Its skill only deals damage, as on the later hits of one cast. The maker sets it after <c>Init</c>.</summary>
    public bool onlyDamage { get; set; }

    /// <summary>How the projectile of that name flies; none for "0" and for a name that nothing answers to.</summary>
    public static Flight? Template(string name) => name == Hero.None ? null : EffectLibrary.Shared.Find(Folder + name)?.Recipe.Flight;

    /// <summary>A new projectile at that place; none when there is no such <see cref="Template"/>.</summary>
    public static Weapon? Create(string name, Vector3 position = default)
    {
        if (Template(name) is not { } flight || Effect.Create(Folder + name) is not { } look) return null;
        look.DestroysItself = false;
        look.Owner.Position = position;
        return look.Owner.Add(new Weapon(name, look, flight));
    }

    /// <param name="targetlist">All that a skill reaches, where that is not just the target.</param>
    /// <param name="checkSplit">A normal attack may fall into pieces, if the attacker has that gift.</param>
    public void Init(
        Hero? target, List<Hero>? targetlist, Hero attacker, SkillInfo? s,
        float attackRemainRate = 1, bool checkSplit = true, int spDivisionCount = 1, bool notAddSp = false)
    {
        truattacker = attacker;
        attackerLife = attacker.Life;
        field = attacker.field;
        skill = s;
        targetrole = target;
        this.attackRemainRate = attackRemainRate;
        this.spDivisionCount = spDivisionCount;
        this.notAddSp = notAddSp;
        aoeDamage = flight.Splashes || attacker.attribute.aoeDamage;
        targetrolelist = targetlist != null ? [.. targetlist] : target != null ? [target] : [];
        if (lineReturnGrids == null) targetpos = ChooseAim();
        look.SortingOrder = (target ?? attacker).skeleton.SortingOrder + 1;
        TakeOff();

        if (previousReflectTarget == null) PlanBounces(attacker.attribute);
        if (s == null && checkSplit && target != null) Split(attacker.attribute, target);
        if (!field.IsCurrentOrMine()) Arrive();
    }

    /// <summary>One leg of a skill that runs along a row; when it has landed, the attacker goes on with the cells that are left.</summary>
    public void Init(Hero attacker, List<Hero> targetHeroes, SkillInfo s, Queue<Grid> lineReturnGrids, Vector3 currentGridPosition)
    {
        this.lineReturnGrids = lineReturnGrids;
        targetpos = currentGridPosition;
        Owner.Position = currentGridPosition + FallHeight * Vector3.UnitY;
        Init(target: null, targetHeroes, attacker, s);
    }

    /// <param name="anim">It stays for a moment and fades, like an arrow in the ground.</param>
    public void Dispose(bool anim = false)
    {
        Enabled = false;
        field?.weaponlist.Remove(this);
        if (anim) StartSequence(Fade());
        else Owner.Destroy();
    }

    Vector3 ChooseAim()
    {
        if (targetrole != null) return targetrole.heroBone.GetCenterPosition();
        if (flight.Kind != FlightKind.Straight && targetrolelist.Count > 0)
            return targetrolelist.Aggregate(Vector3.Zero, (sum, unit) => sum + unit.heroBone.GetCenterPosition()) / targetrolelist.Count;
        return new(field.Owner.Position.X + (truattacker.IsFaceToRight() ? BoardSide : -BoardSide), Owner.Position.Y, 0);
    }
}
