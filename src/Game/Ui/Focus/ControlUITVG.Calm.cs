namespace Lampshore.Game;

// Presses that were meant for what was here before: for the screen below, the offer that has changed, or one too many.
public sealed partial class ControlUITVG
{
    /// <summary>What has come by itself sleeps so long after the last press or move of the mouse before it, and so long at least.</summary>
    const float SleepSeconds = 3.2f, LeastSleep = .5f;

    /// <summary>The same where the player knows what comes, and by mouse after a talk: a click for that seldom meets a button.</summary>
    const float NapSeconds = 1;

    /// <summary>Nobody answers to what he sees more quickly.</summary>
    const float ReactionSeconds = .4f;

    /// <summary>One who still moves the mouse after the first may have turned to it, and means what it clicks after the second.</summary>
    const float TurnSeconds = .25f, AimSeconds = 1.2f;

    /// <summary>Without a press, before one counts for what the player has opened. Who hammers is heard after the second.</summary>
    const float CalmSeconds = .5f, LongestCalm = 1.5f;

    /// <summary>In place of the time until which it sleeps.</summary>
    const double PressedAwake = 0;

    double sleepsUntil, turnsFrom, aimsFrom, calmFrom, calmAtLatest, awaitsMoveUntil;
    bool followsMouse, awaitsAllClicks;

    bool AwaitsMove => Time.Real < awaitsMoveUntil;

    /// <summary>
    /// It has come by itself. An OK or a click only wakes it, since it may have been meant for what was there before. So it shows no focus:
    /// with one, the remote would seem dead. Arrows wake it, too, and act; and so does Back.
    /// </summary>
    internal bool IsAsleep
    {
        get;
        set
        {
            awaitsAllClicks |= value;
            if (field == value) return;
            field = value;
            if (nowBtn.Exists()) nowBtn.setChooseUIActive(nowBtn.isOnChoose, ani: false, showFx: false);
        }
    }

    /// <summary>None of its buttons spends anything or throws it away.</summary>
    internal bool CostsNothing { get; set; }

    /// <summary>OK would do no more than Back.</summary>
    internal bool IsOnWayOut => nowBtn == null || nowBtn.gobj == backBtn;

    bool IsCalm => !IsAsleep && Time.Real >= calmFrom;

    /// <summary>A click may be meant for something else. Who has moved the pointer since he opened this himself means it.</summary>
    internal bool MistrustsPointer => !IsCalm && awaitsAllClicks || (!IsCalm || AwaitsMove) && UiRoot.Instance.Pointer.IsWhereItClicked;

    /// <summary>
    /// For what sells or cannot be taken back. Who has opened it himself has to leave OK, or the mouse button at that spot, alone for a
    /// moment. What has come by itself sleeps.
    /// </summary>
    public void AwaitCalm()
    {
        if (!UIControlG.IsPlayersDoing) Sleep();
        else Rest(CalmSeconds, LongestCalm);
    }

    /// <summary>For what has come by itself, though a press may have ended what was before it.</summary>
    /// <param name="isExpected">A lesson or a talk has led to it.</param>
    /// <param name="wasInView">The player has seen it already, so he need not look first where the mouse goes.</param>
    public void Sleep(bool isExpected = false, bool wasInView = false)
    {
        SleepFor(isExpected && Input.UsesPointer ? NapSeconds : SleepSeconds, wasInView);
        if (isExpected) AwaitMove();
    }

    /// <summary>
    /// The player's own press has led to a button that uses something up or takes it back, such as the one that he pressed before, once
    /// he has closed what that gave him. Who presses twice must not do it twice.
    /// </summary>
    public void Nap()
    {
        SleepFor(NapSeconds, wasInView: true);
        Rest(CalmSeconds, LongestCalm);
    }

    void SleepFor(float seconds, bool wasInView)
    {
        turnsFrom = Time.Real + TurnSeconds;
        aimsFrom = wasInView ? turnsFrom : Time.Real + AimSeconds;
        sleepsUntil = Math.Max(wasInView ? turnsFrom : Time.Real + LeastSleep, UIControlG.LastStir + seconds);
        followsMouse = false;
        deafInFrame = Time.Frame;
        IsAsleep = true;
    }

