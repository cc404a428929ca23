using System.Collections.Concurrent;

namespace Lampshore.Engine.Audio;

/// <summary>The thread that reads and decodes sound files, so that neither a frame nor the device waits for them.</summary>
sealed class DecoderThread : IDisposable
{
    static readonly TimeSpan RefillEvery = TimeSpan.FromSeconds(.1);

    readonly ConcurrentQueue<Clip> newClips = new();
    readonly ConcurrentQueue<TrackStream> newStreams = new();
    readonly List<TrackStream> streams = [];
    readonly AutoResetEvent wake = new(false);
    readonly Lock working = new();
    readonly Thread thread;
    volatile bool isOver;

    public DecoderThread()
    {
        thread = new(Run) { Name = "Sound decoder", IsBackground = true };
        thread.Start();
    }

    public void Add(Clip clip)
    {
        newClips.Enqueue(clip);
        wake.Set();
    }

    public void Add(TrackStream stream)
    {
        newStreams.Enqueue(stream);
        wake.Set();
    }

    /// <summary>Returns when all that was asked for is decoded and every track is a second ahead. Safe on any thread.</summary>
    public void CatchUp()
    {
        lock (working)
        {
            // Tracks are looked after between any two clips: a long row of preloads must not starve the music.
            for (RefillStreams(); !isOver && newClips.TryDequeue(out var clip); RefillStreams()) clip.Decode();
        }
    }

    public void Dispose()
    {
        isOver = true;
        wake.Set();
        thread.Join();
        wake.Dispose();
    }

    void Run()
    {
        while (!isOver)
        {
            CatchUp();
            wake.WaitOne(RefillEvery);
        }
    }

    void RefillStreams()
    {
        while (newStreams.TryDequeue(out var added)) streams.Add(added);
        streams.RemoveAll(stream => stream.IsClosed);
        foreach (var stream in streams) stream.Refill();
    }
}
