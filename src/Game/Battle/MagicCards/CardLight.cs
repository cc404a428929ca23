using System.Numerics;

namespace Lampshore.Game;

/// <summary>The light in whose shape a magic card travels over a screen. All points are those of the UI root.</summary>
public static class CardLight
{
    const float Hop = 33, HopSeconds = .2f, FlightSeconds = .6f, BounceScale = 1.25f, BounceSeconds = .25f, Zoom = 100;

    public static UiGraph Show(UiComponent screen, Vector2 at, Quality quality)
    {
        var light = screen.AddChild(new UiGraph());
        light.XY = screen.FromRoot(at);
        light.Sparkle($"equipplasma0{(int)quality}", Zoom);
        return light;
    }

    /// <summary>It hops, flies in a curve and is gone. When the screen goes first, it never arrives.</summary>
    public static void Fly(UiComponent screen, Vector2 from, Vector2 to, Quality quality, Action? arrived)
    {
        var light = Show(screen, from, quality);
        var target = screen.FromRoot(to);
        light.TweenY(light.Y - Hop, HopSeconds).Eased(Ease.QuadOut).OnComplete(() =>
        {
            light.TweenX(target.X, FlightSeconds).Eased(Ease.SineOut);
            light.TweenY(target.Y, FlightSeconds).Eased(Ease.SineIn).OnComplete(() =>
            {
                light.Destroy();
                arrived?.Invoke();
            });
        });
    }

    /// <summary>What a button does when a light has reached it.</summary>
    public static void Bounce(UiObject button, Action? done)
    {
        var rest = button.ScaleXY;
        button.TweenScale(rest * BounceScale, BounceSeconds).Eased(Ease.Linear)
            .OnComplete(() => button.TweenScale(rest, BounceSeconds).Eased(Ease.Linear).OnComplete(done));
    }
}
