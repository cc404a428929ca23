namespace Lampshore.Game;

// Presses that were meant for what was here before: for the screen below, the offer that has changed, or one too many. The manager sees
// what comes under the focus, so no screen has to ask for this.
public sealed partial class UIControlG
{
    /// <summary>Nobody answers more quickly to what his press has led to, nor to what has come into view.</summary>
    const float LookSeconds = .4f, GlimpseSeconds = .28f;

    /// <summary>A question about a price has to be in full view for so long, and so has the button that he has just used.</summary>
    const float ReadSeconds = .6f;

    /// <summary>
    /// The same where OK has closed the screen that showed what that button had brought, or has woken what is final soon after it came.
    /// </summary>
    const float AgainSeconds = .9f;

    /// <summary>A show no longer than this, such as a dialog that opens, can be followed while it lasts.</summary>
    const float BriefSeconds = .5f;

    /// <summary>Who hammers is heard after that.</summary>
    const float LongestWait = 1.5f;

    /// <summary>What has come by itself sleeps so long after the last press or move of the mouse before it, and so long at least.</summary>
    const float SleepSeconds = 3.2f, LeastSleep = .5f;

    /// <summary>So much later a press may still come that was meant for a lesson or a talk.</summary>
    const float LateSeconds = 1;

    /// <summary>
    /// A sleeper takes a click elsewhere than the last one after the first. Who still moves the mouse after the second may have turned to
    /// it, and need not wait when it wakes earlier.
    /// </summary>
    const float AimSeconds = .95f, TurnSeconds = .25f;

    /// <summary>Where a click would be final, one at the spot where the mouse has rested since before takes such a pause.</summary>
    const float PauseSeconds = 1.3f;

    /// <summary>None once the player has pressed what has the focus, or has led it there.</summary>
    static Arrival? arrival;

    /// <summary>In real time: the end of the wait after his last press, and from when a sleeper takes clicks that were aimed.</summary>
    static double waitsUntil, aimsFrom;

    /// <summary>In real time: the end of the pause. None where no click is final, or once the mouse has moved.</summary>
    static double? pausesUntil;

    /// <summary>In real time: since when the screen has been opening, or playing something.</summary>
    static double? showsSince;

    /// <summary>Would the table with the keys act on OK, as far as he can mean it?</summary>
    internal static bool IsCalm =>
        IsOnGuideControl || NowShowControlUITV is not { WakesAt: not null } && !(Time.Real < arrival?.CountsFrom(waitsUntil));

    /// <summary>Who has moved the pointer since his last click means what it clicks. Only a sleeper makes him wait.</summary>
    internal static bool MistrustsPointer => !IsOnGuideControl
        && (Time.Real < aimsFrom || UiRoot.Instance.Pointer.IsWhereItClicked && (!IsCalm || Time.Real < pausesUntil));

    /// <summary>The button has got the focus, or has only kept it.</summary>
    internal static void NoteFocus(TVBtnG button)
    {
        if (button == focus || button.myControlUITV is not { } table || table != NowShowControlUITV) return;
        bool isNewScreen = Front != GetInstance().lastFront, isMessage = isNewScreen && focus == null && table.IsOnWayOut;
        bool isLed = IsWalking || FollowsPointer || Input.PointerEvents.Count > 0 && Input.LetGoAt == null;
        focus = button;
        isChosen = false;
        if (isMessage || isLed) return;
        if (isNewScreen) AwaitLook(GlimpseSeconds);
        else AwaitLook(LookSeconds, atMost: LookSeconds);
    }

    /// <summary>What has opened has more than the way out under its focus.</summary>
    internal static void NoteOpened(ControlUITVG table, bool isFinal = false)
    {
        if (!IsPlayersDoing) table.Sleep(isFinal);
        else if (isLateForPlayer || table.ActsAtOnce) AwaitReading(); // late: he has only closed what was there before
        if (table.ActsAtOnce) waitsUntil = Time.Real + AgainSeconds; // some screens are in full view at once
    }

    /// <summary>On the button that he has just used, one OK too many would do the same again, or take it back.</summary>
    internal static void AwaitLookAgain(float seconds = ReadSeconds)
    {
        if (NowShowControlUITV is not { IsOnWayOut: false, nowBtn: var button } table || button != table.LastPressed) return;
        isChosen = false;
        AwaitLook(seconds);
    }

    /// <summary>For what the player cannot know yet, such as a question about a price.</summary>
    /// <param name="isScarce">Nor may a click too many answer it, where the mouse has rested since before.</param>
    internal static void AwaitReading(bool isScarce = false)
    {
        AwaitLook(ReadSeconds);
        if (isScarce) AwaitPause();
    }

    /// <summary>Where the player has clicked to get here, another click would pay or decide.</summary>
    internal static void AwaitPause() => pausesUntil = Time.Real + PauseSeconds;

    /// <inheritdoc cref="ControlUITVG.Sleep"/>
    internal static void Sleep(ControlUITVG table, bool isFinal)
    {
        double wakesAt = Math.Max(Time.Real + LeastSleep, LastStir + SleepSeconds);
        table.WakesAt = wakesAt;
        if (table != NowShowControlUITV) return; // he is busy with a question that lies over it
        aimsFrom = Math.Min(Time.Real + AimSeconds, wakesAt + LookSeconds);
        UiRoot.Instance.Pointer.NoteArrival();
        if (!isFinal) return;
        UiRoot.Instance.Pointer.ExpectLateClick();
        AwaitPause();
    }

