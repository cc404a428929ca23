namespace Lampshore.ContentCompiler.Data;

/// <summary>Derives rows or cells from what is written by hand. Every class derived from this one is found and applied.</summary>
public abstract class Rule
{
    /// <summary>
    /// The tables that the rule adds to or changes. It sees these as they stand, and every other table complete: the rules that
    /// make that one run first.
    /// </summary>
    public abstract string[] Makes { get; }

    public abstract void Apply(Tables tables);
}
