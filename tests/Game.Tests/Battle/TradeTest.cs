namespace Lampshore.Tests.Battle;

/// <summary>A board in its preparation. Heroes are written as id and stars, "101*2"; an empty bench slot is "-".</summary>
public abstract class TradeTest : BoardTest
{
    /// <summary>Six different heroes of one star, of whom the first is the weakest.</summary>
    protected const string FullBench = "801 811 821 831 611 612";

    protected string Team => Written(Field.myherolist);

    protected string Bench => Written(Field.readyherolist).TrimEnd('-', ' ');

    /// <summary>Two heroes may stand on it, unless a later round is given.</summary>
    protected void Arrange(string team, string bench = "", bool shown = true, int round = 1)
    {
        OpenBoard(shown);
        Match.round = round;
        Field.coin = 0;
        Account.guide[0] = GameManager.GuideChainOver;
        foreach (var (row, (id, star)) in Read(team).Index()) Own(id, row, column: 2, star);
        foreach (var (id, star) in Read(bench)) Benched(id, star);
    }

    protected void Deck(params int[] ids)
    {
        Field.player.cardlist.Clear();
        Field.player.cardlist.AddRange(ids.Select(Card));
    }

    protected static CardGroup Card(int id) => new() { heroinfo = Data.GetHeroInfo(id)!, lv = 1 };

    static IEnumerable<(int Id, int Star)> Read(string heroes) => heroes.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .Select(hero => hero.Split('*')).Select(parts => (int.Parse(parts[0]), parts is [_, var star] ? int.Parse(star) : 1));

    static string Written(List<Hero> heroes) =>
        string.Join(' ', heroes.Select(hero => hero == null ? "-" : $"{hero.heroinfo.id}{(hero.star > 1 ? $"*{hero.star}" : "")}"));
}
