/*
 * Publishes the game once, then gives each test its own copy to lock, damage or rewrite. The copy
 * runs through RunningGame on a virtual screen and is judged by its log, exit code, pixels and
 * files. Dispose removes the copy, while the published folder itself stays unchanged for the next
 * test.
 */
using System.Runtime.InteropServices;
using Lampshore.ContentCompiler;

namespace Lampshore.Tests;

/// <summary>The folder that `dotnet publish` makes, copied to where a player might put it.</summary>
public sealed class PublishedTests : IDisposable
{
    /// <summary>
    /// Static, because xUnit makes a new instance for each test: the first constructor publishes,
    /// later ones reuse the path.
    /// </summary>
    static readonly Lazy<string> published = new(Publish);

    readonly DirectoryInfo place = Directory.CreateTempSubdirectory("lampshore-published-");
    readonly string folder;

    public PublishedTests()
    {
        // The space and the Chinese characters make a path that is split or wrongly encoded fail.
        folder = Path.Join(place.FullName, "我的 游戏");
        Linux.Run("cp", "-r", published.Value, folder);
    }

    public void Dispose()
    {
        // A test may have taken the write permission away, without which an ordinary user could
        // not delete what the folders hold.
        Linux.Run("chmod", "-R", "u+w", folder);
        place.Delete(recursive: true);
    }

    [OnLinux]
    public void It_plays_by_itself_without_writing_to_its_folder_and_ends_in_order_when_the_system_asks()
    {
        Linux.Run("chmod", "-R", "a-w", folder);
        string[] before = Contents(); // for an administrator nothing is read-only
        using var screen = new VirtualScreen(800, 450);
        using var game = Start(screen);
        game.Await("the title", () => game.ShowsTitle);
        game.Await("the story", () => game.Log.Contains("Screen: Guide00"), meanwhile: "mousemove 5 5 key Return");
        // Must be read while the game runs, as the list goes with the process. It shows that
        // neither the tests' .NET runtime nor the repository is in use.
        Assert.DoesNotContain(RuntimeEnvironment.GetRuntimeDirectory(), game.LoadedFiles);
        Assert.DoesNotContain(Build.FindRepository(), game.LoadedFiles);
        string save = Path.Join(game.UserFolder, "kobr", "savedata.db");
        // SQLite keeps this write-ahead log beside an open database and removes it when the last
        // connection closes cleanly, so its absence later proves an orderly end.
        Assert.True(File.Exists(save + "-wal"));

        game.AskToEnd();
        game.Await("the end", () => game.ExitCode != null);
        Assert.Equal(0, game.ExitCode);
        Assert.DoesNotContain("[Error]", game.Log);
        Assert.DoesNotContain("[Warning]", game.Log);
        Assert.True(File.Exists(save));
        Assert.False(File.Exists(save + "-wal"), "The save was not closed");
        Assert.Equal(before, Contents());
    }

    [OnLinux]
    public void It_holds_the_game_and_the_licences_and_nothing_else()
    {
        // In ordinal order, where capitals come before small letters: "libSDL3.so",
        // "libSkiaSharp.so", "libe_sqlite3.so".
        string[] expected = ["lampshore", "libSDL3.so", "libSkiaSharp.so", "libe_sqlite3.so", "licenses", "resources"];
        Assert.Equal(expected, Directory.GetFileSystemEntries(folder).Select(Path.GetFileName).Order(StringComparer.Ordinal));
        Assert.Empty(Directory.GetFileSystemEntries(Path.Join(folder, "resources"), ".*"));
        string[] licenses = ["README", "Concentus/LICENSE", "SkiaSharp/LICENSE", "Microsoft.NETCore.App/THIRD-PARTY-NOTICES"];
        Assert.All(licenses, name => Assert.True(File.Exists(Path.Join(folder, "licenses", name + ".txt"))));
    }

