using System.Diagnostics;

namespace Lampshore.Tests;

/// <summary>Only there is a virtual screen to be had.</summary>
sealed class OnLinuxAttribute : FactAttribute
{
    public OnLinuxAttribute() => Skip = OperatingSystem.IsLinux() ? null : "needs a virtual X screen";
}

static class Linux
{
    /// <summary>Sends SIGTERM.</summary>
    public static void Terminate(this Process process) => Run("sh", "-c", $"kill {process.Id}");

    /// <summary>Fails with what the program printed.</summary>
    public static void Run(string program, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true })!;
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        Assert.True(process.ExitCode == 0, $"{program} {string.Join(' ', arguments)} failed:\n{output}");
    }
}
