namespace Lampshore.Game;

/// <summary>The row of a daily, box or master task. Its button claims a finished task, and else leads to where it is done.</summary>
public sealed class ActivityTaskItem : GPanelBase
{
    const int PrizesBesideCount = 2;

    readonly Action claim;

    /// <param name="claim">Runs only for a task that can be claimed, and has to fill the list anew.</param>
    public ActivityTaskItem(UiComponent row, TaskLine task, Action claim)
    {
        Init(row);
        this.claim = claim;
        button = Bind("button", Onclick);
        gcom.Text("name").Text = task.Name;
        gcom.Controller("full").IsOn = task.Rewards.Count > PrizesBesideCount;
        tvbtns = [.. RewardItem.Fill(gcom.List("list"), task.Rewards).Select(item => item.gcom)];
        if (task.State != ClaimState.Claimed) tvbtns.Add(button);
        Show(task);
    }

    public TaskLine Task { get; private set; }

    public UiComponent button { get; }

    /// <summary>What may take the focus, from left to right.</summary>
    public List<UiObject> tvbtns { get; }

    /// <summary>How far the task of this row has come.</summary>
    public void Show(TaskLine task)
    {
        Task = task;
        SetControllerState("state", (int)task.State);
        gcom.Text("desText").Text = TaskGoal.OnPaper(task.Text);
        gcom.Text("jindu").Text = TaskGoal.Fraction(task.Progress, task.Target);
        gcom.Progress("bar").Value = TaskGoal.Percent(task.Progress, task.Target);
    }

    public void Onclick()
    {
        if (Task.State == ClaimState.Claimable) claim();
        else if (Task.State == ClaimState.Open) TaskWay.GetTaskWayAction(Task.Type, Task.Extra);
    }
}
