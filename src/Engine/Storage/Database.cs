using System.Runtime.InteropServices;
using SQLitePCL;

namespace Lampshore.Engine;

/// <summary>One SQLite connection. Every failure is a <see cref="DatabaseException"/>.</summary>
public sealed class Database : IDisposable
{
    readonly sqlite3 handle;
    readonly Dictionary<string, sqlite3_stmt> prepared = [];

    static Database() => Batteries_V2.Init();

    Database(string name, int flags)
    {
        int result = raw.sqlite3_open_v2(name, out handle, flags, null);
        if (result == raw.SQLITE_OK) return;
        var fault = Fault(result, name);
        handle.Dispose();
        throw fault;
    }

    /// <summary>Told before each <see cref="Execute"/> of any connection: for the tools that kill the game in a commit.</summary>
    public static event Action<string>? Executing;

    /// <summary>Opens a file for reading and writing.</summary>
    public static Database Open(string path, bool create = false) =>
        new(path, raw.SQLITE_OPEN_READWRITE | (create ? raw.SQLITE_OPEN_CREATE : 0));

    /// <summary>Opens a copy of a database file's bytes, in memory.</summary>
    public static Database FromBytes(byte[] image)
    {
        var database = new Database(":memory:", raw.SQLITE_OPEN_READWRITE);
        nint copy = raw.sqlite3_malloc64(Math.Max(image.Length, 1));
        Marshal.Copy(image, 0, copy, image.Length);
        const int Owned = raw.SQLITE_DESERIALIZE_FREEONCLOSE | raw.SQLITE_DESERIALIZE_RESIZEABLE;
        database.Check(raw.sqlite3_deserialize(database.handle, "main", copy, image.Length, image.Length, Owned), "opening from memory");
        return database;
    }

    /// <summary>The bytes of a file that holds the database as it is now.</summary>
    public byte[] ToBytes()
    {
        nint image = raw.sqlite3_serialize(handle, "main", out long length, 0);
        if (image == 0) throw new DatabaseException("the database cannot be copied");
        byte[] bytes = new byte[length];
        Marshal.Copy(image, bytes, 0, bytes.Length);
        raw.sqlite3_free(image);
        return bytes;
    }

    public long LastInsertedId => raw.sqlite3_last_insert_rowid(handle);

    public bool InTransaction => raw.sqlite3_get_autocommit(handle) == 0;

    /// <summary>Runs one statement with its "?" filled in, and answers how many rows it changed. The statement stays prepared.</summary>
    public int Execute(string sql, params ReadOnlySpan<object?> values)
    {
        Executing?.Invoke(sql);
        if (!prepared.TryGetValue(sql, out var statement)) prepared[sql] = statement = Prepare(sql);
        try
        {
            Bind(statement, sql, values);
            while (Step(statement, sql)) { }
            return raw.sqlite3_changes(handle);
        }
        finally
        {
            raw.sqlite3_reset(statement);
        }
    }

    /// <summary>Runs several statements separated by ";".</summary>
    public void ExecuteScript(string sql) => Check(raw.sqlite3_exec(handle, sql), "script");

    /// <summary>The rows of a query. The one <see cref="Row"/> moves on with the loop: read it there.</summary>
    public IEnumerable<Row> Query(string sql, params object?[] values)
    {
        using var statement = Prepare(sql);
        Bind(statement, sql, values);
        var row = new Row(statement);
        while (Step(statement, sql))
        {
            row.Number++;
            yield return row;
        }
    }

    /// <summary>Closes it and leaves the files as they are. Otherwise the last connection folds the log into the file.</summary>
    public void Abandon()
    {
        Check(raw.sqlite3_db_config(handle, raw.SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, out _), "closing");
        Dispose();
    }

    public void Dispose()
    {
        foreach (var statement in prepared.Values) statement.Dispose();
        prepared.Clear();
        handle.Dispose();
    }

    sqlite3_stmt Prepare(string sql)
    {
        Check(raw.sqlite3_prepare_v2(handle, sql, out var statement), sql);
        return statement;
    }

    void Bind(sqlite3_stmt statement, string sql, ReadOnlySpan<object?> values)
    {
        int places = raw.sqlite3_bind_parameter_count(statement);
        if (places != values.Length) throw new DatabaseException($"{values.Length} values for {places} places ({sql})");
        for (int place = 1; place <= places; place++)
        {
            Check(values[place - 1] switch
            {
                null => raw.sqlite3_bind_null(statement, place),
                string text => raw.sqlite3_bind_text(statement, place, text),
                float number => raw.sqlite3_bind_double(statement, place, number),
                double number => raw.sqlite3_bind_double(statement, place, number),
                (int or long or bool or Enum) and var whole => raw.sqlite3_bind_int64(statement, place, Convert.ToInt64(whole)),
                var other => throw new DatabaseException($"a {other.GetType().Name} cannot be stored ({sql})"),
            }, sql);
        }
    }

    bool Step(sqlite3_stmt statement, string sql) => raw.sqlite3_step(statement) switch
    {
        raw.SQLITE_ROW => true,
        raw.SQLITE_DONE => false,
        var result => throw Fault(result, sql),
    };

    void Check(int result, string doing)
    {
        if (result != raw.SQLITE_OK) throw Fault(result, doing);
    }

    DatabaseException Fault(int result, string doing) => new($"{raw.sqlite3_errmsg(handle).utf8_to_string()} ({doing})", result & 0xFF);
}
