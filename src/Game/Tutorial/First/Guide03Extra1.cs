using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>Has the player buy three equal cards once more.</summary>
public sealed class Guide03Extra1() : ChainLesson<Guide03Extra1>(block: 5700, ChainState.Formations)
{
    protected override LessonStep[] Steps =>
    [
        new Spot(() => Cards(3)),
        new Say(0),
        BuyCard(0), BuyCard(1), BuyCard(2) with { HandOver = HandOver.ToPlayer },
    ];
}
