using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>What sets a text or a glyph off from its ground.</summary>
sealed record Halo(float Outline = 0, string Edge = "ink", float Shadow = 0, string? Glow = null)
{
    public bool IsTinted => Ink.IsTinted(Edge) || Ink.IsTinted(Glow);

    /// <summary>How far it shows around something of that height.</summary>
    public float Reach(float height) => Outline + Math.Max(Shadow * 2.5f, Glow != null ? height * .45f : 0) + 1;

    /// <summary>"3 night0": the outline's width, and its colour if it is not ink.</summary>
    public Halo WithOutline(string words) => Words.Split(words) switch
    {
        [var width] => this with { Outline = Words.Number(width) },
        [var width, var edge] => this with { Outline = Words.Number(width), Edge = Ink.Checked(edge) },
        _ => throw new FormatException($"expected a width and a colour, found '{words}'"),
    };

    /// <summary>Has <paramref name="draw"/> draw the shape once for each of glow, shadow and outline, moved down by so much.</summary>
    public void Paint(float glowBlur, string tint, Action<SKPaint, float> draw)
    {
        if (Glow != null) Under(Glow, glowBlur / 4, glowBlur, 0);
        if (Shadow > 0) Under("ink/70", Outline, Shadow / 2, Shadow);
        if (Outline > 0) Under(Edge, Outline, 0, 0);

        void Under(string color, float spread, float blur, float drop)
        {
            using var pen = Paths.Pen(spread * 2);
            using var softening = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
            pen.Style = SKPaintStyle.StrokeAndFill;
            pen.Color = Ink.Of(color, tint).First;
            pen.MaskFilter = softening;
            draw(pen, drop);
        }
    }
}
