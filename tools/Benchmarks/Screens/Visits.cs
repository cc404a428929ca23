/*
 * Listens to the log from construction to disposal and collects the class names of opened screens.
 * PrintMissed then compares them with the screen classes found by reflection, so it should be
 * called after the screens have been visited.
 */
using Lampshore.Game;

namespace Lampshore.Benchmarks;

/// <summary>Which screens have been opened, as the log tells it.</summary>
sealed class Visits : IDisposable
{
    /// <summary>
    /// Must match how the log words an opening, or nothing is counted as seen.
    /// </summary>
    const string Opening = "Screen: ";

    readonly HashSet<string> seen = [];

    public Visits() => Log.Written += Note;

    /// <summary>The test build's tools are not counted.</summary>
    public void PrintMissed()
    {
        string[] all = [.. typeof(ScreenPanel).Assembly.GetTypes().Where(Counts).Select(type => type.Name).Order()];
        string[] missed = [.. all.Except(seen)];
        Console.WriteLine($"{missed.Length} of {all.Length} screen classes not visited: {string.Join(", ", missed)}");
    }

    public void Dispose() => Log.Written -= Note;

    /// <summary>
    /// Looks at the direct base class alone. Names are compared because a closed generic type never
    /// equals the open TestScreen&lt;&gt;, while both have the same Name.
    /// </summary>
    static bool Counts(Type type) => !type.IsAbstract && type.IsSubclassOf(typeof(ScreenPanel))
        && type.BaseType!.Name != typeof(TestScreen<>).Name;

    /// <summary>
    /// What follows the prefix is the name: "Screen: BagPanel" adds "BagPanel". Repeats change
    /// nothing in the set.
    /// </summary>
    void Note(LogLine line)
    {
        if (line.Text.StartsWith(Opening, StringComparison.Ordinal)) seen.Add(line.Text[Opening.Length..]);
    }
}
