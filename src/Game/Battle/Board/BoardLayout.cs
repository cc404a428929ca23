using System.Numerics;

namespace Lampshore.Game;

/// <summary>Where the things of a battle field lie: 7 rows of 8 six-sided cells on a board that is tilted towards the camera.</summary>
public static class BoardLayout
{
    public const int Rows = 7, Columns = 8;

    /// <summary>The columns before this one are the own half.</summary>
    public const int FirstRivalColumn = 4;

    /// <summary>From one cell's middle to the next in a row, and from row to row.</summary>
    public const float CellWidth = .93f, RowPitch = .69f;

    /// <summary>From tip to tip.</summary>
    public const float CellHeight = RowPitch * 4 / 3;

    /// <summary>Fields stand side by side, so far apart.</summary>
    public const float FieldSpacing = 23.36f;

    /// <summary>Of the size that the tables give a unit, with all its anchors: at full size a crowd hides who fights whom.</summary>
    public const float UnitScale = .7f;

    const float FieldHeight = 10, FirstColumnX = -3.25f, FirstRowY = 2.36f, OddRowShift = .47f;

    /// <summary>The board's rotation within its field.</summary>
    public static readonly Quaternion Tilt = SceneObject.Euler(27, 0, 0);

    /// <summary>Where the own commander stands within the field; the rival's has x negated.</summary>
    public static readonly Vector3 CommanderPlace = new(-4.4f, .41f, 0);

    /// <summary>The cells that belong to the board, row by row from the top.</summary>
    public static IReadOnlyList<(int Row, int Column)> Cells { get; } =
    [
        .. from row in Enumerable.Range(0, Rows)
           from column in Enumerable.Range(0, Columns)
           where !IsHidden(row, column)
           select (row, column),
    ];

    /// <summary>The corners are cut, and odd rows, which lie half a cell to the left, lack their first cell.</summary>
    public static bool IsHidden(int row, int column) => row % 2 == 1 ? column == 0 : row is 0 or Rows - 1 && column is 0 or Columns - 1;

    /// <summary>A cell's middle on the board, before the tilt.</summary>
    public static Vector3 CellPlace(int row, int column) =>
        new(FirstColumnX + column * CellWidth - row % 2 * OddRowShift, FirstRowY - row * RowPitch, 0);

    /// <param name="field">Counted from 1.</param>
    public static Vector3 FieldOrigin(int field) => new(FieldSpacing * (field - 1), FieldHeight, 0);
}
