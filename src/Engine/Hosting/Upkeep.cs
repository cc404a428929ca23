namespace Lampshore.Engine;

/// <summary>
/// Collects the garbage while nothing happens. Left alone the collector comes when most is being made, in the frame that builds a screen,
/// and lets closed screens pile up among the old objects.
/// </summary>
static class Upkeep
{
    /// <summary>A frame that makes more than this is building something.</summary>
    const long BusyBytes = 128 << 10;

    const long WorthCollecting = 512 << 10, WorthCollectingAll = 4 << 20;
    const int CalmFrames = 10;

    static long madeByLastFrame, madeByLastCollection;
    static int calmFrames;

    /// <param name="isWorking">Workers are busy with something that the game waits for.</param>
    public static void AfterFrame(bool isWorking)
    {
        long made = GC.GetAllocatedBytesForCurrentThread();
        calmFrames = isWorking || made - madeByLastFrame > BusyBytes ? 0 : calmFrames + 1;
        madeByLastFrame = made;
        if (calmFrames < CalmFrames || made - madeByLastCollection < WorthCollecting) return;

        madeByLastCollection = made;
        bool hasPiledUp = KeptBy(GCKind.Any) > KeptBy(GCKind.Background) + WorthCollectingAll;
        if (hasPiledUp) GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        else GC.Collect(1);
    }

    static long KeptBy(GCKind lastOfKind)
    {
        var collection = GC.GetGCMemoryInfo(lastOfKind);
        return collection.HeapSizeBytes - collection.FragmentedBytes;
    }
}
