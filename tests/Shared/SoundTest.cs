/*
 * Points the resources at the host's user folder, where tests write generated tones with Put or
 * PutTone, and records the sounds played.
 */
using Lampshore.Engine.Audio;

namespace Lampshore.Tests;

/// <summary>An engine whose only resources are the plain tones that the test puts there.</summary>
public abstract class SoundTest : EngineTest
{
    /// <summary>
    /// Read before the base constructor runs, as field initializers come first, and put back in
    /// Dispose.
    /// </summary>
    readonly ContentFolder realResources = Resources.Folder;

    protected SoundTest()
    {
        Resources.Folder = new(Host.UserFolder);
        Sound.Played += Played.Add;
    }

    protected List<string> Played { get; } = [];

    /// <summary>
    /// Samples are interleaved by channel. The integer division gives all channels of a moment the
    /// same value: with two channels, i = 4 and i = 5 both belong to moment 2.
    /// </summary>
    protected static float[] Tone(float seconds, float height = .2f, float hertz = 500) =>
        [.. Enumerable.Range(0, (int)(seconds * Mixer.SampleRate) * Mixer.Channels)
            .Select(i => height * (float)Math.Sin(Math.Tau * hertz * (i / Mixer.Channels) / Mixer.SampleRate))];

    /// <summary>Returns where the file lies.</summary>
    protected string Put(string path, params Take[] takes)
    {
        string file = Path.Join(Host.UserFolder, path + SoundFile.Extension);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, SoundFile.Pack(takes));
        return file;
    }

    protected string PutTone(string path, float seconds = .1f, float height = .2f) => Put(path, Take.Encode(Tone(seconds, height)));

    public override void Dispose()
    {
        Sound.Disconnect();
        Resources.Folder = realResources;
        base.Dispose();
    }
}
