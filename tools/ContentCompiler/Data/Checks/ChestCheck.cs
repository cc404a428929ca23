/*
 * Checks that chests, card packs, rune bags and material gifts can be drawn from as their rows
 * promise. Run first makes sure that the rows looked up by a fixed number exist, then goes through
 * each table, leaving the details of a chest to CheckChest. Many columns are parallel lists
 * matched by position, so their lengths and sums are checked together.
 */
using Lampshore.Game;

namespace Lampshore.ContentCompiler.Data;

/// <summary>Chests, packs and bags: their odds add up and their steps have no hole.</summary>
sealed class ChestCheck : Check
{
    const int PerMille = 1000, Percent = 100;

    /// <summary>The pack that the tower's entrance previews, and a membership's welcome gift.</summary>
    static readonly int[] NamedPacks = [5, 45];

    public override void Run(Tables tables)
    {
        var chests = tables["BoxInfo"];
        // Counts through the enum's numbers, which double as row IDs, so a kind added between the
        // two ends needs a row too.
        for (var kind = BoxType.WoodBox; kind <= BoxType.LegendBox; kind++)
            tables.Expect(chests.Find((int)kind) != null, chests, $"{kind} needs row {(int)kind}");
        foreach (var chest in chests) CheckChest(tables, chest);
        foreach (string steps in (string[])["KingBox", "LegendBox", "CallReward"]) tables.ExpectCounted(steps, "ID");

        foreach (int id in NamedPacks)
            tables.Expect(tables["RandomCard"].Find(id) != null, tables["RandomCard"], $"the game opens pack {id}");
        // Type is a flat list of threes with the weight in the middle: 1, 0, 5, 2, 30, 5 passes
        // because of the 30.
        foreach (var pack in tables["RandomCard"])
            tables.Expect(pack.Ints("Type").Chunk(3).Any(entry => entry[1] > 0), pack, "one quality must have a weight");
        foreach (var bag in tables["RuneGiftBagInfo"])
        {
            // "1,70|2,30" adds up to 100.
            int odds = bag["LevelAndRate"].Split('|').Sum(entry => int.Parse(entry.Split(',')[1]));
            tables.Expect(odds == Percent, bag, $"the odds add up to {odds}, not {Percent}");
        }
        foreach (var pack in tables["MaterialGift"])
            tables.Expect(pack.Ints("MaterialId").Length >= pack.Int("TypeCount"), pack, "it has fewer materials than it promises");
    }

    static void CheckChest(Tables tables, TableRow chest)
    {
        foreach (string bands in (string[])["Probability", "BeforFiveProbability"])
            tables.Expect(chest.Ints(bands).Sum() == PerMille, chest, $"{bands} adds up to {chest.Ints(bands).Sum()}, not {PerMille}");
        bool rollsCards = chest.Int("ID") >= (int)BoxType.LuckyBox;
        foreach (string bands in (string[])["Probability", "BeforFiveProbability"])
        {
            // Bands and Card are paired by position: 700, 300 with copies 2, 0 fails, while 1000,
            // 0 with the same copies passes, as the second band is never rolled. Chests numbered
            // below LuckyBox are exempt.
            bool paysNothing = rollsCards && chest.Ints(bands).Zip(chest.Ints("Card")).Any(band => band is { First: > 0, Second: < 1 });
            tables.Expect(!paysNothing, chest, $"{bands} can roll a quality for which Card gives no copies");
        }
        tables.Expect(chest.Ints("Coin") is [var least, var most] && least <= most, chest, "Coin runs backwards");
        // Surplus chances are tolerated here, whereas the items below need exactly as many chances
        // as entries.
        tables.Expect(chest.Ints("CardProbability").Length >= chest.Ints("PossibleCard").Length, chest,
            "every possible card needs its chance");
        tables.Expect(chest["ItemProbability"].Split('/').Length == chest["PossibleItem"].Split('/').Length, chest,
            "every possible item needs its chance");
    }
}
