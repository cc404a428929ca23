/*
 * Drives the tower's shop from the entrance and checks balances, sold marks and the screens that
 * follow a purchase. OpenShop has to run again after Restart, because Shop and Sold read the panel
 * that is open at that moment. Balances are set to exact amounts where a price matters, so the
 * remainder shows what was charged.
 */
namespace Lampshore.Tests.Tower;

public class TowerShopTests : TowerTest
{
    static BCShopPanel Shop => BCShopPanel.Current;

    static bool[] Sold => [.. Shop.itemlist.Select(item => item.Goods.IsSold)];

    void OpenShop()
    {
        OpenEntrance();
        Choose(Entrance.shopBtn);
        Settle();
    }

    void TakeFreeGoods()
    {
        Choose(Shop.itemlist[0].gcom);
        BackTo(Shop);
    }

    [Fact]
    public void TheFreeGoodsAreGivenOnceAndPutTheBadgeOut()
    {
        OpenShop();
        Assert.Empty(Unreachable(Shop));
        int due = Account.coin + Shop.itemlist[0].Goods.reward.count;
        TakeFreeGoods();
        // The second attempt must only bring up the sold-out message; the sum due counts the goods
        // once.
        TakeFreeGoods();

        Assert.Contains(ShopPanel.SoldOut, Toasts);
        Assert.Equal(due, Account.coin);
        Picture("shop-sold");
        Keys(Key.Escape);
        Assert.False(Entrance.shopBtn.Controller("redPoint").IsOn);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void GoodsCostChallengeCoinsAndStaySoldAfterARestart(int position)
    {
        OpenShop();
        var goods = Shop.itemlist[position].Goods;
        int held = DailyMaterialDetailPanel.HeldCount(goods.reward);
        Choose(Shop.itemlist[position].gcom);
        Keys(Key.Return);
        Assert.Contains("挑战币不足", Toasts);
        // The refused purchase left the dialog open, so the next Return buys. One coin more than
        // the price leaves exactly 1.
        Save.AddSilverCoin(goods.price + 1);
        Keys(Key.Return);

        Restart();
        OpenShop();
        Assert.Equal((1, held + goods.reward.count), (Account.silvercoin, DailyMaterialDetailPanel.HeldCount(goods.reward)));
        // IndexOf finds the first sold place, so this also shows that nothing before it was
        // marked.
        Assert.Equal(position, Array.IndexOf(Sold, true));
    }

    [Fact]
    public void TheStockIsReplacedForDiamondsAndForNothingAfterAWeekButNotUnderADialog()
    {
        // Exactly 12 diamonds: one paid replacement costs 5 and leaves 7.
        Save.AddDiamond(12 - Account.diamond);
        OpenShop();
        TakeFreeGoods();
        Choose(Shop.resetBtn);
        Agree();
        Settle();
        Assert.Equal((7, false), (Account.diamond, Sold[0]));

        TakeFreeGoods();
        Choose(Shop.resetBtn);
        // A week passes while the confirmation is open. The old stock stays, still marked as sold,
        // until the dialog is answered; the replacement is then free, and the balance stays at 7.
        Clock = Clock.Date.AddDays(7).AddHours(4);
        Settle();
        Assert.Equal(("即将刷新", true), (TextOf(Shop.gcom, "time"), Sold[0]));
        Agree();
        Settle();
        Assert.Equal((7, false), (Account.diamond, Sold[0]));
    }

    [Theory]
    [InlineData(false, "autochange", "CardGroupPanel")]
    [InlineData(false, "change", "CardGroupPanel")]
    [InlineData(true, "yesBtn", "CardMenuPanel")]
    public void AnOfferAfterBoughtCopiesLeadsOutOfTheShop(bool isInDeck, string answer, string screen)
    {
        OpenShop();
        // The offer differs by case: a hero in the deck can be advanced, while one the player
        // lacks can join the deck.
        var card = isInDeck
            ? Save.GetCardSave(Save.GetCardGroupHeroIdList(Account.DeckId)[0])!
            : Data.GetQuailtyCardDontLimit(Quality.Orange).Select(hero => Save.GetCardSave(hero.id)!).First(one => !one.IsHaveHero());
        DailyCardDetailPanel.GetInstance().Refresh(card.ID, card.CopiesNeeded, price: 0, markSold: () => { });
        Keys(Key.Return);
        if (!isInDeck) Keys(Key.Escape);
        Choose(Front.gcom.Child(answer));

        Assert.NotNull(screen == "CardGroupPanel" ? CardGroupPanel.Current : (GPanelBase?)CardMenuPanel.Current);
        Settle();
        Assert.Equal((null, null), (Shop, DailyCardDetailPanel.Current));
        if (answer == "autochange") Assert.Contains(card.ID, Save.GetCardGroupHeroIdList(Account.DeckId));
        BackTo(Entrance);
    }
}
