using System.Runtime.InteropServices;

namespace Lampshore.Game;

public enum StatisticsBuyItemType
{
    ShopBox = 1, QuickOpenBox, Activity, BossChallengeRevive, BoxRescue, BuyChessPlayer, CrystalExchange, PushBox, CALLHERO,
}

/// <summary>Reports to the statistics service. Nothing waits for them, and one that fails is lost, but for a payment's.</summary>
public sealed class StatisticsManager
{
    // The service expects these as they are: the first doubles the "api/" of its address, and no query follows a question mark.
    const string loginUrl = "api/user_login?", payUrl = "orderapi/pay_success?", buyItemUrl = "orderapi/buyitem?",
        errorUrl = "runningapi/information_error";

    const int gameId = GameHttp.GameId;

    /// <summary>A desktop has no model name; its system stands in.</summary>
    static readonly string equipment = RuntimeInformation.RuntimeIdentifier is { Length: > 0 } system ? system : "1";

    public static StatisticsManager Instance { get; } = new();

    static string Channel => Tavik.Instance.TavikChannelName;
    static string Version => GameConfig.GetInstance().releaseVer;
    static long Character => NetManager.GetCharacterId();
    static long Now => TimeUtil.UnixNow;

    /// <summary>Online, and only while the server's configuration asks for them.</summary>
    public bool NeedStatistics() => GameManager.IsInternetVersion() && NetManager.statisticOpen;

    public void UserLogin()
    {
        if (NeedStatistics()) Post(loginUrl, LoginGetInput());
    }

    /// <summary>The service counts whole yuan, so less than one is not reported. The goods of a simulated payment hang on this.</summary>
    public void PaySuccess(PayProp payProp)
    {
        int yuan = payProp.price / PayProp.FenPerYuan;
        if (!NeedStatistics() || yuan < 1) return;
        GameHttp.GetInstance().PostUntilAnswered(ServerFile.Used.Statistics + payUrl, PayGetInput(payProp.id, yuan));
    }

    public void BuyItem(StatisticsBuyItemType type, string des)
    {
        if (NeedStatistics()) Post(buyItemUrl, BuyItemGetInput(type, des));
    }

    /// <summary>For the developers' tools: unsigned, and sent in any mode in which the service's address is known.</summary>
    public void UploadError(string erromsg)
    {
        if (ServerFile.Current == null)
        {
            Log.Warning("The report is not sent: the game was started without a server");
            return;
        }
        string form = DicToStr(("equipment", "t"), ("game_id", gameId), ("version", Version), ("channel", Channel),
            ("error_message", erromsg), ("AccountID", "007"));
        Post(errorUrl, form, reply => Log.Info(reply));
    }

    public string LoginGetInput()
    {
        long time = Now;
        return DicToStr(("equipment", equipment), ("channel", Channel), ("AccountID", Character), ("game_id", gameId), ("version", Version),
            ("time", time), Token(equipment, Channel, Character, gameId, Version, time));
    }

    /// <param name="payPropPrice">In yuan.</param>
    public string PayGetInput(int payPropId, int payPropPrice)
    {
        long time = Now;
        return DicToStr(("AccountID", Character), ("channel", Channel), ("game_id", gameId), ("version", Version), ("time", time),
            ("PropID", payPropId), ("money", payPropPrice), Token(Character, Channel, gameId, Version, payPropId, payPropPrice, time));
    }

    public string BuyItemGetInput(StatisticsBuyItemType type, string des)
    {
        long time = Now;
        return DicToStr(("act", des), ("group", (int)type), ("cid", Character), ("game_id", gameId), ("version", Version), ("time", time),
            Token(des, (int)type, Character, gameId, time));
    }

    /// <summary>Nothing is escaped: the service reads the values as they stand.</summary>
    public static string DicToStr(params (string Key, object Value)[] fields) =>
        string.Join('&', fields.Select(field => $"{field.Key}={field.Value}"));

    static (string, object) Token(params object[] signed) =>
        ("token", GameHttp.GetMD5HashFromFile(string.Concat(signed) + ServerFile.Used.StatisticsKey));

    static void Post(string path, string form, Action<string>? answered = null) =>
        GameHttp.GetInstance().Post(ServerFile.Used.Statistics + path, form, answered ?? (_ => { }));
}
