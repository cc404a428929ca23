namespace Lampshore.Engine;

/// <summary>
/// A line of a content file, as people and editors write it: "figures/units/heroes.txt:12". Line 0 is the file as a whole.
/// </summary>
public readonly record struct Place(string File, int Line = 0)
{
    public override string ToString() => Line > 0 ? $"{File}:{Line}" : File;
}

/// <summary>Something authored is wrong. The message names the place and what was expected there.</summary>
public sealed class ContentException(Place place, string problem) : Exception($"{place}: {problem}")
{
    public Place Place { get; } = place;
    public string Problem { get; } = problem;
}
