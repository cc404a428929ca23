using Lampshore.Engine.Art;
using Lampshore.Engine.Effects;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>What a host calls once the engine runs.</summary>
public static class Startup
{
    const string DesignDatabase = "telmdata.db";
    const string UnknownFault = $"游戏无法启动。\n{StartupException.SeeLog}";

    static Task? readingAhead;

    /// <summary>
    /// Lets other cores read the content while the host is still opening its window; <see cref="Run"/> waits for them. Until then
    /// nothing else may touch the design data or the layouts.
    /// </summary>
    public static void ReadAhead()
    {
        Task.Run(() => EffectLibrary.Shared);
        Task.Run(() => FigureLibrary.Shared);
        Task.Run(() => Icons.All);
        string[] packages = ["Lib", "Kit", "start", "loading", "main"];
        readingAhead = Task.WhenAll(Task.Run(ReadDesignData), Task.Run(() => Array.ForEach(packages, UiPackages.Add)));
    }

    /// <summary>Once the first screen is up, so that it is not kept waiting.</summary>
    public static void PrepareAhead()
    {
        Precompiler.Start(typeof(Runtime).Assembly, typeof(Startup).Assembly);
        Resources.InBackground(EffectLibrary.Shared.PaintForMenus);
        UiPackages.ReadAhead();
    }

    /// <param name="newGame">Begin with empty settings and a new save.</param>
    /// <exception cref="StartupException"/>
    public static void Run(bool newGame = false)
    {
        try
        {
            StartCore(newGame);
            RequireLayouts();
            StartUi();
        }
        catch (Exception fault)
        {
            throw new StartupException(fault is DesignDataException or SaveUnavailableException ? fault.Message : UnknownFault, fault);
        }
    }

    /// <summary>After <see cref="Run"/>. Tests and tools that want one screen or a battle by itself leave it out.</summary>
    public static void ShowFirstScreen()
    {
        const string LaunchCounter = "opCount";
        const int LaunchesWithHelp = 3;
        if (TestBuild.Current?.ShowInPlaceOfTitle() == true) return;
        int launches = Settings.Get(LaunchCounter);
        if (!PlatformConfig.IsChannel(PlatformConfig.Murbo) || launches >= LaunchesWithHelp)
        {
            StartPanel.GetInstance().Show(true);
            return;
        }
        ChannelHelpPanel.GetInstance().Show(true);
        Settings.Set(LaunchCounter, launches + 1);
        Settings.Flush();
    }

    /// <summary>Each step stands on the one before: the configuration decides the mode, and a new save is seeded from the tables.</summary>
    static void StartCore(bool newGame)
    {
        var game = new SceneObject(nameof(GameManager)).Add<GameManager>();
        game.battleCamera.Enabled = false;
        TimeScale.ReleaseAll();

        if (Interlocked.Exchange(ref readingAhead, null) is { } reading) reading.GetAwaiter().GetResult();
        else ReadDesignData();
        TestBuild.Current?.ApplyTo(game);
        Rivizide.GetInstance().Init();
        if (GameManager.IsInternetVersion())
        {
            NetManager.Init();
            GameHttp.Init();
        }

        if (newGame) Settings.DeleteAll();
        GameManager.ReadShowQualitySetting();
        GameManager.ReadVolumeSettings();

        game.ListenToSave();
        TieToScreens(game);
        GameManager.netdata.Init();
        GameManager.savedata.Init(newGame ? 1 : 0);
        if (!GameManager.IsInternetVersion())
        {
            GameManager.savedata.Login();
            Rivizide.GetInstance().CheckOrders();
        }
        DailyTaskDeal.CheckResetData();

        game.Owner.Add(new FrameDuties(game));
    }

    /// <summary>The rules know no screen: what they have to say to one, or to ask it, goes through here.</summary>
    static void TieToScreens(GameManager game)
    {
        MainMenu.ListenToSave();
        SaveData.Hooks.MembershipGranted += MonthCardPanel.AfterBuy;
        SaveData.Hooks.IsRuneGuideRunning = () => RuneGuide.IsRunning;
        game.NoticeDue += notice => AchievementNoticePanel.GetInstance().Open(notice);
        game.MoneyShort += ShopPanel.OfferMoney;
        game.AccountLeft += () => MailTipPanel.GetInstance().Dismiss();
        Rivizide.GetInstance().AccountNeeded += () => BindPanel.GetInstance().Show(true);
    }

    static void ReadDesignData()
    {
        GameManager.LoadConfig();
        GameManager.gamenettype = ChooseMode(GameConfig.GetInstance());
        GameManager.localdata.Init(DesignDatabase);
    }

    /// <summary>Without these the game could neither be entered nor say why.</summary>
    static void RequireLayouts()
    {
        string[] layouts = ["Lib/NoticePanel", "start/StartPanel", "loading/LoadingPanel", "main/MainMenu"];
        if (Array.Find(layouts, layout => !UiPackages.Exists("ui://" + layout)) is { } missing)
            throw new DesignDataException(missing + ".xml", "已损坏");
    }

    static void StartUi()
    {
        WordList.Known = WordList.Read();
        ControlUITVG.isquorl = GameManager.KeysActOnRelease;
        BattleScreen.Current = new LiveBattleScreen();
        TcpLoadingPanel.TimedOut = NetManager.TimeOut;
        var ui = new SceneObject(nameof(UIManager)).Add<UIManager>();
        App.Prompted += prompt => Show(ui, prompt);
    }

    /// <summary>Taken down unanswered, as on the way back to the title, it counts as declined.</summary>
    static void Show(UIManager ui, Prompt prompt)
    {
        if (prompt is { Yes: null, No: null })
        {
            ui.Tell(prompt.Text);
            return;
        }

        bool isAnswered = false;
        var dialog = ui.AddNoticePanel(prompt.Text, showno: prompt.No != null, () => Answer(prompt.Yes), noact: () => Answer(prompt.No));
        dialog.disposeAct += () =>
        {
            if (!isAnswered) prompt.No?.Invoke();
        };

        void Answer(Action? chosen)
        {
            isAnswered = true;
            chosen?.Invoke();
        }
    }

    static GameNetType ChooseMode(GameConfig config) =>
        config is { gametype: GameType.ITEMPAY, testType: not TestType.Kaldor } && !Tavik.Instance.IsInternalNetworkPlatform()
            ? GameNetType.INTERNET
            : GameNetType.LOCAL;
}
