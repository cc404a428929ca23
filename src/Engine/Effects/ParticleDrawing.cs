/*
 * Rebuilds an effect's picture from scratch for one moment: a particle's birth, end and looks
 * follow from seed, number and time, so nothing needs to be stepped from frame to frame. Add
 * stores the moment and the wanted half, then AddLines and AddLine call each other down the tree
 * of emitters, and AddParticle hands what is alive to the batch. They share the lineage array,
 * where a level must be filled before it or a deeper one is read, since Where climbs from a
 * particle to its ancestors. Both halves take two Adds, one with under true and one with false.
 */
using System.Numerics;

namespace Lampshore.Engine.Effects;

/// <summary>One moment of a playing effect.</summary>
/// <param name="Stopped">When its emission was stopped; infinite while it runs.</param>
readonly record struct EffectMoment(float Time, float Stopped, uint Seed, Trail? Trail);

/// <summary>Works out which particles live at a moment, where they are and how they look, and adds them to a batch.</summary>
sealed partial class ParticleDrawing(Batch batch)
{
    /// <summary>How flat a circle on the ground looks.</summary>
    const float Ground = .42f;

    const float PopIn = .2f, SwaysPerSecond = 1.3f, Glance = .004f;

    /// <summary>The particle at hand is the one at its level; its ancestors stand before it.</summary>
    readonly Particle[] lineage = new Particle[Emitter.MostLevels];

    EffectMoment moment;
    bool under, popsIn;

    public Batch Batch => batch;

    float Now => moment.Time;

    /// <param name="under">The part that lies behind the figure, else the part before it.</param>
    public void Add(EffectRecipe recipe, in EffectMoment moment, bool under)
    {
        this.moment = moment;
        this.under = under;
        popsIn = recipe.On != EffectPlace.Flight; // a shot would have landed before it has its size
        AddLines(recipe.Emitters, level: 0, moment.Seed, 0, moment.Stopped);
    }

    /// <summary>The lines of an effect or of a particle, which lives from <paramref name="birth"/> to <paramref name="end"/>.</summary>
    void AddLines(Emitter[] lines, int level, uint seed, float birth, float end)
    {
        for (uint i = 0; i < lines.Length; i++)
        {
            var line = lines[i];
            // A line with children goes on even if it lies in the other half, as its children may
            // lie in this one; AddParticle tests the half again.
            if (line.Children.Length == 0 && line.LiesUnder != under && !line.Circles && !line.Encloses) continue;
            float start = (line.AtEnd ? end : birth) + line.Wait;
            if (start <= Now) AddLine(line, level, Particle.Mix(seed, ~i), start, line.AtEnd ? float.PositiveInfinity : end);
        }
    }

    void AddLine(Emitter line, int level, uint seed, float start, float cutOff)
    {
        float lastBirth = Math.Min(Now, Math.Min(start + line.For, cutOff));
        int first = 0, last = 0;
        if (line.Period > 0)
        {
            // Skips the rounds that are surely over. With Period .5, Span 1, Count 2, Gap .1 and 3
            // s since the start, (3 - 1 - .2) / .5 gives round 3, so numbering begins at 6 and
            // each particle keeps its seed.
            first = Math.Max((int)((Now - start - line.Span - line.Count * line.Gap) / line.Period), 0);
            last = (int)((lastBirth - start) / line.Period);
        }
        for (int number = first * line.Count; number < (last + 1) * line.Count; number++)
        {
            float birth = start + number / line.Count * line.Period + number % line.Count * line.Gap;
            // Not a break, because births need not rise with the number: with Count 5, Gap .2 and
            // Period .5, number 4 is born at .8 but number 5 at .5.
            if (birth > lastBirth) continue;

            uint own = Particle.Mix(seed, (uint)number);
            float end = !line.Lasts ? birth + line.Life.At(0, Particle.Luck(own, Chance.Life))
                : level == 0 ? cutOff + Emitter.Leaving
                : cutOff;
            if (Now >= end + line.Tail) continue;

            lineage[level] = new(line, number, own, birth, end);
            if (Now < end) AddParticle(level);
            // Runs for a dead particle too, until its Tail is over, so that AtEnd lines can start
            // from its end.
            AddLines(line.Children, level + 1, own, birth, end);
        }
    }

