/*
 * Runs the online side of the title screen. InitOnline binds the buttons and the ClientCommand
 * replies, TryGetServerConfig fetches the configuration, and Apply hands it to NetManager and lays
 * out the logins. The three kinds of login all go through login, which turns the age into a
 * timestamp. LoginResponse chooses the next step from the characters received, and EnterGameCheck
 * loads the save before Start examines it.
 */
namespace Lampshore.Game;

// Online: the server's configuration, the three kinds of login, and the choice of a character.
public sealed partial class StartPanel
{
    public const string LastLoginSetting = "LastLogin";

    public const string TestAccount = "wxtest_18";

    /// <summary>
    /// Ages for logins that bring none. A visitor counts as 50 when the server's visitor mode is 3
    /// and as 12 in any other mode; the test account falls back to 99.
    /// </summary>
    const int VisitorsAreAdults = 3, AdultVisitorAge = 50, MinorVisitorAge = 12, TestAge = 99;

    /// <summary>
    /// Twelve presses: eight times left, then four times Enter on the keypad. keysMatched is the
    /// index of the key expected next.
    /// </summary>
    static readonly Key[] keycodeArr = [.. Enumerable.Repeat(Key.Left, 8), .. Enumerable.Repeat(Key.KeypadEnter, 4)];

    /// <summary>How much of the developers' key sequence has been typed.</summary>
    int keysMatched;

    public static bool IsDeveloperChannel => PlatformConfig.IsChannel(PlatformConfig.Developers);

    /// <summary>Developers get a WeChat account without the platform. The channel alone is not enough: anyone can type its keys.</summary>
    public static bool UsesTestAccount => IsDeveloperChannel && GameConfig.GetInstance().testType != TestType.NormalPlay;

    /// <summary>The title screen will offer this kind of login first.</summary>
    public static void RememberLogin()
    {
        Settings.Set(LastLoginSetting, (int)NetManager.logintype);
        Settings.Flush();
    }

    void InitOnline()
    {
        GetController("c1").Page = "visitors";
        GetController("c2").Page = "loading";
        SetFocusRow(gcom.Child("CloseBtn"));
        Bind("visitorlogin", VisitorLogin);
        Bind("accountlogin", () => GameManager.AccountLogin((name, age) => login(name, LoginType.Phone, age)));
        Bind("wxlogin", () => WXLogin(another: false));
        Bind("changewxlogin", () => WXLogin(another: true));
        Bind("privatebtn", () => ShowPrivateLaw(nf: false));
        Bind("annoucebtn", () => GetAnnouceList(click: true));
        Bind("newAnnouceBtn", ShowNewAnnouce);
        gcom.Child("age").Visible = IsDeveloperChannel;
        mono.OnUpdate = GUIUpdate;
        ClientCommand.LoginAct = LoginResponse;
        ClientCommand.EnterGameAct = EnterGameCheck;
    }

    void TryGetServerConfig()
    {
        HttpLoadingPanel.GetInstance().Show(true);
        GameHttp.GetInstance().GetServerConfig(reply =>
        {
            // The reply comes later, when this panel may have been closed or replaced.
            if (Current != this) return;
            var config = ServerConfig.Read(reply);
            // An outdated release is caught before Apply, since its configuration carries the
            // versions only and would set an empty host and port 0.
            if (config == null) Ui.AddNoticePanel("服务器连接失败\n是否再次尝试?", showno: true, TryGetServerConfig, noact: GameManager.QuitGame);
            else if (Release.Current < config.Oldest) Ui.AddNoticePanel("游戏版本过低\n请前往商店更新至最新版", showno: false, GameManager.QuitGame);
            else Apply(config);
        });
    }

    void Apply(ServerConfig config)
    {
        Log.Info($"服务器时间:{config.Time}");
        NetManager.loginTimeStamp = config.Time;
        NetManager.statisticOpen = config.Statistics;
        NetManager.loginIP = config.LoginHost;
        NetManager.loginPort = config.LoginPort;
        NetManager.visitoryType = config.VisitorMode;
        showPrivate = config.ShowsPolicy;

        GetController("c1").Page = NetManager.OpenVistorLogin() ? "visitors" : "accounts";
        GetController("c2").Page = "ready";
        GetController("c3").IsOn = config.Newest > Release.Current;
        LayOutLogins();
        CheckAnnouce();
    }

