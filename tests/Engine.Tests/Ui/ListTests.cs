/*
 * Tests item pooling, fitting, scrolling and dragging of lists. Column makes the usual list: Cells
 * 50 high with a gap of 10, so items start 60 apart in a window of 200. Items come from a pool
 * that separate lists share, and ItemCount takes or returns them at once, so a renderer is set
 * before the count. Glides and pointer input need host frames before the result is read.
 */
using System.Numerics;
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Ui;

public class ListTests : UiTest
{
    UiList Column(int items)
    {
        var list = Show("""<list name="l" item="Cell" columns="1" gap="10" h="200"/>""").List("l");
        list.ItemCount = items;
        return list;
    }

    [Fact]
    public void TheRendererRunsAtOnceInOrderOnPooledItems()
    {
        var list = Column(3);
        var last = list[2];
        // The item is loaded with a handler and settings, then given back by the smaller count.
        // The next list must get the same object with these cleared.
        last.Child("title").OnClick(() => Assert.Fail("a handler has outlived its use"));
        last.NoticesPointer = true;
        last.StandsFor = list;
        list.ItemCount = 2;

        var other = Column(0);
        var rendered = new List<int>();
        other.ItemRenderer = (index, _) => rendered.Add(index);
        other.ItemCount = 3;
        Assert.Equal([0, 1, 2], rendered);
        Assert.Same(last, other[0]);
        Assert.False(last.Child("title").HasClickHandler || last.NoticesPointer || last.StandsFor != null);
    }

    [Fact]
    public void ItemsCanGoBackToThePoolAfterTheirScreenWasDestroyed()
    {
        var list = Column(1);
        var item = list[0];
        list.Container!.Destroy();
        // The items are returned before the step that follows the destruction, and have to come
        // out of the pool alive.
        list.ReturnItems();
        Host.Step();
        Assert.Same(item, Column(1)[0]);
        Assert.True(item.ActiveInScene);
    }

    [Fact]
    public void ItFitsItselfToTheItemsThatShow()
    {
        var list = Column(6);
        list[1].Visible = false;
        list.LineGap = 20;
        list.ResizeToFit();
        // Five of six items show: 5 * 50 + 4 * 20 = 330. The hidden one takes no room, so item 2
        // moves up to 70.
        Assert.Equal((330, 70), (list.Height, list[2].Y));
        list.ResizeToFit(2);
        Assert.Equal(120, list.Height);
    }

    [Fact]
    public void ItScrollsNoFurtherThanNeededAndNeverBeyondItsEnds()
    {
        var list = Column(10);
        var pane = list.Scroll;
        list.ScrollTo(5);
        // Item 5 spans 300 to 350, so scrolling by 150 just brings its end into the window. Item
        // 4, at 240 to 290, is then in view and moves nothing.
        Assert.Equal((150, 150), (pane.Y, list[5].RootBounds.Top));
        list.ScrollTo(4);
        Assert.Equal(150, pane.Y);
        list.ScrollTo(9, asFirst: true);
        // As first, item 9 would need 540, but ten items are 590 high and the window is 200, so
        // the end is at 390.
        Assert.Equal((390, 1, true), (pane.Y, pane.Share, pane.IsAtEnd));
        list.ItemCount = 2;
        Assert.Equal((0, 0), (pane.Y, list[0].RootBounds.Top));
    }

    [Fact]
    public void StepsTakenDuringAGlideAddUp()
    {
        var pane = Column(10).Scroll;
        int ends = 0;
        pane.ScrollEnded += () => ends++;
        pane.ScrollSteps(2);
        Host.Step(2);
        // The second call comes mid-glide and adds to the goal, not to the current place: four
        // steps of 25 make 100, with one end event.
        pane.ScrollSteps(2);
        Assert.InRange(pane.Offset.Y, 1, 49);
        Host.Run(1);
        Assert.Equal((100, 1), (pane.Offset.Y, ends));
    }

