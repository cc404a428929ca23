using System.Numerics;
using Lampshore.Engine.Art;
using Lampshore.Engine.Effects;
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>The slab under the cells, in the colours of its backdrop: "plate RIM LIGHT SIDE OWN RIVAL".</summary>
public sealed record Plate(SKColor Rim, SKColor Light, SKColor Side, SKColor Own, SKColor Rival)
{
    /// <summary>The pixels of the backdrop that it covers, with its shadow.</summary>
    public static readonly SKRect Bounds = new(330, 210, 1600, 1012);

    public static readonly Matrix4x4 Plane = Matrix4x4.CreateFromQuaternion(BoardLayout.Tilt);

    /// <summary>Sizes of a hexagon against a cell's: with the rim, overlapping its neighbours, and as an outline within.</summary>
    const float WithRim = 1.17f, Joined = 1.02f, Outline = .92f;

    static readonly SKColor shadow = new(5, 8, 30);

    public static Plate Read(DataLine line, Palette palette) =>
        new(palette.Color(line, 0), palette.Color(line, 1), palette.Color(line, 2), palette.Color(line, 3), palette.Color(line, 4));

    public void Paint(SKCanvas canvas)
    {
        var toScreen = Backdrop.Home.PlaneToScreen(Plane);
        using var whole = Floor(BoardLayout.Cells, WithRim);
        using var seen = whole.Transformed(toScreen);
        PaintSide(canvas, seen);

        canvas.Concat(toScreen);
        Draw(canvas, Area.Flat(whole, Side));
        foreach (var half in BoardLayout.Cells.GroupBy(cell => cell.Column < BoardLayout.FirstRivalColumn ? Own : Rival))
        {
            using var floor = Floor(half, Joined);
            Draw(canvas, Area.Downward(floor, Tone.Step(half.Key, -.35f), Tone.Step(half.Key, .25f))); // y runs away from the camera
        }
        PaintFlagstones(canvas);
        canvas.ClipPath(whole, antialias: true);
        foreach (var (width, color) in new[] { (.26f, shadow.WithAlpha(30)), (.13f, Tone.Step(Rim, -1.4f)), (.1f, Rim), (.045f, Light) })
            Draw(canvas, Area.Stroke(whole, color, width));
    }

    /// <summary>Its shadow and its thickness: the outline dragged down by so many pixels, deepest first.</summary>
    void PaintSide(SKCanvas canvas, SKPath outline)
    {
        (float Depth, SKColor Color)[] layers =
        [
            (48, shadow.WithAlpha(50)), (38, shadow.WithAlpha(80)),
            (26, Tone.Step(Side, -1.6f)), (20, Tone.Step(Side, -.7f)), (4, Tone.Step(Rim, -1)),
        ];
        var corners = outline.Points;
        foreach (var (depth, color) in layers)
        {
            using var walls = new SKPathBuilder();
            foreach (var (one, next) in corners.Zip([.. corners[1..], corners[0]]))
            {
                var (left, right) = one.X < next.X ? (one, next) : (next, one); // all turned alike, so that none cuts a hole into another
                walls.AddPoly([left, right, right with { Y = right.Y + depth }, left with { Y = left.Y + depth }]);
            }
            using var path = walls.Detach();
            Draw(canvas, Area.Flat(path, color));
        }
    }

    /// <summary>All that shows of the cells during a fight: faint outlines, and three tones so that no neighbours are alike.</summary>
    static void PaintFlagstones(SKCanvas canvas)
    {
        foreach (var (row, column) in BoardLayout.Cells)
        {
            using var stone = Hexagon(row, column, Outline);
            Draw(canvas, Area.Flat(stone, SKColors.White.WithAlpha((byte)(3 + (column + row % 2) % 3 * 5))));
            Draw(canvas, Area.Stroke(stone, SKColors.White.WithAlpha(17), .035f));
        }
    }

    static SKPath Floor(IEnumerable<(int Row, int Column)> cells, float size) =>
        cells.Select(cell => Hexagon(cell.Row, cell.Column, size)).Aggregate((floor, hexagon) =>
        {
            using (floor) using (hexagon) return floor.Union(hexagon);
        });

    static SKPath Hexagon(int row, int column, float size)
    {
        var middle = BoardLayout.CellPlace(row, column);
        float x = BoardLayout.CellWidth / 2 * size, y = BoardLayout.CellHeight / 2 * size;
        SKPoint[] corners = [new(0, y), new(x, y / 2), new(x, -y / 2), new(0, -y), new(-x, -y / 2), new(-x, y / 2)];
        return Paths.Polygon(corners.Select(corner => corner + new SKPoint(middle.X, middle.Y)));
    }

    static void Draw(SKCanvas canvas, Area area)
    {
        using (area) area.Draw(canvas);
    }
}
