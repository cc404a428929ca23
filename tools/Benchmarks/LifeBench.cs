/*
 * Lets a simulated player live day after day on a windowless host and prints a line of progress
 * for each day. Errors in the log do not stop play where they occur: the handler remembers the
 * first, and the check that Life calls as it looks throws it. Any exception ends the run, after
 * the state has been kept if a folder was given.
 */
using System.Diagnostics;
using Lampshore.Desktop;
using Lampshore.Game;
using Lampshore.Tools.Players;

namespace Lampshore.Benchmarks;

sealed class LifeBench : Command
{
    const int Megabyte = 1 << 20;

    /// <summary>With --draw, the window shows one frame of so many.</summary>
    const int FramesPerPicture = 300;

    public override string Usage =>
        "life [--days N] [--seed N] [--stay] [--thrifty] [--draw] [--keep FOLDER [--on DAY,DAY]] [--from FOLDER/dayN]";

    public override string Summary => "A player lives so many days by keys alone. "
        + "--stay: without restarts; --thrifty: never a member; --draw: in a window; --keep: his saves; --from: on from one.";

    static SaveData Save => GameManager.savedata;

    public override void Run(Arguments arguments)
    {
        int days = (int)arguments.Number("days", 30), seed = (int)arguments.Number("seed", 1);
        // Without "--on" only the last day is kept: "--days 30" gives the single entry "30".
        string[] keptDays = (arguments.Text("on") ?? $"{days}").Split(',');
        Log.ToConsole = false;
        Log.MissingContent = LogLevel.Error;
        string? error = null;
        // Lines below an error assign null, which leaves the place free for the first error; later
        // ones do not replace it.
        Log.Written += line => error ??= line.Level == LogLevel.Error ? line.Text : null;

        // Declared before the host and so disposed after it, because the host's Shows callback
        // draws in it.
        using var window = arguments.Has("draw") ? new GameWindow(new() { Size = new(Screen.Width, Screen.Height), WaitForDisplay = false }) : null;
        using var host = new HeadlessHost(seed: seed) { Shows = Draw };
        int lived = 0;
        if (arguments.Text("from") is { } save)
        {
            // The folder must be called dayN, as its number says how much is already lived: from
            // "saves/day12" play goes on with day 13.
            lived = int.Parse(Path.GetFileName(save).Replace("day", ""));
            UserFolders.Copy(save, host.UserFolder);
            // The host was made on its own folder before the save was copied in, so the game has
            // to start again to read it.
            host.Restart();
        }
        var life = new Life(host, lived, spends: !arguments.Has("thrifty"))
        { Restarts = !arguments.Has("stay"), Looks = _ => RequireNoError() };
        for (int day = lived + 1; day <= days; day++)
        {
            try
            {
                // Printing lies inside the try as well, so a save that cannot be summed up counts
                // as a failed day.
                Print(life.LiveDay());
            }
            catch (Exception fault)
            {
                Log.Error(fault.Message);
                // A StuckException says enough by its message; any other fault is printed with its
                // stack trace.
                Console.WriteLine($"Day {day} failed: {(fault is StuckException ? fault.Message : fault)}");
                Console.WriteLine($"Again: tools/bench life --seed {seed} --days {day}{(life.Restarts ? "" : " --stay")} --keep FOLDER");
                if (arguments.Text("keep") is { } wreck) Keep(host, Path.Join(wreck, "failed"));
                return;
            }
            if (arguments.Text("keep") is { } folder && keptDays.Contains($"{day}")) Keep(host, Path.Join(folder, $"day{day}"));
        }

        void RequireNoError()
        {
            if (error != null) throw new StuckException($"An error was logged: {error}");
        }

        void Draw()
        {
            if (Time.Frame % FramesPerPicture == 0) window?.Draw();
        }
    }

    /// <summary>
    /// Copies the user folder with its subfolders, leaving out lock files, and puts a picture
    /// beside it: "day30" gets "day30.png". Files of the same name are overwritten, others already
    /// there stay.
    /// </summary>
    static void Keep(HeadlessHost host, string folder)
    {
        var files = Directory.EnumerateFiles(host.UserFolder, "*", SearchOption.AllDirectories);
        foreach (string file in files.Where(file => Path.GetExtension(file) != ".lock"))
        {
            string copy = Path.Join(folder, Path.GetRelativePath(host.UserFolder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
        host.SavePicture(folder + ".png", scale: .5f);
    }

    static void Print(Diary diary)
    {
        var account = Save.account;
        // OfType drops nulls and cards that are not heroes. The averages below throw on an empty
        // list, so the deck must hold at least one hero.
        var deck = Save.GetCardGroupHeroIdList(account.DeckId).Select(Save.GetCardSave).OfType<HeroSave>().ToList();
        // Degree and floor count from zero: degree 0 and floor 4 print as "1-5", with "!" once the
        // run is finished and "-" when there is none.
        string tower = TowerRun.HasStart ? $"{TowerRun.Degree + 1}-{TowerRun.Floor + 1}{(TowerRun.Run.Finish() ? "!" : "")}" : "-";
        // Income is matched to the purses by position, so both must keep the same order.
        var purses = Diary.Purses.Select((purse, index) => $"{purse.Name} {purse.Held(account)} (+{diary.Income[index]})");
        Console.WriteLine(string.Join(" | ",
            $"day {diary.Day,2}, {diary.Played.TotalMinutes:0} min",
            $"level {account.accountlv}, stage {Save.GetLastedClearLevelId()}, "
                + $"stars {Stage.Big(hard: false).Sum(stage => stage.Record.star)}, "
                + $"hard {Stage.Big(hard: true).Count(stage => stage.Record.finishdifficulty)}, rank {account.rank}, tower {tower}",
            $"heroes {Save.GetCardNum()}, deck level {deck.Average(card => card.Level):0.0}, "
                + $"quality {deck.Average(card => (int)card.GetInfo().quality):0.0}, rating {deck.Sum(card => card.GetRat())}",
            string.Join(", ", purses),
            string.Join(", ", diary.Deeds.Select(deed => $"{deed.Key} x{deed.Value}")),
            Memory()));
    }

    /// <summary>
    /// Collects garbage first, so that the heap shows what is still held and growth from day to day
    /// stands out.
    /// </summary>
    static string Memory()
    {
        long heap = GC.GetTotalMemory(forceFullCollection: true);
        using var process = Process.GetCurrentProcess();
        return $"heap {(double)heap / Megabyte:0.0} MB, process {process.WorkingSet64 / Megabyte} MB, {World.Roots.Sum(Count)} objects";

        // Counts the thing itself and everything below it: a root with two childless children
        // makes 3.
        static int Count(SceneObject thing) => 1 + thing.Children.Sum(Count);
    }
}
