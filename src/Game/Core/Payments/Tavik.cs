namespace Lampshore.Game;

/// <summary>A login to the platform. Without a user it has failed, for the reason in its status.</summary>
public sealed record PlatformLogin(string Status, string? UserId = null, int Age = 0);

/// <summary>
/// The distribution platform's account and payment kit. A desktop has no such platform, so this one stands in for it, with answers
/// that can be set. It takes only <see cref="PocketMoney"/>. Like a real one it answers each request once, in a later frame.
/// </summary>
public sealed class Tavik
{
    /// <summary>The exchange name of a platform that has no money of its own.</summary>
    public const string RealMoney = "Currency";

    /// <summary>The channel of a copy that came through none.</summary>
    public const string NoChannel = "desktop";

    Action<string>? orderListener;

    static Tavik() => Runtime.Stopped += () => Instance = new();

    public static Tavik Instance { get; private set; } = new();

    /// <summary>The channel through which this copy of the game came.</summary>
    public string TavikChannelName { get; set; } = NoChannel;

    /// <summary>The platform has no way out to the game's server, so the game is played offline.</summary>
    public bool InternalNetwork { get; set; } = true;

    /// <summary>The platform's money, and how much of it makes a yuan.</summary>
    public (string Name, float PerYuan) Exchange { get; set; } = (RealMoney, 1);

    /// <summary>What a login gives. At first the player is a visitor, who has no account here.</summary>
    public PlatformLogin Account { get; set; } = new("NoAccount");

    /// <summary>How a payment ends once the player has confirmed it.</summary>
    public EPayResultStatus PayResult { get; set; }

    /// <summary>The platform wants to ask the last question itself.</summary>
    public bool HasExitDialog { get; set; }

    /// <summary>A platform may learn the player's age later than at the login.</summary>
    public event Action<int>? AgeReported;

    public void ReportAge(int age) => Runtime.Post(() => Guard.Run(AgeReported, age));

    public bool IsInternalNetworkPlatform() => InternalNetwork;

    public string GetExchangeName() => Exchange.Name;

    public float GetExchangePrice(float fen) => fen * Exchange.PerYuan / PayProp.FenPerYuan;

    public void LoginByPhone(Action<PlatformLogin> done) => Runtime.Post(() => done(Account));

    /// <param name="forgetAccount">Asks for the account again. The stand-in has only the one.</param>
    public void LoginByWeChat(bool forgetAccount, Action<PlatformLogin> done) => LoginByPhone(done);

    public void ShowExitDialog(Action exit) => GameManager.Ask(new("是否退出游戏，返回平台？", Yes: () => Runtime.Post(exit), No: () => { }));

    /// <summary>The listener hears a payment's order id as soon as there is one, before the player pays.</summary>
    /// <param name="undelivered">Orders of earlier runs that have brought no goods. Whatever was paid for them is given back.</param>
    public void SetReturnCheckOrder(Action<string> listener, IEnumerable<string> undelivered)
    {
        orderListener = listener;
        foreach (string order in undelivered) PocketMoney.Refund(order);
        PocketMoney.Count();
    }

    public void StartPayAsync(PayInfo info, Action<PayResultInfo> done)
    {
        int order = Random.Shared.Next(1, int.MaxValue);
        int price = (int)info.PriceInCurrency;
        int? purse = TestBuild.IsOn || GameManager.IsInternetVersion() ? null : PocketMoney.Count();
        if (purse < price)
        {
            string left = purse > 0 ? $"荷包里只剩{Yuan(purse)}" : "荷包空了";
            GameManager.Ask(new($"{info.PropName}{Yuan(price)}，{left}。\n不急，每周日都会再添{Yuan(PocketMoney.Weekly)}。"));
            End(EPayResultStatus.Failed);
            return;
        }

        Guard.Run(orderListener, $"{order}");
        string question = purse == null
            ? $"模拟支付，不会产生任何费用\n是否以{Yuan(price)}购买{info.PropName}？"
            : $"{info.PropName}{Yuan(price)}，荷包里还有{Yuan(purse)}。\n用的是零花钱，真钱一文不收。买吗？";
        GameManager.Ask(new(question, Yes: () => End(Charge()), No: () => End(EPayResultStatus.Cancelled)));

        EPayResultStatus Charge()
        {
            if (PayResult != EPayResultStatus.Succeed || purse == null) return PayResult;
            if (GameManager.savedata.IsWritten()) return PocketMoney.Pay(order, price) ? PayResult : EPayResultStatus.Failed;
            GameManager.Ask(new("存档写不进去，这笔钱先不收。\n腾出些存储空间，再来买吧。")); // the order there is what brings the money back
            return EPayResultStatus.Failed;
        }

        void End(EPayResultStatus status) => Runtime.Post(() => done(new(status, $"{order}")));
    }

    static string Yuan(int? fen) => $"￥{fen / (decimal)PayProp.FenPerYuan}";
}
