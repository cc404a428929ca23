/*
 * Times how long the save takes to start and to store changes, on a disk of the caller's choice.
 * Run points the save at a new folder, loads the configuration, and hands one kind of work after
 * another to Measure, which prints the median and the tail. Start replaces GameManager.savedata,
 * and the Save property reads it anew on each use, so later work goes to the newest instance.
 */
using System.Diagnostics;
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class SaveBench : Command
{
    const int Changes = 5000, Rare = 50;

    public override string Usage => "save [--folder DIR]";
    public override string Summary => "The first start and the time that changes take to reach the file; DIR chooses the disk.";

    static SaveData Save => GameManager.savedata;

    public override void Run(Arguments arguments)
    {
        using var host = new HeadlessHost();
        // A random name below the chosen folder: the first start finds no earlier save there, and
        // the deletion at the end takes only what was made here.
        string folder = Path.Join(arguments.Text("folder") ?? host.UserFolder, Path.GetRandomFileName());
        // Has to be set before the first Start, which opens the save.
        SaveData.persistendatapath = folder;
        Log.ToConsole = false;
        PlatformConfig.Init("platformconfig");
        GameConfig.Init("tessarconfig");
        GameManager.localdata.Init("telmdata.db");

        // Must be the first measurement and can be taken only once, since afterwards the save
        // exists and the code has been compiled.
        Measure("first start and first day, cold", 1, Start);
        Save.InitAISave();
        Measure("later start", Rare, Start);
        Measure("coins", Changes, () => Save.AddCoin(1));
        Measure("a card's copies", Changes, () => Save.SaveCardCount(Save.cardsaves[0].ID, 1, true));
        // The payment and the three rewards go through one Atomically call, so the time is that of
        // the whole group and not of its single changes.
        Measure("paying and receiving three rewards", Changes, () => Save.Atomically(() =>
        {
            Save.AddDiamond(-1);
            GameManager.ToGetReward([new(RewardType.Card, Save.cardsaves[1].ID, 1), new("1,0,5"), new("8,0,5")], true, true);
        }));
        Measure("daily reset", Rare, () => Save.RefreshDay());
        Measure("day check", Changes, () => Save.Login());

        // The save is closed before its folder is deleted, because an open file can prevent that
        // on some systems.
        Save.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    static void Start()
    {
        (GameManager.savedata = new()).Init(0);
        Save.Login();
    }

    static void Measure(string what, int times, Action work)
    {
        double[] taken = new double[times];
        for (int i = 0; i < times; i++)
        {
            long start = Stopwatch.GetTimestamp();
            work();
            taken[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(taken);
        // With 5000 times, index 4950 of the sorted values is the 99 % mark and index 2500 the
        // median. With 50 times the mark falls on index 49, which is also the worst. A single run
        // has no tail.
        string tail = times == 1 ? "" : $" (99 %: {taken[times * 99 / 100]:0.000}, worst: {taken[^1]:0.000})";
        Console.WriteLine($"{what}: {taken[times / 2]:0.000} ms{tail}");
    }
}
