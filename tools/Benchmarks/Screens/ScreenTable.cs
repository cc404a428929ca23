/*
 * Opens screens on request, times the pictures that follow and keeps a line for each opening until
 * PrintSummary. Measure posts the opening, draws at the pace of a display until the screen is
 * complete, then draws 30 pictures without pause to learn the rate at rest. Picture notes the time
 * stamps of each picture, from which the halts seen by CoreWatch are subtracted. Await and Hurry
 * move the game on between measurements without adding a line.
 */
using System.Diagnostics;
using Lampshore.Engine.Ui;

namespace Lampshore.Benchmarks;

/// <summary>Measures one screen after the other, and prints a line for each.</summary>
sealed class ScreenTable
{
    public const double OpeningSeconds = 1;

    /// <summary>
    /// A picture at 60 a second has 16.7 ms.
    /// </summary>
    const double PictureMilliseconds = 1000.0 / SmoothRate, NoticedMilliseconds = 50, PatienceSeconds = 120;
    const int SmoothRate = 60, PicturesAtRest = 30, HurriedFrames = 10;

    readonly FrameBench bench;
    readonly CoreWatch cores = new();
    /// <summary>
    /// The pictures of the phase being measured. Await adds to it as well, which does no harm,
    /// because Measure clears it first.
    /// </summary>
    readonly List<(long From, long To)> pictures = [];
    readonly List<(string Name, double Worst, double Steady, double Rate)> lines = [];
    long mostMegabytes;

    public ScreenTable(FrameBench bench)
    {
        this.bench = bench;
        Console.WriteLine("worst: the longest picture of the opening, and the logic in it; painted: until all is there");
        Console.WriteLine("steady, a second: without the time for which the machine let a core stand still");
        Console.WriteLine("own: the most that the main thread worked in one picture, which other load hardly changes; "
            + "compile, collect: the most in one");
        Console.WriteLine($"{"",-28}{"worst ms",9}{"steady",7}{"logic",7}{"own",5}{"compile",8}{"collect",8}"
            + $"{"painted",8}{"a second",9}{"MB",5}");
    }

    /// <param name="open">Runs inside a frame, as a key would.</param>
    /// <param name="seconds">How long the opening is watched.</param>
    /// <param name="until">It is also watched until this holds.</param>
    /// <returns>The seconds for which it was watched.</returns>
    public double Measure(string name, Action open, double seconds = OpeningSeconds, Func<bool>? until = null)
    {
        // Only queued here; the first picture of the loop below runs it, so its cost falls into
        // the measured time.
        Runtime.Post(open);
        var watch = Stopwatch.StartNew();
        (double All, double Logic) worst = default;
        Effort most = default;
        pictures.Clear();
        double painted = 0, lastFrame = Time.Frame + seconds * Time.FramesPerSecond;
        // Goes on until the real time and the game's frames have both passed, the interface is
        // complete and the condition holds; without a condition, null == false lets it end. With
        // seconds 0 the condition must fail at first, or there may be no picture and Max below
        // would throw.
        while (watch.Elapsed.TotalSeconds < seconds || Time.Frame < lastFrame || !UiRoot.Instance.IsComplete || until?.Invoke() == false)
        {
            RequirePatience(watch);
            var before = Effort.SoFar;
            // The time without the sleep that follows a quick picture. The sleep does not count as
            // own work either, since the thread is not on a core then.
            double taken = PacedPicture();
            most = Effort.Max(most, Effort.SoFar - before);
            // LogicMilliseconds is read at once, while it still belongs to this picture.
            if (taken > worst.All) worst = (taken, bench.LogicMilliseconds);
            // Overwritten while something is missing, so what remains is the end of the last
            // incomplete picture, or 0 if none was incomplete.
            if (!UiRoot.Instance.IsComplete) painted = watch.Elapsed.TotalMilliseconds;
        }

        double watched = watch.Elapsed.TotalSeconds;
        double steady = pictures.Max(SteadyMilliseconds);
        pictures.Clear();
        // Picture, not PacedPicture: without the sleep the rate can rise above 60. An average of 5
        // ms gives 200 a second.
        for (int i = 0; i < PicturesAtRest; i++) Picture();
        double rate = 1000 / pictures.Average(SteadyMilliseconds);
        // Names of steps within a screen are indented for the table, and the summary wants them
        // without that.
        lines.Add((name.Trim(), worst.All, steady, rate));
        long megabytes = FrameBench.Megabytes;
        mostMegabytes = Math.Max(mostMegabytes, megabytes);
        Console.WriteLine($"{name,-28}{worst.All,9:0}{steady,7:0}{worst.Logic,7:0}{most.Own,5:0}{most.Compiling,8:0}{most.Collecting,8:0}"
            + $"{painted,8:0}{rate,9:0}{megabytes,5}");
        return watched;
    }

