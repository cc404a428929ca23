using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Lampshore.Engine.Audio;

namespace Lampshore.Desktop;

/// <summary>The system's default sound device, followed when it changes. Without one the game is silent.</summary>
sealed unsafe class Speakers : IDisposable
{
    const int SamplesAtOnce = 1024 * Mixer.Channels;

    /// <summary>
    /// That the device takes at once: 43 ms. With SDL's usual half of it the sound stutters where the processor draws the picture.
    /// </summary>
    const string DeviceFrames = "2048";

    /// <summary>What the device has already taken.</summary>
    const int DeviceMilliseconds = 70;

    /// <summary>A device that has stopped asking doesn't hold up the end of the program for longer.</summary>
    static readonly TimeSpan FadeOutPatience = TimeSpan.FromSeconds(1);

    SDL_AudioStream* stream;
    GCHandle<Mixer> mixer;

    public Speakers()
    {
        HushAlsa();
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, DeviceFrames);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) || !TryOpen())
            Log.Warning($"No sound device, so the game is silent ({SDL_GetError()})");
    }

    /// <summary>A television may bring the first device, when it is switched on after the game was started.</summary>
    public void Handle(in SDL_Event happened)
    {
        if (happened.Type == SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED && !happened.adevice.recording && stream == null) TryOpen();
    }

    public void Dispose()
    {
        if (stream != null)
        {
            mixer.Target.FadeOut();
            SpinWait.SpinUntil(() => mixer.Target.IsSilent, FadeOutPatience);
            SDL_Delay(DeviceMilliseconds);
            SDL_DestroyAudioStream(stream);
            Sound.Disconnect();
            mixer.Dispose();
        }
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    bool TryOpen()
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = Mixer.Channels, freq = Mixer.SampleRate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        if (stream == null) return false;

        mixer = new(Sound.Connect());
        SDL_SetAudioStreamGetCallback(stream, &Supply, GCHandle<Mixer>.ToIntPtr(mixer));
        return SDL_ResumeAudioStreamDevice(stream);
    }

    /// <summary>Without a sound card this Linux library prints a screenful of its own, where our one line says it all.</summary>
    static void HushAlsa()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out nint alsa)
            && NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out nint setHandler))
            ((delegate* unmanaged<delegate* unmanaged<void>, int>)setHandler)(&Ignore);

        [UnmanagedCallersOnly] static void Ignore() { }
    }

    /// <summary>Runs on the device's thread.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Supply(nint mixer, SDL_AudioStream* stream, int bytesWanted, int bytesInAll)
    {
        float* samples = stackalloc float[SamplesAtOnce];
        for (int left = bytesWanted / (sizeof(float) * Mixer.Channels) * Mixer.Channels; left > 0; left -= SamplesAtOnce)
        {
            int count = Math.Min(left, SamplesAtOnce);
            GCHandle<Mixer>.FromIntPtr(mixer).Target.Fill(new(samples, count));
            SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
        }
    }
}
