using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Lampshore.Engine.Effects;
using SkiaSharp;

namespace Lampshore.Game;

/// <summary>How a cell is drawn. The last four stand for the quality of the hero on it.</summary>
public enum CellLook { Plain, Hidden, Open, FaintlyOpen, Drop, Refused, Closed, Unusable, Green, Blue, Purple, Orange }

/// <summary>Draws the cells of one board. Its object is the tilted one that cells and units are placed in.</summary>
public sealed class BoardView : Renderer
{
    /// <summary>What lies on the cell's tile, by look.</summary>
    static readonly Dictionary<CellLook, (string Shape, string Color, float Opacity)> marks = new()
    {
        [CellLook.Open] = ("cell.open", "white", 1),
        [CellLook.FaintlyOpen] = ("cell.open", "white", .5f),
        [CellLook.Drop] = ("cell.drop", "white", 1),
        [CellLook.Refused] = ("cell.refused", "white", 1),
        [CellLook.Closed] = ("cell.closed", "white", 1),
        [CellLook.Unusable] = ("cell.unusable", "white", 1),
        [CellLook.Green] = ("cell.quality", "q1", 1),
        [CellLook.Blue] = ("cell.quality", "q2", 1),
        [CellLook.Purple] = ("cell.quality", "q3", 1),
        [CellLook.Orange] = ("cell.quality", "q4", 1),
    };

    const float TileFadeSeconds = .3f;

    /// <summary>A little more than half a cell.</summary>
    const float CellReach = .6f * UnitsPerSceneUnit;

    /// <summary>On the canvas.</summary>
    static readonly SKRect area = BoardLayout.Cells.Select(BoxOf).Aggregate(SKRect.Union);

    /// <summary>One for all boards, since only one is on the screen.</summary>
    static readonly RestingImage<Look> image = new(opaque: false, flat: true);

    readonly record struct Look(BoardView Board, int Changes, float TileOpacity);

    readonly Action<Painter> drawCells;
    readonly CellLook[,] looks = new CellLook[BoardLayout.Rows, BoardLayout.Columns];
    Stamp? tile;
    Dictionary<CellLook, Stamp>? stamps;
    int changes;
    float tileOpacity = 1;
    Smoothed smoothOpacity;
    Look current;

    BoardView() => drawCells = DrawCells;

    /// <summary>In a fight the tiles go; only their faint outlines, which belong to the plate, stay.</summary>
    public bool Fighting { get; set; }

    public override Orientation Orientation => Orientation.Flat;

    public CellLook this[int row, int column]
    {
        get => looks[row, column];
        set
        {
            if (looks[row, column] == value) return;
            looks[row, column] = value;
            changes++;
        }
    }

    /// <summary>Makes the tilted object "grid" in a field.</summary>
    public static BoardView Create(SceneObject field) =>
        new SceneObject("grid", field) { LocalRotation = BoardLayout.Tilt }.Add(new BoardView { SortingOrder = Scenery.CellOrder });

    /// <summary>A cell's middle in the world.</summary>
    public Vector3 PositionOf(int row, int column) => Owner.ToWorld(BoardLayout.CellPlace(row, column));

    protected override void Update() =>
        tileOpacity = Math.Clamp(tileOpacity + (Fighting ? -Time.RealDelta : Time.RealDelta) / TileFadeSeconds, 0, 1);

    protected override void OnDestroyed() => image.Dispose();

    protected override void Draw(Painter painter)
    {
        current = new(this, changes, smoothOpacity.At(tileOpacity));
        if (Fighting) DrawCells(painter);
        else image.Draw(painter, area, current, drawCells);
    }

    static SKRect BoxOf((int Row, int Column) cell)
    {
        var middle = BoardLayout.CellPlace(cell.Row, cell.Column) * UnitsPerSceneUnit;
        return SKRect.Inflate(SKRect.Create(middle.X, -middle.Y, 0, 0), CellReach, CellReach);
    }

    void DrawCells(Painter painter)
    {
        var atlas = EffectLibrary.Shared.Atlas;
        if (tile == null || stamps == null) PaintStamps(atlas);

        Vector2 right = new(BoardLayout.CellWidth, 0), down = new(0, -BoardLayout.CellHeight);
        atlas.Batch.Begin(Matrix3x2.CreateScale(UnitsPerSceneUnit, -UnitsPerSceneUnit), SKColors.White, painter.Alpha);
        for (int i = 0; i < BoardLayout.Cells.Count; i++)
        {
            var (row, column) = BoardLayout.Cells[i];
            var look = looks[row, column];
            var at = BoardLayout.CellPlace(row, column).AsVector2();
            if (look != CellLook.Hidden) atlas.Batch.Add(tile, at, right, down, current.TileOpacity);
            if (stamps.TryGetValue(look, out var mark)) atlas.Batch.Add(mark, at, right, down, marks[look].Opacity);
        }
        atlas.Batch.Draw(painter);
    }

    [MemberNotNull(nameof(tile), nameof(stamps))]
    void PaintStamps(Atlas atlas)
    {
        tile = atlas.Painted("cell.tile");
        stamps = marks.ToDictionary(mark => mark.Key, mark => atlas.Painted(mark.Value.Shape, mark.Value.Color));
    }
}
