/*
 * Holds the table of scenes and the tools with which they draw. A caller finds a Kind by name, can
 * ask it for the overhang without making a Scenery, and runs its Paint on a Scenery made for that
 * art and canvas. The scene methods then read attributes through Count and Paint, take chance from
 * Between, and draw through Fill, Line, FillAndMark and Glow. Trail and Radar, which use no
 * chance, are here as well.
 */
using System.Numerics;
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>
/// Paints grounds from a few words: skies, mountains, woods, towns. The same seed always gives the same picture. The numbers in
/// these files are the proportions of the drawings.
/// </summary>
sealed partial class Scenery(SceneryArt art, SKCanvas canvas)
{
    /// <param name="Overhang">How far the picture reaches beyond its box on each axis.</param>
    /// <param name="Words">The attributes that it reads.</param>
    public sealed record Kind(Action<Scenery> Paint, Func<SceneryArt, Vector2> Overhang, string Words);

    /// <summary>
    /// The overhang must cover the furthest thing that the scene draws, so larger figures need a
    /// larger number here. A method that reads a new attribute must list it here and, unless it is
    /// a number, get a branch in Check. Trail and radar list no seed because they take nothing from
    /// random.
    /// </summary>
    public static readonly Dictionary<string, Kind> Kinds = new()
    {
        ["stars"] = new(s => s.Stars(), _ => new(24), "seed count p"),
        ["moon"] = new(s => s.Moon(), art => new(art.Size.Width * .8f), "seed p"),
        ["clouds"] = new(s => s.Clouds(), CloudOverhang, "seed count p width flat"),
        ["rays"] = new(s => s.Rays(), art => new(Math.Abs(art.Size.Width - art.Size.Height) / 2), "seed count p"),
        ["motes"] = new(s => s.Motes(), _ => new(32), "seed count p"),
        ["hills"] = new(s => s.Hills(), art => new(art.Size.Width * .3f, art.Size.Height * .1f), "seed count p rough rim"),
        ["peaks"] = new(s => s.Peaks(), art => new(art.Size.Height * 1.5f, 0), "seed count p shade snow low"),
        ["forest"] = new(s => s.Forest(), art => new Vector2(.6f, .1f) * art.Size.Height, "seed p shade dense"),
        ["towers"] = new(s => s.Towers(), _ => new(40), "seed count p roof lamp flag dark"),
        ["waves"] = new(s => s.Waves(), _ => new(44, 10), "seed count p"),
        ["scatter"] = new(s => s.Scatter(), art => new Vector2(.8f, 1.25f) * art.Number("each", 50), "seed count p shade kind each"),
        ["trail"] = new(s => s.Trail(), art => new(art.Number("width", 26) * 2), "p width through"),
        ["radar"] = new(s => s.Radar(), _ => new(4), "p values"),
    };

    /// <summary>
    /// It moves on with each draw, so painting twice with one Scenery gives two different pictures.
    /// The same picture needs a new Scenery.
    /// </summary>
    readonly Random random = new((int)art.Number("seed", 1));
    readonly float w = art.Size.Width, h = art.Size.Height;

    SKRect Box => new(0, 0, w, h);

    /// <summary>Raises when the attribute cannot have that value.</summary>
    public static void Check(string word, string value)
    {
        // The results are dropped, as the parsers are called only for the exception they raise. A
        // word that is not named here must be a number, apart from "through", which is not
        // checked.
        if (word is "p" or "shade" or "snow" or "rim" or "roof" or "lamp" or "flag") Ink.Checked(value);
        else if (word == "kind") Words.Choice<Thing>(value);
        else if (word == "values") Words.Numbers(value);
        else if (word != "through") Words.Number(value);
    }

    static SKRect Around(float x, float y, float radius) => new(x - radius, y - radius, x + radius, y + radius);

    static SKPath Dot(float x, float y, float radius) => Paths.Oval(Around(x, y, radius));

    static SKPath Oval(float x, float y, float radiusX, float radiusY) =>
        Paths.Oval(new(x - radiusX, y - radiusY, x + radiusX, y + radiusY));

    static SKPath Rect(float left, float top, float right, float bottom) =>
        Outlines.Make(Outlines.Rectangle, new(left, top, right, bottom));

    /// <summary>A polygon from x, y, x, y ... in units of <paramref name="scale"/> around a point.</summary>
    static SKPath Figure(float x, float y, float scale, params float[] points) =>
        Paths.Polygon(points.Chunk(2).Select(point => new SKPoint(x + point[0] * scale, y + point[1] * scale)));

