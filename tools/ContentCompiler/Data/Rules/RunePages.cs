namespace Lampshore.ContentCompiler.Data;

/// <summary>Fills the computer players' rune pages: the colours in turn, and within a colour its runes in turn.</summary>
sealed class RunePages : Rule
{
    const int Colors = 3;

    public override string[] Makes => ["RunePage"];

    public override void Apply(Tables tables)
    {
        foreach (var page in tables["RunePage"])
        {
            var byColor = tables["Rune"].Where(rune => rune["Level"] == page["level"]).ToLookup(rune => rune.Int("ColorType"));
            page.Set("RuneID", Enumerable.Range(0, page.Int("slots")).Select(slot => byColor[slot % Colors + 1].ToArray() is [_, ..] runes
                ? runes[slot / Colors % runes.Length].Int("ID")
                : throw page.Error($"level {page["level"]} lacks runes of a colour")));
        }
    }
}
