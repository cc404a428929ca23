/*
 * Checks the shop tables from Run. CheckShelf handles those whose goods have a range of levels and
 * a place, while the other rules look at the groups of PayReward, the spending tables and the
 * first gift.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>No place of a shop is empty at any account level, and every kind of account finds its offers.</summary>
sealed class ShopCheck : Check
{
    /// <summary>Accounts keep growing past the last row of LevelUpExp.</summary>
    const int HighestAccountLevel = 999;

    const int KindsOfPayer = 4, FirstGift = 1;

    public override void Run(Tables tables)
    {
        CheckShelf(tables, tables["ShopCardInfo"], tables["ShopCardInfo"]);
        CheckShelf(tables, tables["ShopMaterialInfo"], tables["ShopMaterialInfo"]);
        var stall = tables["BcShopCardInfo"];
        // Each value of IsEasy is a shelf of its own, so goods of one cannot fill a hole in the
        // other.
        foreach (string easy in (string[])["0", "1"]) CheckShelf(tables, stall, stall.Where(goods => goods["IsEasy"] == easy));

        var presents = tables["PayReward"];
        var groups = presents.Where(present => present.Int("OnRandom") == 1).GroupBy(present => present.Int("Group")).ToList();
        // One row stands for each group, in the order in which the groups first appear.
        tables.ExpectCounted(presents, groups.Select(group => group.First()), "Group");
        foreach (var group in groups)
            tables.ExpectCounted(presents, group.DistinctBy(present => present["Difficulty"]), "Difficulty", KindsOfPayer);

        foreach (string spending in (string[])["CoinCost", "DiamondCost"])
            tables.Expect(tables[spending].Any(step => step.Int("OnRandom") == 1), tables[spending], "every week needs a group to take");
        tables.Expect(tables["NewComerGift"].Find(FirstGift) != null, tables["NewComerGift"], $"row {FirstGift} is the first offer");
    }

    static void CheckShelf(Tables tables, Table table, IEnumerable<TableRow> rows)
    {
        var goods = rows.Select(row => (From: row.Int("LevelLimitMin"), To: row.Int("LevelLimitMax"), Place: row.Int("Position"))).ToList();
        // The levels start at 1, so the default of 0 means that no level has a hole; otherwise
        // this is the lowest such level.
        int level = Enumerable.Range(1, HighestAccountLevel).FirstOrDefault(HasHole);
        tables.Expect(level == 0, table, $"at account level {level} the places do not run from 1 without a gap");

        bool HasHole(int level)
        {
            var places = goods.Where(item => item.From <= level && level <= item.To).Select(item => item.Place).ToHashSet();
            // Places 1, 2 and 4 have a maximum of 4 but a count of 3, which shows the hole. The
            // empty set is tested first because Max would throw on it.
            return places.Count == 0 || places.Max() != places.Count;
        }
    }
}
