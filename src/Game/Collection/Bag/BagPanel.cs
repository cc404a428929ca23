/*
 * Shows the bag as a paged rack of slots with an information pane. Init wires the tabs, the rack
 * and the focus between them, and only then chooses the first page. SelectPag closes the pane and
 * has UpdataList rebuild Slots from BagContents, one RewardButton for each filled slot. A slot
 * that gains the focus calls back into ChooseItem, which keeps it in Chosen and fills the pane.
 * Pictures are drawn late, by DrawSlotsInView, after each fill and on scrolling.
 */
namespace Lampshore.Game;

/// <summary>The storeroom: four pages of things in a rack, and the chosen one on the keg beside it.</summary>
public sealed partial class BagPanel() : ScreenPanel<BagPanel>("bag", "BagPanel")
{
    const int Columns = 6, FewestSlots = 36, RowsInView = 4;

    public UiComponent matierialBtn, consumeItemBtn;

    Tabs tabs;
    UiList itemlistObj;
    ControlUITVG listcontrol;

    /// <summary>
    /// The tab's index is cast straight to a page, so the order of the buttons in Init must match
    /// the values of BagPage.
    /// </summary>
    public BagPage pagIndex => (BagPage)tabs.Index;

    /// <summary>The filled slots of the page.</summary>
    public List<RewardButton> Slots { get; private set; } = [];

    /// <summary>The slot that the information pane tells of; none while that is closed.</summary>
    public RewardButton? Chosen { get; private set; }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        App.backtype = BackMainType.Bag;
        Ui.AddAccountBar(gcom.Component("account"));
        matierialBtn = gcom.Button("matierialBtn");
        consumeItemBtn = gcom.Button("consumeItemBtn");
        tabs = new([gcom.Button("itemBtn"), matierialBtn, gcom.Button("heroPieceBtn"), consumeItemBtn], lit: "choose", SelectPag);
        SetFocusGrid(columns: 1, tabs.Buttons).backBtn = Bind("CloseBtn", Close);
        control.onPanelChange = CloseDetail;

        itemlistObj = gcom.List("itemList");
        itemlistObj.Scroll.Scrolled += DrawSlotsInView;
        listcontrol = ControlUITVG.On(itemlistObj);
        control.Adjoin(enterKey.Right, listcontrol);
        BindUseArea();

