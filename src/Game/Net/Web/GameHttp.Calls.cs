using System.Text.Json.Nodes;
using static System.Uri;

namespace Lampshore.Game;

// The calls of the gateway, the activity service and the time service.
public sealed partial class GameHttp
{
    /// <summary>On the web the game has this number; at the login endpoint it has another.</summary>
    public const int GameId = 1;

    /// <summary>The gateway's address, which ends with a slash.</summary>
    public static string baseurl => ServerFile.Used.Gateway;

    static string activityurl => ServerFile.Used.Activity;
    static string key => ServerFile.Used.SignKey;
    static string Channel => EscapeDataString(Tavik.Instance.TavikChannelName);

    /// <param name="callback">Gets whatever came, also <see cref="Error"/>.</param>
    public void GetServerConfig(Action<string> callback) => Get($"{baseurl}api/getgameinfo?version=1.3.0&platform={Channel}", callback);

    /// <param name="callback">Runs only for a list that could be read.</param>
    public void GetAnnouce(Action<List<Annouce>> callback) =>
        GetAnnouncements($"channel={Channel}&ver={EscapeDataString(GameConfig.GetInstance().releaseVer)}", callback);

    /// <param name="callback">Gets Unix seconds as text. It does not run when the request fails; <paramref name="failed"/> does.</param>
    public void GetTime(Action<string> callback, Action? failed = null) => GetOrFail(baseurl + "api/gettimestamp", callback, failed);

    /// <summary>As <see cref="GetTime"/>, from the developers' clock.</summary>
    public void GetTimeTest(Action<string> callback, Action? failed = null) => GetOrFail(ServerFile.Used.Time, callback, failed);

    /// <summary>Fetches the running activities and applies them.</summary>
    /// <param name="overAct">Runs only when a list has been applied.</param>
    public void GetActivity(bool showLoading, Action? overAct)
    {
        if (showLoading) HttpLoadingPanel.GetInstance().Show(true);
        string version = GameConfig.GetInstance().activityVer;
        string token = GetMD5HashFromFile($"{GameId}{version}{key}");
        var asker = Save;
        GetOrFail($"{activityurl}Api/getActivity?GameID={GameId}&Ver={EscapeDataString(version)}&channel={Channel}&token={token}", reply =>
        {
            if (Save != asker) return; // the player has left that account meanwhile
            if (ActivityReply.Apply(reply)) overAct?.Invoke();
        });
    }

    void GetOrFail(string url, Action<string> callback, Action? failed = null) => Get(url, reply =>
    {
        if (reply == Error) failed?.Invoke();
        else callback(reply);
    });

    void GetAnnouncements(string query, Action<List<Annouce>> callback) => GetOrFail($"{baseurl}api/getannounce?{query}", reply =>
    {
        if (ServerJson.TryRead(reply, "The announcements", Read, out var list) && list != null) callback(list);

        static List<Annouce>? Read(JsonNode? document) =>
            document.IsSuccess() ? [.. document.Elements("data").Select(one => new Annouce(one.Text("title"), one.Text("content")))] : null;
    });
}
