namespace Lampshore.Engine;

/// <summary>
/// Collects the garbage while nothing happens. Left alone the collector comes when most is being made, in the frame that builds a screen,
/// and lets closed screens pile up among the old objects.
/// </summary>
public static class Upkeep
{
    /// <summary>A frame that makes more than this is building something.</summary>
    const long BusyBytes = 128 << 10;

    const long WorthCollecting = 512 << 10, WorthCollectingAll = 2 << 20;
    const int CalmFrames = 10;

    static long madeByLastFrame, madeByLastCollection, madeByLastFullCollection;
    static int calmFrames;
    static bool hasReleased;

    /// <summary>The first calm after the caches were emptied: the host may give the gaps back to the system, which takes a while.</summary>
    public static event Action? Emptied;

    internal static void NoteRelease() => hasReleased = true;

    /// <param name="isWorking">Workers are busy with something that the game waits for.</param>
    internal static void AfterFrame(bool isWorking)
    {
        long made = GC.GetAllocatedBytesForCurrentThread();
        calmFrames = isWorking || made - madeByLastFrame > BusyBytes ? 0 : calmFrames + 1;
        madeByLastFrame = made;
        if (calmFrames < CalmFrames) return;

        if (made - madeByLastCollection >= WorthCollecting) Collect(made);
        else if (hasReleased) ReportEmptied();
    }

    static void ReportEmptied()
    {
        hasReleased = false;
        Guard.Run(Emptied);
    }

    /// <summary>The young objects at once, or all of them beside the pictures.</summary>
    static void Collect(long made)
    {
        madeByLastCollection = made;
        if (made - madeByLastFullCollection < WorthCollectingAll)
        {
            GC.Collect(1);
            return;
        }
        madeByLastFullCollection = made;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }
}
