namespace Lampshore.Engine.Audio;

/// <summary>What exists only while a device is connected.</summary>
sealed class SoundOutput : IDisposable
{
    public SoundOutput() => Clips = new(Decoder);

    public Mixer Mixer { get; } = new();
    public DecoderThread Decoder { get; } = new();
    public ClipCache Clips { get; }

    public void Dispose()
    {
        Mixer.Silence();
        Decoder.Dispose();
    }
}
