using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>Glyphs of one pen on one line, each with its x.</summary>
/// <param name="Box">As high as the font's size.</param>
sealed record TextRun(Pen Pen, ValueList<(Glyph Glyph, float X)> Glyphs, SKRect Box)
{
    public override int GetHashCode() => HashCode.Combine(Pen, Glyphs, Box.Hash());
}

sealed record TextArt(ValueList<TextRun> Runs, Halo Halo, string Tint) : Artwork
{
    /// <summary>In font sizes: the baseline below a run's top, the blur of a glow, the underline, and how far glyphs overhang.</summary>
    const float Baseline = .87f, GlowBlur = .16f, UnderlineWidth = .06f, Overhang = .2f;

    const float Slant = -.2f;

    protected override SKRect Measure() => Runs.Select(run =>
    {
        float reach = Halo.Reach(run.Box.Height) + run.Box.Height * Overhang;
        return SKRect.Inflate(run.Box, reach, reach);
    }).Aggregate(SKRect.Union);

    public override void Paint(SKCanvas canvas)
    {
        // All outlines lie below all fills, or a run's outline would cut into the run before it.
        var blobs = Runs.Select(BlobOf).ToList();
        foreach (var (run, blob) in Runs.Zip(blobs))
            Halo.Paint(run.Box.Height * GlowBlur, Tint, (pen, drop) => canvas.DrawText(blob, 0, drop, pen));
        foreach (var (run, blob) in Runs.Zip(blobs))
        {
            using var fill = Ink.Of(run.Pen.Paint, Tint).On(run.Box);
            using (blob) canvas.DrawText(blob, 0, 0, fill);
            if (run.Pen.Underlined) canvas.DrawRect(run.Box.Left, run.Box.Bottom, run.Box.Width, run.Box.Height * UnderlineWidth, fill);
        }
    }

    static SKTextBlob BlobOf(TextRun run)
    {
        using var builder = new SKTextBlobBuilder();
        foreach (var same in run.Glyphs.GroupBy(placed => placed.Glyph.Typeface))
        {
            using var font = FontFace.FontOf(same.Key, run.Box.Height);
            font.SkewX = run.Pen.Italic ? Slant : 0;
            ushort[] ids = [.. same.Select(placed => placed.Glyph.Id)];
            float[] places = [.. same.Select(placed => placed.X)];
            builder.AddHorizontalRun(ids, font, places, run.Box.Top + run.Box.Height * Baseline);
        }
        return builder.Build()!;
    }
}