        // SelectPag uses itemlistObj and listcontrol, so the first page is chosen only after both
        // are set.
        tabs.Bind(followsFocus: true, again: EnterRack).Choose((int)BagPage.Items);
        RefreshButtonNewState();
        openAct = BagGuide.Offer;
    }

    public void RefreshButtonNewState()
    {
        // Three kinds share the mark on one button. RewardButton files every reward type that it
        // does not name under Potion.
        BagItemKind[] consumables = [BagItemKind.Potion, BagItemKind.RuneGift, BagItemKind.MaterialGift];
        matierialBtn.Controller("new").IsOn = GameManager.BagItemNewNotEmpty(BagItemKind.Material);
        consumeItemBtn.Controller("new").IsOn = consumables.Any(GameManager.BagItemNewNotEmpty);
    }

    /// <summary>
    /// Called on the first click on a slot. It moves only the focus; the slot's own focus callback
    /// then leads to ChooseItem.
    /// </summary>
    public void ChangeListControl(RewardButton slot)
    {
        listcontrol.ChangeChooseBtn(slot.gcom.Get<TVBtnG>());
        listcontrol.Focus();
    }

    public void ChooseItem(RewardButton slot)
    {
        // Choosing the same slot again must not replay the transition. CloseDetail clears Chosen,
        // so after it the same slot is described afresh.
        if (slot == Chosen) return;
        Chosen = slot;
        Describe(slot.reward);
        gcom.Text("hint").Text = (Input.UsesPointer ? "点击物品" : "按确定键") + (pagIndex == BagPage.Materials ? "去找" : "使用");
        GetController("pane").Page = "item";
        gcom.Transition("ChooseItem").Play();
    }

    void SelectPag(int page)
    {
        if (listcontrol.IsLive) control.Focus();
        control.ChangeChooseBtn(page + 1);
        CloseDetail();
        SetControllerState("page", page);
        GetController("ShowOk").IsOn = pagIndex is BagPage.Materials or BagPage.Consumables;
        UpdataList(select: 0);
    }

    /// <summary>A pointer's press has just brought the focus out of the rack, and its click must not send it back.</summary>
    void EnterRack()
    {
        if (!Input.UsesPointer) listcontrol.Focus();
    }

    /// <summary>
    /// Runs on a change of page and whenever the focus grid reports a change of panel. Chosen and
    /// the pane's page must be reset together.
    /// </summary>
    void CloseDetail()
    {
        Chosen = null;
        GetController("pane").Page = "closed";
    }

    /// <param name="select">The slot at which the focus is to enter the rack.</param>
    void UpdataList(int select)
    {
        var rewards = BagContents.Of(pagIndex);
        // Rounds up to whole rows, but never below FewestSlots: 37 things give (37 + 5) / 6 * 6 =
        // 42 slots, and none give 36.
        itemlistObj.ItemCount = Math.Max(FewestSlots, (rewards.Count + Columns - 1) / Columns * Columns);
        Slots = [.. rewards.Select((reward, i) => new RewardButton(itemlistObj[i], reward, this))];
        // Rack items are reused between pages, so the rest must be cleared of what they showed
        // before.
        for (int i = rewards.Count; i < itemlistObj.ItemCount; i++) RewardButton.LeaveEmpty(itemlistObj[i]);
        FoldBareRows();
        GetController("empty").IsOn = Slots.Count == 0;
        if (select == 0) itemlistObj.ScrollTo(0);
        // The slot number is split into column and row: 8 gives column 2, row 1.
        listcontrol.FillRows([.. Slots.Select(slot => slot.gcom).Chunk(Columns)], select % Columns, select / Columns);
        DrawSlotsInView();
    }

    /// <summary>There is something to scroll to only when the things need more rows than can be seen.</summary>
    void FoldBareRows()
    {
        // Counts the rows that hold things, but at least those in view: 25 things give 5 rows and
        // 30 visible slots, while 3 things give 4 rows and 24. The slots beyond are hidden, not
        // removed.
        int rows = Math.Max(RowsInView, (Slots.Count + Columns - 1) / Columns);
        foreach (var (index, slot) in itemlistObj.Items.Index()) slot.Visible = index < rows * Columns;
    }

    /// <summary>
    /// Cheap to repeat on each scroll, as RewardButton.Draw returns at once when it already has its
    /// picture.
    /// </summary>
    void DrawSlotsInView()
    {
        const float Ahead = 120;
        var scroll = itemlistObj.Scroll;
        foreach (var slot in Slots)
        {
            float top = slot.gcom.Y - scroll.Y;
            // A slot counts as in view up to 120 units beyond either edge, so its picture is there
            // before it scrolls in.
            if (top + slot.gcom.Height > -Ahead && top < scroll.ViewSize.Y + Ahead) slot.Draw();
        }
    }

    void Describe(Reward reward)
    {
        var kind = Data.GetRewardTypeInfo((int)reward.type);
        // Quality 1 is page 0. The clamp keeps lower or higher qualities on the first or last
        // page.
        SetControllerState("Quality", Math.Clamp((int)reward.GetQuality() - 1, 0, GetControllerPageCount("Quality") - 1));
        gcom.Loader("Item").Source = reward.GetIconUrl();
        gcom.Text("ItemName").Text = reward.GetName();
        gcom.Text("ItemCount").Text = $"{reward.count}";
        gcom.Text("ItemDes").Text = kind?.GetDes(reward.id) ?? "";

        var ways = gcom.List("GainWayList");
        // The list still holds the ways of the thing described before, so it is emptied first.
        ways.ReturnItems();
        foreach (string way in kind?.GetGainWay(reward.id) ?? []) ways.AddItem().Title = way;
    }
}
