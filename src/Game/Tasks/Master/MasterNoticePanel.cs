namespace Lampshore.Game;

/// <summary>The guide comes running to tell that a master task is done, and offers to lead to it.</summary>
public sealed class MasterNoticePanel() : ScreenPanel<MasterNoticePanel>("Lib", "MasterNoticePanel", UiOrder.MasterNotice)
{
    Action? YesAction, NoAction;

    /// <param name="yes">Runs when the task hub has opened. Without it a yes only closes the dialog.</param>
    public void Refresh(string text, Action? yes, Action? no)
    {
        YesAction = yes;
        NoAction = no;
        Show(true);
        gcom.Text("content").Text = text;
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var no = Bind("NoBtn", No);
        SetFocusRow(Bind("YesBtn", Yes), no).backBtn = no;

        var guide = GameManager.InitNpcSkeletonAnimation(skinAnimation: "run");
        gcom.Graph("npcGraph").Host(guide.Owner, 100);
        gcom.Transition("show").Play(() => guide.Play("idle", loop: true));
        Audio.PlaySound("Lib/spiritualism");
    }

    public void Yes()
    {
        if (YesAction != null) TaskWay.LeaveFor(() => TaskGatherPanel.GetInstance().Show(true));
        Guard.Run(YesAction);
        Close();
    }

    public void No()
    {
        Guard.Run(NoAction);
        Close();
    }
}
