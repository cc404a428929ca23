/*
 * Holds a single record that is swapped as a whole through the get and set delegates. Starting
 * serves as the template's row, as the base for reading cells and as the substitute when no row is
 * found.
 */
namespace Lampshore.Game;

/// <summary>A table of one row.</summary>
sealed class RowTable<T>(string name, Func<SaveData, T> get, Action<SaveData, T> set) : SaveTable(name, typeof(T)) where T : class, new()
{
    public Func<T> Starting { get; init; } = () => new();

    public override IEnumerable<object> StartingRecords() => [Starting()];

    public override object NewRecord() => Starting();

    public override void Fill(SaveData save, IEnumerable<object> records) => set(save, (T?)records.FirstOrDefault() ?? Starting());

    public override string ToJson(SaveData save) => SaveJson.Write(get(save));

    public override bool CanRead(string text) => SaveJson.ReadOrNone<T>(text) != null;

    /// <summary>
    /// Unreadable text leaves the present record in place, unlike the list tables, which are
    /// emptied.
    /// </summary>
    public override void FromJson(SaveData save, string? text) => set(save, SaveJson.ReadOrNone<T>(text) ?? get(save));

    protected override IEnumerable<object> Records(SaveData save) => [get(save)];
}
