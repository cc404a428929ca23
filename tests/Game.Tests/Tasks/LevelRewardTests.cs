/*
 * Checks that a reached level's reward is paid once, is saved, and hands the focus on to the next
 * row.
 */
namespace Lampshore.Game.Tests;

public sealed class LevelRewardTests : GameTest
{
    [Fact]
    public void A_reached_level_pays_once_and_the_focus_moves_on()
    {
        Account.accountlv = 12;
        int coins = Account.coin;
        MissionPanel.GetInstance().Open(MissionShowType.Level);
        Keys(Key.Return);
        BackTo(MissionPanel.Current);
        Assert.Equal(("Button", 1), (Focused!.Name, UIControlG.NowShowControlUITV.nowY));
        Assert.Empty(Unreachable(MissionPanel.Current));

        Restart();
        // Exactly 2000 more after the restart shows that the reward was saved and not paid twice.
        Assert.Equal((coins + 2000, 1), (Account.coin, Save.GetLevelRewardCurrent()));
    }
}
