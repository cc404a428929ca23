/*
 * Leads the player from the hub button for master tasks into the task panel, lights its list
 * buttons and its first task, and then clicks that task. The second step opens the panel through
 * OpenTasks, and the later steps and Finished look for their targets there.
 */
namespace Lampshore.Game;

/// <summary>Leads from the hub to the master tasks, and claims the first.</summary>
public sealed class MasterTestGuide() : Lesson<MasterTestGuide>(Lessons.Chain, block: 2800)
{
    protected override int? DoneValue => ChainState.ThreeOfAKind;
    protected override int? Feature => MainMenu.Entries.MasterTasks.Lock.id;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => MainMenu.Current?.ButtonOf(MainMenu.Entries.MasterTasks)),
        new Say(0) { HandOver = HandOver.ToScreen, Then = OpenTasks },
        new Spot(() => Spot.Over(TaskGatherPanel.Current?.gcom.List("listbutton").Children.OfType<UiObject>())),
        new Say(1),
        new Spot(() => FirstTask?.gcom, grow: 1.05f),
        new Say(2),
    ];

    /// <summary>
    /// Looked up afresh at each use. It is null while the panel is absent or its list is empty, and
    /// Finished then clicks nothing.
    /// </summary>
    static ActivityTaskItem? FirstTask => TaskGatherPanel.Current?.mastercom?.taskinfoitems.FirstOrDefault();

    protected override void Finished()
    {
        LockedButtonController.GetInstance().RefreshAllButtonLockState();
        MainMenu.Current?.RefreshRedPoint();
        FirstTask?.Onclick();
    }

    static void OpenTasks()
    {
        TaskGatherPanel.GetInstance().Show(true);
        TaskGatherPanel.Existing.toListUi();
    }
}
