namespace Lampshore.Game;

/// <summary>
/// The stall at which heroes are bought while a round is prepared. It holds the offer from round to round, and is only hidden when it
/// closes. Bench and own half stay in sight beside it, and the focus and the mouse may go there while it is open.
/// </summary>
public sealed partial class BattleChooseCardPanel()
    : ScreenPanel<BattleChooseCardPanel>("battle", "battlechoose", stacking: Stacking.Overlay)
{
    const string Card = "ui://battle/Offer";
    const int Slots = 8, Columns = 4;

    /// <summary>The hero of each slot, or <see cref="ChooseCardUI.Bought"/>, or <see cref="CardOffers.NoCardLeft"/>.</summary>
    public List<int> cardlist = [];

    public readonly List<ChooseCardUI> uilist = [];

    /// <summary>The offer stays for the next round.</summary>
    public bool cardlock;

    /// <summary>A bought card's orb is on its way.</summary>
    public bool dontShowSameHeroMark;

    public UiComponent callbtn, lockbtn, autobtn, closebtn;

    List<int> recommendationHeroList = [];

    /// <summary>The field over which it was opened last.</summary>
    BattleField shownOver;

    /// <summary>False as soon as it begins to close.</summary>
    public static bool IsOpen => Current is { IsDismissed: false } offer && offer.IsShow();

    /// <summary>Who pays and gets the heroes. Only a developer in a test battle buys for another.</summary>
    public static BattleField Buyer => Match.battletype == BattleType.BattleTest ? BattleManager.Viewed : BattleManager.Mine;

    static BattleManager Match => BattleManager.GetInstance();
    static BattlePanel Panel => BattlePanel.Existing;
    static bool IsAdventure => Match.IsAdventure;

    /// <summary>Makes its cards while the battle is loading: all at once, they halted the first offer's first picture.</summary>
    public static void PrepareCards() => Ui.PrepareItems(Card, Slots);

    public override void Init(UiComponent component)
    {
        base.Init(component);
        callbtn = Bind("CallBtn", ByHand(CallBtn));
        lockbtn = Bind("LockBtn", LockBtn);
        autobtn = Bind("AutoBtn", ByHand(AutoBtn));
        closebtn = Bind("CardCloseBtn", CloseBtn);

        var list = gcom.List(IsAdventure ? "challengelist" : "ranklist");
        list.Visible = true;
        list.ItemCount = Slots;
        uilist.AddRange(Enumerable.Range(0, Slots).Select(slot => new ChooseCardUI(list[slot], slot + 1, this)));
        Layout = ButtonsOfBattle();
        BuildFocus();
    }

    public override void Show(bool show)
    {
        if (show) Open();
        else if (IsOpen) Hide();
    }

    public override void Close()
    {
        if (IsBinding) Ui.Notice("请任意召唤一位英雄");
        else Show(false);
    }

    /// <summary>Back was pressed on the bench while the offer is open.</summary>
    public void Back()
    {
        if (IsBinding) Ui.Notice(BuyFirst);
        else Show(false);
    }

    public override void Dispose()
    {
        HideBenchFullNotice();
        base.Dispose();
    }

    protected override void Hidden()
    {
        UIControlG.GetInstance().closeUI(gcom);
        base.Hidden();
        Ui.fingerChoose.Hide();
        Panel.MakeRoom(false);
        Preparation.FocusBar(Panel.readybtng);
        Panel.ChangeUnderBtnsState(false, () =>
        {
            shownOver.ClosePanelEndEffect = true;
            ShowLessonsAfterClosing();
        });
    }

    void Open()
    {
        if (IsOpen) return;
        if (!BattlePanel.CanArrange)
        {
            Match.aiCanHandle = true;
            return;
        }
        TeamPanel.Current?.Show(false);
        FormationPanel.Current?.CloseAtOnce();
        shownOver = Buyer;
        base.Show(true);
        Panel.RefreshCorner();
        gcom.BringToFront();
        Lock(true);
        shownOver.EnterChooseCard(refreshgrid: true);
        UIControlG.GetInstance().addUI(this);
        Panel.ChangeUnderBtnsState(true, null);
        Panel.MakeRoom(true);
        AutoBtnState();
        Refresh();
        gcom.Transition("openani").Play(Opened);
    }

    void Opened()
    {
        Match.aiCanHandle = true;
        Lock(false);
        UIControlG.NowShowControlUITV?.showChooseBtn(true);
        ShowLessonsAfterOpening();
        CheckRefreshTipArrow();
    }

    void Hide()
    {
        Match.aiCanHandle = true; // also if it closes before it has fully opened
        StopAutoPlay();
        DirChoosePanel.Current?.Show(false);
        TeamPanel.Current?.Show(false);
        gcom.Transition("openani").Stop(toEnd: true, complete: false);
        GetController("c2").IsOn = false;
        HideBenchFullNotice();
        EndScript();
        Ui.fingerChoose.Hide();
        Panel.controlreadyhero.showChooseBtn(false);
        UIControlG.GetInstance().addUI(this); // so that no key reaches the bench while it closes
        base.Show(false);
        Panel.RefreshCorner();
        RefreshSameHeroMark(0);
        Preparation.LeaveCloseView(shownOver);
        if (shownOver.progress == RoundProgress.PREPARE) shownOver.CallUp();
        FormationPanel.ReFormation();
    }
}
