/*
 * Runs in two roles. As a victim it plays at random on a given folder and prints a fingerprint of
 * the save at each BEGIN; otherwise it starts such victims, kills each after some announcements
 * and compares the file with what was said. Several victims in a row share one folder, so each
 * goes on from its predecessor's remains.
 */
using System.Diagnostics;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

/// <summary>
/// Kills real processes in random play, for the sake of what lies below the game: SQLite, its log and the lock. A victim says before
/// each commit what the file is about to hold, and the next victim has to go on from what is left.
/// </summary>
sealed class CrashSoak : Command
{
    const string Announcement = "commit ";
    const int KillsOfOneSave = 10, MostCommitsToLive = 30;
    /// <summary>
    /// Chosen anew for each kill, so that the kills land at different moments after an
    /// announcement.
    /// </summary>
    const double LongestDelayMilliseconds = .6;

    public override string Usage => "crashes [--count N] [--seed FIRST]";
    public override string Summary => "Random play in processes that are killed in the middle of a commit: the file is whole, and opens.";

    public override void Run(Arguments arguments)
    {
        int first = (int)arguments.Number("seed", 1), count = (int)arguments.Number("count", 100), kept = 0, undone = 0;
        // Passed by Kill only, when it starts this command again.
        if (arguments.Text("victim") is { } own)
        {
            Live(own, first);
            return;
        }
        foreach (int[] seeds in Enumerable.Range(first, count).Chunk(KillsOfOneSave))
        {
            string folder = Directory.CreateTempSubdirectory("lampshore-").FullName;
            foreach (int seed in seeds)
            {
                var lines = Kill(folder, seed);
                string left = Announcement + SaveState.InFolder(folder).Fingerprint();
                // Every line must be an announcement, since the victim prints errors without that
                // mark. After A, B, C the file may hold C, if the last commit was completed, or B,
                // if it was undone; A or anything else is a failure.
                if (!lines.TrueForAll(line => line.StartsWith(Announcement)) || !lines.TakeLast(2).Contains(left))
                {
                    // The save grew out of all kills since the folder was new, so the repetition
                    // starts at the first of them: a failure at seed 14 of 11 to 20 gives "--seed
                    // 11 --count 4". Returning here also leaves the folder for inspection.
                    Log.Error($"tools/bench {Name} --seed {seeds[0]} --count {seed - seeds[0] + 1}: see {folder}\n"
                        + string.Join('\n', lines.Where(line => !line.StartsWith(Announcement))));
                    return;
                }
                if (left == lines[^1]) kept++;
                else undone++;
            }
            Directory.Delete(folder, recursive: true);
        }
        Console.WriteLine($"{count} processes killed: the last commit was whole {kept} times, and had not happened {undone} times");
    }

    /// <summary>Answers all that the victim has said.</summary>
    List<string> Kill(string folder, int seed)
    {
        var random = new Random(seed);
        using var victim = MonkeyCommand.StartAgain([Name, "--victim", folder, "--seed", $"{seed}"]);
        List<string> lines = [];
        // Waits for 2 to 29 lines, so that there is a commit before the last to compare with. It
        // ends sooner only if the victim's output does.
        for (int commits = random.Next(2, MostCommitsToLive); lines.Count < commits && victim.StandardOutput.ReadLine() is { } line;)
            lines.Add(line);

        var delay = TimeSpan.FromMilliseconds(random.NextDouble() * LongestDelayMilliseconds);
        // Spins, because a sleep is too coarse for fractions of a millisecond.
        for (var clock = Stopwatch.StartNew(); clock.Elapsed < delay;) Thread.SpinWait(20);
        victim.Kill();
        victim.WaitForExit();
        // What the victim wrote between the last line read and its death is still in the pipe, and
        // may hold a later announcement that the comparison needs.
        return [.. lines, .. victim.StandardOutput.ReadToEnd().Split(Environment.NewLine, StringSplitOptions.RemoveEmptyEntries)];
    }

    static void Live(string folder, int seed)
    {
        Log.ToConsole = false;
        Log.Written += line =>
        {
            if (line.Level == LogLevel.Error) Console.WriteLine(line.Text);
        };
        Database.Executing += statement =>
        {
            bool isLoaded = GameManager.savedata.Committed(SaveTables.Account).Length > 0; // before, only columns are added
            if (isLoaded && statement.StartsWith("BEGIN")) Console.WriteLine(Announcement + SaveState.Committed().Fingerprint());
        };
        using var host = new HeadlessHost(folder);
        // With so many inputs the victim plays until it is killed; faults that end the play sooner
        // are printed unmarked, which the parent takes as failure.
        new Monkey(host, seed, new()).Play(int.MaxValue).ForEach(Console.WriteLine);
    }
}
