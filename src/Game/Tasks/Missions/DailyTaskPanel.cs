/*
 * Shows today's task rows below a line of chest buttons, all read from the save whenever the page
 * refreshes. A claim goes through the base page's Claim, which marks the save, shows the rewards
 * and refills the rows. Only after that is the focus moved, because the seek helpers count
 * positions in the refilled rows. An update callback keeps the remaining time current between
 * refreshes.
 */
namespace Lampshore.Game;

/// <summary>The mission screen's page of today's tasks, with the five chests that their points open.</summary>
public sealed class DailyTaskPanel : MissionPage
{
    /// <summary>
    /// Stored in the saved gain state of a chest once its reward has been granted.
    /// </summary>
    const int OpenedChest = 2;
    const float BarSeconds = .5f;

    /// <summary>
    /// The position in the array is the chest number that the progress, the draw and the focus all
    /// use.
    /// </summary>
    readonly UiComponent[] activBtns;
    /// <summary>
    /// No remaining time starts out as -1, so the first countdown writes its text.
    /// </summary>
    int shownSeconds = -1;

    public DailyTaskPanel(MissionPanel screen, UiComponent component) : base(screen, component)
    {
        // Comes before the slider reads the progress, so a reset made here is already in the value
        // it starts from.
        DailyTaskDeal.CheckResetData();
        activBtns = [.. Enumerable.Range(0, DailyTaskProgress.Chests).Select(chest => Bind($"ActivBtn{chest}", () => OnActivBtn(chest)))];
        // One row with a column for each chest. This also sets the top area, without which
        // SeekChest would throw when a claim sends the focus up.
        AddTopArea("n34").Fill(activBtns.Length, activBtns);
        // Set at once, without a tween; later refreshes animate from here.
        gcom.Progress("starSlider").Value = Progress.Activecount;
        mono.OnUpdate = CountDown;
    }

    /// <summary>The rows, from the top.</summary>
    public List<ActivityTaskItem> tasklist { get; } = [];

    static DailyTaskProgress Progress => Save.dailytaskprogress;

    public override void Selected()
    {
        Refresh();
        CountDown();
    }

    public override void Refresh()
    {
        MainMenu.TodayLogin = false; // who sees the day's tasks need not be told of them
        tasklist.Clear();
        // ShowRow refills tasklist during this call, so the list is cleared first; otherwise
        // Follow would go on updating rows of the previous fill. Passing nowY keeps the focus in
        // its row.
        control.FillRows(ShowRows(TaskLine.Daily(), ShowRow), ButtonColumn, control.nowY);

        gcom.Text("activ").Text = $"{Progress.Activecount}";
        gcom.Progress("starSlider").TweenValue(Progress.Activecount, BarSeconds);
        // The number of the claim state is the controller's page, so the order of ClaimState and
        // of those pages must agree.
        foreach (var (chest, button) in activBtns.Index()) button.Controller("c1").Index = (int)Progress.StateOf(chest);
    }

    public override void Follow() => Follow(tasklist, TaskLine.Daily());

    List<UiObject> ShowRow(UiComponent row, TaskLine task)
    {
        var item = new ActivityTaskItem(row, task, () => ClaimTask(task));
        tasklist.Add(item);
        return item.tvbtns;
    }

    /// <summary>
    /// The row's task is a snapshot, so the save is asked again and a claim it no longer allows
    /// ends here. The activity points need no step of their own: TaskLine.Daily has appended them
    /// to the rewards.
    /// </summary>
    void ClaimTask(TaskLine task)
    {
        if (Save.GetDailyTaskSave(task.Id) is not { } own || !RedPointState.CanBeClaimed(own)) return;
        Claim(task.Rewards, _ =>
        {
            Save.FinishDailyTask(own);
            // Counts the finished task towards tasks of type CompleteAll, inside the same mark as
            // the claim itself.
            Save.CheckTaskByType(TaskType.CompleteAll, 1);
        }, then: AchievementGuide.Resume);
        // The lines are read anew because the claim has changed their order. With nothing left to
        // claim, the focus goes to the first chest not yet taken, or to chest 0 when all are
        // taken.
        if (SeekNextClaim(TaskLine.Daily())) return;
        SeekChest(Enumerable.Range(0, DailyTaskProgress.Chests).FirstOrDefault(chest => Progress.StateOf(chest) != ClaimState.Claimed));
    }

    void OnActivBtn(int chest)
    {
        switch (Progress.StateOf(chest))
        {
            case ClaimState.Open:
                Ui.Tell($"活跃度达到{DailyTaskProgress.PointsFor(chest)}开启");
                break;
            case ClaimState.Claimed:
                Ui.Tell("奖励已领取");
                break;
            default:
                OpenChest(chest);
                break;
        }
    }

    /// <summary>
    /// The reward is drawn before Claim starts, and the chest is marked and saved within it.
    /// Afterwards the focus moves to the lowest-numbered claimable chest, if there is one.
    /// </summary>
    void OpenChest(int chest)
    {
        Claim(DailyTaskDeal.DrawChest(chest), _ =>
        {
            Progress.rewardGainState[chest] = OpenedChest;
            Save.SaveDailyTaskProgress();
        });
        SeekReadyChest(Enumerable.Range(0, activBtns.Length).Where(other => Progress.StateOf(other) == ClaimState.Claimable));
        // Only the last chest is recorded, and only in the internet version.
        if (chest == DailyTaskProgress.Chests - 1 && GameManager.IsInternetVersion())
            NetManager.BehaviorRecord("dacomplete", "", "");
    }

    void CountDown()
    {
        // The cast drops fractions, so 59.9 seconds shows as 59, and the text is rebuilt only when
        // the whole second changes.
        int seconds = (int)DailyTaskDeal.TimeLeft().TotalSeconds;
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        gcom.Text("time").Text = GameManager.TimeShowText(seconds, showChinese: false, needUbb: false, dontshowh: false);
    }
}
