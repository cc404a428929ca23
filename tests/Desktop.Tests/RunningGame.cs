using System.Diagnostics;
using Lampshore.ContentCompiler;
using SkiaSharp;

namespace Lampshore.Desktop.Tests;

/// <summary>The real program in a real window on a screen of its own, with a user folder of its own.</summary>
sealed class RunningGame : IDisposable
{
    /// <summary>How long the game may stand still, and how long it may be busy without getting there.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(120), limit = TimeSpan.FromMinutes(6);

    readonly DirectoryInfo dataHome = Directory.CreateTempSubdirectory("lampshore-home-");
    readonly Process process;

    public RunningGame(VirtualScreen screen, string[] arguments, Dictionary<string, string> environment,
        Action<string>? prepareUserFolder = null)
    {
        Screen = screen;
        Directory.CreateDirectory(UserFolder);
        prepareUserFolder?.Invoke(UserFolder);
        File.AppendAllText(Path.Join(UserFolder, "settings.txt"), "\nShowNewAnnouce=5\n"); // or the release's notes cover the title
        string configuration = Path.GetFileName(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory));
        string program = Path.Join(Build.FindRepository(), "artifacts/bin/Desktop", configuration);
        var start = new ProcessStartInfo("dotnet", [Path.Join(program, "lampshore.dll"), .. arguments])
        {
            Environment = { ["DISPLAY"] = screen.Display, ["SDL_VIDEODRIVER"] = "x11", ["XDG_DATA_HOME"] = dataHome.FullName },
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        foreach (var (name, value) in environment) start.Environment[name] = value;
        process = Process.Start(start)!;
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
    }

    public VirtualScreen Screen { get; }

    public string UserFolder => Path.Join(dataHome.FullName, "lampshore");

    public string Log => File.Exists(LogFile) ? File.ReadAllText(LogFile) : "";

    /// <summary>None while it runs.</summary>
    public int? ExitCode => process.HasExited ? process.ExitCode : null;

    string LogFile => Path.Join(UserFolder, "log.txt");

    /// <summary>
    /// Waits by the wall clock, doing <paramref name="meanwhile"/> every so often, since a key may come while a screen still opens.
    /// A loaded machine plays slowly, so every new line of the log renews the patience.
    /// </summary>
    public void Await(string what, Func<bool> condition, string? meanwhile = null)
    {
        var silence = Stopwatch.StartNew();
        int logged = 0;
        for (var watch = Stopwatch.StartNew(); !condition(); Thread.Sleep(300))
        {
            string log = Log;
            if (log.Length != logged) silence.Restart();
            logged = log.Length;
            bool mayCome = silence.Elapsed < patience && watch.Elapsed < limit && (ExitCode == null || condition());
            Assert.True(mayCome, $"Waited in vain for {what}. The log:\n{log}");
            if (meanwhile != null) Screen.Do(meanwhile);
        }
    }

    /// <summary>The colour at a place of the screen, given as shares of its width and height.</summary>
    public SKColor ColorAt(float x, float y)
    {
        using var picture = Screen.Look();
        return picture.GetPixel((int)(x * picture.Width), (int)(y * picture.Height));
    }

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
        dataHome.Delete(recursive: true);
    }
}
