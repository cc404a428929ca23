namespace Lampshore.Game;

/// <summary>A page of the mission screen.</summary>
public abstract class MissionPage(GPanelBase screen, UiComponent component) : TaskPage(component)
{
    protected GPanelBase Screen => screen;

    /// <summary>Its tab has been chosen, for the first time or again: it shows what the save holds now.</summary>
    public abstract void Selected();

    /// <summary>Shows the save anew, and leaves the focus where it is.</summary>
    public abstract void Refresh();

    /// <summary>Grants and marks in one transaction, shows the rewards, and refreshes the page and the badges behind them.</summary>
    protected void Claim(List<Reward> rewards, Action<Grant> mark, Action? then = null)
    {
        RewardPubPanel.Claim(rewards, mark, then, isGuide: AchievementGuide.IsRunning);
        Refresh();
        MissionPanel.Current?.RefreshBadges();
    }
}
