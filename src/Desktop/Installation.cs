using System.Runtime.InteropServices;

namespace Lampshore.Desktop;

/// <summary>The files without which the game cannot even say in its own window what is wrong.</summary>
static partial class Installation
{
    const string Advice = "Unpack or copy the game's whole folder, and start the game in there.";

    static readonly string[] libraries = ["SDL3", "libSkiaSharp", "e_sqlite3"], resources = ["fonts", "tessarconfig.json"];

    /// <summary>
    /// Windows also looks for libraries in the folder in which the program was started. That may be one for downloads, where anybody's
    /// file would run as the player.
    /// </summary>
    public static void DistrustWorkingFolder()
    {
        if (OperatingSystem.IsWindows()) SetDllDirectoryW(AppContext.BaseDirectory);
    }

    /// <summary>A sentence for the player; none when all is there.</summary>
    /// <param name="online">What is said to the servers is signed with OpenSSL, and without it .NET would end the game.</param>
    public static string? FindLack(bool online)
    {
        if (Array.Find(libraries, library => !CanLoad(library)) is { } missing)
            return $"The library {missing} is missing from {AppContext.BaseDirectory}, or this system is too old for it.\n{Advice}";
        if (!Array.TrueForAll(resources, name => Path.Exists(Path.Join(Resources.Folder.Root, name))))
            return $"The folder {Resources.Folder.Root} is missing or incomplete.\n{Advice}";
        if (online && OperatingSystem.IsLinux() && !CanLoad("libssl.so.3") && !CanLoad("libssl.so.1.1"))
            return "Playing online takes OpenSSL (libssl 3 or 1.1), which this system lacks.";
        return null;
    }

    /// <summary>SDL says the same when there is no display and when it lacks a library of the system.</summary>
    public static string WhyNoDisplay()
    {
        (string Variable, string Library)[] needs =
        [
            ("WAYLAND_DISPLAY", "libwayland-client.so.0"), ("WAYLAND_DISPLAY", "libwayland-egl.so.1"),
            ("WAYLAND_DISPLAY", "libwayland-cursor.so.0"), ("WAYLAND_DISPLAY", "libxkbcommon.so.0"),
            ("DISPLAY", "libX11.so.6"), ("DISPLAY", "libXext.so.6"),
        ];
        var (_, missing) = Array.Find(needs,
            need => Environment.GetEnvironmentVariable(need.Variable) is { Length: > 0 } && !CanLoad(need.Library));
        return missing == null
            ? "There is no display to open the window on"
            : $"The window cannot be opened, because this system lacks {missing}";
    }

    /// <summary>Without that library of the system, SDL's box crashes.</summary>
    public static bool HasBoxes => CanLoad("SDL3") && (!OperatingSystem.IsLinux() || CanLoad("libXrandr.so.2"));

    static bool CanLoad(string library) => NativeLibrary.TryLoad(library, typeof(Installation).Assembly, searchPath: null, out _);

    [LibraryImport("kernel32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int SetDllDirectoryW(string searchedInstead);
}
