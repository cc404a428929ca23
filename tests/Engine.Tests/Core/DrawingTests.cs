/*
 * Checks where things land on the 1920 x 1080 picture, mostly by asking Camera.Main.WorldToScreen
 * for a pixel and reading that pixel from Host.Draw. SquareRenderer is a one-unit square of a
 * single colour, so a sample just inside or outside its edge tells whether drawing and projection
 * agree. Tests change the shared Camera.Main, Time.Blend and TimeScale.
 */
using System.Numerics;
using SkiaSharp;

namespace Lampshore.Tests.Core;

public class DrawingTests : EngineTest
{
    [Theory]
    [InlineData(55, false, 152.6f)]
    [InlineData(48, false, 178.4f)]
    [InlineData(40, true, -218.2f)]
    public void The_camera_projects_a_unit_to_its_pixels(float fieldOfView, bool mirrored, float pixels)
    {
        Camera.Main.FieldOfView = fieldOfView;
        Camera.Main.Mirrored = mirrored;
        // The field of view is vertical: half the height over the tangent of half the angle gives
        // 540 / tan(27.5°) = 1037, and 1037 / 6.8 units of distance = 152.6 pixels. Mirroring
        // turns the sign of x only.
        var at = Camera.Main.WorldToScreen(new(1, 1, 0));
        Assert.Equal(960 + pixels, at.X, .1f);
        Assert.Equal(540 - Math.Abs(pixels), at.Y, .1f);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_square_on_a_tilted_board_is_drawn_where_the_camera_says(bool flat, bool mirrored)
    {
        Camera.Main.Mirrored = mirrored;
        var square = Square(SKColors.Red, new SceneObject { LocalRotation = SceneObject.Euler(27, 0, 0) });
        square.Owner.LocalPosition = new(2, 1, 0);
        square.LiesFlat = flat;
        // A flat square tilts with the board, so its corners go through the owner's rotation. An
        // upright one only takes its position from there, and its corners are offset along the
        // world's axes.
        Vector3 Towards(float x, float y) => flat ? square.Owner.ToWorld(new(x, y, 0)) : square.Owner.Position + new Vector3(x, y, 0);

        using var picture = Host.Draw();
        Assert.Equal(SKColors.Red, ColorAt(picture, Towards(.97f, .97f)));
        Assert.Equal(SKColors.Black, ColorAt(picture, Towards(.97f, 1.03f)));
        Assert.Equal(SKColors.Black, ColorAt(picture, Towards(-.03f, .5f)));
    }

    [Fact]
    public void The_higher_order_lies_in_front_and_hidden_things_do_not_show()
    {
        // Red is added first and green has the highest order, so neither the order of adding nor a
        // hidden object may decide what is in front.
        Square(SKColors.Red).SortingOrder = 2;
        Square(SKColors.Blue).SortingOrder = 1;
        Square(SKColors.Green, new SceneObject { Visible = false }).SortingOrder = 3;
        using var picture = Host.Draw();
        Assert.Equal(SKColors.Red, ColorAt(picture, new(.5f, .5f, 0)));
    }

    [Fact]
    public void Steady_motion_is_drawn_between_the_frames_and_a_single_move_is_not()
    {
        var smoothed = new Smoothed();
        Time.Blend = .5f;
        // At a blend of one half, the 10 follows a standstill and is shown at once. The 20
        // continues the motion, so the midpoint 15 is drawn, then 25 for 30. The repeated 30 has
        // come to rest and is drawn as it is.
        Assert.Equal([0, 0, 10, 15, 25, 30], new float[] { 0, 0, 10, 20, 30, 30 }.Select(value =>
        {
            Host.Step();
            return smoothed.At(value);
        }));
    }

    [Fact]
    public void A_shake_moves_the_picture_but_not_what_rules_read_and_ends()
    {
        Square(SKColors.Red);
        using var still = Host.Draw(.25f);
        var anchor = Camera.Main.WorldToScreen(Vector3.Zero);
        // Game time stands still from here on, so the shake can only move and end by real time.
        TimeScale.Pause("cut-in");
        Camera.Main.Shake(new() { RealTime = true });
        Host.Step();
        using var shaken = Host.Draw(.25f);

        Assert.False(still.Bytes.AsSpan().SequenceEqual(shaken.Bytes));
        Assert.Equal(anchor, Camera.Main.WorldToScreen(Vector3.Zero));
        Host.RunUntil(() => !Camera.Main.IsShaking, 1);
    }

    /// <summary>
    /// The shape is 16:9. A width of 1024 gives a height of 576 and bars of (768 - 576) / 2 = 96; a
    /// height of 1080 gives a width of 1920 and bars of 320.
    /// </summary>
    [Theory]
    [InlineData(1024, 768, 0, 96, 1024, 576)]
    [InlineData(2560, 1080, 320, 0, 1920, 1080)]
    public void The_picture_keeps_its_shape_in_any_window(int width, int height, int left, int top, int shownWidth, int shownHeight) =>
        Assert.Equal(SKRectI.Create(left, top, shownWidth, shownHeight), Screen.Fit(new(width, height)));

    static SquareRenderer Square(SKColor color, SceneObject? parent = null) =>
        new SceneObject("square", parent).Add(new SquareRenderer(color));

    static SKColor ColorAt(SKBitmap picture, Vector3 world)
    {
        var at = Camera.Main.WorldToScreen(world);
        return picture.GetPixel((int)at.X, (int)at.Y);
    }

    /// <summary>One unit large, up and to the right of its origin.</summary>
    sealed class SquareRenderer(SKColor color) : Renderer
    {
        public bool LiesFlat { get; set; }

        public override Orientation Orientation => LiesFlat ? Orientation.Flat : Orientation.Upright;

        protected internal override void Draw(Painter painter)
        {
            using var paint = new SKPaint { Color = color };
            // The canvas counts y downwards, so the square starts one unit above the origin to
            // reach up from it.
            painter.Canvas.DrawRect(0, -UnitsPerSceneUnit, UnitsPerSceneUnit, UnitsPerSceneUnit, paint);
        }
    }
}
