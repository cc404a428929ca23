/*
 * Checks the painted backdrop behind the scene by writing small content files, drawing pictures
 * and reading single pixels. Spotted builds a blue backdrop with one red spot and returns the
 * spot's place in the scene, which the tests look up after moving, turning or lighting things.
 * Several tests draw both straight after a change and after idle frames, because a resting picture
 * must look the same as a moving one.
 */
using System.Numerics;
using Lampshore.Engine.Effects;
using SkiaSharp;

namespace Lampshore.Tests.Effects;

public sealed class BackdropTests : EffectContentTest
{
    /// <summary>Blue, with a red spot at the returned place.</summary>
    static (Backdrop Backdrop, Vector3 Spot) Spotted(string moreLines = "")
    {
        Write("things/things.txt", "thing spot\n  flat tint o 0,0 50");
        Write("backdrops/test.txt", $"flat blue box -200,-200 2400,1500\n{moreLines}\nput spot 600,400 40 red");
        return (Backdrop.Create("test")!, Backdrop.PlaceOf(new(600, 400)));
    }

    [Theory]
    [InlineData(0, 55)]
    [InlineData(-.8f, 48)]
    [InlineData(-4, 40)]
    public void It_keeps_to_its_plane_and_fills_the_picture_in_motion_and_at_rest(float cameraX, float fieldOfView)
    {
        var (backdrop, spot) = Spotted();
        backdrop.Owner.Position = new(23, 10, 0);
        Camera.Main.Owner.Position += new Vector3(23 + cameraX, 10, 0);
        Camera.Main.FieldOfView = fieldOfView;
        // The first pass looks straight after the change, the second after ten idle frames. The
        // blue sample lies 4.3 units left of the camera and shows that the backdrop reaches there
        // too.
        for (int pass = 0; pass < 2; pass++, Host.Step(10))
            Assert.Equal((SKColors.Red, SKColors.Blue), (Seen(23 + spot.X, 10 + spot.Y), Seen(23 + cameraX - 4.3f, 10)));
    }

    [Fact]
    public void A_resting_picture_follows_when_the_light_or_the_camera_changes()
    {
        var (backdrop, spot) = Spotted();
        Action[] changes = [() => Camera.Main.Owner.Position += Vector3.UnitX, () => backdrop.Light = new(100, 100, 100)];
        foreach (var change in changes)
        {
            // Two pictures with idle frames between them bring the backdrop to rest, so the change
            // has to break that rest. With the light at 100, the red spot must turn from 255 to
            // 100.
            Seen();
            Host.Step(10);
            Seen();
            change();
            Assert.Equal(new SKColor(backdrop.Light.Red, 0, 0), Seen(spot.X, spot.Y));
        }
    }

    [Fact]
    public void Its_floor_stays_under_what_stands_on_the_tilted_plane_and_hides_no_more_than_it_covers()
    {
        var plane = Matrix4x4.CreateRotationX(.5f);
        // The scene's y axis points up, so the top of -1 is larger than the bottom of -2.
        var slab = new SKRect(1, -1, 3, -2);
        using var lime = new SKPaint { Color = SKColors.Lime };
        Spotted().Backdrop.SetFloor(plane, Screen.Bounds, solid: slab, canvas =>
        {
            // The floor is painted as seen from the home view; the camera moves afterwards, so the
            // painting must be carried over to the new view.
            canvas.Concat(Backdrop.Home.PlaneToScreen(plane));
            canvas.DrawRect(slab, lime);
        });
        Camera.Main.Owner.Position += new Vector3(2, -1, 0);
        Camera.Main.FieldOfView = 40;

        using var picture = Host.Draw();
        var middle = Camera.Main.WorldToScreen(Vector3.Transform(new(slab.MidX, slab.MidY, 0), plane));
        Assert.Equal(SKColors.Lime, picture.GetPixel((int)middle.X, (int)middle.Y));
        // Black is what shows where nothing is drawn, so one black pixel would mean a hole in the
        // floor or the backdrop.
        Assert.DoesNotContain(picture.Pixels, pixel => pixel is { Red: 0, Green: 0, Blue: 0 });
    }

    [Fact]
    public void A_mirrored_view_leaves_it_as_it_is()
    {
        var spot = Spotted().Spot;
        Camera.Main.Owner.Position += Vector3.UnitX;
        Camera.Main.Mirrored = true;
        // Mirroring turns the scene's x around, so the place -x is now seen where x was. Finding
        // the spot there means that the backdrop was not turned with the scene. The shifted camera
        // keeps the two cases apart.
        Assert.Equal(SKColors.Red, Seen(-spot.X, spot.Y));
    }

    [Fact]
    public void A_damaged_line_is_named_and_the_rest_is_painted()
    {
        var spot = Spotted("put castle 1,1 100").Spot;
        Assert.Equal(SKColors.Red, Seen(spot.X, spot.Y));
        Assert.Equal(["effects/backdrops/test.txt:2: no thing 'castle'"], TakeLog());
    }
}
