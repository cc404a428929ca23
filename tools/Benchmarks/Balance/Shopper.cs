using Lampshore.Game;

namespace Lampshore.Benchmarks;

/// <summary>Summons by hand in the adventure, a card at a time.</summary>
/// <param name="thinks">
/// On, the dearest heroes fill the board, and what is left goes into copies of them. Off, the first cards that come fill it.
/// </param>
sealed class Shopper(HeadlessHost host, bool thinks) : AutoPlaySimulator(host)
{
    const int FramesPerCard = 20;

    static BattleField Mine => BattleManager.Mine;

    public override void Step()
    {
        base.Step();
        if (!IsOfferOpen || Time.Frame % FramesPerCard != 0) return;

        Mine.AutoRefreshLList(Slots);
        var cards = Mine.list.FindAll(card => card.heroinfo.cost <= Mine.coin);
        var choice = Mine.BoardHasRoom ? thinks ? cards.MaxBy(card => card.heroinfo.cost) : cards.FirstOrDefault()
            : thinks ? cards.Find(card => Mine.myherolist.Exists(hero => hero.heroinfo.id == card.heroinfo.id))
            : null;
        if (choice != null) AutoBuy(choice.heroinfo);
        else AutoFinish();
    }

    protected override void Shop() { }
}
