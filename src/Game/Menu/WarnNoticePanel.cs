namespace Lampshore.Game;

/// <summary>What the player would leave undone.</summary>
public enum ExitWarning { DailyTasks, RankedChest, BoxTasks, None }

/// <summary>The hostess asks whether the player really wants to leave, and suggests one thing to do instead.</summary>
public sealed class WarnNoticePanel() : ScreenPanel<WarnNoticePanel>("main", "WarnNoticePanel")
{
    ExitWarning type;
    Action? YesAction, chosen;

    public void Refresh(ExitWarning type, Action yesact, bool defaultno = false)
    {
        this.type = type;
        YesAction = yesact;
        Show(true);
        if (defaultno) control.ChangeChooseBtn(control.backBtn.Get<TVBtnG>());
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetControllerState("c1", (int)type);
        UiObject[] answers = [Bind("notice.GoBtn", Go), Bind("notice.YesBtn", Yes), Bind("notice.NoBtn", No)];
        SetFocusRow(answers.Where(answer => answer.Visible)).backBtn = answers[^1];
        Ui.HostessShow(gcom, gcom.Child("npcGraph"));
        Ui.HostessIdle(0);
    }

    /// <summary>The screen opens before this closes, so that no prompt of the hub slips in between.</summary>
    public void Go()
    {
        var entries = MainMenu.Entries;
        var tab = type == ExitWarning.DailyTasks ? MissionShowType.Daily : MissionShowType.Box;
        if (type == ExitWarning.RankedChest) entries.Ranked.Enter(entries.Ranked.Open);
        else entries.Missions.Enter(() => MissionPanel.GetInstance().Open(tab));
        Close();
    }

    public void Yes()
    {
        chosen = YesAction;
        Close();
    }

    public void No() => Close();

    /// <summary>She goes first: the hub's next prompt may want her.</summary>
    protected override void Hidden()
    {
        Ui.HostessHide();
        base.Hidden();
    }

    protected override void Closed() => chosen?.Invoke();
}
