namespace Lampshore.Game;

public enum GameNetType { LOCAL, INTERNET }

/// <summary>
/// The application object (docs/core.md). It holds the stores that every feature reads and the marks through which screens talk to
/// each other; its other files hold the rules and helpers that features share. What must outlive a screen runs on it.
/// </summary>
public partial class GameManager : MonoComponent
{
    /// <summary>The design data; empty until start-up has loaded it.</summary>
    public static LocalData localdata = new();

    public static SaveData savedata = new();

    /// <summary>Settled at start, before the design data is loaded.</summary>
    public static GameNetType gamenettype;

    static GameManager? instance;

    /// <summary>Where the main menu puts its focus when it is reached again.</summary>
    public BackMainType backtype;

    /// <summary>The player's place on the leaderboard when the last ranked match began.</summary>
    public int beforeBattleRank;

    public HeroHelpSystemTrigger? heroHelpSystemTrigger;

    /// <summary>Game seconds to the hub's next try at a marquee line.</summary>
    public float checksecondtime = 60;

    /// <summary>The tip about unread mail is due when the hub next opens.</summary>
    public bool displayNotReadMailTip;

    public int notReadMailCount;

    /// <summary>Marquee lines made on this device.</summary>
    public readonly Queue<string> RollMessageQue = new();

    /// <summary>Online: the account's save has arrived and the title screen is left.</summary>
    public bool hasEntered;

    /// <summary>Heroes may cast their skills; only test tools switch it off.</summary>
    public bool isUseSkill = true;

    /// <summary>The round map leaves out its opening pan. Nothing asks for that at present.</summary>
    public bool skipchallengeroundain;

    /// <summary>The components of the panels that are shown.</summary>
    public readonly List<SceneObject> gcomList = [];

    /// <summary>For testers: above 0, the tutorial's state or step begins at this number less one.</summary>
    public int Guide, GuideStep;

    /// <summary>The membership's countdown. It is kept here so that only one runs, however often the hub is made.</summary>
    public Sequence? membershipCountdown;

    static GameManager() => Runtime.Stopped += () =>
    {
        savedata.Dispose();
        localdata = new();
        savedata = new();
        gamenettype = GameNetType.LOCAL;
        RefreshDay = null;
        ForgetMarks();
    };

    /// <summary>Off outside battles; the loading screen switches it.</summary>
    public Camera battleCamera => Camera.Main;

    /// <summary>From the loading of a battle's scene until it is unloaded; the loading screen sets it. A new day waits so long.</summary>
    public bool IsInScene { get; set; }

    /// <summary>Is the open save the player's own? Offline it always is.</summary>
    public bool IsPlaying => !IsInternetVersion() || hasEntered;

    /// <summary>None before the start-up, as in a tool that shows a single screen.</summary>
    public static GameManager? GetInstance() => instance.Exists() ? instance : null;

    /// <summary>For what only runs after the start-up.</summary>
    public static GameManager Existing => GetInstance() ?? throw new InvalidOperationException("The game has not started");

    public static bool IsInternetVersion() => gamenettype == GameNetType.INTERNET;

    public void CleanUICom()
    {
        SceneObject[] shown = [.. gcomList];
        gcomList.Clear();
        foreach (var component in shown) component.Destroy();
    }

    protected override void OnCreated() => instance = this;
}
