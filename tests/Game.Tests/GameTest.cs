using System.Runtime.CompilerServices;
using Lampshore.Engine.Audio;
using Lampshore.Engine.Ui;
using Lampshore.Tools.Players;

namespace Lampshore.Tests;

/// <summary>The real game on a new save, started without a window, on a device clock that the test sets.</summary>
public abstract class GameTest : EngineTest
{
    /// <summary>A Wednesday at noon: far from the change of day and of week.</summary>
    protected static readonly DateTime FirstStart = new(2030, 5, 15, 12, 0, 0);

    DateTime clockAtFrameZero = FirstStart;

    protected GameTest()
    {
        Host.Situation = Onlooker.Situation;
        Start(prepare: null);
    }

    /// <summary>Off, battles run on the unattended screen: for the tests of the fight's rules.</summary>
    protected virtual bool ShowsBattles => true;

    protected static GameManager Manager => GameManager.GetInstance();
    protected static LocalData Data => GameManager.localdata;
    protected static GameConfig Config => GameConfig.GetInstance();
    protected static SaveData Save => GameManager.savedata;
    protected static Game.Account Account => Save.account;

    /// <summary>The device's clock. It goes on with the frames, from wherever it is set.</summary>
    protected DateTime Clock
    {
        get => clockAtFrameZero.AddSeconds(Time.Real);
        set => clockAtFrameZero += value - Clock;
    }

    /// <summary>Ends the program and starts it again on the same save and settings.</summary>
    /// <param name="prepare">Runs while the game is closed: to move the clock, set the platform kit's answers or touch its files.</param>
    protected void Restart(Action? prepare = null, bool newGame = false)
    {
        var closed = Clock;
        Host.Restart();
        Clock = closed;
        Start(prepare, newGame);
    }

    /// <summary>Until the next restart, a transaction that only pays or only gives fails the test.</summary>
    protected static void WatchTransactions() => _ = new CommitWatch(Log.Error);

    protected static UIManager Ui => UIManager.GetInstance();

    protected static UiObject? Focused => Hands.Focused;

    protected static string[] Toasts => [.. Ui.simplenoticeList.Select(toast => toast.Title)];

    /// <summary>What the player is looking at: a dialog's text, or the name of a screen.</summary>
    protected string FrontName => Front is NoticePanel dialog ? dialog.Content : Front.gcom.Name;

    /// <summary>The screen that has the keys, once one has.</summary>
    protected GPanelBase Front
    {
        get
        {
            Settle();
            var table = UIControlG.NowShowControlUITV;
            return (table.fromUI ?? table).Gpanel;
        }
    }

    /// <summary>Waits until some screen takes keys.</summary>
    protected void Settle()
    {
        Host.RunUntil(() => UIControlG.NowShowControlUITV is { TakesKeys: true });
        ScreenReview.Look(Host);
    }

    /// <summary>Presses the keys as a player does, who waits until the screen listens.</summary>
    protected void Keys(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
        {
            Settle();
            Host.Press(key);
        }
    }

    /// <summary>Another OK, from a player who has not yet seen what the last one did.</summary>
    protected void PressOnceTooOften()
    {
        Host.Run(.2f);
        Host.Press(Key.Return);
    }

    /// <summary>Presses OK through the pages of lessons until the keys are with a screen again, and tells what was said.</summary>
    protected List<string> FollowLesson(bool byMouse = false)
    {
        var lines = new List<string>();
        while (NextPage() is { } page)
        {
            if (page.Line != "") lines.Add(page.Line);
            if (byMouse) Host.Click(page.gcom.Child("ContinueBtn").RootCenter);
            else Host.Press(Key.Return);
        }
        return lines;
    }

    /// <summary>Waits for a page that can be continued; none when a screen gets the keys first.</summary>
    protected GuideCom? NextPage()
    {
        Host.RunUntil(() => UIControlG.Listening is { TakesKeys: true } table && table.Gpanel is not GuideCom { canDo: false });
        if (UIControlG.Listening.Gpanel is not GuideCom page) return null;
        ScreenReview.LookAtLesson(Host, page);
        return page;
    }

