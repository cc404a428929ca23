namespace Lampshore.Game;

// What the title screen has to tell, each when the one before is closed: the privacy policy, the announcements, the notes of the release.
public sealed partial class StartPanel
{
    /// <summary>Keys of <see cref="Settings"/>: the policy has been shown; how often the notes of the release have.</summary>
    public const string PolicySetting = "ShowPrivate", ReleaseNotesSetting = "ShowNewAnnouce";

    public const int StartsWithReleaseNotes = 5;

    /// <summary>The server's configuration asks for the privacy policy.</summary>
    bool showPrivate;

    void CheckAnnouce()
    {
        gcom.Child("privatebtn").Visible = showPrivate;
        if (!showPrivate || Settings.Get(PolicySetting) != 0)
        {
            GetAnnouceList(click: false);
            return;
        }
        ShowPrivateLaw(nf: true);
        Settings.Set(PolicySetting, 1);
        Settings.Flush();
    }

    /// <param name="nf">For the first time: it must be read, and the announcements follow.</param>
    void ShowPrivateLaw(bool nf) =>
        AnnoucePanel.GetInstance().Refresh([new("隐私政策", PrivacyPolicy.Text)], nf, nf ? () => GetAnnouceList(click: false) : null);

    /// <summary>When the request fails nothing is said, and nothing follows.</summary>
    void GetAnnouceList(bool click)
    {
        Action? next = click ? null : CheckNewAnnouce;
        if (!GameManager.IsInternetVersion() || PlatformConfig.isNoServerSaveData())
        {
            next?.Invoke();
            return;
        }
        HttpLoadingPanel.GetInstance().Show(true);
        GameHttp.GetInstance().GetAnnouce(list =>
        {
            if (Current != this) return;
            if (list.Count > 0) AnnoucePanel.GetInstance().Refresh(list, nf: false, next);
            else if (click) Ui.Tell("目前没有公告");
            else CheckNewAnnouce();
        });
    }

    static void CheckNewAnnouce()
    {
        int shown = Settings.Get(ReleaseNotesSetting);
        if (shown >= StartsWithReleaseNotes) return;
        ShowNewAnnouce();
        Settings.Set(ReleaseNotesSetting, shown + 1);
        Settings.Flush();
    }

    static void ShowNewAnnouce() => NoticeHeroLevelPanel.GetInstance().Open([], act: null);
}
