namespace Lampshore.Game;

public enum RollMessageStatus { READY, ROLLING }

/// <summary>The marquee: a bar near the top that opens, lets one message pass and closes.</summary>
public sealed class RollMessagePanel() : ScreenPanel<RollMessagePanel>("Lib", "Rollmessage", UiOrder.Marquee, Stacking.Overlay)
{
    const float PixelsPerSecond = 100, ShortestWay = 800, RestSeconds = 1;

    public RollMessageStatus status { get; private set; }

    /// <summary>Only while it is <see cref="RollMessageStatus.READY"/>.</summary>
    public void RollMessage(string s)
    {
        Show(true);
        status = RollMessageStatus.ROLLING;
        var line = gcom.Text("n4.title");
        var opening = gcom.Transition("startroll");
        line.Text = s;
        line.X = 0;

        opening.Play(() => line.TweenX(-line.Width, Math.Max(line.Width, ShortestWay) / PixelsPerSecond)
            .Eased(Ease.Linear).Delayed(RestSeconds)
            .OnComplete(() => opening.PlayReverse(Close)));
    }

    protected override void Closed() => status = RollMessageStatus.READY;
}
