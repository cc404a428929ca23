namespace Lampshore.Game;

/// <summary>An invented player of the load tester. Its two reports may be sent from any thread.</summary>
public sealed class SimPlayer(PhpTestPanel tester, int playerid, int gameid, string channel, string version)
{
    const string loginurl = "api/user_login?", payurl = "orderapi/pay_success?";
    const int DeviceIdLength = 18, AccountIds = 10_000_000;

    static readonly int[] paylist = [2, 4, 5, 10, 20, 648], proplist = [1, 3, 10, 11];

    readonly string equipment = Guid.NewGuid().ToString()[..DeviceIdLength];
    readonly int accountid = Rng.Range(1, AccountIds);

    /// <summary>A login of this player has been answered.</summary>
    public volatile bool oldplayer;

    string Name => $"玩家[color=#0033CC]{playerid}[/color]";

    public void user_login() => Report(nameof(user_login), loginurl, reply =>
        {
            Log.Info(reply);
            oldplayer = true;
        },
        ("equipment", equipment), ("channel", channel), ("AccountID", accountid), ("game_id", gameid), ("version", version));

    public void pay_success() => Report(nameof(pay_success), payurl, answered: null,
        ("equipment", equipment), ("channel", channel), ("game_id", gameid), ("version", version),
        ("PropID", AnyOf(proplist)), ("money", AnyOf(paylist)));

    static int AnyOf(int[] values) => values[Random.Shared.Next(values.Length)];

    void Report(string kind, string path, Action<string>? answered, params (string Key, object Value)[] fields)
    {
        if (tester.Service is not { } service) return;
        fields = [.. fields, ("time", TimeUtil.UnixNow)];
        string token = GameHttp.GetMD5HashFromFile(string.Concat(fields.Select(field => field.Value)) + service.StatisticsKey);
        string body = StatisticsManager.DicToStr([.. fields, ("token", token)]);
        tester.Log($"{Name}发起{kind}:[color=#F75659]{GameManager.WithoutMarkup(service.Statistics + path + body)}[/color]", se: true);
        tester.Post(path, body, reply =>
        {
            if (!ServerJson.TryRead(reply, kind, json => $"status:{json?["status"]} data:{json?["data"]}", out string result)) return;
            tester.Log($"{Name}{kind}结果{GameManager.WithoutMarkup(result)}", se: false);
            answered?.Invoke(reply);
        });
    }
}
