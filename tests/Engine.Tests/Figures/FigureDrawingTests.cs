/*
 * Checks the pixels of drawn figures and the cache of baked looks behind them. Picture draws a
 * figure onto a bitmap, Seen reads one pixel of it in rig units counted from the feet, and
 * AssertNear allows for rounding. Two tests go below the figure and build pose, look and mesh by
 * hand, to check the triangles and the engine's own rasterizer. The cache tests share the static
 * LookCache, so those that count its bytes from nothing first call ReleaseUnused.
 */
using Lampshore.Engine.Figures;
using SkiaSharp;

namespace Lampshore.Tests.Figures;

public sealed class FigureDrawingTests : FigureContentTest
{
    const int Side = 600, Feet = 300;

    static readonly Dictionary<string, Tint> tints = new()
    {
        ["none"] = Tint.None,
        ["fill"] = new() { FillColor = SKColors.Lime, FillPhase = .5f },
        ["grey"] = new() { GrayPhase = 1 },
        ["multiply"] = new() { Color = new(.5f, 1, 1) },
        ["black"] = new() { Black = SKColors.White },
        ["silhouette"] = new() { Ghost = true, Color = SKColors.Black },
        ["faded ghost"] = new() { Ghost = true, Color = new(.5f, .5f, .5f, .5f) },
    };

    /// <summary>The figure on a clear ground at one pixel a unit.</summary>
    static SKBitmap Picture(Figure figure, float alpha = 1, bool grayed = false)
    {
        // The caller has to dispose of the picture. The origin is its centre, so a figure may
        // reach 300 units to either side before it is cut off.
        var picture = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(picture);
        canvas.Clear();
        canvas.Translate(Feet, Feet);
        canvas.Scale(Renderer.UnitsPerSceneUnit);
        SceneDrawing.DrawHosted(figure.Owner, new(canvas) { Alpha = alpha, Grayed = grayed });
        return picture;
    }

    static SKColor Seen(Figure figure, int x, int y, float alpha = 1, bool grayed = false)
    {
        using var picture = Picture(figure, alpha, grayed);
        return picture.GetPixel(Feet + x, Feet + y);
    }

    /// <summary>
    /// The largest difference in any one channel, so that a strong error in one is not averaged
    /// away by the others.
    /// </summary>
    static int Distance(SKColor a, SKColor b) =>
        ((int[])[a.Red - b.Red, a.Green - b.Green, a.Blue - b.Blue, a.Alpha - b.Alpha]).Max(Math.Abs);

    static void AssertNear(SKColor expected, SKColor seen) => Assert.True(Distance(expected, seen) <= 3, $"It is {seen}, not {expected}");

    [Fact]
    public void It_shows_its_skin_its_side_its_shadow_and_what_the_animation_reveals()
    {
        var figure = Doll();
        AssertNear(SKColors.Red, Seen(figure, 0, -100));
        AssertNear(SKColors.Blue, Seen(figure, 100, -100));
        AssertNear(SKColors.Gray, Seen(figure, 0, 0));

        // Flipped, the hand is at x -100 and wave lifts it to y -150, where the revealed spark
        // covers its middle. At -100,-100 the body is then uncovered and shows the lime of lv4.
        figure.SetSkin("lv4");
        figure.Play("wave");
        figure.FlipX = true;
        figure.HasShadow = false;
        AssertNear(SKColors.Lime, Seen(figure, -100, -100));
        AssertNear(SKColors.White, Seen(figure, -100, -150));
        Assert.Equal(0, Seen(figure, 0, 0).Alpha);
    }

    /// <summary>
    /// The point is on the red body. Half a fill of lime leaves 80 in both red and green, and grey
    /// is red's weight of .3, 77 or 4d. The faded ghost halves colour and alpha alike; a pixel is
    /// read back with its alpha divided out, so the red is ff again at alpha 80.
    /// </summary>
    [Theory]
    [InlineData("fill", "ff808000")]
    [InlineData("grey", "ff4d4d4d")]
    [InlineData("multiply", "ff800000")]
    [InlineData("black", "ffffffff")]
    [InlineData("silhouette", "ff000000")]
    [InlineData("faded ghost", "80ff0000")]
    public void A_tint_changes_its_colours(string tint, string expected)
    {
        var figure = Doll();
        figure.Tint = tints[tint];
        AssertNear(SKColor.Parse(expected), Seen(figure, 0, -100));
        figure.Tint = tints["none"];
        AssertNear(SKColors.Red, Seen(figure, 0, -100));
    }

