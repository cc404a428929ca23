using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <param name="Bevel">The width of the light on upper edges; none goes by the glyph's size.</param>
sealed record GlyphStyle(string Paint = "ivory", float? Bevel = null)
{
    public Halo Halo { get; init; } = new();
}

/// <summary>A silhouette of the icon pack; with outline, gradient and a light upper edge it passes for drawn art.</summary>
sealed record GlyphArt(string Name, SKSize Size, GlyphStyle Style, string Tint) : Artwork
{
    const float GlowBlur = .07f, UsualBevel = .012f;

    public override int GetHashCode() => HashCode.Combine(Name, Size.Hash(), Style, Tint);

    public override void Paint(SKCanvas canvas)
    {
        using var path = Outlines.Glyph(Name, Size.Width, Size.Height);
        Style.Halo.Paint(Size.Height * GlowBlur, Tint, (pen, drop) =>
        {
            using var dropped = path.Moved(0, drop);
            canvas.DrawPath(dropped, pen);
        });
        using (var fill = Ink.Of(Style.Paint, Tint).On(path.Bounds)) canvas.DrawPath(path, fill);

        float bevel = Style.Bevel ?? Size.Height * UsualBevel;
        if (bevel <= 0) return;
        using var unlit = path.Moved(bevel * .5f, bevel * 1.6f);
        using var light = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(130) };
        canvas.Save();
        canvas.ClipPath(unlit, SKClipOperation.Difference, antialias: true);
        canvas.DrawPath(path, light);
        canvas.Restore();
    }

    protected override SKRect Measure()
    {
        float reach = Style.Halo.Reach(Size.Height / 2);
        return SKRect.Inflate(SKRect.Create(Size), reach, reach);
    }
}
