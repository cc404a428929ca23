/*
 * Draws the scenes that rest on the ground: ridges, mountains, woods, a castle, water and strewn
 * things. Hills and Waves draw their own lines, while Peaks, Forest, Towers and Scatter choose
 * places and sizes and leave the figures to Peak, Pine, Tower and Stand. All measure in pixels
 * from the top left of the box with y growing downwards, and later fills cover earlier ones, so
 * what is behind comes first. They share one random, so an added or moved draw changes the rest of
 * the picture.
 */
using System.Numerics;
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

// What stands on the ground.
sealed partial class Scenery
{
    /// <summary>
    /// Words.Choice reads the "kind" attribute as one of these names, so they are part of what
    /// styles may say. A new member needs a case in Stand.
    /// </summary>
    enum Thing { Pine, Tree, Rock, Peak, House, Tuft }

    void Hills()
    {
        int count = Count(7);
        float roughness = art.Number("rough", .6f);
        // The ridge starts one step left of the box and ends one step right of it, so no end
        // shows: 7 hills run from -w/7 to 8w/7.
        using var ridge =
            Outlines.Curve([.. Enumerable.Range(-1, count + 3).Select(i => new Vector2(i * w / count, Between(0, roughness) * h))]);
        using var hill = new SKPathBuilder();
        hill.AddPath(ridge);
        hill.LineTo(w * 1.3f, h);
        hill.LineTo(-w * .3f, h);
        Fill(hill.Detach(), Paint("night2 night1"), Box);
        if (art.Word("rim") is { } rim) Line(new(ridge), rim, 2.5f, Box);
    }

    void Peaks()
    {
        int count = Count(6);
        // Slots 0 to count include both edges. The shuffle decides at random which mountain
        // overlaps its neighbour.
        foreach (int i in Enumerable.Range(0, count + 1).OrderBy(_ => random.Next()).ToList())
            Peak((i + Between(-.3f, .3f)) * w / count, h * Between(art.Number("low", .5f), 1));
    }

    /// <summary>A mountain with a lit and a shaded face, which meet at a crooked spine.</summary>
    void Peak(float x, float height)
    {
        const int Steps = 7;
        float half = height * Between(.8f, 1.25f), top = h - height;
        // Both faces are built from this one list. Without ToList each face would draw its own
        // random spine, and the two would no longer meet.
        var spine = Enumerable.Range(0, Steps).Select(i => i / (Steps - 1f))
            .Select(down => new SKPoint(x + Between(-.12f, .16f) * half * (.4f + down), top + height * down)).ToList();
        var box = new SKRect(x - half, top, x + half, h);
        Fill(Face(-1), Paint("night3 night1"), box);
        Fill(Face(1), Paint("night2 night1", "shade"), box);
        // Without snow the draw below is skipped too, so turning snow on changes the mountains
        // painted after this one.
        if (art.Word("snow") is not { } snow) return;

        // r is how far a slope moves sideways per pixel of descent, so the ends of the cap come
        // out near the slopes: for height 200, half 200 and depth 40 they lie 40 to each side and
        // 40 below the top.
        float depth = height * Between(.16f, .3f), r = half / height;
        Fill(Figure(x, top, depth, 0, 0, -r, 1, -r * .55f, .72f, -r * .2f, 1.2f, r * .15f, .7f, r * .5f, 1.1f, r, 1), snow);

        SKPath Face(int side)
        {
            // The last step has no jitter and its factor is .92 + .08 = 1, so each face ends
            // exactly on the ground, half away from x.
            var slope = Enumerable.Range(1, Steps).Select(i => i / (float)Steps).Select(down =>
                new SKPoint(x + half * (side * down + (down < 1 ? Between(-.05f, .05f) : 0)), top + height * down * (.92f + .08f * down)));
            return Paths.Polygon([new(x, top), .. slope, .. spine.Skip(1).Reverse()]);
        }
    }

