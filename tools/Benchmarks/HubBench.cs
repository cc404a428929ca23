/*
 * Measures the title screen and then the main menu at noon and at 22:00, each time opening it,
 * waiting until it is completely painted and then timing it at rest. The title must be closed
 * before the menu opens, and the menu before the next hour.
 */
using System.Diagnostics;
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class HubBench : Command
{
    const int StagesBeforeGifts = 5;

    public override string Usage => "hub [--cpu]";
    public override string Summary => "The real main menu, by day and by night: opening it and showing it.";

    public override void Run(Arguments arguments)
    {
        using var bench = new FrameBench(arguments);
        Startup.Run();
        Settings.Set(StartPanel.ReleaseNotesSetting, StartPanel.StartsWithReleaseNotes);
        Startup.ShowFirstScreen();
        bench.Measure("the title, which comes before it", pictures: 60);
        StartPanel.Current.Close();
        foreach (int hour in (int[])[12, 22])
        {
            // Set before the menu is made, so that it is built for this hour.
            TimeUtil.DeviceClock = () => DateTime.Today.AddHours(hour);
            Staging.Veteran(StagesBeforeGifts);
            string what = $"the hub at {hour}:00";

            var watch = Stopwatch.StartNew();
            MainMenu.GetInstance().Show(true);
            // These run in order: the building time is taken before the first picture, whose time
            // then starts the search for the worst.
            double building = watch.Elapsed.TotalMilliseconds, worst = bench.Picture();
            while (!UiRoot.Instance.IsComplete) worst = Math.Max(worst, bench.Picture());
            Console.WriteLine($"{what}: built in {building:0.0} ms, all painted after {watch.Elapsed.TotalMilliseconds:0} ms, "
                + $"worst picture meanwhile {worst:0.0} ms");
            bench.Measure(what);
            MainMenu.Current.Close();
        }
    }
}
