namespace Lampshore.Game;

/// <summary>A plainer screen for a new level. Dormant: <see cref="CardUpPanel"/> has taken its place.</summary>
public sealed class HeroUpPanel() : Celebration<HeroUpPanel>("heroget", "HeroUpPanel", "SureBtn")
{
    public void Refresh(HeroSave save, Action? closed)
    {
        closeAct = closed;
        Show(true);
        CardItem.On(gcom.Component("Icon")).Refush(save.GetInfo(), noshow: true, cardsave: save);
        OpenOver();
    }
}
