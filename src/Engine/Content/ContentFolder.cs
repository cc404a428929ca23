namespace Lampshore.Engine;

/// <summary>Read-only files by path below one folder, with "/" on every system. What is missing gives none. Safe on any thread.</summary>
public sealed class ContentFolder(string root)
{
    public string Root { get; } = Path.TrimEndingDirectorySeparator(Path.GetFullPath(root));

    /// <summary>Where the file lies on disk; none when it is missing or the path leads out of the folder.</summary>
    public string? Locate(string path)
    {
        if (path.Contains('\0')) return null;
        string full = Path.GetFullPath(Path.Join(Root, path));
        return full.StartsWith(Root + Path.DirectorySeparatorChar, StringComparison.Ordinal) && File.Exists(full) ? full : null;
    }

    public bool Exists(string path) => Locate(path) != null;

    public byte[]? ReadBytes(string path) => Read(path, File.ReadAllBytes);

    public string? ReadText(string path) => Read(path, File.ReadAllText);

    /// <summary>The outermost lines of a file of indented lines; no lines when it is missing.</summary>
    public List<DataLine> ReadLines(string path) => DataLine.Parse(ReadText(path) ?? "", path);

    /// <summary>The paths of all matching files in and below a folder, in a fixed order.</summary>
    public IEnumerable<string> List(string folder, string pattern = "*")
    {
        string full = Path.Join(Root, folder);
        return Directory.Exists(full)
            ? Directory.EnumerateFiles(full, pattern, SearchOption.AllDirectories)
                .Select(file => Path.GetRelativePath(Root, file).Replace('\\', '/')).Order(StringComparer.Ordinal)
            : [];
    }

    T? Read<T>(string path, Func<string, T> read) where T : class
    {
        try
        {
            return Locate(path) is { } file ? read(file) : null;
        }
        catch (Exception fault) when (Files.IsFault(fault))
        {
            Log.Once(LogLevel.Error, $"{path}: cannot be read ({fault.Message})");
            return null;
        }
    }
}
