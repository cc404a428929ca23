using System.Runtime.InteropServices;

namespace Lampshore.Desktop;

/// <summary>The files without which the game cannot even say in its own window what is wrong.</summary>
static class Installation
{
    const string Advice = "Unpack or copy the game's whole folder, and start the game in there.";

    static readonly string[] libraries = ["SDL3", "libSkiaSharp", "e_sqlite3"];

    /// <summary>A sentence for the player; none when all is there.</summary>
    public static string? FindLack()
    {
        if (Array.Find(libraries, library => !CanLoad(library)) is { } missing)
            return $"The library {missing} is missing from {AppContext.BaseDirectory}, or this system is too old for it.\n{Advice}";
        if (!Directory.Exists(Path.Join(Resources.Folder.Root, "fonts")))
            return $"The folder {Resources.Folder.Root} is missing or incomplete.\n{Advice}";
        return null;
    }

    public static bool CanLoad(string library) => NativeLibrary.TryLoad(library, typeof(Installation).Assembly, searchPath: null, out _);
}
