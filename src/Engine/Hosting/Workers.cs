using System.Runtime.InteropServices;

namespace Lampshore.Engine;

static partial class Workers
{
    const int OneThread = 0, ThisThread = 0;

    /// <summary>Not too much: a collection halts the pictures until every worker has had a core to stop on.</summary>
    const int Nicer = 6;

    /// <summary>
    /// Called by long work as it begins: from then on this worker leaves the cores to the pictures first, which without a graphics card
    /// need all of them. Does nothing on the main thread.
    /// </summary>
    public static void GiveWay()
    {
        var thread = Thread.CurrentThread;
        if (Runtime.IsHeadless || !thread.IsThreadPoolThread) return;
        if (OperatingSystem.IsLinux()) BeNicerThanTheMainThread(); // there a thread's priority has no effect
        else thread.Priority = ThreadPriority.BelowNormal;
    }

    static void BeNicerThanTheMainThread() =>
        _ = setpriority(OneThread, ThisThread, getpriority(OneThread, Environment.ProcessId) + Nicer);

    [LibraryImport("libc")]
    private static partial int getpriority(int kind, int who);

    [LibraryImport("libc")]
    private static partial int setpriority(int kind, int who, int niceness);
}
