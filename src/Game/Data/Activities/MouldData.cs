namespace Lampshore.Game;

/// <summary>A tier of a spending activity, from the table or from the server.</summary>
public sealed class MouldData
{
    public int id;

    /// <summary>The tiers of one group run together.</summary>
    public int group;

    /// <summary>The amount to spend.</summary>
    public int costNum;

    public string title = "";
    public bool onRandom;
    public List<Reward> rewards = [];

    internal static MouldData Read(DesignRow row, string costColumn) => new()
    {
        id = row.Int("Id"),
        group = row.Int("Group"),
        costNum = row.Int(costColumn),
        title = row.Text("Title"),
        onRandom = row.Flag("OnRandom"),
        rewards = row.Optional("Reward").Rewards(),
    };
}
