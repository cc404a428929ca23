/*
 * Checks the rules of chests, runes, ranks, opponents, level runs and the tower by calling Save
 * directly and reading the result from memory or, through Stored, from the database. Most tests
 * bring the save into a certain state, apply one change and often call Restart, so that the checks
 * see what was written. Many expected values are calculated from the tables in Data; fixed numbers
 * belong to small sequences that can be followed by hand.
 */
namespace Lampshore.Tests.Save;

/// <summary>The rules that the save keeps for chests, runes and the game's modes.</summary>
public sealed class ModeTests : SaveTest
{
    /// <summary>
    /// By slot, the place in the waiting line, with 0 for a chest that is not waiting.
    /// </summary>
    static IEnumerable<int> Queue => Save.boxsave.Select(slot => slot.iswaiting);

    [Fact]
    public void A_members_chests_queue_and_start_by_themselves()
    {
        Save.GetBox(BoxType.WoodBox);
        Assert.Null(Save.IsOpening());
        Save.AddMonthlyPassExpirationTime(1);

        // GetBox answers the slot filled, or -1 when all four are taken. Slot 1 starts opening at
        // once, while the older wooden chest in slot 0 is first in line.
        Assert.Equal([1, 2, 3, -1], Enumerable.Repeat(BoxType.GoldBox, 4).Select(Save.GetBox));
        Assert.Equal([1, 0, 2, 3], Queue);
        // The chosen slot moves to place 1 and those that were ahead of it move back by one: 1, 0,
        // 2, 3 becomes 2, 0, 1, 3.
        Save.BoxCutInLine(2);
        Assert.Equal([2, 0, 1, 3], Queue);
        Save.BoxCutInLine(3);
        Assert.Equal([3, 0, 2, 1], Queue);
        Save.BoxCutInLine(0);
        Save.BoxCutInLine(3);
        Assert.Equal([2, 0, 3, 1], Queue);
        // The chest in slot 1 was done 90 seconds ago, so the next in line, slot 3, counts as
        // started at that moment and not now.
        Save.UnlockBox(1, open: false, overshoot: 90);
        Restart();

        Assert.Equal([1, 0, 2, 0], Queue);
        Assert.Equal((1, 3, Now.AddSeconds(-90)), (Save.boxsave[1].State, Save.IsOpening()!.ID, Save.IsOpening()!.starttime));
        Save.FinishBox(1);
        Assert.Equal(3, Save.GetBoxCount());
    }

    [Fact]
    public void Rune_pages_follow_the_level_and_the_runes_held()
    {
        int rune = Data.runelist[0].ID;
        Save.UpLevel(20);
        Save.UpdateRuneSaveCount(rune, 2);
        // Pages share the runes held. Two on page 1 and one on page 2 need only 2, the largest
        // number on a single page.
        foreach (var (page, slot) in new[] { (1, 0), (1, 3), (2, 0) }) Save.UpdatePageInfo(rune, page, slot);
        Assert.Equal(2, Save.GetMaxCountUse(rune));

        Save.UpdateRuneSaveCount(rune, -1);
        // With one rune left, page 1 must give up one of its two and keeps the later slot; page 2
        // is within the limit and stays as it is.
        Save.UpdateRunePageResolve(rune);
        Assert.Equal([(1, 3), (2, 0)], Save.runepagelist.Where(slot => slot.ID == rune).Select(slot => (slot.Page, slot.index)));

        Tamper("UPDATE Account SET AccountLV = 5");
        Assert.Equal(SaveData.Pages * Data.GetRuneSlotUnlockCountByLevel(5), Save.runepagelist.Count);
        // The amounts add up to 3, 4, 5 and 9, and only the call that arrives at 5 answers true.
        Assert.Equal([false, false, true, false], new[] { 3, 1, 1, 4 }.Select(Save.AddBuyTimesCoin));
    }

