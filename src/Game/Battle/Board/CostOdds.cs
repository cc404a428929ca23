namespace Lampshore.Game;

/// <summary>The odds of each cost while one offer is drawn.</summary>
public sealed class CostOdds
{
    const int Rolls = 100;

    readonly List<int> costs = [];
    readonly List<int> limits = [];

    /// <param name="bands">For each cost, the roll from 0 to 99 below which it, or a lower one, is drawn.</param>
    public CostOdds(Dictionary<int, int> bands)
    {
        costs.AddRange(bands.Keys);
        costs.Sort();
        foreach (int cost in costs) limits.Add(bands[cost]);
    }

    /// <summary>None when no cost is left that has a chance.</summary>
    public int? Draw()
    {
        int highest = 0;
        foreach (int limit in limits) highest = Math.Max(highest, limit);
        if (highest == 0) return null;
        int roll = Rng.Range(0, Math.Min(highest, Rolls));
        return costs[limits.FindIndex(limit => roll < limit)];
    }

    /// <summary>No hero of this cost is left. Its whole limit goes to the next cheaper cost, or else to the next dearer one.</summary>
    public void Exhaust(int cost)
    {
        int index = costs.IndexOf(cost);
        int limit = limits[index];
        costs.RemoveAt(index);
        limits.RemoveAt(index);
        if (limits.Count > 0) limits[Math.Max(index - 1, 0)] += limit;
    }
}
