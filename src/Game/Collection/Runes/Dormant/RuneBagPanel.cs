/*
 * Shows a column of level buttons beside a grid of runes with the number held of each. Init builds
 * both focus areas and ties the buttons to ShowLevel, which refills the same list for the chosen
 * level. A click on a rune opens its details.
 */
namespace Lampshore.Game;

/// <summary>The runes of one level at a time. Nothing opens it: <see cref="RuneMenuPanel"/> has taken its place.</summary>
public sealed class RuneBagPanel() : ScreenPanel<RuneBagPanel>("Rune", "RuneBagPanel")
{
    const int Columns = 3;

    ControlUITVG listcontrol;

    public override void Show(bool show)
    {
        base.Show(show);
        // Hiding must not set the way back or resume the guide.
        if (!show) return;
        App.backtype = BackMainType.Rune;
        RuneGuide.Resume();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        Ui.AddAccountBar(gcom.Component("n128"));
        UiComponent[] levels = [.. Enumerable.Range(1, RuneInfo.TopLevel).Select(level => gcom.Button($"group{level}"))];
        SetFocusGrid(columns: 1, levels).backBtn = Bind("CloseBtn", Back);
        listcontrol = ControlUITVG.On(gcom.List("n81"));
        control.Adjoin(enterKey.Right, listcontrol);
        // Tabs count from 0 and levels from 1. The listcontrol must be assigned before this, as
        // its Focus is handed over here.
        new Tabs(levels, lit: "button", tab => ShowLevel(tab + 1)).Bind(followsFocus: true, again: listcontrol.Focus);
    }

    void Back()
    {
        // Back takes two steps from the grid: first to the level buttons, then out.
        if (UIControlG.NowShowControlUITV == listcontrol) control.Focus();
        else Close();
    }

    void ShowLevel(int level)
    {
        var runes = Data.GetLevelRune(level);
        var list = gcom.List("n81");
        list.ItemCount = runes.Count;
        foreach (var (index, rune) in runes.Index())
        {
            new RuneItem(list[index]).Refush(rune).ShowCount($"拥有：{RuneStock.Held(rune)}");
            list[index].SetClick(() => RuneDetailPanel.GetInstance().Open(rune));
        }
        // The number of runes can differ between levels, so the focus grid is rebuilt with the
        // list.
        listcontrol.Fill(Columns, list.Items);
        list.Scroll.SetY(0, animated: false);
    }
}
