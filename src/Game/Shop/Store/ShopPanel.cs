/*
 * Keeps four things on the same page: the chosen sign, the scroll position of the list, the focus
 * and the arrows. Init has the pages built and their focus tables registered in controlUiTvGs,
 * then BindSigns lays the tabs over them. Focus moves, the arrows and scrolling go through
 * tabs.Choose, whose callback SelectLeftButton moves the list and brings the signs' focus row into
 * line. The controller "State" tells whether the focus is inside a page or on the signs.
 */
namespace Lampshore.Game;

/// <summary>The shop's pages, from top to bottom.</summary>
public enum ShopJumpType { Number, Money, Material }

/// <summary>The inn's shop (docs/shop.md): three signs, and beside them a cabinet in which their pages stand one under the other.</summary>
public sealed partial class ShopPanel() : ScreenPanel<ShopPanel>("shop", "ShopPanel")
{
    const int Columns = 4;
    const float MusicDelay = .5f;

    /// <summary>The pages' focus tables.</summary>
    readonly List<ControlUITVG> controlUiTvGs = [];

    Tabs tabs;

    /// <summary>The adventure's map opens the shop, too, and has a music of its own.</summary>
    string? musicBelow;

    public UiList shopList { get; private set; }
    public UiList shopButtonList { get; private set; }
    /// <summary>
    /// The cast holds because Init adds the pages in the order of the enum; a new page needs the
    /// same place in both.
    /// </summary>
    public ShopJumpType Page => (ShopJumpType)tabs.Index;

    ControlUITVG PageTable => controlUiTvGs[tabs.Index];

    /// <summary>Opens it with the focus inside that page.</summary>
    public void Refresh(ShopJumpType jumpType)
    {
        Show(true);
        ChangeToPage(jumpType);
    }

    public void ChangeToPage(ShopJumpType jumpType)
    {
        tabs.Choose((int)jumpType);
        // The choice may have begun an animated scroll, as SelectLeftButton does while "State" is
        // on; this one goes straight there.
        shopList.ScrollTo(tabs.Index, animated: false, asFirst: true);
        FocusPage();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        // Read before the change below, since Closed brings this music back.
        musicBelow = Audio.CurrentBGM;
        Audio.ChangeBGM("bgm_everyday", MusicDelay);
        App.backtype = BackMainType.Shop;
        Ui.AddAccountBar(gcom.Component("account"));
        if (GameConfig.GetInstance().testType != TestType.NormalPlay) gcom.Text("totalpay").Text = $"累积充值:{Save.account.GetPayCount()}";

        shopList = gcom.List("ShopList");
        shopButtonList = gcom.List("ShopButtonList");
        control = ControlUITVG.On(gcom);
        AddShopMemberList();
        AddMoneyList();
        AddMaterialList();
        // Comes after the pages, as it takes one sign for each table in controlUiTvGs.
        BindSigns();
        RefreshGoods();
        ShowHostess();

        shopList.Scroll.HasPages = true;
        shopList.Scroll.ScrollEnded += FollowScrolling;
        mono.OnUpdate = CountDown;
        GameManager.RefreshDay += RefreshGoods;
        // The event outlives the screen, and would otherwise go on calling RefreshGoods on a
        // destroyed panel.
        mono.OnDestroyAct = () => GameManager.RefreshDay -= RefreshGoods;
    }

    protected override void Closed() => Audio.ChangeBGM(musicBelow ?? "bgm_dungeon_ready");

    /// <summary>Behind the counter she is a part of the screen, and goes with it.</summary>
    internal void ShowHostess()
    {
        Ui.HostessShow(gcom, gcom.Child("glive"));
        Ui.com.MoveBehind(gcom.Child("counter"));
        Ui.HostessSpeak(SpeakType.Shop, HostessModelController.OverHead);
    }

    void BindSigns()
    {
        List<UiComponent> signs = [.. controlUiTvGs.Select((_, page) => shopButtonList[page])];
        tabs = new Tabs(signs, lit: "State", SelectLeftButton).Bind(followsFocus: true, again: FocusPage);
        tabs.Choose(0);
        SetFocusGrid(columns: 1, signs).backBtn = Bind("CloseBtn", Close);
        control.rightAction = () =>
        {
            ControlUITVG.OnMove();
            FocusPage();
        };
        control.onPanelChange = () => ChangeSelectState(inPage: false);
        control.onPanelBack = RefreshGoods;
        gcom.Child("above").OnClick(() => TurnPage(-1));
        gcom.Child("below").OnClick(() => TurnPage(1));
    }

