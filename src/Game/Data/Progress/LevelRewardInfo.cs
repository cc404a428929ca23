namespace Lampshore.Game;

/// <summary>A reward to claim at an account level.</summary>
public sealed class LevelRewardInfo(DesignRow row)
{
    public readonly int id = row.Int("ID"), level = row.Int("Level");
    public readonly string title = row.Text("Title");
    public readonly List<Reward> list = row["Reward"].Rewards();
}
