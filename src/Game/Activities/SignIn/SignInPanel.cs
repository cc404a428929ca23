namespace Lampshore.Game;

/// <summary>The daily sign-in as the hub offers it.</summary>
public sealed class SignInPanel() : ScreenPanel<SignInPanel>("Activity", "SignInPanel")
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        checkPay = true;
        MainMenu.Current?.checkSignIn = false;
        Ui.AddAccountBar(gcom.Component("account"));

        var calendar = new SignInComponent(gcom.Component("signInCom")) { Finished = Close };
        calendar.Refresh();
        mono.OnUpdate = calendar.Tick;
        SetFocusRow(calendar.gcom.Button("signInBtn")).backBtn = Bind("close", Close);
    }
}
