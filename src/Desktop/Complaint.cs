using System.Runtime.InteropServices;

namespace Lampshore.Desktop;

/// <summary>Tells the player why the game does not run, when it has no window to say so in.</summary>
static unsafe partial class Complaint
{
    const string Title = "Lampshore";
    const uint ErrorIcon = 0x10;

    public static void Make(string message)
    {
        Log.Error(message);
        ShowBox(message);
    }

    /// <summary>Waits until it is closed. Whoever started the game from a terminal reads the log there, and gets none.</summary>
    public static void ShowBox(string message)
    {
        if (!Console.IsErrorRedirected) return;
        if (OperatingSystem.IsWindows()) MessageBoxW(0, $"游戏无法运行。\n\n{message}", Title, ErrorIcon);
        else if (Installation.HasBoxes) SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, Title, message, null);
    }

    /// <summary>Needs none of the game's libraries, and unlike the box of a bare X server it can show Chinese.</summary>
    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, uint kind);
}