    void Forest()
    {
        // The floor of 2 keeps the loop moving forward when "dense" is zero or negative.
        float step = Math.Max(h * art.Number("dense", .2f), 2);
        for (float x = -step; x < w + step; x += step * Between(.7f, 1.2f))
            Pine(x, h * Between(.96f, 1.06f), h * Between(.45f, .95f), Paint("night2 night1"), Paint("night1 night0", "shade"));
    }

    void Pine(float x, float y, float size, string lit, string dark)
    {
        const int Tiers = 4;
        // The right half of the outline, in units of size from the foot. Each tier gives a branch
        // tip, then a notch nearer the trunk and a little higher: the lowest tip of a tree of 100
        // is 30 out and 6 up.
        var half = Enumerable.Range(1, Tiers).Select(tier => tier / (float)Tiers)
            .SelectMany(down => new Vector2[] { new(.3f * down, down - 1.06f), new(.14f * down, down - 1.09f) })
            .Concat([new(.04f, -.07f), new(.04f, 0)]).ToList();
        Vector2[] outline = [new(0, -1), .. half, .. half.Select(point => point with { X = -point.X }).Reverse()];
        var tree = Paths.Polygon(outline.Select(point => (SKPoint)(new Vector2(x, y) + point * size)));
        FillAndMark(tree, dark, () => Fill(Rect(x - size, y - size, x - size * .02f, y), lit));
    }

    /// <summary>A castle: towers with lit windows, the highest in the middle and at the back.</summary>
    void Towers()
    {
        int count = Count(9);
        // Before the random factor, a tower in the middle gets .9 of h and the outermost of nine
        // about .32.
        var towers = Enumerable.Range(0, count).Select(i => (i + .5f) / count).Select(along => (
            X: along * w,
            Height: h * (.28f + .62f * MathF.Pow(1 - Math.Abs(along - .5f) * 2, 1.2f)) * Between(.8f, 1),
            Width: w / count * Between(.55f, .95f)));
        foreach (var (x, height, width) in towers.OrderByDescending(tower => tower.Height).ToList()) Tower(x, height, width);
    }

    void Tower(float x, float height, float u)
    {
        string wall = Paint("right dusk-10 night2");
        float cone = u * Between(1.1f, 1.9f), tip = h - height, eaves = tip + cone, pole = tip - u * .28f;
        Fill(Rect(x - u / 2, eaves, x + u / 2, h), wall);
        Fill(Rect(x - u * .6f, eaves - u * .1f, x + u * .6f, eaves + u * .16f), wall);
        Fill(Rect(x - u / 2, eaves + u * .16f, x + u / 2, eaves + u * .28f), "ink/35");

        using var roof = new SKPathBuilder();
        roof.MoveTo(x, tip);
        roof.QuadTo(x + u * .12f, eaves - cone * .4f, x + u * .66f, eaves - u * .08f);
        roof.LineTo(x - u * .66f, eaves - u * .08f);
        roof.QuadTo(x - u * .12f, eaves - cone * .4f, x, tip);
        Fill(roof.Detach(), Paint("right rose dusk-30", "roof"));
        Fill(Rect(x - 1, pole, x + 1, tip), "gold");
        Fill(Figure(x, pole, u, 0, 0, .3f, .08f, 0, .16f), Paint("ember", "flag"));

        // Rows are at least 4 pixels apart, which limits their number on very thin towers.
        for (float y = eaves + u * .5f; y < h - u * .3f; y += Math.Max(u * .62f, 4))
        {
            for (int column = -1; column <= 1; column++) Window(x + column * u * .27f, y, u * .075f);
        }
    }

    void Window(float x, float y, float half)
    {
        // The share of windows that stay unlit: 0 lights them all, 1 lights none.
        if (random.NextDouble() < art.Number("dark", .45f)) return;
        string lamp = Paint("ember+30", "lamp");
        Glow(x, y, half * 5, lamp);
        Fill(Paths.RoundedBox(new(x - half, y - half * 1.8f, x + half, y + half * 1.8f), half), lamp + "+30");
    }

