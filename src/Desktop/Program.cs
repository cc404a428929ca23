using System.Reflection;
using System.Runtime;
using System.Runtime.InteropServices;
using Lampshore.Desktop;
using Lampshore.Game;

NativeHeap.RestartTuned();
Installation.DistrustWorkingFolder();

if (WindowOptions.Parse(args) is not { } options)
{
    Log.Error($"Usage: {WindowOptions.Usage} {TestBuild.Usage}");
    // Windows gives the game no terminal.
    if (Console.OpenStandardError() == Stream.Null) Complaint.ShowBox($"Usage: {WindowOptions.Usage}");
    return 2;
}

// On Linux this is $XDG_DATA_HOME, on Windows AppData\Local, on macOS Library/Application Support.
string userFolder = Path.Join(
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
    options.Test == null ? "lampshore" : TestBuild.FolderName);
string advice = Log.OpenFile(Path.Join(userFolder, "log.txt"));
Log.Info($"Lampshore {BuildInfo()}, {RuntimeInformation.OSDescription}, {RuntimeInformation.OSArchitecture}, {DateTime.Now:yyyy-MM-dd}, "
    + (args is [] ? "no options" : string.Join(' ', args)));
AppDomain.CurrentDomain.UnhandledException += (_, crash) =>
{
    Log.Error($"The game has crashed: {crash.ExceptionObject}");
    Complaint.ShowBox($"The game has crashed. {advice}");
};

if (Installation.FindLack(online: options.Server != null) is { } lack)
{
    Complaint.Make(lack);
    return 1;
}

#if !COMPILED_AHEAD
// From the second start on, idle cores compile ahead what the last start needed.
ProfileOptimization.SetProfileRoot(userFolder);
ProfileOptimization.StartProfile("startup.profile");
#endif

try
{
    if (options.Server != null) ServerFile.Use(options.Server);
    TestBuild.Current = options.Test;
    Startup.ReadAhead();
    bool started = Play();
    Log.Info("The game has ended");
    return started ? 0 : 1;
}
catch (Exception fault) when (fault is PlatformException or StartupException)
{
    Complaint.Make(fault.Message);
    return 1;
}

string BuildInfo() => typeof(WindowOptions).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion;

bool Play()
{
    using var host = new WindowHost(options, userFolder);
    bool started = TryStart(host);
    host.Run(shown: Startup.PrepareAhead);
    return started;
}

bool TryStart(WindowHost host)
{
    try
    {
        Startup.Run();
        Startup.ShowFirstScreen();
        return true;
    }
    catch (StartupException fault)
    {
        Log.Error(fault.Message, fault.InnerException!);
        host.Restart();
        RefusalScreen.Show(fault.Message, advice);
        return false;
    }
}
