/*
 * Puts one wrong cell into a content table and expects the check named in the same row to refuse
 * it. The single theory takes its cases from the rows above it and hands them unchanged to
 * AssertRefused, which comes from CheckTest. A row gives the check's type, the table, the key
 * column and id that pick the record, the column to change, its new cell, and words of the
 * expected problem. A further case needs only another row, but table, key and column are plain
 * strings, so the compiler does not notice a misspelled one.
 */
using Lampshore.ContentCompiler.Data;

namespace Lampshore.Tests.Content;

/// <summary>The checks of the adventure, the tower, lessons, chests, shops and tasks.</summary>
public sealed class WorldDataCheckTests : CheckTest
{
    /// <summary>
    /// Some cells miss their rule only narrowly: the chances 350,400,200,49 make 999, and in
    /// 2,85|3,5 the second numbers make 85 + 5 = 90. The key column is spelled as its table has it:
    /// ID, Id or Level. One column can fall under two checks: UnlockRuneSlotCount 1 at level 1 is
    /// refused by LessonCheck, which wants 2 slots filled there, while the same cell at level 60 is
    /// refused by RewardCheck over the 24 rune slots. The type of the check therefore belongs to
    /// the case and does not follow from the table.
    /// </summary>
    [Theory]
    [InlineData(typeof(AdventureCheck), "LevelHero", "ID", 7, "RoundID", "40", "its rounds must run")]
    [InlineData(typeof(AdventureCheck), "LevelHero", "ID", 25, "ShowMagicCard", "1", "it offers 4 magic cards")]
    [InlineData(typeof(AdventureCheck), "LevelHero", "ID", 10001, "Star", "3,3", "Star needs one number for each of the 5")]
    [InlineData(typeof(AdventureCheck), "ChallengeEvents", "ID", 13, "Value", "3|8", "cannot fill his shelf")]
    [InlineData(typeof(AdventureCheck), "HeroHelpSystemConfig", "Id", 2, "stage", "31", "no boss fight")]
    [InlineData(typeof(AdventureCheck), "HeroHelpSystemConfig", "Id", 2, "HeroId", "101", "only orange heroes")]
    [InlineData(typeof(AdventureCheck), "ChallengeDialog", "Id", 58, "RoleId", "1006", "the first to speak at its fight")]
    [InlineData(typeof(TowerCheck), "BCMap", "Id", 42, "Level", "1", "floor 2 of difficulty 4 has no map")]
    [InlineData(typeof(TowerCheck), "BCMap", "Id", 11, "Map", "0,6,0,1,0,0,2,1,0,7,0,0,0,1,0,2,0,3", "block the road")]
    [InlineData(typeof(LessonCheck), "Guide", "ID", 101, "Dialog", "我叫{2}", "nothing fills the gap {2}")]
    [InlineData(typeof(LessonCheck), "ChallengeDialog", "Id", 1, "Context", "{0，看", "a brace belongs to no gap")]
    [InlineData(typeof(LessonCheck), "GuideLock", "ID", 8, "HaveGuide", "1", "would wait for ever")]
    [InlineData(typeof(LessonCheck), "GuideLock", "ID", 14, "LockType", "2", "'send' needs LockType 3")]
    [InlineData(typeof(ChestCheck), "BoxInfo", "ID", 9, "Probability", "350,400,200,49", "adds up to 999")]
    [InlineData(typeof(ChestCheck), "BoxInfo", "ID", 7, "Card", "18,12,5,0", "gives no copies")]
    [InlineData(typeof(ChestCheck), "RuneGiftBagInfo", "Id", 2, "LevelAndRate", "2,85|3,5", "add up to 90")]
    [InlineData(typeof(ShopCheck), "ShopMaterialInfo", "Id", 22, "LevelLimitMax", "24", "at account level 25")]
    [InlineData(typeof(ShopCheck), "BcShopCardInfo", "Id", 213, "IsEasy", "0", "at account level 21")]
    [InlineData(typeof(TaskCheck), "Task", "ID", 19, "FinishType", "1", "HeroAdvance needs 2 numbers")]
    [InlineData(typeof(TaskCheck), "DailyTasks", "ID", 1, "Condition", "30", "after 20 minutes")]
    [InlineData(typeof(TaskCheck), "Achievement", "ID", 11, "FinishCount", "3*6*99", "the game has only")]
    [InlineData(typeof(TaskCheck), "ActivityTopReward", "Id", 28, "Degree", "1", "Stage must run from 1 to 8")]
    [InlineData(typeof(LessonCheck), "ChallengeLevel", "ID", 1, "RewardFirst", "1,0,5", "whom the summon lesson levels up")]
    [InlineData(typeof(MissionCheck), "SendMission", "ID", 1, "ID", "2", "the lesson sends mission 1")]
    [InlineData(typeof(MissionCheck), "SendMission", "ID", 1, "MissionQuality", "1", "needs the highest quality")]
    [InlineData(typeof(MissionCheck), "SendMission", "ID", 1, "NeedTime", "600", "holds the keys")]
    [InlineData(typeof(LessonCheck), "ChallengeLevel", "ID", 3, "InitCoin", "4,5,5,6", "need 5 coins, and then 3")]
    [InlineData(typeof(LessonCheck), "ChallengeLevel", "ID", 4, "InitCoin", "5,5,7,6", "exactly 2 coins")]
    [InlineData(typeof(LessonCheck), "LevelHero", "ID", 1, "HeroUpCount", "2", "full with 1")]
    [InlineData(typeof(LessonCheck), "LevelUpExp", "Level", 1, "UnlockRuneSlotCount", "1", "fills 2 slots, found 1")]
    [InlineData(typeof(RewardCheck), "Task", "ID", 3, "Reward", "1,0,5/14,5,8", "a pack of cards in Reward would be lost")]
    [InlineData(typeof(RewardCheck), "LevelUpExp", "Level", 60, "UnlockRuneSlotCount", "1", "24 rune slots")]
    public void AWrongCellIsRefused(Type check, string table, string key, int id, string column, string cell, string problem) =>
        AssertRefused(check, table, key, id, column, cell, problem);
}
