/*
 * Sets up the game and its devices, sends a Tour through the chosen legs and prints the table that
 * it fills. The words are checked before anything is started, so a wrong name fails at once.
 * Visits is created before the walk, so that it can tell at the end what the tour has missed.
 */
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class ScreensBench : Command
{
    public override string Usage => $"screens [{string.Join('|', Tour.Legs.Keys)}...] [--cpu]";

    public override string Summary =>
        "A tour of the real screens, dialogs and a battle: the worst picture of each first opening, and pictures a second at rest.";

    public override void Run(Arguments arguments)
    {
        if (arguments.Words.Except(Tour.Legs.Keys).FirstOrDefault() is { } unknown) throw new UsageException($"There is no '{unknown}'");
        Log.ToConsole = false;
        // Subscribed before the start-up work, so that trouble there is shown too. It goes to the
        // error stream and stays out of a redirected table.
        Log.Written += ShowTrouble;
        Startup.ReadAhead();
        using var bench = new FrameBench(arguments);
        Startup.Run();
        bench.OpenDevices();
        using var visits = new Visits();

        var table = new ScreenTable(bench);
        new Tour(table, arguments).Walk(arguments.Words.Length > 0 ? arguments.Words : Tour.Legs.Keys);
        table.PrintSummary();
        // After only some of the legs the list would be full of screens that were left out on
        // purpose.
        if (arguments.Words.Length == 0) visits.PrintMissed();
    }

    static void ShowTrouble(LogLine line)
    {
        if (line.Level != LogLevel.Info) Console.Error.WriteLine(line.Text);
    }
}
