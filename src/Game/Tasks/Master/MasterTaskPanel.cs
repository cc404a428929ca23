/*
 * Lists the master tasks of one stage as rows, with a row of stage buttons above, and hands out
 * their rewards. FollowStage compares the save's stage with currentstage, then either redraws the
 * rows or moves the page on. It runs at construction and again as the table's onPanelBack.
 * Choosing a stage button leads to ShowTasks, which builds the rows anew. Claim goes through the
 * reward popup, redraws rows, stage counts and hub badges, and leaves the next focus to
 * SeekReward.
 */
namespace Lampshore.Game;

/// <summary>The task hub's page of the master tasks. Each of their three stages opens when the one before is all claimed.</summary>
public sealed class MasterTaskPanel : TaskPage
{
    const int Stages = 3, FirstCommander = 1;
    const string StageIsShut = "下一阶段未解锁";
    const float CommanderScale = 80;

    readonly TaskGatherPanel screen;
    readonly Tabs stageButtons;
    /// <summary>
    /// Counts from 1, while button indices count from 0: at 2 the buttons 0 and 1 are open and 2 is
    /// shut. It is 0 until the first FollowStage, so that call takes the long path and sets up
    /// buttons and commander.
    /// </summary>
    int currentstage;

    public MasterTaskPanel(TaskGatherPanel screen, UiComponent component) : base(component)
    {
        this.screen = screen;
        List<UiComponent> buttons = [.. Enumerable.Range(1, Stages).Select(stage => gcom.Button($"btn{stage}"))];
        stageButtons = new Tabs(buttons, lit: "c3", _ => ShowTasks(row: 0))
            .Bind(followsFocus: true, again: control.Focus, whyShut: index => index >= currentstage ? StageIsShut : null);
        AddTopArea("list").rightAction = StepRight;
        control.onPanelBack = FollowStage;
        FollowStage();
    }

    /// <summary>The rows, from the top.</summary>
    public List<ActivityTaskItem> taskinfoitems { get; } = [];

    /// <summary>A finished stage stays in view until the player has seen its last reward.</summary>
    void FollowStage()
    {
        if (currentstage == Save.CurrentLockStage())
        {
            ShowTasks(control.nowY, control.nowX);
            return;
        }
        currentstage = Save.CurrentLockStage();
        ShowStages();
        StandCommander();
        // Shut stages get no place in the focus row, so StepRight has to explain them.
        topControl.Fill(Stages, stageButtons.Buttons.Take(currentstage), startX: currentstage - 1);
        stageButtons.Choose(currentstage - 1);
    }

    void ShowStages()
    {
        foreach (var (index, button) in stageButtons.Buttons.Index())
        {
            var tasks = TaskLine.Master(index + 1);
            int claimed = tasks.Count(task => task.IsClaimed);
            bool locked = index >= currentstage;
            button.Controller("c1").Page = locked ? "locked" : claimed < tasks.Count ? "current" : "done";
            button.Progress("progress").Value = TaskGoal.Percent(claimed, tasks.Count);
            button.Text("progress.t").Text = TaskGoal.Fraction(claimed, tasks.Count);
        }
    }

    void StandCommander()
    {
        // The figure may stand on an earlier stage's button, so all buttons are emptied before a
        // new one is hosted.
        foreach (var button in stageButtons.Buttons) button.Graph("chess").Release()?.Destroy();
        var commander = GameManager.InitChessPlayer(FirstCommander);
        stageButtons.Buttons[currentstage - 1].Graph("chess").Host(commander.Owner, CommanderScale);
    }

    void ShowTasks(int row, int column = ButtonColumn)
    {
        // ShowRow appends to this list, so without the clearing it would keep items of rows no
        // longer shown.
        taskinfoitems.Clear();
        control.FillRows(ShowRows(TaskLine.Master(stageButtons.Index + 1), ShowRow), column, row);
        list.ScrollTo(control.nowY);
    }

    List<UiObject> ShowRow(UiComponent row, TaskLine task)
    {
        var item = new ActivityTaskItem(row, task, () => Claim(task));
        taskinfoitems.Add(item);
        return item.tvbtns;
    }

    void Claim(TaskLine task)
    {
        // A task without a save entry is turned away here too, as null does not match the pattern.
        if (Save.GetTaskStateByID(task.Id) is not { state: 0 }) return;
        control.Focus(); // so that it is this table which hears of the rewards' closing
        RewardPubPanel.Claim(task.Rewards, _ => Save.SetMasterTaskGetState(task.Id, 1), then: SeekReward);
        ShowTasks(control.nowY);
        ShowStages();
        screen.RefreshBadges();
    }

    void SeekReward()
    {
        if (SeekNextClaim(TaskLine.Master(stageButtons.Index + 1))) return;
        topControl.Focus();
    }

    void StepRight()
    {
        // This is the index of the next button, while ChangeChooseBtn counts from 1. With
        // currentstage 2, the first button gives 1 and moves to button 2; the second gives 2 and
        // brings the notice.
        int stage = topControl.nowX + 1;
        if (stage < currentstage) topControl.ChangeChooseBtn(stage + 1, 1, enterKey.Right);
        else if (stage < Stages) Ui.Notice(StageIsShut);
    }
}