    void AddParticle(int level)
    {
        ref readonly var particle = ref lineage[level];
        var line = particle.Emitter;
        // Whatever circles changes halves on its way: a negative sine is the upper, farther side.
        // A line that encloses passes in both halves.
        bool behind = line.LiesUnder || line.Circles && MathF.Sin(particle.Direction(Now)) < 0;
        if (behind != under && !line.Encloses) return;

        var look = LookOf(level);
        switch (line.Kind)
        {
            case ParticleKind.Stamp: AddStamp(particle, look, level); break;
            case ParticleKind.Ring: AddRing(particle, look); break;
            case ParticleKind.Slash: AddSlash(particle, look); break;
            case ParticleKind.Bolt: AddBolt(particle, look); break;
            case ParticleKind.Ribbon: AddRibbon(particle, look, level); break;
        }
    }

    readonly record struct Look(Stamp Stamp, Vector2 At, float Share, float Size, float Opacity);

    Look LookOf(int level)
    {
        ref readonly var particle = ref lineage[level];
        var line = particle.Emitter;
        float share = particle.Share(Now);
        float size = particle.Value(line.Size, share, Chance.Size), opacity = particle.Value(line.Opacity, share, Chance.Opacity);
        if (line.Hold > 0)
        {
            // Runs from 1 at birth to 0 after PopIn. The size factor is 0 at 1, peaks near 1.05 at
            // about .36 and settles at 1.
            float toCome = popsIn ? Math.Max(1 - (Now - particle.Birth) / PopIn, 0) : 0;
            float left = Math.Min((particle.End - Now) / Emitter.Leaving, 1);
            size *= (1 + (1.2f - 2.2f * toCome) * toCome * toCome) * float.Lerp(.7f, 1, left); // overshoots a little as it comes
            opacity *= left;
        }
        int colors = line.Stamps.Length;
        // The cap matters when share reaches 1: with 3 colours, 1 * 3 would index past the last
        // one.
        int color = line.ColorsInSteps ? Math.Min((int)(share * colors), colors - 1) : particle.Number % colors;
        return new(line.Stamps[color], Where(level, Now), share, size, opacity);
    }

    Vector2 Where(int level, float time)
    {
        ref readonly var particle = ref lineage[level];
        var line = particle.Emitter;
        float age = time - particle.Birth, share = particle.Share(time), away = particle.Value(line.Away, share, Chance.Away);
        var place = new Vector2(particle.Value(line.Place.X, share, Chance.X), particle.Value(line.Place.Y, share, Chance.Y));
        if (away != 0) place += Unit(particle.Direction(time)) * new Vector2(away, away * line.Tilt);
        if (line.Sway != 0) place.X += MathF.Sin((age * SwaysPerSecond + particle.Luck(Chance.Sway)) * MathF.Tau) * line.Sway;
        // Falls with constant acceleration: Fall 100 gives 200 units after 2 s. Flattening applies
        // to the particle's own offset only, as the parent's place is added afterwards.
        place.Y = (place.Y + line.Fall * age * age / 2) * (line.LiesFlat ? Ground : 1);
        return place + WhereParent(level, line.Stays ? particle.Birth : time);
    }

    /// <summary>
    /// A child outliving its parent stays with the place where the parent ended. At level 0 the
    /// trail serves past times only; from Now on the effect is its own origin.
    /// </summary>
    Vector2 WhereParent(int level, float time) =>
        level > 0 ? Where(level - 1, Math.Min(time, lineage[level - 1].End))
        : time < Now && moment.Trail != null ? moment.Trail.At(time)
        : Vector2.Zero;

    void AddStamp(in Particle particle, in Look look, int level)
    {
        var line = particle.Emitter;
        float side = particle.IsFlipped ? -1 : 1;
        float turn = float.DegreesToRadians(particle.Value(line.Turn, look.Share, Chance.Turn) + line.Spin * (Now - particle.Birth) * side);
        if (line.Aims)
        {
            // The heading comes from the place a glance ahead. A particle that swirls or hardly
            // moves has no usable heading, so its Direction is taken instead.
            var way = line.Swirl != 0 ? Vector2.Zero : Where(level, Now + Glance) - look.At;
            turn += way.LengthSquared() < 1e-6f ? particle.Direction(Now) : MathF.Atan2(way.Y, way.X);
            side = 1;
        }
        var right = Unit(turn) * look.Size;
        // Taken before right is stretched and mirrored, so down keeps the plain size and a flip
        // mirrors one axis only.
        var down = Across(right);
        right *= particle.Value(line.Stretch, look.Share, Chance.Stretch) * side;
        var squeeze = new Vector2(1, line.LiesFlat ? Ground : 1);
        batch.Add(look.Stamp, look.At, right * squeeze, down * squeeze, look.Opacity);
    }

    static Vector2 Unit(float radians)
    {
        var (sin, cos) = MathF.SinCos(radians);
        return new(cos, sin);
    }

    /// <summary>Turned a quarter clockwise.</summary>
    static Vector2 Across(Vector2 way) => new(-way.Y, way.X);
}
