/*
 * Lays the master tasks out as a row of entries with one detail view and one action button.
 * Focusing an entry runs RefreshDetail, which stores the task in shown; the button's
 * TaskButtonSkip then acts on shown according to StandingOf. Claiming writes to the save and runs
 * Refresh, which redraws the entries and moves to the task that is current by then. Entries, focus
 * columns and Data.tasklist share one index, so task IDs must run without gaps from FirstTask.
 */
namespace Lampshore.Game;

/// <summary>The master tasks in one line, to be done in turn. No screen leads here; players get the task hub's stages.</summary>
public sealed class TaskTestPanel() : ScreenPanel<TaskTestPanel>("task", "TaskPanel")
{
    const int FirstTask = 1, EntriesAtAnEnd = 2;
    const float EntryChestZoom = 70, ChestZoom = 110;

    public UiComponent taskbtn;

    UiList ListBottom;
    TaskInfo shown;

    /// <summary>The slot of the chest row, from 1, that has received a chest here.</summary>
    int getBoxIndex;

    /// <summary>The pages of "c1", of the screen and of its entries.</summary>
    enum Standing { Locked, Running, Claimable, Claimed }

    static TaskInfo CurrentTask => Data.tasklist.Known(Save.GetCurrentTask());

    public override void Init(UiComponent component)
    {
        base.Init(component);
        WaitsForLevelUp = true;
        SetUIAttribute(fullUI: true, canbeHiden: true);
        taskbtn = Bind("n13", TaskButtonSkip);
        gcom.Graph("npcGraph").Host(GameManager.InitNpcSkeletonAnimation().Owner, 100);
        ListBottom = gcom.List("n14.ListBottom");
        // Set before BindEntry, which looks its entry up in the list by index.
        ListBottom.ItemCount = Data.tasklist.Count;

        List<UiObject> entries = [.. Data.tasklist.Select(BindEntry)];
        // Two rows with a column for each task: the upper repeats the one action button, the lower
        // holds the entries. So the button can be reached from any entry, and Focus picks row 0 or
        // 1.
        SetFocusGrid(entries.Count, [.. entries.Select(_ => taskbtn), .. entries]).backBtn = Bind("CloseBtn", Close);
        Refresh(focusAction: StandingOf(CurrentTask) == Standing.Claimable);
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (show) MasterTestGuide.Resume();
    }

    /// <summary>For a lesson; false when that task is not to be claimed.</summary>
    public bool ClaimFirstTask()
    {
        // Also sets shown, on which TaskButtonSkip below acts.
        Focus(Data.tasklist[0], onAction: true);
        if (StandingOf(shown) != Standing.Claimable) return false;
        TaskButtonSkip();
        return true;
    }

    public void ToShop() => TaskSkip(TaskType.MasterBuy, []);

    public void ToRank() => TaskSkip(TaskType.MatchFight, []);

    protected override void Hidden()
    {
        Ui.fingerChoose.Hide();
        // Above 0 only if a chest was claimed here and no TaskSkip followed, which sets it back to
        // 0.
        if (getBoxIndex > 0) MainMenu.Current?.ReturnToChest(getBoxIndex);
        base.Hidden();
    }

    /// <summary>
    /// Only the current task is looked up; the others follow from their IDs. With task 4 current, 3
    /// is claimed and 5 is locked. The last task can be current and claimed at once, which is how
    /// Refresh sees that the line is finished.
    /// </summary>
    static Standing StandingOf(TaskInfo task)
    {
        if (task != CurrentTask) return task.TaskID > CurrentTask.TaskID ? Standing.Locked : Standing.Claimed;
        return TaskLine.Of(task).State switch
        {
            ClaimState.Open => Standing.Running,
            ClaimState.Claimable => Standing.Claimable,
            _ => Standing.Claimed,
        };
    }

    static int IndexOf(TaskInfo task) => task.TaskID - FirstTask;

    /// <summary>Of a task whose one reward is a chest.</summary>
    static BoxType? ChestOf(TaskInfo task) => task.reward is [{ type: RewardType.Box } chest] ? (BoxType)chest.id : null;

    static void StandChest(UiGraph place, BoxType? chest, float zoom) =>
        place.Host(chest is { } kind ? GameManager.InitChest(kind, "idle2").Owner : null, zoom);

    UiObject BindEntry(TaskInfo task)
    {
        var entry = ListBottom[IndexOf(task)];
        UIManager.AddTvBtnG(entry).tvonchoose = () => RefreshDetail(task);
        entry.SetClick(() =>
        {
            Focus(task, onAction: true);
            if (StandingOf(task) == Standing.Claimed) Ui.Notice("奖励已领取");
        });
        return entry;
    }

