namespace Lampshore.Game;

/// <summary>A screen for developers. In the shipped kind of build it does not open, whoever asks.</summary>
public abstract class TestScreen<T>(string item, string package = "test") : ScreenPanel<T>(package, item) where T : TestScreen<T>, new()
{
    public override void Show(bool show)
    {
        if (!show || TestBuild.IsOn) base.Show(show);
    }

    /// <summary>Binds the button that Back presses. The focus table must exist.</summary>
    protected void BindClose(string button = "CloseBtn") => control.backBtn = Bind(button, Close);

    /// <summary>OK raises the keyboard for the Kit's field of that name.</summary>
    protected UiComponent BindField(string name) => Bind(name, () => ScreenKeyboard.Open(gcom.Input(name + ".title")));
}
