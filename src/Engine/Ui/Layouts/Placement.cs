using System.Numerics;

namespace Lampshore.Engine.Ui;

/// <summary>Pixels, or a share of the parent.</summary>
readonly record struct Length(float Value, bool IsPercent = false)
{
    /// <summary>"120" or "50%"; none for an empty word.</summary>
    public static Length? Parse(string word) => word == "" ? null : new(Words.Number(word.TrimEnd('%')), word.EndsWith('%'));

    public float In(float room) => IsPercent ? room * Value / 100 : Value;
}

/// <summary>What a layout says about an object's place and size on one axis. All of it holds when the parent changes size.</summary>
sealed class AxisPlacement
{
    /// <summary>"w" or "h".</summary>
    public Length? Own { get; set; }

    /// <summary>From "size", which everything more particular overrules.</summary>
    public float? Usual { get; set; }

    /// <summary>The distances kept to the parent's edges.</summary>
    public Length? Before { get; set; }

    public Length? After { get; set; }
    public float? Inset { get; set; }

    /// <summary>Where in the parent it stands: 0 at the start, 1 at the end.</summary>
    public float Anchor { get; set; }

    /// <summary>"x" or "y": moves it on from there.</summary>
    public float Offset { get; set; }

    public float? SizeIn(float room) => Own?.In(room) ?? room - 2 * Inset ?? room - Before?.In(room) - After?.In(room) ?? Usual;

    public float StartIn(float room, float size) =>
        Inset + Offset ?? Before?.In(room) ?? room - size - After?.In(room) ?? (room - size) * Anchor + Offset;
}

sealed class Placement
{
    public AxisPlacement Across { get; } = new();
    public AxisPlacement Down { get; } = new();

    /// <summary>Its share in the free room of a row or column.</summary>
    public float Grow { get; set; }

    /// <summary>Its own alignment in a row or column.</summary>
    public Alignment? Self { get; set; }

    public Vector2 Offset => new(Across.Offset, Down.Offset);

    public Vector2 CornerIn(Vector2 room, Vector2 size) => new(Across.StartIn(room.X, size.X), Down.StartIn(room.Y, size.Y));
}
