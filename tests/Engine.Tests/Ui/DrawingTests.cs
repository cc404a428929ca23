/*
 * Checks what the UI looks like by reading pixels, and how painted pictures are kept between
 * frames. Show or Define builds a layout, Host.Step and Host.Run let time pass, and ColorsAt or
 * Picture draws a frame and returns colours. Several tests compare a view that was drawn over many
 * frames with a fresh one in the same state. The cache tests read the static ImageCache, which a
 * frame fills when it is drawn, so counts are taken after a draw.
 */
using Lampshore.Engine.Figures;
using Lampshore.Engine.Ui;
using SkiaSharp;

namespace Lampshore.Tests.Ui;

public class DrawingTests : UiTest
{
    const string Dusk = """<fill p="#102030/60"/>""";
    const string Ground = """<box><fill p="#0000FF"/></box>""";

    static readonly SKColor red = SKColors.Red, green = SKColors.Lime, blue = SKColors.Blue;

    /// <summary>
    /// The letters are the colours at the top left corner and at the left and right of a 400 wide
    /// square. With amount .6 and way round, the sweep covers 216 degrees clockwise from the top:
    /// the right point at 90 degrees is green, the left one at 270 is not. A turn of 80 degrees
    /// narrows the square to about .17 of its width, some 70 units around the middle, which misses
    /// the three points.
    /// </summary>
    [Theory]
    [InlineData("""<T.dot size="400 400"/><box size="400 400" z="-1"><fill p="#FF0000"/></box>""", "ggg")]
    [InlineData("""<T.dot size="400 400" amount=".5"/>""", "ggb")]
    [InlineData("""<T.dot size="400 400" amount=".6" way="round"/>""", "bbg")]
    [InlineData("""<T.dot size="400 400" turn="80"/>""", "bbb")]
    [InlineData("""<box size="400 400" shape="circle" clip="1"><T.dot size="900 900"/></box>""", "bgg")]
    [InlineData("""
        <box size="400 400"><T.dot size="900 900"/><box size="400 400" shape="circle" blend="keep"><fill/></box></box>
        """, "bgg")]
    [InlineData("""<box size="400 400"><fill p="#00FF00"/><box size="400 400" shape="circle" blend="erase"><fill/></box></box>""", "gbb")]
    [InlineData("""<box size="400 400" nine="60" shape="round 60"><fill p="#00FF00"/></box>""", "bgg")]
    [InlineData("""<box size="400 400" tint="#FF0000"><box name="a"><fill p="tint"/></box></box>""", "rrr")]
    [InlineData("""<box size="400 400" shade="#FF0000"><fill p="#FFFFFF"/></box>""", "rrr")]
    [InlineData("""<list size="200 400" item="dot"><item size="900 400"/></list>""", "ggb")]
    public void ThePictureShows(string layout, string expected)
    {
        // The ground comes first in the layout and so lies beneath, which makes blue mean that
        // nothing covers the point.
        Show(Ground + layout);
        var colors = ColorsAt((8, 8), (100, 200), (300, 200));
        Assert.Equal(expected.Select(letter => letter == 'r' ? red : letter == 'g' ? green : blue), colors);
    }

    [Fact]
    public void AHoleShrinksOntoItsPlace()
    {
        var layer = Show(Ground + """
            <box name="dark">
              <fill p="#FF0000"/>
              <box name="hole" at="c" size="100 100" blend="erase"><fill shape="circle" p="#FFFFFF"/></box>
            </box>
            """).Component("dark");
        var hole = layer.Child("hole");
        // Eight times 100 gives a radius of 400 around the centre, so the point 240 to the right
        // lies in the hole. At scale 1 the radius is 50 and that point is covered again.
        hole.SetScale(8);
        hole.TweenScale(1, 1);
        Assert.Equal([blue, blue, red], ColorsAt((960, 540), (1200, 540), (100, 100)));
        Host.Run(1);
        Assert.Equal([blue, red], ColorsAt((960, 540), (1200, 540)));
    }

