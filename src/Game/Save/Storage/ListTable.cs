namespace Lampshore.Game;

/// <summary>A table with one row for each record of a list, in the list's order.</summary>
sealed class ListTable<T>(string name, Func<SaveData, List<T>> list) : SaveTable(name, typeof(T)) where T : class, new()
{
    public Func<T> Blank { get; init; } = () => new();

    public Func<IEnumerable<T>> Starting { get; init; } = () => [];

    /// <summary>Records that fail this have no row.</summary>
    public Func<T, bool> HasRow { get; init; } = _ => true;

    /// <summary>Records that fail this name something that the game's tables lack. They are only kept in store.</summary>
    public Func<T, bool> IsKnown { get; init; } = _ => true;

    public override IEnumerable<object> StartingRecords() => Starting();

    public override object NewRecord() => Blank();

    public override void Fill(SaveData save, IEnumerable<object> records)
    {
        var byKnown = records.OfType<T>().ToLookup(IsKnown);
        list(save).ReplaceWith(byKnown[true]);
        save.setAside[this] = [.. byKnown[false]];
    }

    public override string ToJson(SaveData save) => SaveJson.Write(All(save).ToList());

    public override void FromJson(SaveData save, string text) => Fill(save, SaveJson.ReadOrNone<List<T>>(text) ?? []);

    protected override IEnumerable<object> Records(SaveData save) => All(save).Where(HasRow);

    IEnumerable<T> All(SaveData save) => list(save).Concat(save.setAside.GetValueOrDefault(this, []).Cast<T>());
}
