namespace Lampshore.Game;

// Entering the game, changing the account, and leaving.
public partial class GameManager
{
    /// <summary>The account is left; its marks are still there.</summary>
    public event Action? AccountLeft;

    /// <summary>The platform's phone login. Only a success runs the callback, with the account's name and the player's age.</summary>
    public static void AccountLogin(Action<string, int> callback)
    {
        string channel = Tavik.Instance.TavikChannelName;
        string prefix = channel is PlatformConfig.Rudol or PlatformConfig.Zomek ? $"P_{channel}_" : "P_";
        Tavik.Instance.LoginByPhone(login => FinishLogin(login, prefix, callback));
    }

    /// <summary>As <see cref="AccountLogin"/>, with WeChat.</summary>
    public static void WXLogin(Action<string, int> callback, bool isbinding) =>
        Tavik.Instance.LoginByWeChat(forgetAccount: isbinding, login => FinishLogin(login, "wx_", callback));

    /// <summary>The game is entered from the title screen.</summary>
    public void LoginHandle()
    {
        savedata.BoxLineUp(-1);
        displayNotReadMailTip = true;
    }

    /// <summary>Forgets all that belonged to the account that is left, and opens the save anew.</summary>
    public void QuitAccountHandle()
    {
        Guard.Run(AccountLeft);
        heroHelpSystemTrigger = null;
        backtype = BackMainType.ROOT;
        beforeBattleRank = 0;
        hasEntered = false;
        notReadMailCount = 0;
        displayNotReadMailTip = false;
        isnotice = false;
        notice.Clear();
        ForgetMarks();
        membershipCountdown?.Stop();
        EmptyPools();

        savedata.Dispose();
        savedata = new();
        savedata.Init(0);
    }

    public static void QuitGame() => Runtime.Quit();

    /// <summary>Asks through the platform's own exit dialog. False where there is none, and the game has to ask.</summary>
    public static bool LetPlatformAskToQuit()
    {
        if (!Tavik.Instance.HasExitDialog) return false;
        Tavik.Instance.ShowExitDialog(exit: QuitGame);
        return true;
    }

    static void FinishLogin(PlatformLogin login, string prefix, Action<string, int> callback)
    {
        if (login.UserId == null) Ask(new("登录失败" + login.Status));
        else callback(prefix + login.UserId, login.Age);
    }
}
