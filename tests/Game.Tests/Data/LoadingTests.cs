/*
 * Tests how the design database becomes the lists behind Data, from files that cannot be opened to
 * cells with odd contents. A test writes rows with Table, which takes a table name, the column
 * names and one string per row, with semicolons between columns. It then calls Load, or Data.Init
 * with a file name, and compares the loaded objects or the DesignDataException. Rows have to be in
 * place before loading, because once a load has succeeded a further Init is ignored.
 */
using System.Numerics;

namespace Lampshore.Tests.Data;

public sealed class LoadingTests : DesignTest
{
    [Theory]
    [InlineData("absent.db")]
    [InlineData("empty.db")]
    public void AMissingOrEmptyFileStopsTheStart(string file)
    {
        // Only empty.db is written, so the absent.db case meets a path with no file behind it.
        File.WriteAllBytes(PathOf("empty.db"), []);
        Assert.Equal($"游戏数据 {file} 缺失或为空，请重新安装游戏。", Assert.Throws<DesignDataException>(() => Data.Init(file)).Message);
        Assert.Equal(["没有找到data"], TakeLog());
        // The flag has to stay false after a failure, or the next Init would be skipped as already
        // done.
        Assert.False(Data.HasInited);
    }

    [Fact]
    public void SoDoesAFileThatIsCutShortOrNoDatabase()
    {
        byte[] whole = File.ReadAllBytes(PathOf(FileName));
        // Half a file and ten bytes stand for a broken download. The reversed bytes keep the full
        // length, so a check of the size alone would not catch them.
        foreach (byte[] damaged in (byte[][])[whole[..(whole.Length / 2)], whole[..10], [.. whole.Reverse()]])
        {
            File.WriteAllBytes(PathOf("damaged.db"), damaged);
            Assert.StartsWith("游戏数据 damaged.db 已损坏", Assert.Throws<DesignDataException>(() => Data.Init("damaged.db")).Message);
        }
    }

    [Theory]
    [InlineData("DELETE FROM Hero", "没有任何英雄")]
    [InlineData("DROP TABLE Tips", "表 Tips")]
    [InlineData("ALTER TABLE Hero DROP COLUMN Hp", "表 Hero 第 1 行 Hp 列")]
    public void SoDoesADatabaseThatLacksSomething(string damage, string named)
    {
        // The damage is done before Load. The starting database already has a hero, which is why a
        // dropped column can be reported at row 1.
        Execute(damage);
        Assert.Contains(named, Assert.Throws<DesignDataException>(Load).Message);
    }

    [Theory]
    [InlineData("Hero", "Hp", "5", "")]
    [InlineData("Hero", "Hp", "5", "4294967301")]
    [InlineData("Hero", "AttackCD", "1", "fast")]
    [InlineData("Hero", "Skill", "1, 2", "1,2,")]
    [InlineData("Hero", "HeadOffset", "0", "1")]
    [InlineData("Hero", "Property", "1,2,3,4,5", "1,2,3,4,5,6")]
    [InlineData("Buff", "ID", "7", "7")]
    [InlineData("Skill", "BuffList", "0,-1", "12")]
    [InlineData("CardGroup", "Card", "101-1", "999-1")]
    [InlineData("LevelReward", "Reward", "1,0,5/2,0,5", "1,0,5/2,0")]
    [InlineData("LevelUpCard", "Rate", "0.5", "NaN")]
    [InlineData("Rune", "AddValue", "1,2,3,4,5", "1")]
    [InlineData("SignInInfo", "Rewards", "{}", "[{")]
    [InlineData("SignInInfo", "Rewards", "", """[{"position":1}]""")]
    public void ABadCellIsNamedByTableRowAndColumn(string table, string column, string good, string bad)
    {
        // The good row comes first, so the message has to say row 2 and rows count from 1. Each
        // bad cell breaks one rule: 4294967301 is 2^32 + 5 and would pass as 5 if it were cut to
        // 32 bits, the second Buff 7 repeats an ID, and buff 12 and hero 999 refer to rows that do
        // not exist.
        Table(table, column, good, bad);
        Assert.Contains($"表 {table} 第 2 行 {column} 列", Assert.Throws<DesignDataException>(Load).Message);
    }

    [Fact]
    public void ASecondLoadDoublesNothing()
    {
        Table("Buff", "ID", "1");
        Table("Tips", "Id", "");
        // The empty Tips cell makes this load fail. The counts of 1 at the end show that nothing
        // read during the failed attempt is left over.
        Assert.Throws<DesignDataException>(Load);

        Table("Tips", "Id", "1");
        Data.Init(FileName);
        // No file of this name was created, yet nothing is thrown: with data already loaded, Init
        // returns early and the path stays that of the first file.
        Data.Init("another.db");
        Assert.Equal((1, 1, 1, PathOf(FileName)), (Data.herolist.Count, Data.buffDic.Count, Data.baseTips.Count, Data.localDataPath));
    }

