using SkiaSharp;

namespace Lampshore.Desktop;

/// <summary>The pixels of a window.</summary>
interface IWindowSurface : IDisposable
{
    /// <summary>What draws, for the log.</summary>
    string Name { get; }

    GRContext? Gpu { get; }

    /// <summary>A canvas that covers the window as it is now; none while it has no pixels.</summary>
    SKCanvas? Begin(SKSizeI size);

    void Present();
}
