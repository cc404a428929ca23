namespace Lampshore.Game;

// What the activities and the gift codes ask of the server.
public sealed partial class NetManager
{
    /// <summary>The servers count Unix seconds, and the game's clock shows their time zone, UTC+8.</summary>
    public static DateTime ConvertLongToDateTime(long seconds) => new DateTime(1970, 1, 1, 8, 0, 0).AddSeconds(seconds);

    /// <summary>Asks what the player has paid since then. The answer goes to <see cref="NetData.GetTotalTotalPayRsp"/>.</summary>
    public void GetTotalPay(DateTime since) => Unbuilt.Reached(this);

    /// <summary>The answer goes to <see cref="GiftPanel.ShowAnswer"/>.</summary>
    public void CheckGift(string code) => Unbuilt.Reached(this);
}
