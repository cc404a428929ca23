namespace Lampshore.Game;

/// <summary>The hostess points the player to something that waits: finished tasks, a hero who can awaken.</summary>
public sealed class NoticeNpcPanel() : ScreenPanel<NoticeNpcPanel>("Lib", "NoticeNpcPanel")
{
    const int AwakeningLook = 2;

    Action? YesAction, NoAction;

    /// <summary>The question stands, and the hostess with it.</summary>
    bool isAsking;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        OpenAlphaAnim = true;
        SetUIAttribute(fullUI: true, canbeHiden: true);
        SetFocusRow(Bind("YesBtn", Yes), Bind("NoBtn", No));
    }

    public void Refresh(string content, bool showno, Action yesact, Action? noact = null)
    {
        Show(true);
        YesAction = yesact;
        NoAction = noact;
        isAsking = true;
        gcom.Text("content").Text = content;
        GetController("c1").Page = showno ? "yesno" : "yes";
        control.backBtn = gcom.Child(showno ? "NoBtn" : "YesBtn");
        control.ChangeChooseBtn(gcom.Child("YesBtn").Get<TVBtnG>());
        AudioManager.GetInstance().PlaySound(showno ? "ui/ui_alarm_quest" : "ui/ui_alarm_mail");
        Ui.HostessShow(gcom, gcom.Child("npcGraph"));
        Ui.HostessSpeak(SpeakType.Null, default); // a motion without a bubble: the words are on the screen
    }

    public void ChangeToAwakeType()
    {
        SetControllerState("c2", AwakeningLook);
        gcom.Graph("magic").Host(UIManager.InitFx("MagicCircle", new(100)));
    }

    public void Yes() => Answer(YesAction);

    public void No() => Answer(NoAction);

    protected override void Hidden()
    {
        StopAsking();
        base.Hidden();
    }

    /// <summary>The action runs while this still covers the screen below. It may borrow the hostess, or ask the next question.</summary>
    void Answer(Action? action)
    {
        StopAsking();
        Guard.Run(action);
        if (!isAsking) Close();
    }

    void StopAsking()
    {
        if (isAsking) Ui.HostessHide();
        YesAction = NoAction = null;
        isAsking = false;
    }
}
