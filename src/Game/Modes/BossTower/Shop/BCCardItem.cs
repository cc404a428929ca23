/*
 * Puts one entry of the tower shop's saved stock on the shelf and sells it on a click. Goods is
 * built anew from the entry at each access, so drawing and clicking follow its current state. Free
 * goods skip the dialog, but every purchase is handed BuySuccess, which marks the entry sold and
 * saves it.
 */
using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>One of the goods in the tower's shop. The main shop's dialogs sell it.</summary>
public sealed class BCCardItem : GPanelBase
{
    /// <summary>Its entry in the saved stock.</summary>
    readonly JsonNode itemdata;

    public BCCardItem(UiList shelves, JsonNode itemdata)
    {
        Init(shelves.AddChild(UiPackages.Create("shop", "NewShopItem")));
        this.itemdata = itemdata;
        gcom.SetClick(OnClick);
        Refresh();
    }

    public ShopItemVo Goods => new()
    {
        reward = new(Kind, itemdata.Int("id"), itemdata.Int("count")),
        price = itemdata.Int("price"),
        priceType = MoneyVo.SilverCoin,
        state = itemdata.Int("hasbuy"),
    };

    /// <summary>
    /// An entry without a type is a card.
    /// </summary>
    RewardType Kind => itemdata["type"] == null ? RewardType.Card : (RewardType)itemdata.Int("type");

    public void Refresh() => ShopPanel.RenderGoods(gcom, Goods);

    void OnClick()
    {
        var goods = Goods;
        if (goods.IsSold) ShopPanel.TellSold();
        else if (!GameManager.CheckRewardIsCorrect(goods.reward)) Ui.Notice(goods.reward.GetDesSmall());
        else if (goods.reward.type == RewardType.Card)
            DailyCardDetailPanel.GetInstance().Refresh(goods.reward.id, goods.reward.count, goods.price, BuySuccess);
        else if (goods.IsFree) DailyMaterialDetailPanel.BuySuccess(goods.reward, BuySuccess);
        else DailyMaterialDetailPanel.GetInstance().Refresh(goods.reward, goods.price, BuySuccess);
    }

    /// <summary>Runs in the transaction that pays and grants.</summary>
    void BuySuccess()
    {
        // The shop panel passes in the node of the stock itself, so this write changes what the
        // next line saves.
        itemdata["hasbuy"] = ShopItemVo.Sold;
        Save.SaveBCShopItem();
    }
}
