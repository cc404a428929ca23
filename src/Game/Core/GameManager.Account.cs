namespace Lampshore.Game;

// Entering the game, changing the account, and leaving.
public partial class GameManager
{
    /// <summary>The game is entered from the title screen.</summary>
    public void LoginHandle()
    {
        savedata.BoxLineUp(-1);
        displayNotReadMailTip = true;
    }

    /// <summary>Forgets all that belonged to the account that is left, and opens the save anew.</summary>
    public void QuitAccountHandle()
    {
        (heroHelpSystemTrigger, backtype, beforeBattleRank, hasEntered) = (null, BackMainType.ROOT, 0, false);
        (notReadMailCount, displayNotReadMailTip, isnotice) = (0, false, false);
        notice.Clear();
        bagItemNew.Clear();
        membershipCountdown?.Stop();
        EmptyPools();

        savedata = new();
        savedata.Init(0);
    }

    public static void QuitGame() => Runtime.Quit();
}