    /// <summary>Backs out of everything that lies over the screen.</summary>
    protected void BackTo(GPanelBase screen)
    {
        for (int left = 30; left > 0 && Front != screen; left--) Keys(Key.Escape);
        Assert.Same(screen, Front);
    }

    /// <summary>Opens the hub, and backs out of whatever it has to tell.</summary>
    protected void OpenHub()
    {
        MainMenu.GetInstance().Show(true);
        BackTo(MainMenu.Current);
    }

    /// <summary>Walks to the button by arrows alone, as a player could, and presses it.</summary>
    protected void Choose(UiObject button)
    {
        MoveTo(button);
        Keys(Key.Return);
    }

    /// <summary>Says yes to a question, wherever it begins.</summary>
    protected void Agree() => Choose(Front.gcom.Child("notice.YesBtn"));

    protected void MoveTo(UiObject button)
    {
        const int MostPresses = 400;
        var visits = new Dictionary<UiObject, int>();
        Settle();
        for (int i = 0; i < MostPresses && Focused != button; i++)
        {
            Host.Press(Hands.ArrowTowards(button, visits));
            Host.RunUntil(() => UIControlG.NowShowControlUITV is { TakesKeys: true });
        }
        Assert.True(Focused == button, $"The arrows do not lead to '{button.Name}'");
    }

    /// <summary>For what depends on all that runs at this moment, such as a lesson: a failure says what that is.</summary>
    protected static void AssertNow(bool holds, [CallerArgumentExpression(nameof(holds))] string what = "") =>
        Assert.True(holds, $"Not true: {what}. {Onlooker.Situation()}");

    /// <summary>The music is on, and not held down for another sound.</summary>
    protected static void AssertHears(string track) =>
        Assert.Equal((true, track, .7f), (Sound.Music.IsPlaying, Sound.Music.Track, AudioManager.GetInstance().MusicFactor));

    /// <summary>With GALLERY set to a folder, draws this moment there.</summary>
    protected void Picture(string name) => ScreenReview.Draw(Host, name);

    /// <summary>Tries every arrow from every button in turn, and names those of the screen's buttons that it never got to.</summary>
    protected string[] Unreachable(GPanelBase screen)
    {
        const int MostPresses = 20_000;
        Key[] arrows = [Key.Down, Key.Right, Key.Up, Key.Left];
        var (visits, missed) = (new Dictionary<UiObject, int>(), new HashSet<UiObject>());
        for (int i = 0; i < MostPresses && (missed.Count > 0 || visits.Count == 0); i++)
        {
            Host.RunUntil(() => UIControlG.NowShowControlUITV is { TakesKeys: true });
            int visit = visits[Focused!] = visits.GetValueOrDefault(Focused!) + 1;
            if (visit == 1) missed.UnionWith(screen.gcom.Shown.Where(IsButton));
            missed.RemoveWhere(visits.ContainsKey);
            Host.Press(arrows[visit % arrows.Length]);
        }
        return [.. missed.Select(button => button.Name)];

        bool IsButton(UiObject thing) =>
            thing != screen.control.backBtn && (thing.HasClickHandler || thing.Get<TVBtnG>()?.myControlUITV != null);
    }

    protected void Click(UiObject element)
    {
        Settle();
        Host.Click(element.RootCenter);
    }

    /// <summary>Clicks these buttons one after the other, each on the screen that is then in front.</summary>
    protected void Tap(params string[] buttons)
    {
        foreach (string button in buttons) Click(Front.gcom.Child(button));
    }

    /// <summary><see cref="BackTo"/> by mouse.</summary>
    protected void ClickBackTo(GPanelBase screen)
    {
        for (int left = 10; left > 0 && Front != screen; left--) Click(Front.control.backBtn);
        Assert.Same(screen, Front);
    }

    void Start(Action? prepare, bool newGame = false)
    {
        Log.MissingContent = LogLevel.Error;
        TimeUtil.DeviceClock = () => Clock;
        prepare?.Invoke();
        Startup.Run(newGame);
        if (!ShowsBattles) BattleScreen.Current = new();
    }
}
