namespace Lampshore.Game;

/// <summary>Where a table is kept.</summary>
[Flags]
enum Kept
{
    InFile = 1,
    OnServer = 2,
    Everywhere = InFile | OnServer,

    /// <summary>It is the device's and not an account's: the file keeps it through online starts, too.</summary>
    OnDevice = InFile | 4,
}

/// <summary>A record with its cells as they were at one moment.</summary>
readonly record struct RowImage(object Record, object?[] Cells);

/// <summary>Ties a table's name and columns to the place in <see cref="SaveData"/> that holds its records.</summary>
abstract class SaveTable(string name, Type record)
{
    public string Name { get; } = name;

    public SaveColumn[] Columns { get; } = SaveColumn.Of(record);

    public Kept Kept { get; init; } = Kept.Everywhere;

    /// <summary>The rows of a save that has not been seeded yet.</summary>
    public abstract IEnumerable<object> StartingRecords();

    /// <summary>Its values are the columns' defaults: what a row has in a column that is added later, or cannot be read.</summary>
    public abstract object NewRecord();

    /// <summary>Replaces what the save holds of this table.</summary>
    public abstract void Fill(SaveData save, IEnumerable<object> records);

    public abstract string ToJson(SaveData save);

    public abstract bool CanRead(string text);

    /// <summary>A text that is missing or damaged leaves a list empty and a single record as it is.</summary>
    public abstract void FromJson(SaveData save, string? text);

    public object[] CellsOf(object record) => Array.ConvertAll(Columns, column => column.CellOf(record));

    public RowImage[] TakeImage(SaveData save) => [.. Records(save).Select(record => new RowImage(record, CellsOf(record)))];

    /// <summary>Brings back the very records of an image, so that whoever holds one of them still holds the save's.</summary>
    public void Return(SaveData save, RowImage[] image)
    {
        foreach (var (record, cells) in image)
        {
            foreach (var (column, cell) in Columns.Zip(cells))
            {
                if (!column.Holds(record, cell)) column.TryApply(record, cell);
            }
        }
        Fill(save, image.Select(row => row.Record));
    }

    protected abstract IEnumerable<object> Records(SaveData save);
}
