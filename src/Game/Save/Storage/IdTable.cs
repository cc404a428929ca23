/*
 * Keeps a list of bare ints as a table by wrapping each id in an IdRow, because columns are found
 * on the members of a record. The wrapper exists only for rows; the JSON is a plain array of
 * numbers.
 */
namespace Lampshore.Game;

/// <summary>A table for a plain list of ids.</summary>
sealed class IdTable(string name, Func<SaveData, List<int>> list) : SaveTable(name, typeof(IdRow))
{
    public override IEnumerable<object> StartingRecords() => [];

    public override object NewRecord() => new IdRow();

    public override void Fill(SaveData save, IEnumerable<object> records) => list(save).ReplaceWith(records.Select(row => ((IdRow)row).Id));

    public override string ToJson(SaveData save) => SaveJson.Write(list(save));

    public override bool CanRead(string text) => SaveJson.ReadOrNone<List<int>>(text) != null;

    /// <summary>
    /// Unreadable text empties the list, so CanRead has to be asked beforehand where that matters.
    /// </summary>
    public override void FromJson(SaveData save, string? text) => list(save).ReplaceWith(SaveJson.ReadOrNone<List<int>>(text) ?? []);

    protected override IEnumerable<object> Records(SaveData save) => list(save).Select(id => new IdRow { Id = id });

    sealed class IdRow
    {
        [Column] public int Id { get; set; }
    }
}
