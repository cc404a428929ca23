namespace Lampshore.Engine.Audio;

/// <summary>The sound files of one folder of the resources by name, listed once so that playing never asks the disk.</summary>
sealed class SoundShelf(string folder)
{
    Dictionary<string, string>? paths;

    Dictionary<string, string> Paths => paths ??= Resources.Folder.List(folder, "*" + SoundFile.Extension)
        .DistinctBy(NameOf, StringComparer.OrdinalIgnoreCase).ToDictionary(NameOf, StringComparer.OrdinalIgnoreCase);

    public bool Contains(string name) => Paths.ContainsKey(name);

    /// <summary>The file's path below the resources; none, and a warning, when it is missing.</summary>
    public string? Find(string name)
    {
        if (Paths.TryGetValue(name, out string? path)) return path;
        Log.Once(LogLevel.Warning, $"{folder}/{name}{SoundFile.Extension}: there is no such sound");
        return null;
    }

    public void Forget() => paths = null;

    string NameOf(string path) => path[(folder.Length + 1)..^SoundFile.Extension.Length];
}
