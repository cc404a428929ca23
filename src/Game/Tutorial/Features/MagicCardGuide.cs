namespace Lampshore.Game;

/// <summary>The first magic card of an adventure: it takes the only one on offer for the player, and shows where it has gone.</summary>
public sealed class MagicCardGuide() : Lesson<MagicCardGuide>(Lessons.MagicCard, block: 4200)
{
    /// <summary>The value of its slot between its two parts: how to take a card, and what a card does.</summary>
    internal const int PickTaught = 1;

    const float DealingSeconds = .8f;

    protected override int? DoneValue => PickTaught;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => Pick?.MagicCardItems[MagicCardSelectPanel.MiddleSlot].button, grow: 1.1f) { Delay = DealingSeconds },
        new Say(0) { Then = TakeCard },
        new Spot(() => Spot.Over(Road?.magicCardButtons)) { Until = () => Pick == null && Road is not { KeepsKeysOff: true } },
        new Say(1),
    ];

    static MagicCardSelectPanel? Pick => MagicCardSelectPanel.Current;
    static RoundDetailPanel? Road => RoundDetailPanel.Current;

    /// <summary>The card is saved as it is taken, so the lesson must be too: it would else force the next offer on the player.</summary>
    static void TakeCard() => Save.Atomically(() =>
    {
        Lessons.MagicCard.Set(PickTaught);
        MagicCardSelectPanel.Existing.SelectMagicCardItem(MagicCardSelectPanel.MiddleSlot);
    });

    protected override void Finished()
    {
        Road?.PointForward();
    }
}