    /// <summary>
    /// Three columns, with a row for each login button; the side buttons recur so that each row has
    /// a neighbour left and right. Focus starts in the middle column: a remembered phone login
    /// gives row 3, so cell 3 * 3 + 1 = 10, which is accountlogin.
    /// </summary>
    void LayOutLogins()
    {
        const int VisitorRow = 0, WeChatRow = 1, PhoneRow = 3;
        string[] cells =
        [
            "privatebtn", "visitorlogin", "newAnnouceBtn",
            "privatebtn", "wxlogin", "newAnnouceBtn",
            "privatebtn", "changewxlogin", "newAnnouceBtn",
            "privatebtn", "accountlogin", "annoucebtn",
        ];
        // A remembered visitor login counts only while visitors are admitted; otherwise, like a
        // value that matches no case, it falls to WeChat.
        int row = (LoginType)Settings.Get(LastLoginSetting) switch
        {
            LoginType.Vistor when NetManager.OpenVistorLogin() => VisitorRow,
            LoginType.Phone => PhoneRow,
            _ => WeChatRow,
        };
        control.Fill(columns: 3, cells.Select(gcom.Child), startX: 1, startY: row);
    }

    /// <summary>The id is the only key to the visitor's character, so it is on the disk before the server hears of it.</summary>
    void VisitorLogin()
    {
        if (Save.account.uid == Account.NoUid) Save.SetUID($"{Guid.NewGuid()}");
        login(Save.account.uid, LoginType.Vistor, NetManager.visitoryType == VisitorsAreAdults ? AdultVisitorAge : MinorVisitorAge);
    }

    void WXLogin(bool another)
    {
        // A typed whole number is the age: "30" gives 30, while an empty box or "abc" gives 99.
        // The test account ignores the another flag.
        if (UsesTestAccount) login(TestAccount, LoginType.WX, int.TryParse(gcom.Input("age").Text, out int typed) ? typed : TestAge);
        else GameManager.WXLogin((name, age) => login(name, LoginType.WX, age), isbinding: another);
    }

    /// <summary>The configuration is known: until it is, no button leads here.</summary>
    static void login(string accountname, LoginType logintype, int age) =>
        NetManager.Login(accountname, logintype, NetManager.AgeToTimeStamp(age));

    /// <summary>
    /// One character with one allowed enters at once; one with three allowed opens the list, and so
    /// do two with one allowed. For a visitor only the first character counts.
    /// </summary>
    static void LoginResponse(GameLoginResponse response)
    {
        var characters = response.Characters;
        int allowed = response.GameRule.MaxCharacterCount;
        Log.Info($"服务器配置可建立最大角色数:{allowed} 取得角色数据{characters.Count}个");
        if (characters.Count == 0)
        {
            NetManager.NewCharacterCheck();
        }
        else if (NetManager.logintype == LoginType.Vistor)
        {
            NetManager.character = characters[0];
            VistorChoosePanel.GetInstance().Show(true);
        }
        else if (allowed > 1 || characters.Count > 1)
        {
            CharacterListPanel.GetInstance().Refresh(NetManager.Account, characters, allowed);
        }
        else
        {
            NetManager.EnterGame(characters[0]);
        }
    }

    /// <summary>
    /// The save must be loaded first, because Start judges its version. On the developer channel
    /// Start is handed to SynTime as its callback.
    /// </summary>
    void EnterGameCheck()
    {
        CharacterListPanel.Current?.CloseAtOnce();
        NetManager.LoadSave(then: () =>
        {
            RememberLogin();
            if (IsDeveloperChannel) NetManager.SynTime(Start);
            else Start();
        });
    }

    /// <summary>What only the server knows reaches the save, and play begins.</summary>
    static void SettleLogin()
    {
        // Clamped before the cast, so a total beyond int.MaxValue becomes int.MaxValue and a
        // negative one 0.
        Save.SetPayCount((int)Math.Clamp(NetManager.ChosenCharacter.Totalpay / PayProp.FenPerYuan, 0, int.MaxValue));
        GameManager.netdata.MarkTotalsDue();
        GameManager.needCheckBoxTask = true;
        Save.Login();
        DailyTaskDeal.CheckResetData();
        StatisticsManager.Instance.UserLogin();
        GameHttp.GetInstance().GetActivity(showLoading: false, overAct: null);
        NetManager.EnterMain();
    }

    void GUIUpdate()
    {
        foreach (var key in Input.PressedKeys)
        {
            // A wrong key sets the count back to 0 and is not itself tried as a first key: after
            // eight lefts, a ninth gives 0, not 1.
            keysMatched = key == keycodeArr[keysMatched] ? keysMatched + 1 : 0;
            if (keysMatched < keycodeArr.Length) continue;
            keysMatched = 0;
            // Changed before the return to the start, so that a title screen built from then on
            // reads the new channel.
            Tavik.Instance.TavikChannelName = PlatformConfig.Developers;
            NetManager.BacktoStart();
            return;
        }
    }
}
