using System.Numerics;
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

/// <summary>
/// Outlines that fit any box, named by a few words: "round 12", "cut 18", "hex", "d:M0 0L100 50..." (in a box of 100 x 100). Every
/// method gives a new path.
/// </summary>
static class Outlines
{
    public const string Rectangle = "rect", PathPrefix = "d:";

    /// <summary>How much shorter a cut corner gets for each pixel that the outline moves inwards.</summary>
    const float CutPerInset = .586f;

    public static SKPath Make(string shape, SKRect box)
    {
        var path = Build(shape, box.Width, box.Height);
        path.Transform(SKMatrix.CreateTranslation(box.Left, box.Top));
        return path;
    }

    /// <summary>The words themselves, once it is certain that they can be read.</summary>
    public static string Checked(string shape)
    {
        Build(shape, 100, 100).Dispose();
        return shape;
    }

    /// <summary>The shape for a box that is smaller by <paramref name="depth"/> on every side, so that the corners stay parallel.</summary>
    public static string Inset(string shape, float depth)
    {
        if (depth == 0 || Words.Split(shape) is not [("round" or "cut") and var kind, var corner, .. var rest]) return shape;
        float smaller = Math.Max(1, Words.Number(corner) - depth * (kind == "cut" ? CutPerInset : 1));
        return FormattableString.Invariant($"{kind} {smaller} {string.Join(' ', rest)}");
    }

    /// <summary>SVG path data, enlarged by so much on each axis.</summary>
    public static SKPath FromData(string data, float scaleX, float scaleY)
    {
        var path = SKPath.ParseSvgPathData(data) ?? throw new FormatException($"expected path data, found '{data}'");
        path.Transform(SKMatrix.CreateScale(scaleX, scaleY));
        return path;
    }

    public static SKPath Glyph(string name, float width, float height) => FromData(
        IconPack.Outline(name) ?? throw new FormatException($"there is no icon '{name}'"), width / IconPack.Size, height / IconPack.Size);

    /// <summary>A closed polygon whose corners are rounded by <paramref name="softness"/>.</summary>
    public static SKPath Polygon(float softness, params IReadOnlyList<SKPoint> corners)
    {
        if (softness <= 0) return Paths.Polygon(corners);
        using var builder = new SKPathBuilder();
        builder.MoveTo(Beside(0, -1));
        for (int i = 0; i < corners.Count; i++)
        {
            if (i > 0) builder.LineTo(Beside(i, -1));
            builder.QuadTo(corners[i], Beside(i, 1));
        }
        builder.Close();
        return builder.Detach();

        SKPoint Beside(int i, int side)
        {
            Vector2 corner = corners[i], neighbour = corners[(i + side + corners.Count) % corners.Count];
            return Vector2.Lerp(corner, neighbour, Math.Min(softness / Math.Max(Vector2.Distance(corner, neighbour), .01f), .5f));
        }
    }

    /// <summary>A soft curve through the points.</summary>
    public static SKPath Curve(IReadOnlyList<Vector2> points, bool closed = false)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(points[0]);
        for (int i = 0; i < (closed ? points.Count : points.Count - 1); i++)
            builder.CubicTo(At(i) + (At(i + 1) - At(i - 1)) / 6, At(i + 1) - (At(i + 2) - At(i)) / 6, At(i + 1));
        if (closed) builder.Close();
        return builder.Detach();

        Vector2 At(int i) => points[closed ? (i + points.Count) % points.Count : Math.Clamp(i, 0, points.Count - 1)];
    }

    /// <summary>Where an arrow of length 1 points after so many whole turns, clockwise from the right.</summary>
    public static Vector2 Direction(float turns) => new(float.CosPi(2 * turns), float.SinPi(2 * turns));

    static SKPath Build(string shape, float w, float h)
    {
        if (shape.StartsWith(PathPrefix, StringComparison.Ordinal)) return FromData(shape[PathPrefix.Length..], w / 100, h / 100);
        string[] words = Words.Split(shape);
        float small = Math.Min(w, h);
        return words.FirstOrDefault() switch
        {
            Rectangle => Polygon(0, new(0, 0), new(w, 0), new(w, h), new(0, h)),
            "round" => Paths.RoundedBox(new(0, 0, w, h), Math.Min(Given(1, 12), small / 2)),
            "circle" => Paths.Oval(SKRect.Create((w - small) / 2, (h - small) / 2, small, small)),
            "oval" => Paths.Oval(new(0, 0, w, h)),
            "cut" => Cut(Math.Min(Given(1, 16), small / 2.2f)),
            "hex" => Hex(h * Given(1, .25f)),
            "bar" => Bar(Math.Min(h * Given(1, .29f), w / 2)),
            "gem" => Polygon(2, new(w / 2, 0), new(w, h / 2), new(w / 2, h), new(0, h / 2)),
            "star" => Star(Math.Max((int)Given(1, 5), 2), Given(2, .48f), new(w, h)),
            "blob" => Blob(new Random((int)Given(1, 1)), Given(2, .16f), Math.Max((int)Given(3, 14), 3), new(w, h)),
            _ => throw new FormatException($"there is no shape '{shape}'"),
        };

        float Given(int index, float usual) => index < words.Length ? Words.Number(words[index]) : usual;

        SKPath Cut(float c) => Polygon(Given(2, c * .28f),
            new(c, 0), new(w - c, 0), new(w, c), new(w, h - c), new(w - c, h), new(c, h), new(0, h - c), new(0, c));

        SKPath Hex(float tip) =>
            Polygon(Given(2, small * .06f), new(w / 2, 0), new(w, tip), new(w, h - tip), new(w / 2, h), new(0, h - tip), new(0, tip));

        SKPath Bar(float tip) =>
            Polygon(Given(2, h * .07f), new(tip, 0), new(w - tip, 0), new(w, h / 2), new(w - tip, h), new(tip, h), new(0, h / 2));
    }

    static SKPath Star(int points, float waist, Vector2 size) => Polygon(Math.Min(size.X, size.Y) * .035f,
        [.. Enumerable.Range(0, points * 2).Select(i =>
            size * (new Vector2(.5f, .53f) + Direction(i / (2f * points) - .25f) * .525f * (i % 2 == 0 ? 1 : waist)))]);

    static SKPath Blob(Random random, float roughness, int points, Vector2 size) => Curve(
        [.. Enumerable.Range(0, points).Select(i =>
            size / 2 * (Vector2.One + Direction(i / (float)points) * (1 - (float)random.NextDouble() * roughness * 2)))], closed: true);
}
