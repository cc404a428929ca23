namespace Lampshore.Game.Tests;

public sealed class MembershipInBattleTests : LiveBattleTest
{
    [Fact]
    public void A_locked_place_of_the_bench_sells_the_membership_and_the_battle_goes_on()
    {
        StartBattle(BattleType.BattleRank);
        SkipOffer();
        StopTheClock();
        var place = Panel.readyherolist[^1];
        Assert.False(place.unlock);
        place.OnClick();
        Keys(Key.Return, Key.Return);
        Choose(Front.gcom.Child("notice.YesBtn"));
        Keys(Key.Return);
        Host.Run(.5f);
        Assert.Equal(("RewardPubPanel", true, true), (FrontName, place.unlock, Mine.player.isvip));
        Assert.Null(MonthCardPanel.Current);

        while (Front != Panel)
        {
            Assert.Contains(FrontName, (string[])["RewardPubPanel", "NewHeroPanel"]);
            Keys(Key.Return);
        }
    }
}
