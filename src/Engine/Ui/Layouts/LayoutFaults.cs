namespace Lampshore.Engine.Ui;

/// <summary>Where the mistakes of layouts go. In the game each is logged once and the screen goes on without what was wrong.</summary>
static class LayoutFaults
{
    /// <summary>Takes this thread's faults in place of the log.</summary>
    [field: ThreadStatic]
    public static Action<Place, string>? Collector { get; set; }

    public static void Report(Place place, string problem)
    {
        if (Collector != null) Collector(place, problem);
        else Log.Once(LogLevel.Error, $"{place}: {problem}");
    }

    /// <summary>
    /// Reads something authored; a value that cannot be read is reported, with <paramref name="subject"/> before the reason.
    /// </summary>
    public static void Try(Place place, string subject, Action read)
    {
        try { read(); }
        catch (FormatException fault) { Report(place, $"{subject}: {fault.Message}"); }
    }
}