    /// <summary>
    /// PageTable is read after the choice and so is the new page's. Unlike FocusPage, this leaves
    /// the table's nowX and nowY as they were.
    /// </summary>
    void TurnPage(int step)
    {
        tabs.Choose(tabs.Index + step);
        PageTable.Focus();
    }

    /// <summary>
    /// Adds sign and page together, so that both have the same index, by which SelectLeftButton
    /// pairs them.
    /// </summary>
    UiComponent AddPage(string title, string layout)
    {
        shopButtonList.AddChild(UiPackages.Create("shop", "NewShopButton")).Title = title;
        return shopList.AddChild(UiPackages.Create("shop", layout));
    }

    /// <summary>Gives the newest page its focus table.</summary>
    void SetUpControl(UiComponent page, IReadOnlyList<IReadOnlyList<UiObject>> rows)
    {
        // The count before adding is this page's index, 0 for the first. The handler below keeps
        // it, so the tables must be set up in the order of the pages.
        int index = controlUiTvGs.Count;
        var table = ControlUITVG.On(page).FillRows(rows);
        table.buttons.ForEach(button => button.ShowV = false);
        table.fromUI = table.leftControl = control;
        table.backAction = control.TakeFocusBack;
        table.upAction = () => Walk(enterKey.Up);
        table.downAction = () => Walk(enterKey.Down);
        table.onPanelBack = RefreshGoods;
        table.onPanelChange = () =>
        {
            // Goes first, because SelectLeftButton reads "State" to decide whether the list glides
            // or jumps.
            ChangeSelectState(inPage: true);
            tabs.Choose(index);
        };
        controlUiTvGs.Add(table);
    }

    void FocusPage()
    {
        PageTable.nowX = PageTable.nowY = 0;
        PageTable.Focus();
    }

    /// <summary>Past a page's first or last row lies the next page, in the same column.</summary>
    void Walk(enterKey direction)
    {
        // Held in a local, because PageTable follows tabs.Index, which moves on when the next page
        // takes the focus.
        var table = PageTable;
        bool isUp = direction == enterKey.Up;
        bool isAtEdge = table.GetBtnBayXY(table.nowX + 1, isUp ? 1 : table.YCount) == table.nowBtn;
        // An index of -1 or past the end gives null, and an empty page is not entered; the key
        // then stays with this table.
        if (isAtEdge && controlUiTvGs.ElementAtOrDefault(tabs.Index + (isUp ? -1 : 1)) is { XCount: > 0 } next)
        {
            next.Focus();
            // nowX counts from 0, this call from 1: from the fourth column (nowX 3) into a page of
            // three columns it is Min(4, 3) = 3. Going up arrives in the last row, going down in
            // the first.
            next.ChangeChooseBtn(Math.Min(table.nowX + 1, next.XCount), isUp ? next.YCount : 1);
        }
        else if (table.simulationKey(direction))
        {
            ControlUITVG.OnMove();
        }
    }

    void SelectLeftButton(int page)
    {
        shopList.ScrollTo(page, animated: GetController("State").IsOn, asFirst: true);
        GetController("ShowTime").IsOn = Page == ShopJumpType.Material;
        RefreshArrowState();
        // Ends here when the signs' own focus made the choice and already stands on that row.
        if (control.nowY == page) return;
        control.nowY = page; // where Left and Back will arrive
        control.refresh(ani: false);
    }

    /// <summary>The wheel and a dragging finger choose pages too.</summary>
    void FollowScrolling()
    {
        // Takes each page to be as high as the list: at Y 1300 and a height of 800, 1.625 rounds
        // to page 2.
        int nearest = (int)MathF.Round(shopList.Scroll.Y / shopList.Height);
        if (nearest == tabs.Index || !(control.IsLive || PageTable.IsLive)) return;
        // The focus leaves the old page for the signs before the choice changes which table is
        // PageTable.
        control.Focus();
        tabs.Choose(nearest);
    }

    void ChangeSelectState(bool inPage)
    {
        GetController("State").IsOn = inPage;
        RefreshArrowState();
    }

    void RefreshArrowState() => GetController("ArrowState").Page =
        !GetController("State").IsOn ? "none" : Page switch { ShopJumpType.Number => "first", ShopJumpType.Money => "middle", _ => "last" };
}
