using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>
/// Says all there is to say about something painted. It never changes and refers to no UI object, so any thread may paint it, and
/// equal artworks share one image (see <see cref="ImageCache"/>).
/// </summary>
abstract record Artwork
{
    SKRect? bounds;

    /// <summary>All that it covers, shadows and glows included.</summary>
    public SKRect Bounds => bounds ??= Measure();

    /// <summary>The colour of one that is a plain rectangle, which needs no image.</summary>
    public virtual SKColor? PlainColor => null;

    /// <summary>Painting it takes long however small it is, as a portrait does.</summary>
    public virtual bool IsLaborious => false;

    public abstract void Paint(SKCanvas canvas);

    // What is remembered here follows from the rest, so it has no say in equality.
    public virtual bool Equals(Artwork? other) => other?.EqualityContract == EqualityContract;

    public override int GetHashCode() => EqualityContract.GetHashCode();

    protected abstract SKRect Measure();
}
