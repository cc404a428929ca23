namespace Lampshore.Engine.Audio;

/// <summary>
/// All that is heard: music, the ambience of a place, and effects over both. For the main thread. Until a device is connected
/// it only keeps the books: nothing is decoded and nothing is queued.
/// </summary>
public static class Sound
{
    /// <summary>The folders below the resources.</summary>
    public const string EffectsFolder = "sound", MusicFolder = "bgm", AmbienceFolder = "ambience";

    /// <summary>Real seconds within which one name plays only once: twenty units hit in one frame are one hit.</summary>
    const double RepeatGap = .02;

    static readonly SoundShelf effects = new(EffectsFolder);
    static readonly Dictionary<string, double> lastStarts = [];

    static Sound()
    {
        Runtime.Stopped += Reset;
        Resources.Releasing += () => Output?.Clips.Clear();
    }

    public static TrackChannel Music { get; } = new(MusicFolder, fadeInSeconds: .01f, fadeOutSeconds: .35f);

    public static TrackChannel Ambience { get; } = new(AmbienceFolder, fadeInSeconds: 1.5f, fadeOutSeconds: .8f);

    /// <summary>0 to 1; also changes the effects that are playing.</summary>
    public static float EffectsVolume
    {
        get;
        set
        {
            field = Ramp.ToLevel(value);
            Output?.Mixer.SetEffectsVolume(field);
        }
    } = 1;

    /// <summary>An effect has started, with or without a device. Forgotten when the engine stops.</summary>
    public static event Action<string>? Played;

    internal static SoundOutput? Output { get; private set; }

    /// <summary>For the host, once it has a device: the mixer from which to fill it. A track that is already on starts now.</summary>
    public static Mixer Connect()
    {
        Disconnect();
        Output = new();
        Output.Mixer.SetEffectsVolume(EffectsVolume);
        Music.Reconnect();
        Ambience.Reconnect();
        return Output.Mixer;
    }

    /// <summary>The device is gone; the game goes on in silence.</summary>
    public static void Disconnect()
    {
        Output?.Dispose();
        Output = null;
    }

    /// <summary>Is there such an effect? Names are paths without an ending, "battle/hit_02", in any case.</summary>
    public static bool Exists(string name) => effects.Contains(name);

    /// <summary>Plays an effect once, over those that are playing or, with <paramref name="stopCurrent"/>, in their place.</summary>
    public static void Play(string name, bool stopCurrent = false)
    {
        if (effects.Find(name) is not { } path) return;
        if (lastStarts.TryGetValue(path, out double last) && Time.Real - last < RepeatGap) return;
        lastStarts[path] = Time.Real;
        if (stopCurrent) StopEffects();
        Output?.Mixer.Start(Output.Clips.Get(path));
        Guard.Run(Played, name);
    }

    public static void StopEffects() => Output?.Mixer.StopEffects();

    /// <summary>Decodes an effect in the background, so that its first start is not a few milliseconds late.</summary>
    public static void Preload(string name)
    {
        if (effects.Find(name) is { } path) Output?.Clips.Get(path);
    }

    static void Reset()
    {
        StopEffects();
        Music.Reset();
        Ambience.Reset();
        effects.Forget();
        lastStarts.Clear();
        Output?.Clips.Clear();
        EffectsVolume = 1;
        Played = null;
    }
}