    /// <summary>Shows all entries anew and goes to the current task.</summary>
    void Refresh(bool focusAction)
    {
        foreach (var task in Data.tasklist)
        {
            var entry = ListBottom[IndexOf(task)];
            var standing = StandingOf(task);
            // The number is the controller's page, so the order of Standing must stay that of the
            // pages.
            entry.Controller("c1").Index = (int)standing;
            entry.Text("n6").SetVar("ID", task.TaskID);
            entry.Progress("n9").Value = standing == Standing.Claimed ? 100 : 0;
            // A chest stands as a figure in "n13" instead, so the list is filled with nothing.
            RewardItem.Fill(entry.List("rewards"), ChestOf(task) == null ? task.reward : []);
            StandChest(entry.Graph("n13"), ChestOf(task), EntryChestZoom);
        }
        GetController("c4").IsOn = StandingOf(Data.tasklist[^1]) == Standing.Claimed;
        Focus(CurrentTask, focusAction);
    }

    void Focus(TaskInfo task, bool onAction)
    {
        // Column and row count from 0: task 3 is column 2, in row 0 for the action button or row 1
        // for its entry.
        control.refreshButtonsTable(control.buttons, control.buttons.Count, control.XCount, 0, IndexOf(task), onAction ? 0 : 1);
        RefreshDetail(task);
    }

    void RefreshDetail(TaskInfo task)
    {
        shown = task;
        var line = TaskLine.Of(task);
        SetControllerState("c1", (int)StandingOf(task));
        gcom.Text("desc").Text = TaskGoal.OnPaper(line.Text);
        gcom.Text("n30").Text = $"{Math.Min(line.Progress, line.Target)}/{line.Target}";
        RewardItem.Fill(gcom.List("rewards"), ChestOf(task) == null ? task.reward : [], RewardForm.Named);
        StandChest(gcom.Graph("n34"), ChestOf(task), ChestZoom);
        gcom.Text("boxtext").Text = ChestOf(task)?.Description() ?? "";
        MoveTOPosition(IndexOf(task));
    }

    void MoveTOPosition(int index)
    {
        var entry = ListBottom[index];
        // Centres the entry: at X 900 and 200 wide in a list of 1200, it scrolls to 900 - 500 =
        // 400.
        ListBottom.Scroll.SetX(entry.X - (ListBottom.Width - entry.Width) / 2, animated: control.IsLive);
        // Of ten entries, 0 and 1 give "start", 8 and 9 "end". In a very short list "start" wins.
        GetController("c3").Page = index < EntriesAtAnEnd ? "start" : index >= ListBottom.ItemCount - EntriesAtAnEnd ? "end" : "middle";
    }

    void TaskButtonSkip()
    {
        switch (StandingOf(shown))
        {
            case Standing.Locked: Ui.Tell("未解锁"); break;
            case Standing.Running: TaskSkip(shown.type, shown.finishtype); break;
            case Standing.Claimed: Ui.Tell("已领取"); break;
            // Must stand before the default, which is left with claimable tasks that have no
            // chest.
            case Standing.Claimable when ChestOf(shown) is { } chest: ClaimChest(shown, chest); break;
            default: Claim(shown); break;
        }
    }

    /// <summary>
    /// Works on its parameter rather than on shown, which Refresh replaces with the current task.
    /// After the first task the screen closes, unless that is also the last.
    /// </summary>
    void Claim(TaskInfo task)
    {
        RewardPubPanel.Claim(task.reward, _ => Save.SetMasterTaskGetState(task.TaskID, 1), isGuide: true);
        Refresh(focusAction: task != Data.tasklist[^1]);
        if (task.TaskID == FirstTask && task != Data.tasklist[^1]) Close();
    }

    void ClaimChest(TaskInfo task, BoxType chest)
    {
        if (Save.GetBoxCount() >= BoxSave.Slots)
        {
            Ui.Tell("宝箱栏已满");
            return;
        }
        // Worked out before the chest is given, while its slot is still empty. With the first two
        // slots taken, FindIndex gives 2 and this is 3; with none empty it would be 0, which
        // Hidden takes for no chest.
        getBoxIndex = Save.boxsave.FindIndex(slot => slot.IsEmpty) + 1;
        RewardBoxPanel.GetInstance().Refresh(chest, () => Save.SetMasterTaskGetState(task.TaskID, 1), () => Refresh(focusAction: true));
    }

    /// <summary>Plainer than the way of a task's row: what has no screen of its own leads nowhere.</summary>
    void TaskSkip(TaskType type, List<int> extra)
    {
        // The player leaves for a task now, so Hidden must not lead back to a chest claimed
        // earlier.
        getBoxIndex = 0;
        switch (type)
        {
            case TaskType.OnlineTime or TaskType.CompleteAll or TaskType.MainGuide or TaskType.BuyPowerCount:
            case < TaskType.UpCard or >= TaskType.TodayLogin:
                break;
            case TaskType.OpenBoxDiamondSpeedUp:
                TaskWay.GoToChest(1);
                break;
            case TaskType.CleanCount:
                // Sent the way of a related type, with an empty list in place of this task's own
                // extra.
                TaskWay.GetTaskWayAction(TaskType.ChallengeLevelComplete, []);
                break;
            case TaskType.GetMaterialBag:
                TaskWay.GetTaskWayAction(TaskType.MatchFight, []);
                break;
            default:
                TaskWay.GetTaskWayAction(type, extra);
                break;
        }
    }
}
