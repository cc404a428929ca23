namespace Lampshore.Game;

/// <summary>Holds up the first magic card that is used up, to show why it goes.</summary>
public sealed class MagicCardDisposeGuide() : Lesson<MagicCardDisposeGuide>(Lessons.MagicCard, block: 6000)
{
    const float OpeningSeconds = .8f;

    protected override bool BelongsToBattle => true;

    protected override LessonStep[] Steps =>
        [new Spot(() => MagicCardDetailPanel.Current?.gcom.Child("magicCard"), grow: 1.1f) { Delay = OpeningSeconds }, new Say(0)];
}
