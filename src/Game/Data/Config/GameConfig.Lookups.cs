namespace Lampshore.Game;

// The lists by round, streak, vocation and quality as single values. A list's last entry serves all later rounds.
public sealed partial class GameConfig
{
    const int SmallestGrid = 2, UsualOfferSize = 8, FixedShopSlots = 6;

    public int HeroGridNum() => Math.Max(GridNum, SmallestGrid);

    /// <summary>The size of a round's card offer.</summary>
    public int GetCurrentCardLockNum(int round) => OfRoundOrLast(RoundCardNumRank, round, UsualOfferSize);

    /// <summary>The first round whose offer has so many cards; 0 when none has.</summary>
    public int GetRoundOfCard(int card) => RoundCardNumRank.FindIndex(size => size >= card) + 1;

    public int GetRoundCoinRank(int round) => RoundCoinListRank.Nth(round);

    public int GetMaxHeroCount(BattleType type, int round) =>
        OfRoundOrLast(type == BattleType.BattleChallenge ? RoundHeroCount2 : RoundHeroCount, round, whenEmpty: HeroGridNum());

    public int GetSerialWinCoin(int count) => count < 1 ? 0 : SerialWinList.Nth(count);

    public int GetSerialLoseCoin(int count) => count < 1 ? 0 : SerialLoseList.Nth(count);

    public int GetSpAtt(int type) => spListAtt.ElementAtOrDefault(type - 1);

    public CallProp GetPropByRound(BattleType type, int round) =>
        (type == BattleType.BattleChallenge ? callheroProp2 : callheroProp1).Nth(round) ?? new() { prop = QualityOdds(round) };

    /// <summary>The weight of each hero cost in a round's card offer.</summary>
    public Dictionary<int, int> GetCardPRB(BattleType type, int round)
    {
        var row = GetPropByRound(type, round);
        Dictionary<int, int> odds = [];
        for (int i = 0; i < Math.Min(row.cost.Count, row.prop.Count); i++) odds.Add(row.cost[i], row.prop[i]);
        return odds;
    }

    /// <summary>A match's built-in weights of green, blue, purple and orange cards.</summary>
    public static List<int> QualityOdds(int round) => round switch
    {
        1 or 2 => [100, 0, 0, 0],
        3 => [60, 40, 0, 0],
        4 or 5 => [40, 40, 20, 0],
        6 or 7 => [35, 30, 20, 15],
        8 or 9 => [30, 30, 20, 20],
        _ => [25, 25, 25, 25],
    };

    public PieceCrystalCountPrice GetPieceCrystalCountPrice(int quality) => Entry(pieceCrystalCountPrice, quality - 1).Ints('/') switch
    {
        [] => new(),
        [var count] => new(count),
        [var count, var price, ..] => new(count, price),
    };

    public ShopItemVo[] GetShopFixedItemList() => [.. Enumerable.Range(0, FixedShopSlots).Select(FixedGoods)];

    public List<List<Reward>> GetBCRewardList() => BCDegreeReward.ConvertAll(rewards => new DesignCell(rewards).Rewards());

    ShopItemVo FixedGoods(int slot)
    {
        var goods = Entry(shopFixedItems, slot);
        return goods.Split(',') is [_, _, _, var price, ..] && goods.Reward() is { } reward
            ? new() { reward = reward, price = price.Int() }
            : new();
    }

    static int OfRoundOrLast(List<int> list, int round, int whenEmpty) => list.Nth(round < 1 ? list.Count : round, whenEmpty);

    static DesignCell Entry(string[] entries, int index) => new DesignCell(entries.ElementAtOrDefault(index)).Unless("");
}
