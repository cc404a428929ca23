/*
 * Plays one transition over the icons of the given runes. Open stores them before Show because
 * Init reads them. The panel stays locked until the transition ends, and the close button is put
 * into the focus area then.
 */
namespace Lampshore.Game;

/// <summary>The three runes of <see cref="ComposePanel"/> fly together.</summary>
public sealed class ComposeActionPanel() : ScreenPanel<ComposeActionPanel>("Rune", "ComposeActionPanel")
{
    RuneInfo[] list;

    public void Open(RuneInfo[] runes)
    {
        list = runes;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        foreach (var (index, rune) in list.Index()) gcom.Loader($"n{index + 1}").Source = rune.GetIconUrl();
        var done = Bind("n4.n3", Close);
        SetFocusRow().backBtn = done;
        Lock(true);
        gcom.Transition("t2").Play(() =>
        {
            Lock(false);
            control.Fill(1, [done]);
        });
    }
}
