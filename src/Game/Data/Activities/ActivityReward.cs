namespace Lampshore.Game;

/// <summary>A reward for activity points.</summary>
public sealed class ActivityReward
{
    public readonly int id, kind, activecount;
    public readonly RewardType type;
    public readonly int rewardid, count;

    internal ActivityReward(DesignRow row)
    {
        (id, kind, activecount) = (row.Int("ID"), row.Int("Kind"), row.Int("ActivityCount"));
        var reward = row["Reward"].Reward();
        (type, rewardid, count) = (reward.type, reward.id, reward.count);
    }
}
