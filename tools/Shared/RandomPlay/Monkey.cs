using Lampshore.Game;

namespace Lampshore.Tools;

/// <summary>
/// Plays the whole game from its title with random keys and clicks, over days and restarts. All follows from the seed.
/// This file has the run; the others the hands, the errands, the way back and the kills.
/// </summary>
sealed partial class Monkey(HeadlessHost host, int seed, Tally tally)
{
    const int InputsPerWayBack = 250, InputsPerRestart = 1200, InputsPerClockJump = 300, InputsPerStoreCheck = 40;
    const string Opened = "Screen: ", Taught = "Lesson: ";

    /// <summary>A screen may take a moment to put its focus right.</summary>
    const float LongestFlawSeconds = 2;

    static readonly DateTime firstStart = new(2030, 5, 15, 12, 0, 0);

    readonly Random random = new(seed);
    readonly Queue<string> trail = new();
    readonly List<Fault> faults = [];
    DateTime clockAtFrameZero = firstStart;
    CommitWatch watch = null!;
    bool isStuck;
    double heardAt, soundAt, roundBegan;
    int? watchedRound;
    int inputs;

    SaveAge Age => (SaveAge)(seed % Enum.GetValues<SaveAge>().Length);

    /// <summary>A user's folder to begin with, in place of a staged save. It is left as it is.</summary>
    public string? From { get; init; }

    /// <summary>Gets every input, transaction and line of the log.</summary>
    public Action<string>? Trace { get; init; }

    DateTime Clock => clockAtFrameZero.AddSeconds(Time.Real);

    /// <summary>The engine must run, and the game must not have been started.</summary>
    /// <param name="kills">So many times the program is killed, each after some of the inputs.</param>
    public List<Fault> Play(int count, int kills = 0)
    {
        Log.Written += Note;
        Database.Executing += CountDownToKill;
        try
        {
            Begin();
            while (!isStuck && (inputs < count || killed < kills))
            {
                if (killed < kills && inputs >= count * (killed + .5) / kills) AimKill();
                Turn();
                if (isStuck) break;
                if (corpse != null) Revive();
                else if (Runtime.QuitRequested) Restart();
            }
            if (!isStuck) FindWayBack();
            if (!isStuck) Restart();
        }
        catch (Exception thrown)
        {
            Fail($"{thrown}");
        }
        finally
        {
            Database.Executing -= CountDownToKill;
            Log.Written -= Note;
        }
        CountSession();
        tally.Add("inputs", inputs);
        tally.Add($"inputs from a {(From == null ? $"{Age}".ToLowerInvariant() : "given")} save", inputs);
        return faults;
    }

    void Begin()
    {
        Rng.Seed(seed);
        if (From != null) Reopen(From);
        bool hasSave = File.Exists(UserFolders.SaveIn(host.UserFolder));
        if (hasSave) clockAtFrameZero = DayAfterLastPlay();
        Launch(stage: !hasSave);
    }

    DateTime DayAfterLastPlay() =>
        TimeUtil.TryParse($"{SaveState.InFolder(host.UserFolder).Cell(SaveTables.Account, "LoginDate")}", out var day)
            ? day.AddDays(1)
            : firstStart;

    void Turn()
    {
        if (errand != null && !random.OneIn(MovesPerInterference))
        {
            RunErrand();
            return;
        }
        Act();
        if (errand == null && !IsOver && random.OneIn(InputsPerErrand)) TakeUpErrand();
        if (random.OneIn(InputsPerStoreCheck)) watch.CheckAllIsStored();
        if (random.OneIn(InputsPerClockJump)) JumpAhead();
        if (!IsOver && !seesItThrough && random.OneIn(InputsPerWayBack)) FindWayBack();
        if (!IsOver && random.OneIn(InputsPerRestart)) Restart();
    }

