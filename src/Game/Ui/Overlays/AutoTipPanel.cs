namespace Lampshore.Game;

/// <summary>Says that the battle is being played for the player, and how to take over again.</summary>
public sealed class AutoTipPanel() : ScreenPanel<AutoTipPanel>("battle", "autotippanel", UiOrder.AutoPlayTip, Stacking.Overlay)
{
    protected override void Closed() => Dispose();
}
