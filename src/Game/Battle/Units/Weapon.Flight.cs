/*
 * Moves a projectile in fixed steps towards targetpos. TakeOff, called by Init once the aim is
 * set, records the start and the first facing; FixedUpdate then adds up dTime and hands each step
 * to the one method for the flight's kind. Arcs and homing shots end in Arrive, timed ones call
 * Attack themselves, and those that only cross the board just leave.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Lampshore.Engine.Effects;

namespace Lampshore.Game;

// How a projectile gets to its target.
public partial class Weapon
{
    /// <summary>An arc's top lies a quarter of this, times its seconds, above the straight line.</summary>
    const float BowLift = 4, StoneLift = 5;

    /// <summary>How near counts as there.</summary>
    const float ArcReach = .1f, LineReach = .2f, SideReach = .5f;

    /// <summary>
    /// SideSpeed is a distance per fixed step, not per second. TurnsPerSecond times the step length
    /// is the share of the remaining angle that an arrow turns: with steps of .02 that would be a
    /// fifth.
    /// </summary>
    const float SunkBelowTarget = .2f, SideSpeed = .15f, TurnsPerSecond = 10, LingerAfterTimedHit = 2, LingerBeforeFading = .5f;

    Vector3 posStart;
    float dTime;

    bool IsArc => flight.Kind is FlightKind.Bow or FlightKind.Stone;
    bool IsTimed => flight.Kind is FlightKind.Time or FlightKind.TimeShoot;

    [MemberNotNullWhen(false, nameof(targetrole))]
    bool TargetIsDead => targetrole == null || targetrole.HasDead(true, true);

    protected override void FixedUpdate()
    {
        // Life is compared with the one noted in Init, so a shot from an earlier life of the
        // attacker is dropped without a hit.
        if (!truattacker.Exists() || truattacker.Life != attackerLife)
        {
            Dispose();
            return;
        }
        if (TimeScale.IsPaused) return;

        dTime += Time.StepLength;
        if (flight.Spin != 0) Owner.LocalRotation *= SceneObject.Euler(0, 0, flight.Spin * Time.StepLength);
        if (IsArc) FlyArc();
        else if (IsTimed) CountDown();
        else if (flight.Kind == FlightKind.Straight) FlySideways();
        else FlyStraight();
    }

    void TakeOff()
    {
        posStart = Owner.Position;
        Owner.LocalScale *= new Vector3(targetpos.X > posStart.X ? 1 : -1, 1, 1);

        // An arrow's direction is known only after its first step.
        if (IsArc) Owner.Visible = flight.Spin != 0;
        else if (!IsTimed) Owner.LocalRotation = Effect.Heading(targetpos - posStart);
    }

    void FlyArc()
    {
        if (!TargetIsDead) targetpos = targetrole.heroBone.GetCenterPosition();
        float share = dTime / flight.Time, lift = flight.Kind == FlightKind.Stone ? StoneLift : BowLift;
        // The lift is zero at both ends and highest halfway: a Bow flight of 1 second is 4 * .5 *
        // (1 - .5) = 1 above the line there.
        var place = Vector3.Lerp(posStart, targetpos, Math.Min(share, 1)) + lift * dTime * (1 - share) * Vector3.UnitY;
        var way = place - Owner.Position;
        Owner.Position = place;
        if (flight.Spin == 0) PointAlong(way);

        bool sunk = way.Y <= 0 && place.Y < targetpos.Y - SunkBelowTarget;
        if (IsWithin(ArcReach) || sunk || dTime >= flight.Time) Arrive();
    }

    /// <summary>
    /// An arrow that is still hidden takes its heading at once, since it has none to turn from.
    /// </summary>
    void PointAlong(Vector3 way)
    {
        var heading = Effect.Heading(way);
        Owner.LocalRotation = Owner.Visible ? Quaternion.Slerp(Owner.LocalRotation, heading, TurnsPerSecond * Time.StepLength) : heading;
        Owner.Visible = true;
    }

    void FlyStraight()
    {
        if (targetrole.Exists()) targetpos = targetrole.heroBone.GetCenterPosition();
        Approach(flight.Speed);
        if (IsWithin(LineReach)) Arrive();
    }

    void FlySideways()
    {
        Approach(SideSpeed);
        if (IsWithin(SideReach)) Dispose();
    }

    void CountDown()
    {
        if (flight.Kind == FlightKind.Time && targetrole.Exists()) Owner.Position = targetrole.Position;
        if (dTime < flight.Time) return;
        // Switched off first, so that no further step can hit again during the wait.
        Enabled = false;
        Attack();
        After(Wait.Seconds(LingerAfterTimedHit), () => Dispose());
    }

    /// <summary>Never beyond the target, or a quick shot would swing around it for ever.</summary>
    void Approach(float distance)
    {
        // A way of zero length also takes the first branch, which keeps Normalize from yielding
        // NaN.
        var way = targetpos - Owner.Position;
        Owner.Position = way.Length() <= distance ? targetpos : Owner.Position + Vector3.Normalize(way) * distance;
    }

    /// <summary>
    /// Depth is left out: only X and Y are compared.
    /// </summary>
    bool IsWithin(float reach) => (targetpos - Owner.Position).AsVector2().Length() <= reach;

    IEnumerator Fade()
    {
        yield return Wait.RealSeconds(LingerBeforeFading);
        for (float alpha = 1; alpha > 0; alpha -= Time.StepLength)
        {
            look.Color = look.Color.WithAlpha((byte)(alpha * byte.MaxValue));
            yield return Wait.FixedStep;
        }
        Owner.Destroy();
    }
}
