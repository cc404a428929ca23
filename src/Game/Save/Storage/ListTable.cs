/*
 * Maps a list of records to rows and JSON, together with the records that SaveData holds in
 * setAside under this table. All joins the two, the list first, for writing; Fill parts them
 * again.
 */
namespace Lampshore.Game;

/// <summary>A table with one row for each record of a list, in the list's order.</summary>
sealed class ListTable<T>(string name, Func<SaveData, List<T>> list) : SaveTable(name, typeof(T)) where T : class, new()
{
    public Func<T> Blank { get; init; } = () => new();

    public Func<IEnumerable<T>> Starting { get; init; } = () => [];

    /// <summary>Records that fail this have no row.</summary>
    public Func<T, bool> HasRow { get; init; } = _ => true;

    public override IEnumerable<object> StartingRecords() => Starting();

    public override object NewRecord() => Blank();

    public override void Fill(SaveData save, IEnumerable<object> records)
    {
        // ToLookup sorts the records at once, before the list and setAside change, so records may
        // even be drawn from them. OfType drops nulls.
        var byAside = records.OfType<T>().ToLookup(record => SetAside(save).Contains(record));
        list(save).ReplaceWith(byAside[false]);
        save.setAside[this] = [.. byAside[true]];
    }

    public override string ToJson(SaveData save) => SaveJson.Write(All(save).ToList());

    /// <summary>
    /// Unreadable text yields null, which is not false, so it is refused just like a list with a
    /// null in it.
    /// </summary>
    public override bool CanRead(string text) => SaveJson.ReadOrNone<List<T?>>(text)?.Contains(null) == false;

    public override void FromJson(SaveData save, string? text) => Fill(save, SaveJson.ReadOrNone<List<T>>(text) ?? []);

    protected override IEnumerable<object> Records(SaveData save) => All(save).Where(HasRow);

    IEnumerable<T> All(SaveData save) => list(save).Concat(SetAside(save).Cast<T>());

    /// <summary>
    /// The empty default is not stored in setAside, so anything added to it would be lost.
    /// </summary>
    List<object> SetAside(SaveData save) => save.setAside.GetValueOrDefault(this, []);
}
