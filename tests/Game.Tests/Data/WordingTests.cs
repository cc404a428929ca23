/*
 * Tests the sentences shown for bonuses, buffs, skills, fates, cards and tasks. Some tests build
 * the object by hand, others write a row and load it, and both compare the finished text. Readable
 * is applied where the raw markup is not the point. Numbers in the rows are mostly indexes into
 * words or values per star, so the expected text shows which entry was picked.
 */
using static Lampshore.Game.AttributeAddValueType;
using Target = Lampshore.Game.AttributeAddTargetType;

namespace Lampshore.Tests.Data;

public sealed class WordingTests : DesignTest
{
    /// <summary>
    /// xUnit creates the class anew for each case, so the monster that the summoning texts name is
    /// written every time.
    /// </summary>
    public WordingTests() => Table("Monster", "ID; Name", "7; 灰狼");

    [Theory]
    [InlineData(ADDATT, Target.ALL, 12.5f, "我方全员攻击力增加12.5%")]
    [InlineData(REDUCEATT, Target.VOCATION, 5, "敌方射手攻击降低5%")]
    [InlineData(ADDHP, Target.RANDOM, 5, "我方随机3人体力值增加5")]
    [InlineData(ROUNDSTARTSHIELD, Target.SELF, 90, "开场获得护盾,抵挡90伤害")]
    [InlineData(ROUNDSTARTSHIELD, Target.ATTRANGEMORETHAN, 90, "我方远程英雄开场获得护盾,抵挡90伤害")]
    [InlineData(LASTDEADHEROREVIVE, Target.ALL, 0, "我方全员最后一个阵亡的英雄立即复活")]
    [InlineData(PROBABILITYREVIVE, Target.SELF, 40, "自身被击败后有25%概率等待2秒后复活并回复最大体力的40%", 2f, 25f)]
    [InlineData(CALLMONSTER, Target.SELF, 0, "自身每回合开始时召唤一只与召唤者等级相同且星级相同的灰狼,持续1回合", 7f, 0f, 0f)]
    [InlineData(CALLMONSTER, Target.SELF, 9, "自身每回合开始时召唤一只9级2星灰狼,召唤者回复其造成伤害30%的体力,持续1回合", 7f, 2f, 30f)]
    [InlineData(ATTACKSPLIT, Target.SELF, 60, "自身普通攻击可同时攻击3名敌方,单次伤害为攻击力x60%", 2f)]
    [InlineData(ADDVOCATIONABILITY, (Target)9, 8, "我方UNKNOWN的未知增加8%")]
    [InlineData(REFRESHCARDFREE, Target.ALL, 2, "每回合2次免费刷新(冒险专有)")]
    [InlineData(NULL, Target.ALL, 2, "我方全员")]
    public void ABonusReadsAsASentence(AttributeAddValueType kind, Target target, float value, string sentence, params float[] extras)
    {
        Load();
        // The target ID is 3 in every case and is read by target type: as the shooter for
        // VOCATION, as three people for RANDOM. The extras depend on the kind: a summon takes
        // monster, star and healing percent, where star 0 means the same as the summoner, and a
        // split attack adds 1 to its 2 for three enemies.
        var bonus = new AttributeAdd { addtype = kind, targettype = target, targetid = 3, addvalue = value, extraValueList = [.. extras] };
        Assert.Equal(sentence, Readable(bonus.GetDescribe()));
    }

    [Fact]
    public void ABonusHasShorterFormsToo()
    {
        var bonus = new AttributeAdd { addtype = REDUCEDEF, targettype = Target.ALL, addvalue = 15 };
        // A value of 0 means the bonus's own 15, while 20 replaces it; reverse flips the sign.
        Assert.Equal(("-15%", "+20%"), (bonus.GetValueText(false, 0, reverse: false), bonus.GetValueText(false, 20, reverse: true)));
        Assert.Equal("防御降低9%", bonus.GetDescribe(usenumberfont: false, customvalue: 9, havetarget: false));
        // Levels count from 1, so level 2 picks out 7.5 in green and greys the other.
        Assert.Equal(
            "敌方全员防御降低[color=#999999]5%[/color]/[color=#00FF66]7.5%[/color]",
            GameManager.GetAttributeAddAllLevelValueDescribe(bonus, [5, 7.5f], currentLevel: 2));
    }

