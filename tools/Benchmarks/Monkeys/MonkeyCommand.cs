/*
 * Cuts a total of inputs or kills into runs of a fixed size, each with a seed of its own, and adds
 * up a Tally of them. With several jobs the parent starts this tool again once a job; each child
 * plays its share and sends its tally back as one marked line of JSON, while its other lines are
 * passed on to the console. The derived commands set the sizes and say how a run is played. The
 * exception is a run that hangs, which ends its whole process.
 */
using System.Diagnostics;
using System.Text.Json;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

/// <summary>Deals seeded runs of random play out to processes, and says what came of them.</summary>
abstract class MonkeyCommand : Command
{
    protected const string Options = "[--seed FIRST] [--jobs N] [--save FOLDER] [--pictures FOLDER] [--trace]";

    const string TallyMark = "tally ", Failed = "failed runs";
    const int BusiestScreens = 12;

    static readonly TimeSpan longestRun = TimeSpan.FromMinutes(10);

    /// <summary>The faults that have been printed, without their numbers: one that comes again is only counted.</summary>
    readonly HashSet<string> told = [];

    /// <summary>What "--count" counts: so many unless it is given, and so many in each run.</summary>
    protected abstract (int InAll, int InARun) Size { get; }

    public override void Run(Arguments arguments)
    {
        Log.ToConsole = false;
        var clock = Stopwatch.StartNew();
        int jobs = (int)arguments.Number("jobs", 1);
        // Only a child has this option. It hands over its tally and leaves the report to the
        // parent.
        if (arguments.Has("job"))
        {
            Console.WriteLine(TallyMark + JsonSerializer.Serialize(PlayShare(arguments, (int)arguments.Number("job", 0), jobs)));
            return;
        }
        var tally = jobs > 1 ? DealOut(jobs) : PlayShare(arguments, 0, 1);
        Report(tally);
        // The key is missing when no run has failed.
        long failed = tally.Counts.GetValueOrDefault(Failed);
        Console.WriteLine($"{failed} of {tally.Counts["runs"]} runs failed, in {clock.Elapsed:h\\:mm\\:ss}");
        if (failed > 0) Log.Error("Random play has found faults");
    }

    protected abstract List<Monkey.Fault> Play(Monkey monkey, int count);

    /// <summary>This tool once more, with its output to be read.</summary>
    public static Process StartAgain(IEnumerable<string> words) => Process.Start(
        new ProcessStartInfo("dotnet", [typeof(MonkeyCommand).Assembly.Location, .. words]) { RedirectStandardOutput = true })!;

    Tally PlayShare(Arguments arguments, int job, int jobs)
    {
        var tally = new Tally();
        int first = (int)arguments.Number("seed", 1), count = (int)arguments.Number("count", Size.InAll);
        // Each job takes every jobs-th run: job 1 of 4 plays runs 1, 5, 9 and so on. With 10,000
        // inputs at 4000 a run, run 2 gets the remaining 2000. The seed follows from the run's
        // number, so the same runs are played however many jobs share them.
        for (int run = job; run * Size.InARun < count; run += jobs)
            PlayRun(arguments, first + run, Math.Min(Size.InARun, count - run * Size.InARun), tally);
        return tally;
    }

    void PlayRun(Arguments arguments, int seed, int count, Tally tally)
    {
        string? save = arguments.Text("save");
        string repeat = $"tools/bench {Name} --seed {seed} --count {count}{(save == null ? "" : $" --save {save}")}";
        // Fires once, on another thread, if the run lasts longer than allowed; disposing it at the
        // end of the run calls it off.
        using var watchdog = new Timer(_ => GiveUp(repeat), null, longestRun, Timeout.InfiniteTimeSpan);
        using var host = new HeadlessHost();
        var monkey = new Monkey(host, seed, tally) { From = save, Trace = arguments.Has("trace") ? Console.WriteLine : null };
        tally.Add("runs");
        // The pattern needs at least one element, so a run with an empty list ends here as a
        // success.
        if (Play(monkey, count) is not [_, ..] faults) return;
        tally.Add(Failed);
        // Only the letters are compared: "unit 12 lost" and "unit 7 lost" are one fault. The run
        // has been counted as failed already, even if nothing new is printed.
        foreach (var fault in faults.Where(fault => told.Add(string.Concat(fault.What.Where(char.IsLetter)))))
            Console.WriteLine($"{repeat}\n    {fault}");
        if (arguments.Text("pictures") is { } folder) host.SavePicture(Path.Join(folder, $"{Name}{seed}.png"));
    }

