/*
 * Lists the kinds of summon on offer and shows the page of the one in focus. Focusing an entry
 * calls Refresh, which records it in nowtype and hands over to ShowPage or, for a kind without a
 * SummonPage, to ShowPieces. Both set control.leftControl, the area that a press on the focused
 * entry leads into; null there means the page is shut. The list is built once in Init, and its
 * rows and seltypelist share one order that EntryOf relies on.
 */
using static Lampshore.Game.CallHeroSelType;

namespace Lampshore.Game;

/// <summary>The summoning hall (docs/chests.md): the kinds on offer at the right, and beside them the page of the one in focus.</summary>
public sealed partial class CallHeroPanel() : ScreenPanel<CallHeroPanel>("CallHero", "CallHeroPanel")
{
    /// <summary>Up to this step, the summon lesson goes on here.</summary>
    const int SummonLessonLastStepHere = 4;

    /// <summary>
    /// The pages exist from the start but have no component until ShowPage first needs them.
    /// </summary>
    public readonly FirstLTDPanel firstltdpanel = new();
    public readonly VocationLTDPanel vocltdpanel = new();
    public readonly RandUpPanel randUpPanel = new();
    public readonly NormalDiaPanel normaldiapanel = new();
    public readonly NormalCoinPanel normalcoinpanel = new();

    /// <summary>The kinds on offer, as they were when the hall opened.</summary>
    public List<CallHeroSelType> seltypelist { get; private set; }

    public UiList seclist { get; private set; }
    public CallHeroSelType nowtype { get; private set; }

    static Account Account => Save.account;

    /// <summary>Opens it on a kind that is on offer.</summary>
    public void Open(CallHeroSelType kind)
    {
        // Goes first, because FocusOn looks the entry up in the lists that Init fills.
        Show(true);
        FocusOn(kind);
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (show && Lessons.Chain is { Value: ChainState.Summoning, Step: <= SummonLessonLastStepHere }) SummonGuide.Resume();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        checkPay = true;
        Ui.AddAccountBar(gcom.Component("account"));

        seltypelist = KindsOnOffer();
        seclist = gcom.List("seclist");
        SetFocusGrid(columns: 1, seltypelist.ConvertAll(AddEntry)).backBtn = Bind("CloseBtn", Close);
        // Coming back from another panel draws the current page afresh, with whatever was bought
        // or spent there.
        control.onPanelBack = () => Refresh(nowtype);
        // Comes after backBtn and onPanelBack are set, since Enrol copies both from the list's
        // control.
        pieceControl = Enrol(ControlUITVG.On(gcom.List("piecelist")));
        mono.OnUpdate = RefreshBadges;
        // Run once by hand, so that the badges are right before the first update.
        RefreshBadges();
    }

    /// <summary>
    /// The kind must be on offer; for any other, IndexOf gives -1, which is no row.
    /// </summary>
    public UiComponent EntryOf(CallHeroSelType kind) => seclist[seltypelist.IndexOf(kind)];

    /// <summary>None for the hero pieces, which are the hall's own.</summary>
    public SummonPage? PageOf(CallHeroSelType kind) => kind switch
    {
        FIRSTLTD => firstltdpanel,
        VOCATIONLTD => vocltdpanel,
        RANDUP => randUpPanel,
        NORMALDIA => normaldiapanel,
        NORMALCOIN => normalcoinpanel,
        _ => null,
    };

    public void Refresh(CallHeroSelType kind)
    {
        // Set before ShowPage, which picks the page's component by nowtype.
        nowtype = kind;
        SetControllerState("type", (int)kind);
        foreach (var other in seltypelist) EntryOf(other).Controller("on").IsOn = other == kind;
        if (kind == RANDUP) NoteRateUpSeen();
        if (PageOf(kind) is { } page) ShowPage(page);
        else ShowPieces();
    }

    protected override void Closed() => MapScenePanel.Current?.CheckBox(nocheck: false);