    /// <summary>The player's own press has put something else under the focus or the pointer. The next one has to let him see it.</summary>
    public void AwaitLook() => Rest(ReactionSeconds, ReactionSeconds);

    /// <summary>
    /// For what takes something scarce without a question, or leads far away, when the player opens it: where he clicked for that, the next
    /// click only shows the focus.
    /// </summary>
    public void AwaitMove() => awaitsMoveUntil = Time.Real + SleepSeconds;

    /// <param name="atMost">Each press begins the seconds anew, but not for longer than that.</param>
    /// <param name="allClicks">Clicks at another spot have to wait, too.</param>
    void Rest(float seconds, float atMost, bool allClicks = false)
    {
        calmFrom = Time.Real + seconds;
        calmAtLatest = Time.Real + atMost;
        awaitsAllClicks = allClicks;
    }

    /// <summary>Who has moved to the button that leads out, or has had time to look, means that, unless it decides something.</summary>
    internal bool IsWayOut(UiObject thing) => backBtn != null && thing.IsWithin(backBtn)
        && (IsCalm || !UiRoot.Instance.Pointer.IsWhereItClicked || IsAsleep && Time.Real >= aimsFrom)
        && UIControlG.Front is { BackByClick: not BackByClick.Nowhere };

    /// <summary>After a nap it hears at once, unless the mouse or a press too many has ended that.</summary>
    void Wake()
    {
        if (!IsAsleep) return;
        IsAsleep = false;
        bool isPointedAt = followsMouse || Input.PointerEvents.Count > 0;
        if (isPointedAt) FocusPointer();
        if (isPointedAt || awaitsAllClicks || sleepsUntil == PressedAwake)
            Rest(ReactionSeconds, LongestCalm, allClicks: awaitsAllClicks && !followsMouse);
    }

    /// <summary>The focus goes to where the mouse is, although no click counts there yet.</summary>
    void FocusPointer()
    {
        calmFrom = awaitsMoveUntil = 0;
        UiRoot.Instance.Pointer.LookAgain();
    }

    /// <summary>An OK or a click that may have been meant for something else wakes the table, or has come too soon.</summary>
    bool SwallowsPress()
    {
        var pointer = UiRoot.Instance.Pointer;
        bool isClicked = pointer.LatestFrames.Pressed == Time.Frame && pointer.Under == null;
        bool isAimed = isClicked && !awaitsAllClicks && !pointer.ClicksAgain;
        bool isPressed = isClicked && !isAimed || JudgeOK();
        if (!pointer.IsWhereItClicked) awaitsMoveUntil = 0;
        if (IsAsleep)
        {
            if (!IsDeaf) Stir(isPressed);
            return isPressed;
        }
        if (isClicked && AwaitsMove)
        {
            FocusPointer();
            nowBtn?.setChooseUIActive(active: true, ani: false, showFx: true); // anew, if it was there already: the click is seen to count
            Rest(ReactionSeconds, LongestCalm);
            OnMove();
            return true;
        }
        if (IsCalm || !isPressed) return false;
        if (isClicked && awaitsAllClicks) FocusPointer();
        calmFrom = Math.Min(Time.Real + CalmSeconds, calmAtLatest);
        return true;
    }

    /// <summary>Wakes it when it is time for that, or when it has been pressed, also while it was still opening.</summary>
    void Stir(bool isPressed)
    {
        bool hasMoved = !isPressed && Input.PointerEvents.Count > 0 && !UiRoot.Instance.Pointer.IsWhereItClicked;
        followsMouse |= hasMoved && Time.Real >= turnsFrom;
        if (followsMouse) sleepsUntil = Math.Min(sleepsUntil, aimsFrom);
        if (isPressed && HasTheKeys) sleepsUntil = PressedAwake;
        if (Time.Real < sleepsUntil || StopReceivingTouch || HasTheKeys && !TakesBack) return;
        Wake();
        if (isPressed) OnMove();
    }
}