    /// <summary>
    /// Exiting ends the process without a tally line, which is how an overseeing parent notices.
    /// </summary>
    static void GiveUp(string repeat)
    {
        Console.WriteLine($"{repeat}\n    it hangs");
        Environment.Exit(1);
    }

    static Tally DealOut(int jobs)
    {
        var tally = new Tally();
        // The list starts all jobs before the first result is waited for. The tallies are then
        // added on this thread alone, so no two threads write to the sum.
        var shares = Enumerable.Range(0, jobs).Select(job => Task.Run(() => Oversee(job))).ToList();
        foreach (var share in shares) tally.Add(share.Result);
        return tally;
    }

    static Tally Oversee(int job)
    {
        // The first argument is the program's own path. The rest is repeated with "--jobs" still
        // in it, as the child needs that number to pick its runs.
        using var process = StartAgain([.. Environment.GetCommandLineArgs().Skip(1), "--job", $"{job}"]);
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith(TallyMark)) return JsonSerializer.Deserialize<Tally>(line[TallyMark.Length..])!;
            Console.WriteLine(line);
        }
        Console.WriteLine($"Job {job} has died, and its runs are not counted");
        // Stands for the lost share as one failed run, so that the whole command still ends as
        // failed.
        return new() { Counts = { ["runs"] = 1, [Failed] = 1 } };
    }

    static void Report(Tally tally)
    {
        // The name of an open generic type equals that of its closed forms, so this leaves out
        // each screen directly derived from TestScreen whatever its type argument.
        var screens = typeof(ScreenPanel).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(ScreenPanel)))
            .Where(type => type.BaseType?.Name != typeof(TestScreen<>).Name).Select(type => type.Name).Order().ToList();
        // This relies on screens being tallied under their type names.
        var missed = screens.Except(tally.Reached.Keys).ToList();
        Console.WriteLine($"Screens and lessons reached: {Listed(tally.Reached)}");
        Console.WriteLine($"Never reached, {missed.Count} of {screens.Count} screens: {string.Join(", ", missed)}");
        Console.WriteLine($"Most inputs: {Listed(tally.Inputs.OrderByDescending(one => one.Value).Take(BusiestScreens))}");
        foreach (var (what, count) in tally.Counts) Console.WriteLine($"{count,12:N0} {what}");

        static string Listed(IEnumerable<KeyValuePair<string, long>> counts) =>
            string.Join(", ", counts.Select(one => $"{one.Key} {one.Value}"));
    }
}

sealed class MonkeySoak : MonkeyCommand
{
    public override string Usage => $"monkey [--count INPUTS] {Options}";
    public override string Summary => "The whole game under a million random keys and clicks, from new, middle and late saves.";

    /// <summary>
    /// A million inputs at 4000 a run make 250 runs.
    /// </summary>
    protected override (int InAll, int InARun) Size => (1_000_000, 4000);

    protected override List<Monkey.Fault> Play(Monkey monkey, int count) => monkey.Play(count);
}

sealed class KillSoak : MonkeyCommand
{
    const int InputsPerKill = 200;

    public override string Usage => $"kills [--count KILLS] {Options}";
    public override string Summary => "The same play, killed a thousand times among the save's statements: no action may be half done.";

    /// <summary>
    /// Counted in kills, so by default 100 runs of 10.
    /// </summary>
    protected override (int InAll, int InARun) Size => (1000, 10);

    /// <summary>
    /// A full run of 10 kills has 2000 inputs in which to place them.
    /// </summary>
    protected override List<Monkey.Fault> Play(Monkey monkey, int count) => monkey.Play(count * InputsPerKill, kills: count);
}
