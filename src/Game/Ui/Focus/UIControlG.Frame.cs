namespace Lampshore.Game;

// What the manager does in every frame: it steers the focus frame, and watches pad, pointer and idleness.
public sealed partial class UIControlG
{
    /// <summary>
    /// Whoever double-clicks a button must not press what then comes to lie under the pointer. The clock would run on while a screen
    /// halts the picture; frames do not.
    /// </summary>
    const int DoubleClickFrames = 8;

    static readonly TimeSpan longPause = TimeSpan.FromHours(1);

    /// <summary>Real seconds since the last key or touch.</summary>
    public float noPressAnyKeyTime;

    DateTime lastPressTime = TimeUtil.DeviceClock();
    bool hintsForPointer;
    GPanelBase? lastFront;
    int frontSince;

    /// <summary>The first key or touch after an hour or more, in which the device's clock may have drifted from the server's.</summary>
    public event Action? ReturnedAfterLongPause;

    /// <summary>What the frame is drawn around.</summary>
    public UiObject? targetobj { get; private set; }

    /// <summary>The focus is on its way to where the pointer is, so nothing needs scrolling into view.</summary>
    internal static bool FollowsPointer { get; private set; }

    /// <summary>
    /// The real time of the last key or touch, or move of the mouse; or of when a talk or a lesson ended, as an OK for that may still come.
    /// </summary>
    internal static double LastStir { get; private set; } = double.NegativeInfinity;

    internal enterKey? PadHeld { get; private set; }
    internal bool PadJustPushed { get; private set; }

    static MainChoose? Frame => UIManager.GetInstance()?.mainchoose;

    /// <summary>Points the frame at an object, or at nothing.</summary>
    /// <param name="ani">It glides there, if it can be seen where it is.</param>
    public void ChooseBtn(UiObject? gobj, bool ani, bool ShowV)
    {
        targetobj = gobj;
        Frame?.SetMainChoose(gobj, ani, ShowV);
    }

    public bool CanShowChoose() => CanResponseKeyControlUITV && targetobj is { ActiveInScene: true }
        && NowShowControlUITV is { StopReceivingTouch: false, WakesAt: null } table && table.nowBtn?.gobj == targetobj
        && !(Input.UsesPointer && ScrollPane.CutsOff(targetobj));

    protected override void OnCreated()
    {
        UiRoot.Instance.Pointer.Entered += FollowPointer;
        UiRoot.Instance.Pointer.ClickedBeside += ClickBeside;
        UiRoot.Instance.Pointer.Allows = MayTouch;
    }

    protected override void Update()
    {
        var held = Remote.PadDirection();
        PadJustPushed = held != null && PadHeld == null; // a stick near a diagonal wavers between two directions
        PadHeld = held;
        CountIdleTime();
        FollowDevice();
        KeepKeysWithQuestion();
        WatchFront();
    }

    protected override void LateUpdate()
    {
        Frame?.Update(CanShowChoose());
        Ui?.fingerChoose.Update();
    }

    /// <summary>What opens by itself behind a question, such as the battle's card offer, must not take the keys from it.</summary>
    void KeepKeysWithQuestion()
    {
        if (Ui?.noticelist is not [.., var question] || !question.IsShow() || question.IsClosing) return;
        if (Front?.gcom is { SortingOrder: < UiOrder.Dialog }) addUI(question);
    }

    bool MayTouch(UiObject thing) => IsOnGuideControl
        ? Listening is { } table && thing.IsWithin(table.Owner)
        : Time.Real >= pointerRestsUntil && !IsDoubleClick && (!MistrustsPointer || IsWayOut(thing));

    /// <summary>The first click has changed the screen, and this is the second. Both may fall into one frame.</summary>
    bool IsDoubleClick => Input.TouchCount > 0 && UiRoot.Instance.Pointer is { HasAimed: false, LatestFrames: var (first, second) }
        && second - first < DoubleClickFrames && WatchFront() >= first;

    /// <summary>The frame in which the screen in front was first seen there.</summary>
    int WatchFront()
    {
        if (Front == lastFront) return frontSince;
        lastFront = Front;
        return frontSince = Time.Frame;
    }

    void CountIdleTime()
    {
        if (Input.AnyKeyPressed || Input.TouchCount > 0 || PadHeld != null || Input.PointerEvents.Count > 0) LastStir = Time.Real;
        if (!Input.AnyKeyPressed && Input.TouchCount == 0 && PadHeld == null)
        {
            noPressAnyKeyTime += Time.RealDelta;
            return;
        }
        var now = TimeUtil.DeviceClock();
        if (now - lastPressTime >= longPause) Guard.Run(ReturnedAfterLongPause);
        lastPressTime = now;
        noPressAnyKeyTime = 0;
    }

    /// <summary>Moves the focus to the button if it is in any area of the button's screen.</summary>
    internal static void FocusWithinScreen(TVBtnG button)
    {
        if (button.myControlUITV is not { } table || NowShowControlUITV is not { } current) return;
        if (table == current) table.ChangeChooseBtn(button);
        else if ((table.fromUI ?? table) == (current.fromUI ?? current)) ChangeArea(table, button);
    }

    /// <summary>
    /// The focus follows the mouse, so that keys go on from where it points. A button or an area that does something on getting
    /// the focus gets it only when it is pressed.
    /// </summary>
    static void FollowPointer(UiObject under)
    {
        SceneObject? element = under;
        while (element != null && element.Get<TVBtnG>() == null) element = element.Parent;
        if (element?.Get<TVBtnG>() is not { canchoose: true, myControlUITV: { } table } button) return;
        if (NowShowControlUITV is not { TakesPointer: true } current) return;

        bool actsOnFocus = button.tvonchoose != null || button.touchToOnClick || button.btntype != btnType.NULL
            || table != current && table.onPanelChange != null;
        bool pressed = Input.TouchCount > 0; // a tap may be over within one frame
        if (actsOnFocus && !button.Previews && !pressed) return;
        FollowsPointer = true;
        Guard.Run(FocusWithinScreen, button);
        FollowsPointer = false;
        if (NowShowControlUITV?.nowBtn != button) return;
        NotePlayersChoice();
        if (pressed) NowShowControlUITV.LastPressed = button; // the click may close this screen before its table sees the press
    }

    void ClickBeside(UiObject screen, bool onShade)
    {
        if (IsOnGuideControl || IsDoubleClick || NowShowControlUITV is not { TakesPointer: true } table) return;
        if (Front is not { } front || front.gcom != screen) return;
        if (front.BackByClick == BackByClick.Anywhere || front.BackByClick == BackByClick.OnShade && onShade) table.GoBack();
    }

    void FollowDevice()
    {
        if (hintsForPointer == Input.UsesPointer) return;
        hintsForPointer = Input.UsesPointer;
        foreach (var screen in UiRoot.Instance.Items.OfType<UiComponent>()) GPanelBase.ShowDevice(screen);
    }

    /// <summary>The old area goes first: a tab that fills it anew on getting the focus must not find the focus still in there.</summary>
    static void ChangeArea(ControlUITVG table, TVBtnG button)
    {
        table.StartAt(button);
        GetInstance().changeUIInPanel(table.Owner);
    }
}
