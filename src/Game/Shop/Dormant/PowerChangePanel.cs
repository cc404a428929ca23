namespace Lampshore.Game;

/// <summary>Counts up stamina that has been gained, over everything. No screen opens it.</summary>
public sealed class PowerChangePanel() : ScreenPanel<PowerChangePanel>("Lib", "PowerChangePanel", sortingOrder: 1000, Stacking.Overlay)
{
    const float CountSeconds = .72f, ShownSeconds = 2;

    Sequence? leaving;

    public void Refresh(int value)
    {
        if (value < 1) return;
        Show(true);
        gcom.Transition("num").Play();
        GameManager.RefreshRatingText(gcom.Text("title"), value, CountSeconds, "count", start: 0);
        leaving?.Stop();
        leaving = mono.RunDelayedReal(ShownSeconds, Close);
    }
}
