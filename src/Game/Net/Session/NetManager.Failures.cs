using System.Diagnostics;

namespace Lampshore.Game;

// When the server does not answer, and how a session ends.
public static partial class NetManager
{
    internal const string ConnectionLost = "网络连接已断开,确认后返回登录界面";

    const string RetryPause = "server.retry", GivenUpPause = "server.lost";
    const float IdleSeconds = 7200;

    /// <summary>Since the last reply.</summary>
    static int timeoutCount;

    static NoticePanel? retryDialog, givenUpDialog;

    /// <summary>The player has been told that the session is over; the only way on is the title screen.</summary>
    static bool isGivenUp;

    static bool IsHealthy => !IsDisconnected(act: false) && timeoutCount == 0;

    /// <summary>Drops the link and all that waits for it. The account stays, so that no change goes to the device's file.</summary>
    public static void Disconnect()
    {
        loginStatus = LoginStatus.NOTLOGIN;
        GameManager.GetInstance()?.hasEntered = false;
        connection?.DisConnect();
        currentMessage = null;
        repeatedReply = null;
        whenAllIsSent = whenSaveIsComplete = null;
        requestUpload.Clear();
        requestQue.Clear();
        responseQue.Clear();
        StopWaiting();
    }

    /// <param name="act">If so, the player is told.</param>
    public static bool IsDisconnected(bool act)
    {
        if (connection?.IsConnected() == true) return false;
        if (act) GiveUp(ConnectionLost);
        return true;
    }

    /// <summary>The first time the player may try again; the second time ends the session.</summary>
    public static void TimeOut()
    {
        Log.Info("超时");
        if (IsDisconnected(act: true)) return;
        if (++timeoutCount > 1) GiveUp(ConnectionLost);
        else OfferRetry();
    }

    /// <summary>Leaves the account for the title screen; but first a server that still answers gets every change.</summary>
    public static void BacktoStart()
    {
        if (IsLogin() && IsHealthy && HasMessageToRequest())
        {
            whenAllIsSent = BacktoStart;
            return;
        }

        Log.Info("返回登录界面");
        Save.Dispose();
        ForgetSession();
        try
        {
            CloseEverything();
            App.QuitAccountHandle();
            LoadingPanel.GetInstance().BackToStart();
        }
        catch (Exception fault)
        {
            Log.Error(nameof(BacktoStart), fault);
            GameManager.QuitGame();
        }
    }

    /// <summary>
    /// A player who has done nothing for two hours gives the server's place back. Whoever returns must find the news: a toast would be
    /// long gone, and they would play on unsaved.
    /// </summary>
    internal static void CheckIdle()
    {
        if (!IsEnterMain() || UIControlG.GetInstance().noPressAnyKeyTime < IdleSeconds || HasMessageToRequest()) return;
        GiveUp("由于长时间未操作,自动断开连接\n确认后返回登录界面");
    }

    internal static void GiveUp(string reason)
    {
        Disconnect();
        if (isGivenUp) return;
        isGivenUp = true;
        givenUpDialog = Ui.AddNoticePanel(reason, showno: false, BacktoStart, noact: BacktoStart);
        KeepQuestionInFront();
    }

    static void OfferRetry()
    {
        var request = currentMessage;
        retryDialog = Ui.AddNoticePanel("连接超时,是否重试?", showno: true, Retry, noact: BacktoStart);
        KeepQuestionInFront();

        void Retry()
        {
            TimeScale.Resume(RetryPause);
            if (currentMessage == request) ResendMessage();
        }
    }

    /// <summary>The reply has come after all, or the session is over: the question answers itself.</summary>
    static void WithdrawRetry()
    {
        if (retryDialog?.transform != null) retryDialog.Yes();
        retryDialog = null;
        TimeScale.Resume(RetryPause);
    }

    /// <summary>
    /// In every frame, because a load goes on in real time: it ends all pauses, and opens screens that would cover the question or
    /// take its keys.
    /// </summary>
    static void KeepQuestionInFront()
    {
        if ((isGivenUp ? givenUpDialog : retryDialog) is not { transform: not null, IsClosing: false } question) return;
        TimeScale.Pause(isGivenUp ? GivenUpPause : RetryPause);
        question.MustBeAnswered = question.control.alWaysCanControl = true;
        if (UIControlG.NowShowControlUITV == question.control) return;
        question.Cover(false);
        question.gcom.BringToFront();
        UIControlG.GetInstance().addUI(question);
    }

    static void Connection_Disconnected(object sender)
    {
        Log.Info("服务器断开连接");
        tempQue.Clear();
        TimeOut();
    }

    /// <summary>Nothing of one login may reach the next: its entities would be taken for the next character's.</summary>
    static void ForgetLogin()
    {
        connection?.Dispose();
        Disconnect();
        connection = null;
        bytesQue.Clear();
        actionQue.Clear();
        tempQue.Clear();
        RollMessageQue.Clear();
        ClientCommand.gameEntities.Clear();
        Account = "";
        character = null;
        givenUpDialog = null;
        timeoutCount = seriescount = 0;
        isGivenUp = isConnecting = isRestored = false;
    }

    static void ForgetSession()
    {
        ForgetLogin();
        Session = null;
        loginIP = "";
        loginPort = 0;
        logintype = default;
        lastPayResultTime = null;
    }

    /// <summary>The stack is emptied first, so that no screen gets the focus back and acts on it.</summary>
    static void CloseEverything()
    {
        var panels = UIControlG.OpenPanels();
        UIControlG.Reset();
        GuideBase.DropAll();
        if (LoadingPanel.loadname != "") BattleManager.GetInstance().EndBattle();
        Ui.HostessHide();
        foreach (var panel in panels.AsEnumerable().Reverse()) panel.Dispose();
        App.CleanUICom();

        Ui.mono.StopAllSequences();
        Ui.EndRewardFlights();
        Ui.StopFly();
        Ui.ClearNotice();
        Ui.fingerChoose.Hide();
        UiTweens.KillAll();
        UIControlG.Reset();
        TimeScale.ReleaseAll();
    }

    /// <summary>The program ends. There are no more frames, so this is the one place where the main thread waits for the server.</summary>
    static void SendWhatIsLeft()
    {
        var waited = Stopwatch.StartNew();
        while (IsLogin() && IsHealthy && HasMessageToRequest() && waited.Elapsed < NetPace.TimeOut)
        {
            if (responseQue.TryDequeue(out var call))
            {
                if (Awaits(Service<IGameClientService>.Find(call.Method)?.Name)) currentMessage = null;
            }
            else if (currentMessage != null)
            {
                Thread.Sleep(1);
            }
            else
            {
                SendNextQuietly();
            }
        }
    }

    static void SendNextQuietly()
    {
        if (requestQue.Count == 0) CheckUploadList();
        if (TakeRequest() is not { } request) return;
        if (ReplyTo(request) != null) currentMessage = request;
        Link.Disconnected = null;
        Link.SendMessage(request);
    }
}