    [Theory]
    [InlineData(GameNetType.LOCAL, "3 2 1", "1 2", "GiftBtn")]
    [InlineData(GameNetType.INTERNET, "9", "0 2", "SettingBtn")]
    public void TheNetworkModeChoosesOpponentsCommandersAndFeatures(GameNetType mode, string opponents, string commanders, string feature)
    {
        GameManager.gamenettype = mode;
        // Rows 2 and 3 share rank 2, so the expected order 3 2 1 needs the higher rank first and
        // then the higher score.
        Table("AI", "ID; Rank; Score", "1; 1; 90", "2; 2; 10", "3; 2; 20");
        Table("NetAI", "ID; ChessPlayer", "9; 1");
        Table("ChessPlayerInfo", "ID", "0", "1", "2");
        Table("GuideLock", "Name; LockType", "GiftBtn; 3", "SettingBtn; 3", "HeroBtn; 2");
        Load();
        Assert.Equal(opponents, string.Join(' ', Data.ailist.Select(ai => ai.id)));
        Assert.Equal(commanders, string.Join(' ', Data.chessPlayerList.Select(commander => commander.id)));
        // In INTERNET mode the opponent's row asks for commander 1, which that mode leaves out, so
        // it gets the first commander on the list, 0.
        Assert.Equal(Data.chessPlayerList[0].id, Data.ailist[0].chessplayer);
        Assert.Equal(feature, Data.GetGuideListByType(3).Single().name);
    }

    [Fact]
    public void OfTwoRowsWithOneIdTheFirstIsFound()
    {
        // Unlike a repeated Buff ID, a repeated Hero ID is accepted, and the lookup returns the
        // row that stands first.
        Table("Hero", "ID; Name", "7; 甲", "7; 乙");
        Assert.Equal("甲", Load().GetHeroInfo(7)!.name);
        Assert.Null(Data.GetHeroInfo(8));
    }

    [Fact]
    public void UnitsKeepTheirDefaultsWhereACellSaysNothing()
    {
        // Property is given in percent and fills from the left: 50,40 becomes .5 and .4, and the
        // other three values keep their defaults. A 0 in HeadOffset or DeadVoice means nothing is
        // set, and a CanUse of 2 counts as false.
        Table("Hero", "Property; HeadOffset; DeadVoice; CanUse; StarSkill; Weapon", "50,40; 0; 0; 2; 3,1/4,0; ");
        Table("Monster", "Boss; HeadOffste", "2; 0.1,1.2", "0; ");
        var hero = Load().herolist[0];
        Assert.Equal([.5f, .4f, .2f, .3f, 0], hero.propertylist);
        Assert.Equal((new Vector2(0, .65f), "", false), (hero.headoffste, hero.deadvoice, hero.canuse));
        Assert.Equal([new(3, true), new(4, false)], hero.starskilllist);
        // An empty Weapon cell gives a list with one empty string, not an empty list.
        Assert.Equal([""], hero.weapon);
        Assert.Equal(
            [(true, .8f, new(.1f, 1.2f)), (false, .6f, new Vector2(0, .65f))],
            Data.monsterList.Select(monster => (monster.boss, monster.scale, monster.headoffste)));
    }

    [Fact]
    public void SkillsShareTheirBuffs()
    {
        // In Extra the unreadable x is dropped, leaving .5 and 2, while in the Skill row's
        // BuffList the 0 is skipped.
        Table("Buff", "ID; Extra", "12; 0.5,x,2");
        Table("Skill", "ID; BuffList", "1; 0,12");
        Table("ChessPlayerSkill", "ID; BuffList", "1; 12");
        // Both skills hold the very same BuffInfo object, so a change made through one of them
        // shows in the other.
        Assert.Same(Load().GetSkillInfo(1)!.bufflist.Single(), Data.GetChessSkill(1)!.bufflist.Single());
        Assert.Equal([.5f, 2], Data.GetBuffInfoById(12)!.extraList);
    }

    [Fact]
    public void ADecksCardsAreOrderedByCostAndKeepTheirTreasures()
    {
        Table("Hero", "ID; Cost", "1; 3", "2; 1", "3; 2");
        // Treasure levels match the cards by position in the cell, so they have to be paired
        // before sorting by cost. Card 1 costs 3 and moves last, but keeps its 10.
        Table("CardGroup", "ID; Card; PersonalEquipLv", "1; 1-5,2-6,3-7; 10,20,30");
        Assert.Equal([(2, 6, 20), (3, 7, 30), (1, 5, 10)], Load().GetBaseBagCard(1)!.Select(card => (card.id, card.lv, card.personallv)));
    }

