using System.Diagnostics;
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class TasksBench : Command
{
    public override string Usage => "tasks [--cpu]";
    public override string Summary => "Missions, the task hub and the activities: opening each tab for the first time, and showing it.";

    public override void Run(Arguments arguments)
    {
        using var bench = new FrameBench(arguments);
        Startup.Run();
        Staging.Veteran();
        MainMenu.GetInstance().Show(true);
        bench.Measure("the hub, which comes before them", pictures: 60);
        foreach (var tab in Enum.GetValues<MissionShowType>()) Open($"{tab}", () => MissionPanel.GetInstance().Open(tab));
        MissionPanel.Current.Close();
        Open("Master", () => TaskGatherPanel.GetInstance().Show(true));
        foreach (var kind in Enum.GetValues<PracticeType>()) Open($"{kind}", () => TaskGatherPanel.Current.Open(kind));
        TaskGatherPanel.Current.Close();
        Open("Activities", () => ActivityPanel.GetInstance().Open());
        foreach (var (place, tab) in ActivityPanel.Current.ShownTabs.Index().Skip(1))
            Open($"{tab}", () => ActivityPanel.Current.control.ChangeChooseBtn(place + 1));

        void Open(string what, Action open)
        {
            var watch = Stopwatch.StartNew();
            open();
            double building = watch.Elapsed.TotalMilliseconds;
            double worst = bench.Picture();
            while (!UiRoot.Instance.IsComplete) worst = Math.Max(worst, bench.Picture());
            Console.WriteLine($"{what}: built in {building:0.0} ms, worst picture until all was painted {worst:0.0} ms");
            bench.Measure(what, pictures: 60);
        }
    }
}
