using System.Runtime.InteropServices;

namespace Lampshore.Engine;

static partial class Workers
{
    const int ThisThread = 0, Niceness = 10;

    /// <summary>
    /// Called by long work as it begins: from then on this worker leaves the cores to the pictures first, which without a graphics card
    /// need all of them. Does nothing on the main thread.
    /// </summary>
    public static void GiveWay()
    {
        var thread = Thread.CurrentThread;
        if (Runtime.IsHeadless || !thread.IsThreadPoolThread) return;
        if (OperatingSystem.IsLinux()) _ = setpriority(ThisThread, ThisThread, Niceness); // there a thread's priority has no effect
        else thread.Priority = ThreadPriority.BelowNormal;
    }

    [LibraryImport("libc")]
    private static partial int setpriority(int kind, int who, int niceness);
}
