namespace Lampshore.ContentCompiler.Data;

/// <summary>
/// Something the game expects of the rows beyond the form of their cells. Every class derived from this one is found and run,
/// once all rows are derived and well-formed.
/// </summary>
public abstract class Check
{
    /// <summary>Reports through <see cref="Tables.Expect(bool, TableRow, string)"/>.</summary>
    public abstract void Run(Tables tables);
}
