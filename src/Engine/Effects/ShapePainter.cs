/*
 * Builds a drawing from text layers: each Add parses one line into a path and colours and appends
 * areas to Areas, which Draw paints in that order. Layers depend on their order, since "flat",
 * "down" and "solid" leave their path behind as the body that later "in" layers are cut to. The
 * painter owns the body and the areas until Dispose.
 */
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Effects;

/// <summary>Turns the layers of a shape into coloured areas, lowest first.</summary>
sealed class ShapePainter(Palette palette, SKColor[] tint) : IDisposable
{
    const float InkWidth = 4;

    static readonly Finish solid = new(Shade: 1, Rim: .8f, Gradient: .3f);

    /// <summary>What an "in" layer is cut to.</summary>
    SKPath? body;

    public List<Area> Areas { get; } = [];

    public void Add(DataLine layer)
    {
        if (layer.Key is not ("flat" or "in" or "line" or "glow" or "fade" or "orb" or "down" or "solid"))
            throw layer.Error($"unknown layer '{layer.Key}'");

        var colors = palette.Read(layer.Word(0), tint, layer);
        // Word 1 holds a width, a blur or a second colour for these three, so their shape starts
        // one word later.
        using var path = Shape.Parse(layer, layer.Key is "line" or "glow" or "down" ? 2 : 1);
        // The body is a copy, because path is disposed when Add returns. Other layers leave it
        // alone, so several "in" layers can share one body.
        if (layer.Key is "flat" or "down" or "solid") SetBody(new SKPath(path));
        switch (layer.Key)
        {
            case "flat": AddPlain(Area.Flat(path, colors[0]), colors); break;
            case "in": AddCut(path, colors, layer); break;
            case "line": AddPlain(Area.Stroke(path, colors[0], layer.Number(1)), colors); break;
            case "glow": AddPlain(Area.Blurred(path, colors[0], layer.Number(1)), colors); break;
            case "fade": AddFading(path, colors, ClearAtTop); break;
            case "orb": AddFading(path, colors, ClearAtRim); break;
            case "down": Areas.Add(Area.Downward(path, colors[0], palette.Read(layer.Word(1), tint, layer)[0])); break;
            case "solid": AddSolid(path, colors[0]); break;
        }
    }

    public void Draw(SKCanvas canvas) => Areas.ForEach(area => area.Draw(canvas));

    public void Dispose()
    {
        SetBody(null);
        Areas.ForEach(area => area.Dispose());
    }

    void SetBody(SKPath? path)
    {
        body?.Dispose();
        body = path;
    }

    void AddPlain(Area area, SKColor[] colors)
    {
        Areas.Add(area);
        if (colors.Length == 1) return;
        using var rainbow = Around(colors);
        area.Paint.Shader = rainbow;
    }

    void AddCut(SKPath path, SKColor[] colors, DataLine layer)
    {
        using var cut = path.Within(body ?? throw layer.Error("'in' needs a flat, down or solid layer before it"));
        AddPlain(Area.Flat(cut, colors[0]), colors);
    }

    void AddSolid(SKPath path, SKColor color)
    {
        // Collected apart and appended last, so that it lies over whatever Fill adds to Areas
        // itself.
        List<Area> paint = [];
        Shading.Fill(Areas, paint, path, color, solid, InkWidth);
        Areas.AddRange(paint);
    }

    /// <summary>The colour's opacity counts twice, which makes faint lights very faint.</summary>
    void AddFading(SKPath path, SKColor[] colors, Func<SKRect, SKColor, SKShader> fading)
    {
        var shader = fading(path.TightBounds, colors[0]);
        if (colors.Length > 1)
        {
            using SKShader rainbow = Around(colors), mask = shader;
            // DstIn keeps the rainbow's colours and takes only the opacity from the mask.
            shader = SKShader.CreateCompose(rainbow, mask, SKBlendMode.DstIn);
        }
        Areas.Add(Area.Shaded(path, shader));
        // The paint's alpha multiplies the shader's: one colour at half opacity ends up at a
        // quarter where the fade is fullest.
        Areas[^1].Paint.Color = colors[0];
    }

    /// <summary>
    /// The first colour is repeated at the end to close the circle without a seam: red and blue
    /// become red, blue, red.
    /// </summary>
    static SKShader Around(SKColor[] colors) => SKShader.CreateSweepGradient(SKPoint.Empty, [.. colors, colors[0]]);

    static SKShader ClearAtTop(SKRect box, SKColor color) =>
        SKShader.CreateLinearGradient(new(0, box.Top), new(0, box.Bottom), [color.WithAlpha(0), color], SKShaderTileMode.Clamp);

    /// <summary>
    /// A circle of radius 1 is stretched to the box, so a box of 100 by 40 gets an ellipse with
    /// radii 50 and 20. Clamp keeps everything beyond it clear, corners included.
    /// </summary>
    static SKShader ClearAtRim(SKRect box, SKColor color) => SKShader.CreateRadialGradient(
        SKPoint.Empty, 1, [color, color.WithAlpha((byte)(color.Alpha * .45f)), color.WithAlpha(0)], [0, .42f, 1], SKShaderTileMode.Clamp,
        SKMatrix.CreateScaleTranslation(box.Width / 2, box.Height / 2, box.MidX, box.MidY));
}
