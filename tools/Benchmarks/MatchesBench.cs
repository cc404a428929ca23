/*
 * Plays whole matches without a window and reports speed, memory left behind or faults, or writes
 * a line a match to a file. With several jobs, a soak or record is cut into ranges of seeds for
 * child processes that run this same command; otherwise the matches are played here. Each match
 * played goes through Report, which prints its fault and hands the result on to the mode that
 * asked for it.
 */
using System.Diagnostics;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class MatchesBench : Command
{
    const int WarmUp = 3, FaultLines = 8, RestlessEvery = 3;

    static readonly BattleType[] types = Enum.GetValues<BattleType>();
    static readonly HashSet<string> warnings = [];

    public override string Usage => "matches [speed|memory|soak|record FILE] [--count N] [--seed FIRST] [--type TYPE] [--jobs N]";

    public override string Summary => "Whole matches without a window: their speed, the memory that they leave, or a search for faults. "
        + "A soak plays all types in turn, in several processes, and prints how to repeat each match that fails. "
        + "A record is such a soak with a line a match: two builds with the same rules write the same file.";

    public override void Run(Arguments arguments)
    {
        string mode = arguments.Word(0, "speed");
        var type = arguments.Text("type") is { } name ? Enum.Parse<BattleType>(name, ignoreCase: true) : (BattleType?)null;
        int first = (int)arguments.Number("seed", 1);
        int jobs = (int)arguments.Number("jobs", 1);
        int count = (int)arguments.Number("count", mode switch { "soak" => 10_000, "record" => 2000, "memory" => 100, _ => 10 });
        string? record = mode == "record" ? arguments.Word(1) ?? throw new UsageException("It takes a FILE to record to") : null;
        // The pattern covers both words, so the jobs count for soak and record alone. This returns
        // before a host is made, as the parent plays nothing itself.
        if (mode is "soak" or "record" && jobs > 1)
        {
            SoakInProcesses(first, count, type, jobs, record);
            return;
        }

        Log.ToConsole = false;
        Log.Written += PrintWarningOnce;
        using var host = new HeadlessHost(seed: 1);
        Startup.Run();
        MatchResult Ranked(int seed) => Report(new MatchSimulator(host).Play(type ?? BattleType.BattleRank, seed));
        // Every third seed gets the restless simulator. Like the type below, this hangs on the
        // seed and not on the position in the run, so a failed match can be repeated alone.
        MatchSimulator For(int seed) => seed % RestlessEvery == 0 ? new RestlessSimulator(host) : new MatchSimulator(host);
        // Unless a type is given, the seed picks it: were there five types, seed 7 would play
        // types[2].
        MatchResult Any(int seed) => Report(For(seed).Play(type ?? types[seed % types.Length], seed));
        var seeds = Enumerable.Range(first, count);
        switch (mode)
        {
            case "speed": Speed(seeds, Ranked); break;
            case "memory": Memory(seeds, Ranked); break;
            case "soak": Summarize([.. seeds.Select(Any)]); break;
            // The lines are made as they are written, one match at a time.
            case "record": File.WriteAllLines(record!, seeds.Select(seed => LineOf(Any(seed)))); break;
            default: throw new UsageException($"There is no '{mode}'");
        }
    }

    /// <summary>By the time that the process has had the processor, so that a busy machine says the same as an idle one.</summary>
    static void Speed(IEnumerable<int> seeds, Func<int, MatchResult> play)
    {
        // These matches are played before the clock is read. Their seeds count down from the
        // largest int, far from those usually measured.
        for (int i = 0; i < WarmUp; i++) play(int.MaxValue - i);
        var before = Environment.CpuUsage.TotalTime;
        long allocated = GC.GetTotalAllocatedBytes();
        // The list forces the matches to be played here; a lazy sequence would run only after the
        // time had been taken.
        var results = seeds.Select(play).ToList();
        // Ten matches of 300 s that take 20 s of processor time give 3000 / 20 = 150 times real
        // time and 2.00 s a match.
        double taken = (Environment.CpuUsage.TotalTime - before).TotalSeconds, played = results.Sum(result => result.Seconds);

        Summarize(results);
        Console.WriteLine($"{played / taken:0} times real time; a match takes {taken / results.Count:0.00} s "
            + $"and allocates {Megabytes(GC.GetTotalAllocatedBytes() - allocated) / results.Count:0} MB");
    }

    /// <summary>
    /// Plays in batches of ten and collects garbage before each reading, so that a steady rise
    /// means that matches leave something behind.
    /// </summary>
    static void Memory(IEnumerable<int> seeds, Func<int, MatchResult> play)
    {
        // Indexed before it is cut up, so that each batch knows its place in the whole: 25 seeds
        // report after 10, 20 and 25 matches.
        foreach (var batch in seeds.Index().Chunk(10))
        {
            foreach (var (_, seed) in batch) play(seed);
            long inUse = GC.GetTotalMemory(forceFullCollection: true);
            Console.WriteLine($"after {batch[^1].Index + 1} matches: {Megabytes(inUse):0.0} MB in use, "
                + $"{Megabytes(Environment.WorkingSet):0} MB process, {World.Roots.Count} objects in the world");
        }
    }

    /// <summary>The engine is one world a process.</summary>
    /// <param name="record">Where the shares' records are joined.</param>
    static void SoakInProcesses(int first, int count, BattleType? type, int jobs, string? record)
    {
        List<string> parts = [];
        List<Process> shares = [];
        // Rounded up, so no seed is left over: 10 matches for 3 jobs give shares of 4, 4 and 2.
        // There can be fewer shares than jobs, as 4 matches for 3 jobs make only two.
        foreach (int[] seeds in Enumerable.Range(first, count).Chunk((count + jobs - 1) / jobs))
        {
            parts.Add($"{record}.{seeds[0]}");
            // No "--jobs" is passed on, so a child falls back to one job and plays its share
            // itself instead of starting more processes.
            string[] mode = record == null ? ["soak"] : ["record", parts[^1]], ofType = type == null ? [] : ["--type", $"{type}"];
            shares.Add(Process.Start("dotnet", [typeof(MatchesBench).Assembly.Location, "matches",
                .. mode, .. ofType, "--seed", $"{seeds[0]}", "--count", $"{seeds.Length}"]));
        }
        shares.ForEach(share => share.WaitForExit());
        if (shares.Exists(share => share.ExitCode != 0)) Log.Error("Some matches have failed.");
        if (record == null) return;
        // The parts are listed by seed and not by which process ended first, so the joined file
        // has the order that a single process would write.
        File.WriteAllLines(record, parts.SelectMany(File.ReadLines));
        parts.ForEach(File.Delete);
    }

    static string LineOf(MatchResult match) => $"{match.Seed} {match.Type}: place {match.Place}, {match.Rounds} rounds, "
        + $"{match.Seconds} s, {match.Fingerprint} | {string.Join(" | ", match.Course)}";

    /// <summary>
    /// Prints the start of the first fault, if there is one, with the words that repeat the match.
    /// The result is answered either way, so that the call can wrap a play.
    /// </summary>
    static MatchResult Report(MatchResult result)
    {
        if (result.Faults is not [var fault, ..]) return result;
        Log.Error(fault);
        string lines = string.Join('\n', fault.Split('\n').Take(FaultLines));
        Console.WriteLine($"FAULT: matches soak --type {result.Type} --seed {result.Seed} --count 1\n{lines}");
        return result;
    }

    static void PrintWarningOnce(LogLine line)
    {
        if (line.Level == LogLevel.Warning && warnings.Add(line.Text)) Console.WriteLine("Warning: " + line.Text);
    }

    /// <summary>
    /// One line a type, in the order of the enum. A match counts as failed once however many faults
    /// it has, and as won at place 1.
    /// </summary>
    static void Summarize(List<MatchResult> results)
    {
        foreach (var ofType in results.GroupBy(result => result.Type).OrderBy(group => group.Key))
        {
            Console.WriteLine($"{ofType.Key,-16}{ofType.Count(),5} played, {ofType.Count(result => result.Faults.Count > 0)} failed, "
                + $"{ofType.Count(result => result.Place == 1)} won; {ofType.Average(result => result.Rounds):0.0} rounds and "
                + $"{ofType.Average(result => result.Seconds):0} s on average, {ofType.Max(result => result.Seconds):0} s at most");
        }
    }

    static double Megabytes(long bytes) => bytes / (1024.0 * 1024);
}
