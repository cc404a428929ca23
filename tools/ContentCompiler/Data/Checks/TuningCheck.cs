/*
 * Checks the tuning constants that the tables were loaded with and reports problems against their
 * config file. Single rules go through the local Expect, while lists with a fixed number of
 * entries go through ExpectEntries, which tests each entry against a cell form of the table
 * schema.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>The tuning constants that have no default to play with, and those that name rows of the tables.</summary>
sealed class TuningCheck : Check
{
    const int Qualities = 4, Vocations = 5, Difficulties = 6, FixedGoods = 6;

    public override void Run(Tables tables)
    {
        var tuning = tables.Tuning;
        var file = new Place($"config/{ConfigStep.Tuning}");

        Expect(tuning.recoverPowerSpace > 0 && tuning.recoverPowerCount > 0, "stamina must return");
        Expect(tuning.RoundCoinListRank.Count > 0, "RoundCoinListRank: a match needs an income");
        // The count is tested first because Max throws on an empty list.
        foreach (var counts in (List<int>[])[tuning.RoundHeroCount, tuning.RoundHeroCount2])
            Expect(counts.Count > 0 && counts.Max() <= tuning.HeroGridNum(), "RoundHeroCount: expected counts up to GridNum");
        // Each cost needs its own chance, and chances such as 50, 30 and 20 make up the 100.
        foreach (var odds in tuning.callheroProp1.Concat(tuning.callheroProp2))
            Expect(odds.prop.Count == odds.cost.Count && odds.prop.Sum() == 100, "callheroProp: the odds of the costs must add up to 100");

        ExpectEntries("spListAtt", tuning.spListAtt, Vocations, "count");
        ExpectEntries("wholeToPiece", tuning.wholeToPiece, Qualities, "count");
        ExpectEntries("pieceCrystalCountPrice", tuning.pieceCrystalCountPrice, Qualities, "count/count");
        ExpectEntries("BCRating", tuning.BCRating, Difficulties, "count");
        ExpectEntries("BCDegreeReward", tuning.BCDegreeReward, Difficulties, "rewards");
        ExpectEntries("shopFixedItems", tuning.shopFixedItems, FixedGoods, "amount,amount,count,amount");
        // The goods are tested twice: whole, for four well-formed parts, and here without the
        // fourth, so that the first three can be read as a reward.
        string[] withoutPrices = [.. tuning.shopFixedItems.Select(goods => string.Join(',', goods.Split(',').Take(3)))];
        ExpectEntries("shopFixedItems", withoutPrices, FixedGoods, "reward");

        void Expect(bool holds, string problem) => tables.Expect(holds, file, problem);

        void ExpectEntries<T>(string field, IReadOnlyList<T> entries, int count, string form)
        {
            Expect(entries.Count == count, $"{field} needs {count} entries");
            foreach (var entry in entries)
            {
                // The entry is turned into text because forms judge the text of a cell; null means
                // that it fits.
                string? fault = tables.Schema.ParseForm(form, file).Fault($"{entry}", tables);
                Expect(fault == null, $"{field}: {fault}");
            }
        }
    }
}
