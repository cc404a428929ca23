/*
 * Checks where layouts put their children, how coordinates convert, and what happens to names,
 * packages and closed screens. Show builds a component on a root of 1920 by 1080, and the tests
 * read places back at once unless a tween or clean-up needs time. Cell, 100 by 50, is the usual
 * measure. Tests of faulty or missing things also read the log through TakeLog.
 */
using System.Numerics;
using Lampshore.Engine.Ui;
using SkiaSharp;

namespace Lampshore.Tests.Ui;

public class LayoutTests : UiTest
{
    /// <summary>
    /// In the first row, padding 4, a Cell of 100 and a gap of 10 put the child at 114, and the
    /// row's own x of 5 makes 119. The hidden Cell and the empty loader take neither room nor gap.
    /// With grow, 500 less two Cells and two gaps of 20 leaves 260. With between, the 200 left over
    /// splits into two gaps of 100.
    /// </summary>
    [Theory]
    [InlineData("""<box name="a" size="100 50" at="br" x="-10" y="-20"/>""", 1810, 1010, 100, 50)]
    [InlineData("""<box name="a" left="100" right="20" bottom="30" h="50%"/>""", 100, 510, 1800, 540)]
    [InlineData("""<box name="a" inset="10 20"/>""", 20, 10, 1880, 1060)]
    [InlineData("""<row x="5" gap="10" pad="4"><Cell/><Cell show="0"/><loader/><Cell name="a" h="30"/></row>""", 119, 14, 100, 30)]
    [InlineData("""<row w="500" gap="20"><Cell/><Cell name="a" grow="1"/><Cell/></row>""", 120, 0, 260, 50)]
    [InlineData("""<row w="500" justify="between"><Cell/><Cell name="a"/><Cell/></row>""", 200, 0, 100, 50)]
    [InlineData("""<column w="300" align="end" gap="5"><Cell/><Cell name="a"/></column>""", 200, 55, 100, 50)]
    [InlineData("""<grid columns="2" gap="10 20"><Cell repeat="3"/><Cell name="a"/></grid>""", 110, 70, 100, 50)]
    [InlineData("""<loader name="a" src="ui://T/dot" h="60"/>""", 0, 0, 120, 60)]
    public void PlacesAndSizesAreValidAtOnce(string layout, float x, float y, float width, float height)
    {
        var child = Show(layout).Child("a");
        Assert.Equal((new Vector2(x, y), new Vector2(width, height)), (child.XY, child.Size));
    }

    [Fact]
    public void AnchorsFollowTheParentUntilCodeMovesTheChild()
    {
        var view = Show("""<Cell name="a" at="br"/>""");
        // Setting X frees that axis alone: x stays 7, while y still follows the bottom edge to 400
        // - 50 = 350.
        view.Child("a").X = 7;
        view.Size = new(500, 400);
        Assert.Equal(new Vector2(7, 350), view.Child("a").XY);
    }

    [Fact]
    public void AGroupMovesAndHidesItsMembersWhichStayTheComponentsChildren()
    {
        var view = Show("""<group name="g"><Cell name="a" x="10"/></group><box name="inner"><Cell name="b"/></box>""");
        view.Group("g").X = 100;
        // A group is no container, so its move shows in the member's own coordinates. A box is
        // one, and a name inside it is found by its dotted path.
        Assert.Equal(110, view.Child("a").X);
        Assert.Same(view, view.Child("a").Container);
        view.Group("g").Visible = false;
        Assert.False(view.Child("a").ActiveInScene);
        Assert.Null(view.Find("b"));
        Assert.NotNull(view.Find("inner.b"));
    }

    [Fact]
    public void CoordinatesRespectScaleTurnAndPivot()
    {
        var view = Show("""
            <box name="p" x="100" y="100" size="200 200" scale="2"><Cell name="a" x="50"/></box><Cell name="b" x="500" rotate="90"/>
            """);
        var a = view.Child("p.a");
        var b = view.Child("b");
        // The box scales around its middle at 200, so its left edge moves from 100 to 0. The Cell
        // at 50 inside then lies at 100 and is twice as large.
        Assert.Equal(new SKRect(100, 0, 300, 100), a.RootBounds);
        // The trip through the turned Cell must come back to a's point (3, 4): 100 + 2 * 3 = 106
        // and 2 * 4 = 8.
        Assert.True(Vector2.Distance(b.ToRoot(a.ConvertTo(b, new(3, 4))), new(106, 8)) < .01f);
        Assert.Equal(new Vector3(100, 0, 0), a.ToWorld(default));

        a.Pivot = new(.5f, 1);
        a.PivotIsAnchor = true;
        // With the pivot as anchor, XY places the middle of the bottom edge. In the root that is
        // (200, 200), so the Cell spans 100 to 300 across and 100 to 200 down.
        a.XY = new(100, 100);
        Assert.Equal(new SKRect(100, 100, 300, 200), a.RootBounds);
    }

    [Fact]
    public void AChildMovedBehindAnotherKeepsItsPlaceOnTheScreen()
    {
        var view = Show("""
            <box name="p" x="300" y="200"><box name="glow" inset="10"/></box><row x="40"><Cell name="a"/><Cell name="b"/></row>
            """);
        var glow = view.Child("p.glow");
        var before = glow.RootBounds;
        var neighbour = view.Child("b").XY;
        // The glow changes its parent, so its place is converted to stay at (310, 210) on the
        // screen. It must not push b along in the row either.
        glow.MoveBehind(view.Child("b"));
        Assert.Equal((before, neighbour, 1), (glow.RootBounds, view.Child("b").XY, glow.ChildIndex));
    }

