/*
 * Runs Speakers on SDL's disk driver, which writes the sound to a file, so that what would be
 * heard can be read back as floats. The test begins without a usable device, lets one appear,
 * waits for the tone and then checks the tail that disposing leaves. Read serves both the waiting
 * and the last check.
 */
using System.Runtime.InteropServices;
using Lampshore.Engine.Audio;
using SDL;
using static SDL.SDL3;

namespace Lampshore.Tests;

public sealed class SpeakersTests : SoundTest
{
    [Fact]
    public void A_device_that_comes_late_is_heard_and_the_end_of_the_program_does_not_click()
    {
        string folder = Path.Join(Host.UserFolder, "device"), file = Path.Join(folder, "heard");
        // A file takes the place of the speakers, also where the environment asks for another driver.
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "disk", SDL_HintPriority.SDL_HINT_OVERRIDE);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
        PutTone("bgm/tune", 1, .5f);
        Sound.Music.Play("tune");
        using (var speakers = new Speakers())
        {
            Assert.Contains("No sound device", Assert.Single(TakeLog(LogLevel.Warning)));
            // The driver cannot create its file while the folder is missing, so the first opening
            // fails; the folder must exist before the event is handled.
            Directory.CreateDirectory(folder);
            speakers.Handle(new() { type = (uint)SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED });
            Assert.True(SpinWait.SpinUntil(() => Read(file).Any(sample => Math.Abs(sample) >= .3f), TimeSpan.FromMinutes(1)));
        }
        float[] heard = Read(file);
        int end = Array.FindLastIndex(heard, sample => sample != 0);
        Assert.InRange(Math.Abs(heard[end]), 0, .01f);
        Assert.InRange(end, 0, heard.Length - Mixer.SampleRate / 100);
    }

    static float[] Read(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        // The driver may still be writing, so a torn last sample is cut off: 10 bytes become 8,
        // two floats.
        byte[] bytes = new byte[stream.Length / sizeof(float) * sizeof(float)];
        stream.ReadExactly(bytes);
        return MemoryMarshal.Cast<byte, float>(bytes).ToArray();
    }
}