    void JumpAhead()
    {
        const int MinutesInADay = 24 * 60;
        int minutes = random.Next(random.AnyOf([60, MinutesInADay / 2, MinutesInADay * 2, MinutesInADay * 8]));
        clockAtFrameZero += TimeSpan.FromMinutes(minutes);
        tally.Add("clock jumps");
        Remember($"clock {TimeUtil.ToText(Clock)}");
    }

    void Restart()
    {
        Remember("restart");
        tally.Add("restarts");
        watch.CheckAllIsStored();
        Reopen(from: null);
        if (random.OneIn(2)) JumpAhead();
        Launch();
    }

    /// <param name="from">The folder whose files take the place of the user's while the game is closed.</param>
    void Reopen(string? from)
    {
        CountSession();
        statementsToLive = 0;
        errand = null;
        clockAtFrameZero = Clock;
        Runtime.Stop();
        if (from != null) UserFolders.Copy(from, host.UserFolder);
        Runtime.Start(host.UserFolder);
    }

    void CountSession()
    {
        tally.Add("transactions", watch?.Commits ?? 0);
        tally.Add("seconds of play", (int)Time.Real);
    }

    void Launch(bool stage = false)
    {
        Log.MissingContent = LogLevel.Error;
        TimeUtil.DeviceClock = () => Clock;
        SaveData.Hooks.Notice += Fail;
        Startup.Run();
        if (stage) StagedSaves.Stage(Age);
        watch = new(Report) { Trace = Trace };
        heardAt = soundAt = 0;
        Startup.ShowFirstScreen();
    }

    void Step(int frames = 1)
    {
        for (; frames > 0 && !IsOver; frames--)
        {
            host.Step();
            if (Onlooker.Listening != null) heardAt = Time.Real;
        }
    }

    /// <summary>The program is not to run another frame.</summary>
    bool IsOver => isStuck || corpse != null || Runtime.QuitRequested;

    void Look()
    {
        if (Time.Real - heardAt > Onlooker.LongestDeafSeconds) Fail($"the keys are dead on {Onlooker.Front?.GetType().Name}");
        if (Onlooker.FocusFlaw() is not { } flaw) soundAt = Time.Real;
        else if (Time.Real - soundAt > LongestFlawSeconds) Fail($"{Onlooker.Front?.GetType().Name}: {flaw}");
        LookAtFight();
    }

    /// <summary>The keys of a fight that hangs are alive, and the pause menu still leads out of it.</summary>
    void LookAtFight()
    {
        bool isWatching = Onlooker.Front is BattlePanel or PausePanel && BattleField.mine is { progress: not RoundProgress.PREPARE };
        int? now = isWatching ? BattleManager.GetInstance().round : null;
        if (now == null || now != watchedRound) roundBegan = Time.Game;
        watchedRound = now;
        if (Time.Game - roundBegan > Onlooker.LongestRoundSeconds) Fail("the round does not end");
    }

    void Note(LogLine line)
    {
        if (line.Level == LogLevel.Error) Fail(line.Text);
        if (line.Text.StartsWith(Opened)) tally.Reach(line.Text[Opened.Length..]);
        if (line.Text.StartsWith(Taught)) tally.Reach(line.Text[Taught.Length..]);
        Trace?.Invoke($"    [{line.Level}] {line.Text}");
    }

    void Remember(string input)
    {
        const int Remembered = 10;
        string line = $"{Onlooker.Front?.GetType().Name}: {input}";
        Trace?.Invoke($"{inputs} (frame {Time.Frame}) {line}");
        trail.Enqueue(line);
        if (trail.Count > Remembered) trail.Dequeue();
    }

    /// <summary>A fault after which playing on would show nothing new.</summary>
    void Fail(string what)
    {
        if (!isStuck) Report(what);
        isStuck = true;
    }

    void Report(string what) => faults.Add(new(what, $"Input {inputs}. {Onlooker.Situation()}\n    After {string.Join("; ", trail)}"));

    public sealed record Fault(string What, string Where)
    {
        public override string ToString() => $"{What}\n    {Where}";
    }
}
