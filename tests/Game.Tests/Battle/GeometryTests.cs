/*
 * Checks the geometry of the board: neighbours, mirrored cells, distances, ways to a target and
 * landing places. A cell is written as two digits, row and then column, so 23 is row 2, column 3;
 * At and Cells turn such numbers into cells and Names turns cells back into text. Odd rows are
 * shifted by half a cell and their column 0 is hidden, which is why neighbours and mirror images
 * depend on the row. Block fills cells with friends before a way or a free cell is looked for.
 */
namespace Lampshore.Tests.Battle;

public sealed class GeometryTests : BoardTest
{
    const int Giant = 1007, LineShooter = 332;

    /// <summary>
    /// The test framework creates a new instance for each case, so each one begins with an empty
    /// board.
    /// </summary>
    public GeometryTests() => OpenBoard();

    [Fact]
    public void Neighbours_and_mirror_cells_follow_the_shifted_rows()
    {
        foreach (var (cell, neighbours, mirror) in new[]
        {
            (11, "01 21 12 20", 17), (37, "27 47 36 26 46", 31), (20, "21 11 31", 27), (23, "13 33 22 24 14 34", 24),
            (34, "24 44 33 35 23 43", 34),
        })
        {
            // In an even row the upper and lower neighbours have the same column and the next one:
            // 23 touches 13, 14, 33 and 34. In an odd row they have the previous column and the
            // same one: 34 touches 23, 24, 43 and 44.
            Assert.Equal(neighbours, Names(Field.GetAroundGrid(At(cell))));
            // Rows 1 and 3 mirror column c to 8 - c, row 2 to 7 - c. So 11 becomes 17, 20 becomes
            // 27, and 34 is its own image.
            Assert.Same(At(mirror), Field.GetFlipGrid(At(cell)));
        }
        Assert.Null(Field.GetGrid(7, 0));
        // The flag sets the side from which the neighbours are listed, which matters to callers
        // that take the first one.
        Assert.Equal("20 01 21 12", Names(Field.GetAroundEmptyGrids(At(11), rightFirst: false)));
        Assert.Equal("24 34 14 33 13 22", Names(Field.GetAroundEmptyGrids(At(23), rightFirst: true)));
    }

    /// <summary>
    /// A mark is -1 on the unit's own cells, 0 on a hidden cell such as 30, and otherwise the
    /// number of steps. The giant covers 35 and 36, so 34 and 37 are both one step away from it.
    /// </summary>
    [Fact]
    public void Marks_count_steps_from_all_of_a_units_cells()
    {
        var hero = Own(row: 3, column: 3);
        var giant = Monster(Giant, row: 3, column: 5);
        int[] cells = [33, 22, 34, 35, 36, 37, 1, 66, 30];
        Assert.Equal([-1, 1, 1, 2, 3, 4, 3, 5, 0], cells.Select(cell => hero.GetMarkByGrid(At(cell))));
        Assert.Equal([2, 3, 1, -1, -1, 1, 5, 3, 0], cells.Select(cell => giant.GetMarkByGrid(At(cell))));
    }

    /// <summary>
    /// The search begins at 34 and moves outwards as cells are taken. Cells at the same distance
    /// have a fixed order, which the cases pin down: 23 comes before 33.
    /// </summary>
    [Theory]
    [InlineData("", "34")]
    [InlineData("34", "23")]
    [InlineData("34 23", "33")]
    [InlineData("34 23 33 43 24 44 35", "25")]
    public void The_free_cell_nearest_the_middle(string taken, string expected)
    {
        Block(taken);
        Assert.Equal(expected, Names([Field.GetMiddleGrid()]));
    }

    [Fact]
    public void A_full_board_has_no_middle_cell()
    {
        // Only visible cells are filled, so a search that offered a hidden one would not return
        // null here.
        Block(Names(Field.UpHeroGrids.Where(cell => !cell.hidden)));
        Assert.Null(Field.GetMiddleGrid());
    }

    /// <summary>
    /// A way leaves out the cell the unit stands on and ends where it can attack. The ranged unit
    /// on its way from 31 to 37 stops at 34, three cells off. An empty text is an empty way, which
    /// is not the same as finding none.
    /// </summary>
    [Theory]
    [InlineData(Melee, 31, 36, "", "32 33 34 35")] // straight to the cell in front
    [InlineData(Melee, 34, 35, "", "")] // it is there already
    [InlineData(Melee, 32, 35, "33", "22 23 34")] // around a friend
    [InlineData(Melee, 33, 35, "34", "23 24 25 36")] // the front is taken, so to the back
    [InlineData(Melee, 33, 35, "34 36", "23 24")] // the row is taken, so to the nearest
    [InlineData(Ranged, 31, 37, "", "32 33 34")] // no nearer than its range
    [InlineData(LineShooter, 13, 37, "", "22 32")] // into the target's row
    public void The_way_to_a_target(int id, int from, int to, string blocked, string expected)
    {
        Block(blocked);
        Assert.Equal(expected, Names(PathOf(Own(id, from / 10, from % 10), Rival(row: to / 10, column: to % 10))!));
    }

