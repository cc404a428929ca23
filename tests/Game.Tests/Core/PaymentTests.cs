/*
 * Tests buying and logging in through the Rivizide bridge, with Tavik set to play the channel and
 * its payment results. A test first calls StartOn, which restarts the game on a channel and starts
 * collecting prompts. Order then opens a purchase, Answer presses a button of its prompt and lets
 * a frame pass, and Buy does both with Yes. The list paid records the products whose callback ran,
 * while Account and Save show what the player received.
 */
using Lampshore.Tests.Save;

namespace Lampshore.Tests.Core;

public class PaymentTests : GameTest
{
    readonly List<Prompt> prompts = [];
    readonly List<string> paid = [];

    static Rivizide Bridge => Rivizide.GetInstance();

    void StartOn(string channel, bool online = false)
    {
        // The channel is set inside the restart, so that it is already in place when the game
        // starts again.
        Restart(() => (Tavik.Instance.TavikChannelName, Tavik.Instance.InternalNetwork) = (channel, !online));
        Manager.Prompted += prompts.Add;
    }

    void Order(int product) => Bridge.CallPay(Bridge.getProp(product)!, (info, _) => paid.Add(info.PropID));

    void Answer(Action? button)
    {
        button!();
        Host.Step();
    }

    void Buy(int product)
    {
        Order(product);
        // Answers the newest prompt, so an order that opens none would press the button of an
        // earlier one.
        Answer(prompts[^1].Yes);
    }

    [Theory]
    [InlineData("desktop", false, 3, 9)]
    [InlineData("desktop", true, 4, 9)]
    [InlineData("FopselGameTV", true, 3, 12)]
    [InlineData("GrivenGameTV", true, 2, 15)]
    public void EveryChannelListsItsDiamondPacksThenItsCoinPacksLargestFirst(string channel, bool online, int packs, int membership)
    {
        StartOn(channel, online);
        Assert.Equal((packs, membership), (Bridge.GetMoneyCount(), Bridge.GetMonthCardPayProp().id));
        var shelves = Bridge.myPayPropList.Chunk(packs).ToList();
        // Filtering and sorting must leave the shelf unchanged, so a single comparison proves both
        // that it holds only diamond packs and that they are in order.
        Assert.Equal(shelves[0].Where(pack => pack.addDiamond > 0).OrderBy(pack => pack.GetIconIndex()), shelves[0]);
        Assert.Equal(shelves[1].Where(pack => pack.addCoin > 0).OrderBy(pack => pack.GetIconIndex()), shelves[1]);
    }

    [Fact]
    public void AnOrderIsPendingUntilItIsPaidOrTheGameEnds()
    {
        StartOn("desktop");
        Order(2);
        Answer(prompts[^1].No);
        Order(3);
        // Saying No leaves order 2 pending; the payment below removes only order 3, and the
        // restart clears the rest.
        Assert.Equal(["2", "3"], Save.paystrList.Select(order => order.propid));
        Answer(prompts[^1].Yes);
        Assert.Equal(["2"], Save.paystrList.Select(order => order.propid));
        Restart();
        Assert.Empty(Save.paystrList);
    }

    [Fact]
    public void AMembershipIsInTheFileBeforeItIsShown()
    {
        StartOn("desktop");
        int diamonds = Account.diamond;
        Purchase? shown = null;
        // The comparison runs just before the purchase is shown, when the file must already match
        // memory. If this never ran, shown would stay null and the last assertion would fail.
        Bridge.Purchased += purchase => Runtime.BeforeShown(() =>
        {
            Assert.Equal(SaveDump.OfMemory(), SaveDump.OfFile(Save.saveData));
            shown = purchase;
        });
        Buy(9);

        Restart();
        Assert.Equal(["9"], paid);
        Assert.Equal((diamonds + 200, true, 20, "20"), (Account.diamond, Save.IsVip(), Account.ActTotlePay, Save.GetAction(SaveData.Paid)));
        Assert.Contains(shown!.Steps, step => step.rewarddata is { type: RewardType.Card, count: 20 });
    }

    [Fact]
    public void TheShortMembershipCountsAsASingleYuan()
    {
        StartOn("GrivenGameTV");
        Buy(15);
        Assert.Equal((true, 1, "1"), (Save.IsVip(), Account.ActTotlePay, Save.GetAction(SaveData.Paid)));
    }

