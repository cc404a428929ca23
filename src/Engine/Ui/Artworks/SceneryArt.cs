/*
 * Carries the words, points and tint of a piece of scenery, offers the words by name, and leaves
 * the painting and the overhang to its Kind.
 */
using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <param name="Points">Those that a trail passes.</param>
sealed record SceneryArt(Scenery.Kind Kind, SKSize Size, ValueList<(string Name, string Value)> Given,
    ValueList<Vector2> Points, string Tint)
    : Artwork
{
    /// <summary>
    /// The default tuple has a null Value, so a missing name gives null; of two equal names the
    /// first counts.
    /// </summary>
    public string? Word(string name) => Given.FirstOrDefault(word => word.Name == name).Value;

    public float Number(string name, float usual) => Word(name) is { } word ? Words.Number(word) : usual;

    public override int GetHashCode() => HashCode.Combine(Kind, Size.Hash(), Given, Points, Tint);

    public override void Paint(SKCanvas canvas) => Kind.Paint(new Scenery(this, canvas));

    protected override SKRect Measure()
    {
        var overhang = Kind.Overhang(this);
        // Points at (2, 3) and (10, 7) give the box from one to the other, and Size has no say.
        var box = Points.Count == 0
            ? SKRect.Create(Size)
            : Points.Select(point => SKRect.Create(point, SKSize.Empty)).Aggregate(SKRect.Union);
        return SKRect.Inflate(box, overhang.X, overhang.Y);
    }
}
