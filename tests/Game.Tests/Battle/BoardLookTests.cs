/*
 * Draws the board and its backdrop and judges them by the colour of single pixels. Board, scenery
 * and camera are all moved to the origin of field 3, so that positions of the board fall into the
 * picture. Seen lets time pass, draws a frame and reads the pixel at a world position; the tests
 * compare such colours before and after a change.
 */
using System.Numerics;
using Lampshore.Engine.Effects;
using SkiaSharp;

namespace Lampshore.Tests.Battle;

public sealed class BoardLookTests : EngineTest
{
    /// <summary>
    /// Used for drawing and for finding the pixel alike, and the two must agree: screen point (960,
    /// 540) is read at (240, 135).
    /// </summary>
    const float Scale = .25f;

    readonly BoardView board = BoardView.Create(new SceneObject("3") { Position = BoardLayout.FieldOrigin(3) });

    public BoardLookTests() => Camera.Main.Owner.Position += BoardLayout.FieldOrigin(3);

    Scenery Show(string backdrop)
    {
        var scenery = Scenery.Create(backdrop);
        scenery.Owner.Position = BoardLayout.FieldOrigin(3);
        return scenery;
    }

    SKColor Seen(Vector3 world)
    {
        // Each call moves the game on by half a second, so two colours compared with each other
        // are not from the same frame.
        Host.Run(.5f);
        using var picture = Host.Draw(Scale);
        var at = Camera.Main.WorldToScreen(world) * Scale;
        return picture.GetPixel((int)at.X, (int)at.Y);
    }

    [Fact]
    public void Every_backdrop_that_the_game_names_has_a_plate_with_the_own_half_on_the_left()
    {
        string[] regions = [.. Enumerable.Range(1, 5).Select(Scenery.OfRegion)];
        board.Fighting = true;
        foreach (string name in regions.Concat([Scenery.Dusk, Scenery.Tower, Scenery.Festival]))
        {
            var scenery = Show(name);
            SKColor own = Seen(board.PositionOf(4, 2)), rival = Seen(board.PositionOf(4, 5));
            // The own half must be more green than red and the rival's more red than green, looked
            // at in columns 2 and 5 of the same row.
            Assert.True(own.Green > own.Red && rival.Red > rival.Green, $"{name}: {own} against {rival}");
            // Taken away before the next backdrop is shown, so that each is judged alone.
            scenery.Owner.Destroy();
        }
        Assert.Empty(TakeLog(LogLevel.Warning));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_look_shows_on_its_own_cell_and_on_no_other(bool mirrored)
    {
        Camera.Main.Mirrored = mirrored;
        var cell = board.PositionOf(5, 2);
        var neighbour = board.PositionOf(5, 3);
        var plain = Seen(neighbour);
        board[5, 2] = CellLook.Closed;
        Assert.True(Seen(cell) is { Red: > 200, Green: < 120 });
        Assert.Equal(plain, Seen(neighbour));
    }

    [Fact]
    public void A_look_stays_on_its_cell_while_the_camera_moves()
    {
        var cell = board.PositionOf(5, 2);
        var neighbour = board.PositionOf(5, 3);
        board[5, 2] = CellLook.Closed;
        // Called for the time it lets pass: the look is settled before the camera starts to move.
        Seen(cell);
        for (int i = 0; i < 10; i++)
        {
            Camera.Main.FieldOfView -= 1;
            Camera.Main.Owner.Position += new Vector3(.06f, 0, 0);
            // Just one frame passes between the camera's move and the picture. The half second of
            // Seen would hide a look that lags behind.
            Host.Step(1);
            using var picture = Host.Draw(Scale);
            Assert.True(IsRed(picture, cell) && !IsRed(picture, neighbour), $"After {i + 1} frames");
        }

        static bool IsRed(SKBitmap picture, Vector3 world)
        {
            var at = Camera.Main.WorldToScreen(world) * Scale;
            return picture.GetPixel((int)at.X, (int)at.Y) is { Red: > 200, Green: < 120 };
        }
    }

    [Fact]
    public void The_card_offer_spares_the_plate_and_a_skill_pause_does_not_though_time_stands_still()
    {
        var scenery = Show(Scenery.OfRegion(1));
        board.Fighting = true;
        TimeScale.Pause("skill");
        // A point of the backdrop picture outside the plate, turned into a world position so that
        // Seen can look at it.
        var grass = scenery.Owner.ToWorld(Backdrop.PlaceOf(new(960, 1030)));
        (SKColor Plate, SKColor Grass) Both() => (Seen(board.PositionOf(4, 2)), Seen(grass));
        var day = Both();

        scenery.Dimmed = true;
        // Dimming must leave the plate's colour exactly as it was, while the grass falls below 60
        // percent of its green: from 100 to less than 60.
        Assert.Equal(day.Plate, Both().Plate);
        Assert.True(Both().Grass.Green < day.Grass.Green * .6);
        scenery.Dimmed = false;
        scenery.Dark = true;
        Assert.True(Both().Plate.Green < day.Plate.Green * .6);
        scenery.Dark = false;
        Assert.Equal(day, Both());
    }
}
