/*
 * Runs the chosen balance reports on one headless host and passes them the options of the command
 * line. Words of digits narrow what the reports cover, and other words name the reports. The game
 * has to be started before the report objects are used, and all of them share its state.
 */
using Lampshore.Game;

namespace Lampshore.Benchmarks;

sealed class BalanceBench : Command
{
    public override string Usage =>
        "balance [fights|heroes|vocations|grades|cards|ranked|styles|drafts|adventure|pace|thinking|practice|tower]... [NUMBER]... "
        + "[--times N] [--seed N] [--hard]";

    public override string Summary => "How long fights and matches last and who wins them, as Markdown tables. "
        + "Numbers choose the tiers of the ladder, the tower's difficulties, the stages or a hand of magic cards; "
        + "--times multiplies the number of fights behind each figure; --hard takes the hard form of the stages.";

    public override void Run(Arguments arguments)
    {
        Log.ToConsole = false;
        // Errors go to the error stream, so they do not mix with tables sent to a file.
        Log.Written += line => Console.Error.Write(line.Level == LogLevel.Error ? line.Text + "\n" : "");
        int seed = (int)arguments.Number("seed", 1);
        using var host = new HeadlessHost(seed: seed);
        Startup.Run();

        float times = arguments.Number("times", 1);
        // "heroes 3 5" gives the name "heroes" and the numbers 3 and 5. A lookup returns an empty
        // sequence for a missing key, so either kind may be absent.
        var isNumber = arguments.Words.ToLookup(word => word.All(char.IsAsciiDigit));
        int[] only = [.. isNumber[true].Select(int.Parse)];
        var teams = new TeamBalance(host, times) { Only = only };
        var matches = new RankedBalance(host, times) { Only = only };
        var stages = new StageBalance(host, times) { Only = only, Hard = arguments.Has("hard") };
        OrderedDictionary<string, Action> reports = new()
        {
            ["fights"] = teams.Fights, ["heroes"] = teams.Heroes, ["vocations"] = teams.Vocations, ["grades"] = teams.Grades,
            ["cards"] = teams.Cards,
            ["ranked"] = matches.Ladder, ["styles"] = matches.Styles, ["drafts"] = matches.Drafts,
            ["adventure"] = stages.Adventure, ["pace"] = stages.Pace, ["thinking"] = stages.Thinking, ["practice"] = stages.Practice,
            ["tower"] = new TowerBalance(host, times) { Only = only }.Runs,
        };
        // Without names all reports run in the order listed above. An unknown name stops the
        // command when its turn comes, after the reports named before it.
        foreach (string name in isNumber[false].Any() ? isNumber[false] : reports.Keys)
        {
            // Seeding anew for each report keeps its random draws independent of how many the
            // earlier ones used.
            Rng.Seed(seed);
            (reports.GetValueOrDefault(name) ?? throw new UsageException($"There is no '{name}'"))();
        }
    }
}
