namespace Lampshore.ContentCompiler.Sounds;

/// <summary>The last things done to a finished sound.</summary>
static class Mastering
{
    const double CeilingDecibels = -1.5, RumbleHertz = 30;
    const int LookAhead = Units.Rate / 250;
    const float Recovery = 1 / (.08f * Units.Rate);

    /// <summary>Takes off the rumble, and whatever does not swing around zero.</summary>
    public static void Clean(this Stereo sound) => sound.Apply(new(FilterKind.HighPass, RumbleHertz));

    /// <summary>Keeps every sample below the ceiling: the gain slopes down over 4 ms before a peak and comes back slowly.</summary>
    public static void Limit(this Stereo sound)
    {
        float ceiling = (float)Units.Gain(CeilingDecibels);
        if (sound.Peak <= ceiling) return;

        float[] gains = new float[sound.Frames];
        float gain = 1;
        for (int i = gains.Length - 1; i >= 0; i--)
            gains[i] = gain = Math.Min(gain + 1f / LookAhead, ceiling / Math.Max(ceiling, sound.Height(i)));

        Span<float> left = sound.Left, right = sound.Right;
        for (int i = 0; i < gains.Length; i++)
        {
            gain = Math.Min(gains[i], gain + (1 - gain) * Recovery);
            left[i] *= gain;
            right[i] *= gain;
        }
    }
}
