/*
 * Times the loading of the design data and the lookups in it, one printed line a step. The order
 * matters: the first touch of the shared data makes its empty stores, the first Init is the cold
 * load, and all lookups further down read the tables that this load has filled.
 */
using System.Diagnostics;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class DataBench : Command
{
    const string FileName = "telmdata.db";
    const int Repeats = 20, Lookups = 10_000_000;

    public override string Usage => "data";
    public override string Summary => "Loading the design data, as at the start and once warm, and looking things up in it.";

    static LocalData Data => GameManager.localdata;

    public override void Run(Arguments arguments)
    {
        using var host = new HeadlessHost();
        Measure("making the empty stores", 1, () => _ = Data);
        Measure("all tables, cold", 1, () => Data.Init(FileName));
        Measure("tuning and channels, cold", 1, () =>
        {
            PlatformConfig.Init("platformconfig");
            GameConfig.Init("tessarconfig");
        });
        // Each pass fills a new object, not the shared one that the lookups read.
        Measure("all tables, warm", Repeats, () => new LocalData().Init(FileName));
        Measure("a tutorial's lines", Repeats, () => Data.GetGuideText(100));
        Measure("a random name", Repeats, () => Data.RandomName());

        int lastHero = Data.herolist[^1].id, lastSkill = Data.skilllist[^1].id;
        Measure("the last hero by id", Lookups, () => Data.GetHeroInfo(lastHero));
        Measure("the last skill by id", Lookups, () => Data.GetSkillInfo(lastSkill));
    }

    static void Measure(string what, int times, Action work)
    {
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < times; i++) work();
        // The mean includes the loop and the delegate call. From 1e5 ns on it is shown in
        // milliseconds: 2 ms for 20 calls is 100,000 ns each, printed as 0.1 ms.
        double nanoseconds = watch.Elapsed.TotalNanoseconds / times;
        Console.WriteLine(nanoseconds < 1e5 ? $"{what}: {nanoseconds:0} ns" : $"{what}: {nanoseconds / 1e6:0.0} ms");
    }
}
