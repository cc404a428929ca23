namespace Lampshore.Engine;

/// <summary>The compiled content, and the loading of it in the background.</summary>
public static class Resources
{
    /// <summary>Starts as the folder "resources" beside the program, or the nearest one above it (where a build puts it).</summary>
    public static ContentFolder Folder { get; set; } = new(FindFolder());

    /// <summary>Caches listen to this and let go of what no living object uses.</summary>
    public static event Action? Releasing;

    /// <summary>For a moment in which a halt does not show, such as a loading screen.</summary>
    public static void ReleaseUnused()
    {
        Guard.Run(Releasing);
        if (Runtime.IsHeadless) GC.Collect();
        else Upkeep.NoteRelease();
    }

    /// <summary>
    /// Runs <paramref name="work"/> on a worker thread, then <paramref name="done"/> at the start of a later frame, also when the
    /// work failed. Without a window that is always the very next frame, so that a run can be repeated.
    /// </summary>
    public static void InBackground(Action work, Action? done = null) => Runtime.Await(Task.Run(() => Guard.Run(work)), done);

    static string FindFolder()
    {
        const string Name = "resources";
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            if (Directory.Exists(Path.Join(folder.FullName, Name))) return Path.Join(folder.FullName, Name);
        }
        return Path.Join(AppContext.BaseDirectory, Name);
    }
}