    [Fact]
    public void EveryKindOfBonusAndBuffHasWordsWithNoGapLeft()
    {
        // GetValues sorts by value, and Skip(1) leaves out the lowest entry of each enum.
        var bonuses = Enum.GetValues<AttributeAddValueType>().Skip(1).Select(kind => new AttributeAdd { addtype = kind }).ToList();
        var buffs = Enum.GetValues<BuffType>().Skip(1).Select(kind => new BuffInfo { bufftype = kind, buffvalue = [1, 2] }).ToList();
        (Enum Kind, string Text)[] texts =
        [
            .. bonuses.SelectMany(bonus => new[] { bonus.NewGetDescribe(), bonus.GetDescribe(), bonus.GetDescribe(ishave: false) },
                (bonus, text) => (bonus.addtype, text)),
            .. buffs.Select(buff => (buff.bufftype, buff.GetBuffStr(1, true, true, "%", 1) + buff.GetBuffStr(true) + buff.GetBuffName()
                + buff.GetChangeValueDescribe(2, false))),
        ];
        Assert.All(texts, worded => Assert.DoesNotMatch("^$|error|[{}]", worded.Text));
    }

    [Fact]
    public void BonusesOfOneKindAndTargetAddUp()
    {
        AttributeAdd[] bonuses = [Bonus(ADDATT, 0, 10), Bonus(ADDDEF, 0, 1), Bonus(ADDATT, 0, 5), Bonus(ADDATT, 1, 2)];
        // Bonuses merge only if both kind and target ID agree, and the sums keep the order of
        // first appearance.
        Assert.Equal([15, 1, 2], GameManager.MergeAttributeAdd(bonuses).Select(sum => sum.addvalue));
        // The sum goes into a new object; adding into the first bonus would change the caller's
        // data.
        Assert.Equal(10, bonuses[0].addvalue);

        static AttributeAdd Bonus(AttributeAddValueType kind, int target, float value) =>
            new() { addtype = kind, targetid = target, addvalue = value };
    }

    [Theory]
    [InlineData(BuffType.STUN, 0, 2, "1名随机敌方英雄眩晕2秒")]
    [InlineData(BuffType.ADDATTPER, 30, 999, "1名随机敌方英雄攻击提升30%持续整场战斗")]
    [InlineData(BuffType.LOSEHPBYTIME, 20, 3, "1名随机敌方英雄每秒损失攻击力x20%(30)的体力,持续3秒")]
    [InlineData(BuffType.REDUCESP, 290, 0, "1名随机敌方英雄损失29%技能值")]
    public void ABuffReadsAsASentence(BuffType kind, int value, float time, string sentence)
    {
        var buff = new BuffInfo
        {
            bufftype = kind, targettype = TargetType.RANDOMENEMY, targetvalue = [1], buffvalue = [value], bufftime = [time],
        };
        // Star 3 is asked for, but each list has one entry, which then serves for all stars. A
        // time of 999 reads as the whole battle, 20% of attack 150 gives the 30 in brackets, and
        // 290 stands for 29%.
        Assert.Equal(sentence, buff.GetBuffStr(star: 3, isWhite: false, convert: false, "%", att: 150));
    }

    [Fact]
    public void ABuffsLevelLineNamesOnlyWhatChanges()
    {
        var stun = new BuffInfo { bufftype = BuffType.STUN, targetvalue = [1, 2], buffvalue = [1], bufftime = [2, 2.5f] };
        var rally = new BuffInfo { bufftype = BuffType.ADDATTPER, targetvalue = [1, 2], buffvalue = [6, 8], bufftime = [999] };
        Assert.Equal("等级2: 击晕2人持续2.5秒", Readable(stun.GetChangeValueDescribe(2, needShowLevel: true)));
        // The time of 999 is not mentioned, and level 3 has no entry beyond the second, so nothing
        // changes and the text is empty.
        Assert.Equal(["提升8%攻击力", ""], new[] { 2, 3 }.Select(level => Readable(rally.GetChangeValueDescribe(level, needShowLevel: false))));
    }

