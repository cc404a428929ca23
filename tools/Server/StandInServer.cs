using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;

namespace Lampshore.Server;

/// <summary>
/// Stands in for all of the game's servers, on the loopback address and on ports that happen to be free (docs/online.md). Each
/// client has a thread; all of them work under <see cref="Gate"/>, and a change is stored before it is confirmed.
/// </summary>
public sealed partial class StandInServer : IDisposable
{
    const int MostClients = 16;

    readonly string? stateFile;
    readonly TcpListener loginEndpoint = new(IPAddress.Loopback, 0), gameEndpoint = new(IPAddress.Loopback, 0);
    readonly List<Peer> peers = [];

    /// <summary>The token with which each account may log in at the game endpoint.</summary>
    readonly Dictionary<string, string> tickets = [];

    /// <param name="stateFile">None forgets everything at the end.</param>
    public StandInServer(string? stateFile = null)
    {
        this.stateFile = stateFile;
        State = ServerState.Read(stateFile);
        Store();
        Listen(loginEndpoint, peer => body => peer.Send(AnswerLogin(ProtoSerializer.Deserialize<LoginRequest>(body))));
        Listen(gameEndpoint, peer => new GameSession(this, peer).Receive);
        StartWeb();
    }

    public Lock Gate { get; } = new();

    public ServerState State { get; }

    /// <summary>In Unix seconds.</summary>
    public Func<long> Clock { get; set; } = () => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>How it misbehaves; for tests.</summary>
    public Mischief Mischief { get; } = new();

    /// <summary>The clients that have logged in.</summary>
    public List<GameSession> Sessions { get; } = [];

    public EndpointData LoginEndpoint => AddressOf(loginEndpoint);

    public DateTime Now => NetManager.ConvertLongToDateTime(Clock());

    /// <summary>What the game needs to be told to play here.</summary>
    public ServerFile Describe(string channel = "online", string? user = "tester", int age = 25) => new()
    {
        Gateway = WebAddress + "gateway/", Activity = WebAddress + "activity/", Time = WebAddress + "time.php",
        Statistics = WebAddress + "api/", AccessKey = State.AccessKey, SignKey = State.SignKey, StatisticsKey = State.StatisticsKey,
        Channel = channel, User = user, Age = age,
    };

    public void Store()
    {
        if (stateFile != null) State.Write(stateFile);
    }

    public void Dispose()
    {
        loginEndpoint.Dispose();
        gameEndpoint.Dispose();
        web.Close();
        lock (Gate) peers.ForEach(peer => peer.Close());
    }

    internal bool Admits(AuthorizationData? proof) =>
        proof is { Account: { } account, Token: { } token } && tickets.GetValueOrDefault(account) == token;

    static EndpointData AddressOf(TcpListener listener) =>
        new() { Address = $"{IPAddress.Loopback}", Port = (ushort)((IPEndPoint)listener.LocalEndpoint).Port };

    static void InBackground(Action work) => new Thread(() =>
    {
        try
        {
            work();
        }
        catch (Exception fault) when (fault is SocketException or IOException or HttpListenerException or InvalidOperationException)
        {
            // The listener has been closed.
        }
    })
    { IsBackground = true }.Start();

    void Listen(TcpListener listener, Func<Peer, Action<byte[]>> receiverFor)
    {
        listener.Start();
        InBackground(() =>
        {
            while (true)
            {
                var peer = new Peer(listener.AcceptSocket(), Mischief);
                InBackground(() => Serve(peer, receiverFor(peer)));
            }
        });
    }

    void Serve(Peer peer, Action<byte[]> receive)
    {
        lock (Gate)
        {
            peers.Add(peer);
            if (peers.Count > MostClients) peer.Close();
        }
        peer.ReceiveAll(body =>
        {
            lock (Gate) receive(body);
        });
        lock (Gate)
        {
            peers.Remove(peer);
            Sessions.RemoveAll(session => session.Peer == peer);
        }
    }

    LoginResponse AnswerLogin(LoginRequest request)
    {
        if (Mischief.LoginReply is { } reply) return reply;
        if (string.IsNullOrEmpty(request.Name)) return new() { ErrCode = LoginStatusCode.InvalidParam, ErrMsg = "缺少帐号" };
        if (request.Token != new ClientCredentials(request.Name, State.AccessKey).Create(request.Timestamp).Token)
            return new() { ErrCode = LoginStatusCode.Unauthorization, ErrMsg = "登录验证失败" };

        string token = tickets[request.Name] = RandomNumberGenerator.GetHexString(32, lowercase: true);
        return new()
        {
            ErrCode = LoginStatusCode.OK,
            Endpoint = AddressOf(gameEndpoint),
            GameLoginRequest = new() { Authorization = new() { Account = request.Name, Timestamp = Clock(), Token = token } },
        };
    }
}
