/*
 * Keeps running totals of button presses and prints them as one report. Mean counts the intended
 * presses and how many of them went unheard; Stray files a surplus press under the buttons and the
 * way it was pressed, with what it cost. Nothing is reset, so one table gathers the lives of a
 * whole run, and Print comes last.
 */
namespace Lampshore.Benchmarks;

/// <summary>Counts the presses that were meant, and what the others did.</summary>
sealed class StrayTable
{
    const int NameWidth = 96, DelaysWidth = 32;

    readonly SortedDictionary<string, (int All, int Unheard)> meant = new(StringComparer.Ordinal);
    readonly SortedDictionary<string, Outcome> strays = new(StringComparer.Ordinal);
    readonly SortedDictionary<string, long> lost = new(StringComparer.Ordinal);
    int blind;

    /// <summary>Gets a line for each press too many that has cost something.</summary>
    public Action<string>? Trace { get; init; }

    public void Mean(string button, string how, bool isHeard)
    {
        var (all, unheard) = meant.GetValueOrDefault($"{button} by {how}");
        // A key not met before yields (0, 0), so a first press that goes unheard is stored as (1,
        // 1).
        meant[$"{button} by {how}"] = (all + 1, isHeard ? unheard : unheard + 1);
    }

    /// <param name="pressed">What he has meant to press.</param>
    /// <param name="met">What the press too many has met.</param>
    /// <param name="view">Seconds for which that screen had been there to see.</param>
    public void Stray(string pressed, string met, string how, float after, double view, Dictionary<string, long> losses)
    {
        string name = pressed == met ? $"{pressed} by {how}" : $"{pressed} > {met} by {how}";
        if (!strays.TryGetValue(name, out var outcome)) strays[name] = outcome = new();
        outcome.Count++;
        // Harmless presses stop here, counted but without a delay. Delays.Count is therefore the
        // number of costly ones, which Print sets against Count.
        if (losses.Count == 0) return;
        outcome.Delays.Add(after);
        outcome.View = Math.Min(outcome.View, view);
        if (view < HastyHands.LookSeconds) blind++;
        // Ties go to the newer losses. Changed choices need that: they weigh 0, as the empty start
        // does, and a plain > would drop them. The dictionary is kept, not copied, so the caller
        // must not alter it afterwards.
        if (Stake.Worth(losses) >= Stake.Worth(outcome.Worst)) outcome.Worst = losses;
        foreach (var (what, amount) in losses)
        {
            // Merges numbered kinds for the grand total: "thing 2" and "thing 13" both add to
            // "thing".
            string kind = what.TrimEnd([.. "0123456789 "]);
            // A changed choice comes with the amount 0 and counts as one here.
            lost[kind] = lost.GetValueOrDefault(kind) + Math.Max(amount, 1);
        }
        Trace?.Invoke($"{name} after {after}: {Listed(losses)}");
    }

    public void Print()
    {
        Console.WriteLine($"{"A press too many",-NameWidth}{"cost",9}  {"after seconds",-DelaysWidth}  {"seen",4}  at worst");
        foreach (var (name, outcome) in strays.Where(one => one.Value.Delays.Count > 0).OrderByDescending(one => Stake.Worth(one.Value.Worst)))
        {
            string delays = string.Join(' ', outcome.Delays.Distinct().Order());
            Console.WriteLine($"{name,-NameWidth}{outcome.Delays.Count,4}/{outcome.Count,-4}  {delays,-DelaysWidth}  {outcome.View,4:0.0}  "
                + Listed(outcome.Worst));
        }
        Console.WriteLine("\nA press that was meant, and not heard");
        foreach (var (name, (all, unheard)) in meant.Where(one => one.Value.Unheard > 0).OrderByDescending(one => one.Value.Unheard))
            Console.WriteLine($"{name,-NameWidth}{unheard,4}/{all}");
        Console.WriteLine($"\n{strays.Values.Sum(one => one.Delays.Count)} of {strays.Values.Sum(one => one.Count)} presses too many cost "
            + $"something, {blind} of them on a screen that he had seen for less than {HastyHands.LookSeconds} s\nIn all {Listed(lost)}\n"
            + $"{meant.Values.Sum(one => one.Unheard)} of {meant.Values.Sum(one => one.All)} presses that were meant were not heard");
    }

    static string Listed(IEnumerable<KeyValuePair<string, long>> losses) =>
        string.Join(", ", losses.Select(one => one.Value == 0 ? one.Key : $"{one.Value:N0} {one.Key}"));

    sealed class Outcome
    {
        public int Count { get; set; }
        public List<float> Delays { get; } = [];

        /// <summary>The shortest.</summary>
        public double View { get; set; } = double.PositiveInfinity;

        public Dictionary<string, long> Worst { get; set; } = [];
    }
}
