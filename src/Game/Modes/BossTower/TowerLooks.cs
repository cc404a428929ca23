using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>What the tower's screens draw alike.</summary>
static class TowerLooks
{
    /// <summary>Stands the camp, the spring or the mystery on a graph.</summary>
    public static Figure StandStop(UiGraph place, BCRoundType type, float zoom)
    {
        string name = type switch { BCRoundType.HELPER => "bchelper", BCRoundType.SPRING => "spring", _ => "bcmystery" };
        return AdventureLooks.Stand(place, GameManager.InitUISkeleton(name, AdventureLooks.Idle, zoom, skin: "2"), zoom);
    }

    /// <summary>Only what kinds of reward there are, without amounts.</summary>
    public static void ShowKinds(UiList list, List<Reward> rewards) =>
        RewardItem.Fill(list, rewards).ForEach(item => item.Form = RewardForm.Picture);

    /// <summary>Shows nothing for an empty grant.</summary>
    public static void ShowGranted(Grant grant, Action? then = null) =>
        RewardPubPanel.GetInstance().Refresh(grant.Rewards, dontsave: true, grant.Steps, act: then);
}
