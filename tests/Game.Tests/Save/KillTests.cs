/*
 * Kills real game processes at random moments and checks that the save each leaves equals that of
 * an undisturbed life. Every process runs KilledProgram, warms up and waits for the number of its
 * first step on standard input. LetLiveAndKill releases one, reads the steps it reports and kills
 * it; CompareWithSparedLife plays the same steps here into a second folder and compares the dumps.
 * The count of completed steps passes from round to round, so later processes continue the same
 * save.
 */
using System.Diagnostics;

namespace Lampshore.Tests.Save;

public sealed class KillTests : EngineTest
{
    /// <summary>A process that has not been killed after so many steps waits for it.</summary>
    public const int LongestLife = 300;

    /// <summary>The first kills aim at the first start, the others at the life after it.</summary>
    const int Kills = 14, KillsAtFirstStart = 4;

    /// <summary>
    /// Without a fixed seed, so each run kills at other moments.
    /// </summary>
    readonly Random chance = new();

    string Killed => Path.Join(Host.UserFolder, "killed");

    string Spared => Path.Join(Host.UserFolder, "spared");

    [Fact]
    public void A_killed_game_has_kept_every_completed_step_and_no_half_of_one()
    {
        ScriptedLife.LoadTables();
        SaveData.Hooks.Notice += notice => Log.Error(notice);
        // Starting all of them now lets their warm-ups overlap. ToList is essential: a lazy
        // sequence would start new processes again when the finally block enumerates it.
        var waiting = Enumerable.Range(0, Kills).Select(Start).ToList();
        try
        {
            int done = 0;
            foreach (var (round, game) in waiting.Index())
            {
                bool atFirstStart = round < KillsAtFirstStart;
                int reported = LetLiveAndKill(game, done, steps: atFirstStart ? 0 : chance.Next(20, 60));
                done = CompareWithSparedLife(done, reported);
                if (!atFirstStart) continue;
                // Both lives start from nothing again, so that the next round meets a first start
                // too.
                Directory.Delete(Killed, recursive: true);
                Directory.Delete(Spared, recursive: true);
                done = 0;
            }
            ScriptedLife.Open(Killed, done);
            Assert.True(int.Parse(GameManager.savedata.GetAction(SaveData.DaysPlayed)) > 7);
        }
        finally
        {
            foreach (var game in waiting)
            {
                // Also reached by games that are already dead, for which Kill does nothing.
                game.Kill();
                game.WaitForExit();
                game.Dispose();
            }
        }
    }

    Process Start(int number) => Process.Start(
        new ProcessStartInfo("dotnet", [typeof(KillTests).Assembly.Location, Path.Join(Host.UserFolder, $"{number}"), Killed])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;

    /// <summary>Answers how many steps of its whole life the game has reported as done.</summary>
    int LetLiveAndKill(Process game, int first, int steps)
    {
        game.StandardInput.WriteLine(first);
        Assert.Equal(KilledProgram.Ready, game.StandardOutput.ReadLine());
        for (int step = first; step < first + steps; step++) Assert.Equal($"{step}", game.StandardOutput.ReadLine());

        // Opening a save takes longer than a step, hence up to 40 ms against 3. Spinning is used
        // because a sleep is too coarse for such short waits.
        var wait = TimeSpan.FromMilliseconds(chance.NextDouble() * (steps == 0 ? 40 : 3));
        for (var watch = Stopwatch.StartNew(); watch.Elapsed < wait;) Thread.SpinWait(20);
        Assert.False(game.HasExited);
        game.Kill();
        game.WaitForExit();
        // Adds steps reported between the last line read and the kill. From step 40, with 25 read
        // and 2 left in the pipe, the answer is 67.
        return first + steps + game.StandardOutput.ReadToEnd().Count(letter => letter == '\n');
    }

    /// <summary>The killed save must be the spared one after the steps reported, or after one more. Answers which.</summary>
    int CompareWithSparedLife(int first, int reported)
    {
        string[] survived = Live(Killed, first, first);
        if (survived.SequenceEqual(Live(Spared, first, reported))) return reported;
        // The kill can fall between a finished step and its report. The spared life already stands
        // at reported, so it plays just one step more.
        Assert.Equal(Live(Spared, reported, reported + 1), survived);
        return reported + 1;
    }

    /// <summary>
    /// With first equal to end no step is played, and the dump shows the save as it was found.
    /// </summary>
    static string[] Live(string folder, int first, int end)
    {
        ScriptedLife.Open(folder, first);
        ScriptedLife.Play(first, end);
        GameManager.savedata.Dispose();
        return SaveDump.OfMemory();
    }
}
