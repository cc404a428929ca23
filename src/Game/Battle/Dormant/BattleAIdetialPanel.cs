namespace Lampshore.Game;

/// <summary>A page of lines on what a computer player has done, for developers. No screen opens it.</summary>
public sealed class BattleAIdetialPanel() : ScreenPanel<BattleAIdetialPanel>("battle", "BattleAIdetialPanel")
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        var close = Bind("closeBtn", Close);
        SetFocusRow(close).backBtn = close;
        BattleRulePanel.ScrollByQuarters(control, gcom.Component("n8").Scroll);
    }

    public void Open(IEnumerable<string> lines)
    {
        Show(true);
        gcom.Text("n8.n16").Text = string.Concat(lines.Select(line => line + "\n"));
    }
}
