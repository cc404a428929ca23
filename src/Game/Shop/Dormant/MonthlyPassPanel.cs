namespace Lampshore.Game;

/// <summary>A monthly pass that no screen opens. Its button sells nothing: it only turns to "bought".</summary>
public sealed class MonthlyPassPanel() : ScreenPanel<MonthlyPassPanel>("Activity", "MonthlyPassPanel")
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow(Bind("body.buyBtn", ShowBought)).backBtn = Bind("body.closeBtn", Close);
    }

    void ShowBought()
    {
        GetController("buyState").IsOn = true;
        gcom.Child("body.buyBtn").Touchable = false;
        SetFocusRow();
    }
}
