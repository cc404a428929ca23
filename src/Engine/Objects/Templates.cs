namespace Lampshore.Engine;

/// <summary>Makes scene objects by resource path. Who knows a folder of paths (effects, scene parts) registers a maker for it.</summary>
public static class Templates
{
    static readonly List<(string Folder, Func<string, SceneObject?> Make)> makers = [];

    /// <param name="make">Gets the path without the folder; answers none for a name it doesn't know.</param>
    public static void Register(string folder, Func<string, SceneObject?> make) => makers.Add((folder, make));

    /// <summary>A new object, turned as its template is; none when no maker knows the path.</summary>
    public static SceneObject? Create(string path, SceneObject? parent = null)
    {
        foreach (var (folder, make) in makers)
        {
            if (!path.StartsWith(folder, StringComparison.Ordinal) || make(path[folder.Length..]) is not { } made) continue;
            made.SetParent(parent);
            return made;
        }
        return null;
    }

    internal static void Reset() => makers.Clear();
}
