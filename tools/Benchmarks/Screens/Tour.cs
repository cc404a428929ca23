using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

/// <summary>The way of a veteran through the game. Each leg starts at the hub.</summary>
sealed partial class Tour(ScreenTable table, Arguments arguments)
{
    const int Stage = 30;
    const double TitleSeconds = 3, RestSeconds = 3;

    public static readonly OrderedDictionary<string, Action<Tour>> Legs = new()
    {
        ["account"] = tour => tour.Account(),
        ["notices"] = tour => tour.Notices(),
        ["cards"] = tour => tour.Cards(),
        ["decks"] = tour => tour.Decks(),
        ["summon"] = tour => tour.Summons(),
        ["shop"] = tour => tour.Shop(),
        ["runes"] = tour => tour.Runes(),
        ["tasks"] = tour => tour.Tasks(),
        ["training"] = tour => tour.Training(),
        ["bag"] = tour => tour.Bag(),
        ["tower"] = tour => tour.Tower(),
        ["ranked"] = tour => tour.Ranked(),
        ["opening"] = tour => tour.Opening(),
        ["adventure"] = tour => tour.Adventure(),
        ["battle"] = tour => tour.Battle(),
    };

    static SaveData Save => GameManager.savedata;
    static LocalData Data => GameManager.localdata;
    static List<Reward> Rewards => [new(RewardType.Coin, 0, 70), new(RewardType.Crystal, 0, 5)];
    static HeroSave Card => Save.GetMyHerolist()[0];

    public void Walk(IEnumerable<string> legs)
    {
        Staging.Veteran(Stage, stars: 3);
        Settings.Set(StartPanel.ReleaseNotesSetting, StartPanel.StartsWithReleaseNotes);
        Startup.ShowFirstScreen();
        Startup.PrepareAhead();
        double start = Time.Real;
        table.Await(() => Time.Real > start + TitleSeconds);
        table.Measure("hub", () => Press(Key.Return), until: () => UIControlG.Listening is { TakesKeys: true, Gpanel: SignInPanel });
        foreach (string leg in legs)
        {
            GuideBase.DropAll();
            UIControlG.CloseAllButHub();
            Legs[leg](this);
        }
        table.Measure("at the hub in the end", UIControlG.CloseAllButHub, RestSeconds);
    }

    static void Nothing() { }

    static void Press(Key key)
    {
        Input.Feed.Press(key);
        Input.Feed.Release(key);
    }

    /// <summary>Opens it from the hub, and leaves it open.</summary>
    void Screen(string name, Action open)
    {
        UIControlG.CloseAllButHub();
        table.Measure(name, open);
    }

    void Screen(string name, HubEntry entry) => Screen(name, entry.Open!);

    /// <summary>Changes what the open screen shows.</summary>
    void Page(string name, Action turn) => table.Measure($"  {name}", turn);

    /// <summary>Opens it over what is there, and closes it again, with whatever its closing brings up.</summary>
    void Dialog(string name, Action open, double seconds = ScreenTable.OpeningSeconds)
    {
        var known = UIControlG.OpenPanels();
        table.Measure($"  {name}", open, seconds);
        while (UIControlG.OpenPanels().Except(known).FirstOrDefault() is { } panel)
        {
            known.Add(panel);
            panel.CloseAtOnce();
        }
    }

    /// <summary>The same for one that is named after its class.</summary>
    void Dialog<T>(Action<T> open, double seconds = ScreenTable.OpeningSeconds) where T : ScreenPanel<T>, new()
    {
        Dialog(typeof(T).Name, () => open(ScreenPanel<T>.GetInstance()), seconds);
        ScreenPanel<T>.Current?.CloseAtOnce(); // an overlay takes no keys, and so is not among the open panels
    }

    void Dialog<T>() where T : ScreenPanel<T>, new() => Dialog<T>(panel => panel.Show(true));

    /// <summary>To and fro over the screen's longest way, at most a screen's height in a second.</summary>
    void Scrolling(GPanelBase screen)
    {
        var scrolls = Within(screen.gcom).OfType<UiComponent>().Where(part => part.Visible).Select(part => part.Scroll);
        var pane = scrolls.OfType<ScrollPane>().OrderBy(pane => pane.Range.Length()).Last();
        float pace = Math.Min(2 * Engine.Screen.Height / pane.Range.Length(), 2);
        Tween? moving = null;
        Page("scrolling", () =>
            moving = screen.gcom.TweenNumber(0, 60, 60, seconds => pane.SetShare(.5f - MathF.Cos(seconds * pace) / 2)).Eased(Ease.Linear));
        moving?.Kill();

        static IEnumerable<SceneObject> Within(SceneObject thing) => thing.Children.SelectMany(Within).Append(thing);
    }
}
