/*
 * Tests the questions the game asks of its loaded tables, many of which also depend on the
 * player's save. A test writes a few rows, sets up Save, Account or OpenStages, loads, and
 * compares the IDs or numbers returned. OpenStages takes the stars of stage 1, 2, 3 and so on.
 * Rows are often written out of order on purpose, so a lookup that relied on table order would
 * give a different answer.
 */
namespace Lampshore.Tests.Data;

public sealed class LookupTests : DesignTest
{
    [Fact]
    public void AHeroAdvancesThroughItsFormsUpToOrange()
    {
        Table("Hero", "ID; Quality; Qualified", "101; 1; 1", "2101; 2; 1", "3101; 3; 1", "4101; 4; 1");
        // From the second form on, IDs are the quality times 1000 plus the base ID. GetQuality
        // gives 1 for the base form but 100 plus the quality for later ones, and the last form has
        // no successor, shown here as 0.
        Assert.Equal(
            [(2101, 1, false), (3101, 102, false), (4101, 103, true), (0, 104, true)],
            Load().herolist.Select(form => (form.GetAdvancedHeroInfo()?.id ?? 0, form.GetQuality(), form.NeedChangeSkin())));
        Assert.Equal(Quality.Green, Data.GetHeroInfo(4101)!.GetBaseQuality());
    }

    [Theory]
    [InlineData(2, 0, true)]
    [InlineData(3, 0, false)]
    [InlineData(3, 1, true)]
    [InlineData(4, 3, false)]
    public void ClearingAStageUnlocksItsUnits(int stage, int starsOfThirdStage, bool unlocked)
    {
        Table("Monster", "ChallengeUnLock", $"{stage}");
        Table("Hero", "ID; CanUse; Quality; ChallengeUnLock", $"101; 1; 1; {stage}");
        Save.cardsaves.Add(new() { ID = 101 });
        // A unit needs a star on its own stage: stage 3 is open but has none in the second case,
        // and stage 4 has no entry at all in the last.
        OpenStages(3, 3, starsOfThirdStage);
        Assert.Equal(unlocked, Load().monsterList[0].IsUnLock());
        Assert.Equal(unlocked, Data.GetHeroInfoByQuality(1, checkUnlock: true, containnewcard: true).Count == 1);
        Assert.Single(Data.GetHeroInfoByQuality(1, checkUnlock: false, containnewcard: true));
        // The saved card has nothing but its ID, which makes it a new card, so it vanishes once
        // new cards are not wanted.
        Assert.Empty(Data.GetHeroInfoByQuality(1, checkUnlock: false, containnewcard: false));
    }

    [Fact]
    public void AwakenStagesOpenWithQualityAndLevel()
    {
        Table("Hero", "ID; Quality; Awaken", "101; 2; 1,2,3,4");
        Table("Awaken", "ID; Quality; Lv", "1; 1; 50", "2; 2; 5", "3; 2; 9", "4; 3; 1");
        Save.cardsaves.Add(new() { ID = 101, Level = 5 });
        var hero = Load().herolist[0];
        // A stage of lower quality is open whatever the level, so level 4 already has stage 1 in
        // spite of its 50. Stages of the hero's own quality need their level, and stage 4, of
        // higher quality, stays shut even at 60. Level 0 stands for the saved level, here 5.
        Assert.Equal([1, 2, 3, 2], new[] { 4, 5, 60, 0 }.Select(hero.GetAwakenOpenIndex));
    }

    [Fact]
    public void ABattlesCopyOfABonusLeavesTheTableAlone()
    {
        Table("Talent", "ID; AddValues", "1; 4,8");
        Table("Awaken", "ID; AddValues", "1; 4,8");
        Load().GetHeroTalentById(1)!.Copy().attributeAdd.addvalue = 99;
        // Clearing the list checks more than setting a number does: the copy needs a list of its
        // own, or the table's five values would be gone.
        Data.getHeroAwakenInfo(1)!.Copy().attributeAdd.extraValueList.Clear();
        Assert.Equal((4, 5), (Data.heroTalentList[0].attributeAdd.addvalue, Data.heroAwakenList[0].attributeAdd.extraValueList.Count));
    }

