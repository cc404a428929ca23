namespace Lampshore.Game;

/// <summary>One payment, as the platform is told of it. Only an online game names the player.</summary>
/// <param name="PriceInCurrency">In fen.</param>
public sealed record PayInfo(string PropID, long PriceInCurrency, string PropName, string PropDesc)
{
    public string? UserID { get; init; }
    public string? UserAccount { get; init; }
    public string? ServerID { get; init; }
}

public enum EPayResultStatus { Succeed = 0, Failed = 1, Cancelled = 2, FailedToGetOrder = 6, HaveBuy = 10, InternalError = 100 }

public sealed record PayResultInfo(EPayResultStatus Status, string OrderIDStr);
