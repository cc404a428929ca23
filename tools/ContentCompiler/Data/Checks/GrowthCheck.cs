/*
 * Checks that the price tables cover the growth of the heroes that exist: card levels, equipment
 * slots and treasure levels. Run derives from the Hero table which price ladders are needed and
 * compares each with the full run of levels. CheckEquipment does the same for the pairs of quality
 * and vocation that occur among heroes. Ladders are compared in table order, so their rows must be
 * sorted by level.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>Every step that a hero card can take has its price.</summary>
sealed class GrowthCheck : Check
{
    const int Orange = 4, BadgeSlot = 4;

    public override void Run(Tables tables)
    {
        var prices = tables["LevelUpCard"];
        var ladders = prices.ToLookup(row => row.Int("Quality"));
        foreach (int key in tables["Hero"].Select(PriceKey).Distinct())
        {
            var levels = ladders[key].Select(row => row.Int("CurrentLevel"));
            tables.Expect(levels.SequenceEqual(Enumerable.Range(0, tables.Tuning.MaxCardLevel + 1)), prices,
                $"quality key {key} needs the levels 0 to {tables.Tuning.MaxCardLevel} in order");
            // Pairs each row with its successor; equal costs are allowed.
            foreach (var (row, next) in ladders[key].Zip(ladders[key].Skip(1)))
                tables.Expect(next.Int("CostCard") >= row.Int("CostCard"), next, "a level must not cost fewer copies than the one before");
        }
        foreach (var row in prices.Where(row => row.Int("CurrentLevel") == 0))
            tables.Expect(row.Number("Rate") == 1, row, "with another Rate than 1 a whole hero gives too few or too many copies");

        CheckEquipment(tables);

        var treasurePrices = tables["PersonalEquipLevelUp"];
        for (int quality = 1; quality <= Orange; quality++)
        {
            var levels = treasurePrices.Where(row => row.Int("Quality") == quality).Select(row => row.Int("Level"));
            // One level fewer than a card's ladder: the highest treasure level itself has no row.
            tables.Expect(levels.SequenceEqual(Enumerable.Range(0, tables.Tuning.MaxPersonalEquipLevel)), treasurePrices,
                $"quality {quality} needs the levels 0 to {tables.Tuning.MaxPersonalEquipLevel - 1} in order");
        }
    }

    /// <summary>
    /// A hero with an ID below 1000 is priced by quality alone. From 1000 on Qualified adds
    /// hundreds: quality 3 with Qualified 2 looks for key 203.
    /// </summary>
    static int PriceKey(TableRow hero) => hero.Int("Quality") + (hero.Int("ID") < 1000 ? 0 : 100 * hero.Int("Qualified"));

    static void CheckEquipment(Tables tables)
    {
        var pieces = tables["HeroEquip"];
        // Maps slot and quality to the vocations served; a pair without pieces gives an empty
        // group, so the tests below fail rather than throw.
        var wearers = pieces.ToLookup(piece => (piece.Int("Pos"), piece.Int("Quality")), piece => piece.Int("Vocation"));
        foreach (var (quality, vocation) in tables["Hero"].Select(hero => (hero.Int("Quality"), hero.Int("Vocation"))).Distinct())
        {
            for (int slot = 1; slot < BadgeSlot; slot++)
            {
                tables.Expect(wearers[(slot, quality)].Contains(vocation), pieces,
                    $"vocation {vocation} has nothing for slot {slot} at quality {quality}");
            }
            // Slot 4 takes a piece one quality above the hero's, for whichever vocation. Orange,
            // the highest quality checked, is exempt.
            tables.Expect(quality == Orange || wearers.Contains((BadgeSlot, quality + 1)), pieces,
                $"heroes of quality {quality} need a piece of quality {quality + 1} for slot {BadgeSlot}");
        }
    }
}
