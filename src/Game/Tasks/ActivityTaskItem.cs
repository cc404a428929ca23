namespace Lampshore.Game;

/// <summary>The row of a daily, box or master task. Its button claims a finished task, and else leads to where it is done.</summary>
public sealed class ActivityTaskItem : GPanelBase
{
    readonly TaskLine task;
    readonly Action claim;

    /// <param name="claim">Runs only for a task that can be claimed, and has to fill the list anew.</param>
    public ActivityTaskItem(UiComponent row, TaskLine task, Action claim)
    {
        Init(row);
        this.task = task;
        this.claim = claim;
        button = Bind("button", Onclick);

        SetControllerState("state", (int)task.State);
        gcom.Text("name").Text = task.Name;
        gcom.Text("desText").Text = TaskGoal.OnPaper(task.Text);
        gcom.Text("jindu").Text = TaskGoal.Fraction(task.Progress, task.Target);
        gcom.Progress("bar").Value = TaskGoal.Percent(task.Progress, task.Target);

        tvbtns = [.. RewardItem.Fill(gcom.List("list"), task.Rewards).Select(item => item.gcom)];
        if (task.State != ClaimState.Claimed) tvbtns.Add(button);
    }

    public UiComponent button { get; }

    /// <summary>What may take the focus, from left to right.</summary>
    public List<UiObject> tvbtns { get; }

    public void Onclick()
    {
        if (task.State == ClaimState.Claimable) claim();
        else if (task.State == ClaimState.Open) TaskWay.GetTaskWayAction(task.Type, task.Extra);
    }
}
