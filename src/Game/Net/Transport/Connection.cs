using System.Net;
using System.Net.Sockets;

namespace Lampshore.Game;

/// <summary>
/// The link to one endpoint, used once. The main thread drives it and never waits for it: connecting, sending and receiving go on
/// in the background, where <c>connectover</c>, the handlers of a one-shot request and <see cref="MessageReceived"/> run, too.
/// </summary>
public sealed class Connection(EndpointData endpoint) : IGameServiceMethodCaller, IDisposable
{
    const int BufferLength = 2048;

    sealed record OneShot(Action<byte[]> Answered, Action Failed);

    public Action<Message>? MessageReceived;

    /// <summary>A message could not be sent, because the link is gone.</summary>
    public Action<object>? Disconnected;

    readonly DataToken dataToken = new();
    Socket socket;
    OneShot? receiveAct;
    Task sending = Task.CompletedTask;
    volatile bool isOpen, isClosed;

    public bool isDisposed { get; private set; }

    public bool IsConnected() => isOpen && !isClosed;

    /// <param name="connectover">Runs once, when the attempt has ended either way.</param>
    /// <exception cref="FormatException">The address is no numeric one.</exception>
    public void Connect(Action connectover)
    {
        var address = new IPEndPoint(IPAddress.Parse(endpoint.Address ?? ""), endpoint.Port);
        socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        Task.Run(async () =>
        {
            await Attempt("socket连接失败", async () =>
            {
                using var watchdog = new CancellationTokenSource(NetPace.TimeOut);
                await socket.ConnectAsync(address, watchdog.Token);
                isOpen = true;
            });
            connectover();
        });
    }

    /// <summary>Begins to receive. A peer that closes, or sends what is no message, ends the link without an event.</summary>
    public void Start() => Task.Run(async () =>
    {
        await Attempt("异常信息：", Receive);
        DisConnect();
        FailOneShot();
    });

    /// <summary>Sends a bare message and awaits one bare reply. One of the actions runs, unless the link is disposed first.</summary>
    public void RequestOnce(ISerializable request, Action<byte[]> action, Action fail_act)
    {
        receiveAct = new(action, fail_act);
        SendBytes(ProtoSerializer.Serialize(request));
        Task.Delay(NetPace.TimeOut).ContinueWith(_ => FailOneShot(), TaskScheduler.Default);
    }

    /// <summary>Sends a bare message and waits for the reply, on a link that is not started. For tools: the game never waits.</summary>
    /// <exception cref="IOException">No reply has come.</exception>
    public T Request<T>(ISerializable request) where T : ISerializable, new()
    {
        SendBytes(ProtoSerializer.Serialize(request));
        return ProtoSerializer.Deserialize<T>(ReceiveBytes());
    }

    public void SendMessage(Message message)
    {
        if (!IsConnected())
        {
            Log.Error($"消息发送异常\n{message.Method},{message.Argument?.Length ?? 0}");
            Disconnected?.Invoke(this);
            return;
        }
        SendBytes(ProtoSerializer.Serialize(message));
    }

    /// <summary>The calls of a proxy wait their turn in the manager's queue.</summary>
    public void Invoke(object obj, int method, byte[]? bytes) => NetManager.EnQueRequest(new() { Method = method, Argument = bytes });

    public void DisConnect()
    {
        isClosed = true;
        socket?.Dispose();
    }

    public void Dispose()
    {
        isDisposed = true;
        MessageReceived = null;
        Disconnected = null;
        receiveAct = null;
        DisConnect();
    }

    void SendBytes(byte[] body)
    {
        var before = sending;
        sending = Task.Run(async () =>
        {
            await before;
            await Attempt("消息发送异常", async () =>
            {
                using var limit = new CancellationTokenSource(NetPace.TimeOut);
                await socket.SendAsync(DataToken.Frame(body), limit.Token);
            });
        });
    }

    async Task Receive()
    {
        byte[] buffer = new byte[BufferLength];
        while (await socket.ReceiveAsync(buffer.AsMemory()) is > 0 and var count) dataToken.Feed(buffer.AsSpan(0, count), Deliver);
    }

    /// <summary>A byte at a time, so that nothing of the next frame is taken.</summary>
    byte[] ReceiveBytes()
    {
        using var stream = new NetworkStream(socket) { ReadTimeout = (int)NetPace.TimeOut.TotalMilliseconds };
        byte[]? body = null;
        Span<byte> next = stackalloc byte[1];
        while (body == null)
        {
            stream.ReadExactly(next);
            dataToken.Feed(next, whole => body = whole);
        }
        return body;
    }

    void Deliver(byte[] body)
    {
        if (Interlocked.Exchange(ref receiveAct, null) is { } request) request.Answered(body);
        else if (!isClosed) MessageReceived?.Invoke(ProtoSerializer.Deserialize<Message>(body));
    }

    void FailOneShot() => Interlocked.Exchange(ref receiveAct, null)?.Failed();

    /// <summary>Whatever goes wrong in the background ends the link; the manager finds that out with its next request.</summary>
    async Task Attempt(string failure, Func<Task> work)
    {
        try
        {
            await work();
        }
        catch (Exception fault)
        {
            if (!isClosed) Log.Warning(failure + fault.Message);
            DisConnect();
        }
    }
}