    [Fact]
    public void CardLevelsArePricedStepByStep()
    {
        Table("LevelUpCard", "Quality; CurrentLevel; CostCard; CostCoin",
            "1; 1; 5; 1", "1; 2; 50; 2", "1; 3; 10; 4", "1; 10; 70; 8", "2; 1; 99; 16");
        Load();
        // Level 11 has no row, and the answer is then 99 cards and 0 coins.
        Assert.Equal((50, 99, 0), (Data.UpCostCardCount(2, 1), Data.UpCostCardCount(11, 1), Data.UpCardCostCoinCount(11, 1)));
        // The way to full level adds 5, 50 and 10 but not the 70 of level 10, where nothing is
        // left to buy. The coins from level 1 to 3 are 1 + 2, without the price of level 3 itself.
        Assert.Equal((65, 0, 3), (Data.NeedCardCountFullLv(1, 1), Data.NeedCardCountFullLv(10, 1), Data.UpCardCostCoinCount(1, 3, 1)));
        Assert.Equal((2, 3), (Data.CanUpLevelCount(1, 1, 20), Data.CanUpLevelCount(1, 1, 999)));
        // Here a row's price is paid to arrive at its level: 133 copies less 50, 10 and 70 reach
        // level 10 with 3 over. The 5 of level 1 is not charged, so 9 copies stay untouched.
        Assert.Equal([(1, 9), (2, 0), (10, 3)], new[] { 9, 50, 133 }.Select(AfterAdvance));

        static (int Level, int Left) AfterAdvance(int copies)
        {
            int left = Data.CanUpLevel(1, copies, out int level);
            return (level, left);
        }
    }

    [Fact]
    public void TheFourthSlotTakesThePieceOfTheNextQuality()
    {
        Table("HeroEquip", "ID; Pos; Quality; Vocation", "1; 1; 2; 1", "2; 1; 2; 3", "3; 4; 2; 3", "4; 4; 3; 0");
        // Row 3 fits slot 4, Blue and the shooter exactly, yet row 4 is taken, because that slot
        // looks one quality higher. Its vocation 0 fits any hero.
        Assert.Equal([2, 4], new[] { 1, 4 }.Select(slot => Load().GetHeroEquip(slot, Quality.Blue, VocationType.SHOOTER)!.id));
    }

    [Fact]
    public void ATreasureIsPricedByTheSaveOfTheMoment()
    {
        Table("PersonalEquip", "ID; Compose", "1; 7");
        Table("Material", "ID; Quality", "7; 2");
        Table("PersonalEquipLevelUp", "Quality; Level; Count", "2; 0; 10");
        Save.personalEquipSaveList.Add(new() { id = 1, level = 4 });
        Assert.Equal([100], Load().GetPersonalEquipById(1)!.GetMaterialCount());
        // The save is replaced after loading, and the price drops to that of level 0.
        // GetMaterialCount therefore has to read the current save on each call and not keep a
        // result.
        GameManager.savedata = new();
        Assert.Equal([10], Data.GetPersonalEquipById(1)!.GetMaterialCount());
    }

    [Theory]
    [InlineData(1, 99, 100, false)]
    [InlineData(3, 69, 70, false)]
    [InlineData(3, 70, 70, true)]
    [InlineData(5, 0, 0, true)]
    public void ACommanderNeedsThePiecesOfItsRemainingLevels(int level, int held, int needed, bool enough)
    {
        // The pieces still needed are the sum from the current level up to the fourth entry: 30 +
        // 40 = 70 at level 3 and nothing at level 5. The fifth entry, 50, is not counted.
        Table("ChessPlayerInfo", "ID; lvUpCount", "0; 1,1,1,1", "1; 10,20,30,40,50", "2; 1,1,1,1");
        Save.chessplayersave.Add(new() { id = 1, lv = level, piececount = held, state = 1 });
        Assert.Equal((needed, enough), (Load().GetChessPlayerLvFullPieceCount(1), Data.CheckChessPlayerCanLvFull(1)));
        Assert.False(Data.CheckChessPlayerCanLvFull(2));
        // Filter 0 lists both commanders, 1 the owned one, 2 the one not owned, and 3 gives none.
        // Commander 0 is in no list.
        Assert.Equal(["12", "1", "2", ""], new[] { 0, 1, 2, 3 }.Select(filter => string.Concat(Data.GetChessPlayerIdList(filter))));
    }

