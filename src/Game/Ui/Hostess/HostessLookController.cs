using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>Turns the hostess's head and eyes towards a target: the focus frame, unless she is given another.</summary>
public sealed class HostessLookController : Component
{
    /// <summary>Seconds by which her look lags behind.</summary>
    const float Damping = .15f;

    /// <summary>In her own heights: where her eyes are, and the distance at which she turns as far as she can.</summary>
    const float EyeLevel = .7f, FullTurnAt = .9f;

    /// <summary>How far each bone goes at a full turn. What lies in front goes further, which makes the head look round.</summary>
    static readonly (string Bone, BoneShift Most)[] Sources =
        [("turn", new(3, 2, Turn: 3)), ("fringe", new(3, 1.5f)), ("look", new(7, 5)), ("eyes", new(3.5f, 1.6f))];

    Figure figure;

    /// <summary>She looks at it if it has a <see cref="HostessLookTarget"/>, and else straight ahead.</summary>
    public SceneObject? Target { get; set; }

    /// <summary>Where she looks, at most 1 from straight ahead; y is up.</summary>
    public Vector2 LastPosition { get; private set; }

    protected override void OnStarted()
    {
        figure = Owner.Get<Figure>()!;
        Target ??= UIManager.GetInstance()?.mainchoose.btn;
    }

    protected override void LateUpdate()
    {
        var look = LastPosition = Vector2.Lerp(GoalPosition(), LastPosition, MathF.Exp(-Time.RealDelta / Damping));
        foreach (var (bone, most) in Sources) figure.Shift(bone, new(look.X * most.X, -look.Y * most.Y, look.X * most.Turn));
    }

    Vector2 GoalPosition()
    {
        if (!Target.Exists() || !Target.Visible || Target.Get<HostessLookTarget>() is not { } target) return default;
        var scale = Owner.Scale.AsVector2();
        if (scale.X * scale.Y == 0) return default;
        var way = ((target.Position - Owner.Position).AsVector2() / scale - new Vector2(0, EyeLevel)) / FullTurnAt;
        return way / Math.Max(way.Length(), 1);
    }
}
