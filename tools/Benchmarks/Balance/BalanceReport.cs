using Lampshore.Game;

namespace Lampshore.Benchmarks;

/// <summary>What the parts of the balance report share: plain participants, and the way in which figures are printed.</summary>
abstract class BalanceReport(float times)
{
    /// <summary>The one that the lessons leave in the save.</summary>
    protected const int UsualFormation = 1;

    /// <summary>The tiers or stages to play, in place of the usual sample.</summary>
    public int[] Only { get; init; } = [];

    protected static LocalData Data => GameManager.localdata;
    protected static SaveData Save => GameManager.savedata;
    protected static BattleManager Match => BattleManager.GetInstance();

    /// <summary>Without runes, treasures or awakening, and with the first commander at his first level.</summary>
    public static Player Plain(IEnumerable<HeroInfo> deck, int level, AIDegree degree = AIDegree.Null)
    {
        var player = new Player { playername = $"{degree}", degree = degree, rankInfo = Data.getRankInfoByID(Save.account.rank) };
        player.cardlist.AddRange(deck.Select(hero => new CardGroup { heroinfo = hero, lv = level }));
        player.SetCommander(Data.chessPlayerList[0].id, level: 1);
        player.InitVocationSkill();
        return player;
    }

    /// <summary>Of different heroes, as near to the qualities as there are enough of each cost.</summary>
    protected static List<HeroInfo> RandomDeck(Quality lowest, Quality highest) =>
    [
        .. Shuffled(Data.GetHeroInfoCanUse()).OrderBy(hero => Math.Max(0, Math.Max(lowest - hero.quality, hero.quality - highest)))
            .DistinctBy(hero => GameManager.GetBaseHeroId(hero.id))
            .GroupBy(hero => hero.cost).SelectMany(heroes => heroes.Take(RandomBattle.DeckShape[heroes.Key - 1])),
    ];

    protected static List<T> Shuffled<T>(List<T> items) => GameManager.RandomSort(items);

    protected static int NextSeed() => Rng.Range(0, int.MaxValue);

    protected static MatchResult Checked(MatchResult result)
    {
        if (result.Faults is [var fault, ..]) Log.Error($"{result.Type} with seed {result.Seed}: {fault}");
        return result;
    }

    protected static void Table(params object[] columns)
    {
        Console.WriteLine();
        Row(columns);
        Console.WriteLine(string.Concat(Enumerable.Repeat("|---", columns.Length)) + "|");
    }

    protected static void Row(params object[] cells) => Console.WriteLine($"| {string.Join(" | ", cells)} |");

    protected static string Share(IEnumerable<bool> cases, string format = "0") =>
        cases.Average(yes => (double?)(yes ? 100 : 0)) is { } percent ? percent.ToString(format) + " %" : "-";

    /// <summary>What a tenth, half and nine tenths of the values stay below.</summary>
    protected static string Spread(IEnumerable<float> values)
    {
        float[] sorted = [.. values.Order()];
        return string.Join(" / ", new[] { .1, .5, .9 }.Select(share => $"{sorted[(int)(share * sorted.Length)]:0}"));
    }

    protected int[] Chosen(IEnumerable<int> sample) => Only is [] ? [.. sample] : Only;

    protected List<T> Repeat<T>(int usually, Func<T> trial) =>
        [.. Enumerable.Range(0, Math.Max((int)(usually * times), 1)).Select(_ => trial())];
}
