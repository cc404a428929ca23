using System.Text.Json;
using System.Text.Json.Serialization;

namespace Lampshore.Game;

/// <summary>Where the servers are, and the keys that they share with the game (docs/online.md). Without one the game is offline.</summary>
public sealed class ServerFile
{
    static readonly JsonSerializerOptions options = new(JsonSerializerDefaults.Web)
    {
        WriteIndented = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
    };

    static ServerFile() => Runtime.Stopped += () => Current = null;

    public static ServerFile? Current { get; private set; }

    /// <summary>The same, for what only runs online.</summary>
    internal static ServerFile Used => Current ?? throw new InvalidOperationException("The game was started without a server");

    /// <summary>Base addresses; each ends with a slash, and paths are appended as they are.</summary>
    public string Gateway { get; init; } = "";
    public string Activity { get; init; } = "";
    public string Statistics { get; init; } = "";

    /// <summary>The whole address of the developers' time service.</summary>
    public string Time { get; init; } = "";

    public string AccessKey { get; init; } = "";
    public string SignKey { get; init; } = "";
    public string StatisticsKey { get; init; } = "";

    public string Channel { get; init; } = "";

    /// <summary>Whom the platform's phone and WeChat logins name. With nobody they fail.</summary>
    public string? User { get; init; }
    public int Age { get; init; }

    /// <summary>Points the game at the servers that the file names. It must come before the start-up.</summary>
    /// <exception cref="StartupException"/>
    public static void Use(string path)
    {
        var file = Read(path);
        if (file.FaultyKey() is { } key) throw Refusal(path, $"缺少 {key} 或其内容有误", cause: null);

        Current = file;
        Tavik.Instance.InternalNetwork = false;
        Tavik.Instance.TavikChannelName = file.Channel;
        if (!string.IsNullOrEmpty(file.User)) Tavik.Instance.Account = new("Success", file.User, file.Age);
    }

    public void Write(string path) => Files.WriteWhole(path, JsonSerializer.SerializeToUtf8Bytes(this, options));

    static ServerFile Read(string path)
    {
        try
        {
            return JsonSerializer.Deserialize<ServerFile>(File.ReadAllText(path), options) ?? new();
        }
        catch (Exception fault) when (fault is JsonException or ArgumentException || Files.IsFault(fault))
        {
            throw Refusal(path, fault is JsonException ? "格式有误" : "无法读取", fault);
        }
    }

    static StartupException Refusal(string path, string reason, Exception? cause) => new($"服务器配置文件 {path} {reason}。", cause);

    static bool IsAddress(string text) => Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme is "http" or "https";

    static bool IsBase(string text) => IsAddress(text) && text.EndsWith('/');

    string? FaultyKey() =>
        !IsBase(Gateway) ? "gateway"
        : !IsBase(Activity) ? "activity"
        : !IsAddress(Time) ? "time"
        : !IsBase(Statistics) ? "statistics"
        : string.IsNullOrEmpty(AccessKey) ? "accessKey"
        : string.IsNullOrEmpty(SignKey) ? "signKey"
        : string.IsNullOrEmpty(StatisticsKey) ? "statisticsKey"
        : string.IsNullOrEmpty(Channel) ? "channel"
        : null;
}
