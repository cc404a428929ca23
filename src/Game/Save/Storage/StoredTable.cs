namespace Lampshore.Game;

/// <summary>
/// One table of the open file, with the rows that the file is known to hold. The n-th record of a list lies in the n-th row, so
/// comparing the two tells what has to be written, and a table needs no key.
/// </summary>
sealed class StoredTable
{
    readonly Database database;
    readonly string insert, update, delete;

    public StoredTable(Database database, SaveTable table)
    {
        this.database = database;
        insert = SaveSchema.Insert(table);
        update = SaveSchema.Update(table);
        delete = SaveSchema.Delete(table);
        Rows = [.. database.Query(SaveSchema.Select(table))
            .Select(row => new StoredRow(row.Long("rowid"), Array.ConvertAll(table.Columns, column => row.Value(column.Name))))];
    }

    public StoredRow[] Rows { get; set; }

    /// <summary>Makes the table equal to the image. The answer becomes <see cref="Rows"/> after the commit.</summary>
    public StoredRow[] Write(RowImage[] image)
    {
        var written = new StoredRow[image.Length];
        for (int i = 0; i < image.Length; i++)
        {
            object?[] cells = image[i].Cells;
            if (i >= Rows.Length) database.Execute(insert, cells);
            else if (!cells.SequenceEqual(Rows[i].Cells)) database.Execute(update, [.. cells, Rows[i].Id]);
            written[i] = new(i < Rows.Length ? Rows[i].Id : database.LastInsertedId, cells);
        }
        foreach (var surplus in Rows.Skip(image.Length)) database.Execute(delete, surplus.Id);
        return written;
    }
}

readonly record struct StoredRow(long Id, object?[] Cells);
