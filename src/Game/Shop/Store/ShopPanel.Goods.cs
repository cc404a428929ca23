/*
 * Builds and redraws the members' page and the materials page, and sells from them.
 * AddShopMemberList and AddMaterialList create the buttons once; RefreshGoods later fills them by
 * index from the save and from Stock, so the order of goods and buttons must stay the same. A
 * click goes to BuyFixedItem, BuyMaterialItem or BuyBoxItem, which check the state at that moment
 * before any money is asked for. Marking goods as sold also sets owesThanks, which the next
 * RefreshGoods turns into one wink. CountDown shows the time left and rolls new materials when it
 * is over.
 */
namespace Lampshore.Game;

// What is sold for the game's own money: the members' page and the materials. Both show the save anew whenever the focus comes back.
public sealed partial class ShopPanel
{
    public const string SoldOut = "商品已售出，请等待下次刷新";

    const string MemberMark = "[img=ui://Lib/UI_zjm_hy_1]";
    const float ChestScale = 150;

    /// <summary>
    /// An item's index here is also its index in the save's newMysFix and in fixedItemList.
    /// </summary>
    readonly ShopItemVo[] shopFixedItems = GameConfig.GetInstance().GetShopFixedItemList();

    UiComponent memberPage;

    /// <summary>Something has been bought, and the hostess has not thanked for it yet.</summary>
    bool owesThanks;

    /// <summary>The account level from which each slot of the materials sells; further slots go by the last. All are open.</summary>
    public int[] materialUnlockLv { get; } = [0, 0, 0, 0];

    public MaterialStock Stock { get; } = new();
    public UiComponent memberBoxBtn { get; private set; }
    public UiList fixedItemList { get; private set; }
    public UiList materialList { get; private set; }

    /// <summary>Days; or hours and minutes; or minutes; or seconds.</summary>
    public static string RemainText(TimeSpan left) => left switch
    {
        { Days: > 0 } => $"{left.Days}天",
        { Hours: > 0 } => $"{left.Hours}小时{left.Minutes}分钟",
        { Minutes: > 0 } => $"{left.Minutes}分钟",
        _ => $"{Math.Max(0, left.Seconds)}秒",
    };

    /// <summary>Above the goods, so that they can be seen.</summary>
    public static void TellSold() => Ui.Notice(SoldOut, high: true);

    public void SetMonthlyPassBuyState(bool hasBuy) => memberPage.Controller("MonthCardState").IsOn = hasBuy;

    public void RefreshMonthlyPassRemainTime()
    {
        // Brings the membership's time up to date first, because the test and the text below
        // depend on it.
        Save.UpdateRelateTimeMonthCard();
        if (Save.IsVip()) memberPage.Text("MonthCardRemainTimeText").SetVar("time", RemainText(MonthCardPanel.End - TimeUtil.GetNowTime()));
    }

    public void ChangeMemberBoxBuyState(bool hasBuy)
    {
        memberBoxBtn.Controller("State").IsOn = hasBuy;
        RefreshMemberBoxRedPoint();
    }

    public void RefreshMemberBoxRedPoint()
    {
        GameManager.SetRedPointState(memberBoxBtn, RedPointState.GetShopMemberBoxState());
        // The tab's mark is refreshed along with the box's, as buying the box can change both.
        GameManager.SetRedPointState(shopButtonList[(int)ShopJumpType.Number], RedPointState.GetShopButtonState());
    }

    /// <summary>Puts a chest up for sale. Without a kind, the place only promises one.</summary>
    public static void RenderBoxItem(UiComponent button, BoxType boxType)
    {
        bool isOnSale = boxType != BoxType.Null;
        string mark = boxType == BoxType.MemberBox ? MemberMark : "";
        // Bound for a mere promise too; BuyBoxItem then does nothing for Null.
        button.SetClick(() => BuyBoxItem(boxType));
        button.Text("nameText").Text = isOnSale ? mark + boxType.Description() : "敬请期待";
        button.Child("tag").Visible = isOnSale;
        button.Graph("boxGraph").Host(isOnSale ? GameManager.InitChest(boxType, "idle2").Owner : null, ChestScale);
        if (isOnSale) PriceButton.Show(button.Component("tag"), ShopChest.PriceOf(boxType));
    }

    static List<UiComponent> AddWares(UiList list, int count, Action<int> buy) =>
    [
        .. Enumerable.Range(0, count).Select(index =>
        {
            var button = list.AddChild(UiPackages.Create("shop", "NewShopItem"));
            button.SetClick(() => buy(index));
            return button;
        }),
    ];

    internal static void RenderGoods(UiComponent button, ShopItemVo goods, string mark = "")
    {
        RewardItem.On(button.Component("Item"), goods.reward).Form = RewardForm.Counted;
        button.Text("nameText").Text = mark + goods.reward.GetName();
        button.Controller("sold").IsOn = goods.IsSold;
        // The red point marks only what can be had now for nothing: free and not yet sold.
        GameManager.SetRedPointState(button, goods.IsFree && !goods.IsSold);
        if (goods.IsFree) button.Text("tag.price").Text = "免费";
        else PriceButton.Show(button.Component("tag"), goods.Price);
    }

    static void BuyBoxItem(BoxType boxType)
    {
        // Asked of the save on the click, because the button keeps its handler after the box is
        // bought.
        if (boxType == BoxType.MemberBox && !Save.HaventBuyMemberBox()) TellSold();
        else if (boxType != BoxType.Null) BoxDetailPanel.GetInstance().OpenInShop(boxType);
    }

