using Lampshore.Server;

namespace Lampshore.Tests.Net;

/// <summary>Watches the calls that reach the server, and holds back those that a test names.</summary>
public abstract class SessionTest : OnlineTest
{
    protected const string Lost = NetManager.ConnectionLost, Retry = "连接超时,是否重试?", NoConnection = "网络连接失败";

    readonly List<string> calls = [];
    readonly List<(GameSession Session, Message Call)> held = [];

    protected SessionTest() => Server.Mischief.Swallows = (session, name, call) =>
    {
        calls.Add(name);
        if (name == Holding) held.Add((session, call));
        return name == Holding;
    };

    /// <summary>The name of the call that gets no answer.</summary>
    protected string? Holding { get; set; }

    protected Character Stored => Server.State.Characters[0];

    protected int HeldCalls => Locked(() => held.Count);

    protected GameSession HeldSession => Locked(() => held[^1].Session);

    protected int StoredCoins => (int)System.Text.Json.Nodes.JsonNode.Parse(StoredTable("Account").Content)!["coin"]!;

    protected GameEntityData StoredTable(string name) => Locked(() => Stored.Entities.FindLast(entity => entity.Name == name)!);

    protected string[] StoredSave() => Locked(() => Stored.Entities.Select(entity => entity.Content).ToArray());

    /// <summary>The calls since this was last asked.</summary>
    protected string[] TakeCalls() => Locked(() =>
    {
        string[] taken = [.. calls];
        calls.Clear();
        return taken;
    });

    protected void AnswerOldest()
    {
        lock (Server.Gate)
        {
            held[0].Session.Handle(held[0].Call);
            held.RemoveAt(0);
        }
    }

    /// <summary>A player past the lessons, whose save the server has.</summary>
    protected void EnterHub()
    {
        Enter();
        Veteran();
        AwaitServer();
        OpenHub();
        AwaitServer();
        Host.Run(1.5f);
        TakeCalls();
    }

    /// <summary>Lets the five seconds of a request pass without the wall clock, once the server holds so many calls.</summary>
    protected void WaitInVain(int heldCalls = 1)
    {
        Await(() => HeldCalls == heldCalls);
        Unanswered(() => Host.RunUntil(Ui.ContainNoticePanel, seconds: 6));
    }

    /// <summary>For frames in which no reply can come, so that none of them waits for one.</summary>
    protected static void Unanswered(Action play)
    {
        var usual = NetPace.Frame;
        NetPace.Frame = TimeSpan.Zero;
        play();
        NetPace.Frame = usual;
    }

    /// <summary>
    /// The next dialog must be this one; the player answers it by keys. A load may just then bring up a screen, which costs the dialog
    /// one press.
    /// </summary>
    protected void Answer(string question, Key key = Key.Return)
    {
        Await(Ui.ContainNoticePanel);
        Assert.Equal(question, FrontName);
        var dialog = Assert.Single(Ui.noticelist);
        Keys(key);
        Host.Run(1);
        if (dialog.IsShow()) Keys(key);
        Host.RunUntil(() => !dialog.IsShow());
    }

    /// <summary>The game comes back to the title screen, and nothing of the session is left.</summary>
    protected void AssertBackAtTheTitle()
    {
        Host.RunUntil(() => StartPanel.Current != null && LoadingPanel.Current == null);
        Await(() => UIControlG.NowShowControlUITV is { TakesKeys: true });
        Assert.Contains(StartPanel.Current, UIControlG.OpenPanels());
        Assert.Equal(("", false, false), (NetManager.Account, TimeScale.IsPaused, Manager.hasEntered));
        Assert.Null(MainMenu.Current);
        Assert.Empty(ClientCommand.gameEntities);
    }

    T Locked<T>(Func<T> read)
    {
        lock (Server.Gate) return read();
    }
}
