using static Lampshore.Game.BoardLayout;

namespace Lampshore.Game;

/// <summary>From which cell a unit attacks its target, and the way there. A path is a stack whose top is the first step.</summary>
public sealed class Ways(Board board)
{
    /// <summary>Nobody attacks from more rows away.</summary>
    const int WidestRowGap = 2;

    /// <summary>The cells that the last request for a path might have ended on, the best first.</summary>
    readonly List<Grid> canusegrid = [];

    /// <summary>The running search: its way back from the goal so far, and all cells that it has been on.</summary>
    readonly Stack<Grid> way = [];

    readonly bool[,] searched = new bool[Rows, Columns];

    /// <summary>
    /// Replaces <paramref name="path"/> by the way to the best cell from which <paramref name="a"/> can attack <paramref name="b"/>:
    /// an empty one when it stands there. Where there is no such way, the old path stays.
    /// </summary>
    /// <param name="ingoremode">The last resort: the way may lead through units, and end on one.</param>
    /// <param name="canOverLay">The way may lead through units.</param>
    public void GetTargetPath(Hero a, Hero b, bool ingoremode, bool canOverLay, ref Stack<Grid> path)
    {
        CollectAttackCells(a, b, ingoremode);
        if (a.GetAttRange() == 1) SortGridListByLine(canusegrid, a, b);
        else SortGridList(canusegrid, a);

        foreach (var cell in canusegrid)
        {
            if ((cell == a.currentgrid ? [] : FindPath(a, cell, canOverLay)) is not { } found) continue;
            path = found;
            return;
        }
    }

    /// <summary>A way from the mover to a cell on which no step leads back towards its start; none when units block them all.</summary>
    public Stack<Grid>? FindPath(Hero mover, Grid end, bool canOverLay) => HasPath(mover, end, canOverLay) ? new(way.Reverse()) : null;

    public bool HasPath(Hero mover, Grid end, bool canOverLay)
    {
        way.Clear();
        Array.Clear(searched);
        return CheckPath(mover, end, canOverLay);
    }

    /// <summary>
    /// Goes on from a cell towards the mover, depth first: over the cells that are nearer to it, then over those that are as near.
    /// A cell that led nowhere once does so from every side, so none is tried twice.
    /// </summary>
    bool CheckPath(Hero mover, Grid check, bool canOverLay)
    {
        searched[check.yindex, check.xindex] = true;
        way.Push(check);
        var around = board.GetAroundGrid(check);
        if (around.Contains(mover.currentgrid)) return true;

        for (int distance = mover.GetMarkByGrid(check), mark = distance - 1; mark <= distance; mark++)
        {
            foreach (var next in around)
            {
                if (mover.GetMarkByGrid(next) != mark || searched[next.yindex, next.xindex]) continue;
                if ((canOverLay || next.CanUse()) && CheckPath(mover, next, canOverLay)) return true;
            }
        }
        way.Pop();
        return false;
    }

    /// <summary>As far from the target as the range allows; with a line skill, anywhere within range in its row.</summary>
    void CollectAttackCells(Hero mover, Hero target, bool orTakenOnes)
    {
        int range = mover.GetAttRange();
        bool inLine = mover.UsingLineSkill();
        canusegrid.Clear();
        Collect(range, takenToo: false);
        for (int nearer = range - 1; nearer > 0 && !inLine && canusegrid.Count == 0; nearer--) Collect(nearer, takenToo: false);
        if (orTakenOnes && canusegrid.Count == 0) Collect(range, takenToo: true);

        void Collect(int distance, bool takenToo)
        {
            foreach (var cell in board.Cells)
            {
                int mark = target.GetMarkByGrid(cell), rowGap = Math.Abs(cell.yindex - target.currentgrid.yindex);
                if (cell.hidden || (inLine ? mark > distance || rowGap > 0 : mark != distance || rowGap > WidestRowGap)) continue;

                bool isFree = cell.CanUse() || (cell == mover.currentgrid && distance == range);
                if (takenToo || (isFree && cell != target.currentgrid)) canusegrid.Add(cell);
            }
        }
    }

    static void SortGridList(List<Grid> cells, Hero attacker) => cells.SortBy(attacker.GetMarkByGrid);

    /// <summary>A melee unit wants to stand in its target's row, best of all on its own side of it.</summary>
    static void SortGridListByLine(List<Grid> cells, Hero a, Hero b)
    {
        var facing = b.GetForwardGrid(a.currentgrid);
        cells.SortBy(cell => cell.yindex == b.currentgrid.yindex ? (0, cell == facing ? 0 : 1) : (1, a.GetMarkByGrid(cell)));
    }
}
