namespace Lampshore.Game;

/// <summary>One line of text that crosses a strip above all screens, once. Its owner disposes it.</summary>
public sealed class MarqueeTip
{
    const float PauseSeconds = 1.5f, TextPixelsPerSecond = 80;

    readonly UiComponent marqueeTip, marqueeTipText;
    readonly UiText marqueeTipTitleText;
    Tween? marqueeTween;
    Sequence? pause;

    public MarqueeTip(UiComponent parentPanel)
    {
        this.parentPanel = parentPanel;
        marqueeTip = UiRoot.Open("Lib", "MarqueeTipLabel", UiOrder.Toast);
        marqueeTip.Visible = false;
        marqueeTip.XY = new(380, 250);
        marqueeTipText = marqueeTip.Component("marqueeTipText");
        marqueeTipTitleText = marqueeTipText.Text("title");
    }

    public UiComponent parentPanel { get; }

    /// <summary>Replaces a run that is under way, whose action then never runs.</summary>
    public void Show(string message, bool leftToRight, Action? onComplete)
    {
        StopMarquee();
        var line = marqueeTipTitleText;
        line.Text = message;
        var (start, end) = leftToRight ? (-line.Width, marqueeTipText.Width) : (marqueeTipText.Width, -line.Width);
        line.X = start;
        marqueeTip.Visible = true;
        pause = marqueeTip.GetOrAdd<MonoComponent>().After(Wait.RealSeconds(PauseSeconds), () =>
            marqueeTween = line.TweenX(end, line.Width / TextPixelsPerSecond).Eased(Ease.Linear).OnComplete(Passed));

        void Passed()
        {
            marqueeTip.Visible = false;
            onComplete?.Invoke();
        }
    }

    public bool IsRunning() => marqueeTip.Exists() && marqueeTip.Visible;

    /// <summary>A moving line jumps to its end, without the action. The strip stays.</summary>
    public void StopMarquee()
    {
        pause?.Stop();
        marqueeTween?.OnComplete(null).Kill(complete: true);
    }

    public void Dispose()
    {
        StopMarquee();
        marqueeTip.Destroy();
    }
}
