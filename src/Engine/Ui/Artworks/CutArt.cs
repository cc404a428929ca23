using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>The part of an artwork that lies within a shape. Unlike a mask it is cut once, and is then an image like any other.</summary>
sealed record CutArt(PlacedArt Whole, SKRect Box, string Shape) : Artwork
{
    public override bool IsLaborious => Whole.Art.IsLaborious;

    public override int GetHashCode() => HashCode.Combine(Whole, Box.Hash(), Shape);

    public override void Paint(SKCanvas canvas)
    {
        int saved = canvas.Save();
        using (var outline = Outlines.Make(Shape, Box)) canvas.ClipPath(outline, antialias: true);
        canvas.SaveLayer(Box, null); // or every stroke of the picture would add to the soft edge
        canvas.Concat(Whole.Matrix);
        Whole.Art.Paint(canvas);
        canvas.RestoreToCount(saved);
    }

    protected override SKRect Measure() => Box;
}
