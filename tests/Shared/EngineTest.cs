// The engine is one world a process, so tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Lampshore.Tests;

/// <summary>A fresh engine with a user folder of its own. An error in the log fails the test, unless the test took it.</summary>
public abstract class EngineTest : IDisposable
{
    readonly List<LogLine> logged = [];

    protected EngineTest()
    {
        Log.ToConsole = false;
        Log.MissingContent = LogLevel.Warning;
        Log.Written += Note;
        Host = new HeadlessHost(seed: 1);
    }

    protected HeadlessHost Host { get; }

    /// <summary>Takes the lines of that level out of the log.</summary>
    protected string[] TakeLog(LogLevel level = LogLevel.Error)
    {
        lock (logged)
        {
            string[] lines = [.. logged.Where(l => l.Level == level).Select(l => l.Text)];
            logged.RemoveAll(l => l.Level == level);
            return lines;
        }
    }

    void Note(LogLine line)
    {
        lock (logged) logged.Add(line);
    }

    public virtual void Dispose()
    {
        Host.Dispose();
        Log.Written -= Note;
        GC.SuppressFinalize(this);
        string[] errors = TakeLog();
        Assert.True(errors.Length == 0, "Errors were logged:\n" + string.Join('\n', errors.Take(20)));
    }
}
