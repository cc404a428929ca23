namespace Lampshore.Game;

/// <summary>The row that a record is being made from. A cell of another storage class than its reader's raises, and so does NULL.</summary>
public sealed class DesignRow
{
    readonly Row row;

    internal DesignRow(Row row) => this.row = row;

    /// <summary>The column to blame when reading fails.</summary>
    internal string LastColumn { get; private set; } = "";

    /// <summary>A text cell that holds more than plain text.</summary>
    public DesignCell this[string column] => new(Text(column));

    public int Int(string column)
    {
        long number = row.Long(LastColumn = column);
        return number is >= int.MinValue and <= int.MaxValue ? (int)number : throw new FormatException($"{number} is too large");
    }

    public float Real(string column) => (float)row.Real(LastColumn = column);

    public string Text(string column) => row.Text(LastColumn = column);

    /// <summary>True at exactly 1.</summary>
    public bool Flag(string column) => Int(column) == 1;

    /// <summary>A cell that stands for nothing when it is empty.</summary>
    public DesignCell Optional(string column) => this[column].Unless("");

    /// <summary>A cell that stands for nothing when it is empty or "0".</summary>
    public DesignCell OptionalOrZero(string column) => Optional(column).Unless("0");

    /// <summary>The rewards of the columns from prefix + 1 to prefix + count, which hold one each or nothing.</summary>
    public List<Reward> NumberedRewards(string prefix, int count) =>
        [.. Enumerable.Range(1, count).SelectMany(number => OptionalOrZero(prefix + number).Rewards())];
}
