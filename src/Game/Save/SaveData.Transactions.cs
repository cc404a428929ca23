namespace Lampshore.Game;

// How changes reach the file or the server. An operation changes records and names their tables; when the outermost transaction
// ends, the named tables are due. Before the frame is drawn they are compared with what the file holds, and the rows that differ are
// written in one commit: so a press stays whole even where it sets off several transactions.
public sealed partial class SaveData
{
    /// <summary>Every table as the last completed transaction left it.</summary>
    readonly Dictionary<SaveTable, RowImage[]> committed = [];

    /// <summary>The tables that the running transaction has named.</summary>
    readonly HashSet<SaveTable> changed = [];

    /// <summary>The tables in which the file is behind; only after a failed write do any stay here beyond the frame.</summary>
    readonly HashSet<SaveTable> unwritten = [];

    readonly List<Action> untold = [];
    int depth;
    bool spoiled, writesFail;

    /// <summary>
    /// Makes all changes of <paramref name="work"/> one: paying and receiving, settling and granting. Transactions nest, and only
    /// the outermost counts. When the work throws, nothing is written and every stored value goes back to what it was, in the same
    /// records. When the disk fails, memory keeps the change, the player is told, and it is written with the next one.
    /// </summary>
    public void Atomically(Action work)
    {
        depth++;
        try
        {
            work();
            if (spoiled) throw new InvalidOperationException("A part of this transaction has failed, so none of it counts.");
            if (depth == 1) Commit();
        }
        catch
        {
            spoiled = true;
            if (--depth == 0) Undo();
            throw;
        }
        if (--depth == 0) Publish();
    }

    /// <inheritdoc cref="Atomically(Action)"/>
    public T Atomically<T>(Func<T> work)
    {
        T result = default!;
        Atomically(() => { result = work(); });
        return result;
    }

    /// <summary>Does a change of this table go to the file? When it goes to the server instead, its upload is asked for.</summary>
    public bool NeedSaveLocal(string tableName)
    {
        if (!IsOnline || !Hooks.IsLoggedIn()) return true;
        if (CloudNames.Contains(tableName)) Tell(Hooks.UploadDue, tableName);
        return false;
    }

    /// <summary>Does the file hold all that earlier frames have changed? What the disk has refused is offered to it once more.</summary>
    public bool IsWritten()
    {
        if (writesFail) WriteOut();
        return !writesFail;
    }

    /// <summary>The table as the last completed transaction left it; the same array until one names the table again.</summary>
    internal RowImage[] Committed(SaveTable table) => committed.GetValueOrDefault(table, []);

    /// <summary>Runs listeners once the running transaction has been committed; at once outside of one.</summary>
    internal void Tell(Action? listeners)
    {
        if (depth == 0) Guard.Run(listeners);
        else if (listeners != null) untold.Add(listeners);
    }

    internal void Tell<T>(Action<T>? listeners, T news) => Tell(() => Guard.Run(listeners, news));

    void Change(SaveTable table, Action change) => Atomically(() =>
    {
        changed.Add(table);
        change();
    });

    /// <summary>Changes a record that a look-up has found; does nothing when it found none.</summary>
    void Change<T>(SaveTable table, T? record, Action<T> change) where T : class
    {
        if (record != null) Change(table, () => change(record));
    }

    void ChangeAccount(Action change) => Change(SaveTables.Account, change);

    /// <summary>Stores what has been changed in the table's records.</summary>
    void Store(SaveTable table) => Change(table, () => { });

    void StoreAccount() => Store(SaveTables.Account);

    void TakeAllAsCommitted()
    {
        foreach (var table in SaveTables.All) committed[table] = table.TakeImage(this);
    }

    /// <summary>The last step inside the outermost transaction: a record that cannot be encoded still undoes it.</summary>
    void Commit()
    {
        if (IsOnline && changed.Contains(SaveTables.Train)) changed.Add(SaveTables.Account); // which takes the slots to the server
        foreach (var (table, image) in changed.Select(table => (table, table.TakeImage(this))).ToList())
        {
            committed[table] = image;
            bool local = table.Kept == Kept.OnDevice || NeedSaveLocal(table.Name);
            if (local && table.Kept.HasFlag(Kept.InFile)) unwritten.Add(table);
        }
        changed.Clear();
    }

    /// <summary>Listeners may start transactions of their own.</summary>
    void Publish()
    {
        Action[] news = [.. untold];
        untold.Clear();
        Hooks.Committed?.Invoke();
        Runtime.BeforeShown(WriteOut);
        foreach (var listeners in news) Guard.Run(listeners);
    }

    void Undo()
    {
        foreach (var (table, image) in committed) table.Return(this, image);
        account.ForgetPreviousValues();
        changed.Clear();
        untold.Clear();
        spoiled = false;
    }

    void WriteOut()
    {
        if (file == null || unwritten.Count == 0) return;
        try
        {
            file.Write([.. unwritten.Select(table => (table, committed[table]))]);
            unwritten.Clear();
            if (writesFail) Log.Info($"{saveData}: the save is written again");
            writesFail = false;
        }
        catch (DatabaseException fault)
        {
            if (writesFail) return;
            writesFail = true;
            Log.Error($"{saveData}: the save could not be written ({fault.Message})");
            Hooks.Notify(SaveTexts.WriteFailed);
        }
    }
}
