using System.Numerics;

namespace Lampshore.Engine.Effects;

// The kinds that are bands of quads between two rows of points. A ring drawn so costs its line, not the area it encloses.
sealed partial class ParticleDrawing
{
    const int FewestPieces = 9, MostPieces = 48, SlashPieces = 14, BoltPieces = 9, RibbonPieces = 10, ChildRibbonPieces = 5;

    /// <summary>Thinner rings break into dashes, so they get paler instead.</summary>
    const float Thinnest = 3.2f;

    const float BoltFormsPerSecond = 20, BoltTaper = .55f, ShortestRibbon = .01f;

    readonly Vector2[] outer = new Vector2[MostPieces + 1], inner = new Vector2[MostPieces + 1];

    void AddBand(in Look look, int pieces) => batch.AddBand(look.Stamp, outer.AsSpan(..(pieces + 1)), inner, look.Opacity);

    void AddRing(in Particle particle, in Look look)
    {
        var line = particle.Emitter;
        float radius = look.Size / 2, width = particle.Value(line.Width, look.Share, Chance.Width);
        float inside = Math.Max(radius - Math.Max(width, Thinnest), 0);
        var (from, arc) = line.Encloses ? (under ? MathF.PI : 0, MathF.PI) : (0, MathF.Tau);
        int pieces = Math.Clamp((int)(MathF.Sqrt(radius) * arc * .57f), FewestPieces, MostPieces);
        for (int i = 0; i <= pieces; i++)
        {
            var way = Unit(from + arc * i / pieces) * new Vector2(1, line.LiesFlat ? Ground : 1);
            (outer[i], inner[i]) = (look.At + way * radius, look.At + way * inside);
        }
        AddBand(look with { Opacity = look.Opacity * Math.Min(width / Thinnest, 1) }, pieces);
    }

    /// <summary>A crescent through the place, whose head runs ahead and whose tail catches up.</summary>
    void AddSlash(in Particle particle, in Look look)
    {
        var line = particle.Emitter;
        float radius = look.Size / 2, width = particle.Value(line.Width, look.Share, Chance.Width);
        float arc = particle.Value(line.Arc, look.Share, Chance.Arc);
        float head = 1 - MathF.Pow(1 - Math.Min(look.Share * 2.4f, 1), 2), tail = MathF.Pow(Math.Max(look.Share - .2f, 0) / .8f, 1.6f);
        var lean = Matrix3x2.CreateTranslation(0, radius * line.Tilt)
            * Matrix3x2.CreateRotation(float.DegreesToRadians(particle.Value(line.Turn, 0, Chance.Turn)))
            * Matrix3x2.CreateTranslation(look.At);
        for (int i = 0; i <= SlashPieces; i++)
        {
            float along = i / (float)SlashPieces;
            var way = Unit(float.DegreesToRadians(arc * (float.Lerp(tail, head, along) - .5f) - 90));
            float thickness = width * MathF.Pow(Math.Max(float.SinPi(MathF.Pow(along, 1.5f)), 0), .8f);
            var rim = way * new Vector2(radius, radius * line.Tilt);
            var inward = Normal(way * new Vector2(line.Tilt, 1)) * thickness;
            (outer[i], inner[i]) = (Vector2.Transform(rim, lean), Vector2.Transform(rim - inward, lean));
        }
        AddBand(look, SlashPieces);
    }

    /// <summary>Lightning that keeps jumping to a new form; without jags a plain beam.</summary>
    void AddBolt(in Particle particle, in Look look)
    {
        var line = particle.Emitter;
        int pieces = line.Jag > 0 ? BoltPieces : 1;
        var way = new Vector2(
            particle.Value(line.Target.X, look.Share, Chance.TargetX), particle.Value(line.Target.Y, look.Share, Chance.TargetY));
        var across = Normal(Across(way));
        uint form = Particle.Mix(particle.Seed, (uint)((Now - particle.Birth) * BoltFormsPerSecond));
        float width = particle.Value(line.Width, look.Share, Chance.Width);
        for (int i = 0; i <= pieces; i++)
        {
            float along = i / (float)pieces, half = width / 2 * (line.Jag > 0 ? 1 - BoltTaper * along : 1);
            float jump = i == 0 || i == pieces ? 0 : (Particle.Luck(form + (uint)i, Chance.Jag) * 2 - 1) * line.Jag;
            var middle = look.At + way * along + across * jump;
            (outer[i], inner[i]) = (middle + across * half, middle - across * half);
        }
        AddBand(look, pieces);
    }

    /// <summary>The way that the parent has come, as far back as the line's life says.</summary>
    void AddRibbon(in Particle particle, in Look look, int level)
    {
        var line = particle.Emitter;
        float back = Math.Min(line.Life.Largest, Now - particle.Birth);
        if (back < ShortestRibbon) return;

        int pieces = level == 0 ? RibbonPieces : ChildRibbonPieces;
        Span<Vector2> middle = stackalloc Vector2[pieces + 1];
        for (int i = 0; i <= pieces; i++) middle[i] = WhereParent(level, Now - back * i / pieces);
        for (int i = 0; i <= pieces; i++)
        {
            var way = middle[Math.Max(i - 1, 0)] - middle[Math.Min(i + 1, pieces)];
            var half = Normal(Across(way)) * line.Width.At(i / (float)pieces, 0) / 2;
            (outer[i], inner[i]) = (middle[i] + half, middle[i] - half);
        }
        AddBand(look with { Opacity = Math.Min((particle.End - Now) / Emitter.Leaving, 1) }, pieces);
    }

    /// <summary>Of length 1, or 0 for no way at all: one corner that is no number would make the whole batch vanish.</summary>
    static Vector2 Normal(Vector2 way) => way.LengthSquared() > 1e-6f ? Vector2.Normalize(way) : Vector2.Zero;
}
