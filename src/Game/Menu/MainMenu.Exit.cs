namespace Lampshore.Game;

// Leaving the game.
public sealed partial class MainMenu
{
    /// <summary>The reminders of tasks wait for the activities, and must not lead into a screen that is still locked.</summary>
    static bool RemindsOfTasks => Entries.Activities.IsUnlocked && Entries.Missions.IsUnlocked;

    static bool HasDailyTasksLeft => RedPointState.GetDailyTaskState() || Save.dailytasksaves.Exists(task => task.state == 0);

    public void Quit()
    {
        if (GameManager.LetPlatformAskToQuit()) return;
        WarnNoticePanel.GetInstance().Refresh(CheckQuitHandle(), GameManager.QuitGame, PlatformConfig.isQuitDefaultNo());
    }

    public ExitWarning CheckQuitHandle() =>
        RemindsOfTasks && HasDailyTasksLeft ? ExitWarning.DailyTasks
        : Entries.Ranked.IsUnlocked && Account.rankDailyBoxRStar >= 0 ? ExitWarning.RankedChest
        : RemindsOfTasks && HasBoxTasksLeft() ? ExitWarning.BoxTasks
        : ExitWarning.None;

    /// <summary>First renews them when their period is over.</summary>
    bool HasBoxTasksLeft()
    {
        bool isUnderWay = CheckBoxTask(notice: false);
        return !isUnderWay || RedPointState.GetBoxTaskState() || Save.boxtasksave.Exists(task => task.State != 1);
    }
}