    [Fact]
    public void DuskLiesEvenlyAroundItsHole()
    {
        Show(Ground + """
            <box>
              <fill p="#FF0000/50"/>
              <box x="100.5" y="100.5" size="200 200" blend="erase"><fill shape="circle" p="#FFFFFF"/></box>
            </box>
            """);
        // The hole's square begins and ends on half units, at 100.5 and 300.5. The sampled
        // diagonals, 90 to 114 and 285 to 309, cross its corners but stay outside the circle,
        // which meets the diagonal near 130 and 271. One distinct colour therefore means that the
        // square leaves no seam.
        var acrossItsCorners = Enumerable.Range(90, 25).Concat(Enumerable.Range(285, 25)).Select(place => (place, place));
        Assert.NotEqual(blue, Assert.Single(ColorsAt([.. acrossItsCorners]).Distinct()));
        Assert.Equal([blue], ColorsAt((200, 200)));
    }

    [Fact]
    public void TheCursorKeepsItsColorsOnWhatIsGreyed()
    {
        var view = Show("""
            <box name="tool" x="100" y="100" size="200 200" ctl="tvchoose:no,yes=1">
              <box inset="20"><fill p="#FF0000"/></box><box show-tvchoose="1" inset="0" look="cursor"/>
            </box>
            """);
        // The first point lies on the cursor's rim, outside the red box, which is inset by 20; the
        // second is the middle of the red. After greying the first must be equal and the second
        // different.
        var plain = ColorsAt((200, 100), (200, 200));
        view.Child("tool").Grayed = true;
        var greyed = ColorsAt((200, 100), (200, 200));
        Assert.Equal((plain[0], false), (greyed[0], plain[1] == greyed[1]));
    }

    [Fact]
    public void APictureThatHasSettledShowsEveryChangeAsAFreshOneDoes()
    {
        string address = Define(Ground + """
            <list name="l" item="Cell" size="100 120" columns="1" count="5"/><text name="t" x="300" text="灯" outline="3"/>
            <row x="500"><T.dot name="a"/><T.dot/><box size="90 90" look="card" show-c1="1"/></row>
            <progress name="p" y="300" size="400 40"/>
            """, "ctl='c1'");
        // The changes build on one another, and the progress bar is destroyed last because an
        // earlier change sets its value.
        Action<UiComponent>[] changes =
        [
            view => view.Text("t").Text = "星棋", view => view.Child("a").Visible = false, view => view.Controller("c1").Index = 1,
            view => view.List("l")[3].Title = "洲", view => view.List("l").ScrollTo(3), view => view.Progress("p").Value = 40,
            view => view.Child("t").X = 480, view => view.Grayed = true, view => view.Child("p").Destroy(),
        ];
        var settled = UiRoot.Instance.AddChild(UiPackages.Create(address));
        var pictures = new List<SKColor[]>();
        foreach (var change in changes)
        {
            // Drawing, waiting ten frames and drawing again lets the view come to rest before the
            // change, so a stale kept picture would show up in the next one.
            Picture();
            Host.Step(10);
            Picture();
            change(settled);
            pictures.Add(Picture());
        }
        // The comparison waits until the settled pictures are taken, because destroying the root
        // ends the settled view too. Each fresh view replays the changes up to the one compared.
        foreach (var (index, picture) in pictures.Index())
        {
            UiRoot.Instance.Destroy();
            var fresh = UiRoot.Instance.AddChild(UiPackages.Create(address));
            foreach (var change in changes[..(index + 1)]) change(fresh);
            Assert.True(picture.SequenceEqual(Picture()), $"change {index}");
        }
    }

    /// <summary>
    /// The three grounds are an opaque box, a translucent fill and nothing at all, since what lies
    /// beneath decides how the layers above it blend.
    /// </summary>
    [Theory]
    [InlineData(Ground)]
    [InlineData(Dusk)]
    [InlineData("")]
    public void WhatMovesBeneathThingsAtRestStaysBeneathThem(string ground)
    {
        string address = Define(ground + """
            <box name="below" size="900 600"><fill p="#00FF00/50"/></box>
            <box name="mover" x="100" y="100" size="80 80"><fill p="#FF0000"/></box>
            <box name="above{#}" x="{#}00" size="600 600" repeat="3"><fill p="#FFFFFF/30"/></box>
            <box name="cursor" x="160" y="160" size="60 60"><fill p="#000000/50"/></box>
            """);
        SKColor[] After(int frames)
        {
            UiRoot.Instance.Destroy();
            var view = UiRoot.Instance.AddChild(UiPackages.Create(address));
            // The loop ends by its return. After(5) draws six pictures with the mover going from
            // 115 to 120 and the cursor from 155 to 160; After(0) draws one at those end places,
            // so both end in the same state.
            for (int left = frames; ; left--, Host.Step(4))
            {
                view.Child("mover").X = 120 - left;
                view.Child("cursor").Y = 160 - left;
                var picture = Picture();
                if (left == 0) return picture;
            }
        }

        var settled = After(5);
        var fresh = After(0);
        Assert.InRange(settled.Zip(fresh, (a, b) => (a.ToVector() - b.ToVector()).Length()).Max(), 0, .02f);
    }

