namespace Lampshore.Game;

/// <summary>A choice among the kinds of task, of which only one leads anywhere. No screen opens it.</summary>
public sealed class TaskChoosePanel() : ScreenPanel<TaskChoosePanel>("main", "TaskChoosePanel")
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        var daily = Bind("Signbtn", () => MissionPanel.GetInstance().Open(MissionShowType.Daily));
        SetFocusRow(gcom.Child("DailyTaskBtn"), daily, gcom.Child("DailyChooseBtn"), gcom.Child("BoxTaskBtn"));
        control.backBtn = Bind("CloseBtn", Close);
    }
}