    [Theory]
    [InlineData(true, false, null)]
    [InlineData(true, true, "32 33 34 35")]
    [InlineData(false, false, "32 33 34 35")]
    public void A_wall_stops_only_those_who_are_watched_and_careful(bool shown, bool lastResort, string? expected)
    {
        OpenBoard(shown);
        // Friends fill column 3 in all seven rows. A way that is found nevertheless leads straight
        // through the one on 33.
        Block("03 13 23 33 43 53 63");
        var path = PathOf(Own(row: 3, column: 1), Rival(row: 3, column: 6), lastResort);
        Assert.Equal(expected, path == null ? null : Names(path));
    }

    /// <summary>The search gives a cell up after one try. One that tries every way to it must come to the same first path.</summary>
    [Fact]
    public void The_quick_search_finds_the_same_way_as_a_thorough_one()
    {
        // The fixed seed gives the same 300 boards in each run, so a failure can be repeated.
        var random = new Random(1);
        var cells = Field.UpHeroGrids.FindAll(cell => !cell.hidden).ToArray();
        List<Hero> units = [.. Enumerable.Range(0, 16).Select(_ => Own())];
        int found = 0;
        for (int board = 0; board < 300; board++)
        {
            random.Shuffle(cells);
            // The units take the first sixteen cells of the shuffled array and the goal is its
            // last cell, so the goal is free. The first unit is the one that moves, the others are
            // obstacles.
            foreach (var (unit, cell) in units.Zip(cells)) unit.ChangeGrid(cell, movenow: true);
            var expected = Ways(units[0], [cells[^1]]).FirstOrDefault();
            Assert.Equal(expected, Field.FindPath(units[0], cells[^1], canOverLay: false)?.ToArray());
            if (expected != null) found++;
        }
        // Guards the comparison itself: at least 100 boards must have a way and at least 10 must
        // have none, so that both outcomes are really tested.
        Assert.InRange(found, 100, 290);

        // Builds ways backwards from the goal. A way is complete when its first cell touches the
        // mover; otherwise it is extended by usable cells that are not in it yet and lie no
        // farther from the mover. Nearer cells are tried first and equal ones in the order of
        // GetAroundGrid, which decides which way comes first.
        IEnumerable<Grid[]> Ways(Hero mover, Grid[] way) => Field.GetAroundGrid(way[0]).Contains(mover.currentgrid)
            ? [way]
            : Field.GetAroundGrid(way[0]).OrderBy(mover.GetMarkByGrid)
                .Where(next => next.CanUse() && !way.Contains(next) && mover.GetMarkByGrid(next) <= mover.GetMarkByGrid(way[0]))
                .SelectMany(next => Ways(mover, [next, .. way]));
    }

    /// <summary>
    /// The jumper comes from the left, so behind 35 is 36. Three units make a cell full: with three
    /// on 26 and two each on 17 and 37, the landing is on 17. With four, four and three there is no
    /// room left, and 37 has the fewest.
    /// </summary>
    [Theory]
    [InlineData(35, "", "36")] // behind
    [InlineData(37, "", "36")] // nothing lies behind
    [InlineData(35, "36", "34")]
    [InlineData(35, "36 34", "25")]
    [InlineData(25, "26 24 16", "36")]
    [InlineData(27, "26 26 26 17 17 37 37", "17")] // all are taken: the first with room
    [InlineData(27, "26 26 26 26 17 17 17 17 37 37 37", "37")] // all are full: the least crowded
    [InlineData(6, "05 05 05 16 16 16 17 17 17", "05")] // never a hidden cell
    public void Where_a_jump_lands(int target, string taken, string expected)
    {
        Block(taken);
        Assert.Equal(expected, Names([Field.GetGridByTarget(Own(column: 1), Rival(row: target / 10, column: target % 10))]));
    }

    /// <summary>
    /// Null means that no way was found, and an empty stack that the mover is already in place.
    /// </summary>
    Stack<Grid>? PathOf(Hero mover, Hero target, bool lastResort = false)
    {
        Stack<Grid>? path = null;
        Field.GetTargetPath(mover, target, lastResort, ref path);
        return path;
    }

    /// <summary>
    /// A cell named several times gets several units, and an empty text places none.
    /// </summary>
    void Block(string cells)
    {
        foreach (var cell in Cells(cells)) Own(Melee, cell.yindex, cell.xindex);
    }
}
