using System.Numerics;

namespace Lampshore.Game;

public enum RollMessageStatus { READY, ROLLING }

/// <summary>The marquee: a bar that opens, lets one message pass and closes. It makes room for names at the top.</summary>
public sealed class RollMessagePanel() : ScreenPanel<RollMessagePanel>("Lib", "Rollmessage", UiOrder.Marquee, Stacking.Overlay)
{
    const float PixelsPerSecond = 100, ShortestWay = 800, RestSeconds = 1;

    static readonly Vector2[] places = [new(620, 0), new(656, 184), new(620, 1044)];

    OverlayPlace place;

    public RollMessageStatus status { get; private set; }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        place = new(gcom, places);
        mono.OnUpdate = place.Keep;
    }

    /// <summary>Only while it is <see cref="RollMessageStatus.READY"/>.</summary>
    public void RollMessage(string s)
    {
        Show(true);
        status = RollMessageStatus.ROLLING;
        place.Reset();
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
