namespace Lampshore.Game;

/// <summary>
/// The hub (docs/hub.md): the screen that every feature opens from, and that the player returns to. It knows features only through
/// <see cref="Entries"/>. Each opening and each return of the focus shows at most one prompt, whose closing is
/// the next return. Closing the hub forgets it, and with it the marks that other screens have set here.
/// </summary>
public sealed partial class MainMenu() : ScreenPanel<MainMenu>("main", "MainMenu", stacking: Stacking.Root)
{
    /// <summary>The notice about the day's first task is still due.</summary>
    public static bool TodayLogin;

    /// <summary>What is offered only on the first visit of a run.</summary>
    public bool checkSignIn, checkComerGiftTime, checkHolidayGift;

    /// <summary>The next return of the focus is to show nothing.</summary>
    public bool dontcheck;

    /// <summary>The membership is to be offered.</summary>
    public bool showMonthCard;

    /// <summary>Heroes just won, to be offered for the deck.</summary>
    public readonly List<int> newheroids = [];

    /// <summary>A hero to be pointed out, who can level up.</summary>
    public int uplevelheroid;

    /// <summary>The card for the markers that jump to one; 0 is the first.</summary>
    public int SkipCardID;

    bool needmasternotice, startRandRoll;

    /// <summary>The notice of a new version and its gift are being shown; all prompts wait for them.</summary>
    bool isGreeting;

    /// <summary>The last day on which the sign-in was due to be offered; unset before the first visit of the run.</summary>
    static DateTime signInDay;

    static MainMenu() => Runtime.Stopped += () =>
    {
        TodayLogin = false;
        signInDay = default;
        Entries = new();
    };

    public BoxListPanel Chests { get; private set; }

    public static HubEntries Entries { get; private set; } = new();

    static Account Account => Save.account;
    static LockedButtonController Locks => LockedButtonController.GetInstance();

    /// <summary>No screen or dialog lies over it.</summary>
    public bool IsInFront => UIControlG.NowShowControlUITV is { } table && (table == control || table == Chests?.control);

    /// <summary>Comes before the first opening of a run.</summary>
    public static void SetSign()
    {
        var hub = GetInstance();
        hub.checkSignIn = hub.checkComerGiftTime = hub.checkHolidayGift = true;
        signInDay = TimeUtil.GetToday();
    }

    internal static void ListenToSave()
    {
        var hooks = SaveData.Hooks;
        hooks.DailyTasksDealt += () => TodayLogin = true;
        hooks.MembershipWorthOffering += () => GetInstance().showMonthCard = true;
        hooks.BagMarked += () => Current?.RefreshBagNewState();
        hooks.MasterTaskReached += () => Current?.needmasternotice = true;
        hooks.LevelRose += () => Locks.RefreshLvButtonLockState();
        hooks.LevelSet += () => Locks.RefreshAllButtonLockState();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        IsHub = true;
        control = ControlUITVG.On(gcom);
        control.backBtn = Bind("CloseBtn", Quit);
        control.leftAction = MoveLeft;
        control.onPanelBack = () => OnPanelBackNew(changeChooseBtn: true);
        control.onAddOtherUI = StepBack;

        Ui.AddAccountBar(gcom.Component("account"));
        BindButtons();
        Chests = new(this);
        DressScenery();
        RefreshAccount();
        mono.OnUpdate = CountDownToMarquee;
        mono.OnFixedUpdate = WatchGifts;
        GameManager.RefreshDay += CheckNextDay;
        mono.OnDestroyAct = () => GameManager.RefreshDay -= CheckNextDay;
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (show && gcom.Exists()) Arrive();
    }

    public override void Dispose()
    {
        Chests?.Dispose();
        Ui?.fingerChoose.Hide();
        base.Dispose();
    }

    /// <summary>Keeps keys and pointer off the hub until a screen that is on its way has opened.</summary>
    public void HoldInput(bool hold)
    {
        control.StopReceivingTouch = hold;
        Chests.control.StopReceivingTouch = hold || Chests.KeepsKeysOff;
        gcom.Touchable = !hold && GameConfig.GetInstance().touchable;
    }

    void Arrive()
    {
        ShowUnreadMail();
        Audio.ChangeBGM("bgm_dungeon_ready");
        Audio.ChangeAmbience("inn");
        needmasternotice = true;
        startRandRoll = Save.GetLastedClearLevelId() >= FirstStageWithMarquee;
        NewcomerState();
        RefreshButtonControl();
        RefreshRedPoint();
        RefreshActivityButtonTag();
        if (GameManager.showVersionNotice.Count > 0) GreetNewVersion();
        else LoginHandle();
    }

    static void ShowUnreadMail()
    {
        if (App.displayNotReadMailTip && App.notReadMailCount > 0) MailTipPanel.GetInstance().Display(addNotRead: false);
        App.displayNotReadMailTip = false;
    }

    /// <summary>A summon makes no offers. It leaves them to the hub: heroes for the deck, and the best to level up, or 0.</summary>
    internal static void NoteSummoned(List<int> heroes, int canLevelUp)
    {
        var hub = GetInstance();
        hub.newheroids.AddRange(heroes.Except(hub.newheroids).ToList());
        if (canLevelUp == 0) return;
        bool isOutshone = Data.GetHeroInfo(hub.uplevelheroid)?.quality > Data.herolist.Known(canLevelUp).quality;
        if (!isOutshone) hub.uplevelheroid = canLevelUp;
    }

    void StepBack()
    {
        Ui.fingerChoose.Hide();
        HoldInput(false);
    }
}
