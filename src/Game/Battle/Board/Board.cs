using static Lampshore.Game.BoardLayout;

namespace Lampshore.Game;

/// <summary>The cells of one field: which lie beside which, how far apart they are, and where a unit finds room.</summary>
public sealed class Board
{
    /// <summary>The middle row, and the own half's foremost column.</summary>
    public const int MiddleRow = Rows / 2, FrontColumn = FirstRivalColumn - 1;

    const int OwnMark = -1;

    public static readonly IReadOnlyList<int> RowsFromTop = [.. Enumerable.Range(0, Rows)];

    /// <summary>The columns of the own half.</summary>
    public static readonly IReadOnlyList<int> BackToFront = [0, 1, 2, 3], FrontToBack = [3, 2, 1, 0];

    static readonly (int Row, int Column)[]
        meleeCells = [(3, 3), (4, 3), (2, 3), (3, 2), (4, 2), (2, 2)],
        rangedCells = [(3, 1), (4, 0), (2, 0), (3, 2), (4, 1), (2, 1)];

    /// <summary>By row and column; the hidden cells are among them.</summary>
    public readonly Grid[,] Grids = new Grid[Rows, Columns];

    /// <summary>The same cells, row by row.</summary>
    public readonly List<Grid> Cells = [];

    /// <summary>Neighbours and distances never change, so each is worked out once for a cell.</summary>
    readonly Grid[,][] neighbours = new Grid[Rows, Columns][];

    readonly Dictionary<(Grid Cell, Grid? SecondCell), int[,]> marksFrom = [];

    internal Board(BattleField field, BoardView view)
    {
        for (int row = 0; row < Rows; row++)
        {
            for (int column = 0; column < Columns; column++) Cells.Add(Grids[row, column] = new(field, view, row, column));
        }
    }

    /// <summary>A cell, hidden or not; none outside the board.</summary>
    public Grid? GetGrid(int yIndex, int xIndex) =>
        yIndex is >= 0 and < Rows && xIndex is >= 0 and < Columns ? Grids[yIndex, xIndex] : null;

    /// <summary>The neighbours that are not hidden: above and below in the same column, left, right, then the other two.</summary>
    public Grid[] GetAroundGrid(Grid grid) => neighbours[grid.yindex, grid.xindex] ??= FindNeighbours(grid.yindex, grid.xindex);

    /// <summary>The cell on the other side of the board's middle. Odd rows lie half a cell to the left, so their column 4 stays.</summary>
    public Grid GetFlipGrid(Grid grid) => Grids[grid.yindex, Columns - 1 + grid.yindex % 2 - grid.xindex];

    /// <summary>
    /// The steps from a unit to every cell, whoever stands in the way: -1 on its own cells, 0 on hidden ones.
    /// All who stand on the same cell share the array; it must not be changed.
    /// </summary>
    public int[,] ResetGridMark(Hero hero)
    {
        var cell = hero.currentgrid;
        var second = hero.giant ? hero.GetNextGrid(cell) : null;
        if (!marksFrom.TryGetValue((cell, second), out int[,]? marks))
        {
            marksFrom[(cell, second)] = marks = MarkAllGrid(second == null ? [cell] : [cell, second]);
        }
        return marks;
    }

    /// <summary>The free cell nearest to the board's middle; none on a full board.</summary>
    public Grid? GetMiddleGrid()
    {
        var middle = Grids[MiddleRow, FirstRivalColumn];
        if (middle.CanUse()) return middle;

        HashSet<Grid> seen = [middle];
        for (List<Grid> ring = [middle]; ring.Count > 0; ring.SortBy(cell => (cell.xindex <= middle.xindex, cell.yindex)))
        {
            ring = [.. ring.SelectMany(cell => GetAroundGrid(cell).OrderBy(next => (next.xindex, next.yindex))).Where(seen.Add)];
            if (ring.Find(cell => cell.CanUse()) is { } free) return free;
        }
        return null;
    }

    /// <summary>The free cells around a unit, from the side that it faces.</summary>
    public List<Grid> GetAroundEmptyGrids(Hero hero) => hero == null ? [] : GetAroundEmptyGrids(hero.currentgrid, hero.IsFaceToRight());

