namespace Lampshore.Game;

/// <summary>Covers the screen while the game server owes an answer. Keys rest and the game stands still.</summary>
public sealed class TcpLoadingPanel() : ScreenPanel<TcpLoadingPanel>("Lib", "HttpLoadingPanel", UiOrder.ServerWait, Stacking.Overlay)
{
    const string PauseReason = "server";
    const float TimeOutSeconds = 5;

    double openTime;

    /// <summary>No answer came in time, and the overlay has gone.</summary>
    public event Action TimedOut;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        GetController("c1").Page = "server";
        HttpLoadingPanel.StartRunner(component, scale: 70);
        mono.OnUpdate = CheckTimeOut;
        mono.OnDestroyAct = () => TimeScale.Resume(PauseReason);
    }

    public override void Show(bool show)
    {
        base.Show(show);
        openTime = Time.Real;
        if (show) TimeScale.Pause(PauseReason);
        else TimeScale.Resume(PauseReason);
    }

    void CheckTimeOut()
    {
        if (!IsShow() || Time.Real - openTime < TimeOutSeconds) return;
        Close();
        Guard.Run(TimedOut);
    }
}