    [Fact]
    public void TweensOfTheUiRunInAPauseAndThoseOfTheSceneMoveItUpwards()
    {
        var cell = Show("""<Cell name="a" y="300"/>""").Child("a");
        TimeScale.Pause("test");
        cell.TweenX(50, .2f);
        Host.Run(.3f);
        TimeScale.ReleaseAll();
        // Scene positions count upwards and XY downwards, so raising the position by 100 turns y
        // from 300 into 200.
        cell.TweenPosition(cell.Position + new Vector3(0, 100, 0), .2f);
        Host.Run(.3f);
        Assert.Equal(new Vector2(50, 200), cell.XY);
    }

    [Fact]
    public void AnInstanceSetsPagesContentsAndNames()
    {
        // The rename lets this instance address the Cell's state controller as c3 and its title as
        // n2. The repeat counts from 1, so a2 is the second copy; its page on brings the alpha of
        // .5.
        var view = Show("""<Cell name="a{#}" repeat="2" rename="state:c3 title:n2" c3="on" n2="第{#}" icon="crown" icon.size="20"/>""");
        var cell = view.Component("a2");
        Assert.Equal(("on", .5f, "第2", "第2"), (cell.Controller("c3").Page, cell.Alpha, cell.Title, cell.Text("n2").Text));
        Assert.Equal(("crown", 20), (cell.Icon, cell.Child("icon").Width));
    }

    [Fact]
    public void SamplesAreNoPartOfTheGame()
    {
        var view = Show("""
            <list name="l" item="Cell"><sample/><item title="kept"/></list><text name="t" sample.text="x"/><sample><Cell name="s"/></sample>
            """);
        Assert.Equal(["kept"], view.List("l").Items.Select(item => item.Title));
        Assert.Equal(("", null), (view.Text("t").Text, view.Find("s")));
    }

    [Fact]
    public void WhatIsMissingIsLoggedOnceAndHarmless()
    {
        var view = Show("""<Cell name="a"/><loader name="pic"/>""");
        bool completed = false;
        // The second pass asks for the same missing things again and must add nothing to the log.
        for (int i = 0; i < 2; i++)
        {
            view.Text("gone").Text = "x";
            view.Title = view.Button("absent").Icon = "x";
            view.List("a").AddItem().Text("deeper").Text = "x";
            view.Controller("gone").Page = "x";
            view.Transition("gone").OnLabel("x", () => completed = true).Play(() => completed = true);
            view.Loader("pic").Source = $"ui://T/gone";
            Host.Step(2);
        }
        Assert.Equal(6, TakeLog().Length);
        Assert.Single(TakeLog(LogLevel.Warning));
        // Neither callback runs on a missing transition, so code that waits for one waits forever.
        // The typed getters return an object that can be used but is not in the scene, while the
        // Find methods return null.
        Assert.False(completed || view.Text("gone").ActiveInScene);
        Assert.Equal((null, null, null), (view.Find("gone"), view.FindController("gone"), view.FindTransition("gone")));
    }

    [Fact]
    public void AFaultyLayoutIsLoggedOnceAndShownWithoutWhatIsWrong()
    {
        string address = Define("""<Gone/><loader name="a" src="gone" x="5"/><text name="b" color="gone" text="still here"/>""");
        UiPackages.Create(address);
        var view = UiRoot.Instance.AddChild(UiPackages.Create(address));
        // A draw is included so that a fault met while painting would be counted too. The three
        // entries are one for each wrong name, although the layout was created twice.
        ColorsAt();
        Assert.Equal(3, TakeLog().Length);
        Assert.Equal((5, "still here"), (view.Child("a").X, view.Text("b").Text));
    }

    [Fact]
    public void ARemovedPackageBreaksNothingAndComesBack()
    {
        var view = Show("""<list name="l" item="Cell"/>""");
        // Remove takes the package's folder and IsAdded its name. The open list then brings the
        // package back by asking for an item.
        UiPackages.Remove("ui/T");
        Assert.False(UiPackages.IsAdded("T"));
        Assert.Equal("Cell", view.List("l").AddItem().Name);
        Assert.True(UiPackages.IsAdded("T"));
    }

    [Theory]
    [InlineData("ui://T/Cell", true)]
    [InlineData("ui://T/hero101", true)]
    [InlineData("crown", true)]
    [InlineData("ui://T/gone", false)]
    [InlineData("ui://../T/Cell", false)]
    [InlineData("ui://", false)]
    public void AddressesNameComponentsPortraitsAndGlyphs(string address, bool exists) => Assert.Equal(exists, UiPackages.Exists(address));

    [Fact]
    public void NothingStaysOfAClosedScreen()
    {
        string address = Define("""
            <Cell name="a" show-c1="0"/><graph figure="hero/101"/><transition name="t" auto="1" times="-1" for="1"/>
            """, "ctl='c1'");
        // One root more than before the opening may remain; anything else the screen left at the
        // root would raise the count.
        int roots = World.Roots.Count + 1;
        var screen = OpenAndClose(address);
        Host.Step(2);
        ColorsAt();
        ColorsAt();
        GC.Collect();
        Assert.Equal((false, roots), (screen.IsAlive, World.Roots.Count));
        TakeLog();
    }

    /// <summary>
    /// Inlined into the caller, the view could stay referenced from its stack frame and survive the
    /// collection. Only the weak reference may leave this method.
    /// </summary>
    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    WeakReference OpenAndClose(string address)
    {
        var view = UiRoot.Instance.AddChild(UiPackages.Create(address));
        view.Text("gone").TweenAlpha(0, 100);
        // The screen closes itself from within its own click handler, while an endless transition
        // and a tween of 100 seconds are still running.
        view.Child("a").OnClick(view.Destroy);
        ColorsAt();
        Host.Click(new(10, 10));
        return new(view);
    }
}