    [Theory]
    [InlineData(TaskType.MatchFight, 9, 9)]
    [InlineData(TaskType.HeroGain, 1, 1)]
    [InlineData(TaskType.ChanllgePoints, 2, 2)]
    [InlineData(TaskType.ChallengeChapter, 1, 1)]
    [InlineData(TaskType.HaveRune, 9, 0)]
    public void SomeGoalsAreMeasuredOnTheSaveInsteadOfCounted(TaskType type, int ofTask, int ofAchievement)
    {
        Table("Task", "ID; TaskType", $"1; {(int)type}");
        Table("Achievement", "ID; Type", $"1; {(int)type}");
        Table("MapScene", "ID; Level", "1; 1,2", "2; 3,4");
        Save.tasklist.Add(new() { ID = 1, progress = 9 });
        Save.achievementsaves.Add(new() { ID = 1, finishcount = 9 });
        // Only the first card has a level, so HeroGain measures 1 even though copies of a second
        // card are held.
        Save.cardsaves.AddRange([new() { ID = 101, Level = 1 }, new() { ID = 102, Count = 3 }]);
        // Stages 1 and 2 have stars and stage 3 has none. That makes two cleared stages but one
        // finished chapter, since the second scene holds stages 3 and 4.
        OpenStages(3, 1, 0);
        Assert.Equal((ofTask, ofAchievement), (Load().tasklist[0].GetCondition(), Data.achievementlist[0].GetCondition()));
        // GetCondition also writes what it measured into the save, replacing the 9; reading a goal
        // is not free of side effects.
        Assert.Equal((ofTask, ofAchievement), (Save.tasklist[0].progress, Save.achievementsaves[0].finishcount));
    }

    [Fact]
    public void TheLadderEndsAtItsEnds()
    {
        Table("Rank", "ID; Box; Reward", "1; 2,3,4; ", "2; 1; ", "3; 1; 1,0,5", "4; 1; ");
        Load();
        // IDs outside the ladder are clamped to its first and last rank.
        Assert.Equal([1, 2, 4], new[] { 0, 2, 99 }.Select(id => Data.getRankInfoByID(id).id));
        // The search for a reward goes upward from the given rank and ends at the last rank if
        // none is found.
        Assert.Equal([3, 4], new[] { 1, 4 }.Select(id => Data.getRankInfoAndRewardByID(id).id));
        // The index into 2,3,4 stops at the last box when too high, while a negative one gives 1.
        Assert.Equal([1, 2, 4], new[] { -1, 0, 7 }.Select(Data.ranklist[0].GetRewardBox));
        Assert.Equal([true, true, false], new[] { 0, 5, 6 }.Select(Data.ranklist[0].IsSameBigDan));
    }

    [Fact]
    public void AWeeklyRewardIsEarnedOnce()
    {
        Table("RankReward", "Id; Range; Value", "1; 3; 7", "2; 1,5; 5", "3; 1,5; 10");
        // The value 5 has been collected already, so the next one that 10 points reach is 10. Once
        // 10 is collected too, nothing is left and the result is null.
        Assert.Equal((3, null), (Load().GetRankReward(3, curCount: 10, gainCount: 5)?.id, Data.GetRankReward(3, 10, 10)));
    }

    [Theory]
    [InlineData(5, 50, 1)]
    [InlineData(5, 49, 2)]
    [InlineData(1, 99, 3)]
    public void ThePlayerWinsTiesOnTheLeaderboard(int rank, int score, int place)
    {
        // Rank is compared before score, so a score of 99 at rank 1 still comes last. Equal rank
        // and score put the player ahead.
        Save.aisave.AddRange([new() { rank = 5, score = 50 }, new() { rank = 4, score = 80 }]);
        Account.rank = rank;
        Account.score = score;
        Assert.Equal(place, Data.GetMyRank());
    }