    [Fact]
    public void It_fades_and_greys_with_the_interface_around_it_and_never_shows_through_itself()
    {
        var figure = Doll();
        // The red body lies beneath the hand here. Fading piece by piece would mix some of it in,
        // so pure blue at half alpha shows that the figure fades as a whole.
        AssertNear(SKColors.Blue.WithAlpha(128), Seen(figure, 100, -100, alpha: .5f));
        AssertNear(new(77, 77, 77), Seen(figure, 0, -100, grayed: true));
    }

    [Fact]
    public void Pictures_between_two_frames_show_the_pose_between_them()
    {
        var figure = Doll();
        figure.Speed = 6;
        figure.Play("attack");
        // A step is 1/30 s, which at speed 6 moves the body by 20 units. Blend .5 puts the left
        // edge at -20, between the two points that are read; blend 1 puts it at -10, past both.
        Host.Step(2);

        // The body's left edge moves from -30 to -10 in this frame.
        Time.Blend = .5f;
        Assert.Equal((0, 255), (Seen(figure, -23, -100).Alpha, Seen(figure, -17, -100).Alpha));
        Time.Blend = 1;
        Assert.Equal(0, Seen(figure, -17, -100).Alpha);
    }

    [Fact]
    public void Jitter_goes_on_in_a_pause()
    {
        var figure = Doll();
        TimeScale.Pause("test");
        // Without jitter two pictures in a pause must be equal, or the difference found afterwards
        // would prove nothing.
        Assert.Equal(Pixels(), Pixels());
        figure.Jitter = .02f;
        Assert.NotEqual(Pixels(), Pixels());

        byte[] Pixels()
        {
            using var picture = Picture(figure);
            return picture.Bytes;
        }
    }

    [Fact]
    public void Cloth_that_bends_sharply_does_not_fold_over_itself()
    {
        Write("units/cloth.txt", """
            test cloth
              like test/doll
              piece body on tail,tip
                flat c83c4a box -60,0 120,80
              anim bend 1
                tip.r 0:45
            """);
        var skeleton = FigureLibrary.Shared.Load("test/cloth");
        var pose = new Pose(skeleton.Outfit("lv1"));
        // The animation has its one key at 0, so a playhead that has not moved already gives the
        // full bend.
        pose.Take(Playhead.Of(new(skeleton.FindAnimation("bend")!, loop: false)));
        using var look = Look.Of(pose.Outfit, 1);
        var mesh = new Mesh();
        look.AddTo(mesh, pose, ground: false);
        // Corners holds three indexes for each triangle, into Places and Sources alike. A triangle
        // has folded over if it turns one way in the picture and the other way in the scene, which
        // makes the product negative; zero lets through triangles without area.
        for (int i = 0; i < mesh.Corners.Length; i += 3)
            Assert.True(Turn(mesh.Places, i) * Turn(mesh.Sources, i) >= 0, $"Triangle {i / 3} shows its back");

        // Twice the signed area of the triangle: the cross product of its two edges from the first
        // corner.
        float Turn(ReadOnlySpan<SKPoint> points, int first)
        {
            SKPoint a = points[mesh.Corners[first]], b = points[mesh.Corners[first + 1]] - a, c = points[mesh.Corners[first + 2]] - a;
            return b.X * c.Y - b.Y * c.X;
        }
    }

    [Fact]
    public void Our_own_rasterizer_draws_what_the_graphics_library_would()
    {
        Write("units/soft.txt", """
            test soft
              like test/doll
              piece body on tail,tip
                fill ffcf45 o 0,40 30,60
              anim bend 1
                body.r 0:33
                tip.r 0:50
            """);
        var skeleton = FigureLibrary.Shared.Load("test/soft");
        var pose = new Pose(skeleton.Outfit("lv1"));
        pose.Take(Playhead.Of(new(skeleton.FindAnimation("bend")!, loop: false)));
        using var look = Look.Of(pose.Outfit, 1);
        using SKPaint textured = new() { Shader = look.Shader }, plain = new();

        // Both draw the same mesh with the same matrix. The library samples the look through a
        // shader, while the rasterizer is handed the look's picture itself.
        var theirs = Draw((canvas, mesh) => mesh.Draw(canvas, textured));
        var ours = Draw((canvas, mesh) => new Rasterizer().Draw(canvas, mesh, look.Picture!, plain));

        // Two pictures of bare ground would agree as well, so the hand's blue must be there before
        // the comparison counts.
        Assert.Contains(SKColors.Blue, ours);
        Assert.InRange(ours.Zip(theirs, Distance).Max(), 0, 6);

        SKColor[] Draw(Action<SKCanvas, Mesh> draw)
        {
            // Small enough for the figure to cross its edges.
            using var picture = new SKBitmap(150, 150);
            using var canvas = new SKCanvas(picture);
            canvas.Clear(SKColors.Teal);
            // The negative x scale mirrors the figure, and the broken offsets keep its edges off
            // whole pixels.
            canvas.Concat(SKMatrix.CreateScaleTranslation(-.8f, .8f, 110.3f, 120.6f));
            var mesh = new Mesh();
            look.AddTo(mesh, pose, ground: false);
            draw(canvas, mesh);
            return picture.Pixels;
        }
    }

