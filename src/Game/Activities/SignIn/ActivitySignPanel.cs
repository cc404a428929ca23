namespace Lampshore.Game;

/// <summary>Comes once a day, and hands the newcomer the next of the seven rewards without being asked.</summary>
public sealed class ActivitySignPanel() : ScreenPanel<ActivitySignPanel>("Activity", "ActivitySignPanel")
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        var close = Bind("CloseBtn", Close);
        SetFocusRow(close).backBtn = close;
        Lock(true);
        new ActivitySignCom(gcom.Component("n9")).GetReward(done: () =>
        {
            close.Visible = true;
            Lock(false);
            if (control.IsLive) control.showChooseBtn(true);
        });
    }
}
