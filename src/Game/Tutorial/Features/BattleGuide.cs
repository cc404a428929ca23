namespace Lampshore.Game;

/// <summary>The last of the first lessons: it leads from the hub into the ranked lobby.</summary>
public sealed class BattleGuide() : Lesson<BattleGuide>(Lessons.Chain, block: 2400)
{
    protected override int? DoneValue => ChainState.Done;
    protected override int? Feature => MainMenu.Entries.Ranked.Lock.id;

    protected override LessonStep[] Steps => [new Spot(() => MainMenu.Current?.ButtonOf(MainMenu.Entries.Ranked)), new Say(0)];

    protected override void Finished()
    {
        BattleReadyPanel.GetInstance().Show(true);
        LockedButtonController.GetInstance().RefreshAllButtonLockState();
    }
}
