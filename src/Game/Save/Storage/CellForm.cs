/*
 * Decides from a member's type how its values are turned into database cells and back. SaveColumn
 * asks Of for one form per column, encodes through it, and before decoding checks that the cell is
 * a long or a text as IsText demands. Number, Text, Items and Records build the forms from pairs
 * of small write and read methods, which must stay mirror images of each other. A FormatException,
 * OverflowException or JsonException from a reader makes SaveColumn report the cell as unreadable,
 * so readers raise these rather than guess.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>How values of one type lie in a cell, as a whole number or as text. Decoding what is not in that form raises.</summary>
sealed record CellForm(bool IsText, Func<object?, object> Encode, Func<object, object> Decode)
{
    /// <summary>The form for a member of that type; what has none of its own is stored as JSON.</summary>
    public static CellForm Of(Type type, ColumnAttribute column)
    {
        // Comes first because the types below are compared exactly. ToObject does not object to a
        // number that has no named member.
        if (type.IsEnum) return Number<object>(Convert.ToInt64, cell => Enum.ToObject(type, cell));
        // Unchecked, a cell of 4294967297 would quietly become 1; checked, it raises and counts as
        // unreadable.
        if (type == typeof(int)) return Number<int>(value => value, cell => checked((int)cell));
        if (type == typeof(bool)) return Number<bool>(value => value ? 1 : 0, cell => cell != 0);

        string none = column.None;
        char separator = column.Separator;
        // Null and the empty text share one cell, so null comes back as "".
        if (type == typeof(string)) return Text<string>(none, text => text, cell => cell);
        if (type == typeof(double)) return Text<double>(none, WriteReal, cell => double.Parse(cell, CultureInfo.InvariantCulture));
        if (type == typeof(DateTime)) return Text<DateTime>(none, WriteMoment, ReadMoment);
        if (type == typeof(List<int>)) return Text<List<int>>(none, WriteInts, ReadInts);
        if (type == typeof(List<bool>)) return Text<List<bool>>(none, WriteFlags, ReadFlags);
        if (type == typeof(List<Reward>)) return Items(none, separator, reward => reward.ToSaveStr(), item => new Reward(item));
        if (type == typeof(List<RoundHeroInfo>)) return Records(WriteHero, ReadHero);
        if (type == typeof(List<EquipInfoVo>)) return Records(card => [card.id, card.lv], ReadMagicCard);
        if (type == typeof(Dictionary<string, int>)) return Text<Dictionary<string, int>>(none, WriteCounts, ReadCounts);
        // An empty array is stored as "0" whatever the column's None says.
        if (type == typeof(JsonArray)) return Text<JsonArray>("0", WriteDocument, ReadDocument);
        // None and Separator have no effect on this form.
        return new(true, SaveJson.Write, cell => SaveJson.Read((string)cell, type)!);
    }

    public static string WriteInts(IEnumerable<int> numbers) => string.Join(',', numbers);

    /// <summary>
    /// Empty entries are skipped, so "3,,5," gives 3 and 5, and an empty cell gives an empty list.
    /// </summary>
    public static List<int> ReadInts(string cell) => [.. Split(cell, ',').Select(ReadInt)];

    public static int ReadInt(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    public static DateTime ReadMoment(string cell)
    {
        // Both "" and "0" mean unset, whichever of them the column writes as its None.
        var moment = cell is "" or "0" ? default : DateTime.Parse(cell, CultureInfo.InvariantCulture);
        return moment.HasFuture() ? moment : throw new FormatException("the end of the calendar");
    }

    static string WriteMoment(DateTime moment) => moment.IsSet() ? TimeUtil.ToText(moment) : "";

    static string WriteReal(double value) => value.ToString(CultureInfo.InvariantCulture);

    static string WriteFlags(List<bool> flags) => WriteInts(flags.Select(flag => flag ? 1 : 0));

    /// <summary>
    /// Only 1 is true here, whereas a single bool takes any number but 0 as true.
    /// </summary>
    static List<bool> ReadFlags(string cell) => ReadInts(cell).ConvertAll(flag => flag == 1);

    static string WriteDocument(JsonArray document) => document.Count > 0 ? document.ToJsonString() : "";

    /// <summary>
    /// A JSON null or an object parses without error, so the type check has to turn it away.
    /// </summary>
    static JsonArray ReadDocument(string cell) =>
        cell == "" ? [] : JsonNode.Parse(cell) as JsonArray ?? throw new FormatException("no array");

    /// <summary>
    /// Keys must hold neither "," nor "|", or ReadCounts would cut them apart.
    /// </summary>
    static string WriteCounts(Dictionary<string, int> counts) => string.Join(',', counts.Select(entry => $"{entry.Key}|{entry.Value}"));

    /// <summary>"301|2,305|1". An id without a count stands for one, and may be repeated.</summary>
    static Dictionary<string, int> ReadCounts(string cell)
    {
        var counts = new Dictionary<string, int>();
        // Counts of a repeated id add up: "301,301|2,305" gives 301 three times and 305 once.
        foreach (string[] entry in Split(cell, ',').Select(item => item.Split('|')))
            counts[entry[0]] = counts.GetValueOrDefault(entry[0]) + (entry.Length > 1 ? ReadInt(entry[1]) : 1);
        return counts;
    }

    /// <summary>
    /// The order of the five numbers is the one ReadHero expects; the casts drop any fraction of
    /// the position.
    /// </summary>
    static int[] WriteHero(RoundHeroInfo hero) => [hero.id, hero.lv, hero.star, (int)hero.getpos().X, (int)hero.getpos().Y];

    static RoundHeroInfo ReadHero(List<int> numbers)
    {
        if (numbers is not [var id, var lv, var star, var x, var y]) throw new FormatException("a hero has five numbers");
        var hero = new RoundHeroInfo { id = id, lv = lv, star = star };
        hero.setpos(x, y);
        return hero;
    }

    static EquipInfoVo ReadMagicCard(List<int> numbers) =>
        numbers is [var id, var lv] ? new() { id = id, lv = lv } : throw new FormatException("a magic card has two numbers");

    /// <summary>
    /// Dropping empty pieces keeps the "*" that closes the last record from yielding one more,
    /// empty record.
    /// </summary>
    static string[] Split(string cell, char separator) => cell.Split(separator, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// The cell must be a boxed long, since unboxing it as any other type raises.
    /// </summary>
    static CellForm Number<T>(Func<T, long> encode, Func<long, T> decode) =>
        new(false, value => encode((T)value!), cell => decode((long)cell)!);

    /// <summary>Whatever is missing or would be the empty text is stored as <paramref name="none"/>.</summary>
    static CellForm Text<T>(string none, Func<T, string> encode, Func<string, T> decode) => new(true,
        value => value != null && encode((T)value) is { Length: > 0 } text ? text : none,
        cell => decode(none.Equals(cell) ? "" : (string)cell)!);

    /// <summary>
    /// "0" is read as an empty list even where None is something else. An item's own text must not
    /// contain the separator.
    /// </summary>
    static CellForm Items<T>(string none, char separator, Func<T, string> encode, Func<string, T> decode) => Text<List<T>>(none,
        items => string.Join(separator, items.Select(encode)),
        cell => cell == "0" ? [] : [.. Split(cell, separator).Select(decode)]);

    /// <summary>Records of whole numbers, each closed by "*".</summary>
    static CellForm Records<T>(Func<T, int[]> encode, Func<List<int>, T> decode) => Text<List<T>>("",
        records => string.Concat(records.Select(record => WriteInts(encode(record)) + "*")),
        cell => cell == "0" ? [] : [.. Split(cell, '*').Select(ReadInts).Select(decode)]);
}
