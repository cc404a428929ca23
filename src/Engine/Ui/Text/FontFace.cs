using System.Text;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>A character in a face.</summary>
/// <param name="Advance">Its width at a size of 1.</param>
readonly record struct Glyph(SKTypeface Typeface, ushort Id, float Advance);

/// <summary>A face by the name that styles use. What it lacks comes from its reserve, and at last from the system's fonts.</summary>
sealed class FontFace(string name, FontFace? reserve)
{
    const float MeasuringSize = 100;

    /// <summary>Stands for a character that no font has.</summary>
    const char Unknown = '□';

    public static readonly FontFace Body = new("body", null), Bold = new("bold", null);

    static readonly Dictionary<string, FontFace> all = new()
    {
        ["body"] = Body, ["bold"] = Bold, ["serif"] = new("serif", Bold), ["numbers"] = new("numbers", Bold),
    };

    readonly Dictionary<int, Glyph> glyphs = [];
    readonly Lazy<FontPack?> pack = new(() => Open(name));

    public static FontFace Named(string name) => Words.Choice(name, all);

    public static SKFont FontOf(SKTypeface typeface, float size) =>
        new(typeface, size) { Edging = SKFontEdging.Antialias, Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };

    /// <summary>The game's own fonts have it.</summary>
    public bool Has(Rune rune) => Rune.IsControl(rune) || pack.Value?.FontOf(rune.Value) != null || reserve?.Has(rune) == true;

    public Glyph GlyphOf(int character)
    {
        if (glyphs.TryGetValue(character, out var glyph)) return glyph;
        var typeface = pack.Value?.FontOf(character);
        if (typeface == null && reserve != null) return glyphs[character] = reserve.GlyphOf(character);

        typeface ??= SystemFontOf(character);
        if (typeface == null && character != Unknown) return glyphs[character] = GlyphOf(Unknown);
        typeface ??= SKTypeface.Default;
        using var font = FontOf(typeface, MeasuringSize);
        ushort id = font.GetGlyph(character);
        return glyphs[character] = new(typeface, id, font.GetGlyphWidths([id])[0] / MeasuringSize);
    }

    /// <summary>On Linux the font manager knows the installed fonts but cannot search them by character.</summary>
    static SKTypeface? SystemFontOf(int character) => SKFontManager.Default.MatchCharacter(character)
        ?? SKFontManager.Default.FontFamilies.Select(SKFontManager.Default.MatchFamily).FirstOrDefault(typeface =>
        {
            using var font = new SKFont(typeface);
            return font.ContainsGlyph(character);
        });

    static FontPack? Open(string name)
    {
        var opened = FontPack.Open(name);
        if (opened == null) Log.Warning($"{FontPack.PathOf(name)}: missing or damaged, so another font is used in its place");
        return opened;
    }
}