    [Fact]
    public void AStageAllowsMoreOfTheDeckRoundByRound()
    {
        Table("LevelHero", "ID; RoundID; CardCount; IsHard", "1; 30; 7; 0", "1; 10; 3; 0", "1; 21; 5; 0", "1; 10; 12; 1");
        Load();
        // The round is the tens part of RoundID, so 21 belongs to round 2. Card 4 exceeds the 3 of
        // round 1 and has to wait for the 5 of round 2. No normal round allows card 8, which gives
        // 100; the hard row with 12 must not count.
        Assert.Equal([1, 2, 3, 100], new[] { 3, 4, 7, 8 }.Select(card => Data.ThisCardRoundIsCanUse(card, 1, ishard: false)));
    }

    [Fact]
    public void OnlyEveryFifthStageEarnsItsSceneStars()
    {
        Table("MapScene", "ID; Level", "2; 1,2,3,4,5,10");
        OpenStages(3, 3, 3, 3, 2);
        // Of the five stages with stars only stage 5 counts, with its 2. Stage 10 would count too
        // but has not been played.
        Assert.Equal((2, 10), (Load().mapscenes[0].GetStarTotalCount(), Data.GetLastLevel()));
        // Stage 6 belongs to no scene, and the answer falls back to scene 1.
        Assert.Equal((2, 1), (Data.GetCurrentUnlockScene(5), Data.GetCurrentUnlockScene(6)));
    }

    [Fact]
    public void AStagesDialoguePlaysUntilItHasAStar()
    {
        Table("ChallengeDialog", "Id; DialogStep; DialogStepExtra", "1; 1; 2", "2; 1; 2,1", "3; 3; 2", "4; 1; 1");
        OpenStages(1, 0);
        Assert.Equal(1, Load().GetChallengeDialogInfoByDialogStepAndExtra(DialogStep.LevelStart, 2).Single().id);
        // The whole list has to match, so 2,1 finds row 2 and not row 1, whose extra is 2 alone.
        Assert.Equal(2, Data.GetChallengeDialogInfoByDialogStepAndExtra(DialogStep.LevelStart, [2, 1]).Single().id);
        // Row 4 fits, but stage 1 already has a star, so its dialogue is held back.
        Assert.Empty(Data.GetChallengeDialogInfoByDialogStepAndExtra(DialogStep.LevelStart, 1));
    }

    [Theory]
    [InlineData(5, true, 1)]
    [InlineData(7, false, 1)]
    [InlineData(5, false, 2)]
    public void AUnitWithoutLinesSaysWhatAnybodyMay(int unit, bool isHero, int line)
    {
        Table("ChallengeMonsterTalkInfo", "Id; HeroMonsters", "1; 5-1,7", "2; 0", "3; ");
        Assert.Equal(line, Load().GetChallengeMonsterTalkInfo(unit, isHero).Single().id);
    }

    [Fact]
    public void AMaterialKnowsWhereItIsFound()
    {
        Table("ChallengeLevel", "ID; IsHard; Drops", "40; 1; 7,500,1/7,100,2", "40; 0; 7,500,1", "21; 0; 7,1,1", "1; 0; 0");
        Table("Material", "ID", "7");
        Table("RewardTypeInfo", "Type; GainWay", "24; 商店");
        // Twenty stages make a chapter: 21 is 2-1 and 40 is 2-20. Places are sorted by stage with
        // normal before hard, and two drops in one stage name it once.
        Assert.Equal(["冒险2-1", "冒险2-20", "冒险2-20困难", "商店"], Load().GetMaterialInfoById(7)!.GetGainWayStrings());
    }

    [Fact]
    public void EquipmentIsChosenByPoolQualityAndVariant()
    {
        Table("Equip", "ID; Quality; Pool; DifId", "4; 2; 3,5; 7", "2; 2; 5; 7", "3; 1; 3; 7", "1; 2; ; 8");
        // Piece 4 is in both pools but is listed once, and piece 1 is in no pool.
        Assert.Equal([4, 2, 3], Load().GetEquipIdListByEquipPool([5, 3], Quality.All, null));
        Assert.Equal([2], Data.GetEquipIdListByEquipPool([5, 3], Quality.Blue, [4]));
        // Pieces 4 and 2 share variant 7, so only the first of them stands for it.
        Assert.Equal([4, 1], Data.GetLocalEquipByQuality(Quality.Blue).Select(piece => piece.id));
        Assert.Equal([2, 3, 4], Data.GetLocalEquipByDifId(7).Select(piece => piece.id));
    }

