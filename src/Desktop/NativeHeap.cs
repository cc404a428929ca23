using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Lampshore.Desktop;

/// <summary>
/// Left to itself, Linux's allocator keeps the memory of large images that worker threads painted and dropped, in a heap for each
/// thread: a gigabyte after an evening's screens.
/// </summary>
public static partial class NativeHeap
{
    const string Variable = "GLIBC_TUNABLES";

    /// <summary>
    /// Few heaps; large images go back to the system as soon as they are freed; and memory comes in huge pages, because in a virtual
    /// machine getting a backdrop page by page halts a picture for 20 ms. Images below the threshold stay in the heaps for the same
    /// reason: what is used again costs nothing. ./play has the same words.
    /// </summary>
    const string Tunables = "glibc.malloc.arena_max=3:glibc.malloc.mmap_threshold=2097152:glibc.malloc.hugetlb=1";

    /// <summary>
    /// Huge pages can only be asked for when a program starts, so this starts it anew in the same process: call it before anything else.
    /// It returns when that has been done, or is not possible. The user's own settings come last, and so hold.
    /// </summary>
    public static void RestartTuned()
    {
        string given = Environment.GetEnvironmentVariable(Variable) ?? "";
        if (given.Contains(Tunables) || !IsGlibc || Debugger.IsAttached) return;
        if (Environment.ProcessPath is not { } program || !File.Exists(program)) return;

        try
        {
            string[] arguments = File.ReadAllText("/proc/self/cmdline").Split('\0')[..^1];
            RemoveDiagnosticSocket();
            FillStandardStreams();
            if (setenv(Variable, $"{Tunables}:{given}".TrimEnd(':'), overwrite: 1) == 0) _ = execv(program, [.. arguments, null]);
        }
        catch (Exception fault) when (Files.IsFault(fault))
        {
            // The game runs without, only with more memory.
        }
    }

    /// <summary>.NET would find its own name taken, and leave the file behind for ever.</summary>
    static void RemoveDiagnosticSocket()
    {
        foreach (string socket in Directory.GetFiles(Path.GetTempPath(), $"dotnet-diagnostic-{Environment.ProcessId}-*-socket"))
            File.Delete(socket);
    }

    /// <summary>
    /// Whoever starts the game may have closed them. .NET then gets their numbers for files and pipes of its own, and what the game
    /// writes to the console would end up in those. It closes its own at the restart, so whatever is marked for that is no stream.
    /// </summary>
    static void FillStandardStreams()
    {
        const int GetFlags = 1, ClosedByRestart = 1;
        using var nothing = File.OpenHandle("/dev/null", FileMode.Open, FileAccess.ReadWrite);
        for (int stream = 0; stream <= 2; stream++)
        {
            if ((fcntl(stream, GetFlags) & ClosedByRestart) != 0) _ = dup2((int)nothing.DangerousGetHandle(), stream);
        }
    }

    /// <summary>Gives back the gaps that small images have left between those that stay.</summary>
    internal static void ReturnGaps()
    {
        if (IsGlibc) _ = malloc_trim(0);
    }

    /// <summary>Only that allocator has this function.</summary>
    static bool IsGlibc =>
        OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), nameof(malloc_trim), out _);

    [LibraryImport("libc")]
    private static partial int malloc_trim(nuint spared);

    [LibraryImport("libc")]
    private static partial int fcntl(int file, int command);

    [LibraryImport("libc")]
    private static partial int dup2(int file, int number);

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int setenv(string name, string value, int overwrite);

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int execv(string program, string?[] arguments);
}
