namespace Lampshore.Engine.Audio;

/// <summary>One playing of an effect. Used under the mixer's lock.</summary>
sealed class EffectVoice(Clip clip)
{
    const float FadeOutSeconds = .015f;

    /// <summary>What has several takes is heard often, and no two blows are alike: each is up to so much softer or louder.</summary>
    const float Liveliness = .13f;

    /// <summary>An effect that is not decoded within this many samples no longer belongs to what is seen, and is dropped.</summary>
    const int LongestWait = Mixer.SampleRate * Mixer.Channels / 2;

    Ramp fade = new(1);
    short[]? take;
    int position, waited;

    public Clip Clip { get; } = clip;

    public bool IsEnding { get; private set; }

    /// <summary>0 at its start, 1 at its end.</summary>
    public float Progress => take == null ? 0 : position / (float)take.Length;

    public void End()
    {
        IsEnding = true;
        fade.Aim(0, FadeOutSeconds);
    }

    /// <summary>False once it is over.</summary>
    public bool AddTo(Span<float> stereo, Random takes)
    {
        if (take == null && IsEnding) return false;
        if (take == null)
        {
            take = Clip.NextTake(takes);
            if (take == null) return (waited += stereo.Length) < LongestWait;
            if (Clip.HasSeveralTakes) fade = new(1 + Liveliness * (2 * takes.NextSingle() - 1));
        }

        int count = Math.Min(stereo.Length, take.Length - position);
        var samples = new ReadOnlySpan<short>(take, position, count);
        for (int i = 0; i + 1 < samples.Length; i += 2)
        {
            float gain = fade.Next() * TakeReader.SampleScale;
            stereo[i] += samples[i] * gain;
            stereo[i + 1] += samples[i + 1] * gain;
        }
        position += samples.Length;
        return position < take.Length && fade.Value > 0;
    }
}