    void AddShopMemberList()
    {
        memberPage = AddPage("会员", "NewBoxItem");
        var banner = memberPage.Button("MonthCardBtn");
        banner.SetClick(() => MonthCardPanel.GetInstance().Open(showTip: false));

        memberBoxBtn = memberPage.Button("MemberBox");
        RenderBoxItem(memberBoxBtn, BoxType.MemberBox);

        fixedItemList = memberPage.List("FixedItemList");
        // The member box stands beside the shelves and leads each row, so a shelf holds one item
        // fewer than Columns. With 5 columns, 8 items make two shelves of 4, and going left from
        // either reaches the box.
        var shelves = AddWares(fixedItemList, shopFixedItems.Length, BuyFixedItem).Chunk(Columns - 1);
        SetUpControl(memberPage, [[banner], .. shelves.Select(shelf => shelf.Prepend(memberBoxBtn).ToList())]);
    }

    void AddMaterialList()
    {
        var page = AddPage("装备", "NewCommonItem");
        page.Controller("stores").IsOn = Stock.shopMaterialVos.Count <= Columns;
        materialList = page.List("ShopItemList");
        SetUpControl(page, [.. AddWares(materialList, Stock.shopMaterialVos.Count, BuyMaterialItem).Chunk(Columns)]);
    }

    void RefreshGoods()
    {
        foreach (var (index, goods) in shopFixedItems.Index())
        {
            // The save decides what is sold, and a purchase writes only there; the item's own
            // state is a copy made here for drawing.
            goods.state = Save.account.newMysFix[index];
            RenderGoods(fixedItemList[index], goods, goods.IsFree ? "" : MemberMark);
        }
        foreach (var (index, goods) in Stock.shopMaterialVos.Index()) RenderMaterialItem(index, goods);
        SetMonthlyPassBuyState(Save.IsVip());
        RefreshMonthlyPassRemainTime();
        ChangeMemberBoxBuyState(!Save.HaventBuyMemberBox());

        if (owesThanks) Ui.ModelController.Wink();
        // Cleared after the wink, so several purchases between two refreshes earn one.
        owesThanks = false;
    }

    /// <summary>
    /// With four entries, slot 6 uses the entry at index 3.
    /// </summary>
    int UnlockLevel(int slot) => materialUnlockLv[Math.Min(slot, materialUnlockLv.Length - 1)];

    bool IsLocked(int slot) => Save.account.accountlv < UnlockLevel(slot);

    void RenderMaterialItem(int slot, ShopItemVo goods)
    {
        var button = materialList[slot];
        RenderGoods(button, goods);
        button.Controller("lock").IsOn = IsLocked(slot);
        button.Text("unlockLevelText").SetVar("level", UnlockLevel(slot));
    }

    void BuyFixedItem(int index)
    {
        var goods = shopFixedItems[index];
        // The order matters: sold goods are reported before membership is asked for, and free
        // goods need no membership.
        if (Save.account.newMysFix[index] == ShopItemVo.Sold) TellSold();
        else if (!goods.IsFree && !Save.IsVip()) MonthCardPanel.GetInstance().Open(showTip: true);
        else RewardPubPanel.Buy(question: null, goods.Price, [goods.reward], mark: _ => MarkSold());

        // Runs as the purchase's mark, so the sold state and the task are recorded together with
        // the grant.
        void MarkSold()
        {
            Save.ChangeFixedBuyState(index, ShopItemVo.Sold);
            CountPurchase();
        }
    }

    void BuyMaterialItem(int index)
    {
        // Holds the object, not the slot. Stock saves only the goods in its present list, so a
        // roll before payment would lose the sold mark; CountDown therefore waits while the dialog
        // is open.
        var goods = Stock.shopMaterialVos[index];
        if (IsLocked(index)) Ui.AddNoticePanel($"商品未解锁！\n帐号等级达到{UnlockLevel(index)}级即可购买", showno: false, yesact: null);
        else if (goods.IsSold) TellSold();
        else DailyMaterialDetailPanel.GetInstance().Refresh(goods, MarkSold);

        void MarkSold()
        {
            Stock.MarkSold(goods);
            CountPurchase();
        }
    }

    void CountPurchase()
    {
        Save.CheckTaskByType(TaskType.MasterBuy, 1);
        owesThanks = true;
    }

    void CountDown()
    {
        // Called before the time left is worked out, because it also updates the time on which
        // that depends.
        bool isDue = MaterialStock.CheckRefresh();
        var left = MaterialStock.refreshCarDateTime - TimeUtil.GetNowTime();
        // Goods rolled at 09:30 count from 00:00, so the countdown ends at 12:00:01. At 12:00:00
        // they are due, but one second is still shown.
        if (left > TimeSpan.Zero)
        {
            var line = gcom.Text("RefreshTimeText");
            line.SetVar("hour", left.Hours > 0 ? GameManager.Digits(left.Hours) + "小时" : "");
            line.SetVar("minute", GameManager.Digits(left.Minutes) + "分钟");
            line.SetVar("second", GameManager.Digits(left.Seconds) + "秒");
        }
        else if (isDue && DailyMaterialDetailPanel.Current == null) // what the player is looking at must stay for sale
        {
            // The roll moves the saved time to the latest boundary, so the next call counts down
            // again. It yields as many goods as before, so the existing buttons fit.
            Stock.RefreshRandomMaterialItemInfo();
            RefreshGoods();
        }
    }
}
