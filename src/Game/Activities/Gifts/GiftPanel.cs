namespace Lampshore.Game;

/// <summary>The stall at which gift codes are redeemed offline. Online the settings have a box for them.</summary>
public sealed class GiftPanel() : ScreenPanel<GiftPanel>("gift", "GiftPanel")
{
    /// <summary>What the test-pay codes make every purchase, in their order.</summary>
    static readonly int[] testProducts = [10, 10];

    public UiTextInput textField { get; private set; }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        Ui.AddAccountBar(gcom.Component("account"));
        textField = gcom.Input("scaler.input.title");
        var box = Bind("scaler.input", () => ScreenKeyboard.Open(textField));
        UIManager.AddTvBtnG(box).btntype = btnType.INPUT;
        var submit = Bind("scaler.Button", () => GiftCodes.Submit(textField, testProducts));
        var close = Bind("scaler.CloseBtn", Close);
        control = ControlUITVG.On(gcom).Fill(columns: 2, [box, box, submit, close], startY: 1);
        control.backBtn = close;
        control.isGetOldBut = false;
        textField.Submitted += () => control.ChangeChooseBtn(UIManager.AddTvBtnG(submit));
    }
}
