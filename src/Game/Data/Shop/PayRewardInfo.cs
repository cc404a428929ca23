namespace Lampshore.Game;

/// <summary>A tier of the top-up activity, from the table or from the server.</summary>
public sealed class PayRewardInfo
{
    public int id;

    /// <summary>The tiers of one group run together.</summary>
    public int group;

    public string title = "";

    /// <summary>The amount that reaches it.</summary>
    public int PayNum;

    public List<Reward> list = [];

    /// <summary>The band of players that it is meant for, 1 to 4.</summary>
    public int difficulty;

    /// <summary>1 when the offline game may choose it.</summary>
    public int Random;

    // Only the server's tiers have these.
    public DateTime starttime, endtime;
    public string note = "";

    internal static PayRewardInfo Read(DesignRow row) => new()
    {
        id = row.Int("ID"),
        group = row.Int("Group"),
        title = row.Text("Title"),
        PayNum = row.Int("PayNum"),
        list = row["Reward"].Rewards(),
        difficulty = row.Int("Difficulty"),
        Random = row.Int("OnRandom"),
    };
}
