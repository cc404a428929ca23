/*
 * Reads running totals of what has cost the calling thread time, so that two readings subtracted
 * give the effort between them. ScreenTable does this around each picture and keeps the largest
 * values with Max. Both readings must come from the same thread, as working and compiling time are
 * counted per thread.
 */
using System.Runtime;
using System.Runtime.InteropServices;

namespace Lampshore.Benchmarks;

/// <summary>Milliseconds of the calling thread.</summary>
/// <param name="Own">On a core. Known only on Linux.</param>
/// <param name="Collecting">Halted by the garbage collector.</param>
readonly record struct Effort(double Own, double Compiling, double Collecting)
{
    const int ThreadClock = 3;

    /// <summary>
    /// The collector's pauses are a total of the process, not of this thread.
    /// </summary>
    public static Effort SoFar =>
        new(OwnSoFar(), JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds, GC.GetTotalPauseDuration().TotalMilliseconds);

    public static Effort operator -(Effort a, Effort b) => new(a.Own - b.Own, a.Compiling - b.Compiling, a.Collecting - b.Collecting);

    /// <summary>
    /// Compares column by column, so the result can mix values from different pictures.
    /// </summary>
    public static Effort Max(Effort a, Effort b) =>
        new(Math.Max(a.Own, b.Own), Math.Max(a.Compiling, b.Compiling), Math.Max(a.Collecting, b.Collecting));

    /// <summary>
    /// Gives 0 elsewhere than on Linux, or if the call fails. For example, 2 seconds and
    /// 500,000,000 nanoseconds become 2000 + 500 = 2500 ms.
    /// </summary>
    static double OwnSoFar() =>
        OperatingSystem.IsLinux() && clock_gettime(ThreadClock, out var time) == 0 ? time.Seconds * 1e3 + time.Nanoseconds / 1e6 : 0;

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out Moment time);

    /// <summary>
    /// The order and size of the fields are the layout that clock_gettime writes to, so they must
    /// not be changed.
    /// </summary>
    readonly record struct Moment(nint Seconds, nint Nanoseconds);
}
