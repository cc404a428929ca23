using Lampshore.Game;

namespace Lampshore.ContentCompiler.Data;

/// <summary>Rewards arrive where they are promised, can be described, and the account levels that pay them have no hole.</summary>
sealed class RewardCheck : Check
{
    const int RuneSlots = 24;

    /// <summary>Only the reward panel draws a pack of cards into a hero. These cells are granted without it.</summary>
    static readonly (string Table, string[] Columns)[] GrantedAsWritten =
    [
        ("Task", ["Reward"]),
        ("DailyTasks", ["Reward"]),
        ("ChallengeLevel", ["Reward", "RewardFirst"]),
        ("LevelHero", ["Reward"]),
        ("LevelUpExp", ["Reward1", "Reward2", "Reward3"]),
        ("Rank", ["Reward", "RewardInMiddle"]),
        ("SignInInfo", ["everyday", "prizes"]),
        ("NewComerGift", ["RewardCard"]),
    ];

    public override void Run(Tables tables)
    {
        foreach (var (table, columns) in GrantedAsWritten)
        {
            foreach (var (row, column) in tables[table].SelectMany(_ => columns, ValueTuple.Create))
                tables.Expect(row.Ints(column).Chunk(3).All(IsNoPack), row, $"a pack of cards in {column} would be lost: name a hero");
        }

        var kinds = tables["RewardTypeInfo"];
        foreach (var kind in Enum.GetValues<RewardType>()) tables.Expect(kinds.Find((int)kind) != null, kinds, $"{kind} has no row");
        foreach (var kind in kinds) tables.ExpectGaps(kind, "RewardDes", 1);

        var levels = tables["LevelUpExp"];
        tables.ExpectCounted("LevelUpExp", "Level");
        tables.Expect(levels.Sum(level => level.Int("UnlockRuneSlotCount")) == RuneSlots, levels, $"{RuneSlots} rune slots must open");
        foreach (var present in tables["LevelReward"]) tables.ExpectGaps(present, "Title", 1);
    }

    static bool IsNoPack(int[] reward) => (RewardType)reward[0] != RewardType.RandomCard;
}
