/*
 * Runs the real client through login, hub, battle and lesson while the test server misbehaves.
 * Server.Mischief alters what the server sends, and Holding names a call whose requests stay
 * unanswered until AnswerOldest replies to the one held longest. A test provokes its fault,
 * answers the dialog by the text it must show, takes the expected log entries, and then checks
 * that play goes on or that the player is back at the title. Clearing Holding lets later requests
 * through but does not answer those already held.
 */
using System.Net;
using System.Net.Sockets;

namespace Lampshore.Tests.Net;

/// <summary>Whatever the server does, the player gets a sentence and a way on.</summary>
public sealed class BadServerTests : SessionTest
{
    [Fact]
    public void FramesMayBeCutAnywhere()
    {
        // The fixed seed makes the cuts repeatable. Frames under 300 bytes travel byte by byte;
        // longer ones get one random piece size of 1 to 699 bytes, since the upper bound is
        // exclusive.
        var random = new Random(3);
        Server.Mischief.Mangle = frame => frame.Chunk(frame.Length < 300 ? 1 : random.Next(1, 700));
        Enter();
        Save.AddCoin(5);
        int coins = Account.coin;
        RestartOnline();
        Enter();
        Assert.Equal(coins, Account.coin);
    }

    /// <summary>
    /// NotOpen shows the client's own sentence even though the server gave another reason, while
    /// Refused passes the server's reason on. An OK that carries nothing more counts as no
    /// connection.
    /// </summary>
    [Theory]
    [InlineData(LoginStatusCode.NotOpen, "另一个理由", "服务器维护中")]
    [InlineData(LoginStatusCode.Forbidden, null, "该帐号已被封禁")]
    [InlineData(LoginStatusCode.NoAccess, null, "该账号没有被授权")]
    [InlineData(LoginStatusCode.Refused, "人数已满", "人数已满")]
    [InlineData(LoginStatusCode.OK, null, NoConnection)]
    public void TheLoginEndpointRefuses(LoginStatusCode code, string? reason, string shown)
    {
        Server.Mischief.LoginReply = new() { ErrCode = code, ErrMsg = reason! };
        BeginLogin();
        Answer(shown);
        Assert.Equal([$"获取登录节点失败{code}"], TakeLog());

        // The refusal must leave nothing behind: the next login succeeds without a restart.
        Server.Mischief.LoginReply = null;
        Enter();
    }

    [Theory]
    [InlineData("no address")]
    [InlineData("closed port")]
    [InlineData("silence")]
    [InlineData("garbage")]
    public void TheLoginEndpointIsNotThere(string fault)
    {
        // Port 0 lets the system choose a free port. The listener never accepts or answers, which
        // makes the silence; stopping it after its port was read gives an address where nobody
        // listens.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        var endpoint = new EndpointData { Address = "127.0.0.1", Port = (ushort)((IPEndPoint)silent.LocalEndpoint).Port };
        if (fault == "no address") endpoint.Address = "localhost";
        if (fault == "closed port") silent.Stop();
        if (fault == "silence") NetPace.TimeOut = TimeSpan.FromSeconds(.2);
        if (fault == "garbage") endpoint = Server.LoginEndpoint;
        // Matters just for the garbage case, as that one alone reaches the test server.
        Server.Mischief.Mangle = _ => [DataToken.Frame([0x0F, 0xFF])];

        BeginLogin(endpoint: endpoint);
        Answer(NoConnection);
        Assert.InRange(TakeLog().Length, 0, 1);

        Server.Mischief.Mangle = null;
        RestartOnline();
        Enter();
    }

    [Theory]
    [InlineData("Login", "login失败,是否重试?")]
    [InlineData("NewCharacter", "角色创建失败,是否重试?")]
    public void ASuccessWithoutItsRecordsIsARefusalThatCanBeRetried(string call, string question)
    {
        // The genuine reply is held back so that a bare success can be sent by hand in its place.
        // Holding is cleared before that, or the retry would be held as well.
        Holding = call;
        BeginLogin();
        Await(() => HeldCalls == 1);
        Holding = null;
        if (call == "Login") HeldSession.Client.LoginResponse(new() { Success = true });
        else HeldSession.Client.NewCharacterResponse(new() { Success = true });

        Answer(question);
        Await(NetManager.IsEnterMain);
    }

