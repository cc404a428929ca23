/*
 * Splits the words at the last joining word, recurses on what lies left of it, and matches what
 * lies right of it against a table of word patterns. The chosen pattern reads its numbers through
 * the DataLine and builds a path, which may then be filled, turned, moved or mirrored. Nothing is
 * kept between calls. Words that fit no pattern end in an exception made by the line. Intermediate
 * paths are disposed along the way, so the caller is left with one new path to dispose.
 */
using System.Numerics;
using SkiaSharp;

namespace Lampshore.Engine.Art;

/// <summary>Turns the shape words of a content line into a path (docs/figures.md, "Shapes"). Safe on any thread.</summary>
public static class Shape
{
    /// <summary>The shape that the line's words describe, from word <paramref name="first"/> to the end.</summary>
    public static SKPath Parse(DataLine line, int first) => Parse(line.Words.AsSpan(Math.Min(first, line.Words.Length)), line);

    /// <summary>Shapes joined from left to right by " + ", " - " and " * ". Faults are reported at <paramref name="line"/>.</summary>
    public static SKPath Parse(ReadOnlySpan<string> words, DataLine line)
    {
        // Splitting at the last joint makes the row run strictly from left to right, without
        // precedence: "A + B * C" is (A + B) * C. Only a whole word is a joint, so the minus in
        // "-3,4" is left alone. A joint at either end leaves an empty side, which Single reports
        // as a missing shape.
        int joint = words.LastIndexOfAny("+", "-", "*");
        if (joint < 0) return Single(words, line);
        using var left = Parse(words[..joint], line);
        using var right = Single(words[(joint + 1)..], line);
        var operation = words[joint] switch { "+" => SKPathOp.Union, "-" => SKPathOp.Difference, _ => SKPathOp.Intersect };
        // Op gives null when it fails. The left side then stands as the result, copied because
        // left itself is disposed on return.
        return left.Op(right, operation) ?? new SKPath(left);
    }

    /// <summary>An outline of the icon pack around 0,0 whose longer side is <paramref name="size"/>.</summary>
    public static SKPath Glyph(string name, float size, DataLine line)
    {
        using var outline = Svg(IconPack.Outline(name) ?? throw line.Error($"the icon pack has no glyph '{name}'"), line);
        var box = outline.TightBounds;
        // The matrix scales first and shifts afterwards, so the shift is in scaled units. A box of
        // 200 by 100 centred on 100,50 with size 10 gets scale 0.05 and shift -5,-2.5, which
        // brings its centre to 0,0.
        float scale = size / MathF.Max(box.Width, box.Height);
        return outline.Transformed(SKMatrix.CreateScaleTranslation(scale, scale, -box.MidX * scale, -box.MidY * scale));
    }

    /// <summary>
    /// The first match wins, so the order matters: "both open" stands before "both", the SVG case
    /// before the test for a letter, and bare points last. A trailing slice of at most one word is
    /// an optional number; with more words the pattern fails and the line ends in Usage. "both"
    /// reaches only to the next joint, because Parse has already split there.
    /// </summary>
    static SKPath Single(ReadOnlySpan<string> words, DataLine line) => words switch
    {
        [] => throw line.Error("a shape is missing"),
        ["both", "open", ..] => WithMirroredStroke(Single(words[1..], line)),
        ["both", .. var half] => WithMirrorImage(Single(half, line)),
        ["o", var middle, var radii, .. { Length: <= 1 } turn] => Placed(Ellipse(line.Point(radii)), middle, turn, line),
        ["box", var corner, var size, .. { Length: <= 1 } radius] =>
            Paths.RoundedBox(SKRect.Create(line.Point(corner), new SKSize(line.Point(size))), Optional(radius, line)),
        ["tube" or "band", _, _, ..] => Curves.Tube([.. words[1..].ToArray().Select(word => Thickness(word, line))], words[0] == "tube"),
        ["glyph", var name, var middle, var size, .. { Length: <= 1 } turn] =>
            Placed(Glyph(name, line.Number(size), line), middle, turn, line),
        ["hull", var name, var middle, var size, .. { Length: <= 1 } turn] =>
            Placed(Filled(Glyph(name, line.Number(size), line)), middle, turn, line),
        ["spikes", var count, var outer, var inner, .. { Length: <= 1 } seed] =>
            Spikes((int)line.Number(count), line.Number(outer), line.Number(inner), Unevenness(seed, line)),
        ["open", .. var points] => Curves.Through(Knots(points, line), closed: false),
        ["sym", .. var points] => Curves.Through(Mirrored(Knots(points, line)), closed: true),
        [['M' or 'm', ..], ..] => Svg(string.Join(' ', words), line),
        [var word, ..] when char.IsLetter(word[0]) => throw line.Error(Usage(word)),
        _ => Curves.Through(Knots(words, line), closed: true),
    };

