using System.Numerics;
using Lampshore.Engine.Art;
using SkiaSharp;

namespace Lampshore.Engine.Figures;

/// <summary>
/// The ribbons of light behind a figure's blades. Nothing is recorded for them: the animation is asked where the blades were a
/// moment ago, so they are equally smooth at any rate of pictures.
/// </summary>
sealed class Trail(List<Blade> blades, int slot, Atlas.Cell ribbon)
{
    const double Seconds = 0.08;
    const int Samples = 17;

    /// <summary>The painted ribbon: x runs from now into the past, y from the blade's outer end to its inner one.</summary>
    const float Length = 80, Width = 50;

    /// <summary>A wedge in the figure's glow with a narrower white one at its outer edge.</summary>
    public static Area[] Ribbon(SKColor glow)
    {
        using var wide = Paths.Polygon([new(0, 0), new(Length, 0), new(0, Width)]);
        using var narrow = Paths.Polygon([new(0, 0), new(Length * 0.85f, 0), new(0, Width * 0.42f)]);
        return [Area.Flat(wide, glow.WithAlpha(150)), Area.Flat(narrow, SKColors.White.WithAlpha(215))];
    }

    public bool ShowsAt(Playhead now) => OpacityAt(now) > 0 || OpacityAt(Earlier(now, 1)) > 0;

    /// <param name="past">A pose to work with.</param>
    public void AddTo(Mesh mesh, Playhead now, Pose past)
    {
        const float OuterEdge = 0.06f, InnerEdge = 0.75f;
        Span<Matrix3x2> places = stackalloc Matrix3x2[Samples * blades.Count];
        for (int sample = 0; sample < Samples; sample++)
        {
            past.Take(Earlier(now, sample / (Samples - 1f)));
            for (int i = 0; i < blades.Count; i++) places[i * Samples + sample] = past.Bones[blades[i].Bone];
        }
        for (int i = 0; i < blades.Count; i++)
        {
            for (int sample = 0; sample < Samples; sample++)
            {
                float age = sample / (Samples - 1f), opacity = OpacityAt(Earlier(now, age));
                foreach (float y in (ReadOnlySpan<float>)[ribbon.Box.Top, ribbon.Box.Bottom - age * Width])
                {
                    var onBlade = Vector2.Lerp(blades[i].Outer, blades[i].Inner, float.Lerp(OuterEdge, InnerEdge, y / Width));
                    mesh.Add(Vector2.Transform(onBlade, places[i * Samples + sample]), ribbon.Source(age * Length, y), opacity);
                }
                if (sample > 0) mesh.JoinLastPairs();
            }
        }
    }

    static Playhead Earlier(Playhead now, float age) => now with { Time = Math.Max(now.Time - age * Seconds, 0) };

    float OpacityAt(Playhead playhead) => playhead.Entry?.Animation.OpacityAt(slot, playhead.Entry.PositionAt(playhead.Time)) ?? 0;
}