    [Fact]
    public void ASlowServerStopsTheGameAtOnceButDarkensItOnlyAfterAWhile()
    {
        EnterHub();
        // The unanswered update drives all that follows: the pause and the loss of keys come
        // within three steps, the dark overlay only later.
        Holding = "GameEntityUpdated";
        Save.AddCoin(1);
        Unanswered(() => Host.Step(3));
        Assert.Equal((true, 0, false), (TimeScale.IsPaused, TcpLoadingPanel.Current.gcom.Alpha, MainMenu.Current.control.TakesKeys));
        // Clicks on the shop while the overlay is still invisible; the shop must not open, then or
        // later.
        Unanswered(() => Host.Click(MainMenu.Current.ButtonOf(MainMenu.Entries.Shop).RootCenter));
        Unanswered(() => Host.Run(.6f));
        Assert.Null(ShopPanel.Current);
        Assert.Equal(1, TcpLoadingPanel.Current.gcom.Alpha);
        Picture("waiting for the server");

        WaitInVain();
        Assert.Equal((Retry, true), (FrontName, TimeScale.IsPaused));
        Picture("time-out");
        // The reply arrives while the retry question is showing. The question has to vanish by
        // itself and the game resume; the single call at the end proves that nothing was sent
        // again.
        AnswerOldest();
        Await(() => Ui.noticelist.Count == 0);
        Assert.Equal((false, MainMenu.Current), (TimeScale.IsPaused, Front));
        Assert.Equal(["GameEntityUpdated"], TakeCalls());
    }

    /// <summary>Changes one table, or several, so that they leave by that call.</summary>
    static void ChangeFor(string call)
    {
        Save.AddCoin(1);
        if (call == "GameEntityUpdatedS") Save.SaveCardCount(Save.cardsaves[0].ID, 1, needSave: true);
    }

    /// <summary>
    /// Leaves two held copies of one update: the first runs into its time-out, and answering Retry
    /// sends the second. Callers rely on both still being unanswered when this returns.
    /// </summary>
    void SendAnUpdateTwice(string call = "GameEntityUpdated")
    {
        Holding = call;
        ChangeFor(call);
        WaitInVain();
        Answer(Retry);
        Await(() => HeldCalls == 2);
    }

    [Fact]
    public void TheSecondReplyToAResentRequestDoesNotEndTheNext()
    {
        EnterHub();
        SendAnUpdateTwice();

        // The new request waits its turn behind the update. The first reply ends the update and
        // lets the request out, so the two held calls are now the repeated update and this
        // request. Answering the older must leave the request pending.
        Holding = "RandPlayer";
        NetManager.GetRandPlayer(1);
        AnswerOldest();
        Await(() => HeldCalls == 2);
        AnswerOldest();
        Unanswered(() => Host.Run(.2f));
        Assert.True(NetManager.HasMessageToRequest());

        WaitInVain(); // a first time-out again
        // Retry being offered shows that the count of time-outs began afresh; a second in a row
        // would have shown Lost. Escape declines and leads to the title.
        Answer(Retry, Key.Escape);
        AssertBackAtTheTitle();
    }

    /// <summary>One table and several are updated by different calls, so the next update goes out as the other kind.</summary>
    [Theory]
    [InlineData("GameEntityUpdated", "GameEntityUpdatedS")]
    [InlineData("GameEntityUpdatedS", "GameEntityUpdated")]
    public void NorDoesItEndTheNextUpdateOfTheSave(string repeated, string next)
    {
        EnterHub();
        SendAnUpdateTwice(repeated);
        // The same sort of change as before, yet expected to leave by the other call while a
        // second reply to the repeated one is still due. That way the late reply cannot be taken
        // for the answer to this update.
        ChangeFor(repeated);

        Holding = next;
        AnswerOldest();
        Await(() => HeldCalls == 2);
        AnswerOldest();
        Unanswered(() => Host.Run(.2f));
        Assert.True(NetManager.HasMessageToRequest());

        Holding = null;
        AnswerOldest();
        AwaitServer();
        Assert.Equal(Account.coin, StoredCoins);
        // With both replies in, the same change goes back to its usual call.
        ChangeFor(repeated);
        AwaitServer();
        Assert.Equal(repeated, TakeCalls()[^1]);
    }

