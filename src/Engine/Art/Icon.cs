/*
 * Draws one icon from one line of content. The constructor checks the line, so that Draw can look
 * up the kind without a test. Draw then gathers coloured areas from back to front, first the
 * plate, then the glyph, then the shine, all in units of a 100-wide square around 0,0, and scales
 * the canvas to fit them into the box. The areas are built anew for each call and disposed of as
 * they are drawn.
 */
using SkiaSharp;

namespace Lampshore.Engine.Art;

/// <summary>A glyph of the icon pack in two colours and the house shading: "KIND NAME GLYPH LIGHT DARK".</summary>
public sealed class Icon
{
    /// <summary>Icons are laid out in a square of this size around 0,0.</summary>
    const float Side = 100;
    const float Outline = 2.2f, BareGlyphSize = 88;
    /// <summary>
    /// Written in place of the dark colour, it leaves the glyph's holes unfilled.
    /// </summary>
    const string OpenHoles = "-";

    static readonly SKColor night = new(0x24, 0x26, 0x4a);
    static readonly Finish hullFinish = new(Shade: 0.6f, Rim: 0, Gradient: 0.3f);

    /// <summary>The shape of the plate tells the kind: each makes its plate for a radius. Items stand free.</summary>
    static readonly Dictionary<string, (Func<float, SKPath> Plate, float GlyphSize)?> kinds = new()
    {
        ["item"] = null,
        ["tile"] = (radius => Paths.RoundedBox(Square(radius), radius * 0.3f), 64),
        ["skill"] = (radius => Paths.Oval(Square(radius)), 60),
        ["rune"] = (Hexagon, 54),
        ["equip"] = (CutSquare, 66),
    };

    readonly DataLine line;
    readonly SKColor light;
    /// <summary>
    /// Null when the holes stay open; the light colour or the night colour then stands in where a
    /// dark one is needed.
    /// </summary>
    readonly SKColor? dark;

    /// <exception cref="ContentException">The line is damaged.</exception>
    public Icon(DataLine line)
    {
        if (line.Words is not [var name, var glyph, var lightWord, var darkWord]) throw line.Error("expected 'KIND NAME GLYPH LIGHT DARK'");
        // Draw indexes the table with this key and would throw on an unknown one.
        if (!kinds.ContainsKey(line.Key))
            throw line.Error($"expected one of the kinds {string.Join(", ", kinds.Keys)}, found '{line.Key}'");
        if (!IconPack.Has(glyph)) throw line.Error($"the icon pack has no glyph '{glyph}'");
        this.line = line;
        Name = name;
        light = Tone.Parse(lightWord, line);
        dark = darkWord == OpenHoles ? null : Tone.Parse(darkWord, line);
    }

    public string Name { get; }
    public Place Place => line.Place;

    /// <summary>As large as fits, in the middle of the box.</summary>
    public void Draw(SKCanvas canvas, SKRect box)
    {
        var kind = kinds[line.Key];
        List<Area> areas = [];
        // In spite of the var, this pattern does not match null, so an item gets no plate.
        if (kind is var (plate, _)) AddPlate(areas, plate);
        AddGlyph(areas, kind?.GlyphSize ?? BareGlyphSize);
        if (kind != null) AddShine(areas, kind.Value.Plate);

        canvas.Save();
        canvas.Translate(box.MidX, box.MidY);
        // The smaller side decides: a box of 50 by 80 gives a scale of 0.5, and the icon takes up
        // 50 by 50 around its middle.
        canvas.Scale(Math.Min(box.Width, box.Height) / Side);
        foreach (var area in areas)
        {
            using (area) area.Draw(canvas);
        }
        canvas.Restore();
    }

    /// <summary>
    /// Each layer covers the middle of the one before, so only rings stay visible: from radius 49
    /// inwards 2.5 of ink, 4 of frame and 1.5 of groove, then the ground from 41.
    /// </summary>
    void AddPlate(List<Area> areas, Func<float, SKPath> plate)
    {
        var ground = Tone.Mix(Tone.Step(dark ?? light, -1.4f), night, 0.45f);
        var frame = Tone.Mix(light, dark ?? night, 0.4f);
        using SKPath outer = plate(49), rim = plate(46.5f), groove = plate(42.5f), inside = plate(41);
        areas.Add(Area.Flat(outer, Shading.Ink));
        areas.Add(Area.Downward(rim, Tone.Step(frame, 0.9f), frame, Tone.Step(frame, -1)));
        areas.Add(Area.Flat(groove, Shading.Ink));
        SKColor[] glow = [Tone.Step(ground, 1), ground, Tone.Step(ground, -1)];
        // The centre lies 14 above the middle, as y grows downwards, so the plate is brightest in
        // its upper half. Past 62 the darkest tone goes on.
        areas.Add(Area.Shaded(inside, SKShader.CreateRadialGradient(new(0, -14), 62, glow, SKShaderTileMode.Clamp)));
    }

    /// <summary>The filled silhouette lies below in the dark colour and shows through the glyph's holes.</summary>
    void AddGlyph(List<Area> areas, float size)
    {
        using var glyph = Shape.Glyph(line.Word(1), size, line);
        // Without a dark colour the hull is a plain copy, holes included; a copy, because both
        // paths are disposed of here.
        using var hull = dark == null ? new SKPath(glyph) : glyph.Hull();
        using var lit = Shading.LitSide(glyph, size / 36);
        // The outline grows only for glyphs above 64: a bare one of 88 gets 2.2 × 1.375, about 3.
        Shading.Fill(areas, areas, hull, dark ?? light, hullFinish, Outline * MathF.Max(size / 64, 1));
        // The whole glyph goes down in a darker tone first, which remains as shade wherever the
        // lit part does not cover it.
        areas.Add(Area.Flat(glyph, Tone.Step(light, -1)));
        areas.Add(Area.Downward(lit, Tone.Step(light, 0.7f), light, Tone.Step(light, -0.5f)));
    }

    /// <summary>
    /// Cuts the plate with a wide oval, whose lower edge reaches y = -8 in the middle and rises to
    /// about -19 at x = ±41. It is added last and so tints the glyph too, by a tenth of white.
    /// </summary>
    static void AddShine(List<Area> areas, Func<float, SKPath> plate)
    {
        using SKPath inside = plate(41), above = Paths.Oval(new(-62, -96, 62, -8)), shine = inside.Within(above);
        areas.Add(Area.Flat(shine, SKColors.White.WithAlpha(26)));
    }

    static SKRect Square(float radius) => new(-radius, -radius, radius, radius);

    /// <summary>
    /// Starts at the top and goes round clockwise: radius 49 gives 0,-49 and then 42.4,-24.5. With
    /// corners at top and bottom, it is narrower than it is high.
    /// </summary>
    static SKPath Hexagon(float radius) =>
        Paths.Polygon(Enumerable.Range(0, 6).Select(i => new SKPoint(radius * float.SinPi(i / 3f), -radius * float.CosPi(i / 3f))));

    /// <summary>
    /// Each corner is cut where 74% of the radius is reached: at radius 49 the straight sides end
    /// at 36.3.
    /// </summary>
    static SKPath CutSquare(float radius)
    {
        float near = radius * 0.74f;
        return Paths.Polygon([
            new(-near, -radius), new(near, -radius), new(radius, -near), new(radius, near),
            new(near, radius), new(-near, radius), new(-radius, near), new(-radius, -near),
        ]);
    }
}