    static List<CallHeroSelType> KindsOnOffer()
    {
        // Has to precede the test of firstLTD below, which would otherwise compare a date not yet
        // set.
        if (Account.buyfirst == 0 && !Account.firstLTD.IsSet()) Save.UpdateFirstLTDDate();
        List<CallHeroSelType> kinds = [.. Enum.GetValues<CallHeroSelType>()];
        // The key is true for VOCATIONLTD alone, and false sorts before true, so that kind moves
        // to the end of the list.
        if (Account.vocLTD > 0 && !GameManager.netdata.CheckVocationLTD()) kinds.SortBy(kind => kind == VOCATIONLTD);
        // The first offer goes once it has been bought or its time has passed.
        if (Account.buyfirst > 0 || Account.firstLTD < TimeUtil.GetNowTime()) kinds.Remove(FIRSTLTD);
        if (!GameManager.netdata.CheckRandUp()) kinds.Remove(RANDUP);
        return kinds;
    }

    /// <summary>
    /// Asked only for kinds that have a SummonPage, so the last case stands for RANDUP.
    /// </summary>
    static string ChildOf(CallHeroSelType kind) => kind switch
    {
        FIRSTLTD => "type0",
        VOCATIONLTD => "type1",
        NORMALDIA => "type2",
        NORMALCOIN => "type3",
        _ => "type4",
    };

    static bool HasBadge(CallHeroSelType kind) => kind switch
    {
        NORMALCOIN => RedPointState.GetNormalCoinFreeState() || Account.coinCall1 > 0 || Account.coinCall10 > 0,
        NORMALDIA => Account.diaCall1 > 0 || Account.diaCall10 > 0,
        VOCATIONLTD => RedPointState.GetVocationLTDState(),
        RANDUP => RedPointState.GetRandUpState(),
        _ => false,
    };

    static void NoteRateUpSeen()
    {
        // Refresh comes here each time the kind is shown; the settings are written only while the
        // badge is on.
        if (!RedPointState.GetRandUpState()) return;
        Settings.Set(SaveData.RandUpSetting, 0);
        Settings.Flush();
    }

    UiComponent AddEntry(CallHeroSelType kind)
    {
        var entry = seclist.AddChild(UiPackages.Create("CallHero", "selBtn"));
        entry.Controller("type").Index = (int)kind;
        // With no featured hero, or one the data does not know, the entry keeps the picture it was
        // made with.
        if (kind == RANDUP && Account.randUpHero is [var featured, ..] && Data.GetHeroInfo(featured) is { } hero)
            entry.Loader("hero1").Source = "ui://Lib/" + hero.icon;
        UIManager.AddTvBtnG(entry).tvonchoose = () => Refresh(kind);
        entry.SetClick(() =>
        {
            // A first press brings the focus to the entry, and a press on the entry already in
            // focus enters its page. If that page is shut, leftControl is null and a notice says
            // why.
            if (!control.IsLive || kind != nowtype) FocusOn(kind);
            else if (control.leftControl is { } page) page.Focus();
            else if (PageOf(kind) is { } shut) Ui.Notice(shut.WhyShut);
        });
        return entry;
    }

    void FocusOn(CallHeroSelType kind)
    {
        control.ChangeChooseBtn(EntryOf(kind).Get<TVBtnG>());
        control.Focus();
    }

    /// <summary>A page is set up when it is first shown, so that the hall opens with the figures of one page only.</summary>
    void ShowPage(SummonPage page)
    {
        // A null component marks a page not yet set up, so Init and Enrol run once for each page
        // and Refresh on every showing.
        if (page.gcom == null)
        {
            page.Init(gcom.Component(ChildOf(nowtype)));
            Enrol(page.control);
        }
        page.Refresh();
        // Decided anew on every showing, so a page that stops offering can no longer be entered
        // from the list.
        control.leftControl = page.IsOffering ? page.control : null;
    }

    /// <summary>Right leads from a page to the list, and Back out of the hall.</summary>
    ControlUITVG Enrol(ControlUITVG area)
    {
        area.fromUI = area.rightControl = control;
        area.backBtn = control.backBtn;
        area.onPanelBack = control.onPanelBack;
        return area;
    }

    /// <summary>
    /// Runs on every update, so a badge follows the account without anyone having to report a
    /// change.
    /// </summary>
    void RefreshBadges()
    {
        foreach (var kind in seltypelist) GameManager.SetRedPointState(EntryOf(kind), HasBadge(kind));
    }
}