    void Waves()
    {
        for (int left = Count(100); left > 0; left--)
        {
            // With half up to 40 and a pen of 3, a wave reaches about 41.5 sideways and 7.5
            // upwards, within the overhang of 44 and 10 in Kinds.
            float x = Between(0, w), y = Between(0, h), half = Between(14, 40), crest = y - half * .15f;
            var wave = Outlines.Curve([new(x - half, y), new(x - half / 2, crest), new(x, y), new(x + half / 2, crest), new(x + half, y)]);
            Line(wave, Paint("white/20"), 3, alpha: Between(.4f, 1));
        }
    }

    /// <summary>Things strewn over the ellipse in the box, from back to front.</summary>
    void Scatter()
    {
        var thing = Words.Choice<Thing>(art.Word("kind") ?? "pine");
        // The square root spreads the spots evenly over the area, where a plain random radius
        // would crowd the middle. A draw of .25 gives half the radius, and that inner ellipse
        // holds a quarter of the area.
        var spots = Enumerable.Range(0, Count(12)).Select(_ => (
            At: new Vector2(w, h) / 2 * (Vector2.One + Outlines.Direction(Between(0, 1)) * MathF.Sqrt(Between(0, 1))),
            Size: art.Number("each", 50) * Between(.7f, 1.2f)));
        foreach (var (at, size) in spots.OrderBy(spot => spot.At.Y).ToList()) Stand(thing, at.X, at.Y, size);
    }

    void Stand(Thing thing, float x, float y, float s)
    {
        if (thing != Thing.Tuft) Fill(Oval(x + s * .1f, y, s * .34f, s * .1f), "ink/30");
        switch (thing)
        {
            case Thing.Pine:
                Pine(x, y, s, Paint("#4FA98A #2C7A73"), Paint("#2C7A73 #1B5560", "shade"));
                break;
            case Thing.Tuft:
                Fill(Figure(x, y, s, -.3f, -.35f, -.12f, -.1f, -.02f, -.5f, .1f, -.1f, .3f, -.32f, .16f, 0, -.16f, 0),
                    Paint("#8FE0C8/60 #4FA9A8/30"));
                break;
            case Thing.Tree:
                Fill(Rect(x - s * .05f, y - s * .3f, x + s * .05f, y), "#7A5638");
                Fill(Dot(x, y - s * .52f, s * .3f), Paint("#1F6B66", "shade"));
                Fill(Dot(x - s * .06f, y - s * .57f, s * .24f), Paint("#46A487"));
                Fill(Dot(x - s * .1f, y - s * .63f, s * .12f), "#8FD9A8/70");
                break;
            case Thing.Rock:
                // The blob's own seed comes from random, so rocks differ within a picture and
                // still repeat with its seed.
                Fill(Outlines.Make($"blob {random.Next(99)} .2 7", new(x - s * .4f, y - s * .5f, x + s * .4f, y + s * .05f)),
                    Paint("#8C93B8 #4A5288"));
                Fill(Oval(x - s * .1f, y - s * .36f, s * .14f, s * .07f), "white/25");
                break;
            case Thing.Peak:
                Fill(Figure(x, y, s, 0, -1, -.55f, 0, .08f, 0, -.06f, -.5f), Paint("#B9BEE8 #6E78B8"));
                Fill(Figure(x, y, s, 0, -1, .6f, 0, .08f, 0, -.06f, -.5f), Paint("#6E78B8 #434E92", "shade"));
                Fill(Figure(x, y, s, 0, -1, -.17f, -.69f, -.06f, -.76f, .03f, -.64f, .18f, -.7f), "white/90");
                break;
            case Thing.House:
                Fill(Rect(x - s * .24f, y - s * .3f, x + s * .24f, y), "right #E8CFA8 #B98C68");
                Fill(Figure(x, y, s, 0, -.66f, .36f, -.27f, -.36f, -.27f), Paint("right rose dusk"));
                Glow(x, y - s * .1f, s * .4f, "#FFD26A");
                Fill(Rect(x - s * .06f, y - s * .2f, x + s * .06f, y), "#FFE28A");
                break;
        }
    }
}
