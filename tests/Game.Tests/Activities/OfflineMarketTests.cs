/*
 * Plays through the market as it is without a server: weekly tiers for paying and spending, the
 * orange card, the carnival's pack and gift codes. A test brings about a state through Save,
 * Wallet or a purchase, claims or buys by keys, and then compares Account and Save with what the
 * screen shows. Ends of periods are reached by moving Clock and letting the host run or the game
 * restart. Many steps are done twice, since a second claim or purchase must change nothing.
 */
using Lampshore.Engine.Ui;
using static Lampshore.Game.ActivityPanelType;

namespace Lampshore.Tests.Activities;

public class OfflineMarketTests : ActivityTest
{
    const int OrangeHero = 901;

    /// <summary>
    /// Looked up anew at each call, so it gives the row now at that place. A test that must press
    /// the same button twice keeps the button itself.
    /// </summary>
    static UiComponent Row(int index) => Page.List("list")[index];

    [Fact]
    public void A_payment_reaches_a_tier_which_pays_once_and_goes_with_its_week()
    {
        OpenMarket(Pay);
        Assert.Equal([Pay, CoinCost, DiamondCost, signIn], Market.ShownTabs);
        Assert.False(Badge(Pay));
        Choose(Row(0).Button("Button"));
        Assert.IsType<ShopPanel>(Front);
        // Takes the first product of the data in this price range, so the test is not tied to a
        // product's id.
        Rivizide.GetInstance().CallPay(PayProp.All.First(product => product is { addDiamond: > 0, price: >= 2000 and < 5000 }));
        Keys(Key.Return);
        BackTo(Market);
        Assert.True(Badge(Pay));

        var claim = Row(0).Button("Button");
        Press(claim);
        // Counted after the claim. If the second click paid again, the comparison after the
        // restart would fail.
        int coins = Account.coin;
        claim.Click();
        Assert.Same(Row(1).Button("Button"), Focused);
        Picture("top-up");
        Assert.Empty(Unreachable(Market));

        Restart();
        Assert.Equal((coins, 1, true), (Account.coin, Save.payrewardsaves[0].State, RedPointState.GetPayRewardState()));
        OpenMarket(Pay);
        Clock += TimeSpan.FromDays(7);
        // Read before any step is run: the red point must go out by the clock alone, while the
        // total and the tier are reset only as the host runs.
        Assert.False(RedPointState.GetPayRewardState());
        Host.Step(2);
        Assert.Equal((0, 0, "below"), (Account.ActTotlePay, Save.payrewardsaves[0].State, Row(0).Controller("c1").Page));
    }

    [Theory]
    [InlineData(CoinCost, MoneyVo.Coin)]
    [InlineData(DiamondCost, MoneyVo.Diamond)]
    public void Spending_reaches_a_tier_which_pays_once_until_the_week_ends_as_its_countdown_says(ActivityPanelType tab, int money)
    {
        var tiers = tab == CoinCost ? Save.coinCostSaves : Save.diamondCostSaves;
        Save.AddCoin(1_000_000);
        SetDiamonds(100_000);
        OpenMarket(tab);
        Choose(Row(0).Button("Button"));
        Assert.IsType<CallHeroPanel>(Front);
        // Spends exactly the first tier's cost, so reaching a tier includes the equal amount.
        Wallet.Pay(new(money, tiers[0].costNum), () => { });
        BackTo(Market);
        Assert.True(Badge(tab));
        Picture($"spending-{tab}");
        var claim = Row(0).Button("Button");
        Press(claim);
        claim.Click();
        Assert.Equal((Market, 1, false), (Front, tiers[0].state, Badge(tab)));

        Clock = new(2030, 5, 19, 3, 58, 0); // Sunday, but still Saturday's day
        // Puts the last login at 15:58 on 18 May. As the day turns at four in the morning, this is
        // still the same game day.
        Account.logindate = TimeUtil.ToText(Clock.AddHours(-12));
        Host.Run(.5f);
        // From 03:58 to 04:00 are two minutes, less the half second just run, which shows as 1
        // minute 59.
        Assert.Equal("刷新倒计时:1分59秒", Page.Text("booth.time").Text);
        Clock += TimeSpan.FromMinutes(2);
        Host.Run(2);
        // A few seconds into the new week nearly seven days are left. The text gives days and
        // hours and drops the minutes, hence 6 days 23 hours.
        Assert.Equal(("below", "刷新倒计时:6天23小时"), (Row(0).Controller("c1").Page, Page.Text("booth.time").Text));
    }

