/*
 * Paints a stack of looks in list order, the first lowest, each within the shape that ShapeOf
 * picks for it. PlainColor lets a lone solid rectangle do without an image.
 */
using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>Looks, one over the other, on a box.</summary>
sealed record LookArt(ValueList<Look> Looks, SKSize Size, string? Shape, string Tint) : Artwork
{
    public override SKColor? PlainColor =>
        Looks is [{ PlainFill: { } paint } only] && ShapeOf(only) == Outlines.Rectangle && Ink.Of(paint, Tint) is { IsSolid: true } ink
            ? ink.First
            : null;

    /// <summary>
    /// Untinted looks get the usual tint, so that two artworks differing only in an unused tint are
    /// equal.
    /// </summary>
    public static LookArt Of(IReadOnlyList<Look> looks, Vector2 size, string? shape, string tint) =>
        new([.. looks], new(size.X, size.Y), shape, looks.Any(look => look.IsTinted) ? tint : Ink.UsualTint);

    public override int GetHashCode() => HashCode.Combine(Looks, Size.Hash(), Shape, Tint);

    public override void Paint(SKCanvas canvas)
    {
        foreach (var look in Looks) look.Paint(canvas, SKRect.Create(Size), ShapeOf(look), Tint);
    }

    protected override SKRect Measure() => Looks.Select(look => look.Bounds(SKRect.Create(Size), ShapeOf(look))).Aggregate(SKRect.Union);

    /// <summary>
    /// The given shape wins, then the first look's, and only then the look's own.
    /// </summary>
    string ShapeOf(Look look) => Shape ?? Looks[0].Shape ?? look.Shape ?? Outlines.Rectangle;
}
