/*
 * Shows one chest and the actions its state allows. Open takes a slot of the row, while OpenInShop
 * sets a price first and wraps the type in a new BoxSave. Init binds all buttons and draws the
 * fixed contents; Refresh then runs every frame, derives the state from Due and swaps the buttons
 * when it changes. The actions write to the save or hand over to BoxItem, and close the panel when
 * they succeed.
 */
namespace Lampshore.Game;

/// <summary>A chest of the row or of the shop: what it may hold, and what can be done with it. It follows the save every frame.</summary>
public sealed class BoxDetailPanel() : ScreenPanel<BoxDetailPanel>("main", "BoxDetailPanel")
{
    const float ChestScale = 230;
    const int UsualColumns = 4;
    const string AgreedSound = "ui/ui_match_success";

    BoxSave save;

    /// <summary>None for a chest of the row.</summary>
    MoneyVo? shopPrice;

    UiComponent body;

    /// <summary>Start unlocking, queue, open at once, buy.</summary>
    UiComponent openbtn, waitingbtn, Allbutton, nowopenbtn;

    /// <summary>
    /// Null until the first Refresh, which therefore always sets up the buttons.
    /// </summary>
    View? shown;

    /// <summary>The pages of "c1".</summary>
    enum View { Unlocking, Behind, Locked, Ready, Shop, QueuedNext, QueuedLater }

    /// <summary>The slot that a new member's queue begins with; -1 for a chest of the shop, which has none.</summary>
    public int Slot => shopPrice == null ? save.ID : -1;

    /// <summary>
    /// The order decides: a shop chest has no slot state to ask for, and the queue matters only
    /// when the chest is neither ready nor unlocking and another one is being opened.
    /// </summary>
    View Due =>
        shopPrice != null ? View.Shop
        : save.IsReady ? View.Ready
        : save.IsUnlocking ? View.Unlocking
        : Save.IsOpening() == null ? View.Locked
        : save.iswaiting switch { 0 => View.Behind, 1 => View.QueuedNext, _ => View.QueuedLater };

    MoneyVo OpenNowPrice => new(MoneyVo.Diamond, save.OpenNowPrice);

    public void Open(BoxSave slot)
    {
        save = slot;
        Show(true);
    }

    public void OpenInShop(BoxType type)
    {
        // Set before Open, because Init and Due tell a shop chest by its price.
        shopPrice = ShopChest.PriceOf(type);
        Open(new() { type = type });
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        body = gcom.Component("body");
        control = ControlUITVG.On(gcom);
        control.backBtn = Bind("body.CloseBtn", Close);
        openbtn = Bind("body.n25", StartUnlocking);
        waitingbtn = Bind("body.waiting", Queue);
        Allbutton = Bind("body.n23", () => Wallet.Ask(question: null, OpenNowPrice, OpenNow));
        nowopenbtn = Bind("body.n69", Buy);
        ShowChest();
        mono.OnUpdate = Refresh;
        Refresh();
    }

    /// <summary>
    /// Leaves out parts that are zero: 5400 gives 1 hour 30 minutes, and 0 gives an empty text.
    /// Hours are the total, so 90000 gives 25 hours instead of losing a day.
    /// </summary>
    static string Duration(int seconds)
    {
        var time = TimeSpan.FromSeconds(seconds);
        (int Count, string Unit)[] parts = [((int)time.TotalHours, "小时"), (time.Minutes, "分钟"), (time.Seconds, "秒")];
        return string.Concat(parts.Where(part => part.Count > 0).Select(part => $"{part.Count}{part.Unit}"));
    }

    /// <summary>
    /// The arms are tested from the top, so the third takes only types above GoldBox up to
    /// MemberBox. Higher types have no portal.
    /// </summary>
    static SceneObject? Portal(BoxType type) => type switch
    {
        <= BoxType.SilverBox => UIManager.InitFx("Portal1", new(5)),
        BoxType.GoldBox => UIManager.InitFx("Portal2", new(5)),
        <= BoxType.MemberBox => UIManager.InitFx("Portal3", new(50)),
        _ => null,
    };

