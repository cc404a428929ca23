using System.Diagnostics.CodeAnalysis;

namespace Lampshore.Game;

/// <summary>
/// The open save file. It is written through a write-ahead log: a commit has reached the operating system when it returns, so it
/// survives the death of the program, and it is on the disk as soon as <see cref="LogSync"/> has got it there.
/// </summary>
sealed class SaveFile : IDisposable
{
    /// <summary>
    /// Folding the log into the file makes the caller wait for the disk. So it is left to the end of the run, unless the log reaches
    /// so many pages (64 MB, or thousands of changes) before.
    /// </summary>
    const int LongestLog = 16_000;

    /// <summary>What the log keeps when it begins anew: enough for most changes.</summary>
    const int LogRoom = 32 * 1024;

    readonly SaveFolder folder;
    readonly DiskReserve reserve;
    readonly FileStream claim;
    readonly LogSync logSync;
    Database database;
    Dictionary<SaveTable, StoredTable> tables;
    bool holdsDamage;

    /// <summary>Opens the file, or whatever is the best that is left of it.</summary>
    /// <exception cref="SaveUnavailableException">Nothing is known to be wrong with the save, but it cannot be used now.</exception>
    public SaveFile(string path, byte[] template, bool startOver)
    {
        folder = new(path);
        try
        {
            claim = folder.Claim();
            reserve = new(folder.Reserve);
            reserve.ReleaseIfScarce();
            if (startOver) folder.StartFrom(template);
            else if (!File.Exists(path)) Begin(template);
            if (!TryOpen()) Recover(template);
        }
        catch (Exception fault) when (IsFault(fault))
        {
            throw GiveUp(fault);
        }
        reserve.Renew();
        logSync = new(folder.SyncLog);
    }

    /// <summary>What the player has to be told about damage; none when there was none.</summary>
    public string? DamageNotice { get; private set; }

    /// <summary>New records for the table's rows. An unreadable cell costs that one value, and a copy of the file is kept.</summary>
    public List<object> Read(SaveTable table)
    {
        var records = new List<object>();
        foreach (var row in tables[table].Rows)
        {
            object record = table.NewRecord();
            foreach (var (column, cell) in table.Columns.Zip(row.Cells))
            {
                if (!column.TryApply(record, cell)) NoteBadCell($"{table.Name}.{column.Name} of row {row.Id} holds \"{cell}\"");
            }
            records.Add(record);
        }
        return records;
    }

    /// <summary>Makes the tables equal to their images: all of them or none.</summary>
    /// <exception cref="DatabaseException">They are not written, or the disk does not take what is written.</exception>
    public void Write(IReadOnlyList<(SaveTable Table, RowImage[] Image)> images)
    {
        try
        {
            Commit(images);
        }
        catch (DatabaseException)
        {
            CommitOnFullDisk(images);
        }
        reserve.Renew();
        var refusal = logSync.Fault;
        logSync.Request();
        if (refusal != null) throw new DatabaseException(refusal.Message);
    }

    /// <summary>Renews the copy to fall back on, unless that would put a damaged one in its place.</summary>
    public void KeepBackup()
    {
        try
        {
            if (holdsDamage || !IsSound()) return;
            if (File.Exists(folder.Backup)) reserve.ReleaseIfScarce(); // the old copy's room comes back
            Files.WriteWhole(folder.Backup, database.ToBytes());
        }
        catch (Exception fault) when (IsFault(fault))
        {
            Log.Warning($"{folder.Backup}: the backup could not be renewed ({fault.Message})");
        }
        finally
        {
            reserve.Renew();
        }
    }

    public void Dispose()
    {
        logSync?.Dispose();
        database?.Dispose();
        reserve?.Renew(all: true); // from the room that the log had
        claim?.Dispose();
    }

    void Commit(IReadOnlyList<(SaveTable Table, RowImage[] Image)> images)
    {
        try
        {
            database.Execute("BEGIN IMMEDIATE");
            var written = images.Select(one => (Table: tables[one.Table], Rows: tables[one.Table].Write(one.Image))).ToList();
            database.Execute("COMMIT");
            foreach (var (table, rows) in written) table.Rows = rows;
        }
        finally
        {
            if (database.InTransaction) database.Execute("ROLLBACK");
        }
    }