    [OnLinux]
    public void It_names_what_is_missing_in_a_box_when_there_is_no_terminal()
    {
        using var screen = new VirtualScreen(800, 450);
        // The damage adds up: in the second run the resources are missing too, yet the log must
        // name libSkiaSharp.
        Directory.Delete(Path.Join(folder, "resources"), recursive: true);
        AssertComplains(screen, "resources is missing");
        File.Delete(Path.Join(folder, "libSkiaSharp.so"));
        AssertComplains(screen, "libSkiaSharp is missing");

        // No key is sent this time, so the game must end by itself with 1.
        using var game = Start(screen, Lacking("libXrandr.so.2")); // with which the box would draw
        game.Await("the end", () => game.ExitCode != null);
        Assert.Equal(1, game.ExitCode);
    }

    /// <summary>Not every Linux has OpenSSL, and not everyone who starts a game leaves its streams open.</summary>
    [OnLinux]
    public void It_plays_without_OpenSSL_and_with_closed_streams()
    {
        string start = Path.Join(folder, "lampshore"), program = start + "-itself";
        File.Move(start, program);
        // The script takes the program's name, since RunningGame starts that. It closes all three
        // standard streams, and exec keeps the process id, so that the signal and the exit code
        // are the game's own.
        File.WriteAllText(start, $"#!/bin/sh\nexec '{program}' \"$@\" <&- >&- 2>&-\n");
        Linux.Run("chmod", "+x", start);

        using var screen = new VirtualScreen(800, 450);
        using var game = Start(screen, Lacking("libssl.so.3", "libssl.so.1.1"));
        game.Await("the story", () => game.Log.Contains("Screen: Guide00"), meanwhile: "mousemove 5 5 key Return");
        game.AskToEnd();
        game.Await("the end", () => game.ExitCode != null);
        Assert.Equal(0, game.ExitCode);
    }

    static string Publish()
    {
        // On X64 this gives "linux-x64", which names both the runtime to publish for and the
        // folder that comes out.
        string repository = Build.FindRepository(), platform = $"linux-{RuntimeInformation.OSArchitecture}".ToLowerInvariant();

        // It takes the content as it was built: the other tests are reading that, and somebody may be editing the next.
        string[] command =
            ["publish", Path.Join(repository, "src/Desktop"), "-r", platform, "--disable-build-servers", "-p:ContentSteps=none"];
        Linux.Run("dotnet", command);
        Linux.Run("dotnet", command); // with nothing left to do, it must leave the folder whole
        return Path.Join(repository, "artifacts/publish", $"lampshore-{platform}");
    }

    /// <summary>Makes libraries of the system unusable.</summary>
    (string Name, string Value) Lacking(params string[] libraries)
    {
        // The loader searches LD_LIBRARY_PATH before the system's folders, so it meets these text
        // files first.
        string broken = Directory.CreateDirectory(Path.Join(place.FullName, "libraries")).FullName;
        foreach (string library in libraries) File.WriteAllText(Path.Join(broken, library), "no library");
        return ("LD_LIBRARY_PATH", broken);
    }

    /// <summary>
    /// The box is seen when the point at .5 and .4 differs in colour from the corner. On 800 by 450
    /// that is 400, 180, where the pointer then goes before Return dismisses it.
    /// </summary>
    void AssertComplains(VirtualScreen screen, string words)
    {
        using var game = Start(screen);
        game.Await("the complaint", () => game.Log.Contains(words));
        game.Await("its box", () => game.ColorAt(.5f, .4f) != game.ColorAt(0, 0));
        game.Await("the end", () => game.ExitCode != null, meanwhile: "mousemove 400 180 key Return");
        Assert.Equal(1, game.ExitCode);
    }

    /// <summary>
    /// The window has the screen's size, as ShowsTitle needs. A caller that also passes
    /// SDL_AUDIO_DRIVER would make ToDictionary throw on the duplicate.
    /// </summary>
    RunningGame Start(VirtualScreen screen, params (string Name, string Value)[] environment) =>
        new(screen, ["--size", "800x450"], new(environment.Append(("SDL_AUDIO_DRIVER", "dummy")).ToDictionary()), published: folder);

    /// <summary>
    /// Paths with their times of writing, sorted for comparison: a file added, removed or rewritten
    /// changes the list, an empty folder does not.
    /// </summary>
    string[] Contents() =>
        [.. Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Order().Select(file => $"{file} {File.GetLastWriteTime(file):O}")];
}
