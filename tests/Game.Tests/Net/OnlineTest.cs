using System.Diagnostics;
using Lampshore.Server;
using Lampshore.Tests.Tutorial;

namespace Lampshore.Tests.Net;

/// <summary>The real game, pointed at a stand-in server of its own on the loopback address. Both go by the test's clock.</summary>
public abstract class OnlineTest : NewPlayer
{
    /// <summary>A busy machine must not pass for a silent server. Nothing waits so long unless the test fails.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60), longestFrame = TimeSpan.FromSeconds(.25);

    protected OnlineTest() : base(atTheTitle: false)
    {
        Server = new() { Clock = () => NetManager.ConvertDateTimeToLong(Clock) };
        RestartOnline();
    }

    protected StandInServer Server { get; }

    /// <summary>The server's end of the game's session.</summary>
    protected GameSession Session => Server.SessionOf(NetManager.GetCharacterId())!;

    public override void Dispose()
    {
        using (Server) base.Dispose();
    }

    /// <param name="otherDevice">The game starts with an empty data folder.</param>
    protected void RestartOnline(bool otherDevice = false, string channel = "online", string? user = "tester", int age = 25) =>
        Restart(() =>
        {
            if (otherDevice) Directory.Delete(Host.UserFolder, recursive: true);
            string file = Path.Join(Host.UserFolder, "server.json");
            Server.Describe(channel, user, age).Write(file);
            ServerFile.Use(file);
            if (otherDevice) Settings.DeleteAll();
            AllowForABusyMachine();
        });

    /// <summary>Until the next restart.</summary>
    protected static void AllowForABusyMachine()
    {
        NetPace.TimeOut = patience;
        NetPace.Frame = longestFrame;
    }

    /// <summary>Logs in without the title screen, and enters the game with the account's first character or a new one.</summary>
    protected void Enter(string account = "P_tester", LoginType type = LoginType.Phone)
    {
        BeginLogin(account, type);
        Await(NetManager.IsEnterMain);
        AwaitServer();
    }

    protected void BeginLogin(string account = "P_tester", LoginType type = LoginType.Phone, EndpointData? endpoint = null)
    {
        endpoint ??= Server.LoginEndpoint;
        NetManager.loginIP = endpoint.Address;
        NetManager.loginPort = endpoint.Port;
        NetManager.loginTimeStamp = Server.Clock();
        ClientCommand.LoginAct = response =>
        {
            if (response.Characters is [var first, ..]) NetManager.EnterGame(first);
            else NetManager.NewCharacterCheck();
        };
        ClientCommand.EnterGameAct = () => NetManager.LoadSave(then: () =>
        {
            Save.Login();
            NetManager.EnterMain();
        });
        NetManager.Login(account, type, NetManager.AgeToTimeStamp(25));
    }

    /// <summary>Until the server has confirmed all that the game has to send.</summary>
    protected void AwaitServer() => Await(() => !NetManager.HasMessageToRequest());

    /// <summary>Until all that the server has pushed is handled. The game's time stands still meanwhile, however long that takes.</summary>
    protected void AwaitPushes()
    {
        NetManager.GetRandPlayer(1);
        AwaitServer();
    }

    /// <summary>For what comes over a socket, which takes its time by the wall clock however many frames pass.</summary>
    protected void Await(Func<bool> condition)
    {
        var waited = Stopwatch.StartNew();
        while (!condition())
        {
            if (waited.Elapsed > patience)
                Assert.Fail($"Still waiting; dialogs: [{string.Join(", ", Ui.noticelist.Select(open => open.Content))}]");
            Host.Step();
            Thread.Sleep(1);
        }
    }
}
