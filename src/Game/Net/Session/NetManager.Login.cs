namespace Lampshore.Game;

// A login has two steps: the login endpoint checks the account and names the game endpoint, where a character then enters.
public static partial class NetManager
{
    const int GameId = 3, LoginVersion = 1;

    /// <summary>From the server's configuration, which the title screen fetches. The address is empty until then.</summary>
    public static string loginIP = "";
    public static ushort loginPort;
    public static bool statisticOpen;

    /// <summary>Below 0 no new visitors are let in; 1 forbids visitors to pay, 2 limits them, 3 takes them for adults.</summary>
    public static int visitoryType;

    /// <summary>None of the kinds before a login.</summary>
    public static LoginType logintype;

    public static CharacterData? character;
    public static GameRuleData? gameruledata;
    public static AccountData? accountdata;
    public static UserData? userdata;

    /// <summary>Requests that are held across a reconnect.</summary>
    static readonly List<Message> tempQue = [];

    /// <summary>For what only runs once a character has been chosen.</summary>
    public static CharacterData ChosenCharacter => character ?? throw new InvalidOperationException("No character has been chosen");

    static EndpointData? currentEndPointData;
    static LoginRequest? currentRequest;

    /// <summary>An endpoint is being connected, or the login endpoint owes its reply.</summary>
    static bool isConnecting;

    public static long GetCharacterId() => character?.Id ?? 0;

    public static bool OpenVistorLogin() => visitoryType >= 0 || Save.account.uid != Game.Account.NoUid;

    /// <summary>A new session for that account, at the configured endpoint. It goes on in <see cref="ClientCommand.LoginAct"/>.</summary>
    public static void Login(string accountname, LoginType logintype, long birthTime)
    {
        if (!IsDisconnected(act: false)) Log.Info("有上次的连接未清理 立即清理");
        bool holdsAnotherSave = isRestored;
        ForgetLogin();
        if (holdsAnotherSave) App.QuitAccountHandle(); // a new character would start with it

        var proof = new ClientCredentials(accountname, ServerFile.Used.AccessKey).Create();
        var request = new LoginRequest
        {
            Name = proof.Account, Timestamp = proof.Timestamp, Token = proof.Token,
            GameId = GameId, IsVisitor = logintype == LoginType.Vistor, Version = LoginVersion,
        };
        int age = TimeStampConvertToAge(birthTime);
        Log.Info($"登录年龄:{age}");
        if (IsReported(age)) request.BirthTimestamp = birthTime;
        Login(new EndpointData { Address = loginIP, Port = loginPort }, request, new ClientCommand(), logintype);
    }

    public static void Login(EndpointData endpoint, LoginRequest request, Command command, LoginType logintype)
    {
        ArgumentNullException.ThrowIfNull(endpoint);
        ArgumentNullException.ThrowIfNull(request);
        ArgumentNullException.ThrowIfNull(command);
        currentEndPointData = endpoint;
        currentRequest = request;
        NetManager.command = command;
        NetManager.logintype = logintype;
        Connect(endpoint, () => AskLoginEndpoint(request), failure: "连接失败");
    }

    public static void Bind(Command command)
    {
        ArgumentNullException.ThrowIfNull(command);
        command.Bind(Server);
        NetManager.command = command;
    }

    public static void NewCharacterCheck() => Server.NewCharacter(new() { Name = "未命名" });

    /// <summary>Chooses the character. It goes on in <see cref="ClientCommand.EnterGameAct"/>.</summary>
    public static void EnterGame(CharacterData chosen)
    {
        Log.Info($"向服务器申请进入游戏{chosen.Id}");
        character = chosen;
        Server.EnterGame(new() { Id = chosen.Id });
    }

    public static void ConnectFailed() => FailLogin("网络连接失败");

    static void Connect(EndpointData endpoint, Action connected, string failure)
    {
        connection?.Dispose();
        var link = connection = new Connection(endpoint);
        SetConnecting(true);
        try
        {
            link.Connect(() => actionQue.Enqueue(Completed));
        }
        catch (Exception fault) when (fault is FormatException or System.Net.Sockets.SocketException)
        {
            ConnectFailed();
            Log.Error(failure + fault.Message);
        }

        void Completed()
        {
            if (link.IsConnected()) connected();
            else if (!link.isDisposed) ConnectFailed();
        }
    }

    static void AskLoginEndpoint(LoginRequest request)
    {
        Log.Info("登录初始节点");
        Link.RequestOnce(request, bytesQue.Enqueue, fail_act: () => bytesQue.Enqueue(null));
        Link.Start();
    }

    /// <param name="bytes">None when the login endpoint has not answered.</param>
    static void LoginOver(byte[]? bytes)
    {
        switch (ReadLoginReply(bytes))
        {
            case { ErrCode: LoginStatusCode.OK, Endpoint: { } endpoint, GameLoginRequest: { Authorization.Account.Length: > 0 } ticket }:
                Account = ticket.Authorization.Account;
                Connect(endpoint, () => OpenSession(ticket), failure: "正式登录失败");
                break;
            case { } refusal:
                Log.Error($"获取登录节点失败{refusal.ErrCode}");
                FailLogin(ReasonOf(refusal));
                break;
            default:
                Log.Error("首次发送登录消息的时候失败");
                ConnectFailed();
                break;
        }
    }

    static LoginResponse? ReadLoginReply(byte[]? bytes)
    {
        try
        {
            return ProtoSerializer.Deserialize<LoginResponse>(bytes);
        }
        catch (Exception fault) when (ProtoSerializer.IsFault(fault))
        {
            return null;
        }
    }

    static string ReasonOf(LoginResponse refusal) => refusal.ErrCode switch
    {
        LoginStatusCode.NotOpen => "服务器维护中",
        LoginStatusCode.Forbidden => "该帐号已被封禁",
        LoginStatusCode.NoAccess => "该账号没有被授权",
        _ => ServerText.Shown(refusal.ErrMsg, fallback: "网络连接失败"),
    };

    static void OpenSession(GameLoginRequest ticket)
    {
        Log.Info("登录正式节点");
        SetConnecting(false);
        Link.MessageReceived = Connection_MessageReceived;
        Link.Disconnected = Connection_Disconnected;
        Link.Start();
        Session = GameServerServiceProxy.Over(Link);
        Bind(command);
        Session.Login(ticket);
    }

    static void FailLogin(string reason)
    {
        SetConnecting(false);
        connection?.Dispose();
        if (IsLogin()) TimeOut();
        else GameManager.Ask(new(reason));
    }

    static void SetConnecting(bool connecting)
    {
        isConnecting = connecting;
        HttpLoadingPanel.GetInstance().Show(connecting);
    }
}