    /// <summary>
    /// "open" and "sym" need no entry: their patterns take any number of words, and Knots reports
    /// missing points.
    /// </summary>
    static string Usage(string word) => word switch
    {
        "o" => "expected 'o x,y radius[,radius] [turn]'",
        "box" => "expected 'box x,y width,height [radius]'",
        "tube" or "band" => $"expected '{word} x,y,width x,y,width ...'",
        "glyph" or "hull" => $"expected '{word} NAME x,y size [turn]'",
        "spikes" => "expected 'spikes count outer inner [seed]'",
        _ => $"unknown shape '{word}'",
    };

    static float Optional(ReadOnlySpan<string> number, DataLine line) => number is [var word] ? line.Number(word) : 0;

    /// <summary>
    /// A given seed repeats its sequence, so a star keeps its form from one parse to the next.
    /// </summary>
    static Random? Unevenness(ReadOnlySpan<string> seed, DataLine line) => seed is [var word] ? new((int)line.Number(word)) : null;

    static Vector3 Thickness(string word, DataLine line) =>
        line.Numbers(word) is [var x, var y, var width] ? new(x, y, width) : throw line.Error($"expected x,y,width, found '{word}'");

    static List<Knot> Knots(ReadOnlySpan<string> words, DataLine line)
    {
        if (words.Length < 2) throw line.Error("a curve needs at least two points");
        var knots = new List<Knot>();
        foreach (string word in words)
        {
            // A closing "!" marks a corner and must come off before the numbers are read: "3,4!"
            // becomes the point 3,4 with Corner set.
            if (line.Numbers(word.TrimEnd('!')) is not [var x, var y]) throw line.Error($"expected x,y, found '{word}'");
            knots.Add(new(new(x, y), Corner: word.EndsWith('!')));
        }
        return knots;
    }

    /// <summary>
    /// The copies run in reverse so that the contour comes back up the other side instead of
    /// crossing itself. Points on the axis are not doubled: 0,-5 4,0 0,5 gains only -4,0.
    /// </summary>
    static List<Knot> Mirrored(List<Knot> half) =>
        [.. half, .. half.Where(knot => knot.At.X != 0).Select(knot => knot with { At = new(-knot.At.X, knot.At.Y) }).Reverse()];

    static SKPath Ellipse(Vector2 radii) => Paths.Oval(new(-radii.X, -radii.Y, radii.X, radii.Y));

    static SKPath Svg(string data, DataLine line) => SKPath.ParseSvgPathData(data) ?? throw line.Error("not a valid SVG path");

    /// <summary>A star around 0,0; with <paramref name="unevenness"/> its rays differ in length and angle.</summary>
    static SKPath Spikes(int count, float outer, float inner, Random? unevenness) =>
        Paths.Polygon(Enumerable.Range(0, Math.Max(count, 2) * 2).Select(i =>
        {
            bool tip = i % 2 == 0;
            // Tips and notches alternate, so 5 rays make ten points 36 degrees apart. The quarter
            // turn back puts the first tip at the top, as y grows downward.
            float radius = tip ? outer : inner, angle = i * MathF.PI / count - MathF.PI / 2;
            if (unevenness != null)
            {
                // Each point draws twice, length before angle; another order would reshape every
                // seeded star. The angle shifts by at most 0.45 / count, well below the spacing of
                // π / count, so neighbours never swap places.
                radius *= 1 - unevenness.NextSingle() * (tip ? 0.42f : 0.25f);
                angle += (unevenness.NextSingle() - 0.5f) * 0.9f / count;
            }
            return new SKPoint(MathF.Cos(angle) * radius, MathF.Sin(angle) * radius);
        }));

    // The three below use up the path they are given.

    static SKPath Placed(SKPath path, string middle, ReadOnlySpan<string> turn, DataLine line)
    {
        var at = line.Point(middle);
        // The turn comes before the move, so the shape turns about its own 0,0 and not about that
        // of the figure.
        var matrix = SKMatrix.CreateRotationDegrees(Optional(turn, line)).PostConcat(SKMatrix.CreateTranslation(at.X, at.Y));
        using (path) return path.Transformed(matrix);
    }

    static SKPath Filled(SKPath path)
    {
        using (path) return path.Hull();
    }

    static SKPath WithMirrorImage(SKPath path)
    {
        // The mirror is the line x = 0, not the middle of the shape: a half from 3 to 8 gets its
        // partner from -8 to -3.
        using var image = path.Transformed(SKMatrix.CreateScale(-1, 1));
        using (path) return path.Union(image);
    }

    /// <summary>A union would close the two lines.</summary>
    static SKPath WithMirroredStroke(SKPath path)
    {
        using var image = path.Transformed(SKMatrix.CreateScale(-1, 1));
        using var builder = new SKPathBuilder(path);
        builder.AddPath(image);
        using (path) return builder.Detach();
    }
}
