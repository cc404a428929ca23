/*
 * Simulates players from consecutive seeds, each in a headless host of its own, and reports what
 * their surplus presses cost. Each seed gets its own Random, HastyHands and Wanderer, while the
 * table, the visits and the press counts span all lives and are reported after the last.
 */
using Lampshore.Tools.Players;

namespace Lampshore.Benchmarks;

sealed class StraysBench : Command
{
    const int MovesOfALife = 200;

    public override string Usage => "strays [remote|mouse|pad] [--count LIVES] [--seed FIRST] [--trace]";

    public override string Summary => "Players press once or twice too often, without looking, on all screens: what it costs them, "
        + "and which presses that they meant were not heard.";

    public override void Run(Arguments arguments)
    {
        if (!Enum.TryParse(arguments.Word(0, "remote"), ignoreCase: true, out Device device)) throw new UsageException("No such device");
        int first = (int)arguments.Number("seed", 1), count = (int)arguments.Number("count", 100);
        Log.ToConsole = false;
        var table = new StrayTable { Trace = arguments.Has("trace") ? Console.WriteLine : null };
        using var visits = new Visits();
        // Shared, so a life seeks the buttons that earlier ones pressed least, and its course
        // depends on the seeds run before it.
        Dictionary<string, int> pressed = [];
        for (int seed = first; seed < first + count; seed++)
        {
            HastyHands? hands = null;
            // The hands need the host, so the callback is set before they exist; until then it
            // does nothing.
            using var host = new HeadlessHost(seed: seed) { Shows = () => hands?.See() };
            var random = new Random(seed);
            hands = new(host, random, table) { Holds = device };
            try
            {
                new Wanderer(hands, random, pressed).Live(MovesOfALife);
            }
            catch (Exception fault)
            {
                Console.WriteLine($"The life of seed {seed} broke off: {fault}");
            }
        }
        table.Print();
        visits.PrintMissed();
    }
}
