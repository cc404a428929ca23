/*
 * Checks the ranked ladder and the tables that serve it: ranks, opponents, rewards, battle feats
 * and practice fights. Run tests the numbering of whole tables first, then gives each rank to
 * CheckRank, which looks for opponents, weekly rewards and equipment that fit it. The counts are
 * fixed here, so a longer ladder needs new constants as well as new rows.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>The ranked ladder has no hole, and opponents and rewards at every step.</summary>
sealed class LadderCheck : Check
{
    const int BigRanks = 8, Ranks = 5 * BigRanks, Opponents = 4, WeeklyRewardPlaces = 6, Feats = 38, QuitFeat = 19;

    public override void Run(Tables tables)
    {
        tables.ExpectCounted("Rank", "ID", Ranks);
        tables.ExpectCounted("BigRankReward", "Id", BigRanks);
        tables.ExpectCounted("BattleAchievement", "Type", Feats);
        tables.ExpectCounted("AI", "RankNumber");
        tables.ExpectCounted("PracticeChallenge", "PracticeID");
        foreach (var rank in tables["Rank"]) CheckRank(tables, rank);

        // QuitFeat is left out, so its score may differ from the others of its Degree. Scores are
        // compared as text.
        foreach (var grade in tables["BattleAchievement"].Where(feat => feat.Int("Type") != QuitFeat).GroupBy(feat => feat["Degree"]))
        {
            foreach (var feat in grade)
                tables.Expect(feat["Score"] == grade.First()["Score"], feat, "the rules page prints one score a grade");
        }
        foreach (var boss in tables["PracticeChallenge"].Where(practice => practice.Int("Type") == 1))
        {
            // Exactly three parts, the first a whole number; a further '/' inside the description
            // would make four and fail.
            tables.Expect(boss["Des"].Split('/') is [var marks, _, _] && int.TryParse(marks, out _), boss,
                "expected difficulty marks/description/method");
        }
    }

    static void CheckRank(Tables tables, TableRow rank)
    {
        int id = rank.Int("ID");
        // Rank 5 draws on opponents of ranks 4, 5 and 6, while the ends of the ladder have a
        // neighbour on one side only.
        int near = tables["AI"].Count(player => Math.Abs(player.Int("Rank") - id) <= 1);
        tables.Expect(near >= Opponents, tables["AI"], $"rank {id} has only {near} opponents within one rank");

        // Both ends of a Range belong to it, and ranges may overlap as long as no more than six
        // cover a rank.
        int weekly = tables["RankReward"].Count(row => row.Ints("Range") is [var first, var last] && first <= id && id <= last);
        tables.Expect(weekly is > 0 and <= WeeklyRewardPlaces, tables["RankReward"],
            $"rank {id} needs 1 to {WeeklyRewardPlaces} weekly rewards");

        // The checkpoints lie between the two chests: chests at 10 and 50 with checkpoints 20 and
        // 40 give 10, 20, 40, 50.
        int[] chests = rank.Ints("BoxGainScore"), marks = [chests[0], .. rank.Ints("RewardCheckPoint"), chests[1]];
        tables.Expect(Ascends(marks) && Ascends(rank.Ints("BoxTypeScore")), rank, "the marks on the score bar must ascend");
        tables.Expect(rank["RewardInMiddle"].Split('/').Length == 2, rank, "the score bar shows two rewards between its chests");
        tables.Expect(tables["Equip"].Any(piece => piece.Ints("Pool").Intersect(rank.Ints("EquipPool")).Any()), rank, "its pool is empty");
    }

    /// <summary>
    /// Equal neighbours pass, since sorting leaves 10, 10, 20 as it is.
    /// </summary>
    static bool Ascends(int[] numbers) => numbers.SequenceEqual(numbers.Order());
}
