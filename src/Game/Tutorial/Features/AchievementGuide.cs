namespace Lampshore.Game;

/// <summary>Leads from the hub to the daily tasks, claims one and shows the chests that their points open.</summary>
public sealed class AchievementGuide() : Lesson<AchievementGuide>(Lessons.Missions, block: 2500)
{
    /// <summary>Credited as played, so that there is a task to claim.</summary>
    const int Minutes = 20;

    /// <summary>It counts as over from the claim on, which cannot be shown twice.</summary>
    protected override int? DoneValue => null;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => MainMenu.Current?.ButtonOf(MainMenu.Entries.Missions)),
        new Say(0) { HandOver = HandOver.ToScreen, Then = OpenDailyTasks },
        new Spot(() => Page?.tasklist.FirstOrDefault()?.gcom, grow: 1.05f),
        new Say(1) { HandOver = HandOver.ToPlayer, Then = ClaimFirstTask },
        new Spot(() => Spot.Over(Page, "starSlider", "ActivBtn0", $"ActivBtn{DailyTaskProgress.Chests - 1}")),
        new Say(2),
    ];

    static DailyTaskPanel? Page => MissionPanel.Current?.dailyTaskPanel;

    static void OpenDailyTasks()
    {
        Save.SetSaveDailyTaskByType(TaskType.OnlineTime, Minutes);
        MissionPanel.GetInstance().Open(MissionShowType.Daily);
    }

    /// <summary>The closing of the reward shows the lesson again.</summary>
    void ClaimFirstTask()
    {
        bool isClaimable = TaskLine.Daily().FirstOrDefault() is { State: ClaimState.Claimable };
        Save.Atomically(() =>
        {
            Lessons.Missions.Set(Lessons.Missions.End);
            Save.UpdateGuideSaveFinish(MainMenu.Entries.Missions.Lock.id);
            if (isClaimable) MissionPanel.Existing.dailyTaskPanel.tasklist[0].Onclick();
        });
        LockedButtonController.GetInstance().RefreshAllButtonLockState();
        if (!isClaimable) Show(true);
    }
}
