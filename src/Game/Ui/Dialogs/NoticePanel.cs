namespace Lampshore.Game;

/// <summary>The confirm dialog, raised through <see cref="UIManager.AddNoticePanel"/>. Several can be open, one above the other.</summary>
public sealed class NoticePanel() : ScreenPanel("Lib", "NoticePanel", UiOrder.Dialog)
{
    UiComponent yesButton, noButton;
    Action? YesAction, NoAction;
    bool yes;

    public string Content => gcom.Text("notice.content").Text;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        yesButton = Bind("notice.YesBtn", Yes);
        noButton = Bind("notice.NoBtn", No);
        SetFocusRow(yesButton, noButton).backBtn = yesButton; // known before it takes the focus: a mere message needs no second OK
    }

    public void Refresh(string content, bool showno, Action? yesact, bool defaultno, bool isMoney, Action? noact,
        string yesStr, string noStr)
    {
        UIControlG.InterruptLesson(this);
        Show(true);
        YesAction = yesact;
        NoAction = noact;
        gcom.Text("notice.content").Text = content;
        yesButton.Title = yesStr;
        noButton.Title = noStr;
        GetController("c1").Page = showno ? "yesno" : "yes";
        GetController("c2").Page = isMoney && PlatformConfig.isPayWarning() ? "pay" : "plain";
        control.backBtn = showno ? noButton : yesButton;
        bool isOnlyRead = !showno && yesact == noact;
        BackByClick = isOnlyRead ? BackByClick.OnShade : BackByClick.Nowhere;
        AudioManager.GetInstance().PlaySound(showno ? "ui/ui_alarm_quest" : "ui/ui_alarm_mail");

        bool startsOnNo = showno && (defaultno || isMoney && PlatformConfig.isPayDefaultNo());
        gcom.Child("n11").Visible = !startsOnNo && !Input.UsesPointer;
        if (startsOnNo) control.ChangeChooseBtn(noButton.Get<TVBtnG>());
        control.ActsAtOnce = isMoney;
        if (showno) UIControlG.NoteOpened(control, isFinal: true); // its focus is on more than the way out only now
    }

    public void Yes() => Answer(true);

    public void No() => Answer(false);

    /// <summary>The lesson gets its keys back first, or the screen below would take the returning focus for its own.</summary>
    protected override void Hidden()
    {
        UIControlG.ResumeLesson(this);
        base.Hidden();
    }

    protected override void Closed() => Guard.Run(yes ? YesAction : NoAction);

    void Answer(bool agreed)
    {
        if (IsDismissed) return;
        yes = agreed;
        Close();
    }
}
