namespace Lampshore.Game;

/// <summary>On the line of master tasks: its button, with which it claims the first.</summary>
public sealed class MasterGuide() : DormantChainLesson<MasterGuide>(block: 3200, ChainState.Refreshing)
{
    protected override LessonStep[] Steps => [new Spot(() => TaskTestPanel.Current?.taskbtn), new Say(0)];

    protected override void Finished()
    {
        if (TaskTestPanel.Current is not { } tasks) return;
        Ui.fingerChoose.Show(tasks.taskbtn);
        tasks.ClaimFirstTask();
    }
}
