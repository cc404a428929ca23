/*
 * Hosts a SignInComponent in a popup, draws it once and then lets the panel's update drive its
 * Tick, with the focus starting on the last button.
 */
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

        var close = Bind("close", Close);
        var calendar = new SignInComponent(gcom.Component("signInCom")) { Finished = Leave };
        calendar.Refresh();
        mono.OnUpdate = calendar.Tick;
        SetFocusBelow(wayOut: close, calendar.gcom.Button("signInBtn"));
        control.ChangeChooseBtn(control.buttons[^1]);

        // A member has nothing left to claim; others stay, with the focus on close, and can still
        // choose the membership offer.
        void Leave()
        {
            if (Save.IsVip()) Close();
            else control.ChangeChooseBtn(close.Get<TVBtnG>());
        }
    }
}