    [Fact]
    public void What_was_reached_and_not_taken_is_given_when_the_week_ends_and_the_hub_shows_it()
    {
        Save.AddCoin(Save.coinCostSaves[0].costNum);
        SetDiamonds(Save.diamondCostSaves[0].costNum);
        // What was just given is spent again, so the first tier of both kinds is reached.
        Save.AddCoin(-Save.coinCostSaves[0].costNum);
        Save.AddDiamond(-Save.diamondCostSaves[0].costNum);
        // The diamond tier is marked as claimed, so only the coin tier's crystals are still due.
        Save.SetDiamondState(Save.diamondCostSaves[0], 1);
        int due = Save.coinCostSaves[0].rewards.Single(reward => reward.type == RewardType.Crystal).count, crystals = Account.crystal;
        Restart(() => Clock += TimeSpan.FromDays(7));
        Assert.Equal(crystals + due, Account.crystal);

        MainMenu.GetInstance().Show(true);
        while (Front is not NoticePanel) Keys(Key.Escape);
        Assert.Contains("到期了还没领", FrontName);
        Keys(Key.Return);
        Assert.IsType<RewardPubPanel>(Front);
        BackTo(MainMenu.Current);
        // The crystals were granted with the restart. The panel only shows them, and passing
        // through it must not grant them again.
        Assert.Equal(crystals + due, Account.crystal);
    }

    [Fact]
    public void The_hubs_orange_card_leads_to_its_page_is_sold_once_and_ends_a_day_after_the_first_look()
    {
        SetDiamonds(1000);
        OfferOrange();
        Picture("orange");
        Keys(Key.Return);
        Agree();
        BackTo(Market);
        // Return on the page of a card already bought must neither ask nor charge: 1000 less one
        // price of 150 leaves 850.
        Keys(Key.Return);
        Assert.Equal((Market, 850, false), (Front, Account.diamond, Badge(Orange)));
        Assert.True(Save.GetCardSave(OrangeHero)!.IsHaveHero());

        Clock += TimeSpan.FromDays(1);
        AssertEnds(Orange, "限时橙卡活动已结束");
        Assert.Equal((0, 0), (Account.CurrentOrangeActID, Account.OrangeActState));
    }

    [Fact]
    public void An_orange_card_that_ends_under_the_question_costs_nothing()
    {
        SetDiamonds(1000);
        OfferOrange();
        Keys(Key.Return);
        // The offer runs out while the question is open. Agreeing must then be refused, so the
        // purchase has to look at the time again after the answer.
        Clock += TimeSpan.FromDays(1);
        Agree();
        AssertEnds(Orange, "限时橙卡活动已结束");
        Assert.Equal(1000, Account.diamond);
    }

    [Fact]
    public void Every_orange_card_and_every_helper_of_the_adventure_has_a_page_that_holds_its_texts()
    {
        OpenHub();
        var helpers = Data.heroHelpSystemConfigList.Select(helper => helper.heroId);
        // Union drops duplicates, so a hero who is both on offer and a helper is visited once.
        foreach (int hero in Data.orangeactivityinfos.Select(offer => offer.heroid).Union(helpers))
        {
            Save.UpdateCurrentOrangeID(hero);
            ActivityPanel.GetInstance().Open();
            Market.ToChooseOrangeActivity();
            Assert.Equal(Orange, Market.PagIndex);
            Assert.True(!Flaws.Of(Page).Any(), string.Join('\n', Flaws.Of(Page)));
            // Closes the market before the next hero is set, so that each page is built from the
            // start.
            Market.CloseAtOnce();
        }
    }

