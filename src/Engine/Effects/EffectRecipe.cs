using SkiaSharp;

namespace Lampshore.Engine.Effects;

/// <summary>Where the game puts an effect. Up to <see cref="Flight"/> it is sized for the figures on the board, then in pixels.</summary>
public enum EffectPlace { Feet, Middle, Head, Cell, Flight, Menu, Behind, Screen }

/// <summary>One effect in one colour, as it was written. Never changes; all that play it share it.</summary>
public sealed class EffectRecipe
{
    readonly DataLine[] lines;
    readonly float aftermath;
    volatile bool painted;

    internal EffectRecipe(DataLine head, EffectPlace on, DataLine[] lines, SKColor[] tint, Atlas atlas)
    {
        Head = head;
        On = on;
        this.lines = lines;
        Atlas = atlas;
        Flight = Array.FindLast(lines, line => line.Key == "flight") is { } flight ? Flight.Read(flight) : null;
        Ahead = Array.FindLast(lines, line => line.Key == "ahead")?.Number(0) ?? 0;
        Emitters = [.. lines.Where(line => line.Key is not ("flight" or "ahead")).Select(line => new Emitter(line, tint, atlas))];
        if (Emitters.Length == 0) throw head.Error("the effect shows nothing");

        Duration = Emitters.Max(e => e.AtEnd ? 0 : e.IsEndless ? float.PositiveInfinity : e.LastBirth + e.Span);
        aftermath = Emitter.Leaving + Emitters.Max(e => e.Aftermath);
        HasUnder = Emitters.SelectMany(e => e.WithDescendants).Any(e => e.LiesUnder || e.Circles || e.Encloses);
        LeavesTrail = Emitters.Any(e => e.Stays || e.Kind == ParticleKind.Ribbon);
    }

    /// <summary>The line that names it.</summary>
    public DataLine Head { get; }

    public EffectPlace On { get; }

    /// <summary>None unless it is a projectile.</summary>
    public Flight? Flight { get; }

    /// <summary>Seconds; infinite for one that goes on until it is stopped.</summary>
    public float Duration { get; }

    /// <summary>Seconds that have passed when it is first seen, so that weather does not begin with an empty sky.</summary>
    public float Ahead { get; }

    public bool IsOnBoard => On <= EffectPlace.Flight;

    internal Atlas Atlas { get; }
    internal Emitter[] Emitters { get; }
    internal bool HasUnder { get; }

    /// <summary>Does it show the way it has come?</summary>
    internal bool LeavesTrail { get; }

    /// <summary>When nothing is left of it, if it was stopped at that time (infinite for not at all).</summary>
    public float EndIfStoppedAt(float stopped) => float.IsFinite(stopped) ? stopped + aftermath : Duration;

    /// <summary>What drawing it at one moment costs. The area is no number when one of its corners is none.</summary>
    public (int Quads, float Area) Measure(float time, float stopped)
    {
        PaintShapes();
        var batch = new Batch(Atlas);
        var drawing = new ParticleDrawing(batch);
        foreach (bool under in (ReadOnlySpan<bool>)[true, false]) drawing.Add(this, new(time, stopped, Seed: 0, Trail: null), under);
        return (batch.Count, batch.Area);
    }

    internal EffectRecipe In(SKColor tint) => new(Head, On, lines, [tint], Atlas);

    /// <summary>All at once: they then lie on few pages of the atlas.</summary>
    internal void PaintShapes()
    {
        if (!painted) PaintNow();

        void PaintNow()
        {
            foreach (var stamp in Emitters.SelectMany(e => e.WithDescendants).SelectMany(e => e.Stamps)) Atlas.Paint(stamp);
            painted = true;
        }
    }
}