    [Theory]
    [InlineData("", 1, 0)]
    [InlineData("5", 5, 0)]
    [InlineData("x,9", 0, 9)]
    public void AMagicCardsRangeMayBeOpen(string cell, int min, int max)
    {
        // A lone number sets the minimum only, an empty cell gives 1 and 0, and an unreadable part
        // becomes 0 instead of failing the load.
        Table("MagicCard", "RankRange; ChallengeStage", $"{cell}; {cell}");
        var card = Load().magicCardList[0];
        Assert.Equal((min, max, min, max), (card.rankRangeMin, card.rankRangeMax, card.challengeStageMin, card.challengeStageMax));
    }

    [Fact]
    public void ANodesTypeDecidesWhatItsDescriptionMeans()
    {
        // The same column is read as a boss mark for type 0, a reward for type 3, an ID for type 4
        // and weights by ID for type 5. A reward of 0 gives null.
        Table("LevelHero", "Type; TypeDes", "0; boss", "3; 1,0,5", "3; 0", "5; 4,30*5,70", "4; 12");
        var nodes = Load().changeroundlist;
        Assert.Equal((true, "1,0,5", null, 12), (nodes[0].IsBoss, nodes[1].reward!.ToSaveStr(), nodes[2].reward, nodes[4].TypeID));
        Assert.Equal(new Dictionary<int, int> { [4] = 30, [5] = 70 }, nodes[3].RandomEventlist);
    }

    [Fact]
    public void AChestsWeightsBecomeBandsAndItsCopyIsItsOwn()
    {
        Table("BoxInfo", "ID; Probability; PossibleCard; CardProbability; PossibleItem; ItemProbability; CertainCard; Coin; Crystal",
            "1; 600,300,0,100; 0,1,0,1; 5,10,15,20; 1,0,5/2,0,1; 40/3; 0; 50,100; 0");
        var box = new BoxInfo();
        box.Copy(Load().GetBoxInfo(1)!);
        // The weights 600, 300, 0 and 100 add up to bands 1-600, 601-900, none and 901-1000.
        // Single also fails if two bands overlap or a roll falls between them.
        Assert.Equal(
            [Quality.Green, Quality.Green, Quality.Blue, Quality.Blue, Quality.Orange, Quality.Orange],
            new[] { 1, 600, 601, 900, 901, 1000 }.Select(roll => box.Probability.Single(band => band.Value.IsInside(roll)).Key));
        // The flags 0,1,0,1 pick the second and fourth of the chances 5,10,15,20, so only Blue and
        // Orange remain.
        Assert.Equal([new(Quality.Blue, 10), new(Quality.Orange, 20)], box.itemQualityCountPro.ToList());
        Assert.Equal([("1,0,5", 40), ("2,0,1", 3)], box.RewardCountPro.Select(item => (item.Key.ToSaveStr(), item.Value)));
        Assert.Equal((50, 100, 0, 0), (box.MinCoin, box.MaxCoin, box.MaxCrystal, box.itemQualityCount.Count));

        // Copy has to duplicate the dictionary itself; with a shared one, this write would change
        // the loaded table.
        box.Whole[Quality.Green] = 99;
        Assert.Equal(1, Data.GetBoxInfo(1)!.Whole[Quality.Green]);
    }

    [Fact]
    public void RewardCellsHaveTheirOwnWaysOfLeavingThingsOut()
    {
        Table("NewComerGift", "RewardCard", "1,0,1/18,101,1,win/2,0,3");
        Table("LevelUpExp", "Reward1; Reward2; Reward3; RewardIcon", "1,0,5; 0; 2,0,6; a,b,c");
        Table("DailyTaskBox", "Reward", "2,0,9/");
        Table("SignInInfo", "Rewards", """[{"position":3,"rewardType":2,"rewardId":0,"rewardCount":8,"isGood":1}]""");
        // The first reward names no animation and gets idle, while the third repeats the win named
        // before it.
        Assert.Equal(["idle", "win", "win"], Load().comergiftlist[0].animationList);
        // Reward2 is 0 and is left out, but icons go by column, so Reward3 still gets c and not b.
        Assert.Equal([(5, "a"), (6, "c")], Data.explist[0].rewardlist.Select(reward => (reward.count, reward.icon)));
        // The empty piece after the slash is not skipped: it becomes the reward 1,0,1.
        Assert.Equal("2,0,9/1,0,1", Texts(Data.dailyTaskBoxInfoList[0].rewardList));
        var day = Data.signInInfoList[0].rewardList.Single();
        Assert.Equal((3, "2,0,8", true), (day.position, day.reward.ToSaveStr(), day.isGood));
    }
}
