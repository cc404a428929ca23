/*
 * Measures how fast the adventure's screens are built and painted, and how long a player waits
 * from the round map to the first offer. Run goes through the screens in playing order, as each
 * step needs the one before; Open times a screen, and Await times the stages of the wait.
 */
using System.Diagnostics;
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class AdventureBench : Command
{
    const int Stage = 17;

    public override string Usage => "adventure [--cpu]";
    public override string Summary => "The world map at rest and scrolling, the round map, and the way from there to the first offer.";

    public override void Run(Arguments arguments)
    {
        using var bench = new FrameBench(arguments);
        Startup.Run();
        Staging.Veteran(Stage);

        Open(bench, "the world map", MapScenePanel.GetInstance().Open);
        var map = MapScenePanel.Current;
        var road = map.gcom.Component("Background");
        // The number grows by 1 a second, and .5 + sin / 2 stays between 0 and 1, so the road
        // swings from end to end and back in about 6.3 seconds.
        road.TweenNumber(0, 600, 600, seconds => road.Scroll.SetShare(.5f + MathF.Sin(seconds) / 2)).Eased(Ease.Linear);
        bench.Measure("the world map, scrolling");

        AdventureRun.Start(Stage, hard: false);
        Open(bench, "the round map", () => RoundDetailPanel.GetInstance().Open(Stage));
        while (!RoundDetailPanel.Current.control.TakesKeys) bench.Picture();

        // All the waits count from this frame, so their figures add up rather than follow each
        // other.
        long pressed = Time.Frame;
        RoundDetailPanel.Current.ForwardEvent();
        Await("the loading screen", () => LoadingPanel.Current != null);
        Await("the board", () => LoadingPanel.Current == null);
        Await("the first offer", () => BattleScreen.Current.IsOfferOpen);

        void Await(string what, Func<bool> isThere)
        {
            while (!isThere()) bench.Picture();
            Console.WriteLine($"from forward to {what}: {(Time.Frame - pressed) / (float)Time.FramesPerSecond:0.0} s in frames");
        }
    }

    static void Open(FrameBench bench, string what, Action open)
    {
        var watch = Stopwatch.StartNew();
        open();
        double building = watch.Elapsed.TotalMilliseconds;
        // Paints at least once, even if the screen is complete at once.
        do bench.Picture();
        while (!UiRoot.Instance.IsComplete);
        Console.WriteLine($"{what}: built in {building:0.0} ms, all painted after {watch.Elapsed.TotalMilliseconds:0} ms");
        bench.Measure(what);
    }
}
