using System.Diagnostics;
using Lampshore.ContentCompiler;
using SkiaSharp;

namespace Lampshore.Desktop.Tests;

/// <summary>The real program in a real window on a screen of its own, with a user folder of its own.</summary>
sealed class RunningGame : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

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
    /// </summary>
    public void Await(string what, Func<bool> condition, string? meanwhile = null)
    {
        for (var watch = Stopwatch.StartNew(); !condition(); Thread.Sleep(300))
        {
            Assert.True(watch.Elapsed < patience && (ExitCode == null || condition()), $"Waited in vain for {what}. The log:\n{Log}");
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