    [Theory]
    [InlineData(2, 0, 1, 150)]
    [InlineData(2, 0, 3, 170)]
    [InlineData(5, 0, 1, 200)]
    [InlineData(1, 80, 1, 80)]
    public void ASkillsAmountFollowsStarLevelAndAttack(int star, int att, int level, int amount) =>
        Assert.Equal(amount, new SkillInfo { damagevalue = [100, 150, 200], rankPer = 10 }.GetDamageValueByStar(star, att, level));

    [Theory]
    [InlineData("1; 120; 3; 0", "每隔8秒所有敌方英雄造成伤害", "每隔8秒\n对所有敌方英雄造成攻击x120%(60)的伤害")]
    [InlineData("1; 0; 1; 0", "所有敌方英雄", "对所有敌方英雄")]
    [InlineData("3; 1,2,3,0,0,0; 2; 0", "回合开始时召唤灰狼至战场", "回合开始时\n召唤2只与召唤者等级相同且星级相同的灰狼")]
    [InlineData("0; 0; 1; 5,5", "所有敌方英雄自身冰冻,自身冰冻", "自身冰冻3秒\n自身冰冻3秒")]
    public void ASkillHasATitleAndAText(string row, string title, string text)
    {
        Table("Buff", "ID; BuffType; TargetType; BuffTime", "5; 17; 11; 2,3");
        // The shared tail gives an interval of 8, which only use type 3 mentions, and a 7 that the
        // summon reads as its monster. Star 2 then picks the second entry of a list, such as 3
        // seconds from 2,3.
        Table("Skill", "DamageType; DamageValue; UseType; BuffList; UseValue; TargetType; TargetValue", row + "; 8; 10; 7");
        var skill = Load().skilllist[0];
        Assert.Equal(title, skill.GetDescribeTitle(showname: false, convert: false));
        Assert.Equal(text, Readable(skill.GetDescribeValueByStar(star: 2, att: 50, convert: false)));
    }

    [Theory]
    [InlineData("造成攻击{0}{1}({2})", "造成攻击x50%(100)")]
    [InlineData("开场{0}B5", "开场自身冰冻2秒")]
    [InlineData("开场{0}B6", "")]
    public void ATreasuresTextIsATemplate(string template, string text)
    {
        Table("Buff", "ID; BuffType; TargetType; BuffTime", "5; 17; 11; 2,3");
        Load();
        // Level 3 turns 40 into 40 + 2 * 5 = 50%, which is 100 at attack 200. B5 after a
        // placeholder names the buff that fills it and is itself removed from the text.
        Assert.Equal(text, new SkillInfo { des = template, damagevalue = [40], rankPer = 5 }.GetPersonalDes(att: 200, level: 3));
        // An unknown buff empties the whole text and leaves one log line; the other templates must
        // log nothing.
        Assert.Equal(text == "" ? ["描述中的BuffID 配错了"] : [], TakeLog());
    }

    [Fact]
    public void ASkillAndItsBuffsNameTheTargetsOfTheirStar()
    {
        Table("Buff", "ID; BuffType; TargetType; TargetValue; BuffTime", "5; 17; 4; 2,3; 2");
        Table("Skill", "DamageType; DamageValue; UseType; BuffList; TargetType; TargetValue", "1; 120,150; 1; 5; 4; 2,3");
        var skill = Load().skilllist[0];
        // The buff counts its targets by the skill's star as well, so both lines say 3. Its single
        // time of 2 serves star 2 too.
        Assert.Equal("对3名随机敌方英雄造成攻击x150%(75)的伤害\n3名随机敌方英雄冰冻2秒",
            Readable(skill.GetDescribeValueByStar(star: 2, att: 50, convert: false)));
    }