    void ShowChest()
    {
        var info = save.GetInfo();
        SetControllerState("c2", (int)save.type - 1);
        body.Text("n2.title").Text = save.type.Description();
        body.Text("des").Text = info.des;
        body.Text("needTimeText").SetVar("time", Duration(info.NeedTime));
        body.Graph("n1").Host(GameManager.InitChest(save.type, "idle2").Owner, ChestScale);
        body.Graph("boxBackgroundEffect").Host(Portal(save.type));
        if (shopPrice != null) PriceButton.Show(nowopenbtn, shopPrice);

        // An ordinary chest's cards stand in the preview in the order: certain ones, then those that may come.
        int certain = save.type <= BoxType.MemberBox ? info.itemQualityCount.Values.Sum() : int.MaxValue;
        // With three certain cards, indexes 0 to 2 are plain and a card at 3 is marked "maybe".
        // For types above MemberBox the limit is int.MaxValue, so no card is marked.
        foreach (var (index, reward) in ChestDraw.Of(save.type, isPreview: true).Index())
        {
            var item = body.List("list").AddItem();
            bool isCard = reward.type == RewardType.Card;
            item.Controller("c1").IsOn = !isCard;
            item.Controller("maybe").IsOn = isCard && index >= certain;
            item.Controller("quality").Index = (int)reward.quality;
            item.Text("count").Text = $"x{reward.count}";
            var form = reward.type == RewardType.Hero ? RewardForm.Picture : RewardForm.Counted;
            if (!isCard) RewardItem.On(item.Component("n1"), reward, form, named: false);
        }
        var contents = body.List("list");
        // Five items give 3 columns and eight give 4; nine give 5, which also turns "many" on.
        if (contents.ItemCount > UsualColumns) contents.Columns = (contents.ItemCount + 1) / 2; // two even rows
        GetController("many").IsOn = contents.Columns > UsualColumns;
    }

    /// <summary>
    /// Price and clock change with time and are written each frame. Buttons and focus are touched
    /// only when the state changes; otherwise the player's focus would be reset every frame.
    /// </summary>
    void Refresh()
    {
        if (IsDismissed || save.IsEmpty) return;
        PriceButton.Show(Allbutton, OpenNowPrice);
        body.Text("n18").Text = GameManager.ClockText(TimeSpan.FromSeconds(Math.Max(0, save.SecondsLeft)));
        if (shown == Due) return;
        shown = Due;
        SetControllerState("c1", (int)shown);
        UiObject[] buttons = shown switch
        {
            View.Unlocking or View.QueuedNext => [Allbutton],
            View.Behind or View.QueuedLater => [waitingbtn, Allbutton],
            View.Locked => [openbtn, Allbutton],
            View.Shop => [nowopenbtn],
            _ => [],
        };
        SetFocusBelow(wayOut: control.backBtn, buttons);
        // The membership test applies to both queue states, as "or" belongs to the pattern and &&
        // binds before ||. The first button gets the focus if it costs nothing or is the shop's
        // purchase. A ready chest has no buttons, but neither flag holds for it.
        bool isFree = shown == View.Locked || shown is View.Behind or View.QueuedLater && Save.IsVip();
        bool isChosen = shown == View.Shop;
        if (isFree || isChosen) control.ChangeChooseBtn(buttons[0].Get<TVBtnG>());
    }

    void StartUnlocking()
    {
        // The start time and the queue change together or not at all.
        Save.Atomically(() =>
        {
            Save.UpdateBoxStartTime(TimeUtil.GetNowTime(), save.ID);
            Save.BoxLineUp(-1);
        });
        Ui.Inform("开始解锁");
        Agree();
    }

    void Queue()
    {
        // Without membership nothing is queued, and this panel stays open beneath the offer.
        if (!Save.IsVip())
        {
            MonthCardPanel.GetInstance().Open(showTip: false);
            return;
        }
        // A locked chest joins the queue; one that is already waiting moves forward in it.
        if (save.IsLocked) Save.BoxLineUp(save.ID);
        else Save.BoxCutInLine(save.ID);
        Agree();
    }

    void Agree()
    {
        Audio.PlaySound(AgreedSound);
        BoxListPanel.Current?.RefushBoxUi();
        Close();
    }

    void OpenNow()
    {
        // Read once before the opening, since MarkOpenedEarly then takes the chest; the amount
        // paid is thus the one checked for the statistics.
        var price = OpenNowPrice;
        // When this fails the panel stays open and nothing is reported.
        if (!BoxItem.Open(save.type, MarkOpenedEarly, price, "quickbox")) return;
        if (price.count > 0) StatisticsManager.Instance.BuyItem(StatisticsBuyItemType.QuickOpenBox, save.type.Description() + "(快速)");
        CloseAtOnce();
    }

    void MarkOpenedEarly()
    {
        Save.CheckTaskByType(TaskType.OpenBoxDiamondSpeedUp, 1);
        BoxItem.TakeEarly(save);
    }

    /// <summary>
    /// The mark is handed over as an action, so the chest counts as bought only when BoxItem.Open
    /// runs it.
    /// </summary>
    void Buy() =>
        ShopChest.Sell(save.type, this, () => BoxItem.Open(save.type, () => ShopChest.MarkBought(save.type), shopPrice, ShopChest.Useway));
}