    /// <summary>
    /// The log repeats a row with each of its changes. Once it is folded it begins anew, in the room that it holds: whatever else fills
    /// the disk cannot take that. Only when the file or the log has to grow does the reserve give way.
    /// </summary>
    void CommitOnFullDisk(IReadOnlyList<(SaveTable Table, RowImage[] Image)> images)
    {
        const string Fold = "PRAGMA wal_checkpoint(RESTART)";
        try
        {
            database.Execute(Fold);
            Commit(images);
        }
        catch (DatabaseException)
        {
            reserve.Release();
            database.Execute(Fold);
            Commit(images);
        }
    }

    static bool IsFault(Exception fault) => fault is DatabaseException || Files.IsFault(fault);

    /// <summary>False only for a file that is certainly broken; one that is busy or cannot be read raises.</summary>
    [MemberNotNull(nameof(database))]
    [MemberNotNullWhen(true, nameof(tables))]
    bool TryOpen()
    {
        database = Database.Open(folder.Live);
        try
        {
            if (IsSound() && !HasLostTable())
            {
                database.ExecuteScript($"PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = {LongestLog}; "
                    + $"PRAGMA journal_size_limit = {LogRoom}");
                SaveSchema.CheckColumnContain(database);
                tables = SaveTables.InFile.ToDictionary(table => table, table => new StoredTable(database, table));
                return true;
            }
        }
        catch (DatabaseException fault) when (fault.IsDamage)
        {
            Log.Warning($"{folder.Live}: {fault.Message}");
        }
        database.Abandon(); // what is damaged is kept as it was found
        return false;
    }

    bool IsSound() =>
        database.Query("PRAGMA quick_check(1)").All(row => row.Text("quick_check") == "ok")
        && SaveSchema.HasContainsColumn(database, SaveTables.Account.Name, "UID");

    /// <summary>A save may lack what a later release has added, but no table that its backup has from the same or an earlier one.</summary>
    bool HasLostTable()
    {
        var missing = SaveTables.InFile.Where(table => !SaveSchema.HasTable(database, table)).ToList();
        if (missing.Count == 0 || !File.Exists(folder.Backup)) return false;
        try
        {
            using var backup = Database.Open(folder.Backup);
            return SaveSchema.TableCount(backup) <= SaveSchema.TableCount(database)
                && missing.Exists(table => SaveSchema.HasTable(backup, table));
        }
        catch (DatabaseException fault) when (fault.IsDamage)
        {
            return false;
        }
    }

    /// <summary>A file that is missing beside its own backup has been lost, and is no first start.</summary>
    void Begin(byte[] template)
    {
        if (!File.Exists(folder.Backup))
        {
            folder.StartFrom(template);
            return;
        }
        Log.Warning($"{folder.Live}: the save is missing, and its backup takes its place");
        folder.Replace(File.ReadAllBytes(folder.Backup));
        DamageNotice = SaveTexts.RestoredMissing;
    }

    [MemberNotNull(nameof(database), nameof(tables))]
    void Recover(byte[] template)
    {
        string keptAs = folder.KeepDamaged(File.ReadAllBytes(folder.Live), withLog: true);
        Log.Error($"{folder.Live}: the save is damaged and has been kept as {keptAs}");
        if (File.Exists(folder.Backup))
        {
            folder.Replace(File.ReadAllBytes(folder.Backup));
            DamageNotice = SaveTexts.RestoredFromBackup(keptAs);
            if (TryOpen()) return;
        }
        folder.StartFrom(template);
        DamageNotice = SaveTexts.StartedAnew(keptAs);
        if (!TryOpen()) throw new DatabaseException("the save template is damaged");
    }

    void NoteBadCell(string where)
    {
        Log.Error($"{folder.Live}: {where}, which cannot be read");
        if (holdsDamage) return;
        holdsDamage = true;
        try
        {
            string keptAs = folder.KeepDamaged(database.ToBytes(), withLog: false);
            DamageNotice ??= SaveTexts.PartlyDamaged(keptAs);
        }
        catch (Exception fault) when (IsFault(fault))
        {
            throw GiveUp(fault);
        }
    }

    SaveUnavailableException GiveUp(Exception fault)
    {
        Dispose();
        Log.Error($"{folder.Live}: the save cannot be opened ({fault.Message})");
        bool isDenied = fault is UnauthorizedAccessException or DatabaseException { IsDenial: true };
        return new(isDenied ? SaveTexts.Denied : SaveTexts.Unavailable, fault);
    }
}
