using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class BalanceBench : Command
{
    public override string Usage => "balance [fights|heroes|vocations|grades|ranked|styles|adventure|practice]... [--times N] [--seed N]";

    public override string Summary => "How long fights and matches last and who wins them, as Markdown tables. "
        + "--times multiplies the number of fights behind each figure.";

    public override void Run(Arguments arguments)
    {
        Log.ToConsole = false;
        Log.Written += line => Console.Error.Write(line.Level == LogLevel.Error ? line.Text + "\n" : "");
        int seed = (int)arguments.Number("seed", 1);
        using var host = new HeadlessHost(seed: seed);
        Startup.Run();

        float times = arguments.Number("times", 1);
        var (teams, matches, stages) = (new TeamBalance(host, times), new RankedBalance(host, times), new StageBalance(host, times));
        OrderedDictionary<string, Action> reports = new()
        {
            ["fights"] = teams.Fights, ["heroes"] = teams.Heroes, ["vocations"] = teams.Vocations, ["grades"] = teams.Grades,
            ["ranked"] = matches.Ladder, ["styles"] = matches.Styles, ["adventure"] = stages.Adventure, ["practice"] = stages.Practice,
        };
        foreach (string name in arguments.Words is [] ? [.. reports.Keys] : arguments.Words)
        {
            Rng.Seed(seed);
            (reports.GetValueOrDefault(name) ?? throw new UsageException($"There is no '{name}'"))();
        }
    }
}
