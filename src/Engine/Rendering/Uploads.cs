using System.Diagnostics;

namespace Lampshore.Engine;

/// <summary>Handing pixels to a graphics card takes time, so all that is new is spread over several pictures. Main thread only.</summary>
static class Uploads
{
    static readonly TimeSpan timePerPicture = TimeSpan.FromMilliseconds(6);
    static TimeSpan spent;

    /// <summary>May this picture begin one more?</summary>
    public static bool HaveTime => spent < timePerPicture;

    public static void BeginPicture() => spent = TimeSpan.Zero;

    /// <summary>Counts the time until it is disposed.</summary>
    public static Timing Begin() => new(Stopwatch.GetTimestamp());

    public readonly struct Timing(long start) : IDisposable
    {
        public void Dispose() => spent += Stopwatch.GetElapsedTime(start);
    }
}
