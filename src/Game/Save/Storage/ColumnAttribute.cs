namespace Lampshore.Game;

/// <summary>
/// Stores a record's field or property in a column of its table, named like the member unless a name is given. The member's type
/// decides the cell's form (see docs/save.md).
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
sealed class ColumnAttribute(string? name = null) : Attribute
{
    public string? Name { get; } = name;

    /// <summary>The cell's text for an empty list or an unset moment.</summary>
    public string None { get; init; } = "";

    /// <summary>What stands between the rewards of a list.</summary>
    public char Separator { get; init; } = '/';
}
