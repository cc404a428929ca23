namespace Lampshore.Game;

/// <summary>A login to the platform. Without a user it has failed, for the reason in its status.</summary>
public sealed record PlatformLogin(string Status, string? UserId = null, int Age = 0);

/// <summary>
/// The distribution platform's account and payment kit. A desktop has no such platform, so this one stands in for it, with answers
/// that can be set. It takes no money. Like a real one it answers each request once, in a later frame.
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
    public event Action<int> AgeReported;

    public void ReportAge(int age) => Runtime.Post(() => Guard.Run(AgeReported, age));

    public bool IsInternalNetworkPlatform() => InternalNetwork;

    public string GetExchangeName() => Exchange.Name;

    public float GetExchangePrice(float fen) => fen * Exchange.PerYuan / PayProp.FenPerYuan;

    public void LoginByPhone(Action<PlatformLogin> done) => Runtime.Post(() => done(Account));

    /// <param name="forgetAccount">Asks for the account again. The stand-in has only the one.</param>
    public void LoginByWeChat(bool forgetAccount, Action<PlatformLogin> done) => LoginByPhone(done);

    public void ShowExitDialog(Action exit) => GameManager.Ask(new("是否退出游戏，返回平台？", Yes: () => Runtime.Post(exit), No: () => { }));

    /// <summary>The listener hears a payment's order id as soon as there is one, before the player pays.</summary>
    public void SetReturnCheckOrder(Action<string> listener) => orderListener = listener;

    public void StartPayAsync(PayInfo info, Action<PayResultInfo> done)
    {
        string order = $"{Guid.NewGuid():N}";
        Guard.Run(orderListener, order);
        string question = $"模拟支付，不会产生任何费用\n是否以￥{info.PriceInCurrency / (decimal)PayProp.FenPerYuan}购买{info.PropName}？";
        GameManager.Ask(new(question, Yes: () => End(PayResult), No: () => End(EPayResultStatus.Cancelled)));

        void End(EPayResultStatus status) => Runtime.Post(() => done(new(status, order)));
    }
}
