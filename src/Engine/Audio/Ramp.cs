namespace Lampshore.Engine.Audio;

/// <summary>A gain that slides to its target, because a jump would click.</summary>
struct Ramp(float start)
{
    float target = start, step;

    public float Value { get; private set; } = start;

    /// <summary>Any number as a volume from 0 to 1.</summary>
    public static float ToLevel(float volume) => volume > 0 ? Math.Min(volume, 1) : 0;

    /// <param name="seconds">How long the whole way from 0 to 1 would take.</param>
    public void Aim(float value, float seconds)
    {
        target = value;
        if (seconds > 0) step = 1 / (seconds * Mixer.SampleRate);
        else Value = value;
    }

    /// <summary>The gain of the next frame.</summary>
    public float Next() => Value = Value < target ? Math.Min(Value + step, target) : Math.Max(Value - step, target);

    public void Apply(Span<float> stereo)
    {
        for (int i = 0; i + 1 < stereo.Length; i += 2)
        {
            float gain = Next();
            stereo[i] *= gain;
            stereo[i + 1] *= gain;
        }
    }
}
