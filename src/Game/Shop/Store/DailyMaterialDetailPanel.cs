/*
 * Shows one item with its price, picture, description and the amount already held, and sells it
 * once. Refresh stores the goods and the callback, then shows the dialog, whose Init draws from
 * them. BuyEvent hands payment, grant and sold mark to RewardPubPanel.Buy, and ShowSold runs once
 * the goods are bought. Prices in challenge coins come through the second Refresh, which wraps
 * them in a ShopItemVo so that the rest of the code sees one kind of goods.
 */
namespace Lampshore.Game;

/// <summary>Sells anything but hero cards, for the shop and for the tower's.</summary>
public sealed class DailyMaterialDetailPanel() : ScreenPanel<DailyMaterialDetailPanel>("Lib", "DailyMaterialDetailPanel")
{
    const int TowerPurses = 8;

    ShopItemVo goods;
    Action markSold;
    UiComponent body;

    /// <summary>Gives goods that cost nothing, without the dialog.</summary>
    /// <param name="markSold">Runs in the transaction that grants them.</param>
    public static void BuySuccess(Reward reward, Action markSold)
    {
        RewardPubPanel.Claim([reward], _ => markSold());
        TellBought();
    }

    /// <summary>How many of that kind the player has; 0 for kinds that are not kept.</summary>
    public static int HeldCount(Reward reward) => reward.type switch
    {
        RewardType.Coin => Save.account.coin,
        RewardType.Diamond => Save.account.diamond,
        RewardType.Card => Save.GetCardSave(reward.id)?.Count,
        RewardType.RunePiece => Save.account.runepiece,
        RewardType.ChessPlayerPiece => Save.GetChessPlayerSave(reward.id)?.piececount,
        RewardType.Crystal => Save.account.crystal,
        RewardType.RuneGiftBag => Save.GetRuneGiftCount(reward.id),
        RewardType.Rune => Save.GetRuneSave(reward.id)?.Count,
        RewardType.SilverCoin => Save.account.silvercoin,
        RewardType.ChallengeTicket => Save.account.challengeTicket,
        RewardType.MagicDrug => Save.account.MagicDrug,
        RewardType.RageDrug => Save.account.RageDrug,
        RewardType.Material => Save.GetMaterialSaveById(reward.id)?.count,
        RewardType.Sticket => Save.account.Sticket,
        RewardType.MaterialGift => Save.GetMaterialGiftCount(reward.id),
        RewardType.OneCoinVoucher => Save.account.coinCall1,
        RewardType.TenCoinVoucher => Save.account.coinCall10,
        RewardType.OneDiamondVoucher => Save.account.diaCall1,
        RewardType.TenDiamondVoucher => Save.account.diaCall10,
        _ => null,
    } ?? 0;

    /// <param name="markSold">Runs in the transaction that pays and grants.</param>
    public void Refresh(ShopItemVo goods, Action markSold)
    {
        // Stored before Show, because Init reads the price and the reward.
        this.goods = goods;
        this.markSold = markSold;
        Show(true);
    }

    /// <summary>For the tower's shop, whose prices are in challenge coins.</summary>
    public void Refresh(Reward reward, int price, Action markSold) =>
        Refresh(new() { reward = reward, price = price, priceType = MoneyVo.SilverCoin }, markSold);

    public override void Init(UiComponent component)
    {
        base.Init(component);
        body = gcom.Component("body");
        var bar = Ui.AddAccountBar(gcom.Component("account"));
        if (goods.priceType == MoneyVo.SilverCoin) bar.SetControllerState("c3", TowerPurses);
        var buy = Bind("body.buyBtn", BuyEvent);
        SetFocusBelow(wayOut: Bind("body.CloseBtn", Close), buy);
        // The buy button gets the cursor unless the price is scarce and the focus came by itself.
        // In that case the cursor is not moved there, so a stray press does not spend what is hard
        // to earn.
        if (!goods.Price.IsScarce || !UIControlG.FocusCameByItself) control.ChangeChooseBtn(buy.Get<TVBtnG>());
        RefreshShow();
    }

    public void BuyEvent()
    {
        // ShowSold turns BuyState on, so a second press only tells the player that the goods are
        // sold.
        if (GetController("BuyState").IsOn) ShopPanel.TellSold();
        else RewardPubPanel.Buy(question: null, goods.Price, [goods.reward], _ => markSold(), bought: ShowSold, useway: "dailycard");
    }

    /// <summary>
    /// Shared by the purchase here, by goods given free and by the card dialog, so a change of
    /// sound or words reaches all three.
    /// </summary>
    internal static void TellBought()
    {
        Audio.PlaySound("ui/draw_card");
        Ui.Inform("购买成功", high: true);
    }

    static VocationType VocationOf(Reward reward)
    {
        if (reward.type != RewardType.Material) return VocationType.ALL;
        // A material without info is looked up as equipment 0. If no equipment is found, the
        // result is NULL, which differs from the ALL of goods that are not materials.
        return Data.GetHeroEquipById(Data.GetMaterialInfoById(reward.id)?.heroEquip ?? 0)?.vocation ?? VocationType.NULL;
    }

    void RefreshShow()
    {
        var reward = goods.reward;
        RewardItem.On(body.Component("material"), reward).Form = RewardForm.Picture;
        PriceButton.Show(body.Button("buyBtn"), goods.Price);
        body.Text("materialnameText").Text = reward.GetName();
        // A reward type without info adds nothing, which leaves just the picture.
        body.Text("materialDes").Text = "[img=ui://Lib/UI_yk_d2]" + Data.GetRewardTypeInfo((int)reward.type)?.GetDes(reward.id);
        body.Text("sellCount").Text = $"x{reward.count}";
        // Pages start at 0 and qualities at 1, so quality 3 shows page 2. With 5 pages, quality 0
        // is held at page 0 and quality 7 at page 4.
        SetControllerState("Quality", Math.Clamp((int)reward.GetQuality() - 1, 0, GetControllerPageCount("Quality") - 1));
        SetControllerState("Vocation", (int)VocationOf(reward));
        RefreshHaveCount();
    }

    void RefreshHaveCount() => body.Text("MaterialCount").Text = $"{HeldCount(goods.reward)}";

    void ShowSold()
    {
        GetController("BuyState").IsOn = true;
        // Read from the save again, because the purchase has just changed the amount.
        RefreshHaveCount();
        TellBought();
    }
}
