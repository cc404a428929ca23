/*
 * Checks the Rune table, first by level, for the colours and the two runes at fixed positions, and
 * then row by row, for bonuses and costs.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>The pools of the rune draws, and the two runes that the lesson takes.</summary>
sealed class RuneCheck : Check
{
    const int Levels = 5, Colors = 3, Red = 1, Blue = 2;

    public override void Run(Tables tables)
    {
        var runes = tables["Rune"];
        var colors = runes.ToLookup(rune => rune.Int("Level"), rune => rune.Int("ColorType"));
        for (int level = 1; level <= Levels; level++)
            tables.Expect(colors[level].Distinct().Count() == Colors, runes, $"level {level} needs runes of every colour");
        // The lookup keeps the order of the rows, so moving a rune can break this. A missing rune
        // gives 0, which is neither colour, and fails.
        tables.Expect(colors[1].FirstOrDefault() == Red && colors[3].ElementAtOrDefault(3) == Blue, runes,
            "the lesson needs the first rune of level 1 to be red and the fourth of level 3 to be blue");

        foreach (var rune in runes)
        {
            tables.Expect(rune.Ints("AddType").Length == rune.Numbers("AddValue").Length, rune, "every bonus needs one value");
            tables.Expect(rune.Int("ComposeCost") > rune.Int("ResolveGet"), rune, "making and breaking this rune would give free pieces");
        }
    }
}
