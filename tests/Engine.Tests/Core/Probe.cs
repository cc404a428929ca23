/*
 * Passes engine callbacks on to delegates that a test sets, and does nothing for those left null.
 */
namespace Lampshore.Tests.Core;

/// <summary>A component that does what a test tells it.</summary>
sealed class Probe : Component
{
    public Action? Started, Fixed, Updated, Late, Destroyed;

    /// <summary>
    /// The object's name "probe" is also the name under which tests take it back from a pool.
    /// </summary>
    public static Probe Make(SceneObject? parent = null) => new SceneObject("probe", parent).Add<Probe>();

    protected override void OnStarted() => Started?.Invoke();
    protected override void FixedUpdate() => Fixed?.Invoke();
    protected override void Update() => Updated?.Invoke();
    protected override void LateUpdate() => Late?.Invoke();
    protected override void OnDestroyed() => Destroyed?.Invoke();
}
