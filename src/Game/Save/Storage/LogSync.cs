using System.Collections.Concurrent;

namespace Lampshore.Game;

/// <summary>
/// Forces the write-ahead log onto the disk right after each commit, so that the commit outlasts a power cut. A disk takes
/// milliseconds for that, and a busy one far longer, so a thread of its own does the waiting.
/// </summary>
sealed class LogSync : IDisposable
{
    // One place is enough: a sync serves every commit that was made before it begins.
    readonly BlockingCollection<bool> requests = new(boundedCapacity: 1);
    readonly Thread worker;
    volatile Exception? fault;

    public LogSync(Action sync)
    {
        worker = new(() => Serve(sync)) { Name = "Save log", IsBackground = true };
        worker.Start();
    }

    /// <summary>Why the latest sync failed; none when it worked.</summary>
    public Exception? Fault => fault;

    /// <summary>Never waits.</summary>
    public void Request() => requests.TryAdd(true);

    /// <summary>Waits for what has been requested.</summary>
    public void Dispose()
    {
        requests.CompleteAdding();
        worker.Join();
        requests.Dispose();
    }

    void Serve(Action sync)
    {
        foreach (bool _ in requests.GetConsumingEnumerable())
        {
            try
            {
                sync();
                fault = null;
            }
            catch (Exception refusal) when (Files.IsFault(refusal))
            {
                fault = refusal;
            }
        }
    }
}