    [Fact]
    public void TwoListsScrollInOnePane()
    {
        var pane = Show("""
            <box name="pane" size="100 120" scroll="y"><column><list name="a" item="Cell" columns="1" count="3"/>
            <list name="b" item="Cell" columns="1" count="3"/></column></box>
            """).Component("pane");
        pane.List("b").ScrollTo(1, asFirst: true);
        // The second list begins at 150 and its item 1 at 200. The content of 300 in a window of
        // 120 allows 180, which leaves the item 20 below the top.
        Assert.Equal((180, 20), (pane.Scroll.Y, pane.List("b")[1].RootBounds.Top));
    }

    [Fact]
    public void AnEndlessListShowsItsItemsOverAndOverWithFewObjects()
    {
        var list = Show("""<list name="l" item="Cell" gap="20" size="300 50"/>""").List("l");
        list.MakeVirtual(endless: true);
        list.ItemRenderer = (index, item) => item.Title = $"{index}";
        list.ItemCount = 6;
        // Items are 120 apart, so one place before the start shows item 5, the last of the six.
        list.Scroll.SetX(-120, animated: true);
        Host.Run(1);
        Assert.Equal([("5", 0), ("0", 120), ("1", 240f)], list.Items.Select(item => (item.Title, item.RootBounds.Left)));

        // Place 604 shows item 604 mod 6 = 4. Item 1 lies three places away both at 601 and at
        // 607, and the list goes forward.
        list.Scroll.SetX(120 * 604);
        Assert.Equal([4, 5, 0], list.Items.Select(list.IndexOf));
        list.ScrollTo(1, asFirst: true);
        Assert.Equal(120 * 607, list.Scroll.X);
    }

    [Fact]
    public void ADragScrollsAndClicksNothing()
    {
        var list = Column(10);
        var clicked = new List<int>();
        foreach (var (index, item) in list.Items.Index()) item.OnClick(() => clicked.Add(index));
        // Item 4 reaches down to 290, but the window ends at 200, so this click must not find it.
        Host.Click(new(50, 260));
        Host.Drag(new(50, 190), new(50, 10));
        Host.Run(1);
        Assert.Empty(clicked);
        Assert.True(list.Scroll.Y >= 180);

        list.Scroll.SetY(0);
        Input.Feed.Point(new(PointerAction.Wheel, new(50, 10), Wheel: 1));
        Host.Run(1);
        Host.Click(new Vector2(50, 10));
        // Item 2 spans 120 to 170, so the wheel has scrolled by 110 to 160 for it to lie under the
        // pointer at 10.
        Assert.Equal([2], clicked);
    }

    [Fact]
    public void TheBarBesideAListIsDraggedTheWayThatItMoves()
    {
        var list = Column(10);
        var bar = new Vector2(list.RootBounds.Right + 8, 5);
        // Dragging the bar down scrolls towards the end, the reverse of dragging the items. Both
        // drags go past the bar's ends and must stop there.
        Host.Drag(bar, bar with { Y = 500 });
        Assert.True(list.Scroll.IsAtEnd);
        Host.Drag(bar with { Y = 190 }, bar with { Y = -500 });
        Assert.Equal(0, list.Scroll.Y);
    }

    /// <summary>
    /// The hand moves 25 a frame and 100 in all. Released at once, the list glides on to 250; after
    /// five frames of rest it stays at 100.
    /// </summary>
    [Theory]
    [InlineData(0, 250)]
    [InlineData(5, 100)]
    public void AListGlidesOnOnlyIfTheHandWasStillMoving(int framesOfRest, float end)
    {
        var list = Column(10);
        foreach (var (action, y) in new[] { (PointerAction.Down, 190), (PointerAction.Move, 165), (PointerAction.Move, 140), (PointerAction.Move, 115), (PointerAction.Move, 90) })
        {
            Input.Feed.Point(new(action, new(50, y)));
            Host.Step();
        }
        Host.Step(framesOfRest);
        Input.Feed.Point(new(PointerAction.Up, new(50, 90)));
        Host.Run(1);
        Assert.Equal(end, list.Scroll.Y);
    }
}
