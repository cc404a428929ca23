/*
 * Proves that the content build refuses faulty data and names the fault. The first test hands a
 * cell to AssertRefused, which changes it in the real tables, runs one check through build.Try and
 * searches the collected errors. The second does the same with the step that looks up figures,
 * pictures, effects and sounds. The last two write a small tuning file into the user folder, use
 * that folder as the repository and expect ConfigStep to throw.
 */
using Lampshore.ContentCompiler;
using Lampshore.ContentCompiler.Data;

namespace Lampshore.Tests.Content;

/// <summary>The checks of heroes, growth, decks and the ladder.</summary>
public sealed class HeroDataCheckTests : CheckTest
{
    /// <summary>
    /// The ids must exist in the real tables, and where several rows share a key only the first is
    /// changed. Some cases change the key itself: MaterialGift 4 becomes 44, and the error then
    /// comes from the row that still refers to 4. Other errors may appear beside the expected one.
    /// </summary>
    [Theory]
    [InlineData(typeof(HeroCheck), "Hero", "ID", 221, "Cost", "2", "id 221 and cost 3")]
    [InlineData(typeof(HeroCheck), "Hero", "ID", 531, "CanUse", "0", "vocation 5, quality 4")]
    [InlineData(typeof(HeroCheck), "Hero", "ID", 101, "StarSkill", "1021,1", "a star skill cannot")]
    [InlineData(typeof(SkillCheck), "Skill", "ID", 2021, "TargetValue", "4", "must repeat its targets")]
    [InlineData(typeof(SkillCheck), "Skill", "ID", 6021, "TargetValue", "3", "Monster has no row '3'")]
    [InlineData(typeof(SkillCheck), "ChessPlayerSkill", "ID", 11, "BuffList", "2405", "needs a unit that casts it")]
    [InlineData(typeof(GrowthCheck), "LevelUpCard", "Quality", 304, "CurrentLevel", "1", "key 304 needs the levels 0 to 60")]
    [InlineData(typeof(GrowthCheck), "LevelUpCard", "Quality", 2, "Rate", "0.5", "another Rate")]
    [InlineData(typeof(GrowthCheck), "HeroEquip", "ID", 63, "Quality", "3", "a piece of quality 4 for slot 4")]
    [InlineData(typeof(RuneCheck), "Rune", "ID", 34, "ColorType", "3", "the fourth of level 3")]
    [InlineData(typeof(RuneCheck), "Rune", "ID", 11, "ResolveGet", "99", "free pieces")]
    [InlineData(typeof(DeckCheck), "Hero", "ID", 801, "Cost", "2", "five heroes of cost 1")]
    [InlineData(typeof(DeckCheck), "Formation", "ID", 2, "Grids", "3,0/1,1/2,1/3,1/4,1/5,1/2,2", "outside")]
    [InlineData(typeof(LadderCheck), "Rank", "ID", 17, "ID", "41", "ID must run from 1 to 40")]
    [InlineData(typeof(LadderCheck), "Rank", "ID", 3, "RewardCheckPoint", "20,50", "must ascend")]
    [InlineData(typeof(MagicCardCheck), "MagicCard", "Id", 10517, "RankFlag", "1", "only the adventure")]
    [InlineData(typeof(TuningCheck), "MaterialGift", "Id", 4, "Id", "44", "BCDegreeReward: MaterialGift has no row '4'")]
    public void AWrongCellIsRefused(Type check, string table, string key, int id, string column, string cell, string problem) =>
        AssertRefused(check, table, key, id, column, cell, problem);

    /// <summary>
    /// Rows without the last two values change hero 101; the animation case names a monster
    /// instead.
    /// </summary>
    [Theory]
    [InlineData("SkeletonID", "1", "there is no figure 'hero/1'")]
    [InlineData("CardIcon", "card_hero1", "there is no picture 'card_hero1'")]
    [InlineData("Icon", "skill1", "there is no picture 'skill1'")]
    [InlineData("HitFx", "arrow", "there is no effect 'skill/arrow'")]
    [InlineData("Weapon", "arrow,boot", "there is no effect 'weapon/boot'")]
    [InlineData("DeadVoice", "v101", "there is no sound 'dead/v101'")]
    [InlineData("SkillAni", "0", "its figure lacks '0', so each hit of its skill would do the whole damage", "Monster", 1001)]
    public void WhatARowNamesMustExist(string column, string cell, string problem, string table = "Hero", int id = 101)
    {
        // The build gets the game's resource folder here, because the names have to be looked up
        // among real resources.
        var build = new Build(Build.FindRepository(), Resources.Folder.Root);
        var tables = new Tables(build);
        var row = tables[table].Find(id)!.Set(column, cell);

        UsesStep.Check(build, tables);
        // Compares the whole message, place included, so an error reported for another row does
        // not count.
        Assert.Contains($"{row.Place}: {problem}", build.Errors.Select(error => error.Message));
    }

    [Theory]
    [InlineData("1.3b")]
    [InlineData("1,3")]
    [InlineData("")]
    public void AReleaseThatCannotBeOrderedIsRefused(string release)
    {
        string folder = Directory.CreateDirectory(Path.Join(Host.UserFolder, "content/config")).FullName;
        // With two dollar signs only doubled braces are filled in, so the single ones remain as
        // JSON.
        File.WriteAllText(Path.Join(folder, ConfigStep.Tuning), $$"""{ "releaseVer": "{{release}}" }""");

        // ConfigStep is run without build.Try, so the fault arrives as an exception and not in a
        // list of errors.
        var fault = Assert.Throws<ContentException>(() => new ConfigStep().Run(new(Host.UserFolder, Host.UserFolder)));
        Assert.Contains("must be a release", fault.Problem);
    }

    [Fact]
    public void AMisspeltTuningConstantIsRefusedWithItsLine()
    {
        string folder = Directory.CreateDirectory(Path.Join(Host.UserFolder, "content/config")).FullName;
        File.WriteAllText(Path.Join(folder, ConfigStep.Tuning), "{\n  // A comment.\n  \"MaxCardLevle\": 60\n}");

        var fault = Assert.Throws<ContentException>(() => new ConfigStep().Run(new(Host.UserFolder, Host.UserFolder)));
        Assert.Equal(new Place("config/tessarconfig.json", 3), fault.Place);
        Assert.Contains("MaxCardLevle", fault.Problem);
    }
}
