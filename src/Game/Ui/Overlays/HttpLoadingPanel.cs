using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>Covers the screen while a web request is under way. Keys rest at once; the game's time goes on.</summary>
public sealed class HttpLoadingPanel() : ScreenPanel<HttpLoadingPanel>("Lib", "HttpLoadingPanel", stacking: Stacking.Overlay)
{
    const string Waiting = "web request";
    const float UnseenSeconds = .3f, FadeSeconds = .2f;

    double waitingSince;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        StartRunner(component, scale: 100);
        mono.OnUpdate = Darken;
        mono.OnDestroyAct = () => UIControlG.ReleaseKeys(Waiting); // also when it is swept away with all screens
    }

    public override void Show(bool show)
    {
        if (!IsShow()) waitingSince = Time.Real;
        base.Show(show);
        if (show) gcom.BringToFront();
        Darken();
        if (show) UIControlG.HoldKeys(Waiting);
        else UIControlG.ReleaseKeys(Waiting);
    }

    /// <summary>Both waiting overlays fade in only when a wait gets long: most are over before the eye has seen anything.</summary>
    internal static float AlphaAfterWait(double since) => Math.Clamp((float)(Time.Real - since - UnseenSeconds) / FadeSeconds, 0, 1);

    /// <summary>The little runner that both waiting overlays show.</summary>
    internal static void StartRunner(UiComponent overlay, float scale)
    {
        var runner = GameManager.InitSkeletonAnimation("monster/dog/guaiS8a", null, "run");
        runner.Clock = FigureClock.Real;
        overlay.Graph("fly").Host(runner.Owner, scale);
    }

    void Darken()
    {
        if (IsShow()) gcom.Alpha = AlphaAfterWait(waitingSince);
    }
}