    float Between(float low, float high) => low + (float)random.NextDouble() * (high - low);

    /// <summary>
    /// At least 1, since scenes divide by it. Fractions are cut off: 3.9 gives 3.
    /// </summary>
    int Count(int usual) => Math.Max((int)art.Number("count", usual), 1);

    string Paint(string usual, string word = "p") => art.Word(word) ?? usual;

    /// <summary>Uses up the path.</summary>
    void Fill(SKPath path, string ink, SKRect? over = null, float alpha = 1, float blur = 0)
    {
        // Gradients stretch over the given box, or over the path's own bounds when there is none.
        // Pass Box to let several figures share one gradient.
        using var paint = Ink.Of(ink, art.Tint).On(over ?? path.Bounds, alpha);
        using var softening = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        paint.MaskFilter = softening;
        using (path) canvas.DrawPath(path, paint);
    }

    /// <summary>Uses up the path.</summary>
    void Line(SKPath path, string ink, float width, SKRect? over = null, float alpha = 1, float[]? dashes = null)
    {
        using var paint = Ink.Of(ink, art.Tint).On(over ?? path.Bounds, alpha);
        using var dashing = dashes != null ? SKPathEffect.CreateDash(dashes, 0) : null;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        paint.PathEffect = dashing;
        // Round caps add half the pen at each end, so Trail's dashes of 2 with a pen of 3 come out
        // 5 long, with gaps of 13.
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeJoin = SKStrokeJoin.Round;
        using (path) canvas.DrawPath(path, paint);
    }

    /// <summary>Fills the path, then draws more inside it. Uses it up.</summary>
    void FillAndMark(SKPath path, string ink, Action marks)
    {
        // Fill disposes the path that it gets, and the clip still needs this one, hence the copy.
        Fill(new SKPath(path), ink);
        canvas.Save();
        using (path) canvas.ClipPath(path, antialias: true);
        marks();
        canvas.Restore();
    }

    /// <summary>
    /// The colour is pasted into longer words, "gold" giving "radial r:50 gold/60 gold/0", so it
    /// must be one colour and not a gradient.
    /// </summary>
    void Glow(float x, float y, float radius, string color, float alpha = 1) =>
        Fill(Dot(x, y, radius), $"radial r:50 {color}/60 {color}/0", alpha: alpha);

    void Trail()
    {
        if (art.Points.Count < 2) return;
        using var road = Outlines.Curve(art.Points);
        float width = art.Number("width", 26);
        // From here the layers go from widest to narrowest: for a width of 26 the shadow is 36,
        // the edge 32 and the road 26, which leaves 3 of edge on each side.
        Line(road.Moved(0, 6), "ink/45", width + 10);
        Line(new(road), "#8A6A3C", width + 6);
        Line(new(road), Paint("#E9CF94"), width);
        Line(road.Moved(0, -width * .2f), "#FFF2C8/60", width * .36f);
        Line(new(road), "#8A6A3C/70", 3, dashes: [2, 16]);
    }

    void Radar()
    {
        const int Rings = 4;
        float[] values = Words.Numbers(art.Word("values") ?? "");
        if (values.Length < 3) return;
        Fill(Ring(_ => 1), "night0/70");
        for (int ring = 1; ring < Rings; ring++) Line(Ring(_ => ring / (float)Rings), "sky/25", 1.5f);
        // With all other corners at the centre, the polygon folds into a single line from the
        // centre to the rim.
        for (int spoke = 0; spoke < values.Length; spoke++) Line(Ring(i => i == spoke ? 1 : 0), "sky/25", 1.5f);
        Line(Ring(_ => 1), "sky/70", 3);
        // With no value above zero there is no figure to show, so only the grid remains.
        if (values.Max() <= 0) return;
        Fill(Ring(i => values[i]), "radial " + Paint("gold/35 gold/75"), Box);
        Line(Ring(i => values[i]), "gold+30", 4);

        // A share of 1 touches the rim and 0 is the centre. The quarter turn back puts the first
        // value at the top, and the rest follow clockwise: four values point up, right, down and
        // left.
        SKPath Ring(Func<int, float> share) => Paths.Polygon(values.Select((_, i) =>
            (SKPoint)(new Vector2(w, h) / 2 + Outlines.Direction(i / (float)values.Length - .25f) * Math.Min(w, h) / 2 * share(i))));
    }
}
