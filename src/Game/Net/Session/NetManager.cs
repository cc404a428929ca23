using System.Collections.Concurrent;

namespace Lampshore.Game;

public enum LoginStatus { NOTLOGIN, BEFOREMAIN, LOGGED }

public enum LoginType { Vistor = 1, Phone, WX }

/// <summary>
/// The session with the game server (docs/online.md); offline it is never started. This file is its pump: requests leave one at a
/// time, and the game stands still until the reply. Network threads only fill the three concurrent queues.
/// </summary>
public static partial class NetManager
{
    /// <summary>A server that floods the game gets no more of a frame than this.</summary>
    const int MostCallsAFrame = 200;

    /// <summary>The server's marquee lines.</summary>
    public static readonly Queue<string> RollMessageQue = new();

    static readonly ConcurrentQueue<byte[]?> bytesQue = new();
    static readonly WaitingCalls responseQue = new();
    static readonly ConcurrentQueue<Action> actionQue = new();
    static readonly List<Message> requestQue = [];

    /// <summary>The outstanding request.</summary>
    static Message? currentMessage;

    /// <summary>
    /// The reply that a request which was sent twice may get a second time. Requests have no ids, so that one would pass for the answer
    /// to the next of the same kind.
    /// </summary>
    static string? repeatedReply;

    static Connection? connection;
    static Command command = new ClientCommand();
    static MonoComponent mono;

    /// <summary>Waits for the server to have confirmed all that is pending.</summary>
    static Action? whenAllIsSent;

    static NetManager() => Runtime.Stopped += () =>
    {
        ForgetSession();
        command = new ClientCommand();
        currentEndPointData = null;
        currentRequest = null;
        gameruledata = null;
        accountdata = null;
        userdata = null;
        lastrequesttime = lastRequestFrame = 0;
        statisticOpen = false;
        loginTimeStamp = visitoryType = 0;
    };

    /// <summary>The name of the account that the login endpoint has accepted; empty before that.</summary>
    public static string Account { get; set; } = "";

    public static LoginStatus loginStatus { get; private set; }

    /// <summary>The game server. A call is queued here, and answered in <see cref="ClientCommand"/>.</summary>
    public static IGameServerService? Session { get; set; }

    /// <summary>The server and the link to it, for what only runs in a session.</summary>
    static IGameServerService Server => Session ?? throw NoSession();

    static Connection Link => connection ?? throw NoSession();

    static bool HasArrivals => !bytesQue.IsEmpty || !responseQue.IsEmpty || !actionQue.IsEmpty;

    public static void Init()
    {
        mono = new SceneObject("net").Add<MonoComponent>();
        mono.OnUpdate = Pump;
        mono.OnDestroyAct = SendWhatIsLeft;
        ListenToSave();
        ListenToGame();
    }

    static InvalidOperationException NoSession() => new("There is no session with a server");

    public static bool IsLogin() => Account != "" && loginStatus != LoginStatus.NOTLOGIN;

    public static bool IsEnterMain() => Account != "" && loginStatus == LoginStatus.LOGGED;

    /// <summary>The server has let the character in.</summary>
    public static void Login() => loginStatus = LoginStatus.BEFOREMAIN;

    /// <summary>The save is restored, and play begins.</summary>
    public static void EnterMain()
    {
        loginStatus = LoginStatus.LOGGED;
        App.hasEntered = true;
    }

    public static bool HasMessageToRequest() => currentMessage != null || requestQue.Count > 0 || requestUpload.Count > 0;

    public static void EnQueRequest(Message message) => requestQue.Add(message);

    /// <summary>Ends the outstanding request if <paramref name="reply"/> is what answers it.</summary>
    public static void ClearCurrentMessage(string reply)
    {
        if (!Awaits(reply)) return;
        if (reply != repeatedReply) repeatedReply = null; // replies come in order: the other one is not on its way any more
        currentMessage = null;
        timeoutCount = 0;
        StopWaiting();
    }

    public static void ResendMessage()
    {
        if (currentMessage == null)
        {
            Log.Info("message delay");
            return;
        }
        Log.Info($"当前消息{currentMessage.Method}队列剩余消息数：{requestQue.Count}");
        repeatedReply = ReplyTo(currentMessage);
        Send(currentMessage);
    }

    internal static bool Awaits(string? reply) => currentMessage != null && ReplyTo(currentMessage) == reply;

    static string? ReplyTo(Message request) => Service<IGameServerService>.ReplyTo(request.Method);

    static string? NameOf(Message request) => Service<IGameServerService>.Find(request.Method)?.Name;

    /// <summary>On the receiving thread, where a fault ends the link.</summary>
    static void Connection_MessageReceived(Message call) => responseQue.Enqueue(call);

    static void Pump()
    {
        if (isConnecting || TcpLoadingPanel.Current?.IsShow() == true) NetPace.Await(() => HasArrivals);

        while (bytesQue.TryDequeue(out byte[]? reply)) LoginOver(reply);
        for (int left = MostCallsAFrame; left > 0 && responseQue.TryDequeue(out var call); left--) Guard.Run(command.Invoke, call);
        if (requestQue.Count == 0 && currentMessage == null) CheckUploadList(); // after the replies: the next table leaves in this frame
        if (currentMessage == null && !isGivenUp && TakeRequest() is { } request) Send(request);
        if (actionQue.TryDequeue(out var action)) action();
        if (!HasMessageToRequest()) Interlocked.Exchange(ref whenAllIsSent, null)?.Invoke();
        KeepQuestionInFront();
    }

    static Message? TakeRequest()
    {
        if (requestQue.Count == 0) return null;

        // The server must have a mail's rewards in the save before it strikes them off the mail.
        if (NameOf(requestQue[0]) is nameof(Session.ReceiveMail) or nameof(Session.ReceiveAllMail) && requestUpload.Count > 0)
        {
            Message[] waiting = [.. requestQue];
            requestQue.Clear();
            CheckUploadList();
            requestQue.AddRange(waiting);
        }
        var request = requestQue[0];
        requestQue.RemoveAt(0);
        return request;
    }

    /// <summary>A request that nothing answers, as a behaviour record, is not waited for.</summary>
    static void Send(Message request)
    {
        if (ReplyTo(request) != null)
        {
            currentMessage = request;
            TcpLoadingPanel.GetInstance().Show(true);
        }
        Link.SendMessage(request);
    }

    internal static void StopWaiting()
    {
        TcpLoadingPanel.Current?.Close();
        WithdrawRetry();
    }
}
