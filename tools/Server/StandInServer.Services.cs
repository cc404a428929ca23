using System.Collections.Specialized;
using System.Text.Json;

namespace Lampshore.Server;

// What the gateway, the activity service and the statistics service answer.
public sealed partial class StandInServer
{
    const int BadToken = 101, MostReports = 200;

    /// <summary>The latest statistics reports whose tokens were right, by the last part of their path. They are not stored.</summary>
    public List<(string Kind, NameValueCollection Form)> Reports { get; } = [];

    /// <summary>The body of the reply; none for a path that is not served.</summary>
    /// <param name="values">Those of the query, and of a posted form.</param>
    string? AnswerWeb(string path, NameValueCollection values) => path switch
    {
        "/gateway/api/getgameinfo" => GameInfo(),
        "/gateway/api/getannounce" => Success(State.Announcements),
        "/gateway/api/gettimestamp" or "/time.php" => $"{Clock()}",
        "/activity/Api/getActivity" => IsSigned(values, State.SignKey, "GameID", "Ver") ? Success(WeeklyActivities.Of(Now)) : Refusal(),
        "/api/api/user_login" => TakeReport("user_login", values, "equipment", "channel", "AccountID", "game_id", "version", "time"),
        "/api/orderapi/buyitem" => TakeReport("buyitem", values, "act", "group", "cid", "game_id", "time"),
        "/api/orderapi/pay_success" when values["equipment"] != null => // the load tester's, which pays for nobody
            TakeReport("pay_success", values, "equipment", "channel", "game_id", "version", "PropID", "money", "time"),
        "/api/orderapi/pay_success" => TakePayment(values),
        "/api/configapi/channel_list" => Success(new[] { new { channel_name = "online" } }),
        "/api/configapi/version_list" => Success(new object?[] { new { game_cfg = "1.0" }, values["game_id"] }),
        "/api/runningapi/information_error" => Record("information_error", values),
        _ => null,
    };

    static string Success(object? data = null) => JsonSerializer.Serialize(new { status = true, data });

    static string Refusal() => JsonSerializer.Serialize(new { status = false, code = BadToken });

    static bool IsSigned(NameValueCollection values, string key, params string[] signed) =>
        values["token"] == GameHttp.GetMD5HashFromFile(string.Concat(signed.Select(name => values[name])) + key);

    string GameInfo() => Success(new
    {
        vistortype = State.VisitorType, version = $"{State.NewestRelease}", forceupdate = $"{State.OldestRelease}",
        statistic = 1, time = Clock(),
        showprivate = State.ShowsPrivacyPolicy ? 1 : 0,
        serverlist = new[] { new { loginip = LoginEndpoint.Address, gameport = LoginEndpoint.Port } },
    });

    string TakeReport(string kind, NameValueCollection form, params string[] signed) =>
        IsSigned(form, State.StatisticsKey, signed) ? Record(kind, form) : Refusal();

    /// <summary>No platform tells the stand-in of a simulated payment, so it believes the game's report. A real server must not.</summary>
    string TakePayment(NameValueCollection form)
    {
        if (!IsSigned(form, State.StatisticsKey, "AccountID", "channel", "game_id", "version", "PropID", "money", "time")) return Refusal();
        if (!long.TryParse(form["AccountID"], out long character) || !int.TryParse(form["PropID"], out int product)) return Refusal();
        return Pay(character, product, receipt: form["token"]) ? Record("pay_success", form) : Refusal();
    }

    string Record(string kind, NameValueCollection form)
    {
        Reports.Add((kind, form));
        if (Reports.Count > MostReports) Reports.RemoveAt(0);
        return Success();
    }
}
