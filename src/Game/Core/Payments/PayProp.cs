namespace Lampshore.Game;

/// <summary>Something for sale for real money.</summary>
/// <param name="price">In fen.</param>
/// <param name="Des">The word for a pack's size, which also picks its icon.</param>
public sealed record PayProp(int id, int price, string Name, string Des, int addDiamond, int addCoin)
{
    public const int FenPerYuan = 100;

    const string Membership = "超值会员";

    /// <summary>A membership comes with so many copies from this pack of random cards.</summary>
    public const int MemberCardPack = 45, MemberCardCopies = 20;

    /// <summary>In the order of the icon's pages.</summary>
    static readonly string[] sizes = ["大量", "一箱", "一袋", "一把"];

    /// <summary>Every product of any channel. The ids are those by which the platforms know them.</summary>
    public static IReadOnlyList<PayProp> All { get; } =
    [
        Diamonds(1, 500, 50, "一把"), Diamonds(2, 1000, 100, "一袋"), Diamonds(3, 2000, 250, "一箱"), Diamonds(13, 5000, 700, "大量"),
        Coins(4, 500, 50_000, "一把"), Coins(5, 1000, 100_000, "一袋"), Coins(6, 2000, 250_000, "一箱"), Coins(14, 5000, 700_000, "大量"),
        Diamonds(7, 1500, 200, "一箱"), Coins(8, 1500, 200_000, "一箱"),
        Member(9, 2000, 200), Member(12, 1500, 150), Member(15, 1000, 100),
        Diamonds(10, 10, 1, "1"), Diamonds(11, 100, 10, "10"),
        Diamonds(16, 1000, 110, "一袋"), Diamonds(17, 2000, 240, "一箱"), Diamonds(18, 4000, 550, "大量"),
        Coins(19, 1000, 110_000, "一袋"), Coins(20, 2000, 240_000, "一箱"), Coins(21, 4000, 550_000, "大量"),
    ];

    public bool IsMembership => Name == Membership;

    /// <summary>The unit of the price as the player sees it: yuan, or the platform's own money.</summary>
    public string ExchangeName => IsInYuan ? "￥" : Tavik.Instance.GetExchangeName();

    public float ExchangePrice => IsInYuan ? price / FenPerYuan : Tavik.Instance.GetExchangePrice(price);

    public string PriceText => $"{ExchangePrice}{ExchangeName}";

    static bool IsInYuan => Tavik.Instance.GetExchangeName() == Tavik.RealMoney;

    public int GetIconIndex() => Math.Max(0, Array.FindIndex(sizes, size => Des.StartsWith(size, StringComparison.Ordinal)));

    /// <summary>What buying it gives, with random cards drawn.</summary>
    public List<Reward> DrawGoods()
    {
        List<Reward> goods = [new(RewardType.Diamond, 0, addDiamond), new(RewardType.Coin, 0, addCoin)];
        goods.RemoveAll(reward => reward.count < 1);
        if (IsMembership) goods.AddRange(new(RewardType.VIP, 0, 1), GameManager.GetRandomCardReward(MemberCardPack, MemberCardCopies));
        return goods;
    }

    static PayProp Diamonds(int id, int price, int count, string size) => new(id, price, $"{count}钻石", size + "钻石", count, 0);

    static PayProp Coins(int id, int price, int count, string size) => new(id, price, $"{count}金币", size + "金币", 0, count);

    static PayProp Member(int id, int price, int diamonds) => new(id, price, Membership, Membership, diamonds, 0);
}
