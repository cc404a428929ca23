/*
 * Runs the load tester against a local server and checks what arrives there: logins, payments and
 * the tables of a save. Launch restarts the game with the wanted first screen and, if asked, the
 * server's address; the tests then press buttons and wait until Reports shows the expected number.
 * Replies come in while frames are stepped, so results are awaited and not read at once.
 */
using Lampshore.Tests.Net;

namespace Lampshore.Tests.DevTools;

/// <summary>All of it goes to the test's own stand-in on the loopback address, a few dozen requests at most.</summary>
public class LoadTesterTests : OnlineTest
{
    static PhpTestPanel Tester => PhpTestPanel.Current;

    void Launch(bool withServer = true, string? opens = "load")
    {
        // The build and the server file are set inside the restart, so both are in place before
        // the first screen is shown.
        Restart(() =>
        {
            TestBuild.Current = new() { Opens = opens };
            if (withServer) ServerFile.Use(Path.Join(Host.UserFolder, "server.json"));
            AllowForABusyMachine();
        });
        Startup.ShowFirstScreen();
        Host.Step(10); // a reply a frame: the lists of channels and versions
        Await(() => UIControlG.NowShowControlUITV is { TakesKeys: true });
    }

    void Press(string button) => Choose(Tester.gcom.Child(button));

    int Reports(string kind)
    {
        // The count is taken under the server's lock, because requests can be recorded while the
        // test is reading.
        lock (Server.Gate) return Server.Reports.Count(report => report.Kind == kind);
    }

    [Fact]
    public void SignedLoginsAndPaymentsArriveByHandAndByThemselves()
    {
        Launch();
        Assert.False(GameManager.IsInternetVersion());
        Assert.Empty(Unreachable(Tester));
        // Pressed before test1 has made a player, this sends nothing, which is why one login is
        // expected in the end and two log lines: a login and a payment.
        Press("test2");
        Press("test1");
        Press("test2");
        Press("test3");
        Await(() => Tester.Players[0].oldplayer && Reports("pay_success") == 1);
        Assert.Equal(1, Reports("user_login"));
        Host.Step(5);
        Picture("load");
        Assert.Equal(2, Tester.gcom.List("loglist1").ItemCount);

        Tester.gcom.Slider("random").Slide(100);
        Press("auto");
        Assert.Equal("线程数:2", Tester.gcom.Text("thread").Text);
        Await(() => Reports("user_login") >= 3 && Reports("pay_success") >= 3);
        Press("auto");
        Assert.Equal("线程数:0", Tester.gcom.Text("thread").Text);
        Press("clear");
        Assert.Equal(0, Tester.gcom.List("loglist1").ItemCount);

        // Held in a variable, because leaving the screen may change what Current returns.
        var tester = Tester;
        Press("auto");
        Keys(Key.Escape);
        Assert.False(tester.auto);
    }

    /// <summary>
    /// The share is the percentage of old players. At 30 a round of ten takes 3 old and 7 new. At 0
    /// ten new ones would be needed but there are 2, and at 100 there are 2 old ones; in both cases
    /// everybody is taken.
    /// </summary>
    [Theory]
    [InlineData(4, 20, 30, 3, 7)]
    [InlineData(12, 2, 0, 12, 2)]
    [InlineData(2, 3, 100, 2, 3)]
    public void ARoundMixesOldAndNewPlayers(int old, int fresh, int share, int oldTaken, int freshTaken)
    {
        Launch();
        for (int i = 0; i < old + fresh; i++) Tester.gcom.Child("test1").Click();
        Tester.Players[..old].ForEach(player => player.oldplayer = true);
        Press("autosend");
        Host.Type("0");
        Keys(Key.Return);
        MoveTo(Tester.gcom.Child("randomold"));
        // The slider starts at 50 and moves by 10 a key: 30 takes two presses down, 100 takes five
        // up.
        for (int left = Math.Abs(share - 50); left > 0; left -= 10) Keys(share > 50 ? Key.Up : Key.Down);

        var round = Tester.randplayer();
        Assert.Equal((oldTaken, freshTaken), (round.Count(player => player.oldplayer), round.Count(player => !player.oldplayer)));
        Assert.Distinct(round);
        for (int frame = 0; frame < 40; frame++)
        {
            Tester.randplayer();
            Host.Step();
        }
        // More than 40 rounds were made, so the log must drop lines to stay within 30.
        Assert.InRange(Tester.gcom.List("loglist2").ItemCount, 1, 30);
    }

    [Fact]
    public void WithoutAnAddressNobodyIsMadeAndNothingSent()
    {
        Launch(withServer: false);
        Press("test1-100");
        Press("auto");
        Press("test3");
        Assert.Empty(Tester.Players);
        Assert.Equal(0, Tester.gcom.List("loglist1").ItemCount);
    }

    [Fact]
    public void TheSaveIsUploadedTableByTable()
    {
        Launch(opens: "empty");
        Manager.StartSequence(MainTestPanel.GetInstance().sendSaveData());
        Host.Run(NetManager.namelist.Count);
        Await(() => Reports("information_error") == NetManager.namelist.Count);
        // The table's name stands before the colon. Both sides are sorted, so the order of arrival
        // is free but each table must come exactly once.
        Assert.Equal(NetManager.namelist.Order(), Server.Reports.Select(report => report.Form["error_message"]!.Split(':')[0]).Order());
    }
}
