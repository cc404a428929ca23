/*
 * Shows the rune collection and leads to the draw machine, the rune pages and the details of a
 * rune. Focus moves between three linked areas: the level filters in control, the machine and page
 * buttons in leftcontrol, and the rune tiles in listcontrol. Choosing a filter runs SelectPag,
 * which has updataList rebuild both shelves and the focus rows over them. Refresh rebuilds the
 * list and the left column from the save when the player comes back from another panel.
 */
namespace Lampshore.Game;

/// <summary>The runes' home: the machine and the three pages on the left, every rune by level on the right.</summary>
public sealed class RuneMenuPanel() : ScreenPanel<RuneMenuPanel>("Rune", "RuneMenuPanel")
{
    const int Columns = 4;

    public UiComponent RuneDrawBtn;

    /// <summary>The buttons of the pages, the first page's first.</summary>
    public readonly List<UiComponent> RuneBtnList = [];

    /// <summary>Tab 0 shows all runes, any other those of its level.</summary>
    Tabs tabs;

    ControlUITVG leftcontrol, listcontrol;

    public IEnumerable<UiObject> HeldTiles => gcom.List("n257.n2").Items;

    /// <param name="index">1 keeps the lesson from starting.</param>
    public void Open(int index = 0)
    {
        Show(true);
        listcontrol.Focus();
        // The list was filled during Show, before the lesson starts, which is why the path below
        // needs a second Refresh.
        if (index == 1 || Lessons.Runes.IsOver) return;
        RuneGuide.StartAtMenu();
        Refresh(); // the lesson may have taken back what it had done
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        Ui.AddAccountBar(gcom.Component("account"));

        var levels = Enumerable.Range(1, RuneInfo.TopLevel).Select(level => gcom.Button($"runegroup{level}"));
        UiComponent[] filters = [gcom.Button("all"), .. levels];
        SetFocusRow(filters).backBtn = Bind("CloseBtn", Close);
        control.onPanelBack = Refresh;
        leftcontrol = AddArea("n0", Refresh);
        listcontrol = AddArea("n155", Refresh);
        // Left from the filters or the list leads to the same column, while the way back right
        // goes through LeavePages.
        control.leftControl = listcontrol.leftControl = leftcontrol;
        control.downAction = EnterList;
        listcontrol.upControl = control;
        leftcontrol.rightAction = LeavePages;

        BindLeftColumn();
        tabs = new Tabs(filters, lit: "c3", SelectPag).Bind(followsFocus: true);
        // Comes after the areas are made and tabs is assigned, because the first choice fills
        // listcontrol and updataList reads tabs.Index.
        tabs.Choose(0);
        RefreshLeftColumn();
    }

    /// <summary>Whatever lay above may have changed the runes, the pages or the membership.</summary>
    void Refresh()
    {
        updataList(selectold: true);
        RefreshLeftColumn();
    }

    void BindLeftColumn()
    {
        RuneDrawBtn = Bind("RuneDrawBtn", () => RuneDrawPanel.GetInstance().Show(true));
        foreach (int page in Enumerable.Range(1, TeamPages.Count))
        {
            var button = Bind($"group{page}", () => OpenPage(page));
            UIManager.AddTvBtnG(button).tvonchoose = () => Unfold(page);
            RuneBtnList.Add(button);
        }
        // Row 0 is the machine and the pages follow from row 1, so a page's number is also its
        // row: RuneId 2 starts on the second page.
        leftcontrol.Fill(columns: 1, [RuneDrawBtn, .. RuneBtnList], startY: Save.account.RuneId);
        Unfold(Save.account.RuneId);
    }

    void RefreshLeftColumn()
    {
        GameManager.SetRedPointState(RuneDrawBtn, RuneMachine.IsFree);
        foreach (var (index, button) in RuneBtnList.Index())
        {
            new RuneListButton(button, index + 1).Refresh(needOther: true);
            // Has to follow Refresh, which sets "c2" by membership and would otherwise overwrite
            // the lock.
            if (!MainMenu.Entries.Runes.IsUnlocked) button.Controller("c2").Page = "locked";
        }
    }

