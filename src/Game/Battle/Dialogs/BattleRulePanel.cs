/*
 * Shows one of two rule texts and writes the current settings into it, so that the text follows a
 * change of the constants. The index has to be stored before the screen is shown, because Init
 * picks the page, its scrolling and its numbers by it.
 */
namespace Lampshore.Game;

/// <summary>The rules of a match or of the adventure. Their numbers are the game's own.</summary>
public sealed class BattleRulePanel() : ScreenPanel<BattleRulePanel>("battle", "BattleRulePanel")
{
    public const int RankedRules = 0, AdventureRules = 1;

    int index;

    public void Open(int index)
    {
        this.index = index;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetControllerState("c1", index);
        var close = Bind("closeBtn", Close);
        SetFocusRow(close).backBtn = close;

        // An index other than RankedRules leads to the adventure's text.
        var page = gcom.Component(index == RankedRules ? "ruleCom" : "n12");
        ScrollByQuarters(control, page.Scroll);
        FillInNumbers(page);
    }

    /// <summary>Up and Down move a long text.</summary>
    internal static void ScrollByQuarters(ControlUITVG table, ScrollPane pane)
    {
        // Each press moves by a quarter of the range, so four presses cover all of it.
        table.upAction = () => pane.ScrollAlong(-pane.Range.Y / 4);
        table.downAction = () => pane.ScrollAlong(pane.Range.Y / 4);
    }

    static void FillInNumbers(UiComponent page)
    {
        var config = GameConfig.GetInstance();
        foreach (var rule in page.Items.OfType<UiComponent>())
        {
            var text = rule.Text("text");
            // The same six variables are set on each rule, whichever of them its text mentions.
            text.SetVar("health", config.chessplayerMaxHP);
            text.SetVar("prepare", config.RankHandleTime);
            text.SetVar("refresh", BattleField.RefreshCost);
            text.SetVar("rage", BattleField.FightSeconds);
            text.SetVar("drain", BattleField.ExhaustionSeconds);
            text.SetVar("bag", Player.BagSize);
        }
    }
}
