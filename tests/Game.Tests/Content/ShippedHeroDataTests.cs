/*
 * Loads the compiled database before each test and reads it through the game's own classes, so the
 * derived rows and the code that turns them into text are tested together. Most tests state a rule
 * over whole lists, such as heroes, treasures or computer players; a few pin down single rows with
 * their numbers. MainSkill and Strength reduce a hero or a skill to something that can be
 * compared.
 */
namespace Lampshore.Tests.Content;

/// <summary>The compiled tables as the game reads them: what the rules derived, and the texts that the game builds from them.</summary>
public sealed class ShippedHeroDataTests : EngineTest
{
    public ShippedHeroDataTests() => Data.Init("telmdata.db");

    static LocalData Data => GameManager.localdata;

    [Fact]
    public void EveryHeroAdvancesToOrangeAndGainsWithEachStep()
    {
        // Orange is left out because it has no further step; for the others the advanced form must
        // exist and be one quality higher.
        foreach (var hero in Data.herolist.Where(hero => hero.quality < Quality.Orange))
        {
            var next = hero.GetAdvancedHeroInfo()!;
            Assert.Equal((hero.quality + 1, hero.qualified, hero.personal), (next.quality, next.qualified, next.personal));
            Assert.True(next.hp > hero.hp && next.att > hero.att && next.def > hero.def, next.name);
            // Health, attack and defence must grow strictly, but a skill may keep its strength
            // from one step to the next.
            Assert.True(Strength(MainSkill(next)) >= Strength(MainSkill(hero)), next.name);
        }

        // Worked numbers for one hero and a later form. Skill damage grows by 1.08 twice and is
        // rounded to a multiple of five: 100 would give 116.64, then 23 fives, so 115. The buff
        // values below are not held to fives.
        var born = Data.GetHeroInfo(102)!;
        var guard = Data.GetHeroInfo(3102)!;
        Assert.Equal(("铁卫·魂", (int)Math.Round(born.hp * 1.13)), (guard.name, guard.hp));
        Assert.Equal(
            MainSkill(born).damagevalue.Select(value => 5 * (int)Math.Round(value * 1.08 * 1.08 / 5)), MainSkill(guard).damagevalue);
        Assert.Equal([251, 274, 303], MainSkill(guard).bufflist.Single().buffvalue);
    }

    /// <summary>
    /// Forms of one hero share the same personal value, so one treasure is measured against all of
    /// them, the orange one included.
    /// </summary>
    [Fact]
    public void ATreasureBeatsEveryFormOfItsHero() => Assert.All(Data.herolist, hero =>
        Assert.True(Strength(Data.GetSkillInfo(Data.GetPersonalEquipById(hero.personal)!.skill)!) > Strength(MainSkill(hero)), hero.name));

    /// <summary>
    /// With an attack of 100 the percentage and the amount in brackets are the same number, so {0}
    /// fills both places. The healing row has its numbers written out, and string.Format then
    /// ignores the damage value.
    /// </summary>
    [Theory]
    [InlineData(202, "对攻击距离内的3名敌人造成攻击x{0}%({0})的伤害，附带眩晕")]
    [InlineData(122, "对2至3名随机敌人造成攻击x{0}%({0})的伤害，附带防御降低")]
    [InlineData(711, "对攻击距离内的所有敌人造成攻击x{0}%({0})的伤害，附带攻击降低、护盾")]
    [InlineData(612, "所有我方英雄每秒回复攻击力x43%(43)体力,持续5秒")]
    public void ATreasureSaysWhatItDoes(int treasure, string text)
    {
        var skill = Data.GetSkillInfo(Data.GetPersonalEquipById(treasure)!.skill)!;
        Assert.Equal(string.Format(text, skill.damagevalue[0]), skill.GetPersonalDes(att: 100, level: 1));
    }

