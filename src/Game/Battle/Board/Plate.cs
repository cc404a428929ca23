using System.Numerics;
using Lampshore.Engine.Art;
using Lampshore.Engine.Effects;
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>The slab under the cells, of its backdrop's material: "plate WALL JOINT OWN RIVAL TILE [MARK...]".</summary>
public sealed class Plate(BackdropArt art, DataLine line)
{
    /// <summary>The sides' colours, on every board's rim and signs.</summary>
    public static readonly SKColor Own = new(0x2F, 0xC8, 0xD0), Rival = new(0xF0, 0x58, 0x7C);

    /// <summary>The pixels of the backdrop that it covers, with its shadow.</summary>
    public static readonly SKRect Bounds = new(330, 210, 1600, 1012);

    public static readonly Matrix4x4 Plane = Matrix4x4.CreateFromQuaternion(BoardLayout.Tilt);

    /// <summary>A box in the plane that has tiles everywhere: from the first to the last row, as wide as both of them are.</summary>
    public static readonly SKRect Solid = FindSolid();

    /// <summary>Sizes of a hexagon against a cell's: with the rim, and overlapping its neighbours.</summary>
    const float WithRim = 1.24f, Joined = 1.02f;

    /// <summary>In the backdrop's pixels.</summary>
    const float WallHeight = 28, InkWidth = 4.5f;

    /// <summary>How wide and high a tile is written.</summary>
    const float TileSize = 100;

    readonly SKColor wall = art.Palette.Color(line, 0), joint = art.Palette.Color(line, 1);
    readonly SKColor ownTiles = art.Palette.Color(line, 2), rivalTiles = art.Palette.Color(line, 3);
    readonly string tile = line.Word(4);
    readonly string[] marks = [.. line.Words.Skip(5)];

    static SKRect FindSolid()
    {
        var (row, column) = BoardLayout.Cells[0];
        var first = BoardLayout.CellPlace(row, column);
        var last = BoardLayout.CellPlace(BoardLayout.Cells[^1].Row, BoardLayout.Cells[^1].Column);
        const float HalfWidth = BoardLayout.CellWidth / 2, HalfSide = BoardLayout.CellHeight / 4;
        return new(first.X - HalfWidth, first.Y + HalfSide, last.X + HalfWidth, last.Y - HalfSide);
    }

    public void Paint(SKCanvas canvas)
    {
        var toScreen = Backdrop.Home.PlaneToScreen(Plane);
        var halves = BoardLayout.Cells.GroupBy(cell => cell.Column < BoardLayout.FirstRivalColumn ? Own : Rival).ToList();
        using var whole = Floor(BoardLayout.Cells, WithRim);
        using var seen = whole.Transformed(toScreen);
        PaintWalls(canvas, seen);

        canvas.Save();
        canvas.Concat(toScreen);
        foreach (var half in halves)
        {
            using var rim = Floor(half, WithRim);
            Draw(canvas, Area.Flat(rim, half.Key));
        }
        Draw(canvas, Area.Stroke(whole, SKColors.White.WithAlpha(90), .07f));
        using var floor = Floor(BoardLayout.Cells, Joined);
        Draw(canvas, Area.Flat(floor, joint));
        art.Lay(canvas, line, Pieces());
        foreach (var half in halves) PaintWash(canvas, half, half.Key);
        Draw(canvas, Area.Stroke(floor, Shading.Ink, .022f));
        canvas.Restore();
        Draw(canvas, Area.Stroke(seen, Shading.Ink, InkWidth));
    }

    /// <summary>A tile on every cell, in three tones so that no neighbours are alike, and a mark on about every second.</summary>
    IEnumerable<(string, SKColor, SKMatrix)> Pieces()
    {
        var luck = new Random(1);
        int marked = 0;
        foreach (var (row, column) in BoardLayout.Cells)
        {
            var middle = BoardLayout.CellPlace(row, column);
            var color = Tone.Step(column < BoardLayout.FirstRivalColumn ? ownTiles : rivalTiles, ((column + row % 2) % 3 - 1) * .16f);
            float width = BoardLayout.CellWidth * (luck.Next(2) == 0 ? -1 : 1);
            var place = SKMatrix.CreateScaleTranslation(width / TileSize, -BoardLayout.CellHeight / TileSize, middle.X, middle.Y);
            yield return (tile, color, place);
            if (marks.Length > 0 && luck.Next(2) == 0) yield return (marks[marked++ % marks.Length], color, place);
        }
    }

    /// <summary>The side's colour runs in from the edge of its half, and meets the other's in the middle.</summary>
    static void PaintWash(SKCanvas canvas, IEnumerable<(int Row, int Column)> half, SKColor color)
    {
        using var floor = Floor(half, 1.004f);
        canvas.Save();
        canvas.ClipPath(floor, antialias: true);
        for (float width = .15f; width < .6f; width += .05f) Draw(canvas, Area.Stroke(floor, color.WithAlpha(7), width));
        Draw(canvas, Area.Stroke(floor, color.WithAlpha(170), .05f));
        canvas.Restore();
    }

    /// <summary>Its shadow and its thickness: a face under each edge, far ones first, lit from the right.</summary>
    void PaintWalls(SKCanvas canvas, SKPath outline)
    {
        using var shadow = outline.Transformed(SKMatrix.CreateTranslation(-10, WallHeight + 16));
        Draw(canvas, Area.Flat(shadow, Shading.Ink.WithAlpha(80)));
        var corners = outline.Points;
        SKPoint down = new(0, WallHeight);
        foreach (var (one, next) in corners.Zip([.. corners[1..], corners[0]]).OrderBy(edge => edge.First.Y + edge.Second.Y))
        {
            using var face = Paths.Polygon([one, next, next + down, one + down]);
            Draw(canvas, Area.Flat(face, Tone.Step(wall, one.X < next.X == one.Y < next.Y ? -.8f : 0)));
            Draw(canvas, Area.Stroke(face, Shading.Ink, InkWidth * .8f));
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