    [Fact]
    public void The_rank_rises_through_several_steps_and_is_protected_once()
    {
        // Five points more than two ranks need: the answer is the number of ranks gained, and the
        // player stands at rank 3 with 5 points.
        Assert.Equal(2, Save.AddRankScore(Data.ranklist[0].upneedscore + Data.ranklist[1].upneedscore + 5));
        // Losing 10 of 5 points would cost the rank, but the first time the score only stops at 0.
        // The next loss does drop the rank and takes the 10 from the full score of rank 2.
        Save.SubRankScore(-10);
        Assert.Equal("3,0,0", Stored("Account", "RankDetail"));
        Save.SubRankScore(-10);
        Assert.Equal($"2,{Data.ranklist[1].upneedscore - 10},1", Stored("Account", "RankDetail"));
        // This brings the score exactly to what rank 2 needs, which is not yet a rise.
        Assert.Equal(0, Save.AddRankScore(10));

        Save.AddRankScore(1_000_000);

        Assert.Equal((Data.ranklist.Count, Data.ranklist[^1].upneedscore), (Account.highestRank, Account.score));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-2, 1, 4, 3)]
    [InlineData(3, 5, 2, 1, 2)]
    [InlineData(10, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1)]
    public void The_history_keeps_ten_matches_and_knows_the_streak(int streak, params int[] places)
    {
        foreach (int place in places)
        {
            // The entry must exist before its score is set, since the second call names only the
            // score.
            Save.AddRankHistory(new() { recordInfo = new() { rankPosition = place } });
            Save.SetRankHistoryAddScore(place);
        }
        Restart();

        // Places 1 and 2 continue a winning streak and 3 to 5 a losing one, counted below zero. So
        // 5, 2, 1, 2 gives 3, and 1, 4, 3 gives -2.
        Assert.Equal(streak, Save.GetRankSerialNum());
        // Older entries are dropped without renumbering: after twelve matches the IDs run from 3
        // to 12.
        Assert.Equal(Enumerable.Range(1, places.Length).Zip(places).TakeLast(10),
            Save.rankHistory.Select(entry => (entry.id, entry.addScore)));
    }

    [Fact]
    public void A_match_left_midway_is_found_at_the_next_start()
    {
        Save.RefreshMidRecordInfo();
        Assert.Null(Account.midQuitInfo);
        SaveData.Hooks.RankedMatch = new ThirdRound();

        Save.RefreshMidRecordInfo();
        Save.RefreshBattleAchievementInfo();
        Restart();

        Assert.Equal((2, 3), (Account.midQuitInfo!.ConvertToHistoryRecordInfo()!.rankPosition, Account.settleinfo!.round));
        Assert.Equal([BattleAchievementType.MidClose], Account.settleinfo.Achievement);
    }

    [Fact]
    public void Opponents_keep_their_commanders_and_never_have_the_players_name()
    {
        // The name is taken from the table twice, since both the first filling and the later
        // update have to avoid it.
        Save.SetNickName(Data.ailist[0].name);
        Save.InitAISave();
        Assert.DoesNotContain(Save.aisave, opponent => opponent.name == Account.nickname);
        Save.SetNickName(Data.ailist[1].name);
        Save.UpdateAISaves();
        Restart();

        Assert.DoesNotContain(Save.aisave, opponent => opponent.name == Account.nickname);
        Assert.Equal(Enumerable.Range(1, Data.ailist.Count), Save.aisave.Select(opponent => opponent.ranknum));
        Assert.All(Save.aisave, opponent => Assert.Equal(Data.getAiInfoByID(opponent.id)!.chessplayer, opponent.chessplayer));
    }

    [Fact]
    public void An_old_ladder_takes_in_the_opponents_that_the_table_has_gained()
    {
        Save.InitAISave();
        int[] added = [Data.ailist[0].id, Data.ailist[^1].id];
        // Removes the first and the last row of the table, so the gaps are not only at one end.
        // The update must fill them and number the ladder without holes.
        Save.Atomically(() => Save.aisave.RemoveAll(opponent => added.Contains(opponent.id)));
        Save.UpdateAISaves();
        Restart();

        Assert.All(Data.ailist, row => Assert.Equal(row.name, Player.OfComputer(row).playername));
        Assert.Equal(Enumerable.Range(1, Data.ailist.Count), Save.aisave.Select(opponent => opponent.ranknum));
    }

    [Fact]
    public void The_daily_change_leaves_the_top_of_the_ladder_to_the_best_opponents()
    {
        Save.InitAISave();
        Save.UpdateAISaves();
        Assert.InRange(Save.aisave[0].rank, Data.ranklist.Count - 1, Data.ranklist.Count);
    }

    [Fact]
    public void A_run_goes_one_step_back_with_all_that_it_carried_but_for_the_form_of_its_heroes()
    {
        Save.InitCurrentLevelRound(5, false);
        Save.UpdateLevelPlayerList([101]);
        Save.UnLockRound(1);
        // In the first round there is nothing to go back to.
        Assert.False(Save.LoadCurrentRoundInfo());
        Save.UpdateLevelPlayerInfo(1, 2, 3, 4, 0, 1, 0, [], [], [], [], false);
        Save.UpdateLevelPlayerList([102]);
        Save.UpDateRoundSave(Save.roundsave[0].id, false);
        Save.UpdateLevelPlayerInfoRoundID(Save.roundsave[0].id);
        Save.UnLockRound(2);
        Save.UpdateLevelPlayerInfoChangeCoinOrHp();
        // The change of coins is known in memory only; the stored round still has 0.
        Assert.Equal((3, 0L), (Save.levelplayerinfo.ChangeCoin, Stored("CurrentRound", "ChangeCoin")));
        Save.UpdateHeroSaveId(Save.GetCardSave(101)!, 1101, 1);

        // Only one step back is kept, so a second attempt answers false.
        Assert.Equal((true, false), (Save.LoadCurrentRoundInfo(), Save.LoadCurrentRoundInfo()));
        Restart();

        Assert.Equal((1, true, 0), (Save.GetUnLockCurrentRound(), Save.CurrentLevelKeepWin(), Save.levelplayerinfo.RoundLevel));
        // The list is that of round 1, without 102, but its hero appears under the ID it gained
        // afterwards.
        Assert.Equal([1101], Save.levelplayerinfo.cardlist);
        Assert.Equal((Data.GetCurrentRoundInfoList(5, false).Count + 1) * 10, Save.roundsave[^1].id);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_restart_a_step_leads_back_only_to_a_node_that_was_still_to_be_played(bool wasPlayed)
    {
        Save.InitCurrentLevelRound(5, false);
        Save.UnLockRound(1);
        if (wasPlayed) Save.UpDateRoundSave(Save.roundsave[0].id, true);
        Restart();
        // Marks the node as played in both cases; what differs is whether it already was before
        // the restart.
        Save.UpDateRoundSave(Save.roundsave[0].id, true);
        Save.UnLockRound(2);

        Assert.Equal(!wasPlayed, Save.LoadCurrentRoundInfo());
    }

    [Fact]
    public void Magic_cards_for_one_battle_are_used_up_after_it()
    {
        int[] brief = [.. Data.magicCardList.Where(card => card.useType == MagicCardUseType.Round).Select(card => card.id).Take(2)];
        int lasting = Data.magicCardList.First(card => card.useType == MagicCardUseType.Level).id;
        foreach (int id in new[] { brief[0], lasting, brief[1] }) Save.AddBCEquip(id);

        // Cards for a single battle are taken from the end of the list, so the last one added
        // comes first. The lasting card between them stays equipped.
        Assert.Equal([brief[1], brief[0]], Save.CheckBossChallengeEquipList().Select(card => card.id));

        Assert.Equal($"{lasting}/{brief[1]},{brief[0]}", Stored("BossChallenge", "EquipList || '/' || UsedEquipList"));
    }

    [Fact]
    public void Every_tower_floor_can_be_made_and_offers_no_helper_twice()
    {
        for (int level = 1; level <= 18; level++)
        {
            Save.UpdateBcLevel(level);
            Save.ResetBossChallenge(false, true, false);
            var tower = Save.bosschallengesave;

            // One digit for each node, giving its round: rounds alternate between two and three
            // nodes and end in a single node in round 8, which must hold a reward.
            Assert.Equal("112223344455666778", string.Concat(tower.map.Select(tower.GetCurrentRound)));
            Assert.NotEmpty(tower.map[^1].GetReward());
            var offers = tower.map.Where(node => node.type == BCRoundType.HELPER).SelectMany(node => node.getdata()!.AsArray()).ToList();
            // Four offers at each helper node, with no ID repeated anywhere on the floor.
            Assert.Equal(4 * tower.map.Count(node => node.type == BCRoundType.HELPER), offers.DistinctBy(offer => offer.Int("ID")).Count());
            Assert.All(offers, offer => Assert.False(offer.Int("IsHero") == 1 && Save.GetCardSave(offer.Int("ID"))!.IsHaveHero()));
            tower.map[^1].status = BCRoundSave.Passed;
            // Passing the last node completes the tower only on every third level.
            Assert.Equal(level % 3 == 0, tower.Finish());
        }
        Save.UpdateBcReviveCount(true);
        Assert.Equal(70, Save.bosschallengesave.GetReviveDiamond());
        Save.ResetBossChallenge(resetlevel: true, resetmap: false, resetday: false);
        Assert.Equal(15, Save.bosschallengesave.GetReviveDiamond());
    }

    [Fact]
    public void The_tower_is_lost_when_the_last_helper_has_fallen_too()
    {
        var run = Save.bosschallengeJson;
        // Hero and helper share the ID 101 and differ only in IsHero. The hero has fallen and the
        // helper has 0.40 left, so the run goes on.
        run.SynJson(new()
        {
            cardgroup = "[101]",
            team = """[{"ID":101,"IsHero":1},{"ID":101,"IsHero":0}]""",
            teamhelper = """[{"ID":101,"IsHero":0}]""",
            teamhp = """[{"ID":101,"IsHero":1,"Hp":"0.00"},{"ID":101,"IsHero":0,"Hp":"0.40"}]""",
        });
        run.CheckHeroOff();
        Assert.Equal((1, 1, false), (run.GetTeamHeroCount(), run.TeamHelperCountAlive(), run.CheckLose()));

        // The returned node belongs to the run itself, so writing to it changes the helper's
        // health there.
        run.HasTeamHp(101, false)!["Hp"] = "0.00";

        Assert.Equal((0, true), (run.TeamHelperCountAlive(), run.CheckLose()));
    }

    [Theory]
    [InlineData(0, 6, false, 1)]
    [InlineData(20, 6, false, 1)] // not enough to count as a payment
    [InlineData(21, 4, true, 4)]
    [InlineData(21, 5, true, 2)]
    [InlineData(21, 5, false, 3)]
    public void Top_up_tiers_fit_how_the_player_pays(int paid, int days, bool member, int difficulty)
    {
        Save.AddPayCount(paid);
        for (int day = 0; day < days; day++) Save.AddPlayDay();
        if (member) Save.AddMonthlyPassExpirationTime(1);

        // Called last because it chooses the tier from payments, days and membership. Up to 20
        // paid gives 1; above that, members get 4 before the fifth day and 2 from then on, and
        // others with five days get 3.
        Save.InitPayRewardTask(null, deleteFirst: true);

        Assert.Equal([difficulty], Save.payrewardsaves.Select(own => Data.payrewardinfos.First(row => row.id == own.ID).difficulty)
            .Distinct());
        Assert.All(Save.payrewardsaves.SelectMany(own => own.list?.rewards ?? []),
            reward => Assert.True(GameManager.CheckRewardIsCorrect(reward)));
    }

    [Fact]
    public void Resetting_the_progress_leaves_a_starter_collection()
    {
        // Gives the save some progress first, so that the reset has something to remove.
        ScriptedLife.Play(0, 80);

        Save.ResetGuideProgress();
        Restart();

        Assert.Equal((1, 0, 0, 0), (Account.accountlv, Account.coin, Save.GetBoxCount(), Save.GetLastedClearLevelId()));
        // The four chest slots remain although no chest is left in them, and the cards are just
        // enough to fill a deck.
        Assert.Equal((SaveData.DeckSlots, 4, Data.tasklist.Count), (Save.GetCardNum(), Save.boxsave.Count, Account.masternotind.Count));
    }

    sealed class ThirdRound : IRankedMatch
    {
        public int Round => 3;

        /// <summary>
        /// Supplies the record that RefreshMidRecordInfo stores, with two entries in each list.
        /// </summary>
        public void Describe(BattleRecordInfo record)
        {
            record.ids = [17, 0];
            record.battleRecordHeroInfos = [new(), new()];
        }
    }
}