    [Fact]
    public void ASilentServerEndsTheSessionAtTheSecondTimeOut()
    {
        EnterHub();
        string[] before = StoredSave();
        Holding = "GameEntityUpdated";
        Save.AddCoin(1);
        WaitInVain();
        Answer(Retry);
        // Two calls are held by now, the update and its repetition. The second time-out offers no
        // further retry, and the stored save must be as it was before the coin.
        WaitInVain(heldCalls: 2);
        Answer(Lost);
        AssertBackAtTheTitle();
        Assert.Equal(before, StoredSave());
    }

    [Theory]
    [InlineData("")]
    [InlineData("FFFFFFFF")]
    [InlineData("FFFFFF7F")]
    [InlineData("020000000FFF")]
    public void AServerThatClosesOrSendsGarbageIsLost(string garbage)
    {
        EnterHub();
        if (garbage == "") Session.Peer.Close();
        else Session.Peer.SendRaw(Convert.FromHexString(garbage));
        Await(() => NetManager.IsDisconnected(act: false));

        // Sending is what brings the loss to light. Two changes in different frames must still
        // give one log entry and one dialog.
        Save.AddCoin(1);
        Host.Step();
        Save.AddCoin(1);
        Answer(Lost);
        Assert.StartsWith("消息发送异常", Assert.Single(TakeLog()));
        AssertBackAtTheTitle();
    }

    [Fact]
    public void ACallThatMakesNoSenseIsDroppedAndTheGameGoesOn()
    {
        EnterHub();
        Session.Peer.Send(new Message { Method = 12345 });
        Session.Peer.Send(new Message { Method = Service<IGameClientService>.IdOf("MailCreated"), Argument = [0x0F] });
        Session.Client.BattleMatchStarted();
        Session.Client.EnterGameResponse(new() { Success = true });
        Session.Client.ShowError(new() { Message = "[color=#zz][/b]<img src='><" });
        Await(() => Toasts.Length > 0);
        // Drawing a frame puts the broken markup through layout and rendering as well, not just
        // into the list of toasts.
        Host.Draw(.1f).Dispose();
        Assert.Equal(5, TakeLog().Length); // three dropped calls, the error, and the picture that it names

        Save.AddCoin(1);
        AwaitServer();
        // The stray entry reply must not create the tables a second time, so their number still
        // equals that of the cloud names.
        Assert.Equal((Account.coin, SaveData.CloudNames.Count), (StoredCoins, Stored.Entities.Count));
    }

    [Fact]
    public void CallsThatMakeNoSenseDoNotHoldUpTheOthers()
    {
        const int Calls = 100;
        EnterHub();
        for (int i = 0; i < Calls; i++) Session.Peer.Send(new Message { Method = 12345 });
        int frame = Time.Frame;
        AwaitPushes();
        // At most 50 frames for 100 calls, so a client that handled a single call per frame would
        // fail.
        Assert.InRange(Time.Frame - frame, 1, Calls / 2);
        Assert.Equal(Calls, TakeLog().Length);
    }

    [Theory]
    [InlineData("", Lost)]
    [InlineData("服务器即将维护", "服务器即将维护")]
    public void BeingSentAwayDuringARequestGivesOneDialog(string reason, string shown)
    {
        EnterHub();
        Holding = "GameEntityUpdated";
        Save.AddCoin(1);
        Await(() => HeldCalls == 1);
        Session.Client.Disconnect(new() { Message = reason });
        Await(Ui.ContainNoticePanel);
        // Runs on with the request still unanswered, giving it the chance to raise a dialog of its
        // own over the first.
        Host.Run(6);

        Answer(shown);
        Assert.Single(TakeLog());
        AssertBackAtTheTitle();
    }

