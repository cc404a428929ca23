namespace Lampshore.Game;

/// <summary>
/// Links a plain object (a screen, a manager, a lesson) to the frame: it sits on a scene object and calls the actions that its owner
/// has set. All that it runs, sequences and delayed actions included, ends with that object.
/// </summary>
public partial class MonoComponent : Component
{
    public Action? OnUpdate, OnFixedUpdate, OnLateUpdate, OnDestroyAct;

    /// <summary>Runs in a frame in which a key went down, before <see cref="OnUpdate"/>; see <see cref="Input.PressedKeys"/>.</summary>
    public Action? OnGUIAct;

    /// <summary>Runs the action once after so many seconds of game time, at the earliest in the next frame.</summary>
    public Sequence RunDelayed(float time, Action method) => After(Wait.Seconds(time), method);

    /// <summary>Counts real seconds, which go on while the game is paused.</summary>
    public Sequence RunDelayedReal(float time, Action method) => After(Wait.RealSeconds(time), method);

    protected override void Update()
    {
        if (Input.AnyKeyPressed) Guard.Run(OnGUIAct);
        if (IsRunning) Guard.Run(OnUpdate);
    }

    protected override void FixedUpdate() => Guard.Run(OnFixedUpdate);

    protected override void LateUpdate() => Guard.Run(OnLateUpdate);

    protected override void OnDestroyed() => Guard.Run(OnDestroyAct);
}
