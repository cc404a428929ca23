namespace Lampshore.Game;

/// <summary>
/// The distribution platform's account and payment kit. A desktop has no such platform, so this one stands in for it, with answers
/// that can be set. It takes no money.
/// </summary>
public sealed class Tavik
{
    /// <summary>The exchange name of a platform that has no money of its own.</summary>
    public const string RealMoney = "Currency";

    static Tavik() => Runtime.Stopped += () => Instance = new();

    public static Tavik Instance { get; private set; } = new();

    /// <summary>The channel through which this copy of the game came.</summary>
    public string TavikChannelName { get; set; } = "desktop";

    /// <summary>The platform has no way out to the game's server, so the game is played offline.</summary>
    public bool InternalNetwork { get; set; } = true;

    /// <summary>The platform's money, and how much of it makes a yuan.</summary>
    public (string Name, float PerYuan) Exchange { get; set; } = (RealMoney, 1);

    public bool IsInternalNetworkPlatform() => InternalNetwork;

    public string GetExchangeName() => Exchange.Name;

    public float GetExchangePrice(float fen) => fen * Exchange.PerYuan / PayProp.FenPerYuan;
}
