/*
 * Presses the last place of the bench during a live battle, buys the membership through the
 * questions that follow, and closes the reward screens until the battle's panel is in front again.
 */
using Lampshore.Tests.Battle;

namespace Lampshore.Tests.Shop;

public sealed class MembershipInBattleTests : LiveBattleTest
{
    [Fact]
    public void A_members_place_of_the_bench_sells_the_membership_and_the_battle_goes_on()
    {
        Config.GridNum = 8; // the usual bench has no places for members
        StartBattle(BattleType.BattleRank);
        SkipOffer();
        StopTheClock();
        var place = Panel.readyherolist[^1];
        place.OnClick();
        Keys(Key.Return, Key.Return);
        Agree();
        Keys(Key.Return);
        Host.Run(.5f);
        Assert.Equal(("RewardPubPanel", true), (FrontName, Mine.player.isvip));
        Assert.Null(MonthCardPanel.Current);

        // Names the screens allowed on the way back, so any other fails at once instead of keeping
        // the loop going.
        while (Front != Panel)
        {
            Assert.Contains(FrontName, (string[])["RewardPubPanel", "NewHeroPanel"]);
            Keys(Key.Return);
        }
    }
}
