namespace Lampshore.Game;

public sealed class BattleHeroDetialPanel : GPanelBase
{
    public void Refush(Hero hero) => Unbuilt.Reached(this);
}
