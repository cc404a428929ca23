namespace Lampshore.Game;

/// <summary>The player cannot pay a price, and is to be offered a way to the money.</summary>
/// <param name="Type">See <see cref="MoneyVo"/>.</param>
public readonly record struct MoneyShortage(int Type, int Missing, int Price);

// The one check of money, and the prices of stamina and chests.
public partial class GameManager
{
    internal const int ChestSecondsPerDiamond = 360;

    static readonly Dictionary<int, (Func<Account, int> Held, Action<SaveData, int> Add)> purses = new()
    {
        [MoneyVo.Coin] = (account => account.coin, (save, n) => save.AddCoin(n)),
        [MoneyVo.Diamond] = (account => account.diamond, (save, n) => save.AddDiamond(n)),
        [MoneyVo.Crystal] = (account => account.crystal, (save, n) => save.AddCrystal(n)),
        [MoneyVo.SilverCoin] = (account => account.silvercoin, (save, n) => save.AddSilverCoin(n)),
    };

    /// <summary>For the shop, which offers a pack of coins or diamonds, or the exchange for crystals.</summary>
    public event Action<MoneyShortage>? MoneyShort;

    /// <summary>Online, for the developers' records: diamonds have been spent on something, and so many are left.</summary>
    public event Action<(string Use, int Price, int Left)>? DiamondsSpent;

    /// <summary>
    /// Ask without <paramref name="act"/> before a question to the player, and with it after the Yes, in one transaction with what is
    /// bought: only that answer counts.
    /// </summary>
    /// <param name="pricetype">See <see cref="MoneyVo"/>.</param>
    /// <param name="act">Takes the price when it is there.</param>
    /// <param name="tip">Offers help when it is not.</param>
    /// <param name="useway">What diamonds are spent on.</param>
    public static bool IsMoneyEnough(int pricetype, int price, bool act, bool tip, string useway = "")
    {
        if (!purses.TryGetValue(pricetype, out var purse)) return false;
        int left = purse.Held(savedata.account) - price;
        if (left < 0)
        {
            if (tip) Guard.Run(GetInstance()?.MoneyShort, new(pricetype, -left, price));
            return false;
        }
        if (!act) return true;

        purse.Add(savedata, -price);
        savedata.Tell(SaveData.Hooks.AccountChanged);
        if (pricetype == MoneyVo.Diamond && IsInternetVersion() && !string.IsNullOrEmpty(useway))
            savedata.Tell(GetInstance()?.DiamondsSpent, (useway, price, left));
        return true;
    }

    /// <summary>The price of today's next purchase of stamina.</summary>
    public static int BuyPowerCostDiamond() =>
        (savedata.account.buypowercount + 1) switch { <= 4 => 10, <= 10 => 20, <= 20 => 30, _ => 40 };

    /// <summary>The diamonds that open a chest at once.</summary>
    public static int OpenNeedCost(BoxType type) => type switch
    {
        >= BoxType.WoodBox and <= BoxType.DiamondBox => ConvertBoxTimeToCost(localdata.GetBoxInfo((int)type).NeedTime),
        BoxType.SuperBox => 96,
        BoxType.MemberBox => 3500,
        BoxType.LuckyBox => 50,
        BoxType.KingBox => 200,
        BoxType.LegendBox => 500,
        _ => 2000,
    };

    public static int ConvertBoxTimeToCost(double seconds) => (int)Math.Ceiling(seconds / ChestSecondsPerDiamond);
}
