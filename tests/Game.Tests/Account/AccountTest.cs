using Lampshore.Tests.Net;

namespace Lampshore.Tests.Account;

/// <summary>Online play as a player gets to it: from the title screen, by keys.</summary>
public abstract class AccountTest : OnlineTest
{
    protected static StartPanel Title => StartPanel.Current;
    protected static MainMenu Hub => MainMenu.Current;

    /// <summary>Shows the title, which has nothing to announce.</summary>
    protected void OpenTitle()
    {
        Server.State.ShowsPrivacyPolicy = false;
        Server.State.Announcements.Clear();
        Settings.Set(StartPanel.ReleaseNotesSetting, StartPanel.StartsWithReleaseNotes);
        Startup.ShowFirstScreen();
        Settle();
    }

    /// <summary>Presses the button of that name on the screen in front.</summary>
    protected void Choose(string button) => Choose(Front.gcom.Child(button));

    /// <summary>A player well into the game stands in the hub.</summary>
    protected void EnterHub(LoginType type = LoginType.Phone)
    {
        Enter(type: type);
        Staging.Veteran();
        OpenHub();
        AwaitServer();
    }

    protected void OpenFromHub(HubEntry entry)
    {
        Choose(Hub.ButtonOf(entry));
        Settle();
        AwaitServer();
    }

    protected void AwaitDialog(string text)
    {
        Await(() => Ui.ContainNoticePanel());
        Assert.Equal(text, FrontName);
    }

    protected static string TextOf(GPanelBase screen, string child) => screen.gcom.Text(child).FilledText;
}
