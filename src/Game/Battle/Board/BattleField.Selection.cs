using static Lampshore.Game.Board;

namespace Lampshore.Game;

// Bench and board under the remote: what a bench slot does, and where the focus goes between the two. Slots count from 1 here.
public sealed partial class BattleField
{
    /// <summary>The state of the first lessons from which the bench's menu sells.</summary>
    const int FirstStateWithSaleMenu = ChainState.Arranging;

    const int BottomRow = BoardLayout.Rows - 1, SlotsUnderAColumn = 2;

    /// <summary>A bench slot gains the focus: its hero glints, and all others of another kind turn grey.</summary>
    public void ReadyHeroOnChoose(int posid)
    {
        var hero = readyherolist[posid - 1];
        Hud.ShowHeroDetial(Hud.IsOfferOpen || Hud.IsFormationListOpen ? null : hero);
        hero?.StartHeroGlintEffect();
        if (hero == null) RefreshArea(GridType.CANCHOOSE, Enemy: false, close: !Hud.IsOfferOpen);
        else RefreshArea(GridType.CANTUSE, Enemy: false, close: !Hud.IsOfferOpen, hideunused: true, posid - 1, chooseId: hero.heroinfo.id);
    }

    public void ReadyHeroOnChooseFalse(int posid) => readyherolist.ElementAtOrDefault(posid - 1)?.StopHeroGlintEffect();

    /// <summary>A bench slot is pressed: its hero can be deployed or sold.</summary>
    public void ReadyHeroOnClick(int posid)
    {
        heroposid = posid;
        if (readyherolist[posid - 1] is not { } hero)
        {
            Audio.PlaySound("ui/cant");
            return;
        }
        bool sells = !Hud.IsPlacementLessonRunning && Lessons.Chain.Value >= FirstStateWithSaleMenu;
        Hud.OpenBenchMenu(posid, PriceOf(hero), upact, sells ? () => AskToSell(hero) : null);
    }

    /// <summary>Lets the player pick a cell for the hero of the slot that was pressed last.</summary>
    public void upact()
    {
        if (readyherolist[heroposid - 1] is { } hero) Hud.OpenByHandCard(hero, cell => Deploy(hero, cell));
    }

    /// <summary>The same without the slot's menu.</summary>
    public void TakeFromBench(int posid)
    {
        heroposid = posid;
        upact();
    }

    /// <summary>That hero's slot; the last slot of an empty bench.</summary>
    public int GetReadyFirstHeroGridIndex() =>
        readyherolist.FindLastIndex(hero => hero != null) is >= 0 and var slot ? slot + 1 : readyherolist.Count;

    /// <summary>The foremost own hero's cell, the lowest of several; without a hero, the lowest of the front column.</summary>
    public Grid ChooseDefaultHasHeroGrid() => FirstTaken(board.Scan(FrontToBack, RowsFromTop.Reverse())) ?? grids[BottomRow, FrontColumn];

    /// <summary>The foremost own hero's cell in these rows; without one, the front cell of the first.</summary>
    public Grid GetRightGridHasHeroByYOrder(int[] yOrder) =>
        board.Scan(FrontToBack, yOrder).FirstOrDefault(cell => cell.GetFirstHero() != null)
        ?? grids[yOrder.FirstOrDefault(MiddleRow + 1), FrontColumn];

    /// <summary>The nearest own hero's cell within the cone that opens below or above a cell.</summary>
    /// <param name="checkCurrent">A hero on the cell itself is nearest.</param>
    public Grid? GetNearestGrid(bool down, Grid currentGrid, bool checkCurrent)
    {
        if (checkCurrent && currentGrid.GetFirstHero() != null) return currentGrid;
        int row = currentGrid.yindex;
        int column = currentGrid.xindex;
        return myherolist.Select(hero => hero.currentgrid).Where(InCone).MinBy(cell => (SquaredDistance(cell), cell.xindex));

        bool InCone(Grid cell)
        {
            int rows = down ? cell.yindex - row : row - cell.yindex, leftmost = column - (rows + row % 2) / 2;
            return rows > 0 && cell.xindex >= leftmost && cell.xindex <= leftmost + rows;
        }

        int SquaredDistance(Grid cell) => (cell.yindex - row) * (cell.yindex - row) + (cell.xindex - column) * (cell.xindex - column);
    }

    /// <summary>Where the focus goes up from a bench slot: to the nearest hero above, or the lowest of all, or the cell above.</summary>
    public Grid GetReadyUpToTeamDefaultGrid(int xIndex)
    {
        var above = grids[BottomRow, Math.Max(xIndex, 0) / SlotsUnderAColumn + 1];
        return GetNearestGrid(down: false, above, checkCurrent: true)
            ?? myherolist.Select(hero => hero.currentgrid).MinBy(cell => (-cell.yindex, cell.xindex))
            ?? above;
    }

    /// <summary>
    /// The focus goes down from a cell, whose column and row count from 1, to the hero nearest to the two slots below it. An empty slot,
    /// where OK does nothing, gets it only if nobody sits on the bench.
    /// </summary>
    public void TeamToReadyControllerSelectGrid(int xIndex, int yIndex)
    {
        int below = (yIndex is 2 or 4 ? xIndex + 1 : xIndex) switch { 2 => 3, 3 or 4 => 5, _ => 1 };
        var taken = Enumerable.Range(1, readyherolist.Count).Where(slot => readyherolist[slot - 1] != null);
        Hud.FocusBenchSlot(taken.DefaultIfEmpty(below).MinBy(slot => Math.Abs(2 * (slot - below) - 1)));
    }

    /// <summary>A hero of the board goes to another cell, and whoever stood there to the one it left.</summary>
    public void MoveHero(Hero hero, Grid cell)
    {
        var origin = hero.currentgrid;
        var occupant = cell.GetFirstHero();
        hero.LeaveCurrentGrid();
        occupant?.initgrid = origin;
        occupant?.ChangeGrid(origin, movenow: true);
        hero.initgrid = cell;
        hero.ChangeGrid(cell, movenow: true);
        origin.Refresh(origin.IsEmpty() ? GridType.CANCHOOSE : GridType.HASHERO);
        ShowArrival(hero);
        formationInfoVo.Reset();
    }

    /// <summary>Whoever stood on the cell takes the hero's place on the bench. The team then follows no formation any more.</summary>
    void Deploy(Hero hero, Grid cell)
    {
        int slot = readyherolist.IndexOf(hero);
        var occupant = cell.GetFirstHero();
        SetOn(hero, cell, true);
        RemoveCard(hero);
        occupant?.Down(slot);
        EndRest();
        cell.GetFirstHero()?.ResetPos();
        cell.Refresh(GridType.HASHERO);
        formationInfoVo.Reset();
    }

    void AskToSell(Hero hero)
    {
        if (hero.star < Hero.MostStars)
        {
            Sell(PriceOf(hero), hero);
            return;
        }
        Hud.ShowHeroDetial(null);
        Hud.ConfirmSale(() => Sell(PriceOf(hero), hero));
    }
}
