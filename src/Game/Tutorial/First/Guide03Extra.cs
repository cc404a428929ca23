using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>Refreshes the offer, and has the player buy the three equal cards that it brings.</summary>
public sealed class Guide03Extra() : ChainLesson<Guide03Extra>(block: 5600, ChainState.SecondMerge)
{
    const int ThreeEqualCards = 3;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => Stall?.callbtn),
        new Say(0) { Then = () => BattleChooseCardPanel.Existing.RefreshTo(ThreeEqualCards) },
        new Spot(() => Cards(3)),
        new Say(1),
        BuyCard(0), BuyCard(1), BuyCard(2),
        new Spot(() => AreaOf(OnBoard(ScriptedOffer.SummonedHero))) { Delay = 2 * Landing, Round = true, AtOnce = true },
        new Say(2) { HandOver = HandOver.ToPlayer },
    ];
}
