/*
 * Runs the real data and settings files through the loader and the text code, to catch content
 * mistakes that made-up rows cannot show. Load reads the settings and then the database, and the
 * tests walk over whole lists, so new content is covered without a new test. They recognise a
 * broken reference by the fallback words that the descriptions and names use.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Lampshore.Tests.Data;

/// <summary>The compiled tables, as the game reads them.</summary>
public sealed class ShippedDataTests : EngineTest
{
    /// <summary>
    /// With an attack of 100, an amount worked out from it equals its percentage.
    /// </summary>
    const int Attack = 100;

    static LocalData Data => GameManager.localdata;

    [Theory]
    [InlineData(GameNetType.LOCAL)]
    [InlineData(GameNetType.INTERNET)]
    public void EveryTableLoadsAndHasRows(GameNetType mode)
    {
        GameManager.gamenettype = mode;
        Load();
        // Tables are found by reflection, so a list newly added to LocalData is checked at once
        // and fails here until it has rows.
        var empty = TableFields().Where(table => !Rows(table).Any()).Select(table => table.Name);
        Assert.Empty(empty.Except([nameof(LocalData.questions)])); // no stage has a question node
        Assert.NotEmpty(Data.GetGuide00DialogList(beforeFight: true));
        Assert.DoesNotMatch(@"\d", Data.RandomName());
    }

    [Theory]
    [InlineData("tessarconfig", typeof(GameConfig))]
    [InlineData("tessarconfigtest", typeof(GameConfig))]
    [InlineData("platformconfig", typeof(PlatformConfig))]
    public void TheSettingsFilesNameOnlyFieldsThatExist(string file, Type settings) =>
        Assert.All(
            JsonNode.Parse(Resources.Folder.ReadText(file + ".json")!)!.AsObject(),
            entry => Assert.NotNull(settings.GetField(entry.Key)));

    [Fact]
    public void ABeginnersFirstSixRefreshesDrawFromTheEasiestMissions()
    {
        Load();
        GameManager.savedata.Init(0);
        // Five refreshes are already used, so the first call below is the sixth and last easy one.
        GameManager.savedata.account.firstsendhandle = 5;
        // The two calls are alike but give different tiers, because each draw moves the refresh
        // count on. The tuple evaluates them from left to right, so their order matters.
        Assert.Equal((6, 5), (NextTier(), NextTier()));

        // Single fails if one draw mixes missions of several tiers.
        static int NextTier() => Data.GetSendMissionByDiff(special: 0).Select(mission => mission.difficulty).Distinct().Single();
    }

    [Fact]
    public void EverythingCanBePutIntoWords()
    {
        Load();
        // Each spread turns every row of a table into text, with arguments such as the last level
        // of a piece or star 3, so that lookups at the upper end are exercised too.
        string[] texts =
        [
            .. Data.skilllist.Concat(Data.chessSkillList).SelectMany(skill => new[]
            {
                skill.GetDescribeTitle(showname: true, convert: true), skill.GetDescribeValueByStar(3, Attack, convert: true),
            }),
            .. Data.personalequiplist.Select(treasure => Data.GetSkillInfo(treasure.skill)!.GetPersonalDes(Attack, level: 2)),
            .. Data.fatelist.Select(fate => fate.GetDescribe(activation: true, handCard: false)),
            .. Data.magicCardList.Select(card => card.GetAttributeDes(isBoss: false, MagicCardSelectType.Rank)),
            .. Data.localEquipInfoList.Select(piece => piece.GetUbbEffectDes(piece.values.Count - 1, iswhite: true, havetarget: true)),
            .. Data.heroTalentList.Select(talent => talent.attributeAdd.GetDescribe()),
            .. Data.heroAwakenList.Select(stage => stage.attributeAdd.GetDescribe()),
            .. Data.chessTalentLlist.Select(talent => talent.attributeAdd.GetDescribe()),
            .. Data.tasklist.Select(task => task.GetDes()),
            .. Data.dailytasklist.Concat<BaseDailyTaskInfo>(Data.boxtasklist).Select(task => task.GetNote()),
            .. Data.achievementlist.Select(achievement => achievement.GetDes(tier: 2)),
        ];
        // Matches an empty text, the fallback words, and any brace left over from a placeholder
        // that was not filled.
        Assert.DoesNotContain(texts, text => Regex.IsMatch(text, "^$|error|UNKNOWN|未知|[{}]"));
    }

    [Fact]
    public void EveryBagAndDailyChestOpensToThingsThatExist()
    {
        Load();
        Assert.All(Data.runeGiftBagInfoList, bag => Assert.Equal(bag.count, bag.GetRewardRuneList().Count));
        // The instance is the one Load has set up, so this has to come after it.
        var config = GameConfig.GetInstance();
        Reward[] rewards =
        [
            .. Data.materialGiftList.SelectMany(bag => bag.GetRewardList()),
            .. Data.dailyTaskBoxInfoList.SelectMany(chest => chest.GetRewardList()),
            .. config.GetShopFixedItemList().Select(goods => goods.reward),
            .. config.GetBCRewardList().SelectMany(difficulty => difficulty),
        ];
        // A reward whose ID has no row still gets a name, one with 未知 in it, so nothing would
        // throw without this check.
        Assert.DoesNotContain(rewards, reward => reward.GetName().Contains("未知"));
    }

    static void Load()
    {
        GameConfig.Init("tessarconfig");
        Data.Init("telmdata.db");
    }

    /// <summary>
    /// GetFields returns public fields only, and static ones are dropped because they are not
    /// tables.
    /// </summary>
    static IEnumerable<FieldInfo> TableFields() => typeof(LocalData).GetFields().Where(field => !field.IsStatic);

    /// <summary>
    /// The cast to IEnumerable lets lists and dictionaries be counted alike; a public field of any
    /// other kind would make it fail.
    /// </summary>
    static IEnumerable<object> Rows(FieldInfo table) => ((IEnumerable)table.GetValue(Data)!).Cast<object>();
}