    [Fact]
    public void NothingIsPaintedBeforeItIsDrawnAndWhatLooksTheSameOnlyOnce()
    {
        const string Card = """<box name="a{#}" size="90 90" look="card" repeat="20"/><text name="t" text="1"/>""";
        var view = Show(Card);
        Host.Step(5);
        // Steps alone paint nothing. The 20 equal cards then share one picture and the text is the
        // second, even with two such screens open.
        Assert.Equal(0, ImageCache.Count);
        Show(Card);
        ColorsAt();
        Assert.Equal(2, ImageCache.Count);
        // This changes the first screen's text while the second still shows 1, so both text
        // pictures stay in use and a third is added.
        view.Text("t").Text = "2";
        ColorsAt();
        Assert.Equal(3, ImageCache.Count);
    }

    [Fact]
    public void WhatBlinksIsKeptEvenOnAScreenThatNeedsMoreThanTheBudget()
    {
        const int Veils = 7;
        // The veils fill the screen and differ in colour, so they cannot share a picture.
        for (int i = 0; i < Veils; i++) Show($"""<box shape="round 9"><fill p="#0000{i:X2}/50"/></box>""");
        var lamp = Show("""<box size="200 200" shape="round 9"><fill p="#FF0000"/></box>""");
        Host.Draw().Dispose();
        Assert.True(ImageCache.Bytes > PictureMemory.Budget);

        lamp.Visible = false;
        Host.Run(1);
        Host.Draw().Dispose();
        // The lamp went undrawn for a second while the cache was over its budget, yet its picture
        // still counts beside the seven veils.
        Assert.Equal(Veils + 1, ImageCache.Count);
    }

    [Fact]
    public void TheCacheStaysWithinItsBudgetAndWhatItDroppedIsPaintedAgain()
    {
        var first = Show("""<box size="400 400" shape="round 9"><fill p="#FF0000"/></box>""");
        var other = Show("""<box name="a" shape="round 9"><fill p="tint"/></box>""");
        // Twelve tints make twelve screen-sized pictures, about 99 million bytes at four bytes a
        // pixel, against a limit of some 67 million. Something has to go, and the small box is
        // last drawn in the first round.
        for (int i = 0; i < 12; i++)
        {
            first.Visible = i == 0;
            other.Tint = $"#0000{i:X2}";
            Host.Draw().Dispose();
        }
        // The lower bound of 1 rules out passing with an empty cache.
        Assert.InRange(ImageCache.Bytes, 1, 64 << 20);
        first.Visible = true;
        other.Visible = false;
        using var picture = Host.Draw();
        Assert.Equal(red, picture.GetPixel(200, 200));
    }

    [Fact]
    public void AHostedFigureIsDrawnAndCanBeTakenOutAfterItsScreenWasDestroyed()
    {
        var view = Show(Ground + """<graph name="g" at="c"/>""");
        var graph = view.Graph("g");
        var replaced = new SceneObject();
        var figure = Figure.Create("hero/101");
        graph.Host(replaced);
        // Hosting a second object destroys the first one, which is why the replaced object is
        // checked next.
        graph.Host(figure.Owner, 200);
        Assert.False(replaced.Exists());
        Assert.NotEqual([blue], ColorsAt((960, 400)));

        view.Destroy();
        // Release comes after the screen's end but before the next step, and the figure must still
        // run after that step.
        Assert.Same(figure.Owner, graph.Release());
        Host.Step();
        Assert.True(figure.IsRunning);
    }

    SKColor[] Picture()
    {
        // Half scale leaves a quarter of the pixels to compare. The pixels are an array of their
        // own and outlive the bitmap.
        using var picture = Host.Draw(.5f);
        return picture.Pixels;
    }
}
