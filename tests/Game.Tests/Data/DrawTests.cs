/*
 * Checks the random choices made from design data: heroes, opponents, names, activities, bags and
 * chests. Each test writes the few rows it needs with Table, calls Load, since changed rows count
 * only once they are loaded, and collects the different results with Outcomes. Comparing that
 * whole set proves two things at once: nothing outside it was drawn, and nothing in it is out of
 * reach.
 */
namespace Lampshore.Tests.Data;

public sealed class DrawTests : DesignTest
{
    [Fact]
    public void HeroDrawsTakeUsableBaseHeroesAndFallBackOnTheFirstHero()
    {
        Table("Hero", "ID; Quality; CanUse", "101; 1; 1", "102; 1; 1", "103; 2; 1", "104; 2; 0", "2101; 2; 1", "105; 3; 1");
        Load();
        // The chances belong to qualities 1, 2 and 3 in turn. Hero 104 is not usable and 2101 is
        // no base hero, which leaves 103 and 105. In the next line the chance falls on quality 4,
        // which nobody has, so the first hero steps in.
        Assert.Equal([103, 105], Outcomes(() => Data.GetHeroIdByQualityProbability([0, 50, 50])));
        Assert.Equal([101], Outcomes(() => Data.GetHeroIdByQualityProbability([0, 0, 0, 50])));
        // Quality 2 is a lower limit here, so 105 with quality 3 may come too. The search for an
        // equal hero in the next line is less strict about use: it finds 104, but not 103 itself.
        Assert.Equal([103, 105], Outcomes(() => Data.RandHeroByQuality(2)!.id));
        Assert.Equal((104, null), (Data.GetHeroInfoQualityAndCost(103, [])?.id, Data.GetHeroInfoQualityAndCost(103, [104])));
    }

    [Theory]
    [InlineData(14, 13, 15)]
    [InlineData(15, 14, 17)]
    public void OpponentsComeFromNearbyRanks(int rank, int lowest, int highest)
    {
        LoadLadder();
        Account.rank = rank;
        Assert.Equal(Enumerable.Range(lowest, highest - lowest + 1), Outcomes(() => Data.GetPKTargetList(1).Single().rank));
        Assert.Equal([4], Outcomes(() => Data.GetPKTargetList(4).Distinct().Count()));
        // Nine are more than the neighbourhood holds: ranks 14 to 17 have two opponents each, so
        // eight. The answer is then the whole ladder.
        Assert.Equal(Data.ailist.Count, Data.GetPKTargetList(9).Count);
    }

    [Theory]
    [InlineData(2, 0)]
    [InlineData(3, 1)]
    public void AWinningStreakBringsOneOpponentOfThePlayersBestRank(int wins, int met)
    {
        LoadLadder();
        Win(wins);
        Account.rank = 10;
        Account.highestRank = 15;
        Assert.Equal([4], Outcomes(() => Data.GetPKTargetList(4).Count));
        // The opponent of rank 15 takes one of the four places and does not add a fifth. After two
        // wins nobody of that rank appears, so it is out of reach of rank 10 by itself.
        Assert.Equal([met], Outcomes(() => Data.GetPKTargetList(4).Count(ai => ai.rank == 15)));
    }

    [Fact]
    public void ItDoesSoEvenWhenNobodyIsNear()
    {
        LoadLadder();
        Win(3);
        Account.rank = 10;
        Account.highestRank = 15;
        // The candidates are passed in and lie between ranks 14 and 16, none of them near rank 10.
        // The only place goes to the best rank.
        Assert.Equal(15, Data.GetPKTargetList(1, Data.GetPKTargetList(14, 16)).Single().rank);
    }

    [Fact]
    public void RandomNamesAvoidBannedWordsAndOpponents()
    {
        // A 0 leaves that half of the row out. Of the remaining pairs 小灯 is an opponent, 老船 is
        // banned as a whole and 坏 is banned in any pair, which leaves two.
        Table("Name", "Name01; Name02", "小; 灯", "老; 0", "坏; 船");
        Table("WrongName", "Name", "坏", "老船");
        Table("AI", "Name", "小灯");
        Assert.Equal(["小船", "老灯"], Outcomes(Load().RandomName));
    }

    [Fact]
    public void WhenNoNameCanPassItEndsInDigits()
    {
        Assert.Matches(@"^\d+$", Load().RandomName());
        Table("Name", "Name01; Name02", "小; 灯");
        Table("AI", "Name", "小灯");
        Assert.Matches(@"^小\d+$", Load().RandomName());
    }

