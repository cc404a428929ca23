using Lampshore.Game;

namespace Lampshore.Tests;

public sealed class BattlePanelTests : LiveBattleTest
{
    [Fact]
    public void A_practice_battle_is_started_by_the_remote_and_shows_bars_and_numbers()
    {
        StartBattle(BattleType.BattleTeamTrain);
        Pass(1);
        Picture("practice");
        Assert.Same(Panel.readybtn, Focused);
        Keys(Key.Return);
        Until(() => Panel.battleWordLabelList.Count > 3);
        Picture("practice-fight");
        Assert.All(Mine.myherolist, hero => Assert.NotNull(((HeroStatusUI)hero.status!).gcom));
    }
}
