namespace Lampshore.Game;

// What the player means, and what has come by itself.
public sealed partial class UIControlG
{
    /// <summary>The button with the focus, as far as this has been noted; and whether the player has led it there.</summary>
    static TVBtnG? focus;
    static bool isChosen;

    /// <summary>The player has paid that price on the button. He may do so again, until a screen closes, such as the reward.</summary>
    static (TVBtnG? Button, MoneyVo Price)? agreement;

    static bool isLateForPlayer;

    /// <summary>
    /// The button that is being pressed has got the focus from its screen, and not from the player. Then OK alone might go on to spend
    /// what is scarce, or to throw away what cannot be had back, so a question about that begins on No. A click always means its button.
    /// </summary>
    public static bool FocusCameByItself => Input.LetGoAt == null && !(ControlUITVG.JudgeOK() && IsPlayersChoice);

    /// <summary>The focus is where the player has led it.</summary>
    internal static bool IsPlayersChoice => isChosen && focus == NowShowControlUITV?.nowBtn;

    /// <summary>He has walked to the button, or moved the mouse before he clicked. Or he has just paid this price there.</summary>
    internal static bool IsAimedAt(MoneyVo price) => agreement == (NowShowControlUITV?.nowBtn, price)
        || !FocusCameByItself && (Input.LetGoAt == null || UiRoot.Instance.Pointer.HasAimed);

    /// <summary>What runs now follows from a key or a click, be it at once or late.</summary>
    internal static bool IsPlayersDoing => isLateForPlayer || Input.AnyKeyPressed || Input.TouchCount > 0 || IsWalking
        || Remote.Acts(enterKey.Enter) || Remote.Acts(enterKey.Back);

    static bool IsWalking => Remote.Arrow() != null || GetInstance().PadHeld != null;

    internal static void NotePlayersChoice()
    {
        focus = NowShowControlUITV?.nowBtn;
        isChosen = true;
        arrival = null;
        aimsFrom = 0;
        NowShowControlUITV?.WakesAt = null; // he may have come from another area, which was awake
    }

    internal static void NoteAgreement(MoneyVo price) => agreement = (NowShowControlUITV?.nowBtn, price);

    /// <summary>Runs what has had to wait, until a screen had closed or a curtain had fallen.</summary>
    /// <param name="forPlayer">What <see cref="IsPlayersDoing"/> was when the waiting began.</param>
    internal static void RunLate(bool forPlayer, Action action)
    {
        bool before = isLateForPlayer;
        isLateForPlayer = forPlayer;
        try
        {
            action();
        }
        finally
        {
            isLateForPlayer = before;
        }
    }
}
