namespace Lampshore.Game;

/// <summary>The night market: a tab for each activity that runs for this player. A tab's page is made when it is first shown.</summary>
public sealed class ActivityPanel() : ScreenPanel<ActivityPanel>("Activity", "ActivityPanel")
{
    const int TabsInView = 6;

    readonly Dictionary<ActivityPanelType, ActivityPage> pages = [];

    List<ActivityTab> shown;
    Tabs tabs;
    UiList buttonlist;

    public ActivityPanelType PagIndex => shown[tabs.Index].Type;

    public ActivityPage Page => pages[PagIndex];

    public IEnumerable<ActivityPanelType> ShownTabs => shown.Select(tab => tab.Type);

    /// <summary>Nothing lies over it, and no page is playing something.</summary>
    public bool IsAtRest => !KeepsKeysOff && (control.IsLive || UIControlG.NowShowControlUITV?.fromUI == control);

    public void Open()
    {
        CarnivalPack.EndIfOver();
        OrangeOffer.EndIfOver();
        Show(true);
    }

    public void ToChooseOrangeActivity() => Enter(ActivityPanelType.Orange);

    public void ToCarnivalActivity() => Enter(ActivityPanelType.Carnival);

    /// <summary>None for a tab that is not shown.</summary>
    public UiComponent? GetButtonCom(ActivityPanelType type) => tabs.Buttons.ElementAtOrDefault(PlaceOf(type));

    /// <summary>Drops the tab of an activity that has ended.</summary>
    public void CheckActivity(ActivityPanelType type)
    {
        control.Focus();
        shown.RemoveAll(tab => tab.Type == type);
        ShowTabs();
    }

    /// <summary>A new day has come, or a new list of activities.</summary>
    public void RefreshPage()
    {
        if (!Page.HasEnded) Page.Refresh();
    }

    /// <summary>For a page that plays something which the player has to wait for.</summary>
    public void HoldInput(bool hold) => Lock(hold);

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        checkPay = true;
        Ui.AddAccountBar(gcom.Component("account"));
        control = ControlUITVG.On(gcom);
        control.backBtn = Bind("CloseBtn", Close);
        buttonlist = gcom.List("listbutton");
        shown = [.. ActivityTab.All.Where(tab => tab.Runs())];
        ShowTabs();

        mono.OnUpdate = Tick;
        GameManager.RefreshDay += RefreshPage;
        mono.OnDestroyAct = () => GameManager.RefreshDay -= RefreshPage;
    }

    int PlaceOf(ActivityPanelType type) => shown.FindIndex(tab => tab.Type == type);

    void Enter(ActivityPanelType type)
    {
        if (PlaceOf(type) < 0) return;
        control.Focus();
        control.ChangeChooseBtn(PlaceOf(type) + 1);
        toListUi();
    }

    void toListUi() => Page.control.Focus();

    void ShowTabs()
    {
        buttonlist.ItemCount = shown.Count;
        foreach (var (place, tab) in shown.Index())
        {
            buttonlist[place].Title = tab.Type.Description();
            buttonlist[place].Controller("type").Index = (int)tab.Type - 1;
        }
        tabs = new Tabs([.. shown.Select((_, place) => buttonlist[place])], lit: "button", _ => ShowPage())
            .Bind(followsFocus: true, again: toListUi);
        SetFocusGrid(columns: 1, tabs.Buttons);
        tabs.Choose(0);
        ShowBadges();
    }

    void ShowPage()
    {
        var tab = shown[tabs.Index];
        if (!pages.ContainsKey(tab.Type))
            pages[tab.Type] = tab.MakePage(gcom.Component("pages").AddChild(UiPackages.Create("Activity", tab.Layout)));
        foreach (var (type, page) in pages) page.gcom.Visible = type == tab.Type;
        Page.Selected();
        control.Adjoin(enterKey.Left, Page.control);
    }

    void Tick()
    {
        ShowBadges();
        if (!Page.HasEnded) Page.Tick();
        else if (IsAtRest) AnnounceEnd();
    }

    void AnnounceEnd()
    {
        var ended = PagIndex;
        Ui.AddNoticePanel(Page.End(), showno: false, Drop, noact: Drop);

        void Drop()
        {
            if (gcom.Exists()) CheckActivity(ended);
        }
    }

    /// <summary>They follow the save, whoever has changed it: a claim, a payment, a summon, the clock.</summary>
    void ShowBadges()
    {
        foreach (var (tab, button) in shown.Zip(tabs.Buttons)) GameManager.SetRedPointState(button, tab.Badge?.Invoke() == true);

        bool scrolls = shown.Count > TabsInView;
        bool hasMoreBelow = scrolls && !buttonlist.Scroll.IsAtEnd;
        gcom.Child("up").Visible = scrolls && buttonlist.Scroll.Y > 0;
        gcom.Child("down").Visible = hasMoreBelow;
        gcom.Child("tip").Visible = hasMoreBelow && RedPointState.GetSignInState();
    }
}
