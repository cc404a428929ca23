/*
 * Reads one row of the account level table and gathers its numbered reward columns into one list.
 */
namespace Lampshore.Game;

/// <summary>An account level: what it takes to leave it, and what leaving it gives.</summary>
public sealed class LevelExp(DesignRow row)
{
    const int RewardColumns = 3;

    public readonly int level = row.Int("Level"), exp = row.Int("NeedExp");
    public readonly int addPower = row.Int("AddPower"), unlockRuneSlotCount = row.Int("UnlockRuneSlotCount");
    public readonly List<Reward> rewardlist = ReadRewards(row);

    static List<Reward> ReadRewards(DesignRow row)
    {
        List<Reward> rewards = [];
        for (int column = 1; column <= RewardColumns; column++)
        {
            if (row.OptionalOrZero("Reward" + column).Reward() is not { } reward) continue;
            // Icons go by column, not by place in the list: with no reward in column 2, Reward3
            // still takes the third icon.
            reward.icon = row["RewardIcon"].Split(',', atLeast: column)[column - 1].Text;
            rewards.Add(reward);
        }
        return rewards;
    }
}
