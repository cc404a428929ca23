using System.Runtime.InteropServices;

namespace Lampshore.Desktop;

/// <summary>
/// Left to itself, Linux's allocator keeps the memory of large images that worker threads painted and dropped, in a heap for each
/// thread: a gigabyte after an evening's screens.
/// </summary>
static unsafe class NativeHeap
{
    const int MapThreshold = -3, MostHeaps = -8;

    /// <summary>Has large blocks go back to the system as soon as they are freed.</summary>
    public static void ReturnLargeBlocks()
    {
        var setOption = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (setOption == null) return;
        setOption(MapThreshold, 256 << 10);
        setOption(MostHeaps, 4);
    }

    /// <summary>Gives back the gaps that small images have left between those that stay.</summary>
    public static void ReturnGaps()
    {
        var trim = (delegate* unmanaged<nuint, int>)Find("malloc_trim");
        if (trim != null) trim(0);
    }

    /// <summary>0 where the allocator is another.</summary>
    static nint Find(string function) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out nint found) ? found : 0;
}
