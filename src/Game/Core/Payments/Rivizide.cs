namespace Lampshore.Game;

/// <summary>The bridge to the platform's payments: which products this channel sells, and the one way to pay for them.</summary>
public sealed partial class Rivizide
{
    /// <summary>Diamond packs and then coin packs, the largest first; the membership; the two small packs for testers.</summary>
    static readonly int[] offlineProducts = [3, 2, 1, 6, 5, 4, 9, 10, 11], onlineProducts = [18, 17, 16, 1, 21, 20, 19, 4, 9, 10, 11],
        fopselProducts = [7, 2, 1, 8, 5, 4, 12], grivenProducts = [2, 1, 5, 4, 15];

    static Rivizide? instance;

    static Rivizide() => Runtime.Stopped += () =>
    {
        instance = null;
        openTestPay = 0;
    };

    /// <summary>For testers: above 0, every payment is made for the product of this id, if the channel sells it.</summary>
    public static int openTestPay { get; set; }

    /// <summary>What this channel sells in this network mode.</summary>
    public IReadOnlyList<PayProp> myPayPropList { get; private set; } = [];

    static string Channel => Tavik.Instance.TavikChannelName;

    public static Rivizide GetInstance() => instance ??= new();

    public static bool IsFopsel() => PlatformConfig.IsChannel(PlatformConfig.Fopsel);

    public static bool IsGriven() => PlatformConfig.IsChannel(PlatformConfig.Griven);

    /// <summary>The days that one purchase of the membership adds.</summary>
    public static int GetMonthCardDayCount() => IsGriven() ? 15 : 30;

    /// <summary>Once the network mode is settled.</summary>
    public void Init()
    {
        Log.Info($"TavikChannelName:{Channel} IsInternalNetworkPlatform:{Tavik.Instance.IsInternalNetworkPlatform()}");
        myPayPropList = [.. GetPropList().Select(id => PayProp.All.First(product => product.id == id))];
    }

    /// <summary>None when this channel does not sell it.</summary>
    public PayProp? getProp(int id) => myPayPropList.FirstOrDefault(product => product.id == id);

    public PayProp GetMonthCardPayProp() => myPayPropList.First(product => product.IsMembership);

    /// <summary>How many packs of each currency the shop shows.</summary>
    public int GetMoneyCount() => myPayPropList.Count(product => product.addCoin > 0);

    static int[] GetPropList() =>
        IsFopsel() ? fopselProducts : IsGriven() ? grivenProducts : GameManager.IsInternetVersion() ? onlineProducts : offlineProducts;
}
