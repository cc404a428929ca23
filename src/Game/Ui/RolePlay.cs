using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

/// <summary>A place for a monster, and how far beside it a hero lands.</summary>
public readonly record struct MonsterPosition(float X, float Y, float offsetX)
{
    public Vector2 position => new(X, Y);

    public Vector2 GetOffsetPosition(bool right) => new(right ? X + offsetX : X - offsetX, Y);
}

/// <summary>A little play of actors on a screen: what the loading screen's shows and the training's scenes have in common.</summary>
public abstract class RolePlay
{
    const float JumpSeconds = .5f, JumpHeight = 70;

    protected static readonly Vector2 MiddlePosition = new(995, 465);

    protected readonly Random chance = new();
    protected BaseRole[] roles;

    protected BaseRole Lead => roles[0];

    /// <summary>The children "Role0" and on wait in the wings.</summary>
    protected void TakeStage(UiComponent stage, MonoComponent relay, int actors)
    {
        roles = [.. Enumerable.Range(0, actors).Select(i => new BaseRole(i, stage.Component($"Role{i}")))];
        foreach (var role in roles) role.Hide();
        relay.OnLateUpdate = SortByDepth;
    }

    /// <summary>The lead strikes the next two actors down in turns, each at another of the stands.</summary>
    /// <param name="isLast">Asked at every blow.</param>
    protected IEnumerator Hunt(MonsterPosition[] stands, bool fromBehind, Func<bool> isLast)
    {
        var prey = roles[1];
        var next = roles[2];
        int stand = chance.Next(stands.Length);
        FaceLead(prey, stands[stand].position);
        yield return Wait.RealSeconds(.5f);

        for (bool goesOn = true; goesOn; (prey, next) = (next, prey))
        {
            Lead.FlipX = !prey.FlipX;
            yield return Jump(Lead, stands[stand].GetOffsetPosition(right: prey.FlipX == fromBehind));
            if (fromBehind) Lead.FlipX = prey.FlipX;
            Lead.ChangeAnimation("attack1", loop: false, () => Lead.ChangeAnimation("idle", loop: true));
            yield return Wait.Seconds(Lead.skeletonAnimation.EventsOf("attack1").FirstOrDefault()?.Time ?? 0);

            goesOn = !isLast();
            stand = OtherThan(stand, stands.Length);
            if (goesOn) FaceLead(next, stands[stand].position);
            prey.FlipX ^= fromBehind;
            yield return Play(prey, "dead");
            prey.Hide();
        }
    }

    /// <summary>The lead heals the second actor, whom the third attacks.</summary>
    protected void PlayHealing()
    {
        Lead.skeletonAnimation.Event += (_, _) => roles[1].SetRecoverEffect();
        Lead.ChangeAnimation("attack2", loop: true);
        roles[1].ChangeAnimation("victory", loop: true);
        roles[2].ChangeAnimation("attack2", loop: true);
    }

    protected void FaceLead(BaseRole role, Vector2 place) => role.SetPosition(place, place.X - Lead.gcom.X);

    /// <summary>Waits for one pass.</summary>
    protected static Wait Play(BaseRole role, string animation, bool loop = false)
    {
        role.ChangeAnimation(animation, loop);
        return Wait.Seconds(role.skeletonAnimation.Duration(animation));
    }

    protected static IEnumerator Jump(BaseRole role, Vector2 target)
    {
        role.ChangeToJump();
        role.gcom.TweenXY(target, JumpSeconds).Eased(Ease.Linear).Hopping(new(0, -JumpHeight, 0));
        yield return Wait.RealSeconds(JumpSeconds);
        role.SetPosition(target);
    }

    protected int OtherThan(int taken, int count) => (taken + 1 + chance.Next(count - 1)) % count;

    /// <summary>Who stands lower is in front; at the same height the lower number.</summary>
    void SortByDepth()
    {
        foreach (var role in roles)
            role.gcom.SortingOrder = 1 + roles.Count(other => (other.gcom.Y, -other.index).CompareTo((role.gcom.Y, -role.index)) < 0);
    }
}
