namespace Lampshore.Game;

/// <summary>An empty screen, on which to try a widget out.</summary>
public sealed class MyTestPanel() : TestScreen<MyTestPanel>("TestPanel1", "TestPanel")
{
    public static MyTestPanel Instance() => GetInstance();

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        SetFocusRow(gcom.Child("CloseBtn"));
        BindClose();
    }
}
