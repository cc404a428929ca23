namespace Lampshore.Engine.Audio;

/// <summary>Keeps the sum below -1 dB: it turns down at once and comes back over a fifth of a second.</summary>
struct Limiter
{
    public const float Ceiling = .89f;

    const float Release = 1 - 1 / (.2f * Mixer.SampleRate);

    float peak;

    public void Apply(Span<float> stereo)
    {
        for (int i = 0; i + 1 < stereo.Length; i += 2)
        {
            peak = Math.Max(Math.Max(Ceiling, peak * Release), Math.Max(Math.Abs(stereo[i]), Math.Abs(stereo[i + 1])));
            float gain = Ceiling / peak;
            stereo[i] *= gain;
            stereo[i + 1] *= gain;
        }
    }
}
