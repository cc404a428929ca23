/*
 * Builds the title screen and decides whether a save may be played. Init sets up the online or the
 * offline controls, and the first Show goes on to the server's configuration or the announcements.
 * Both ways lead to Start, offline from a button and online once the save is loaded. Start
 * compares the save's release with the running one, then refuses, or upgrades where needed and
 * lets TrueStart open the guide or the main menu.
 */
using System.Collections;

namespace Lampshore.Game;

/// <summary>The title screen: the game's name over a bout of heroes, and the way in.</summary>
public sealed partial class StartPanel() : ScreenPanel<StartPanel>("start", "StartPanel", stacking: Stacking.Root)
{
    /// <summary>
    /// Init creates it and Dispose destroys it; it is still null if Init was not reached.
    /// </summary>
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
        gcom.Child("agenotice").Visible = channel == PlatformConfig.Tamsi;
        if (TestBuild.IsOn) Bind("phpBtn", () => PhpTestPanel.Instance().Show(true)).Visible = true;
        skirmish = TitleSkirmish.Create();
        if (skirmish.IsAwaited) mono.StartSequence(RaiseCurtain());
        Audio.ChangeBGM("title");
    }

    /// <summary>
    /// The requests belong to a panel just built: showing one that already exists does not repeat
    /// them. gcom is checked again in case base.Show has left none.
    /// </summary>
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
        // A save without a version takes that of this release, so it is not refused as unreadable.
        if (string.IsNullOrEmpty(Save.account.version)) Save.account.version = GameConfig.GetInstance().releaseVer;
        if (!Release.TryParse(Save.account.version, null, out var saved))
        {
            Refuse($"The save's version '{Save.account.version}' is no release", "版本号解析错误");
        }
        else if (Save.IsOfLaterRelease)
        {
            Refuse("版本不正确，无法进行游戏", "此角色的版本与当前游戏版本不一致,请前往商店更新至最新版");
        }
        else
        {
            if (saved < Release.Current) Upgrade(saved);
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
        // Both the skirmish on the stage and the interface must be ready. Until then the camera
        // stays off and the sky is the cover.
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
        App.CheckSkip();
        App.LoginHandle();
        Close();
        // During the story the guide takes over and the main menu is not opened.
        if (Lessons.Chain.Value == ChainState.Story)
        {
            App.CheckGuide();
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
        // Online the login has already gone through by now, so a refusal has to end the
        // connection.
        if (GameManager.IsInternetVersion()) NetManager.Disconnect();
        Ui.Tell(shown);
    }

    static void Upgrade(Release saved)
    {
        Log.Warning("更新版本");
        NetManager.BehaviorRecord("verup", $"old:{saved}", $"new:{Release.Current}");
        // Read before the reset, which may change it, so that the record holds the old rank. If
        // the reset returns false, neither the rank record nor the lobby's flag is written.
        int highestRank = Save.account.highestRank;
        if (!Save.ResetSaveDataVersion(saved)) return;
        NetManager.BehaviorRecord("hRank", $"{highestRank}", "");
        Settings.Set($"ResetRank{NetManager.GetCharacterId()}", 1); // the lobby tells the player
        Settings.Flush();
    }
}