    /// <summary>Lets the game run as in its window.</summary>
    public void Await(Func<bool> isThere)
    {
        for (var watch = Stopwatch.StartNew(); !isThere(); PacedPicture()) RequirePatience(watch);
    }

    /// <summary>A frame without waiting. Now and then it is drawn, or the caches would never learn what is in use.</summary>
    public void Hurry()
    {
        // Calls the bench directly, so hurried frames leave no entry in pictures.
        if (Time.Frame % HurriedFrames == 0) bench.Picture();
        else Runtime.RunFrame();
    }

    public void PrintSummary()
    {
        // Sorted from the worst down, so index Count / 2 is the middle one: the third of five.
        // There must be at least one line.
        var byWorst = lines.OrderByDescending(line => line.Worst).ToList();
        var halting = byWorst.FindAll(line => line.Worst > NoticedMilliseconds);
        // An opening with 80 ms at worst and 20 ms steady belongs here. Steady is the largest over
        // all its pictures, so a single one that is slow by itself keeps the opening out.
        var halted = halting.FindAll(line => line.Steady <= NoticedMilliseconds);
        var slow = lines.Where(line => line.Rate < SmoothRate).OrderBy(line => line.Rate).ToList();
        Console.WriteLine($"\n{lines.Count} openings; the worst picture of the middle one {byWorst[lines.Count / 2].Worst:0} ms; "
            + $"at most {mostMegabytes} MB once a screen is open, {Process.GetCurrentProcess().PeakWorkingSet64 >> 20} MB at any moment");
        Console.WriteLine($"{halting.Count} over {NoticedMilliseconds} ms: "
            + string.Join(", ", halting.Select(line => $"{line.Name} {line.Worst:0}")));
        Console.WriteLine($"{halted.Count} of them because the machine let a core stand still: "
            + string.Join(", ", halted.Select(line => $"{line.Name} {line.Steady:0} without")));
        Console.WriteLine($"{slow.Count} below {SmoothRate} a second: "
            + string.Join(", ", slow.Select(line => $"{line.Name} {line.Rate:0}")));
    }

    static void RequirePatience(Stopwatch watch)
    {
        if (Runtime.QuitRequested) throw new OperationCanceledException("The tour was ended");
        if (watch.Elapsed.TotalSeconds > PatienceSeconds) throw new TimeoutException("The tour is stuck");
    }

    double Picture()
    {
        long start = Stopwatch.GetTimestamp();
        double taken = bench.Picture();
        pictures.Add((start, Stopwatch.GetTimestamp()));
        return taken;
    }

    /// <summary>
    /// Subtracts the longest halt of one core, not the sum of several: 70 ms with a halt of 60 ms
    /// inside leave 10 ms.
    /// </summary>
    double SteadyMilliseconds((long From, long To) picture) =>
        Stopwatch.GetElapsedTime(picture.From, picture.To).TotalMilliseconds - cores.HaltedBetween(picture.From, picture.To);

    /// <summary>The workers get the time that a display would leave them.</summary>
    double PacedPicture()
    {
        double taken = Picture();
        // After 6 ms of work it sleeps for about 10.7 ms; a picture that took longer than 16.7 ms
        // is followed by the next at once.
        if (taken < PictureMilliseconds) Thread.Sleep(TimeSpan.FromMilliseconds(PictureMilliseconds - taken));
        return taken;
    }
}
