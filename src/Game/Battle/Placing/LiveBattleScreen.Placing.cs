/*
 * Answers the screen's questions about placing from whichever panels and lessons are running, and
 * keeps no state of its own. Pressing a bench hero opens the arrow menu over its cell, and the
 * carrying itself is handed to TeamPanel.
 */
namespace Lampshore.Game;

// Bringing heroes from the bench to the board.
public sealed partial class LiveBattleScreen
{
    public override bool IsPlacing => TeamPanel.Current?.current != null;

    public override bool IsFormationListOpen => FormationPanel.Current != null;

    public override bool IsPlacementLessonRunning => Guide01Trigger3.IsRunning;

    public override void OpenBenchMenu(int slot, int price, Action deploy, Action? sell)
    {
        if (!BattlePanel.CanArrange) return;
        bool inLesson = IsPlacementLessonRunning;
        // Slots count from 1 and the list from 0, so slot 1 is readyherolist[0].
        var cell = BattlePanel.Existing.readyherolist[slot - 1].gcom;
        var menu = DirChoosePanel.GetInstance();
        menu.Refresh(() => cell.RootCenter, up: deploy, right: sell, ok: inLesson ? deploy : null);
        menu.ShowPrice($"x{price}");
        menu.left.Visible = menu.down.Visible = false;
        menu.backLocked = inLesson;
    }

    public override void ConfirmSale(Action yes) => Preparation.ConfirmSale(yes);

    public override void OpenByHandCard(Hero hero, Action<Grid> dropped) => TeamPanel.GetInstance().OpenByHandCard(hero, dropped);
}
