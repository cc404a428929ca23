using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>An icon or portrait that another part of the engine paints.</summary>
sealed record PaintedArt(string Name, SKSize Size, Action<SKCanvas, string, SKRect> Painter) : Artwork
{
    public override bool IsLaborious => true;

    public override int GetHashCode() => HashCode.Combine(Name, Size.Hash(), Painter);

    public override void Paint(SKCanvas canvas) => Painter(canvas, Name, SKRect.Create(Size));

    protected override SKRect Measure() => SKRect.Create(Size);
}
