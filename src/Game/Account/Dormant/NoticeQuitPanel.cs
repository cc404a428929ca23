/*
 * Holds one question and one pending action: Refresh shows the panel and stores both, Yes runs the
 * action and then leaves the same way as No, which clears it and closes. The resolution buttons
 * apply at once and leave the question open.
 */
namespace Lampshore.Game;

/// <summary>Asks before leaving, and online offers three resolutions to a player who may be leaving because the game stutters.</summary>
public sealed class NoticeQuitPanel() : ScreenPanel<NoticeQuitPanel>("Lib", "NoticeQuitPanel", UiOrder.Dialog)
{
    Action? YesAction;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var no = Bind("notice.NoBtn", No);
        // No is entered twice to fill the three columns, so that the resolutions make a second
        // row: Yes, No, No above low, medium, high.
        SetFocusGrid(columns: 3, Bind("notice.YesBtn", Yes), no, no,
            Offer("n19", ResolutionType.LOW), Offer("n20", ResolutionType.MEDIUM), Offer("n21", ResolutionType.HIGH)).backBtn = no;
        gcom.Child("n22").Visible = GameManager.IsInternetVersion();

        UiObject Offer(string button, ResolutionType type) => Bind(button, () => ChangeResolution(type));
    }

    public void Refresh(string content, Action yesact)
    {
        Show(true);
        gcom.Text("notice.content").Text = content;
        YesAction = yesact;
        AudioManager.GetInstance().PlaySound("ui/ui_alarm_quest");
    }

    public void Yes()
    {
        // Must come before No, which sets the action to null.
        Guard.Run(YesAction);
        No();
    }

    public void No()
    {
        YesAction = null;
        Close();
    }

    public static void ChangeResolution(ResolutionType type)
    {
        var (width, height) = type switch { ResolutionType.LOW => (1024, 576), ResolutionType.MEDIUM => (1280, 720), _ => (1920, 1080) };
        GameManager.SetScreenResolution(width, height);
    }
}
