namespace Lampshore.Game.Tests;

public sealed class HurryTests : GameTest
{
    const int Presses = 8;

    static (int, int, int) Purse => (Account.coin, Account.crystal, Account.diamond);

    /// <summary>Five times a second: faster than anybody reads what a screen sells.</summary>
    [Fact]
    public void Hammering_ok_from_the_hub_on_buys_nothing()
    {
        Staging.Veteran(30, stars: 3);
        Grant.Give([new(RewardType.Coin, 0, 200_000), new(RewardType.Crystal, 0, 5000), new(RewardType.Diamond, 0, 5000)]);
        OpenHub();
        var before = Purse;
        foreach (var entry in new[] { MainMenu.Entries.Summon, MainMenu.Entries.Commanders, MainMenu.Entries.Shop, MainMenu.Entries.Runes })
        {
            MoveTo(MainMenu.Current.ButtonOf(entry));
            for (int press = 0; press < Presses; press++) PressOnceTooOften();
            Assert.Equal(before, Purse);
            BackTo(MainMenu.Current);
        }
    }
}
