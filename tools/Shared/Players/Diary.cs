using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>One day of a <see cref="Life"/>.</summary>
sealed class Diary(int day)
{
    /// <summary>What he can hold, by its name in the diary.</summary>
    public static readonly (string Name, Func<Account, int> Held)[] Purses =
    [
        ("coins", account => account.coin),
        ("diamonds", account => account.diamond),
        ("crystals", account => account.crystal),
        ("challenge coins", account => account.silvercoin),
        ("rune pieces", account => account.runepiece),
        ("tickets", account => account.Sticket),
        ("stamina", account => account.power),
    ];

    readonly int[] held = new int[Purses.Length];
    bool hasCounted;

    public int Day => day;

    public TimeSpan Played { get; set; }

    /// <summary>How often each errand came to each outcome.</summary>
    public SortedDictionary<string, int> Deeds { get; } = new(StringComparer.Ordinal);

    /// <summary>What has come into each of the <see cref="Purses"/>.</summary>
    public int[] Income { get; } = new int[Purses.Length];

    public void Note(string deed) => Deeds[deed] = Deeds.GetValueOrDefault(deed) + 1;

    /// <summary>After every key.</summary>
    public void CountMoney()
    {
        foreach (var (index, purse) in Purses.Index())
        {
            int now = purse.Held(GameManager.savedata.account);
            if (now < 0) throw new StuckException($"He has {now} {purse.Name}");
            if (hasCounted) Income[index] += Math.Max(0, now - held[index]);
            held[index] = now;
        }
        hasCounted = true;
    }
}
