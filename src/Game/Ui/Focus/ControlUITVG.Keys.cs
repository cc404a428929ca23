namespace Lampshore.Game;

// The reading of keys. It comes after all updates of a frame, so that the press which opens a dialog cannot reach that dialog.
public sealed partial class ControlUITVG
{
    /// <summary>Real seconds after which a pad that is held moves the focus again.</summary>
    public float TimeTrigger = .4f;

    /// <summary>Real time of the last move, action or refresh.</summary>
    public double timeCounting;

    /// <summary>While it is set, every key goes here and nowhere else.</summary>
    public Action<enterKey>? OutKeyFunction;

    /// <summary>While it is set, each key presses the button given for it and moves nothing.</summary>
    public Dictionary<enterKey, UiObject>? ClickButtons;

    double deafUntil;
    int lastDeafFrame = -1;

    /// <summary>Would it act on a key other than Back now?</summary>
    public bool TakesKeys => TakesBack && UIControlG.IsCalm && UIControlG.CanResponseKeyControlUITVNoBack;

    /// <summary>Would it act on the pointer now?</summary>
    public bool TakesPointer => TakesBack && !UIControlG.MistrustsPointer && UIControlG.CanResponseKeyControlUITVNoBack;

    /// <summary>
    /// Its focus has come by itself, so it sleeps until then, or until an OK or a click wakes it: that may have been meant for what was
    /// there before. So it shows no focus: with one, the remote would seem dead. Arrows wake it, too, and act; and so does Back.
    /// </summary>
    internal double? WakesAt
    {
        get;
        set
        {
            bool turns = field == null != (value == null);
            field = value;
            if (turns && nowBtn.Exists()) nowBtn.setChooseUIActive(nowBtn.isOnChoose, ani: false, showFx: false);
        }
    }

    /// <summary>None of its buttons spends anything or throws it away.</summary>
    internal bool CostsNothing { get; set; }

    /// <summary>It opens on a button that takes a price or empties a slot without a question, or whose choice is final.</summary>
    internal bool ActsAtOnce { get; set; }

    /// <summary>The button that OK or a click has last pressed here.</summary>
    internal TVBtnG? LastPressed { get; set; }

    /// <summary>OK would do no more than Back.</summary>
    internal bool IsOnWayOut => nowBtn == null || nowBtn.gobj == backBtn;

    internal bool TakesBack => HasTheKeys && UIControlG.CanResponseKeyControlUITV && !StopReceivingTouch && !IsDeaf
        && fromUI?.Gpanel?.KeepsKeysOff != true && TcpLoadingPanel.Current?.IsShow() != true;

    internal bool IsDeaf => Time.Frame <= lastDeafFrame || Time.Real < deafUntil;

    bool HasTheKeys => UIControlG.IsOnGuideControl
        ? alWaysCanControl || this == UIControlG.NowShowGuideControlUITV
        : this == UIControlG.NowShowControlUITV;

    /// <summary>
    /// It ignores the keys for so many real seconds, and in this frame and the next however long they take: the next brings what is
    /// pressed during this one.
    /// </summary>
    public void setOnOpenClickTime(float time)
    {
        deafUntil = Time.Real + time;
        lastDeafFrame = Time.Frame + 1;
    }

    /// <summary>For what has come by itself, though a press may have ended what was before it.</summary>
    /// <param name="isFinal">What is chosen there cannot be taken back, or the player may still be pressing on.</param>
    public void Sleep(bool isFinal = false) => UIControlG.Sleep(this, isFinal);

    public static bool JudgeOK() => Remote.Acts(enterKey.Enter);

    /// <summary>What the back key does.</summary>
    internal void GoBack()
    {
        if (!onClickDoOther(enterKey.Back)) Press(backBtn);
    }

    protected override void LateUpdate()
    {
        if (this == UIControlG.NowShowControlUITV && UIControlG.SwallowsPress(this) || !TakesBack) return;
        if (Remote.Acts(enterKey.Back))
        {
            WakesAt = null;
            GoBack();
        }
        else if (!UIControlG.CanResponseKeyControlUITVNoBack)
        {
            return;
        }
        else if ((Remote.Arrow() ?? PadStep()) is { } direction)
        {
            WakesAt = null;
            var (screen, before) = (UIControlG.Front, UIControlG.NowShowControlUITV?.nowBtn);
            if (!onClickDoOther(direction)) Step(direction, sound: true);
            if (UIControlG.Front == screen && UIControlG.NowShowControlUITV?.nowBtn != before) UIControlG.NotePlayersChoice();
        }
        else if (JudgeOK() && !BringsFocusBack() && !onClickDoOther(enterKey.Enter))
        {
            PressFocused();
        }
    }

    /// <summary>OK does what a click there does. What only tells something about itself answers with a sound, or OK would seem dead.</summary>
    void PressFocused()
    {
        var button = nowBtn?.gobj;
        if (button is { HasClickHandler: false, StandsFor: { } other }) button = other;
        bool onlyTells = button is { HasClickHandler: false };
        if (Press(button) && onlyTells) AudioManager.GetInstance().PlaySound("ui/cant");
    }

    /// <summary>The wheel may have moved the button with the focus out of sight. OK then only shows it again.</summary>
    bool BringsFocusBack()
    {
        if (nowBtn is not { IsAvailable: true, gobj: var button } || !ScrollPane.CutsOff(button)) return false;
        var before = ScrollPane.PlaceAround(button);
        nowBtn.ChooseNow(true, ani: true);
        return ScrollPane.PlaceAround(button) != before;
    }

    /// <summary>A new push counts at once, as a key would; a held one again and again.</summary>
    enterKey? PadStep()
    {
        var manager = UIControlG.GetInstance();
        return manager.PadJustPushed || Time.Real - timeCounting >= TimeTrigger ? manager.PadHeld : null;
    }

    /// <summary>Lets whatever replaces the key's usual meaning have it. False when there is nothing of the kind.</summary>
    bool onClickDoOther(enterKey key)
    {
        if (nowBtn is { IsAnyKey: true } && backBtn is { ActiveInScene: true }) Press(nowBtn.gobj);
        else if (ClickButtons != null) PressAssigned(key);
        else if (OutKeyFunction != null) Guard.Run(OutKeyFunction, key);
        else if (ActionOf(key) is { } action) RunAction(key, action);
        else return false;
        timeCounting = Time.Real;
        return true;
    }

    /// <summary>Back sounds the same whether it presses a button or runs an action.</summary>
    static void RunAction(enterKey key, Action action)
    {
        if (key == enterKey.Back) UiRoot.PlaySound?.Invoke(UiRoot.ClickSound);
        Guard.Run(action);
    }

    void PressAssigned(enterKey key)
    {
        if (!Press(ClickButtons?.GetValueOrDefault(key)) && key == enterKey.Back) Guard.Run(backAction);
    }

    Action? ActionOf(enterKey key) => key switch
    {
        enterKey.Up => upAction,
        enterKey.Down => downAction,
        enterKey.Left => leftAction,
        enterKey.Right => rightAction,
        enterKey.Back => backAction,
        _ => null,
    };

    static bool Press(UiObject? button)
    {
        if (button is not { ActiveInScene: true }) return false;
        button.Click();
        return true;
    }
}