    /// <summary>
    /// A lesson or a talk has ended, and the press that comes now may be meant for it. Unless it has asked for one on that button, or the
    /// finger points there.
    /// </summary>
    internal static void AwaitLatePress(UiObject? except = null)
    {
        LastStir = Time.Real;
        UiRoot.Instance.Pointer.ExpectLateClick();
        if (NowShowControlUITV is not { IsOnWayOut: false, CostsNothing: false, nowBtn: { gobj: var button } } table) return;
        bool isInvited = button == except || Ui.fingerChoose is { IsShown: true } finger && finger.previousCom == button;
        if (isInvited) return;
        double wakesAt = Math.Max(table.WakesAt ?? 0, Time.Real + LateSeconds);
        table.Sleep();
        table.WakesAt = wakesAt; // any longer, and what he means would seem dead
    }

    /// <summary>An OK or a click that may have been meant for something else only shows the focus.</summary>
    internal static bool SwallowsPress(ControlUITVG table)
    {
        if (table.StopReceivingTouch && !table.IsOnWayOut) AwaitShow(table);
        else showsSince = null;
        var pointer = UiRoot.Instance.Pointer;
        bool isClicked = pointer.LatestFrames.Pressed == Time.Frame, isPressed = isClicked || ControlUITVG.JudgeOK();
        bool swallows = isClicked ? pointer.Under == null && MistrustsPointer : isPressed && !IsCalm;
        bool isTooSoon = swallows && !table.IsDeaf;
        if (isTooSoon) waitsUntil = Math.Max(waitsUntil, Time.Real + Math.Min(arrival?.Seconds ?? LookSeconds, LookSeconds));
        else if (isPressed || Remote.Acts(enterKey.Back)) waitsUntil = Time.Real + LookSeconds;
        if (!pointer.IsWhereItClicked || isClicked && pointer.HasAimed) pausesUntil = null;
        else if (isClicked && isTooSoon && pausesUntil != null) AwaitPause();

        if (table.WakesAt != null)
        {
            if (isTooSoon) table.WakesAt = aimsFrom = 0; // as soon as it takes keys
            StirSleeper(table);
        }
        else if (swallows && table.TakesBack)
        {
            ShowFocus(table, isPressed: true);
        }
        else if (isPressed && table.TakesBack)
        {
            arrival = null;
            table.LastPressed = table.nowBtn;
        }
        return swallows;
    }

    /// <summary>Another table gets the keys.</summary>
    static void ForgetFocus()
    {
        focus = null;
        arrival = null;
        showsSince = pausesUntil = null;
        aimsFrom = 0;
    }

    /// <param name="atMost">Each press prolongs the wait, but not beyond that.</param>
    static void AwaitLook(float seconds, float atMost = LongestWait) => arrival = new(Time.Real, seconds, atMost);

    /// <summary>While the screen opens or plays something, it is not yet there to be read.</summary>
    static void AwaitShow(ControlUITVG table)
    {
        showsSince ??= Time.Real;
        if (arrival is { Seconds: >= ReadSeconds } slow) arrival = slow with { At = Time.Real };
        else if (table.nowBtn == table.LastPressed) AwaitLookAgain(LookSeconds);
        else if (arrival == null || Time.Real - showsSince > BriefSeconds) AwaitLook(GlimpseSeconds);
    }

    static void StirSleeper(ControlUITVG table)
    {
        bool hasMoved = Input.UsesPointer && !UiRoot.Instance.Pointer.IsWhereItClicked;
        bool hasTurned = hasMoved && Input.PointerEvents.Count > 0 && Time.Real >= aimsFrom - AimSeconds + TurnSeconds;
        if (hasTurned) aimsFrom = Math.Min(aimsFrom, table.WakesAt ?? 0);
        bool isDue = (hasMoved || Time.Real >= table.WakesAt) && (!Input.UsesPointer || Time.Real >= aimsFrom);
        if (isDue && table.TakesBack) ShowFocus(table, isPressed: table.WakesAt == 0);
    }

    /// <summary>Also where the mouse is, although no click counts there yet.</summary>
    static void ShowFocus(ControlUITVG table, bool isPressed)
    {
        bool wakes = table.WakesAt != null;
        var (came, pause) = (arrival, pausesUntil);
        table.WakesAt = pausesUntil = null;
        arrival = null;
        if (isPressed) aimsFrom = 0;
        if (Input.UsesPointer) UiRoot.Instance.Pointer.LookAgain();
        isChosen = false; // he has not led the focus there
        (arrival, pausesUntil) = (came, pause);
        if (wakes) AwaitLook(isPressed && pause > Time.Real ? AgainSeconds : LookSeconds);
        if (!isPressed) return;
        if (wakes) aimsFrom = Time.Real + LookSeconds;
        table.nowBtn?.setChooseUIActive(active: true, ani: false, showFx: true); // anew, so that the press is seen to count
        Frame?.CloseIn();
        ControlUITVG.OnMove();
    }

    /// <summary>Who has moved to the button that leads out, or has had time to look, means that, unless it decides something.</summary>
    static bool IsWayOut(UiObject thing) => NowShowControlUITV is { backBtn: { } wayOut } table && thing.IsWithin(wayOut)
        && (!UiRoot.Instance.Pointer.IsWhereItClicked || table.WakesAt != null && Time.Real >= aimsFrom)
        && Front is { BackByClick: not BackByClick.Nowhere };

    /// <summary>Something has come under the focus, and not because the player has led it there.</summary>
    /// <param name="At">In real time.</param>
    /// <param name="Seconds">It has to be in view for so long before a press counts.</param>
    /// <param name="AtMost">Who presses on is heard after that.</param>
    readonly record struct Arrival(double At, float Seconds, float AtMost)
    {
        public double CountsFrom(double afterLastPress) => Math.Min(Math.Max(afterLastPress, At + Seconds), At + AtMost);
    }
}
