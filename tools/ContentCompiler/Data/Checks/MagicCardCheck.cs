/*
 * Tests the MagicCard table in a single pass of Run: the cards that the lessons hand out exist,
 * each mode can draw enough unrestricted cards of each quality, and cards of one use type stay out
 * of two modes.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>Every offer of magic cards can be filled.</summary>
sealed class MagicCardCheck : Check
{
    const int Offered = 3, AtOnce = 3;
    static readonly int[] Scripted = [10000, 10001];
    static readonly string[] Modes = ["ChallengeFlag", "BossFlag", "RankFlag", "BossChallengeFlag"];

    public override void Run(Tables tables)
    {
        var cards = tables["MagicCard"];
        foreach (int id in Scripted) tables.Expect(cards.Find(id) != null, cards, $"the lessons hand out card {id}");

        // The joined text is empty only if both cells are, so a card limited by stage, rank or
        // round does not count.
        var unlimited = cards.Where(card => card["ChallengeStage"] + card["RankRange"] == "" && card.Int("RankRound") == 0).ToList();
        foreach (string mode in Modes)
        {
            for (int quality = 1; quality <= 4; quality++)
            {
                // A card with several mode flags counts once for each of those modes.
                tables.Expect(unlimited.Count(card => card.Int(mode) == 1 && card.Int("Quality") == quality) >= Offered, cards,
                    $"{mode} needs {Offered} cards of quality {quality} that are offered at every stage, rank and round");
            }
        }
        foreach (var card in cards.Where(card => card.Int("UseType") == AtOnce))
            tables.Expect(card.Int("RankFlag") + card.Int("BossChallengeFlag") == 0, card, "only the adventure's cards act at once");
    }
}
