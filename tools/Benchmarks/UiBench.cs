/*
 * Measures what screens cost to open and to keep showing, and how memory fares as they come and
 * go. Run sets up the words and samples before any screen is made, then measures each address;
 * addresses named by the user end the run there, otherwise the idle dialog, the floating numbers
 * and the long growth run follow. All share one UiRoot, so each part removes what it has opened.
 */
using System.Diagnostics;
using Lampshore.Engine.Ui;

namespace Lampshore.Benchmarks;

sealed class UiBench : Command
{
    const int Openings = 10_000, OpeningsBetweenPictures = 50;
    const string Hub = "main/MainMenu", Dialog = "Lib/NoticePanel";

    static readonly string[] screens =
        [Hub, "Challenge/MapScenePanel",
            "battleready/BattleReadyPanel", "battle/battlechoose"];

    public override string Usage => "ui [PACKAGE/ITEM...] [--cpu]";
    public override string Summary =>
        "Screens with their samples: opening them, showing them under a moving cursor, and what stays of them.";

    public override void Run(Arguments arguments)
    {
        using var bench = new FrameBench(arguments);
        WordList.Known = WordList.Read();
        LayoutTools.WithSamples = true;
        bench.Measure("an empty picture", settleSeconds: 1);
        foreach (string address in arguments.Words.Length > 0 ? arguments.Words : screens) MeasureScreen(bench, address);
        if (arguments.Words.Length > 0) return;

        Open(Hub);
        Open(Dialog);
        bench.Measure("an idle dialog over the hub", settleSeconds: 1);
        UiRoot.Instance.DestroyChildren();
        MeasureNumbers(bench);
        MeasureGrowth(bench);
    }

    static UiComponent Open(string address) => UiRoot.Instance.AddChild(UiPackages.Create(address));

    static int CountObjects(SceneObject thing) => 1 + thing.Children.Sum(CountObjects);

    static void MeasureScreen(FrameBench bench, string address)
    {
        foreach (string time in (string[])["first", "second"])
        {
            UiRoot.Instance.DestroyChildren();
            // Draws the emptied root before the clock starts, so that this picture is not charged
            // to the next opening.
            bench.Picture();
            var watch = Stopwatch.StartNew();
            int objects = CountObjects(Open(address));
            bench.Picture();
            // The opening includes the first picture; worst covers only those after it, and stays
            // 0.0 when the first has painted all.
            double opening = watch.Elapsed.TotalMilliseconds, worst = 0;
            while (!UiRoot.Instance.IsComplete) worst = Math.Max(worst, bench.Picture());
            Console.WriteLine($"{address}, {objects} objects, opened the {time} time: {opening:0.0} ms, "
                + $"all painted after {watch.Elapsed.TotalMilliseconds:0} ms, worst picture meanwhile {worst:0.0} ms");
        }

        var cursor = UiRoot.Open("Lib", "choose");
        cursor.Center = new(Screen.Width / 2f, Screen.Height / 2f);
        // From 0 to 1000 in 1000 seconds without easing, the number equals the seconds gone by.
        // The size swings between 290 and 310 about every 1.26 s, so the picture keeps changing.
        cursor.TweenNumber(0, 1000, 1000, seconds => cursor.Size = new(300 + 10 * MathF.Sin(seconds * 5))).Eased(Ease.Linear);
        bench.Measure(address, settleSeconds: 1);
        UiRoot.Instance.DestroyChildren();
    }

    /// <summary>As in a busy fight: each number is new, rises and fades for a second.</summary>
    static void MeasureNumbers(FrameBench bench)
    {
        var random = new Random(1);
        // Serves as a tick for each frame; its value is ignored.
        UiRoot.Instance.TweenNumber(0, 1, 1000, _ =>
        {
            var label = UiRoot.Open("battle", "Damage");
            label.Title = $"{random.Next(10_000)}";
            label.SetXY(random.Next(1800), random.Next(200, 1000));
            label.TweenY(label.Y - 120, 1);
            label.TweenAlpha(0, 1).OnComplete(label.Destroy);
        });
        bench.Measure("30 floating numbers, a new one each frame", settleSeconds: 1);
        // The ticking tween runs for 1000 seconds and would otherwise go on adding labels to the
        // emptied root.
        UiTweens.KillAll();
        UiRoot.Instance.DestroyChildren();
    }

    static void MeasureGrowth(FrameBench bench)
    {
        for (int opened = 1; opened <= Openings; opened++)
        {
            // Even turns open the dialog, odd ones the screens in order: 1, 3, 5 and 7 give places
            // 0 to 3, and 9 starts again at 0.
            var view = Open(opened % 2 == 0 ? Dialog : screens[opened / 2 % screens.Length]);
            view.FindTransition("open")?.Play();
            // Draws two turns in a row, such as 50 and 51, so that both the dialog and a screen
            // get painted.
            if (opened % OpeningsBetweenPictures < 2) bench.Picture();
            view.Destroy();
            Runtime.RunFrame();
            if (opened % (Openings / 4) != 0) continue;
            // Collecting first leaves out what is no longer referenced, so figures that climb from
            // 2500 to 10000 openings point to something kept.
            long kilobytes = GC.GetTotalMemory(forceFullCollection: true) >> 10;
            Console.WriteLine($"after {opened} openings: {kilobytes} KB of objects, {FrameBench.Megabytes} MB in all");
        }
    }
}
