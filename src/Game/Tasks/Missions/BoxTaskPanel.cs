namespace Lampshore.Game;

/// <summary>
/// The mission screen's page of the four-day track: every claimed task is a point, and every second point reaches a milestone with a
/// reward for all and one for members. This file holds the tasks and the period.
/// </summary>
public sealed partial class BoxTaskPanel : MissionPage
{
    readonly List<ActivityTaskItem> rows = [];

    /// <summary>The tab has just been chosen, so a period that is over is settled without waiting for the focus.</summary>
    bool isFreshlySelected;

    int shownSeconds = -1;

    public BoxTaskPanel(GPanelBase screen, UiComponent component) : base(screen, component)
    {
        BindTrack();
        mono.OnUpdate = WatchPeriod;
    }

    static Account Account => Save.account;

    static bool IsPeriodOver => Account.dontchecktime == 1 || Save.ActivityBoxOverdue();

    /// <summary>Starts a period when the saved one does not fit the table, and says whether it did.</summary>
    public static bool CheckResetData()
    {
        bool fits = Data.GetActivityTopRewardDegreeList().Contains(Account.boxtype)
            && Account.boxlist?.Count == SaveData.TopRewardCount && Account.boxviplist?.Count == SaveData.TopRewardCount;
        if (fits) return false;
        return Save.ResetBoxTaskData();
    }

    public override void Selected()
    {
        CheckResetData();
        isFreshlySelected = true;
        pointsInFlight = 0;
        Refresh();
        ShowTimeLeft();
    }

    public override void Refresh()
    {
        rows.Clear();
        control.FillRows(ShowRows(TaskLine.Box(), ShowRow), ButtonColumn, control.nowY);
        ShowTrack();
    }

    public override void Follow() => Follow(rows, TaskLine.Box());

    List<UiObject> ShowRow(UiComponent row, TaskLine task)
    {
        var item = new ActivityTaskItem(row, task, () => ClaimTask(task, row));
        rows.Add(item);
        return item.tvbtns;
    }

    void ClaimTask(TaskLine task, UiComponent row)
    {
        if (Save.GetBoxTaskSave(task.Id) is not { State: 0 } own || own.Progress < task.Target) return;
        var start = row.Button("button").RootCenter;
        pointsInFlight++;
        Claim(task.Rewards, grant =>
        {
            Save.SetBoxTaskFinishState(task.Id);
            Save.UpdateBoxRewardListSave(task.Id, grant.Rewards);
            Save.IncBoxTaskStage();
        }, then: () => FlyToProgress(start));
        if (!SeekNextClaim(TaskLine.Box())) SeekChest(Milestones.FirstOrDefault(index => Milestone(index, vip: false) is { state: 0 }));
    }

    void WatchPeriod()
    {
        if (!gcom.ActiveInScene) return;
        Save.UpdateRelateTimeActivityBox();
        ShowTimeLeft();
        if (!IsPeriodOver) isFreshlySelected = false;
        else if (control.TakesKeys || isFreshlySelected && Screen.control.TakesKeys) Settle();
        else if (Account.dontchecktime == 0) Save.UpdateDontCheckTime(1);
    }

    void ShowTimeLeft()
    {
        var elapsed = TimeUtil.GetNowTime() - Account.activityboxtime;
        int seconds = IsPeriodOver ? 0 : (int)SaveData.BoxTaskPeriod.TotalSeconds - (int)elapsed.TotalSeconds;
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        gcom.Text("n322").Text =
            seconds == 0 ? "0小时0分0秒" : GameManager.TimeShowText(seconds, showChinese: true, needUbb: true, dontshowh: false);
    }

    /// <summary>Gives what has been reached and not taken, and starts the next period.</summary>
    void Settle()
    {
        if (Data.GetActivityTopRewardDegreeList().Count == 0) return;
        pointsInFlight = 0;
        var owed = RedPointState.UnclaimedBoxMilestones().SelectMany(milestone => milestone.rewards.Take(1));
        Claim(Reward.Merged(owed), _ => Save.ResetBoxTaskData());
    }
}
