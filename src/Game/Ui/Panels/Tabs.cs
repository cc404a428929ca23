namespace Lampshore.Game;

/// <summary>Buttons of which one is lit, by the page 1 of its controller <paramref name="lit"/>.</summary>
/// <param name="chosen">Runs when another tab is lit.</param>
public sealed class Tabs(IReadOnlyList<UiComponent> buttons, string lit, Action<int> chosen)
{
    public IReadOnlyList<UiComponent> Buttons => buttons;

    public int Index { get; private set; } = -1;

    /// <param name="followsFocus">The focus lights a tab; otherwise only OK and the pointer do.</param>
    /// <param name="again">Runs when the lit tab is pressed.</param>
    /// <param name="whyShut">What a click on a tab that is still shut is told; such a tab belongs in no focus table.</param>
    public Tabs Bind(bool followsFocus, Action? again = null, Func<int, string?>? whyShut = null)
    {
        foreach (var (index, button) in buttons.Index())
        {
            button.SetClick(() =>
            {
                if (whyShut?.Invoke(index) is { } reason) Ui.Notice(reason);
                else if (index == Index) again?.Invoke();
                else Press(index, followsFocus);
            });
            if (!followsFocus) continue;
            var focus = UIManager.AddTvBtnG(button);
            focus.ShowV = false; // tabs stand close together
            focus.tvonchoose = () => Choose(index);
        }
        return this;
    }

    public void Choose(int index)
    {
        if (index == Index) return;
        Index = index;
        foreach (var (place, button) in buttons.Index()) button.Controller(lit).IsOn = place == index;
        chosen(index);
    }

    /// <summary>The pointer brings no focus along while the keys are off for a moment, and it must not stay in a page that goes.</summary>
    void Press(int index, bool followsFocus)
    {
        if (followsFocus) UIControlG.FocusWithinScreen(UIManager.AddTvBtnG(buttons[index]));
        Choose(index);
    }
}
