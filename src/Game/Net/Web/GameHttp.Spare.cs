using System.Text.Json.Nodes;
using static System.Uri;

namespace Lampshore.Game;

/// <summary>What the gateway says of an account.</summary>
/// <param name="staut">1 for a success; -2 when the account to be made exists already.</param>
public sealed record GatewayAccount(int staut = -1, string AccountID = "-1");

// The gateway's own accounts. The game uses the game server's instead, so no screen calls these.
public sealed partial class GameHttp
{
    const int Succeeded = 1;

    /// <param name="callback">Gets none when the request fails, and does not run for a reply that cannot be read.</param>
    public void getsave(string accountName, Action<GatewayAccount?> callback, bool showLoading)
    {
        string where = new JsonObject { ["AccountName"] = accountName }.ToJsonString();
        if (showLoading) HttpLoadingPanel.GetInstance().Show(true);
        GetAccount($"api/getdata?TableName=account&Where={EscapeDataString(where)}", "account" + where, Read, callback);

        static GatewayAccount Read(JsonNode? reply) =>
            reply.Number("status") != Succeeded ? new()
            : reply.Elements("data") is [var first, ..] ? new(Succeeded, first.Text("AccountID"))
            : new(Succeeded);
    }

    /// <inheritdoc cref="getsave"/>
    public void CreateNewCharacter(string accountName, Action<GatewayAccount?> callback)
    {
        HttpLoadingPanel.GetInstance().Show(true);
        GetAccount($"account/createrole?AccountName={EscapeDataString(accountName)}", accountName, Read, callback);

        static GatewayAccount Read(JsonNode? reply) =>
            reply.Number("status") == Succeeded ? new(Succeeded, reply.Member("data").Text("accountID")) : new(reply.Number("status"));
    }

    void GetAccount(string path, string signed, Func<JsonNode?, GatewayAccount> read, Action<GatewayAccount?> callback)
    {
        long time = TimeUtil.UnixNow;
        string url = $"{baseurl}{path}&time={time}&token={GetMD5HashFromFile($"{signed}{time}{key}")}";
        GetOrFail(url, Answer, failed: () => callback(null));

        void Answer(string reply)
        {
            if (ServerJson.TryRead(reply, "The gateway's account", read, out var account)) callback(account);
        }
    }

    /// <summary>The announcements of no particular channel.</summary>
    public void GetNotice(Action<List<Annouce>> callback) => GetAnnouncements("", callback);
}
