namespace Lampshore.Engine;

public static class Files
{
    /// <summary>Replaces a file so that it is whole, old or new, whenever the process or the machine dies.</summary>
    public static void WriteWhole(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string draft = path + ".new";
        using (var stream = new FileStream(draft, FileMode.Create))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        File.Move(draft, path, overwrite: true);
    }

    /// <summary>Is this what a missing, locked or full disk throws?</summary>
    public static bool IsFault(Exception fault) => fault is IOException or UnauthorizedAccessException;
}
