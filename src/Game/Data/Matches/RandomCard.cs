namespace Lampshore.Game;

/// <summary>A pack that gives copies of one random hero.</summary>
public sealed class RandomCard(DesignRow row)
{
    public readonly int id = row.Int("ID"), count = row.Int("Count");

    public readonly List<RandomCardInfo> list =
        row["Type"].Tuples('/', ',', 3, entry => new RandomCardInfo((Quality)entry[0], entry[1], entry[2]));
}

/// <param name="countper">The entry's weight within its pack.</param>
/// <param name="newper">The chance in percent of a hero that is new to the player.</param>
public sealed record RandomCardInfo(Quality quality, int countper, int newper);
