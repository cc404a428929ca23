/*
 * Three errands that spend money: one on the month card, one in the main shop, one in the tower's
 * shop. Each names the hub entry it starts from, and its Next picks the button for the screen in
 * front from the account and the stock as they stand at that moment, so no shopping list is kept
 * between presses. Both shops report themselves wanted at any time, so it is the shelf search,
 * handed to OrRest with a time span, that tells whether there is anything to buy.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>What his pocket money is for.</summary>
sealed class Membership(Hands hands) : Errand(hands)
{
    protected override HubEntry Door => Doors.Membership;

    protected override bool IsWanted => Door.IsShown && PocketMoney.Count() >= Rivizide.GetInstance().GetMonthCardPayProp().price;

    protected override UiObject? Next(GPanelBase screen) => screen is MonthCardPanel ? screen.gcom.Child("body.SureBtn") : null;
}

/// <summary>The free goods of the day, and the members' chest and materials for coins while he has plenty.</summary>
sealed class Shop(Hands hands) : Errand(hands)
{
    const int PlentyOfCoins = 15_000;

    protected override HubEntry Door => Doors.Shop;

    protected override bool IsWanted => true;

    /// <summary>
    /// A detail panel whose BuyState is on matches no arm and gives null, so its buy button is
    /// pressed only while that state is off.
    /// </summary>
    protected override UiObject? Next(GPanelBase screen) => screen switch
    {
        ShopPanel shop => OrRest(NextOnShelves(shop), NextSitting),
        DailyMaterialDetailPanel when !screen.GetController("BuyState").IsOn => screen.gcom.Child("body.buyBtn"),
        BoxDetailPanel => screen.gcom.Child("body.n69"),
        _ => null,
    };

    static UiObject? NextOnShelves(ShopPanel shop)
    {
        // The position found in the configuration serves as index into the panel's list, so the
        // two must keep the same order.
        if (RedPointState.GetShopFixedItemState())
            return shop.fixedItemList[Array.FindIndex(GameConfig.GetInstance().GetShopFixedItemList(), goods => goods.IsFree)];
        if (RedPointState.GetShopMemberBoxState() && Account.coin >= PlentyOfCoins) return shop.memberBoxBtn;
        // The reserve must survive the purchase here, while the chest above only asks for it
        // beforehand: with 16000 coins a material for 1000 passes and one for 1001 does not.
        int slot = shop.Stock.shopMaterialVos.FindIndex(
            goods => goods is { IsSold: false, priceType: MoneyVo.Coin } && Account.coin - goods.price >= PlentyOfCoins);
        return slot < 0 ? null : shop.materialList[slot];
    }
}

/// <summary>Whatever his challenge coins buy in the tower's shop, which he has restocked when they pile up.</summary>
sealed class TowerShop(Hands hands) : Errand(hands)
{
    const int PileOfCoins = 400, DiamondsToSpare = 20;

    public override string Outcome => "tower shop";

    protected override HubEntry Door => Doors.Tower;

    protected override bool IsWanted => true;

    protected override UiObject? Next(GPanelBase screen) => screen switch
    {
        ChallengeEntrancePanel doors => doors.shopBtn,
        BCShopPanel shop => OrRest(NextOnShelves(shop), NextDay),
        DailyCardDetailPanel or DailyMaterialDetailPanel when !screen.GetController("BuyState").IsOn => screen.gcom.Child("body.buyBtn"),
        _ => null,
    };

    /// <summary>
    /// Restocking needs empty shelves as well as the money: with 500 silvercoin and one unsold item
    /// at 600 the answer is null, not the reset button.
    /// </summary>
    static UiObject? NextOnShelves(BCShopPanel shop) =>
        shop.itemlist.Find(item => !item.Goods.IsSold && item.Goods.price <= Account.silvercoin)?.gcom
        ?? (shop.itemlist.TrueForAll(item => item.Goods.IsSold) && Account is { silvercoin: >= PileOfCoins, diamond: >= DiamondsToSpare }
            ? shop.resetBtn
            : null);
}
