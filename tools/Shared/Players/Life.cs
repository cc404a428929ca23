using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>
/// A player who has only his pocket money and lives with the game day after day, from a fresh save and by the keys of a remote alone.
/// In a sitting he does his chores, then one outing, then the chores that it has brought, until his time is up.
/// </summary>
sealed class Life
{
    /// <summary>A Monday, and in the past, so that a kept save can be played on with a real clock.</summary>
    static readonly DateTime firstDay = new(2025, 3, 3);

    /// <summary>The hours at which he sits down.</summary>
    static readonly double[] onWorkdays = [12.5, 20], atWeekends = [10, 15, 20.5];

    static readonly TimeSpan sitting = TimeSpan.FromMinutes(25);

    /// <summary>What a person takes for a key beyond its two frames. Only the clock is moved: a match's timer does not hurry him.</summary>
    static readonly TimeSpan thought = TimeSpan.FromSeconds(.3);

    const int MostMovesOfAnErrand = 4000, MostErrandsInARow = 100, ScreensRemembered = 16;

    readonly HeadlessHost host;
    readonly Hands hands;
    readonly Regular habits;
    readonly Errand learning;
    readonly Errand[] chores;
    readonly Outing[] outings;
    readonly Queue<string> lastScreens = new();
    DateTime clockAtFrameZero = firstDay;
    Diary diary;
    bool isRunning;
    int sittings;

    /// <param name="host">The game is not to be started on it: he does that himself.</param>
    /// <param name="daysLived">By his save, if he has one.</param>
    /// <param name="spends">Off, he keeps his pocket money, and never becomes a member.</param>
    public Life(HeadlessHost host, int daysLived = 0, bool spends = true)
    {
        this.host = host;
        diary = new(daysLived);
        hands = new(host);
        habits = new(hands);
        learning = new Learning(hands);
        chores =
        [
            learning, .. spends ? [new Membership(hands)] : Array.Empty<Errand>(), new Market(hands), new Chests(hands),
            new Mastery(hands), new Tasks(hands), new Medals(hands), new Bag(hands),
            new Training(hands), new Advances(hands), new Officers(hands), new Summons(hands), new Decks(hands), new Levels(hands),
            new Equipment(hands), new Awakenings(hands), new Treasures(hands), new RuneDraws(hands), new RuneMaking(hands),
            new RunePage(hands), new Dispatch(hands), new Shop(hands), new TowerShop(hands), new Sweeps(hands),
        ];
        outings = [new Road(hands), new Ranked(hands), new Tower(hands), new Hard(hands), new Stars(hands), new Practice(hands)];
    }

    /// <summary>Off, the program runs for all his days. On, he closes it after two sittings of three.</summary>
    public bool Restarts { get; init; } = true;

    /// <summary>Runs before every key, on the screen that waits for it.</summary>
    public Action<GPanelBase>? Looks { get; init; }

    DateTime Clock
    {
        get => clockAtFrameZero.AddSeconds(Time.Real) + hands.Presses * thought;
        set => clockAtFrameZero += value - Clock;
    }

    /// <exception cref="StuckException">The keys are dead, or he goes round in circles.</exception>
    public Diary LiveDay()
    {
        diary = new(diary.Day + 1);
        var date = firstDay.AddDays(diary.Day - 1);
        var spent = outings.ToDictionary(outing => outing, _ => TimeSpan.Zero);
        foreach (double hour in date.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday ? atWeekends : onWorkdays)
        {
            var begin = date.AddHours(hour);
            Arrive(begin);
            Sit(until: begin + sitting, spent);
            diary.Played += Clock - begin;
        }
        return diary;
    }

    void Arrive(DateTime moment)
    {
        const int SittingsPerRound = 3;
        sittings++;
        if (isRunning && Restarts && sittings % SittingsPerRound != 0)
        {
            host.Restart();
            isRunning = false;
        }
        Clock = moment;
        if (isRunning)
        {
            hands.Watch();
            return;
        }
        TimeUtil.DeviceClock = () => Clock;
        Startup.Run();
        Startup.ShowFirstScreen();
        isRunning = true;
    }

    /// <param name="spent">The day's time for each outing. The one that has had least comes next.</param>
    void Sit(DateTime until, Dictionary<Outing, TimeSpan> spent)
    {
        if (!learning.IsDone) Do(learning);
        GoHome();
        DoChores();
        while (Clock < until)
        {
            var outing = outings.Where(outing => outing.IsDue).MinBy(outing => spent[outing]) ?? throw Stuck("He has nothing to do");
            var begin = Clock;
            Do(outing);
            spent[outing] += Clock - begin;
            DoChores();
        }
    }

    void DoChores()
    {
        for (int done = 0; Array.Find(chores, chore => chore.IsDue) is { } chore; done++)
        {
            if (done == MostErrandsInARow) throw Stuck($"His chores never end, the last being '{chore.Outcome}'");
            Do(chore);
        }
    }

    void Do(Errand errand)
    {
        errand.Begin();
        Play(errand, until: _ => errand.IsDone);
        GoHome();
        errand.End();
        diary.Note(errand.Outcome);
    }

    /// <summary>The hub may take a moment before it brings up a prompt.</summary>
    void GoHome()
    {
        do
        {
            Play(habits, until: screen => screen is MainMenu);
            host.Step();
        }
        while (Hands.Waiting is not MainMenu);
    }

    void Play(Habits player, Func<GPanelBase, bool> until)
    {
        for (int moves = 0; moves < MostMovesOfAnErrand; moves++)
        {
            var screen = hands.AwaitTurn() ?? throw Stuck("The keys are dead");
            diary.CountMoney();
            if (until(screen)) return;
            Remember(screen);
            Looks?.Invoke(screen);
            player.Move(screen);
        }
        throw Stuck($"He goes round in circles in {player.GetType().Name}");
    }

    void Remember(GPanelBase screen)
    {
        lastScreens.Enqueue(screen is NoticePanel notice ? notice.Content : $"{screen.GetType().Name}/{Hands.Focused?.Name}");
        if (lastScreens.Count > ScreensRemembered) lastScreens.Dequeue();
    }

    StuckException Stuck(string how) => new($"{how}, at {Clock:t}. Last screens: {string.Join(", ", lastScreens)}");
}
