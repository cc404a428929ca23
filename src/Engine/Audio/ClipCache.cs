namespace Lampshore.Engine.Audio;

/// <summary>The effects used last, within a bound on their memory. One that is dropped while it plays still plays to its end.</summary>
sealed class ClipCache(DecoderThread decoder)
{
    readonly Dictionary<string, (Clip Clip, long LastUse)> clips = [];
    long uses;

    /// <summary>The default holds half a minute of sound; decoding one again takes a few milliseconds.</summary>
    public long MostBytes { get; set; } = 6 << 20;

    public long Bytes => clips.Values.Sum(entry => entry.Clip.Bytes);

    /// <summary>The clip of a file; a new one is decoded in the background.</summary>
    public Clip Get(string path)
    {
        if (!clips.TryGetValue(path, out var entry))
        {
            while (Bytes > MostBytes) clips.Remove(clips.MinBy(pair => pair.Value.LastUse).Key);
            entry.Clip = new(path);
            decoder.Add(entry.Clip);
        }
        clips[path] = (entry.Clip, uses++);
        return entry.Clip;
    }

    public void Clear() => clips.Clear();
}
