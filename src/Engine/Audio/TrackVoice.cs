/*
 * Mixes a TrackStream into the device's buffers, one AddTo call for each. Steer and End only leave
 * wishes in volatile fields. AddTo reads them, aims the ramps and alone touches ramps, delay and
 * hasStarted, so these need no lock.
 */
namespace Lampshore.Engine.Audio;

/// <summary>One playing of a track: steered by the main thread, heard on the device's.</summary>
sealed class TrackVoice(TrackStream stream, float delaySeconds, float fadeInSeconds, float fadeOutSeconds)
{
    const float PauseSeconds = .08f, VolumeChangeSeconds = .4f;

    volatile float volume;
    volatile bool isPaused, isEnding;
    int delay = Mixer.Frames(Math.Max(delaySeconds, 0));
    bool hasStarted;
    Ramp level, fade, pause = new(1);

    public TrackStream Stream { get; } = stream;

    public bool IsEnding => isEnding;

    public void Steer(float volume, bool paused)
    {
        this.volume = volume;
        isPaused = paused;
    }

    public void End() => isEnding = true;

    /// <summary>False once it is over.</summary>
    public bool AddTo(Span<float> stereo)
    {
        bool ending = isEnding, held = isPaused && (!hasStarted || pause.Value == 0);
        // A held voice does not step its ramps, so its fade could not reach 0; it ends at once
        // instead.
        if (ending && (held || fade.Value == 0 || Stream.IsClosed)) return false;
        if (held) return true;

        level.Aim(volume, hasStarted ? VolumeChangeSeconds : 0);
        fade.Aim(ending ? 0 : 1, ending ? fadeOutSeconds : fadeInSeconds);
        pause.Aim(isPaused ? 0 : 1, PauseSeconds);

        // With 700 frames left and room for 512, this call only waits and the next one begins at
        // frame 188.
        int waited = Math.Min(delay, stereo.Length / Mixer.Channels);
        delay -= waited;
        for (stereo = stereo[(waited * Mixer.Channels)..]; stereo.Length >= Mixer.Channels;)
        {
            var samples = Stream.Peek(stereo.Length);
            // Without ready samples the rest of the buffer gets nothing from this voice, and its
            // ramps stand still until more come.
            if (samples.IsEmpty) break;
            Add(samples, stereo);
            Stream.Consume(samples.Length);
            stereo = stereo[samples.Length..];
        }
        return true;
    }

    void Add(ReadOnlySpan<short> samples, Span<float> stereo)
    {
        hasStarted = true;
        for (int i = 0; i + 1 < samples.Length; i += 2)
        {
            float gain = level.Next() * fade.Next() * pause.Next() * TakeReader.SampleScale;
            stereo[i] += samples[i] * gain;
            stereo[i + 1] += samples[i + 1] * gain;
        }
    }
}
