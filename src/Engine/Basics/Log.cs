using System.Collections.Concurrent;

namespace Lampshore.Engine;

public enum LogLevel { Info, Warning, Error }

public readonly record struct LogLine(LogLevel Level, string Text);

/// <summary>The developer's log: to the console, and to a file once one is opened. Safe on any thread.</summary>
public static class Log
{
    const long LargestFile = 8 << 20;

    static readonly Lock gate = new();
    static readonly ConcurrentDictionary<string, bool> said = new();
    static StreamWriter? file;

    public static bool ToConsole { get; set; } = true;

    /// <summary>How grave a missing picture, effect, sound or animation is. Tests of the game make it an error.</summary>
    public static LogLevel MissingContent { get; set; } = LogLevel.Warning;

    public static event Action<LogLine>? Written;

    /// <summary>A fault has been caught and logged, on the thread that met it.</summary>
    public static event Action<Exception>? Faulted;

    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Error(string source, Exception fault)
    {
        Error($"{source}: {fault}");
        Faulted?.Invoke(fault);
    }

    /// <summary>For faults that would otherwise repeat in every frame.</summary>
    public static void Once(LogLevel level, string text)
    {
        if (said.TryAdd(text, true)) Write(level, text);
    }

    /// <summary>Starts a log file; the last run's is kept beside it. A second copy of the program leaves the first one's alone.</summary>
    /// <returns>For a player whose game has failed: where he can read why.</returns>
    public static string OpenFile(string path)
    {
        string previous = Beside(path, "previous");
        string advice = $"{path} says why.\nAfter the next start it is called {Path.GetFileName(previous)}.";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            if (IsInUse(path))
            {
                path = Beside(path, "second");
                advice = $"{path} says why.";
            }
            else if (File.Exists(path)) File.Move(path, previous, overwrite: true);
            lock (gate) file = new StreamWriter(path) { AutoFlush = true };
        }
        catch (Exception fault) when (Files.IsFault(fault))
        {
            advice = $"{path}: no log file can be written ({fault.Message})";
            Warning(advice);
        }
        return advice;
    }

    internal static void ForgetSaid() => said.Clear();

    static string Beside(string path, string kind) => Path.ChangeExtension(path, $".{kind}{Path.GetExtension(path)}");

    static bool IsInUse(string path)
    {
        try
        {
            if (File.Exists(path)) File.Open(path, FileMode.Open, FileAccess.Read, FileShare.None).Dispose();
            return false;
        }
        catch (IOException)
        {
            return true;
        }
    }

    static void Print(LogLevel level, string text)
    {
        try
        {
            (level == LogLevel.Info ? Console.Out : Console.Error).WriteLine($"[{level}] {text}");
        }
        catch (Exception fault) when (Files.IsFault(fault))
        {
            ToConsole = false; // the terminal has been closed, and the game has yet to end in order
        }
    }

    static void Write(LogLevel level, string text)
    {
        lock (gate)
        {
            if (ToConsole) Print(level, text);
            try
            {
                if (file?.BaseStream.Position < LargestFile) file.WriteLine($"{DateTime.Now:HH:mm:ss.fff} [{level}] {text}");
            }
            catch (IOException)
            {
                file = null; // a full disk must not take the game down with the log
            }
        }
        Written?.Invoke(new(level, text));
    }
}
