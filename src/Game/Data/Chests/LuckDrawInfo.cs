/*
 * Holds one LuckDraw row, its rewards read from numbered "reward" columns.
 */
namespace Lampshore.Game;

public sealed class LuckDrawInfo(DesignRow row)
{
    public readonly int id = row.Int("ID"), lv = row.Int("Lv");
    public readonly List<Reward> rewardlist = row.NumberedRewards("reward", 3);
}
