using static Lampshore.Game.BattleSights;

namespace Lampshore.Game;

/// <summary>Front and back row: looks at the rival's half, buys a warrior, and looks at the player's.</summary>
public sealed class Guide03() : ChainLesson<Guide03>(block: 300, ChainState.Refreshing)
{
    const int Warriors = 12;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => Half(rivals: true)) { Delay = Settling },
        new Say(0) { HandOver = HandOver.ToScreen, Then = () => BattleChooseCardPanel.GetInstance().Open(Warriors) },
        ShowCard(0),
        new Say(1) { HandOver = HandOver.ToPlayer, Then = () => Buy(0) },
        new Spot(() => Half(rivals: false)) { Delay = Settling },
        new Say(2) { HandOver = HandOver.ToPlayer },
    ];
}
