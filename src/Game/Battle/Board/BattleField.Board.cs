namespace Lampshore.Game;

// What is asked of a field and answered by its board.
public sealed partial class BattleField
{
    Board board;
    internal Ways ways;

    /// <summary>By row and column; the hidden cells are among them.</summary>
    public Grid[,] grids => board.Grids;

    /// <summary>The same cells, row by row.</summary>
    public List<Grid> UpHeroGrids => board.Cells;

    /// <summary>The cell at a point that is written as row and column.</summary>
    public Grid? GetGrid(float x, float y) => GetGrid((int)x, (int)y);

    public Grid? GetGrid(int yIndex, int xIndex) => board.GetGrid(yIndex, xIndex);

    public Grid[] GetAroundGrid(Grid grid) => board.GetAroundGrid(grid);

    public Grid GetFlipGrid(Grid grid) => board.GetFlipGrid(grid);

    public int[,] ResetGridMark(Hero hero) => board.ResetGridMark(hero);

    public Grid? GetMiddleGrid() => board.GetMiddleGrid();

    public List<Grid> GetAroundEmptyGrids(Hero hero) => board.GetAroundEmptyGrids(hero);

    public List<Grid> GetAroundEmptyGrids(Grid grid, bool rightFirst) => board.GetAroundEmptyGrids(grid, rightFirst);

    public Grid? GetGridByTarget(Hero attacker, Hero target) => board.GetGridByTarget(attacker, target);

    /// <summary>Nobody minds when units pass through each other where nobody sees it.</summary>
    public void GetTargetPath(Hero a, Hero b, bool ingoremode, ref Stack<Grid> path) =>
        ways.GetTargetPath(a, b, ingoremode, canOverLay: ingoremode || !IsPlayedOut, ref path);

    public Stack<Grid>? FindPath(Hero mover, Grid end, bool canOverLay) => ways.FindPath(mover, end, canOverLay);
}
