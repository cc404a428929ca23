namespace Lampshore.Game;

/// <summary>The odds of each cost while one offer is drawn.</summary>
/// <param name="limits">For each cost, the roll from 0 to 99 below which it, or a lower one, is drawn.</param>
public sealed class CostOdds(IReadOnlyDictionary<int, int> limits)
{
    const int Rolls = 100;

    readonly List<(int Cost, int Limit)> bands = [.. limits.Select(band => (band.Key, band.Value)).Order()];

    /// <summary>None when no cost is left that has a chance.</summary>
    public int? Draw()
    {
        int highest = bands.Count == 0 ? 0 : bands.Max(band => band.Limit);
        if (highest <= 0) return null;
        int roll = Rng.Range(0, Math.Min(highest, Rolls));
        return bands.Find(band => roll < band.Limit).Cost;
    }

    /// <summary>No hero of this cost is left. Its whole limit goes to the next cheaper cost, or else to the next dearer one.</summary>
    public void Exhaust(int cost)
    {
        int index = bands.FindIndex(band => band.Cost == cost), limit = bands[index].Limit, heir = Math.Max(index - 1, 0);
        bands.RemoveAt(index);
        if (bands.Count > 0) bands[heir] = (bands[heir].Cost, bands[heir].Limit + limit);
    }
}