    [Fact]
    public void APaymentThatIsCancelledOrFailsGivesNothingAndLetsTheNextBegin()
    {
        StartOn("desktop");
        int diamonds = Account.diamond;
        Order(1);
        Order(2);
        // The second order came while the first was still open and raised no prompt of its own,
        // hence the single one. Its refusal, and the failed payment after it, must not block the
        // purchase of product 3.
        Answer(Assert.Single(prompts).No);
        Tavik.Instance.PayResult = EPayResultStatus.Failed;
        Buy(2);
        Tavik.Instance.PayResult = EPayResultStatus.Succeed;
        WatchTransactions();
        Buy(3);
        Assert.Equal(["3"], paid);
        Assert.Equal(diamonds + 250, Account.diamond);
    }

    [Fact]
    public void OverlappingPaymentsEachGiveTheirOwnGoods()
    {
        StartOn("zomek");
        int diamonds = Account.diamond;
        int coins = Account.coin;
        Order(1);
        // On this channel a second order opens its own prompt while the first still waits.
        // Answering the first must then give its 50 diamonds and not the goods of product 4, which
        // was ordered last.
        Order(4);
        Answer(prompts[0].Yes);
        Assert.Equal((diamonds + 50, coins), (Account.diamond, Account.coin));
        Answer(prompts[1].Yes);
        Assert.Equal(["1", "4"], paid);
    }

    [Fact]
    public void TheTopUpTotalBeginsAnewAfterAWeek()
    {
        StartOn("desktop");
        Buy(1);
        Clock += TimeSpan.FromDays(6);
        Buy(2);
        Assert.Equal(15, Account.ActTotlePay);
        // Now 8 days after the first purchase but only 2 after the second: the week runs from the
        // first, so the total drops the 15 and starts again with the 20 of product 3.
        Clock += TimeSpan.FromDays(2);
        Buy(3);
        Assert.Equal(20, Account.ActTotlePay);
    }

    /// <summary>
    /// Product 11 is sold on this channel and takes the place of 3; 13 is not, so the chosen 3 is
    /// bought.
    /// </summary>
    [Theory]
    [InlineData(11, "11")]
    [InlineData(13, "3")]
    public void ATestersProductReplacesTheChosenOneWhereItIsSold(int testProduct, string bought)
    {
        StartOn("desktop");
        Rivizide.openTestPay = testProduct;
        Buy(3);
        Assert.Equal([bought], paid);
    }

    /// <summary>
    /// Reaching the cap exactly is allowed: at 15, 19,000 + 1,000 = 20,000 passes and 20,500 is
    /// refused; at 16 and 17 the limit is 40,000. At 7 even 10 is refused. At 18 no cap applies,
    /// and the sum must not overflow either.
    /// </summary>
    [Theory]
    [InlineData(7, 0, 10, false)]
    [InlineData(15, 19_000, 1000, true)]
    [InlineData(15, 19_000, 1500, false)]
    [InlineData(16, 39_000, 1000, true)]
    [InlineData(17, 39_000, 1500, false)]
    [InlineData(18, int.MaxValue, 1500, true)]
    public void MinorsPayUpToAMonthlyCap(int age, int paidThisMonth, int price, bool allowed) =>
        Assert.Equal(allowed, new Payer(1, "a", age, paidThisMonth, IsVisitor: false, VisitorPayments.Forbidden).Refusal(price) == "");

    [Fact]
    public void OnlineAVisitorIsOfferedToBindAnAccountAndGoodsComeByMail()
    {
        StartOn("desktop", online: true);
        var payer = new Payer(1, "a", 30, 0, IsVisitor: true, VisitorPayments.Forbidden);
        int diamonds = Account.diamond;
        // The lambda reads the local variable at each call, so assigning a new payer below takes
        // effect without setting CurrentPayer again.
        Bridge.CurrentPayer = () => payer;
        Buy(1);
        Assert.Equal((true, 0), (BindPanel.Current != null, paid.Count));

        payer = payer with { IsVisitor = false };
        Buy(1);
        // The callback has run, but the diamonds are unchanged because the goods wait in the mail.
        Assert.Equal(("购买成功\n请前往邮箱领取奖励", diamonds, 1), (prompts[^1].Text, Account.diamond, paid.Count));
    }

    [Fact]
    public void ALoginNamesTheAccountOrTellsWhyItFailed()
    {
        StartOn("rudol");
        List<(string, int)> logins = [];
        GameManager.AccountLogin((name, age) => logins.Add((name, age)));
        Host.Step();
        // Without an account the failure goes to a prompt and the callback is not called, so
        // logins later holds only the two successes.
        Assert.Equal("登录失败NoAccount", Assert.Single(prompts).Text);

        Tavik.Instance.Account = new("Succeed", "42", 17);
        GameManager.AccountLogin((name, age) => logins.Add((name, age)));
        GameManager.WXLogin((name, age) => logins.Add((name, age)), isbinding: false);
        Host.Step();
        Assert.Equal([("P_rudol_42", 17), ("wx_42", 17)], logins);
    }
}
