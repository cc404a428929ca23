using System.Collections;

namespace Lampshore.Game;

/// <summary>The title screen: the game's name over a bout of heroes, and the way in.</summary>
public sealed partial class StartPanel() : ScreenPanel<StartPanel>("start", "StartPanel", stacking: Stacking.Root)
{
    /// <summary>With this release the ranked ladder, the star boxes and the box tasks were laid out anew.</summary>
    const float NewLadderVersion = 1.3f;

    const int OldBoxPointsPerNew = 50, BoxPeriodDays = 4;

    TitleSkirmish skirmish;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        if (GameManager.IsInternetVersion()) InitOnline();
        else InitOffline();
        control.backBtn = Bind("CloseBtn", Quit);

        string channel = Tavik.Instance.TavikChannelName;
        gcom.Text("channel").SetVar("version", (channel == Tavik.NoChannel ? "" : channel) + GameConfig.GetInstance().releaseVer);
        gcom.Child("agenotice").Visible = channel == "tamsiTV";
        if (TestBuild.IsOn) Bind("phpBtn", () => PhpTestPanel.Instance().Show(true)).Visible = true;
        skirmish = TitleSkirmish.Create();
        if (skirmish.IsAwaited) mono.StartSequence(RaiseCurtain());
        Audio.ChangeBGM("title");
    }

    public override void Show(bool show)
    {
        bool isNew = !gcom.Exists();
        base.Show(show);
        if (!show || !isNew || !gcom.Exists()) return;
        if (GameManager.IsInternetVersion()) TryGetServerConfig();
        else CheckAnnouce();
    }

    public override void Dispose()
    {
        ClientCommand.LoginAct = null;
        skirmish?.Owner.Destroy();
        base.Dispose();
    }

    public static void Quit()
    {
        if (!GameManager.LetPlatformAskToQuit()) Ui.AddNoticePanel("是否退出游戏？", showno: true, GameManager.QuitGame);
    }

    /// <summary>Enters the game, unless the save is from a later release than this.</summary>
    public void Start()
    {
        if (string.IsNullOrEmpty(Save.account.version)) Save.account.version = GameConfig.GetInstance().releaseVer;
        if (!float.TryParse(Save.account.version, out float saved)
            || !float.TryParse(GameConfig.GetInstance().releaseVer, out float release))
        {
            Refuse($"The save's version '{Save.account.version}' or the game's is no number", "版本号解析错误");
        }
        else if (release < saved)
        {
            Refuse("版本不正确，无法进行游戏", "此角色的版本与当前游戏版本不一致,请前往商店更新至最新版");
        }
        else
        {
            if (release > saved) Save.Atomically(() => Migrate(saved, release));
            if (GameManager.IsInternetVersion()) SettleLogin();
            TrueStart();
        }
    }

    /// <summary>Title and stage are painted while the first picture is already due. Nobody shall see one of them half done.</summary>
    IEnumerator RaiseCurtain()
    {
        var sky = gcom.Child("sky");
        sky.Visible = true;
        Camera.Main.Enabled = false;
        yield return Wait.Until(() => !skirmish.IsAwaited && UiRoot.Instance.IsComplete);
        Camera.Main.Enabled = true;
        gcom.Transition("raise").Play(() => sky.Visible = false);
    }

    void InitOffline()
    {
        SetFocusRow(Bind("StartBtn", Start));
        Bind("startBtn2", Start); // the board: as any arrow starts the game, so does a click on the picture
        control.upAction = control.downAction = control.leftAction = control.rightAction = Start;
    }

    void TrueStart()
    {
        GameManager.GetInstance().CheckSkip();
        GameManager.GetInstance().LoginHandle();
        Close();
        if (Lessons.Chain.Value == ChainState.Story)
        {
            GameManager.GetInstance().CheckGuide();
            return;
        }
        LoadingPanel.GetInstance().LoadingFake(() =>
        {
            MainMenu.SetSign();
            MainMenu.GetInstance().Show(true);
        }, next: MainMenu.GetInstance());
    }

    static void Refuse(string logged, string shown)
    {
        Log.Warning(logged);
        if (GameManager.IsInternetVersion()) NetManager.Disconnect();
        Ui.Tell(shown);
    }

    static void Migrate(float saved, float release)
    {
        Log.Warning("更新版本");
        NetManager.BehaviorRecord("verup", $"old:{saved}", $"new:{release}");
        var now = TimeUtil.GetNowTime();
        Save.RecoverPower(Data.CurrentMaxPower(), now);
        Save.ResetSaveDataVersion(saved);
        if (saved >= NewLadderVersion || release < NewLadderVersion) return;

        Save.UpdateOrangeActivityID(0, add: false, clear: true);
        Save.ResetSceneSave();
        Save.UpdateActivityBoxActiveAndTime(Save.account.boxtaskactive / OldBoxPointsPerNew, now.AddDays(-BoxPeriodDays));
        if (Save.GetGuideSaveByID(Data.GetGuideInfoByName("BattleBtn").id) is not { state: 1 }) return;
        NetManager.BehaviorRecord("hRank", $"{Save.account.highestRank}", "");
        Save.ResetRank();
        Settings.Set($"ResetRank{NetManager.GetCharacterId()}", 1); // the lobby tells the player
        Settings.Flush();
    }
}