    [Theory]
    [InlineData("battle")]
    [InlineData("lesson")]
    [InlineData("rewards")]
    public void TheWayBackIsOpenFromAnywhereAndTheNextLoginPlaysOn(string place)
    {
        EnterHub();
        if (place == "battle") BeginBattle();
        if (place == "lesson") BeginLesson();
        if (place == "rewards") RewardPubPanel.GetInstance().Refresh([new(RewardType.Coin, 0, 5), new(RewardType.Exp, 0, 5000)]);
        // Lets open requests finish, so that the session ends from the place itself and not in the
        // middle of a call.
        AwaitServer();
        Session.Client.Disconnect(new());

        Answer(Lost);
        Assert.Single(TakeLog());
        AssertBackAtTheTitle();
        // Loading name, guide control and battle panel outlive a screen unless they are reset; a
        // leftover would disturb the next login.
        Assert.Equal(("", false, null), (LoadingPanel.loadname, UIControlG.IsOnGuideControl, BattlePanel.Current));
        Picture("title after " + place);

        Enter();
        StartPanel.Current.Close();
        OpenHub();
    }

    [Theory]
    [InlineData("battle", true)]
    [InlineData("battle", false)]
    [InlineData("duel", true)]
    [InlineData("hub", true)]
    public void WhatOpensBehindTheLoadingScreenLeavesTheQuestionInFront(string next, bool isLost)
    {
        // The opening duel starts from a fresh login, whereas the other cases start from the hub.
        if (next == "duel") Enter();
        else EnterHub();
        if (next == "battle") LoadBattle();
        if (next == "duel") Manager.CheckGuide();
        if (next == "hub") LoadingPanel.GetInstance().LoadingFake(() => BagPanel.GetInstance().Show(true));
        AwaitServer();
        Assert.NotNull(LoadingPanel.Current);
        if (isLost) NetManager.GiveUp(Lost);
        else TimeOutAtOnce();
        // The new screen opens as the loading screen goes. Three more seconds show that it neither
        // covers the question nor resumes time.
        Host.RunUntil(() => LoadingPanel.Current == null);
        Host.Run(3);
        Assert.True(TimeScale.IsPaused);

        // Must come before the answer, or the retried request would be held too.
        Holding = null;
        Answer(isLost ? Lost : Retry);
        if (isLost) AssertBackAtTheTitle();
        else Await(() => Waiting is BattlePanel or BattleChooseCardPanel);
    }

    [Theory, InlineData(0), InlineData(5), InlineData(40)]
    public void TheOpeningDuelEndsWithTheSessionAndBeginsAgainWithTheNext(float seconds)
    {
        Enter();
        Manager.CheckGuide();
        Host.Run(seconds);
        Session.Client.Disconnect(new());
        Answer(Lost);
        Assert.Single(TakeLog());
        AssertBackAtTheTitle();
        // Half a minute at the title gives steps still scheduled by the duel time to show
        // themselves before the check that nothing of it is left.
        Host.Run(30);
        Assert.Equal((null, null, null), (Guide00.Current, BattleField.current, World.Find("rival")));

        Enter();
        StartPanel.Current.Start();
        PlayUntil(() => Waiting is NamePanel);
    }

    /// <summary>
    /// Brings up the retry question without waiting for a real time-out. The request is known to
    /// have reached the server before this returns, and Holding stays set, so the caller has to
    /// clear it before retrying.
    /// </summary>
    void TimeOutAtOnce()
    {
        Holding = "RandPlayer";
        NetManager.GetRandPlayer(1);
        Unanswered(() => Host.Step());
        TcpLoadingPanel.Current.Close();
        NetManager.TimeOut();
        Await(() => HeldCalls == 1);
    }

    void BeginBattle()
    {
        LoadBattle();
        Host.RunUntil(() => BattlePanel.Current != null && LoadingPanel.Current == null);
    }

    /// <summary>
    /// Returns as soon as a load has begun, with the loading screen still up; BeginBattle waits for
    /// the rest. Both loops are bounded, at most 100 presses of 30 steps, so a battle that does not
    /// start cannot hang the test.
    /// </summary>
    void LoadBattle()
    {
        AdventureRun.Start(1, false);
        RoundDetailPanel.GetInstance().Open(1, isStart: true);
        for (int presses = 0; presses < 100 && LoadingPanel.loadname == ""; presses++)
        {
            Host.Press(Key.Return);
            for (int frames = 0; frames < 30 && LoadingPanel.loadname == ""; frames++) Host.Step();
        }
    }

    void BeginLesson()
    {
        // The bag has to be open before its guide starts.
        BagPanel.GetInstance().Show(true);
        BagGuide.Start();
        Await(() => UIControlG.IsOnGuideControl);
    }
}
