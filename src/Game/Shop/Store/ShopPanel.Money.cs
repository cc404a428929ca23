/*
 * Sells packs for real money, both from the shop's page and when a purchase fails for lack of
 * funds. OfferMoney sorts a shortage by its kind: challenge coins only bring a notice, crystals
 * lead to the exchange, and the rest gets one pack from PackForShortage. The page gets its packs
 * from Packs and draws them with RenderMoneyItem. Both ways put the same Question and end in
 * PayYes, which passes the pack to the payment bridge.
 */
namespace Lampshore.Game;

// Packs of diamonds and coins for real money: their page, and the offer to a player who is short.
public sealed partial class ShopPanel
{
    /// <summary>What a yuan buys without a bonus.</summary>
    const int DiamondsPerYuan = 10, CoinsPerYuan = 10_000;

    /// <summary>What one channel wants offered for a shortage.</summary>
    const int PickyCoinPack = 20, PickyDiamondPack = 17;

    /// <param name="type">See <see cref="MoneyVo"/>.</param>
    public static string GetNoticeWord(int type) => (type == MoneyVo.Coin ? "金币不足\n" : "钻石不足\n") + Question(PackForShortage(type));

    /// <summary>
    /// Chooses the pack on consent, by the same rule as GetNoticeWord, so the text and the payment
    /// must be given the same type.
    /// </summary>
    public static Action GetTargetAct(int type) => () => PayYes(PackForShortage(type));

    internal static void OfferMoney(MoneyShortage shortage)
    {
        if (shortage.Type == MoneyVo.SilverCoin) Ui.Notice("挑战币不足");
        else if (shortage.Type == MoneyVo.Crystal)
            ExchangePanel.GetInstance().Refresh(ExchangePanel.Crystals, shortage.Missing, shortage.Price);
        else Ui.AddNoticePanel(GetNoticeWord(shortage.Type), showno: true, GetTargetAct(shortage.Type), isMoney: true);
    }

    /// <summary>Largest first.</summary>
    static List<PayProp> Packs(bool isCoin)
    {
        var bridge = Rivizide.GetInstance();
        int moneyCount = bridge.GetMoneyCount();
        // The list holds the diamond packs first and then as many coin packs. With a count of 6,
        // diamonds are entries 0 to 5 and coins 6 to 11.
        return [.. bridge.myPayPropList.Skip(isCoin ? moneyCount : 0).Take(moneyCount)];
    }

    static PayProp PackForShortage(int type)
    {
        bool isCoin = type == MoneyVo.Coin;
        bool isPicky = PlatformConfig.IsChannel(PlatformConfig.Murbo);
        // If the channel lacks its special pack, the largest one is taken, as for other channels.
        // That needs at least one pack of the kind.
        return (isPicky ? Rivizide.GetInstance().getProp(isCoin ? PickyCoinPack : PickyDiamondPack) : null) ?? Packs(isCoin)[0];
    }

    /// <summary>
    /// Coins take precedence: a pack with any coins is shown and counted as coins.
    /// </summary>
    static MoneyVo Content(PayProp pack) => pack.addCoin > 0 ? new(MoneyVo.Coin, pack.addCoin) : new(MoneyVo.Diamond, pack.addDiamond);

    static string Question(PayProp pack) =>
        $"是否花费{pack.PriceText}购买\n<img src='{Content(pack).Icon}' width='40' height='40'/>x{Content(pack).count}";

    static void PayYes(PayProp pack) => Rivizide.GetInstance().CallPay(pack);

    static void BuyMoneyItem(PayProp pack) => Ui.AddNoticePanel(Question(pack), showno: true, () => PayYes(pack), isMoney: true);

    static void RenderMoneyItem(UiComponent button, PayProp pack)
    {
        // The division comes first and drops a part of a yuan. A pack of 66 diamonds for 6 yuan
        // shows 60 and a bonus of 6.
        int plain = pack.price / PayProp.FenPerYuan * (pack.addCoin > 0 ? CoinsPerYuan : DiamondsPerYuan);
        int bonus = Content(pack).count - plain;
        button.Controller("type").Index = pack.GetIconIndex();
        button.Text("titleText").SetVar("title", pack.Des);
        button.Text("numberText").SetVar("number", plain);
        button.Text("extraNumberText").SetVar("number", bonus);
        button.Child("ExtraNumberGroup").Visible = bonus > 0;
        button.Text("tag.price").Text = pack.PriceText;
        button.SetClick(() => BuyMoneyItem(pack));
    }

    /// <summary>Fills one shelf, and answers the places that have a pack.</summary>
    static List<UiComponent> AddPacks(UiList list, bool isCoin)
    {
        var packs = Packs(isCoin);
        var places = new List<UiComponent>();
        for (int place = 0; place < Columns; place++)
        {
            var button = list.AddChild(UiPackages.Create("shop", "ShopMoneyItem"));
            button.Controller("kind").IsOn = isCoin;
            button.Controller("state").IsOn = place >= packs.Count;
            // An empty place keeps its button on the shelf but is not answered, so the controls
            // pass over it.
            if (place >= packs.Count) continue;
            RenderMoneyItem(button, packs[place]);
            places.Add(button);
        }
        // Packs come largest first, so the sparkle falls on the largest.
        places[0].Graph("effectGraph").Host(UIManager.InitFx("SparkleYellow", new(100)));
        return places;
    }

    void AddMoneyList()
    {
        var page = AddPage("货币", "NewCommonItem");
        page.Controller("tall").IsOn = true;
        var list = page.List("ShopItemList");
        // Both calls add to the same list, so their order puts the diamonds above the coins.
        SetUpControl(page, [AddPacks(list, isCoin: false), AddPacks(list, isCoin: true)]);
    }
}
