/*
 * Three lessons that each light one button of the hub's main menu and say one line. Each takes its
 * Feature from the lock of the very entry it lights, so the two must go on naming the same entry.
 * What follows is left to Finished: the rune lesson opens its menu, the other two refresh the
 * button locks and then the main menu.
 */
namespace Lampshore.Game;

/// <summary>Leads from the hub into the runes.</summary>
public sealed class RuneMenuGuide() : Lesson<RuneMenuGuide>(Lessons.Commander, block: 2700)
{
    protected override int? Feature => MainMenu.Entries.Runes.Lock.id;

    protected override LessonStep[] Steps =>
        [new Spot(() => MainMenu.Current?.ButtonOf(MainMenu.Entries.Runes)) { Round = true }, new Say(0)];

    /// <summary>
    /// The steps only point at the button, so the way into the runes is taken here.
    /// </summary>
    protected override void Finished() => RuneMenuPanel.GetInstance().Open();
}

/// <summary>Points out the hub's door to the compendium.</summary>
public sealed class DicGuide() : DormantChainLesson<DicGuide>(block: 2600, next: 14)
{
    protected override int? Feature => MainMenu.Entries.Compendium.Lock.id;

    protected override LessonStep[] Steps => [new Spot(() => MainMenu.Current?.ButtonOf(MainMenu.Entries.Compendium)), new Say(0)];

    protected override void Finished()
    {
        LockedButtonController.GetInstance().RefreshAllButtonLockState();
        MainMenu.Current?.Backhandle(changeChooseBtn: true);
    }
}

/// <summary>Points out the hub's door to the activities.</summary>
public sealed class TaskGuide() : DormantChainLesson<TaskGuide>(block: 700, ChainState.Arranging)
{
    protected override int? Feature => MainMenu.Entries.Activities.Lock.id;

    protected override LessonStep[] Steps => [new Spot(() => MainMenu.Current?.ButtonOf(MainMenu.Entries.Activities)), new Say(0)];

    protected override void Finished()
    {
        LockedButtonController.GetInstance().RefreshAllButtonLockState();
        MainMenu.Current?.RefreshRedPoint();
    }
}
