namespace Lampshore.Game;

/// <summary>A save file and the files beside it. Every step leaves a usable save behind, wherever the program dies.</summary>
sealed class SaveFolder(string live)
{
    const string LogSuffix = "-wal", LogIndexSuffix = "-shm";

    public string Live { get; } = live;

    /// <summary>The save as it was at the last good start or end.</summary>
    public string Backup => Beside("backup.db");

    public string Reserve => Beside("reserve");

    /// <summary>Keeps other instances of the game out until it is disposed, or this one dies.</summary>
    public FileStream Claim()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Live)!);
        return new(Beside("lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
    }

    /// <summary>Begins a new game. The old game's backup would soon be overwritten, so it gets a name of its own.</summary>
    public void StartFrom(byte[] template)
    {
        if (File.Exists(Backup)) File.Move(Backup, Beside("previous.db"), overwrite: true);
        Replace(template);
    }

    public void Replace(byte[] content)
    {
        // The old file's log would otherwise be played into the new one.
        File.Delete(Live + LogSuffix);
        File.Delete(Live + LogIndexSuffix);
        Files.WriteWhole(Live, content);
    }

    /// <summary>Returns when the disk holds all of the log. SQLite keeps no lock on that file which a second handle could undo.</summary>
    public void SyncLog()
    {
        using var log = File.OpenHandle(Live + LogSuffix, FileMode.Open, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete);
        RandomAccess.FlushToDisk(log);
    }

    /// <summary>Keeps a damaged save under a name that is not taken yet, and answers that name.</summary>
    public string KeepDamaged(byte[] content, bool withLog)
    {
        string copy = Enumerable.Range(1, int.MaxValue).Select(number => Beside($"damaged-{number}.db")).First(name => !File.Exists(name));
        if (withLog && File.Exists(Live + LogSuffix)) Files.WriteWhole(copy + LogSuffix, File.ReadAllBytes(Live + LogSuffix));
        Files.WriteWhole(copy, content);
        return Path.GetFileName(copy);
    }

    string Beside(string extension) => Path.ChangeExtension(Live, extension);
}
