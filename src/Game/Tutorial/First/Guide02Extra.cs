using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>Buys the first of three equal cards, and shows that hero once the stall has closed.</summary>
public sealed class Guide02Extra() : ChainLesson<Guide02Extra>(block: 4400, ChainState.Rows)
{
    int bought;

    protected override LessonStep[] Steps =>
    [
        ShowCard(0) with { Before = () => bought = BattleChooseCardPanel.Existing.cardlist[0] },
        new Say(0) { HandOver = HandOver.ToPlayer, Then = () => Buy(0) },
        new Spot(() => AreaOf(OnBoard(bought))) { Delay = Settling, Round = true, AtOnce = true },
        new Say(1) { HandOver = HandOver.ToPlayer },
    ];
}
