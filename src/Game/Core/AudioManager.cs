using Lampshore.Engine.Audio;

namespace Lampshore.Game;

/// <summary>How far the music steps back or forward for what is on the screen.</summary>
public enum volumLevel { Low, Nomrl, High }

/// <summary>The game's music and effects. What is heard of the music is the player's volume times a factor that screens set.</summary>
public sealed class AudioManager
{
    const float FirstVolume = .7f, LowFactor = .25f, NormalFactor = .7f, HighFactor = 1;

    static AudioManager? instance;

    static AudioManager() => Runtime.Stopped += () => instance = null;

    AudioManager()
    {
        SetVolume(FirstVolume);
        SetSecVolume(FirstVolume);
    }

    /// <summary>The player's setting, 0 to 1, whatever the factor is.</summary>
    public float MusicVolume { get; private set; }

    public float EffectsVolume => Sound.EffectsVolume;

    public float MusicFactor { get; private set; } = NormalFactor;

    /// <summary>The track that is on, also while it is paused; none when the music is stopped.</summary>
    public string? CurrentBGM => Sound.Music.Track;

    public static AudioManager GetInstance() => instance ??= new();

    /// <summary>Loops a track from <paramref name="delay"/> seconds on, unless it is playing already.</summary>
    public void ChangeBGM(string bgmname, float delay = 1)
    {
        if (Sound.Music.IsPlaying && Sound.Music.Track == bgmname) return;
        Sound.Music.Play(bgmname, delay);
        SetVolume(volumLevel.Nomrl);
    }

    /// <summary>The sound of a place, under the music and as loud as the effects; none for a place without one.</summary>
    public void ChangeAmbience(string name)
    {
        if (name == null) Sound.Ambience.Stop();
        else if (Sound.Ambience.Track != name) Sound.Ambience.Play(name);
    }

    /// <summary>The music stops where a place is left, so its ambience ends with it.</summary>
    public void StopBGM()
    {
        Sound.Music.Stop();
        Sound.Ambience.Stop();
    }

    public void PauseBGM() => Sound.Music.Pause();

    public void ContinueBGM() => Sound.Music.Continue();

    public void SetVolume(float volume)
    {
        MusicVolume = Math.Clamp(volume, 0, 1);
        SetVolumemult(MusicFactor);
    }

    public void SetVolume(volumLevel level) => SetVolumemult(level switch
    {
        volumLevel.Low => LowFactor,
        volumLevel.High => HighFactor,
        _ => NormalFactor,
    });

    public void SetVolumemult(float factor)
    {
        MusicFactor = factor;
        Sound.Music.Volume = MusicVolume * factor;
    }

    public void SetSecVolume(float volume) => Sound.Ambience.Volume = Sound.EffectsVolume = volume;

    public void PlaySound(string soundname, bool stopcurrent = false)
    {
        if (soundname != null && Sound.Exists(soundname)) Sound.Play(soundname, stopcurrent);
        else Log.Once(Log.MissingContent, "没有这个路径的声音:tessar/sound/" + soundname);
    }

    public void PlayPackageSound(string name, string package) => PlaySound($"{package}/{name}");

    public void PlayUIPackageSound(string name, string package) => PlayPackageSound(name, package);

    public void StopSecSource() => Sound.StopEffects();
}