    [Fact]
    public void Looks_are_made_only_for_what_is_drawn_are_shared_and_go_when_nobody_draws_them()
    {
        Resources.ReleaseUnused();
        Figure first = Doll(), second = Doll();
        first.Play("attack");
        // The animation runs without a picture being drawn, and that alone must bake nothing.
        Host.Run(1);
        Assert.Equal(0, LookCache.Bytes);

        Picture(first).Dispose();
        long one = LookCache.Bytes;
        Picture(second).Dispose();
        // Both figures were drawn just now, so the release must spare their look; equal bytes show
        // that the second figure baked none of its own.
        Resources.ReleaseUnused();
        Assert.True(one > 0);
        Assert.Equal(one, LookCache.Bytes);

        // Once the look has been idle for longer than InUseFor, the release drops it. The second
        // figure can still be drawn, as its look is then baked anew.
        Host.Run((float)LookCache.InUseFor + 1);
        Resources.ReleaseUnused();
        Assert.Equal(0, LookCache.Bytes);
        AssertNear(SKColors.Red, Seen(second, 0, -100));
    }

    [Fact]
    public void A_wide_glow_takes_few_pixels_and_lies_where_it_is_written()
    {
        Resources.ReleaseUnused();
        Write("units/soft.txt", "test soft\n  rig none\n  bone root - 0,0\n  group light\n    halo root\n"
            + "  piece halo\n    glow ff0000 10 box -80,-180 160,160");
        var figure = Figure.Create("test/soft");
        AssertNear(SKColors.Red, Seen(figure, -45, -145));
        AssertNear(SKColors.Red, Seen(figure, 45, -55));
        // The box has 160 * 160 pixels. At four bytes each this bound allows a quarter of them, so
        // the glow has to be baked at a lower scale and stretched. The two points lie on opposite
        // sides of the centre and would show a shift.
        Assert.InRange(LookCache.Bytes, 1, 160 * 160);
    }

    [Fact]
    public void Looks_beyond_the_budget_make_room()
    {
        Write("units/huge.txt", "test huge\n  rig doll\n  piece body\n    flat ffffff box 0,0 2000,2000");
        var figure = Figure.Create("test/huge");
        foreach (string skin in figure.Skeleton.Skins)
        {
            figure.SetSkin(skin);
            Picture(figure).Dispose();
            // Lets each look grow too old to count as in use, so that it may go when the next one
            // needs room.
            Host.Run((float)LookCache.InUseFor + 1);
        }
        figure.Owner.Destroy();
        Host.Draw().Dispose();
        const long OneLook = 2010 * 2010 * 4;
        // The lower bound matters too: an empty cache would keep within the budget without showing
        // that looks stay while there is room.
        Assert.InRange(LookCache.Bytes, OneLook, PictureMemory.Budget);
        Resources.ReleaseUnused();
    }

    [Fact]
    public async Task In_a_window_a_preloaded_look_is_in_the_first_picture_and_stands_in_while_another_is_baked()
    {
        // Starts the runtime again with a wall clock that the test moves by hand.
        Runtime.Stop();
        double now = 0;
        Runtime.Start(Host.UserFolder, wallClock: () => now);
        await Figure.Preload("test/doll", "lv1", pixelsPerUnit: 1);
        now += 10;
        Resources.ReleaseUnused();
        var figure = Doll();
        AssertNear(SKColors.Red, Seen(figure, 0, -100));

        figure.SetSkin("lv4");
        // The new look may not be baked yet, so the colour is left open here; what counts is that
        // the body has not vanished. After the awaited preload it has to be lime.
        Assert.Equal(255, Seen(figure, 0, -100).Alpha);
        await Figure.Preload("test/doll", "lv4", pixelsPerUnit: 1);
        AssertNear(SKColors.Lime, Seen(figure, 0, -100));
    }
}
