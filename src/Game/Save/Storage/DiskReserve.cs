namespace Lampshore.Game;

/// <summary>
/// Room on the disk that is set aside for the save, as a file. The log can take the last room there is, and to fold it the save's own
/// file first has to grow. A disk that others have filled has no room to open the save either.
/// </summary>
sealed class DiskReserve(string path)
{
    /// <summary>More than a whole save takes.</summary>
    const int Most = 512 * 1024;

    long held = File.Exists(path) ? new FileInfo(path).Length : 0;

    long Free => new DriveInfo(Path.GetDirectoryName(path)!).AvailableFreeSpace;

    /// <summary>Leaves the room to what is written next, if there is little else.</summary>
    public void ReleaseIfScarce() => Try(() =>
    {
        if (Free < Most) Release();
    });

    public void Release() => Try(() =>
    {
        File.Delete(path);
        held = 0;
    });

    /// <summary>
    /// Sets aside what is missing, as far as there is room. Of little it takes half: the log gets the other, and the file never grows by
    /// more than the log holds.
    /// </summary>
    /// <param name="all">The log is gone. With half the room, each start on a full disk would leave less.</param>
    public void Renew(bool all = false) => Try(() =>
    {
        if (held >= Most) return;
        long room = Math.Min(Most, all ? held + Free : Free / 2);
        if (room <= held) return;
        byte[] filling = new byte[room];
        Random.Shared.NextBytes(filling); // zeros take no room on a disk that compresses
        File.WriteAllBytes(path, filling);
        held = room;
    });

    /// <summary>The save does without a reserve that cannot be had, and does not ask for it with each of its changes.</summary>
    void Try(Action work)
    {
        try
        {
            work();
        }
        catch (Exception fault) when (Files.IsFault(fault) || fault is ArgumentException) // a folder in a network has no drive
        {
            held = Most;
            Log.Info($"{path}: {fault.Message}");
        }
    }
}
