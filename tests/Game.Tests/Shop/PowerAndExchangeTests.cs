/*
 * Checks the prices and amounts where diamonds buy stamina, crystals or tickets, and the panels
 * that show stamina. SetPurses fixes the currencies first, so that the expected results can be
 * worked out exactly; the tests then press through the panels and compare the account.
 */
namespace Lampshore.Tests.Shop;

public sealed class PowerAndExchangeTests : ShopTest
{
    [Fact]
    public void Stamina_gets_dearer_until_the_thirtieth_purchase_and_is_cheap_again_the_next_day()
    {
        SetPurses(coins: 0, diamonds: 1000);
        int power = Account.power;
        PowerShopPanel.GetInstance().Open(PowerShopPanel.DiamondsOnly);
        for (int purchase = 0; purchase < 30; purchase++)
        {
            Keys(Key.Return);
            Agree();
        }
        Keys(Key.Return);
        Assert.Equal("今日购买次数已用完", FrontName);
        // Four purchases at 10, six at 20, ten at 30 and ten at 40 cost 860 and leave 140 of the
        // 1000. Thirty times 100 stamina make the 3000.
        Assert.Equal((1000 - 4 * 10 - 6 * 20 - 10 * 30 - 10 * 40, power + 3000), (Account.diamond, Account.power));

        Keys(Key.Return);
        Clock += TimeSpan.FromDays(1);
        Host.Run(.2f);
        // The panel is still open as the day changes, and has to go back to the first price by
        // itself.
        Assert.Equal("x10", PowerShopPanel.Current.gcom.Text("n0.DiamondItem.n26.count").Text);
    }

    [Fact]
    public void The_focus_begins_on_a_potion_that_the_player_has_and_it_is_drunk_once()
    {
        // Potions and stamina are used up, so the one RageDrug is what the focus has to find, and
        // its 50 points are all the stamina there is.
        Save.UseMagicDrugCount(Account.MagicDrug);
        Grant.Give([new(RewardType.RageDrug, 0, 1)]);
        Save.UsePower(Account.power);
        PowerShopPanel.GetInstance().Show(true);
        Settle();
        Assert.Matches("0[56]:[0-9]{2}.* 后恢复 1 点体力", PowerShopPanel.Current.gcom.Text("n0.powertime").FilledText);
        HammerOk();
        Assert.Contains("道具数量不足", Toasts);
        // The restart compares what was saved, not just what the panels showed.
        Restart();
        Assert.Equal((50, 0), (Account.power, Account.RageDrug));
    }

    [Fact]
    public void The_floating_counter_ends_on_its_value_and_hides_itself()
    {
        var counter = PowerChangePanel.GetInstance();
        counter.Refresh(50);
        Host.Run(1);
        Assert.Equal("50", counter.gcom.Text("title").FilledText);
        Host.Run(1.2f);
        Assert.False(counter.IsShow());
    }

    /// <summary>
    /// With 962 of 999 held, 37 are missing: the first offer rounds up to 40 for 4 diamonds.
    /// Exactly 30 missing stay 30 for 3. The third offer gives three times the price, 2997, for 299
    /// diamonds, rounded down from 299.7.
    /// </summary>
    [Theory]
    [InlineData(962, 999, 0, 40, 4)]
    [InlineData(969, 999, 0, 30, 3)]
    [InlineData(962, 999, 2, 2997, 299)]
    [InlineData(0, 4, 1, 10, 1)]
    public void Missing_crystals_can_be_had_for_diamonds(int held, int price, int offer, int crystals, int diamonds)
    {
        SetPurses(coins: 0, diamonds: 300, held);
        // The callback would run on a successful payment. It must not run here, as the crystals
        // are short, and the exchange does not complete the purchase either.
        Wallet.Pay(new(MoneyVo.Crystal, price), () => Assert.Fail("bought without money"));
        Choose(ExchangePanel.Current.gcom.Child($"exchangeCom.item{offer + 1}.exchangeBtn"));
        Assert.Equal((held + crystals, 300 - diamonds), (Account.crystal, Account.diamond));
        Keys(Key.Return);
        Assert.Same(Hub, Front);
    }

    [Fact]
    public void Tickets_cost_half_a_diamond_and_the_exchange_stays_for_who_cannot_pay()
    {
        SetPurses(coins: 0, diamonds: 10);
        int tickets = Account.Sticket;
        ExchangePanel.GetInstance().Refresh(ExchangePanel.Tickets);
        Assert.Equal("closeBtn", Focused!.Name); // an OK too many spends nothing
        Keys(Key.Down, Key.Down);
        Picture("exchange-tickets");
        Keys(Key.Return);
        Assert.StartsWith("钻石不足", FrontName);
        // Back from the refusal and one row up, 20 tickets cost the 10 diamonds he has.
        Keys(Key.Escape, Key.Up, Key.Return);
        Assert.Equal((tickets + 20, 0), (Account.Sticket, Account.diamond));
    }
}
