namespace Lampshore.Engine;

/// <summary>SQLite refused something, or a cell does not hold what its reader asked for.</summary>
public sealed class DatabaseException(string message, int code = 0) : Exception(message)
{
    /// <summary>SQLite's primary result code; 0 for a cell of the wrong kind.</summary>
    public int Code { get; } = code;

    /// <summary>The file itself is broken, as opposed to busy, full or asked the wrong thing.</summary>
    public bool IsDamage => Code is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB;

    /// <summary>The user has no right to write the file.</summary>
    public bool IsDenial => Code is SQLitePCL.raw.SQLITE_READONLY or SQLitePCL.raw.SQLITE_PERM;
}
