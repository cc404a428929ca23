using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>Refreshing the offer. Its moment, the second stage with the third one's state, does not come in an ordinary game.</summary>
public sealed class CallGuide() : ChainLesson<CallGuide>(block: 4100, ChainState.Deploying)
{
    const int BestCheapCards = 5;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => Cards(3)) { Delay = Settling },
        new Say(0),
        new Spot(() => Stall?.callbtn),
        new Say(1) { Then = () => BattleChooseCardPanel.Existing.RefreshTo(BestCheapCards) },
        new Spot(() => Cards(3)) { Delay = Settling },
        new Say(2),
    ];
}
