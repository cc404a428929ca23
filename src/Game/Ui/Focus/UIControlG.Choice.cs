namespace Lampshore.Game;

// What the player means, and what has come by itself.
public sealed partial class UIControlG
{
    /// <summary>The button to which he has walked or pointed since its screen got the keys.</summary>
    static TVBtnG? playersChoice;

    static bool isLateForPlayer;

    /// <summary>
    /// The button that is being pressed has got the focus from its screen, and not from the player. Then OK alone might go on to spend
    /// what is scarce, or to throw away what cannot be had back, so a question about that begins on No. A click always means its button.
    /// </summary>
    public static bool FocusCameByItself => Input.LetGoAt == null && !(ControlUITVG.JudgeOK() && IsPlayersChoice);

    /// <summary>The focus is where the player has led it.</summary>
    internal static bool IsPlayersChoice => playersChoice is { } chosen && chosen == NowShowControlUITV?.nowBtn;

    /// <summary>What runs now follows from a key or a click, be it at once or late.</summary>
    internal static bool IsPlayersDoing => isLateForPlayer || Input.AnyKeyPressed || Input.TouchCount > 0
        || GetInstance().PadHeld != null || Remote.Acts(enterKey.Enter) || Remote.Acts(enterKey.Back) || Remote.Arrow() != null;

    internal static void NotePlayersChoice()
    {
        playersChoice = NowShowControlUITV?.nowBtn;
        NowShowControlUITV?.IsAsleep = false; // he may have come from another area, which was awake
    }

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
