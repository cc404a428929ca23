namespace Lampshore.Game;

// The arrows. With a hero in hand they go cell by cell; otherwise they leap to heroes, and lead off the board.
public sealed partial class TeamPanel
{
    /// <summary>By row: how the column changes on the way up and down. Both walk one zigzag, which never meets a hidden cell.</summary>
    static readonly int[] shiftUp = [0, 0, 1, -1, 1, -1, 0], shiftDown = [0, -1, 1, -1, 1, 0, 0];

    Grid Cell => currentbtn.grid;

    bool IsBrowsing => current == null;

    public void ControlUp()
    {
        var hero = IsBrowsing ? field.GetNearestGrid(down: false, Cell, checkCurrent: false) : null;
        MoveTo(hero ?? NextRow(-1, shiftUp));
    }

    public void ControlDown()
    {
        if (!IsBrowsing) MoveTo(NextRow(1, shiftDown));
        else if (field.GetNearestGrid(down: true, Cell, checkCurrent: false) is { } hero) MoveTo(hero);
        else LeaveDownwards();
    }

    public void ControlLeft() => MoveTo((IsBrowsing ? FirstHero(-1) : null) ?? Along(-1).FirstOrDefault());

    public void ControlRight()
    {
        var next = IsBrowsing && currentbtn.Hero == null ? FirstHero(1) : Along(1).FirstOrDefault();
        if (next == null && IsBrowsing) LeaveToTheRight();
        else MoveTo(next);
    }

    Grid? NextRow(int step, int[] shifts) => OwnCell(Cell.yindex + step, Math.Min(Cell.xindex + shifts[Cell.yindex], Columns - 1));

    /// <summary>The rest of the row in that direction, the nearest first.</summary>
    IEnumerable<Grid> Along(int step) =>
        Enumerable.Range(1, Columns).Select(distance => OwnCell(Cell.yindex, Cell.xindex + step * distance)).OfType<Grid>();

    Grid? FirstHero(int step) => Along(step).FirstOrDefault(cell => !cell.IsEmpty());

    Grid? OwnCell(int row, int column) => column < Columns && field.GetGrid(row, column) is { hidden: false } cell ? cell : null;

    void MoveTo(Grid? cell)
    {
        if (cell == null) return;
        Focus(cell);
        ControlUITVG.OnMove();
        Audio.PlaySound(cell.IsEmpty() ? "battle/ui_collect_mmr" : "battle/ui_collect_num1");
    }

    void LeaveToTheRight()
    {
        if (Offer is { } offer) offer.TakeFocus();
        else LeaveForBar();
    }

    void LeaveForBar() => LeaveForBar(Panel.teambtng);

    void LeaveForBar(TVBtnG? button)
    {
        Show(false);
        Preparation.FocusBar(button);
    }

    void LeaveDownwards()
    {
        if (BattleManager.GetInstance().HasFixedTeam || field.GetReadyHeroCount() == 0)
        {
            LeaveToTheRight();
            return;
        }
        var cell = Cell;
        Show(false);
        if (Offer is { } offer) UIControlG.GetInstance().closeUI(offer.gcom);
        field.TeamToReadyControllerSelectGrid(cell.xindex + 1, cell.yindex + 1);
    }
}