    [Theory]
    [InlineData(true, false, "[color=#FF8400]同路[/color][color=#384064]-阵上有2名法师时,自身攻击力增加8%[/color]")]
    [InlineData(true, true, "[color=#999999]同路-阵上有2名法师时,自身攻击力增加8%[/color][color=#FE6C6C](上阵后激活)[/color]")]
    [InlineData(false, false, "[color=#999999]同路-阵上有2名法师时,自身攻击力增加8%[/color][color=#FE6C6C](未激活)[/color]")]
    public void AFateSaysWhetherItHolds(bool met, bool onBench, string text)
    {
        Table("Fate", "Name; AddType; AddValue; TargetID; UseCondition", "同路; 3; 8; 4; 2");
        // Only a fate that is met by a hero already in play gets the bright colours. On the bench
        // it is grey with a different hint from the one for an unmet fate.
        Assert.Equal(text, Readable(Load().fatelist[0].GetDescribe(met, onBench)));
    }

    [Theory]
    [InlineData("1; 3", false, "我方全员攻击力增加6%")]
    [InlineData("2; 3", true, "我方全员攻击力增加9%")]
    [InlineData("1; 0", false, "自身冰冻2秒\n自身冰冻2秒")]
    [InlineData("3; 3", false, "白话")]
    public void AMagicCardDescribesItsBonusOrItsBuffs(string row, bool fromBoss, string text)
    {
        Table("Buff", "ID; BuffType; TargetType; BuffTime", "5; 17; 11; 2,3");
        Table("MagicCard", "UseType; AddType; TargetType; RankValue; BossValue; BuffList; Des", row + "; 2; 6; 9; 5,5; 白话");
        // Type 3 shows the plain Des, and an AddType of 0 lists the buffs, one line for each entry
        // even when repeated. Otherwise the bonus is described with 6, or with 9 when it comes
        // from a boss.
        Assert.Equal(text, Readable(Load().magicCardList[0].GetAttributeDes(fromBoss, MagicCardSelectType.RankShow)));
    }

    [Theory]
    [InlineData("10; {1}关{0}次; 41", "3-1关2次")]
    [InlineData("46; {0}个{1}到{2}; 1,2", "2个普通到稀有")]
    [InlineData("36; {0}场{1}名{2}; 4,5", "2场4名支援")]
    [InlineData("31; 升到{0}; ", "升到灯芯")]
    [InlineData("14; {0}次; ", "2次")]
    [InlineData("54; 登录{0}; ", "登录{0}")]
    [InlineData("999; {0}; ", "")]
    public void ATasksTypeDecidesWhatFillsItsText(string row, string text)
    {
        Table("Rank", "ID; Name", "2; 灯芯");
        // The three tables name their columns differently, but the same row has to give the same
        // sentence. Placeholder 0 takes the count and 1 the FinishType, where stage 41 reads as
        // 3-1. Type 31 uses the count as a rank ID, 54 keeps its braces, and an unknown type gives
        // no text.
        Table("Task", "TaskType; Desc; FinishType; FinishCount", row + "; 2");
        Table("BoxTasks", "TaskType; Des; TypeExtra; Condition", row + "; 2,9");
        Table("Achievement", "Type; Desc; FinishType", row);
        Load();
        Assert.All([Data.tasklist[0].GetDes(), Data.boxtasklist[0].GetNote(), Data.achievementlist[0].GetDes(tier: 1)],
            worded => Assert.Equal(text, Readable(worded)));
    }

    [Theory]
    [InlineData("0; 0", "任意英雄[/color]")]
    [InlineData("2; 4", "[color=#12FFFB]稀有 <img src='ui://Lib/tubiao_fashi' width='66%' height='66%'/>法师[/color]")]
    public void AMissionSaysWhomItAsksFor(string row, string text)
    {
        Table("SendMission", "HeroQuality; HeroSoldierType", row);
        // Compared without Readable, so the colour and the icon tag are checked as well.
        Assert.Equal(text, Load().sendmissionlist[0].GetConditionDes());
    }
}
