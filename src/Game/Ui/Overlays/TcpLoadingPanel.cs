namespace Lampshore.Game;

/// <summary>
/// Covers the screen while the game server owes an answer. Keys rest and the game stands still at once, but the picture fades in only
/// when the wait gets long: every change of the save is such a wait.
/// </summary>
public sealed class TcpLoadingPanel() : ScreenPanel<TcpLoadingPanel>("Lib", "HttpLoadingPanel", UiOrder.ServerWait, Stacking.Overlay)
{
    const string PauseReason = "server";
    const float TimeOutSeconds = 5;

    double openTime;

    /// <summary>Requests that follow each other in one frame are one wait to the eye.</summary>
    double waitingSince;
    int hiddenInFrame = -1;

    static TcpLoadingPanel() => Runtime.Stopped += () => TimedOut = null;

    /// <summary>The answer has not come, and the screen is free again.</summary>
    public static Action? TimedOut { get; set; }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        GetController("c1").Page = "server";
        HttpLoadingPanel.StartRunner(component, scale: 70);
        mono.OnUpdate = GoOn;
        mono.OnDestroyAct = () => TimeScale.Resume(PauseReason);
    }

    public override void Show(bool show)
    {
        if (!show && IsShow()) hiddenInFrame = Time.Frame;
        base.Show(show);
        if (!show)
        {
            TimeScale.Resume(PauseReason);
            return;
        }
        openTime = Time.Real;
        if (hiddenInFrame != Time.Frame) waitingSince = openTime;
        TimeScale.Pause(PauseReason);
        GoOn();
    }

    void GoOn()
    {
        if (!IsShow()) return;
        gcom.Alpha = HttpLoadingPanel.AlphaAfterWait(waitingSince);
        if (Time.Real - openTime < TimeOutSeconds) return;
        Close();
        Guard.Run(TimedOut);
    }
}
