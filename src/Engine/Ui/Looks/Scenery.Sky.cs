/*
 * Draws the scenes of the air: stars, a moon, clouds, beams and floating lights. Each method
 * scatters its figures with the shared random and paints them through Fill or Glow. Many reach
 * past the box, so their sizes must stay in step with the overhangs in Kinds.
 */
using System.Numerics;
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Ui;

// What hangs in the air.
sealed partial class Scenery
{
    void Stars()
    {
        for (int left = Count(160); left > 0; left--)
        {
            // The powers push stars towards the top and keep most of them small: a middling draw
            // of .5 gives y = .38 h and size .75, while the largest is 3.9.
            float x = Between(0, w), y = MathF.Pow(Between(0, 1), 1.4f) * h, size = MathF.Pow(Between(0, 1), 6) * 3.2f + .7f;
            Fill(Dot(x, y, size), Paint("white"), alpha: Between(.25f, .95f) * (1 - y / h * .6f));
            // A size above 2.4 needs a draw above about .9, so roughly one star in ten gets
            // points.
            if (size > 2.4f) Fill(Outlines.Make("star 4 0.12", Around(x, y, size * 6)), "white/40");
        }
    }

    void Moon()
    {
        const int Craters = 9;
        float radius = Math.Min(w, h) / 2;
        Fill(Dot(w / 2, h / 2, radius * 2.6f), "radial r:50 #FFF3C8/60@30 #FFE3B0/20@55 #FFE3B0/0");
        FillAndMark(Dot(w / 2, h / 2, radius), Paint("radial c:38,34 r:75 #FFFDF0 #FFF0C4 #F0D49A"), () =>
        {
            for (int i = 0; i < Craters; i++)
                Fill(Dot(Between(.15f, .9f) * w, Between(.15f, .9f) * h, Between(.08f, .3f) * radius), "#D9B47A/26");
        });
    }

    static Vector2 LargestCloud(SceneryArt art) => new Vector2(1, art.Number("flat", .16f)) * art.Number("width", art.Size.Width * .4f);

    /// <summary>
    /// On a width of 1000 the largest cloud is 400 x 64 and this gives 340 x 115. A puff at the top
    /// rises about 110 above the box.
    /// </summary>
    static Vector2 CloudOverhang(SceneryArt art) => LargestCloud(art) * new Vector2(.6f, 1.8f) + new Vector2(art.Size.Width * .1f, 0);

    /// <summary>Heaped puffs that melt away below.</summary>
    void Clouds()
    {
        const int Puffs = 10;
        for (int i = 0, count = Count(5); i < count; i++)
        {
            var size = LargestCloud(art) * Between(.55f, 1);
            float x = Between(-.1f, 1) * w - size.X / 2, y = (i + Between(.2f, .8f)) / count * h;
            using var heap = new SKPathBuilder();
            for (int puff = 0; puff < Puffs; puff++)
            {
                float along = (puff + .5f) / Puffs, radius = size.Y * (.3f + .8f * float.SinPi(along)) * Between(.7f, 1.2f);
                heap.AddCircle(x + along * size.X, y - radius * .3f, radius);
            }
            // The puffs are filled as one path, so their overlaps do not show through the
            // translucent paint.
            Fill(heap.Detach(), Paint("white/35 white/0"),
                new SKRect(x, y - size.Y * 1.35f, x + size.X, y + size.Y * .75f), Between(.7f, 1));
        }
    }

    void Rays()
    {
        var middle = new Vector2(w, h) / 2;
        for (int i = 0, count = Count(14); i < count; i++)
        {
            float turn = i / (float)count + Between(-.008f, .008f), half = Between(.008f, .021f);
            float length = Math.Max(w, h) / 2 * Between(.75f, 1);
            var beam = Paths.Polygon([middle, middle + Outlines.Direction(turn - half) * length,
                middle + Outlines.Direction(turn + half) * length]);
            // Spreading the paint over Box gives all beams one common centre and fade.
            Fill(beam, "radial r:37 " + Paint("gold/40 gold/0"), Box);
        }
    }

    void Motes()
    {
        // Glow and the suffix below need a single colour, so this takes the last one without its
        // stop: "white gold@60" gives "gold".
        string color = Words.Split(Paint("gold"))[^1].Split('@')[0];
        for (int left = Count(40); left > 0; left--)
        {
            float x = Between(0, w), y = Between(0, h), size = MathF.Pow(Between(0, 1), 3) * 5 + 1.2f, alpha = Between(.3f, 1);
            Glow(x, y, size * 5, color, alpha);
            Fill(Dot(x, y, size), color + "+60", alpha: alpha);
        }
    }
}