    void Unfold(int page)
    {
        foreach (var (index, button) in RuneBtnList.Index()) button.Controller("unfolded").IsOn = index + 1 == page;
    }

    static void OpenPage(int page)
    {
        if (MainMenu.Entries.Runes.IsUnlocked)
        {
            // The panel opens in a callback, so TeamPages decides whether the page may be opened.
            TeamPages.WithRunePage(page, () => RuneGroupPanel.GetInstance().Open(page, ismainopen: true));
            return;
        }
        string stage = GameManager.GetChallengTitle(MainMenu.Entries.Runes.Lock.unlockcondition);
        Ui.AddNoticePanel($"通过冒险模式{stage}后解锁", showno: false, yesact: null);
    }

    /// <summary>A page that the player cannot use does not stay unfolded.</summary>
    void LeavePages()
    {
        // Without membership the focus goes back to the first page from any page button, and also
        // when nothing is focused. The machine button keeps it.
        if (leftcontrol.nowBtn?.gobj != RuneDrawBtn && !Save.IsVip()) leftcontrol.ChangeChooseBtn(RuneBtnList[0].Get<TVBtnG>());
        ControlUITVG.OnMove();
        listcontrol.Focus();
    }

    void EnterList()
    {
        ControlUITVG.OnMove();
        // Coming down from the filters starts at the first tile, whereas LeavePages keeps the last
        // position.
        listcontrol.nowX = listcontrol.nowY = 0;
        listcontrol.Focus();
    }

    void SelectPag(int tab)
    {
        updataList(selectold: false);
        gcom.Component("n257").Scroll.SetY(0, animated: false);
    }

    void updataList(bool selectold)
    {
        List<RuneInfo> runes = tabs.Index == 0 ? [.. Data.runelist] : Data.GetLevelRune(tabs.Index);
        var held = runes.FindAll(rune => RuneStock.Held(rune) > 0);
        var heldTiles = FillShelf(gcom.List("n257.n2"), held);
        // The leading null becomes the machine tile, so this shelf is never empty, even when the
        // player holds every rune.
        var otherTiles = FillShelf(gcom.List("n257.n3"), [null, .. runes.Except(held)]);
        gcom.Child("n257.heldHeading").Visible = held.Count > 0;
        gcom.Text("n257.heldHeading.count").Text = $"{held.Count}/{runes.Count}";

        // The shelves are chunked apart to match what is seen: 6 held runes make rows of 4 and 2,
        // and the machine tile starts the next row.
        List<UiObject[]> rows = [.. heldTiles.Chunk(Columns), .. otherTiles.Chunk(Columns)];
        // The old position is a cell and not a rune, so after a change it may hold another rune.
        listcontrol.FillRows(rows, selectold ? listcontrol.nowX : 0, selectold ? listcontrol.nowY : 0);
    }

    /// <param name="runes">None stands for the tile that leads to the machine.</param>
    static List<UiObject> FillShelf(UiList shelf, IReadOnlyList<RuneInfo?> runes)
    {
        shelf.ItemCount = runes.Count;
        shelf.Visible = runes.Count > 0;
        foreach (var (index, rune) in runes.Index())
        {
            var item = new RuneItem(shelf[index]);
            if (rune == null)
            {
                item.ShowDrawTile(badge: RuneMachine.IsFree);
                continue;
            }
            // Refush comes first: it sets the info that the count reads, and it resets "c3", which
            // RefreshCountBySave then sets for runes not held.
            item.Refush(rune).RefreshCountBySave();
            item.gcom.SetClick(() => RuneDetailPanel.GetInstance().Open(rune));
        }
        return [.. shelf.Items];
    }
}
