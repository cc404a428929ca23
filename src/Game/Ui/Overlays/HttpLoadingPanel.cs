using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>Covers the screen while a web request is under way. Keys rest; the game's time goes on.</summary>
public sealed class HttpLoadingPanel() : ScreenPanel<HttpLoadingPanel>("Lib", "HttpLoadingPanel", stacking: Stacking.Overlay)
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        StartRunner(component, scale: 100);
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (show) gcom.BringToFront();
        UIControlG.CanResponseKeyControlUITV = !show;
    }

    /// <summary>The little runner that both waiting overlays show.</summary>
    internal static void StartRunner(UiComponent overlay, float scale)
    {
        var runner = GameManager.InitSkeletonAnimation("monster/dog/guaiS8a", null, "run");
        runner.Clock = FigureClock.Real;
        overlay.Graph("fly").Host(runner.Owner, scale);
    }
}