    [Fact]
    public void AStarSkillThatComesWithTheMainSkillNamesThatSkillsTargets()
    {
        foreach (var hero in Data.herolist)
        {
            // A gift of the kind ENHANCE works along with the main skill, so its first buff must
            // have that skill's kind of target. The hero's name is in both tuples only to show up
            // in a failure.
            var gifts = hero.starskilllist.Where(gift => gift.isskill).Select(gift => Data.GetSkillInfo(gift.id)!);
            foreach (var gift in gifts.Where(gift => gift.usetype == UseType.ENHANCE))
                Assert.Equal((hero.name, MainSkill(hero).targettype), (hero.name, gift.bufflist[0].targettype));
        }
        int slow = Data.GetHeroInfo(312)!.starskilllist[1].id; // with the third star, when the lightning strikes five
        Assert.StartsWith("5名随机敌方英雄", Data.GetSkillInfo(slow)!.GetDescribeValueByStar(1, 100, false));
    }

    [Fact]
    public void NoTextThatTheGameBuildsIsEmptyOrKeepsAGap()
    {
        string[] texts =
        [
            .. Data.skilllist.Concat(Data.chessSkillList).Select(skill => skill.GetDescribeValueByStar(3, 100, false)),
            .. Data.personalequiplist.Select(treasure => Data.GetSkillInfo(treasure.skill)!.GetPersonalDes(100, 60)),
            .. Data.personalequiplist.Select(treasure => treasure.effectDes),
            .. Data.heroTalentList.Select(talent => talent.attributeAdd.GetDescribe(false, 0, true, false, 0, true, false)),
            .. Data.magicCardList.Select(card => card.GetAttributeDes(false, MagicCardSelectType.Rank)),
            .. Data.localEquipInfoList.Select(piece => piece.GetUbbEffectDes(3, false, true)),
        ];
        // Refuses an empty text, a brace left from a placeholder, a bare lower-case tag such as
        // <name>, and the words "error" and "未知", which means unknown.
        Assert.All(texts, text => Assert.DoesNotMatch(@"^$|[{}]|<[a-z]+>|error|未知", text));
    }

    [Fact]
    public void ComputerPlayersDifferAndGrowWithTheirRank()
    {
        // Sorted by rank, so the first deck belongs to the lowest player and the last to the
        // highest; the checks at the end rely on this.
        var decks = Data.ailist.OrderBy(player => player.rank).Select(player => Data.GetBaseBagCard(player.cardgroup)!).ToList();
        Assert.Distinct(Data.ailist.Select(player => player.name));
        // The ids are sorted before they are joined, so two decks with the same heroes in another
        // order count as equal.
        Assert.Distinct(decks.Select(deck => string.Join(',', deck.Select(card => card.id).Order())));
        Assert.All(Data.ailist, player => Assert.True(Data.IsNameOK(player.name)));
        // A list that equals its own sorted copy never falls. Equal levels are allowed, and only
        // the first card of each deck is looked at.
        Assert.Equal(decks.Select(deck => deck[0].lv).Order(), decks.Select(deck => deck[0].lv));
        Assert.All(decks, deck => Assert.Contains(deck, card => Data.GetHeroInfo(card.id)!.vocation == VocationType.WARRIOR));
        Assert.All(decks[0], card => Assert.True(Data.GetHeroInfo(card.id)!.quality <= Quality.Blue));
        Assert.All(decks[^1], card => Assert.Equal(Quality.Orange, Data.GetHeroInfo(card.id)!.quality));
    }

    [Fact]
    public void TheTestTuningOnlyChangesTheKindOfBuild()
    {
        GameConfig.Init("tessarconfig");
        // The reference must be taken before the second Init, after which GetInstance gives the
        // test tuning.
        var shipped = GameConfig.GetInstance();
        Assert.Equal((TestType.NormalPlay, GameType.ITEMPAY, 60), (shipped.testType, shipped.gametype, shipped.MaxCardLevel));

        GameConfig.Init("tessarconfigtest");
        // Levels out the one permitted difference; any other setting that differs then shows up in
        // the JSON.
        shipped.testType = TestType.Kaldor;
        Assert.Equal(Json.Write(shipped), Json.Write(GameConfig.GetInstance()));
    }

    static SkillInfo MainSkill(HeroInfo hero) => Data.GetSkillInfo(hero.skilllist[0])!;

    /// <summary>
    /// A rough measure for comparing only: it adds damage and buff values over all levels, whatever
    /// their units. Damage of 100 and 110 with a buff of 5 gives 215.
    /// </summary>
    static int Strength(SkillInfo skill) => skill.damagevalue.Sum() + skill.bufflist.Sum(buff => buff.buffvalue.Sum());
}
