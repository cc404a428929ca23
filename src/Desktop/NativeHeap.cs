using System.Runtime.InteropServices;

namespace Lampshore.Desktop;

/// <summary>
/// Left to itself, Linux's allocator keeps the memory of large images that worker threads painted and dropped, in a heap for each
/// thread: a gigabyte after an evening's screens.
/// </summary>
static unsafe class NativeHeap
{
    const int MapThreshold = -3, MostHeaps = -8;

    /// <summary>Has large blocks go back to the system as soon as they are freed. Does nothing where the allocator is another.</summary>
    public static void ReturnLargeBlocks()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out nint address))
            return;
        var setOption = (delegate* unmanaged<int, int, int>)address;
        setOption(MapThreshold, 256 << 10);
        setOption(MostHeaps, 4);
    }
}
