namespace Lampshore.Tools;

/// <summary>What random play has done and where it has been, over any number of runs.</summary>
sealed class Tally
{
    public SortedDictionary<string, long> Counts { get; init; } = [];

    /// <summary>How often each screen has opened and each lesson has begun.</summary>
    public SortedDictionary<string, long> Reached { get; init; } = [];

    /// <summary>The inputs that each screen has got.</summary>
    public SortedDictionary<string, long> Inputs { get; init; } = [];

    public void Add(string what, long count = 1) => Add(Counts, what, count);

    public void Reach(string screen) => Add(Reached, screen, 1);

    public void Input(string screen) => Add(Inputs, screen, 1);

    public void Add(Tally other)
    {
        foreach (var (what, count) in other.Counts) Add(Counts, what, count);
        foreach (var (screen, count) in other.Reached) Add(Reached, screen, count);
        foreach (var (screen, count) in other.Inputs) Add(Inputs, screen, count);
    }

    static void Add(SortedDictionary<string, long> counts, string name, long count) =>
        counts[name] = counts.GetValueOrDefault(name) + count;
}
