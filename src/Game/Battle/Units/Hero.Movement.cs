using System.Numerics;

namespace Lampshore.Game;

// Cells, distances, facing and the hop from one cell to another.
public partial class Hero
{
    const float Gravity = -9.8f, Arrived = .1f;

    /// <summary>Seconds in the air: of a step, of an assassin's jump at a target, and of one without.</summary>
    const float HopTime = .2f, PounceTime = .4f, LongJumpTime = .7f;

    const int OrderPerRow = 10, LowestOrder = 11;

    // The running hop: its length and the seconds spent in it, the speed that it began with, and where it ends.
    float time, dTime;
    Vector3 speed, targetpos;

    /// <param name="movenow">It is put there, in place of hopping.</param>
    public void ChangeGrid(Grid? grid, bool movenow, float jumptime = HopTime)
    {
        if (grid == null) return;
        LeaveCurrentGrid();
        cell = grid;
        grid.UseGrid(this);
        SecondGrid?.UseGrid(this);
        SynToGridLayer();

        targetpos = grid.GetHeroPos(this);
        time = jumptime;
        dTime = 0;
        if (movenow) Land();
        else speed = (targetpos - Position) / time - time * Gravity / 2 * Vector3.UnitY;
        if (!IsOnBench) marks = field.ResetGridMark(this);
    }

    public void ResetPos() => ChangeGrid(cell, movenow: true);

    /// <summary>It still remembers the cell.</summary>
    public void LeaveCurrentGrid()
    {
        SecondGrid?.LeaveGrid(this);
        cell?.LeaveGrid(this);
    }

    /// <summary>The cell to the right of that one, when the board has one.</summary>
    public Grid? GetNextGrid(Grid grid) => Beside(grid, 1) is { hidden: false } next ? next : null;

    public bool ArriveGrid() => (Position - targetpos).AsVector2().LengthSquared() < Arrived * Arrived;

    /// <summary>An assassin's jump to a cell beside its victim; without one, it picks a victim in the enemy's back line.</summary>
    public void Jump(Hero? victim = null)
    {
        victim ??= field.ChooseBackTarget(this);
        bool opening = isFirstJumpTarget;
        isFirstJumpTarget = false;
        if (victim == null) return;

        target = victim;
        if (opening && heroinfo.vocation == VocationType.ASSASSIN)
        {
            victim.target = this;
            victim.FindTargetCount++;
        }
        Jump(field.GetGridByTarget(this, victim));
    }

    public void Jump(Grid? grid) => ChangeGrid(grid, movenow: false, target != null ? PounceTime : LongJumpTime);

    public int GetMarkByGrid(Grid grid) => marks[grid.yindex, grid.xindex];

    /// <summary>Steps to that unit; to the nearer cell of a giant.</summary>
    public int GetMarkByGrid(Hero hero) =>
        hero.SecondGrid is { } second ? Math.Min(GetMarkByGrid(hero.currentgrid), GetMarkByGrid(second)) : GetMarkByGrid(hero.currentgrid);

    /// <summary>The free cells exactly so many steps away; no list at all when the board does not reach that far.</summary>
    public List<Grid>? GetEmptyGridsDistance(int distance)
    {
        List<Grid>? free = null;
        foreach (var grid in field.UpHeroGrids)
        {
            if (GetMarkByGrid(grid) != distance) continue;
            free ??= [];
            if (grid.CanUse()) free.Add(grid);
        }
        return free;
    }

    /// <summary>The next cell of its row on the side where that cell lies; for one of its own column, on the side that it faces.</summary>
    public Grid? GetForwardGrid(Grid grid) =>
        Beside(currentgrid, grid.xindex == currentgrid.xindex ? Facing : Math.Sign(grid.xindex - currentgrid.xindex));

    public bool IsforwardOrBackEmpty() => Beside(currentgrid, -1)?.CanUse() == true || Beside(currentgrid, 1)?.CanUse() == true;

    /// <summary>That unit stands in a column ahead of this one.</summary>
    public bool IsFowardToSelf(Hero h) => ColumnsAhead(h.currentgrid) > 0;

    public void FaceToRight(bool b) => skeleton.FlipX = !b;

    public bool IsFaceToRight() => !skeleton.FlipX;

    /// <param name="t">Its target, when none is given.</param>
    public void FaceToTarget(Hero? t = null)
    {
        if ((t ?? target) is { } other) FaceToRight(other.Position.X > Position.X);
    }

    /// <summary>Lower rows are drawn in front.</summary>
    public void SynToGridLayer(Grid grid, int offset) =>
        skeleton.SortingOrder = offset + grid.yindex * OrderPerRow + grid.GetMySortingOrder(this) + LowestOrder;

    public void SynToGridLayer() => SynToGridLayer(currentgrid, 0);

    /// <summary>1 to the right, -1 to the left.</summary>
    int Facing => IsFaceToRight() ? 1 : -1;

    Grid? SecondGrid => giant && cell != null ? GetNextGrid(cell) : null;

    int ColumnsAhead(Grid grid) => (grid.xindex - currentgrid.xindex) * Facing;

    Grid? Beside(Grid grid, int columns) => field.GetGrid(grid.yindex, grid.xindex + columns);

    /// <summary>One step of the hop. Who lands may attack at once.</summary>
    void MoveLogic()
    {
        atttimecounting = LongAgo;
        bool overdue = dTime >= time;
        if (!overdue)
        {
            dTime += Time.StepLength;
            Position += (speed + Gravity * dTime * Vector3.UnitY) * Time.StepLength;
            FaceToRight(speed.X > 0);
        }
        if (overdue || ArriveGrid())
        {
            SetAniamtion(Idle, r: true, l: true);
            Land();
        }
        else if (currentanim == Idle && skeleton.HasAnimation(Jumping))
        {
            SetAniamtion(Jumping, r: true, l: true);
        }
    }

    /// <summary>Its place on a shared cell may have changed while it was in the air.</summary>
    void Land() => Position = targetpos = currentgrid.GetHeroPos(this);
}
