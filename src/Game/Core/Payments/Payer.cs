namespace Lampshore.Game;

/// <summary>What the server's configuration lets visitors pay.</summary>
public enum VisitorPayments { Unlimited, Forbidden, Capped }

/// <summary>Who pays in an online game, and the rules that limit what visitors and minors spend.</summary>
/// <param name="Age">In whole years.</param>
/// <param name="PaidThisMonth">In fen.</param>
public sealed record Payer(long CharacterId, string Account, int Age, long PaidThisMonth, bool IsVisitor, VisitorPayments Visitors)
{
    const int YoungestPayer = 8, Youth = 16, Adult = 18;

    /// <summary>In fen a month.</summary>
    const int LowCap = 20_000, YouthCap = 40_000;

    /// <summary>Why this price may not be paid; empty when it may.</summary>
    public string Refusal(int price)
    {
        long total = PaidThisMonth + price;
        if (IsVisitor)
        {
            return Visitors == VisitorPayments.Forbidden ? "游客无法充值\n绑定帐号后可继续充值"
                : Visitors == VisitorPayments.Capped && total > LowCap ? "本月充值已达上限\n绑定帐号后可继续充值"
                : "";
        }
        if (Age < YoungestPayer) return "年龄未满8周岁,无法充值";
        return Age < Adult && total > (Age < Youth ? LowCap : YouthCap) ? "根据防沉迷规定\n本月充值已达上限" : "";
    }
}
