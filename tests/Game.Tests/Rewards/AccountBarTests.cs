/*
 * Tests the account bar: how its numbers follow gains and spending, how experience becomes a
 * percentage, and how reward icons fly before they report their arrival.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Rewards;

public class AccountBarTests : RewardTest
{
    [Fact]
    public void Gains_count_up_and_spending_shows_at_once()
    {
        Save.AddCoin(1000 - Account.coin);
        Ui.RefreshAccount("coin");
        Host.Run(.3f);
        // Caught halfway through the count towards 1000.
        Assert.InRange(int.Parse(TextOf(Bar, "cointext")), 400, 600);
        // Spending breaks the running count off: 900 stands there at once and nothing moves any
        // more.
        Save.SubCoin(100);
        Host.Run(.1f);
        Assert.Equal(("900", false), (TextOf(Bar, "cointext"), Bar.aining));

        Screen.Close();
        Host.Run(.5f);
        Ui.RefreshAccount();
        Assert.Empty(Ui.accountlist);
    }

    [Theory]
    [InlineData(50, 49)]
    [InlineData(99, 97)]
    [InlineData(100, 100)]
    public void The_bar_is_full_only_when_the_need_is_met(int experience, int percent) =>
        Assert.Equal(percent, AccountUI.GetExperienceProgressValueInt(experience, 100));

    /// <summary>
    /// The number of icons does not simply follow the amount: five coins have five, six diamonds
    /// have eight. Without any icon the completion still comes, once.
    /// </summary>
    [Theory]
    [InlineData(RewardType.Coin, 0, 0)]
    [InlineData(RewardType.Coin, 5, 5)]
    [InlineData(RewardType.Diamond, 6, 8)]
    [InlineData(RewardType.CardToCoin, 6, 0)]
    public void A_flight_has_an_icon_for_each_of_a_few_and_always_arrives(RewardType type, int count, int icons)
    {
        int before = UiRoot.Instance.Items.Count();
        Ui.Reward(new(900, 500), type, count, Complete);
        Assert.Equal(icons, UiRoot.Instance.Items.Count() - before);
        Host.Run(3);
        Assert.Equal((1, before), (Completions, UiRoot.Instance.Items.Count()));
    }
}
