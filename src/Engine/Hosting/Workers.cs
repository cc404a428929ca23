using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Lampshore.Engine;

/// <summary>What paints the images of a new screen. Without a graphics card each picture needs all cores, too, and comes first.</summary>
public static partial class Workers
{
    const int OneThread = 0, ThisThread = 0;

    /// <summary>Not too much: a collection halts the pictures until every worker has had a core to stop on.</summary>
    const int Nicer = 6;

    static readonly TimeSpan longestPause = TimeSpan.FromMilliseconds(40);
    static readonly ManualResetEventSlim mayGoOn = new(initialState: true, spinCount: 0);

    /// <summary>How long the pause may last. It grows while they work, so that they work at least half of the time.</summary>
    static TimeSpan patience;

    /// <summary>When the last pause began or ended.</summary>
    static long since;

    /// <summary>Until <see cref="GoOn"/> each worker stops where it next gives way.</summary>
    public static void Pause()
    {
        patience += TakeTime();
        if (patience > longestPause) patience = longestPause;
        mayGoOn.Reset();
    }

    public static void GoOn()
    {
        patience -= TakeTime();
        if (patience < TimeSpan.Zero) patience = TimeSpan.Zero;
        mayGoOn.Set();
    }

    /// <summary>
    /// Called by long work as it begins and wherever it can wait: this worker leaves the cores to the pictures first. Does nothing on the
    /// main thread.
    /// </summary>
    internal static void GiveWay()
    {
        var thread = Thread.CurrentThread;
        if (Runtime.IsHeadless || !thread.IsThreadPoolThread) return;
        if (OperatingSystem.IsLinux()) BeNicerThanTheMainThread(); // there a thread's priority has no effect
        else thread.Priority = ThreadPriority.BelowNormal;

        var rest = patience - Stopwatch.GetElapsedTime(since);
        if (rest > TimeSpan.Zero) mayGoOn.Wait(rest);
    }

    static TimeSpan TakeTime()
    {
        long before = since;
        since = Stopwatch.GetTimestamp();
        return Stopwatch.GetElapsedTime(before, since);
    }

    static void BeNicerThanTheMainThread() =>
        _ = setpriority(OneThread, ThisThread, getpriority(OneThread, Environment.ProcessId) + Nicer);

    [LibraryImport("libc")]
    private static partial int getpriority(int kind, int who);

    [LibraryImport("libc")]
    private static partial int setpriority(int kind, int who, int niceness);
}
