/*
 * Times the opening of the mission tabs, the practice pages and the activity tabs from a staged
 * save, after the hub. The order matters: calls through Current rely on the panel that an earlier
 * measurement has opened, and a panel is closed before the next one is measured.
 */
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
        foreach (var tab in Enum.GetValues<MissionShowType>())
            bench.MeasureOpening($"{tab}", () => MissionPanel.GetInstance().Open(tab));
        MissionPanel.Current.Close();
        bench.MeasureOpening("Master", () => TaskGatherPanel.GetInstance().Show(true));
        foreach (var kind in Enum.GetValues<PracticeType>())
            bench.MeasureOpening($"{kind}", () => TaskGatherPanel.Current.Open(kind));
        TaskGatherPanel.Current.Close();
        bench.MeasureOpening("Activities", () => ActivityPanel.GetInstance().Open());
        // Index counts from 0 and the first tab is skipped: the second, at place 1, is asked for
        // as 2.
        foreach (var (place, tab) in ActivityPanel.Current.ShownTabs.Index().Skip(1))
            bench.MeasureOpening($"{tab}", () => ActivityPanel.Current.control.ChangeChooseBtn(place + 1));
    }
}
