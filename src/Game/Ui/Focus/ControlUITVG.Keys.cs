namespace Lampshore.Game;

// The reading of keys. It comes after all updates of a frame, so that the press which opens a dialog cannot reach that dialog.
public sealed partial class ControlUITVG
{
    /// <summary>Of silence, before an OK counts for what the player has opened, and for what has come by itself.</summary>
    const float CalmSeconds = .5f, LongCalmSeconds = 2.5f;

    /// <summary>Nobody answers to what he sees more quickly.</summary>
    const float ReactionSeconds = .25f;

    /// <summary>Real seconds after which a pad that is held moves the focus again.</summary>
    public float TimeTrigger = .4f;

    /// <summary>Real time of the last move, action or refresh.</summary>
    public double timeCounting;

    /// <summary>While it is set, every key goes here and nowhere else.</summary>
    public Action<enterKey>? OutKeyFunction;

    /// <summary>While it is set, each key presses the button given for it and moves nothing.</summary>
    public Dictionary<enterKey, UiObject> ClickButtons;

    double deafUntil, calmFrom, longCalmFrom;
    int deafInFrame = -1;

    /// <summary>Would it act on a key other than Back now?</summary>
    public bool TakesKeys => TakesBack && IsCalm && UIControlG.CanResponseKeyControlUITVNoBack;

    /// <summary>Would it act on the pointer now? Only a click where the last one was has to await calm.</summary>
    public bool TakesPointer => TakesBack && !MistrustsPointer && UIControlG.CanResponseKeyControlUITVNoBack;

    bool TakesBack => HasTheKeys && UIControlG.CanResponseKeyControlUITV && !StopReceivingTouch && !IsDeaf
        && fromUI?.Gpanel?.KeepsKeysOff != true && TcpLoadingPanel.Current?.IsShow() != true;

    /// <summary>
    /// It has come by itself, and takes no OK yet. So it shows no focus either: with one, the remote would seem dead. Who walks or points
    /// to a button there, or presses Back, has seen it.
    /// </summary>
    internal bool IsUnseen
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (nowBtn.Exists()) nowBtn.setChooseUIActive(nowBtn.isOnChoose, ani: false, showFx: false);
        }
    }

    bool IsCalm => Time.Real >= calmFrom && !IsUnseen;

    bool IsDeaf => Time.Frame == deafInFrame || Time.Real < deafUntil;

    bool HasTheKeys => UIControlG.IsOnGuideControl
        ? alWaysCanControl || this == UIControlG.NowShowGuideControlUITV
        : this == UIControlG.NowShowControlUITV;

    /// <summary>It ignores the keys for so many real seconds, and for the rest of this frame however long that takes.</summary>
    public void setOnOpenClickTime(float time)
    {
        deafUntil = Time.Real + time;
        deafInFrame = Time.Frame;
    }

    /// <summary>
    /// For what sells or cannot be taken back: a player who hurries through the screens must not agree to it. It takes an OK once that
    /// key has been left alone for a moment, and a click where the last one was likewise. Who has moved the pointer means his click.
    /// What comes by itself hears a longer silence first, and that counts from the last press: who waits for it need not wait on. Nor need
    /// who walks to a button there: he has seen it.
    /// </summary>
    public void AwaitCalm()
    {
        calmFrom = Time.Real + CalmSeconds;
        if (!UIControlG.IsPlayersDoing) AwaitLongCalm();
    }

    /// <summary>For what has come by itself, though a press may have ended what was before it.</summary>
    public void AwaitLongCalm()
    {
        calmFrom = Time.Real + CalmSeconds;
        longCalmFrom = Math.Max(calmFrom, Time.Real - UIControlG.GetInstance().noPressAnyKeyTime + LongCalmSeconds);
        IsUnseen = true;
    }

    public static bool JudgeOK() => Remote.Acts(enterKey.Enter);

    /// <summary>What the back key does.</summary>
    internal void GoBack()
    {
        if (!onClickDoOther(enterKey.Back)) Press(backBtn);
    }

    /// <summary>A click now would be one too many of those that led here.</summary>
    internal bool MistrustsPointer => !IsCalm && UiRoot.Instance.Pointer.IsWhereItClicked;

    protected override void LateUpdate()
    {
        if (IsUnseen && Time.Real >= longCalmFrom && !IsDeaf && !StopReceivingTouch) ShowItself();
        bool isHurried = !IsCalm && (JudgeOK() || Input.TouchCount > 0 && UiRoot.Instance.Pointer.ClicksAgain);
        if (isHurried) AwaitCalm();
        if (isHurried || !TakesBack) return;
        if (Remote.Acts(enterKey.Back))
        {
            IsUnseen = false;
            GoBack();
        }
        else if (!UIControlG.CanResponseKeyControlUITVNoBack)
        {
            return;
        }
        else if ((Remote.Arrow() ?? PadStep()) is { } direction)
        {
            var (screen, before) = (UIControlG.Front, UIControlG.NowShowControlUITV?.nowBtn);
            if (!onClickDoOther(direction)) Step(direction, sound: true);
            if (UIControlG.Front == screen && UIControlG.NowShowControlUITV?.nowBtn != before) UIControlG.NotePlayersChoice();
        }
        else if (JudgeOK() && !BringsFocusBack() && !onClickDoOther(enterKey.Enter))
        {
            Press(nowBtn?.gobj);
        }
    }

    /// <summary>An OK that comes together with the focus is no answer to it yet.</summary>
    void ShowItself()
    {
        IsUnseen = false;
        calmFrom = Math.Max(calmFrom, Time.Real + ReactionSeconds);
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
        if (!Press(ClickButtons.GetValueOrDefault(key)) && key == enterKey.Back) Guard.Run(backAction);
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

    static bool Press(UiObject button)
    {
        if (button is not { ActiveInScene: true }) return false;
        button.Click();
        return true;
    }
}