    [Theory]
    [InlineData(4, 0, 0)]
    [InlineData(5, 0, 2)]
    [InlineData(10, 1, 4)]
    [InlineData(11, 1, 0)]
    public void AShopsSlotsFollowTheAccount(int level, int towerVisits, int slots)
    {
        Table("BcShopCardInfo", "Position; LevelLimitMin; LevelLimitMax; IsEasy", "2; 5; 10; 1", "4; 5; 10; 0", "1; 5; 10; 0");
        Account.accountlv = level;
        Account.firstbchandle = towerVisits;
        // The slot count is the highest Position among fitting rows, not their number: rows 4 and
        // 1 give 4. Both level limits are inclusive, and the easy row applies only before the
        // first tower visit.
        Assert.Equal(slots, Load().GetBCShopItemMaxCount());
        Assert.Equal(slots == 4 ? 1 : 0, Data.GetBcShopCardInfoList(1).Count);
    }

    [Fact]
    public void LeavingAnAccountLevelGivesItsStaminaAndRuneSlots()
    {
        Table("LevelUpExp", "Level; NeedExp; AddPower; UnlockRuneSlotCount", "3; 30; 4; 2", "1; 10; 1; 1", "2; 20; 2; 0");
        Account.accountlv = 3;
        Load();
        // A level's stamina is added once it is left: level 2 has 45 + 1. The argument 0 means the
        // account's level, 3, which gives 45 + 1 + 2.
        Assert.Equal([45, 46, 48], new[] { 1, 2, 0 }.Select(Data.CurrentMaxPower));
        Assert.Equal([0, 1, 3], new[] { 1, 2, 4 }.Select(Data.GetRuneSlotUnlockCountByLevel));
        // The first slot comes from level 1 and opens at 2; the next two come from level 3 and
        // open at 4. There is no fourth slot, hence 0.
        Assert.Equal([2, 4, 4, 0], new[] { 1, 2, 3, 4 }.Select(Data.GetUnlockLevelByIndex));
        Assert.Equal([0, 20, 30], new[] { 0, 2, 9 }.Select(Data.UpNeedExp));
    }

    [Theory]
    [InlineData(16, 35001, 0, 1, false, 0, "1 2 4")]
    [InlineData(11, 35001, 200, 1, false, 0, "2 4 5")]
    [InlineData(11, 0, 200, 1, false, 1, "802")]
    [InlineData(21, 0, 199, 21, true, 0, "2 3 4")]
    [InlineData(7, 0, 200, 21, true, 0, "4")]
    [InlineData(6, 0, 0, 1, true, 0, "5")]
    [InlineData(7, 0, 0, 1, false, 0, "5")]
    public void MissionsSuitThePlayer(int level, int power, int paid, int bestRank, bool member, int special, string pools)
    {
        Table("SendMission", "Difficulty", "1", "2", "3", "4", "5", "6", "802");
        Account.accountlv = level;
        Account.MaxHisFP = power;
        Account.highestRank = bestRank;
        // Six refreshes put the account past the beginner's fixed draws, so the other conditions
        // decide.
        Account.firstsendhandle = 6;
        // With two dollar signs only doubled braces insert a value; the single ones stay as JSON.
        Account.action = $$"""{"pay":{{paid}}}""";
        if (member) Account.monPassExpTime = TimeUtil.GetToday().AddDays(2);
        Assert.Equal(pools, string.Join(' ', Load().GetSendMissionByDiff(special).Select(mission => mission.difficulty)));
    }

    [Fact]
    public void EachTutorialOwnsAHundredLinesAndTheStoryFightTheFirst()
    {
        Table("Guide", "ID", "1299", "1200", "1300", "100", "99", "51", "50", "49", "1", "0");
        // The tutorial is found by rounding down to the hundred, so 1203 covers 1200 to 1299 and
        // leaves out 1300.
        Assert.Equal([1200, 1299], Load().GetGuideText(1203).Select(line => line.id));
        Assert.Equal([1, 49], Data.GetGuide00DialogList(beforeFight: true).Select(line => line.id));
        Assert.Equal([51, 99], Data.GetGuide00DialogList(beforeFight: false).Select(line => line.id));
    }
}
