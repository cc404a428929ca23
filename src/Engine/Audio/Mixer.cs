namespace Lampshore.Engine.Audio;

/// <summary>Adds up what is playing, for the device. Its lock is only ever held for arithmetic, never for decoding or the disk.</summary>
public sealed class Mixer
{
    public const int SampleRate = 48000, Channels = 2;

    /// <summary>Effects heard at once, in all and of one name; the one nearest its end gives way to a new one.</summary>
    internal const int MostEffects = 20, MostOfOneName = 3;

    /// <summary>These include voices that are fading out. They bound what piles up when a device stops asking.</summary>
    const int EffectSlots = 2 * MostEffects, TrackSlots = 8;

    const float VolumeChangeSeconds = .03f, FadeOutSeconds = .05f;

    readonly Lock gate = new();
    readonly List<EffectVoice> effects = new(EffectSlots);
    readonly List<TrackVoice> tracks = new(TrackSlots);
    readonly Random takes = new();
    Ramp effectsVolume, whole = new(1);
    Limiter limiter;
    volatile bool isSilent;

    internal Mixer()
    {
    }

    /// <summary>After <see cref="FadeOut"/>: the last stretch written was silent from its first frame on.</summary>
    public bool IsSilent => isSilent;

    /// <summary>Writes the next stretch of sound, left and right in turn. For the device's thread; allocates nothing.</summary>
    public void Fill(Span<float> interleavedStereo)
    {
        interleavedStereo.Clear();
        lock (gate)
        {
            for (int i = effects.Count - 1; i >= 0; i--)
            {
                if (!effects[i].AddTo(interleavedStereo, takes)) effects.RemoveAt(i);
            }
            effectsVolume.Apply(interleavedStereo);
            for (int i = tracks.Count - 1; i >= 0; i--)
            {
                if (!tracks[i].AddTo(interleavedStereo)) RemoveTrack(i);
            }
            limiter.Apply(interleavedStereo);
            isSilent = whole.Value == 0;
            whole.Apply(interleavedStereo);
        }
    }

    /// <summary>For the end of the program: what is filled from now on falls silent, which a cut would do with a click.</summary>
    public void FadeOut()
    {
        lock (gate) whole.Aim(0, FadeOutSeconds);
    }

    internal static int Frames(float seconds) => (int)(seconds * SampleRate);

    internal void SetEffectsVolume(float volume)
    {
        lock (gate) effectsVolume.Aim(volume, effects.Count > 0 ? VolumeChangeSeconds : 0);
    }

    internal void Start(Clip clip)
    {
        var voice = new EffectVoice(clip);
        lock (gate)
        {
            MakeRoom(MostOfOneName, clip);
            MakeRoom(MostEffects, only: null);
            if (effects.Count == EffectSlots) effects.RemoveAt(effects.FindIndex(other => other.IsEnding));
            effects.Add(voice);
        }
    }

    internal void Start(TrackVoice track)
    {
        lock (gate)
        {
            if (tracks.Count == TrackSlots) RemoveTrack(tracks.FindIndex(other => other.IsEnding));
            tracks.Add(track);
        }
    }

    internal void StopEffects()
    {
        lock (gate)
        {
            foreach (var voice in effects) voice.End();
        }
    }

    internal void Silence()
    {
        lock (gate)
        {
            effects.Clear();
            tracks.Clear();
        }
    }

    void MakeRoom(int most, Clip? only)
    {
        EffectVoice? furthest = null;
        int count = 0;
        foreach (var voice in effects)
        {
            if (voice.IsEnding || (only != null && voice.Clip != only)) continue;
            count++;
            if (furthest == null || voice.Progress > furthest.Progress) furthest = voice;
        }
        if (count >= most) furthest!.End();
    }

    void RemoveTrack(int index)
    {
        tracks[index].Stream.Close();
        tracks.RemoveAt(index);
    }
}
