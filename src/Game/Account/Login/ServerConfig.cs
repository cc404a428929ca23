using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>The gateway's answer to the first question of a login.</summary>
/// <param name="Newest">The newest release.</param>
/// <param name="Oldest">The oldest release that may still log in.</param>
/// <param name="Time">The server's clock, in Unix seconds.</param>
sealed record ServerConfig(int VisitorMode, Release Newest, Release Oldest, bool Statistics = false, long Time = 0,
    bool ShowsPolicy = false, string LoginHost = "", ushort LoginPort = 0)
{
    /// <summary>None for a failure. A release that is too old gets the versions only, since the rest may have changed its form.</summary>
    public static ServerConfig? Read(string reply) =>
        reply != GameHttp.Error && ServerJson.TryRead(reply, "The server's configuration", Read, out var config)
            ? config
            : null;

    static ServerConfig? Read(JsonNode? reply)
    {
        if (!reply.IsSuccess()) return null;
        var data = reply.Member("data");
        var versions = new ServerConfig(data.Number("vistortype"), data.Value<Release>("version"), data.Value<Release>("forceupdate"));
        if (Release.Current < versions.Oldest) return versions;
        if (data.Elements("serverlist") is not [var server, ..] || server.Text("loginip") == "") return null;
        return versions with
        {
            Statistics = data.Number("statistic") == 1,
            Time = data.Value<long>("time"),
            ShowsPolicy = data.Number("showprivate") == 1,
            LoginHost = server.Text("loginip"),
            LoginPort = server.Value<ushort>("gameport"),
        };
    }
}