    /// <summary>The free cells around a cell, from left to right and each pair from the top; or all in the opposite order.</summary>
    public List<Grid> GetAroundEmptyGrids(Grid grid, bool rightFirst)
    {
        List<Grid> free = [.. GetAroundGrid(grid).Where(cell => cell.CanUse())];
        free.SortBy(cell => (HalfCellsFromLeft(cell), cell.yindex));
        if (rightFirst) free.Reverse();
        return free;
    }

    /// <summary>
    /// Where a jump lands beside its target: on a free cell, or else on one with room, or else on the least crowded.
    /// Behind the target is best, then in front of it, then aslant behind it, then aslant in front.
    /// </summary>
    public Grid? GetGridByTarget(Hero attacker, Hero target)
    {
        int row = target.currentgrid.yindex;
        int column = target.currentgrid.xindex;
        int width = target.giant ? 2 : 1;
        int[] inRow = [column - 1, column + width], aslant = [.. Enumerable.Range(column - row % 2, width + 1)];
        var leastCrowded = Beside(row, inRow, aslant.OrderBy(other => other != column)).MinBy(cell => cell.currentlist.Count);

        var around = target.IsFaceToRight() ? Beside(row, inRow, aslant) : Beside(row, inRow.Reverse(), aslant.Reverse());
        return around.Find(cell => cell.CanUse() && (cell.yindex == row || !attacker.UsingLineSkill()))
            ?? around.Find(cell => !cell.IsFull())
            ?? leastCrowded;
    }

    /// <summary>Where a new unit stands best: the free cell that suits its range, or else any.</summary>
    public Grid? CellFor(HeroInfo hero) => FirstFree(OnBoard(hero.attrange > 1 ? rangedCells : meleeCells).Concat(Cells));

    /// <summary>The cells of one side, row by row.</summary>
    public IEnumerable<Grid> Half(bool ofRival) => Cells.Where(cell => cell.xindex >= FirstRivalColumn == ofRival);

    /// <summary>Column by column, and in each the rows in their given order.</summary>
    public IEnumerable<Grid> Scan(IEnumerable<int> columns, IEnumerable<int> rows) =>
        columns.SelectMany(column => rows.Select(row => Grids[row, column]));

    /// <summary>Those of the places that are cells of the board, and not hidden.</summary>
    public List<Grid> OnBoard(params IEnumerable<(int Row, int Column)> places) =>
        [.. places.Select(place => GetGrid(place.Row, place.Column)).OfType<Grid>().Where(cell => !cell.hidden)];

    public static Grid? FirstFree(IEnumerable<Grid> cells) => cells.FirstOrDefault(cell => cell.CanUse());

    public static Grid? FirstTaken(IEnumerable<Grid> cells) => cells.FirstOrDefault(cell => !cell.hidden && !cell.CanUse());

    /// <summary>The board's cells in these columns of a row, then in those of the rows above and below it.</summary>
    List<Grid> Beside(int row, IEnumerable<int> inRow, IEnumerable<int> aslant) => OnBoard(
        inRow.Select(column => (row, column)).Concat(aslant.SelectMany(column => new[] { (row - 1, column), (row + 1, column) })));

    Grid[] FindNeighbours(int row, int column)
    {
        int up = row - 1, down = row + 1, aslant = row % 2 == 1 ? column - 1 : column + 1;
        return [.. OnBoard((up, column), (down, column), (row, column - 1), (row, column + 1), (up, aslant), (down, aslant))];
    }

    int[,] MarkAllGrid(Grid[] initGrids)
    {
        int[,] marks = new int[Rows, Columns];
        foreach (var start in initGrids) marks[start.yindex, start.xindex] = OwnMark;
        for (Queue<Grid> reached = new(initGrids); reached.TryDequeue(out var cell);)
        {
            foreach (var next in GetAroundGrid(cell))
            {
                if (marks[next.yindex, next.xindex] != 0) continue;
                marks[next.yindex, next.xindex] = Math.Max(marks[cell.yindex, cell.xindex], 0) + 1;
                reached.Enqueue(next);
            }
        }
        return marks;
    }

    static int HalfCellsFromLeft(Grid cell) => 2 * cell.xindex - cell.yindex % 2;
}
