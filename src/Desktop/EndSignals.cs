using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Lampshore.Desktop;

/// <summary>Ctrl+C, a closed terminal and the system's request to end: the game ends as if its window had been closed.</summary>
sealed class EndSignals : IDisposable
{
    /// <summary>One request often comes as several signals. One that comes later than this finds the game hanging, and kills it.</summary>
    static readonly TimeSpan grace = TimeSpan.FromSeconds(5);

    readonly PosixSignalRegistration[] registrations;
    volatile Stopwatch? sinceFirst;

    public EndSignals()
    {
        PosixSignal[] signals = [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP];
        registrations = Array.ConvertAll(signals, signal => PosixSignalRegistration.Create(signal, Take));
    }

    public bool HaveCome => sinceFirst != null;

    public void Dispose()
    {
        foreach (var registration in registrations) registration.Dispose();
    }

    /// <summary>Runs on another thread.</summary>
    void Take(PosixSignalContext signal)
    {
        Log.Info($"Asked to end by {signal.Signal}");
        sinceFirst ??= Stopwatch.StartNew();
        signal.Cancel = sinceFirst.Elapsed < grace;
    }
}
