/*
 * Unpacks one design row into read-only fields, with its reward cell split into kind, id and
 * count.
 */
namespace Lampshore.Game;

/// <summary>A reward for activity points.</summary>
public sealed class ActivityReward
{
    public readonly int id, kind, activecount;
    public readonly RewardType type;
    public readonly int rewardid, count;

    internal ActivityReward(DesignRow row)
    {
        id = row.Int("ID");
        kind = row.Int("Kind");
        activecount = row.Int("ActivityCount");
        // A cell "1,0,50" gives Coin, 0 and 50; one without three leading integers throws.
        var reward = new Reward(row.Text("Reward"));
        type = reward.type;
        rewardid = reward.id;
        count = reward.count;
    }
}
