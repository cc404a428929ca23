/*
 * Scales, mixes, fades and measures spans of samples in place, with Scale and Add taking whole
 * vectors first and then the samples left over, so that a length need not be a multiple of the
 * vector size.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Lampshore.ContentCompiler.Sounds;

/// <summary>Arithmetic on rows of samples.</summary>
static class Samples
{
    public static void Scale(this Span<float> samples, double gain)
    {
        var wide = MemoryMarshal.Cast<float, Vector<float>>(samples);
        foreach (ref var some in wide) some *= (float)gain;
        foreach (ref float sample in samples[(wide.Length * Vector<float>.Count)..]) sample *= (float)gain;
    }

    /// <summary>Adds all of <paramref name="source"/> to the start of the samples.</summary>
    public static void Add(this Span<float> samples, ReadOnlySpan<float> source, double gain)
    {
        // The source sets both loop counts, so the samples must be at least as long or the
        // indexing throws.
        var wideSource = MemoryMarshal.Cast<float, Vector<float>>(source);
        var wide = MemoryMarshal.Cast<float, Vector<float>>(samples);
        for (int i = 0; i < wideSource.Length; i++) wide[i] += wideSource[i] * (float)gain;
        for (int i = wideSource.Length * Vector<float>.Count; i < source.Length; i++) samples[i] += source[i] * (float)gain;
    }

    /// <summary>
    /// Over 4 frames the factors are 0, .25, .5 and .75; a sound shorter than that ends partway up
    /// the ramp.
    /// </summary>
    public static void FadeIn(this Span<float> samples, int frames)
    {
        for (int i = 0; i < Math.Min(frames, samples.Length); i++) samples[i] *= i / (float)frames;
    }

    public static void FadeOut(this Span<float> samples, int frames)
    {
        // Clamped first, so that a short sound gets the whole ramp, down to 0 at its last sample.
        frames = Math.Min(frames, samples.Length);
        for (int i = 0; i < frames; i++) samples[^(i + 1)] *= i / (float)frames;
    }

    public static float Peak(this ReadOnlySpan<float> samples)
    {
        float peak = 0;
        foreach (float sample in samples)
        {
            if (Math.Abs(sample) > peak) peak = Math.Abs(sample);
        }
        return peak;
    }
}
