/*
 * Puts a single BoxTaskPanel on a screen of its own: Init builds the page in "boxCom" and joins it
 * to the focus table of the close button, and Show gives the page the focus each time the screen
 * appears.
 */
namespace Lampshore.Game;

/// <summary>The four-day track without the mission screen's tabs. No screen leads here.</summary>
public sealed class BoxTaskScreen() : ScreenPanel<BoxTaskScreen>("Mission", "BoxTaskPanel")
{
    BoxTaskPanel page;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        WaitsForLevelUp = true;
        Ui.AddAccountBar(gcom.Component("account"));
        var close = Bind("CloseBtn", Close);
        SetFocusRow(close).backBtn = close;
        page = new(this, gcom.Component("boxCom"));
        page.Adjoin(control);
        page.Selected();
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (show) page.control.Focus();
    }
}
