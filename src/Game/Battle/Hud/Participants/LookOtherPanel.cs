/*
 * Builds one entry for each participant but the player, once, in Init, and lays them out as a grid
 * of two columns for the focus. Later changes go to the matching entry through RefreshFieldStatus,
 * which does not sort again: a participant who falls keeps his place while the panel is open.
 */
namespace Lampshore.Game;

/// <summary>All other participants, the living first. Choosing one shows its field.</summary>
public sealed class LookOtherPanel() : ScreenPanel<LookOtherPanel>("battle", "LookOtherPanel")
{
    const int Columns = 2;

    public readonly List<OtherPlayerUI> statuslist = [];

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var match = BattleManager.GetInstance();
        foreach (var field in match.fieldlist.Concat(match.deadfieldlist).Where(field => !field.isSelf()))
        {
            var entry = new OtherPlayerUI();
            entry.Init(gcom.List("list").AddItem());
            entry.Refresh(field);
            statuslist.Add(entry);
        }
        SetFocusGrid(Columns, statuslist.Select(entry => entry.gcom));
        // An odd number of entries leaves the last row short: seven make three full rows and one
        // single entry.
        control.IrregularArray = statuslist.Count % Columns != 0;
        control.backBtn = Bind("CloseBtn", Close);
    }

    public void RefreshFieldStatus(BattleField field) => statuslist.Find(entry => entry.battlefield == field)?.Refresh();
}