    [Fact]
    public void ASpendingActivityIsOneWholeGroup()
    {
        Table("CoinCost", "Id; Group", "1; 1", "2; 2", "3; 1");
        Load();
        // Rows 1 and 3 share a group and come together, in table order; row 2 is a group of its
        // own.
        Assert.Equal(["13", "2"], Outcomes(() => string.Concat(Data.RandomMouldDataList(Data.coinCostList).Select(tier => tier.id))));
        Assert.Empty(Data.RandomMouldDataList(Data.diamondCostList));
    }

    /// <summary>
    /// In the first row 5 units go to 2 kinds as 3 and 2, the larger share to the kind drawn first,
    /// and rate 0 keeps material 3 out. In the second, 9 kinds are cut to the 2 there are, so even
    /// rate 0 gets its turn. Fewer than 2 units count as 2, which explains the last three rows.
    /// Without a list, the Material table supplies the kinds.
    /// </summary>
    [Theory]
    [InlineData("1,2,3; 5,5,0; 2; 5", "24,1,3/24,2,2", "24,2,3/24,1,2")]
    [InlineData("1,2; 1,0; 9; 1", "24,1,1/24,2,1")]
    [InlineData("3; 1; 1; 0", "24,3,2")]
    [InlineData("; ; 1; 1", "24,7,2")]
    public void AMaterialBagSharesItsUnitsAmongDifferentMaterials(string row, params string[] openings)
    {
        Table("Material", "ID", "7");
        Table("MaterialGift", "MaterialId; MaterialRate; TypeCount; MaterialCount", row);
        Load();
        Assert.Equal(openings, Outcomes(() => Texts(Data.GetMaterialGiftRewardList(0))));
    }

    [Fact]
    public void ARuneBagKeepsToItsColourItsKindsAndItsShareOfTheTopLevel()
    {
        Table("Rune", "ID; Level; ColorType", "1; 1; 1", "2; 1; 1", "3; 1; 1", "4; 2; 1", "5; 2; 1", "6; 1; 2");
        Table("RuneGiftBagInfo", "RuneType; LevelAndRate; Count; TypeCount; HighestLevelMaxCount", "1; 2,60|1,40; 6; 2; 1");
        var bag = Load().runeGiftBagInfoList[0];
        Assert.Equal([6], Outcomes(() => bag.GetRewardRuneList().Count(rune => rune.ColorType == ColorRune.red)));
        Assert.Equal(2, Outcomes(() => bag.GetRewardRuneList().Distinct().Count()).Max());
        // Level 2 has the greater weight, 60 against 40, but its limit of 1 allows a single such
        // rune among the six.
        Assert.Equal([0, 1], Outcomes(() => bag.GetRewardRuneList().Count(rune => rune.Level == 2)));
    }

    [Fact]
    public void ALevelWithoutARuneOfTheBagsColourGivesWayToTheNearest()
    {
        Table("Rune", "ID; Level; ColorType", "1; 1; 1", "2; 3; 1", "3; 4; 2");
        Table("RuneGiftBagInfo", "RuneType; LevelAndRate; Count; TypeCount; HighestLevelMaxCount", "1; 4,100; 1; 1; 1");
        // The only rune of level 4 has another colour. Of the two in the bag's colour, level 3 is
        // nearer to 4 than level 1, so rune 2 is taken.
        Assert.Equal(2, Assert.Single(Load().runeGiftBagInfoList[0].GetRewardRuneList()).ID);
    }

    [Fact]
    public void ADailyChestDrawsCardsAndMaterialsByQuality()
    {
        Table("Hero", "ID; Quality; CanUse", "101; 1; 1", "102; 2; 1");
        Table("Material", "ID; Quality", "7; 1", "8; 3");
        Table("DailyTaskBox", "Degree; Reward", "1; 4,2,5/4,4,1/24,3,6/1,0,50");
        // For cards and materials the middle number is a quality: 2 becomes hero 102, and 3
        // becomes material 8. No hero has quality 4, so the first one steps in. The last reward is
        // passed on unchanged.
        Assert.Equal("4,102,5/4,101,1/24,8,6/1,0,50", Texts(Load().GetDailyTaskBoxInfo(1)!.GetRewardList()));
    }

    [Fact]
    public void AShuffleReachesEveryOrder() =>
        Assert.Equal(["123", "132", "213", "231", "312", "321"], Outcomes(() => string.Concat(GameManager.RandomSort([1, 2, 3]))));

    void LoadLadder()
    {
        // Ids 2 to 41 halved give ranks 1 to 20 with two opponents each; ids 2 and 3 share rank 1.
        Table("AI", "ID; Rank", [.. Enumerable.Range(2, 40).Select(id => $"{id}; {id / 2}")]);
        Load();
    }

    /// <summary>
    /// A first place in the record is what counts as a win.
    /// </summary>
    static void Win(int matches) =>
        Save.rankHistory.AddRange(Enumerable.Range(0, matches).Select(_ => new RankRecordInfo { recordInfo = new() { rankPosition = 1 } }));
}
