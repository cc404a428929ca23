using System.Diagnostics;
using Lampshore.ContentCompiler;
using SkiaSharp;

namespace Lampshore.Tests;

/// <summary>The real program in a real window on a screen of its own, with a user folder of its own.</summary>
sealed class RunningGame : IDisposable
{
    public const float StartButtonX = .405f, StartButtonY = .9f;

    /// <summary>How long the game may stand still, and how long it may be busy without getting there.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(120), limit = TimeSpan.FromMinutes(6);

    readonly DirectoryInfo dataHome = Directory.CreateTempSubdirectory("lampshore-home-");
    readonly Process process;

    /// <param name="published">The folder to start it from, in place of the build's.</param>
    public RunningGame(VirtualScreen screen, string[] arguments, Dictionary<string, string> environment,
        Action<string>? prepareUserFolder = null, string? published = null)
    {
        Screen = screen;
        Directory.CreateDirectory(UserFolder);
        prepareUserFolder?.Invoke(UserFolder);
        File.AppendAllText(Path.Join(UserFolder, "settings.txt"), "\nShowNewAnnouce=5\n"); // or the release's notes cover the title
        var start = published == null ? FromBuild(arguments) : FromPublished(published, arguments);
        foreach (string name in start.Environment.Keys.Where(name => name.StartsWith("SDL_")).ToList()) start.Environment.Remove(name);
        start.Environment["DISPLAY"] = screen.Display;
        start.Environment["SDL_VIDEODRIVER"] = "x11";
        start.Environment["XDG_DATA_HOME"] = dataHome.FullName;
        start.RedirectStandardOutput = true;
        start.RedirectStandardError = true;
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

    /// <summary>The system's list of what it has in memory, with the paths of the files.</summary>
    public string LoadedFiles => File.ReadAllText($"/proc/{process.Id}/maps");

    /// <summary>The gold of the title's start button, beside its words, in a window that fills the screen.</summary>
    public bool ShowsTitle => IsGold(ColorAt(StartButtonX, StartButtonY));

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

    public static bool IsGold(SKColor color) => color is { Red: > 220, Green: > 150, Blue: < 170 };

    public void AskToEnd() => process.Terminate();

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
        dataHome.Delete(recursive: true);
    }

    static ProcessStartInfo FromBuild(string[] arguments)
    {
        string configuration = Path.GetFileName(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory));
        return new("dotnet", [Path.Join(Build.FindRepository(), "artifacts/bin/Desktop", configuration, "lampshore.dll"), .. arguments]);
    }

    /// <summary>As on a friend's machine: nothing of ours in the environment, and no dotnet on the path.</summary>
    ProcessStartInfo FromPublished(string folder, string[] arguments)
    {
        var start = new ProcessStartInfo(Path.Join(folder, "lampshore"), arguments) { WorkingDirectory = "/" };
        start.Environment.Clear();
        start.Environment["HOME"] = dataHome.FullName;
        start.Environment["PATH"] = dataHome.FullName;
        return start;
    }
}
