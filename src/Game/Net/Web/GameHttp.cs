using System.Collections.Concurrent;
using System.Text;

namespace Lampshore.Game;

/// <summary>
/// The client of the web services. Requests run on workers; each ends in exactly one call of its callback on the main thread, with the
/// reply or with <see cref="Error"/>. Nothing is cached, and only <see cref="PostUntilAnswered"/> repeats.
/// </summary>
public sealed partial class GameHttp
{
    /// <summary>What a callback gets in place of a reply, whatever went wrong.</summary>
    public const string Error = "Error";

    const int LongestReply = 4 << 20, MostRepeats = 60;
    const float RepeatSeconds = 10;

    static GameHttp? instance;

    readonly ConcurrentQueue<HttpGetStringQueueInfo> httpgetstringqueue = new();

    readonly HttpClient client;
    readonly MonoComponent mono;
    volatile bool isClosed;

    /// <summary>Requests whose callbacks have not run.</summary>
    int outstanding;

    readonly record struct HttpGetStringQueueInfo(Action<string> action, string html);

    static GameHttp() => Runtime.Stopped += () => instance = null;

    GameHttp(SceneObject? owner, bool followsRedirects)
    {
        client = new(new SocketsHttpHandler { UseProxy = false, UseCookies = false, AllowAutoRedirect = followsRedirects })
        {
            MaxResponseContentBufferSize = LongestReply,
        };
        mono = new SceneObject(nameof(GameHttp), owner).Add<MonoComponent>();
        mono.OnUpdate = Deliver; // by frames and not by fixed steps, which stand still in a pause
        mono.OnDestroyAct = () =>
        {
            isClosed = true;
            client.Dispose();
        };
    }

    public static GameHttp GetInstance() => instance ??= new(owner: null, followsRedirects: true);

    /// <summary>A client of its own, which no reply can send to another address. Its requests end, unanswered, with that object.</summary>
    public static GameHttp Confined(SceneObject owner) => new(owner, followsRedirects: false);

    /// <summary>Online, at the start. Offline there is never a client.</summary>
    public static void Init() => SaveData.Hooks.DayReset += () =>
    {
        if (NetManager.IsEnterMain()) GetInstance().GetActivity(showLoading: false, overAct: null); // entering the game asks for itself
    };

    /// <summary>The digest of which all tokens are made: 32 lower-case hexadecimal digits.</summary>
    public static string GetMD5HashFromFile(string text) => ClientCredentials.Md5(text);

    public void Get(string url, Action<string> callback)
    {
        Log.Info("发起get请求:" + WithoutQuery(url));
        Send(HttpMethod.Get, url, body: null, callback);
    }

    /// <param name="form">Sent as it is.</param>
    public void Post(string url, string form, Action<string> callback)
    {
        Log.Info("发起post请求:" + WithoutQuery(url));
        var body = new ByteArrayContent(Encoding.UTF8.GetBytes(form));
        body.Headers.ContentType = new("application/x-www-form-urlencoded");
        Send(HttpMethod.Post, url, body, callback);
    }

    /// <summary>Sends the very same form again for ten minutes, so the service can tell a repeat from a new one.</summary>
    public void PostUntilAnswered(string url, string form, int repeats = MostRepeats) => Post(url, form, reply =>
    {
        if (reply == Error && repeats > 0) mono.After(Wait.RealSeconds(RepeatSeconds), () => PostUntilAnswered(url, form, repeats - 1));
    });

    /// <summary>Queries hold tokens, codes and account names, which are not for the log.</summary>
    static string WithoutQuery(string url) => url.Split('?')[0];

    void Send(HttpMethod method, string url, HttpContent? body, Action<string> callback)
    {
        Interlocked.Increment(ref outstanding);
        Task.Run(async () => httpgetstringqueue.Enqueue(new(callback, await Fetch(method, url, body))));
    }

    async Task<string> Fetch(HttpMethod method, string url, HttpContent? body)
    {
        try
        {
            using var patience = new CancellationTokenSource(NetPace.TimeOut);
            using var request = new HttpRequestMessage(method, url) { Content = body };
            using var response = await client.SendAsync(request, patience.Token);
            response.EnsureSuccessStatusCode();
            return Encoding.UTF8.GetString(await response.Content.ReadAsByteArrayAsync()).TrimStart('\uFEFF');
        }
        catch (Exception fault)
        {
            if (!isClosed) Log.Warning($"GetResponseCallback {WithoutQuery(url)}: {fault.Message}");
            return Error;
        }
    }

    /// <summary>The overlay goes first, so that the callback may show it again.</summary>
    void Deliver()
    {
        if (outstanding > 0) NetPace.Await(() => !httpgetstringqueue.IsEmpty);
        if (!httpgetstringqueue.TryDequeue(out var finished)) return;
        Interlocked.Decrement(ref outstanding);
        if (httpgetstringqueue.IsEmpty && HttpLoadingPanel.Current is { } overlay && overlay.IsShow()) overlay.Close();
        Guard.Run(finished.action, finished.html);
    }
}