    [Fact]
    public void The_carnival_survives_a_quit_before_its_notice_sells_its_pack_once_and_ends()
    {
        SetDiamonds(5000);
        Save.ResetCarnivalRewardList(
            [new(RewardType.Card, 102, 1), new(RewardType.Card, 211, 1), new(RewardType.Card, 121, 1), new(RewardType.Hero, 901, 1)]);
        Save.UpdateCarnivalActivityNeedNotice(1);
        MainMenu.GetInstance().Show(true);
        // The quit comes after three steps, before the notice has been seen. It must still appear
        // after the restart.
        Host.Step(3);
        Restart();
        MainMenu.GetInstance().Show(true);
        while (Front is not CarnivalNoticePanel) Keys(Key.Escape);
        Host.Run(2);
        Picture("carnival-notice");
        Assert.Equal("CloseBtn", Focused!.Name);
        MoveTo(Front.gcom.Child("SureBtn"));
        // Several presses in a row on the notice may lead to the page but must not run on into a
        // purchase, so the 5000 diamonds stay.
        Host.Press(Key.Return, Key.Return, Key.Return);
        Assert.Equal((Carnival, 5000), (Market.PagIndex, Account.diamond));
        Settle();
        Picture("carnival");

        // Worked out while the goods are there, since the list is emptied when the carnival ends.
        int price = CarnivalPack.GetPrice(CarnivalPack.Goods);
        Keys(Key.Return, Key.Return);
        Assert.Equal((Market, 5000), (Front, Account.diamond)); // by OK alone, from the notice on
        Keys(Key.Return);
        Agree();
        BackTo(Market);
        Assert.Equal((Market, 5000 - price, true), (Front, Account.diamond, Save.GetCardSave(901)!.IsHaveHero()));
        Clock += TimeSpan.FromDays(1);
        AssertEnds(Carnival, "狂欢礼包活动已结束");
        Assert.Empty(Account.CarnivalActRewardList);
        Assert.False(CarnivalPack.IsBought);
    }

    [Fact]
    public void A_carnivals_price_follows_the_qualities()
    {
        // Takes the first card of a quality from the data, so the test does not depend on ids.
        int Of(Quality quality) => Data.GetQuailtyCardDontLimit(quality)[0].id;
        Reward Copies(int count) => new(RewardType.Card, Of(Quality.Green), count);
        Assert.Equal(205, CarnivalPack.GetPrice([Copies(100), Copies(150), Copies(250), new(RewardType.Hero, Of(Quality.Purple), 9)]));
    }

    [Fact]
    public void A_gift_code_pays_once_and_every_other_gets_its_sentence()
    {
        string code = Save.giftCodes[0].Code;
        int coins = Account.coin;
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.GiftCode));
        Assert.Equal("礼包码不能为空", Redeem(""));
        Assert.Equal("礼包码不正确", Redeem("nonsense"));
        Assert.Equal("RewardPubPanel", Redeem($" {code} ")); // as it is pasted
        // A test code for payments counts as wrong until testType is GameTest, as set at the end.
        // There it opens no message, and openTestPay becomes 10.
        Assert.Equal("礼包码不正确", Redeem(Config.payTestCodes[0]));
        Assert.Equal(0, Rivizide.openTestPay);

        Restart();
        OpenHub();
        GiftPanel.GetInstance().Show(true);
        Assert.Equal("礼包码不正确", Redeem(code));
        // The code was entered again after the restart, yet 100,000 coins came only once: what was
        // redeemed is kept in the save.
        Assert.Equal((coins + 100_000, 10), (Account.coin, Account.GetPayCount()));
        Config.testType = TestType.GameTest;
        Assert.Equal(("GiftPanel", 10), (Redeem(Config.payTestCodes[1]), Rivizide.openTestPay));
    }

    /// <summary>
    /// Enters the code by keys and returns what is then in front: a message's text, a panel's name,
    /// or "GiftPanel" if nothing opened. It goes back to the panel, so calls can follow one
    /// another.
    /// </summary>
    string Redeem(string code)
    {
        var panel = Assert.IsType<GiftPanel>(Front);
        panel.textField.Text = "";
        Keys(Key.Up);
        Host.Type(code);
        Keys(Key.Return, Key.Return);
        string answer = FrontName;
        BackTo(panel);
        return answer;
    }

    /// <summary>
    /// Leaves the orange card's page open so that the next Return asks about buying it. Both the
    /// hub's card and the tab's badge have been checked on the way.
    /// </summary>
    void OfferOrange()
    {
        Save.UpdateOrangeActivityID(OrangeHero, add: true, clear: false);
        MainMenu.GetInstance().Show(true);
        Keys(Key.Return);
        Settle();
        Assert.Equal((Orange, true), (Market.PagIndex, Badge(Orange)));
    }
}
