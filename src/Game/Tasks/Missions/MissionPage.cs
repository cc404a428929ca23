namespace Lampshore.Game;

/// <summary>A page of the mission screen.</summary>
public abstract class MissionPage(GPanelBase screen, UiComponent component) : TaskPage(component)
{
    protected GPanelBase Screen => screen;

    /// <summary>Its tab has been chosen, for the first time or again: it shows what the save holds now.</summary>
    public abstract void Selected();

    /// <summary>Shows the save anew, and leaves the focus in its row.</summary>
    public abstract void Refresh();

    /// <summary>
    /// Time alone has brought tasks forward. Rows change what they say and stay where they are: an OK on its way must not meet another.
    /// </summary>
    public virtual void Follow() => Refresh();

    protected static void Follow(List<ActivityTaskItem> rows, List<TaskLine> tasks) =>
        rows.ForEach(row => row.Show(tasks.Find(task => task.Id == row.Task.Id) ?? row.Task));

    /// <summary>Grants and marks in one transaction, shows the rewards, and refreshes the page and the badges behind them.</summary>
    protected void Claim(List<Reward> rewards, Action<Grant> mark, Action? then = null)
    {
        RewardPubPanel.Claim(rewards, mark, then, isGuide: AchievementGuide.IsRunning);
        Refresh();
        MissionPanel.Current?.RefreshBadges();
    }
}
