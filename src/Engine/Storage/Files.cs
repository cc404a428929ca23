namespace Lampshore.Engine;

public static class Files
{
    /// <summary>Replaces a file so that it is whole, old or new, whenever the process or the machine dies.</summary>
    public static void WriteWhole(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string draft = path + ".new";
        try
        {
            using (var stream = new FileStream(draft, FileMode.Create))
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            File.Move(draft, path, overwrite: true);
        }
        catch
        {
            Remove(draft); // on a full disk it would hold the last space
            throw;
        }
    }

    static void Remove(string draft)
    {
        try
        {
            File.Delete(draft);
        }
        catch (Exception fault) when (IsFault(fault))
        {
            // Why the writing failed is what counts.
        }
    }

    /// <summary>Is this what a missing, locked or full disk throws?</summary>
    public static bool IsFault(Exception fault) => fault is IOException or UnauthorizedAccessException;
}
