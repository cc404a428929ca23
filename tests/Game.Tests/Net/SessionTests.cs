namespace Lampshore.Tests.Net;

/// <summary>What a session does besides the save.</summary>
public sealed class SessionTests : SessionTest
{
    [Theory]
    [InlineData(null)]
    [InlineData("{")]
    [InlineData("null")]
    [InlineData("""{"gateway": "file:///etc/"}""")]
    [InlineData("""{"age": "old"}""")]
    public void AFaultyServerFileEndsTheStart(string? text)
    {
        Restart();
        string file = Path.Join(Host.UserFolder, "faulty.json");
        // A null text stands for a file that does not exist, unlike the text "null", which is
        // valid JSON without an object.
        if (text != null) File.WriteAllText(file, text);
        Assert.Contains(file, Assert.Throws<StartupException>(() => ServerFile.Use(file)).Message);
        Assert.True(Tavik.Instance.InternalNetwork);
    }

    [Fact]
    public void TheLogNamesNoKeyTokenOrTable()
    {
        Enter("secret-visitor", LoginType.Vistor);
        string log = string.Join('\n', TakeLog(LogLevel.Info).Concat(TakeLog(LogLevel.Warning)));
        // Comes first so that an empty log cannot pass the check below, whose 32 hex digits are
        // the shape of a login token.
        Assert.Contains("进入游戏", log);
        Assert.DoesNotMatch("secret-visitor|[0-9a-fA-F]{32}|\"coin\"|" + Server.State.AccessKey, log);
    }

    [Fact]
    public void AgesGoByTheServersClock()
    {
        const long Year = 31_536_000;
        NetManager.loginTimeStamp = NetManager.ConvertDateTimeToLong(new(2028, 2, 29, 15, 0, 0));
        Assert.Equal(1_835_420_400, TimeUtil.UnixNow);
        // The year before has no 29 February, so one year back is the 28th, and the time of day is
        // dropped.
        Assert.Equal(new DateTime(2027, 2, 28), NetManager.ConvertLongToDateTime(NetManager.AgeToTimeStamp(1)));
        // A year counts as 365 days here, without leap days: exactly 29 of them make 29, and one
        // second less makes 28.
        Assert.Equal(29, NetManager.TimeStampConvertToAge(NetManager.loginTimeStamp - 29 * Year));
        Assert.Equal(28, NetManager.TimeStampConvertToAge(NetManager.loginTimeStamp - 29 * Year + 1));
        // 99 years back lies before 1970, which gives 0 instead of a negative timestamp.
        Assert.Equal(0, NetManager.AgeToTimeStamp(99));

        Enter();
        Assert.Equal(25, Rivizide.GetInstance().CurrentPayer()!.Age);
        Tavik.Instance.ReportAge(15);
        // Both reports come before the next step, and the second must not replace the 15.
        Tavik.Instance.ReportAge(30);
        Host.Step();
        Assert.Equal(15, Rivizide.GetInstance().CurrentPayer()!.Age);
    }

    [Fact]
    public void APaymentCountsInTheTotalsAndItsMailIsAnnounced()
    {
        EnterHub();
        Server.Pay(Stored.Id, productId: 2);
        Await(() => Toasts.Contains("收到了新邮件!"));
        Assert.Equal((1000, 1000), (NetManager.GetPayMoneyOfDay(), Rivizide.GetInstance().CurrentPayer()!.PaidThisMonth));
        Assert.Equal((1000, true), (NetManager.character!.Totalpay, RedPointState.mailRedPoint));
    }

    [Fact]
    public void AMailSoonAfterAPaymentClosesThePopupsAndOffersTheMailbox()
    {
        EnterHub();
        MonthCardPanel.GetInstance().Show(true);
        Settle();
        AwaitServer();
        GameManager.Ask(new("购买成功"));
        // Makes the payment look just answered, so the mail brings a dialog instead of the toast
        // of the test above.
        NetManager.lastPayResultTime = (int)Time.Game;
        Server.SendMail(Stored.Id, "商品", "");
        AwaitPushes();
        Await(() => Ui.noticelist is [{ Content: not "购买成功" }]);

        Answer("收到了新邮件\n是否立即前往查看");
        Await(() => MailPanel.Current != null);
    }

    [Fact]
    public void TheClockFollowsTheServersWhenTheWindowComesBack()
    {
        Enter();
        var later = Clock.AddHours(3);
        Clock = later;
        // The game's time does not follow the local clock by itself. The server goes by the test's
        // clock, so regaining focus can fetch the later time.
        Assert.True(TimeUtil.GetNowTime() < later);
        Runtime.ReportFocusRegained();
        Await(() => TimeUtil.GetNowTime() >= later.AddSeconds(-1));
    }

    [Fact]
    public void TheServersMarqueeComesFirstAndIsBounded()
    {
        EnterHub();
        Session.Client.RollMessage(new() { Message = "不显示" });
        // The repeat count must be cut to at most 20 lines, and the unfinished markup must do no
        // harm.
        Session.Client.RollMessage(new() { Message = "[b]公告[color=", Times = int.MaxValue });
        Await(() => NetManager.RollMessageQue.Count > 0);
        Manager.RollMessageQue.Enqueue("本地");

        int lines = NetManager.RollMessageQue.Count;
        Assert.InRange(lines, 1, 20);
        Host.RunUntil(() => NetManager.RollMessageQue.Count < lines);
        Assert.Contains("本地", Manager.RollMessageQue);
        Assert.DoesNotContain("不显示", NetManager.RollMessageQue);
    }

    [Fact]
    public void AGiftCodeIsRedeemedOnce()
    {
        EnterHub();
        foreach (string answer in (string[])["兑换成功\n请前往邮箱领取", "礼包码已被使用"])
        {
            // NetManager.Session is the game's end and sends the request; the inherited Session is
            // the server's end.
            NetManager.Session!.CheckGift(new() { Gift = "welcome" });
            Answer(answer);
        }
        Assert.Single(Stored.Mails);
    }

    [Fact]
    public void AnIdlePlayerIsDisconnectedAndFindsTheNewsOnReturning()
    {
        EnterHub();
        // Sets the idle time directly instead of playing two hours of frames.
        UIControlG.GetInstance().noPressAnyKeyTime = 7200;
        Host.Run(60);
        Assert.True(NetManager.IsDisconnected(act: false));
        Answer("由于长时间未操作,自动断开连接\n确认后返回登录界面");
        AssertBackAtTheTitle();
    }

    [Fact]
    public void AReconnectSendsAgainWhatWasNotAnswered()
    {
        EnterHub();
        Holding = "GameEntityUpdated";
        Save.AddCoin(1);
        Await(() => HeldCalls == 1);
        // Only later calls get through now. The held one is never answered, so the coin can reach
        // the store only by being sent again.
        Holding = null;
        // Removes the step from BeginLogin that picks a character, so the reconnect has to return
        // to the game without it.
        ClientCommand.LoginAct = null!;

        NetManager.ReconnectServer();
        Await(() => StoredCoins == Account.coin);
        AwaitServer();
        Assert.True(NetManager.IsEnterMain());
    }
}
