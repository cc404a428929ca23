namespace Lampshore.Engine.Audio;

/// <summary>
/// Plays one long sound at a time, in a loop. A new one fades the old one out. One that comes back goes on with its next part, where
/// it has such entries. For the main thread.
/// </summary>
public sealed class TrackChannel
{
    readonly SoundShelf shelf;
    readonly float fadeInSeconds, fadeOutSeconds;
    readonly Dictionary<string, int> heard = [];
    TrackVoice? voice;

    internal TrackChannel(string folder, float fadeInSeconds, float fadeOutSeconds)
    {
        shelf = new(folder);
        this.fadeInSeconds = fadeInSeconds;
        this.fadeOutSeconds = fadeOutSeconds;
    }

    /// <summary>The track that is on, also while it is paused or waits for its start; none after <see cref="Stop"/>.</summary>
    public string? Track { get; private set; }

    public bool IsPaused { get; private set; }

    public bool IsPlaying => Track != null && !IsPaused;

    /// <summary>0 to 1.</summary>
    public float Volume
    {
        get;
        set
        {
            field = Ramp.ToLevel(value);
            Steer();
        }
    } = 1;

    /// <summary>Starts a track after <paramref name="delay"/> real seconds. A missing one plays as silence.</summary>
    public void Play(string name, float delay = 0)
    {
        Stop();
        Track = name;
        Open(delay);
    }

    public void Stop()
    {
        if (Track != null && voice?.Stream.Heard is { } frame) heard[Track] = frame;
        voice?.End();
        voice = null;
        Track = null;
        IsPaused = false;
    }

    public void Pause()
    {
        IsPaused = Track != null;
        Steer();
    }

    public void Continue()
    {
        IsPaused = false;
        Steer();
    }

    internal void Reconnect() => Open(delay: 0);

    internal void Reset()
    {
        Stop();
        heard.Clear();
        shelf.Forget();
        Volume = 1;
    }

    void Open(float delay)
    {
        voice = null;
        if (Track == null || shelf.Find(Track) is not { } path || Sound.Output is not { } output) return;
        var stream = new TrackStream(path, heard.TryGetValue(Track, out int frame) ? frame : null);
        voice = new(stream, delay, fadeInSeconds, fadeOutSeconds);
        Steer();
        output.Decoder.Add(stream);
        output.Mixer.Start(voice);
    }

    void Steer() => voice?.Steer(Volume, IsPaused);
}
