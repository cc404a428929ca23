using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Tasks;

/// <summary>A veteran who walks from the hub to the task screens.</summary>
public abstract class TaskScreenTest : GameTest
{
    protected static MissionPanel Missions => MissionPanel.Current;
    protected static TaskGatherPanel TaskHub => TaskGatherPanel.Current;

    protected static bool IsLit(UiComponent button) => button.Controller("redPoint").IsOn;

    protected void Enter(HubEntry entry)
    {
        if (MainMenu.Current == null) OpenHub();
        Choose(MainMenu.Current!.ButtonOf(entry));
        Settle();
    }

    /// <summary>With the focus in the tab's page.</summary>
    protected void OpenMissions(MissionShowType tab)
    {
        Enter(MainMenu.Entries.Missions);
        for (int i = 0; i < (int)tab; i++) Keys(Key.Down);
        Keys(Key.Left);
    }

    /// <summary>Presses OK, and sees the rewards out.</summary>
    protected void Take()
    {
        var screen = Front;
        Keys(Key.Return);
        Assert.NotSame(screen, Front);
        BackTo(screen);
    }
}
