namespace Lampshore.Game;

// The one object of this class, and the marks on it through which screens talk to each other.
public partial class GameManager
{
    static GameManager instance;

    /// <summary>Where the main menu puts its focus when it is reached again.</summary>
    public BackMainType backtype;

    /// <summary>The player's place on the leaderboard when the last ranked match began.</summary>
    public int beforeBattleRank;

    public HeroHelpSystemTrigger? heroHelpSystemTrigger;

    /// <summary>Game seconds to the hub's next try at a marquee line.</summary>
    public float checksecondtime = 60;

    /// <summary>The title screen has yet to ask for the list of activities.</summary>
    public bool needGetActivity;

    /// <summary>The tip about unread mail is due when the hub next opens.</summary>
    public bool displayNotReadMailTip;

    public int notReadMailCount;

    /// <summary>Marquee lines made on this device.</summary>
    public readonly Queue<string> RollMessageQue = new();

    /// <summary>Online: the account's save has arrived and the title screen is left.</summary>
    public bool hasEntered;

    /// <summary>Heroes may cast their skills; only test tools switch it off.</summary>
    public bool isUseSkill = true;

    /// <summary>The round map leaves out its opening pan.</summary>
    public bool skipchallengeroundain;

    /// <summary>The components of the panels that are shown.</summary>
    public readonly List<SceneObject> gcomList = [];

    /// <summary>For testers: above 0, the tutorial's state or step begins at this number less one.</summary>
    public int Guide, GuideStep;

    /// <summary>The membership's countdown. It is kept here so that only one runs, however often the hub is made.</summary>
    public Sequence? membershipCountdown;

    /// <summary>Off outside battles; the loading screen switches it.</summary>
    public Camera battleCamera => Camera.Main;

    /// <summary>From the loading of a battle's scene until it is unloaded; the loading screen sets it. A new day waits so long.</summary>
    public bool IsInScene { get; set; }

    /// <summary>Is the open save the player's own? Offline it always is.</summary>
    public bool IsPlaying => !IsInternetVersion() || hasEntered;

    /// <summary>None before the start-up, as in a tool that shows a single screen.</summary>
    public static GameManager GetInstance() => instance.Exists() ? instance : null;

    public static Wait WaitForRealSeconds(float seconds) => Wait.RealSeconds(seconds);

    public void CleanUICom()
    {
        SceneObject[] shown = [.. gcomList];
        gcomList.Clear();
        foreach (var component in shown) component.Destroy();
    }

    protected override void OnCreated() => instance = this;
}
