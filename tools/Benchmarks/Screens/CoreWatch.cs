using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Lampshore.Benchmarks;

/// <summary>
/// In a virtual machine a core can stand still for 60 ms and more, while its host runs something else on it. A picture then waits for the
/// thread that was to draw a part of it there, however little work it is. A watcher on each core, who only sleeps and wakes, notices
/// such a moment. Linux only.
/// </summary>
sealed class CoreWatch
{
    /// <summary>Other threads on its core can keep a watcher waiting for less than this.</summary>
    const double ShortestMilliseconds = 10;

    const int ThisThread = 0;

    readonly List<(long From, long To)> halts = [];

    public CoreWatch()
    {
        if (!OperatingSystem.IsLinux()) return;
        for (int i = 0; i < Environment.ProcessorCount; i++)
        {
            int core = i;
            new Thread(() => Watch(core)) { IsBackground = true }.Start();
        }
    }

    /// <summary>The longest time for which one core stood still between two time stamps.</summary>
    public double HaltedBetween(long from, long to)
    {
        lock (halts)
        {
            return halts.Select(halt => Stopwatch.GetElapsedTime(Math.Max(halt.From, from), Math.Min(halt.To, to)).TotalMilliseconds)
                .Append(0).Max();
        }
    }

    void Watch(int core)
    {
        ulong onlyThatCore = 1UL << core;
        if (sched_setaffinity(ThisThread, sizeof(ulong), onlyThatCore) != 0) return;
        while (true)
        {
            long from = Stopwatch.GetTimestamp();
            var collecting = GC.GetTotalPauseDuration();
            Thread.Sleep(1);
            long to = Stopwatch.GetTimestamp();
            collecting = GC.GetTotalPauseDuration() - collecting; // halts this thread too
            if ((Stopwatch.GetElapsedTime(from, to) - collecting).TotalMilliseconds < ShortestMilliseconds) continue;
            lock (halts) halts.Add((from, to));
        }
    }

    [DllImport("libc")]
    static extern int sched_setaffinity(int thread, nint size, in ulong cores);
}
