/*
 * Drives rewards, task progress, version upgrades and hero values through GameManager and the Save
 * that the base class provides, and compares the result with the tables in Data, the state in
 * memory and the stored file. Many tests go through the Grant helper at the end, which hands a
 * reward list to GameManager.ToGetReward and keeps the action type of each step it returns, in
 * order. Where notices matter, a test first adds a handler to SaveData.Hooks and then causes the
 * event, because a handler hears nothing that happened before it was added. Restart stands between
 * change and check where the stored state is what counts.
 */
using static Lampshore.Game.RewardActionType;

namespace Lampshore.Tests.Save;

/// <summary>Rewards, and what they set off: cards, levels, tasks.</summary>
public sealed class GrantTests : SaveTest
{
    [Fact]
    public void Every_kind_that_can_be_granted_reaches_the_file_and_an_unknown_one_costs_only_itself()
    {
        // Kinds that must name an existing table row get its ID here; the others fall back to 1 in
        // the loop.
        var ids = new Dictionary<RewardType, int>
        {
            [RewardType.Card] = 101, [RewardType.Hero] = 101, [RewardType.ChessPlayerPiece] = 2, [RewardType.Rune] = Data.runelist[0].ID,
            [RewardType.Material] = Data.materiallist[0].id,
        };
        foreach (var type in Enum.GetValues<RewardType>().Append((RewardType)999))
        {
            // Memory before the grant is later compared with the file after it. For a refused kind
            // the two must be equal, which also shows that the grants before it left nothing
            // unwritten.
            string[] before = SaveDump.OfMemory();
            bool granted = Grant(new Reward(type, ids.GetValueOrDefault(type, 1), 1)).Length > 0;

            // The listed numbers are the kinds that return no step and change nothing. The kind is
            // part of the compared tuple so that a failure names it.
            bool canBe = !((int)type is 0 or 3 or 9 or 10 or 11 or 12 or 14 or 19 or 25 or 26 or 999);
            Assert.Equal((type, canBe, canBe), (type, granted, !before.SequenceEqual(SaveDump.OfFile(SavePath))));
        }
        // The zero count and the unknown 999 give no step, yet the entry behind them is still
        // granted.
        Assert.Equal([Get, Get], Grant(new("1,0,100"), new("2,0,0"), new("999,0,1"), new("8,0,5")));
    }

    [Fact]
    public void Copies_make_a_hero_and_a_whole_one_becomes_copies()
    {
        var card = UnownedCard;
        int need = GameManager.GetWholeHeroToPieceNum(card.ID);

        // The first grant stops one copy short. The second brings the total to need + 2, of which
        // need copies are spent on the hero, so level 1 and 2 copies remain.
        Assert.Equal([RewardActionType.Card, CompoundHero, RewardActionType.Card],
            Grant(new(RewardType.Card, card.ID, need - 1), new(RewardType.Card, card.ID, 3)));
        Assert.Equal((1, 2), (card.Level, card.Count));
        // The achievement for gaining heroes must agree with the number of cards held, so making a
        // hero from copies has to count as a gain.
        int collector = Data.achievementlist.First(row => row.type == TaskType.HeroGain).ID;
        Assert.Equal(Save.GetCardNum(), Save.GetAchievementSave(collector)!.finishcount);
        // The hero is already owned, so it is turned into as many copies as it would have cost, on
        // top of the 2 left over.
        Assert.Equal([HeroToPiece, RewardActionType.Card], Grant(new Reward(RewardType.Hero, card.ID, 1)));
        Assert.Equal(2 + GameManager.GetWholeHeroToPieceNum(card.ID), card.Count);

        // Called directly because Grant drops the herosave of each step. For a hero not yet owned,
        // both steps carry it at level 0.
        var steps = GameManager.ToGetReward([new(RewardType.Hero, UnownedCard.ID, 1)], true, true);
        Assert.Equal([(WholeCard, 0), (RewardActionType.Card, 0)], steps.Select(step => (step.actiontype, step.herosave!.Level)));

        // At the highest level a further copy is still reported as a card, followed by CardMaxLv.
        Save.CardLevelToLevel(card.ID, GameConfig.GetInstance().MaxCardLevel);
        Assert.Equal([RewardActionType.Card, CardMaxLv], Grant(new Reward(RewardType.Card, card.ID, 1)));
    }

    [Fact]
    public void An_advanced_hero_keeps_its_place_everywhere_and_gets_the_copies_of_its_base()
    {
        var card = Save.GetCardSave(101)!;
        int advanced = card.GetInfo().GetAdvancedHeroId();
        Save.SaveChallengeTeam([101, 7], 1, 1);
        Save.ResetBCChallengeTeam([101], 1, 1);
        // The same ID can mean two members, told apart by IsHero. Of these three only the second
        // is to be renamed: the first has IsHero 0, and 901 is not in the team set by
        // ResetBCChallengeTeam.
        const string Members = """[{"ID":101,"IsHero":0,"Lv":9},{"ID":101,"IsHero":1,"Lv":9},{"ID":901,"IsHero":1,"Lv":9}]""";
        Save.bosschallengeJson.team = Documents.Parse(Members)!.AsArray();

        // The ID is held in four places: the card, the decks, the challenge team and the tower
        // team. Each has its own call, and leaving one out would keep the old ID there.
        Save.UpdateHeroSaveId(card, advanced, 1);
        Save.UpdateCardGroupNewId(101, advanced);
        Save.SaveChallengeCardGroupNewId(101, advanced);
        Save.SaveBCChallengeNewId(101, advanced);
        Save.SaveBCChallengeNewId(901, 1901); // there it is a helper
        // The reward still names the base ID 101, but its copies must land on the advanced card,
        // since no card 101 exists any more.
        Grant(new Reward(RewardType.Card, 101, 4));
        Restart();

        Assert.Equal(4, Save.GetHeroSaveById(advanced)!.Count);
        Assert.Null(Save.GetHeroSaveById(101));
        Assert.Contains(advanced, Save.GetCardGroupHeroIdList(1));
        Assert.Equal($"[{advanced},7]", Save.levelplayerinfo._cardgroup);
        Assert.Equal([101, advanced, 901], Save.bosschallengeJson.team.Select(member => member.Int("ID")));
    }

    [Fact]
    public void Pieces_beyond_a_commanders_last_level_are_paid_out()
    {
        int full = Data.GetChessPlayerLvFullPieceCount(1);
        // One piece short of the last level, so of the 3 pieces granted below 1 is kept and 2 are
        // paid out, for 8000 coins together.
        Save.AddChessPlayerPiece(1, full - 1);

        Assert.Equal([Get, ChessToCoin], Grant(new Reward(RewardType.ChessPlayerPiece, 0, 3)));

        Assert.Equal((8000, full), (Account.coin, Save.GetChessPlayerSave(1)!.piececount));
    }

    [Fact]
    public void Experience_for_two_levels_brings_stamina_twice_and_the_rest_of_the_list_still_arrives()
    {
        // Enough for levels 1 and 2 plus one point, so the account must end at level 3 with 1
        // experience left.
        int told = 0, exp = (int)(Data.UpNeedExp(1) + Data.UpNeedExp(2)) + 1;
        SaveData.Hooks.LevelRose += () => told++;

        Grant(new(RewardType.Exp, 0, exp), new(RewardType.Sticket, 0, 1000));

        // Two levels at once call the LevelRose hook a single time.
        Assert.Equal((3, 1.0, 1, 1), (Account.accountlv, Account.Experience(), Account.uselastaccountlv, told));
        Assert.Equal(45 + Data.CurrentMaxPower(2) + Data.CurrentMaxPower(3), Account.power);
        // The rewards of both levels are merged by kind: one entry of 1180 and one of 20, not four
        // entries.
        Assert.Equal([560 + 620, 10 + 10], Save.rewardlist.Select(reward => reward.count));
        Assert.Equal(Data.GetRuneSlotUnlockCountByLevel(3), Save.RunePageIndex(3).Count);
        Assert.InRange(Account.Sticket, 1000, 1100);
    }

    [Fact]
    public void New_things_in_the_bag_are_marked_until_they_are_used()
    {
        int material = Data.materiallist[0].id;
        Grant(new(RewardType.Material, material, 5), new(RewardType.MagicDrug, 0, 1));
        Assert.True(GameManager.BagItemNewContains(BagItemKind.Material, material));

        // Taking 20 from 5 stops at zero and clears the mark, whereas asking for 2 drugs with 1
        // held takes nothing, so that mark stays.
        Save.UpdateMaterialSaveCount(material, -20);
        Save.UseMagicDrugCount(2);
        Assert.Equal((0, 1), (Save.GetMaterialSaveById(material)!.count, Account.MagicDrug));
        Assert.Equal([(BagItemKind.Potion, (int)RewardType.MagicDrug)], GameManager.bagItemNew);

        Save.UseMagicDrugCount(1);
        Assert.False(GameManager.BagItemNewNotEmpty(BagItemKind.Any));
    }

    [Theory]
    [InlineData(0, false, 1)]
    [InlineData(1, false, 0)]
    [InlineData(1, true, 1)]
    [InlineData(-1, true, 0)]
    public void An_event_counts_when_it_is_what_the_task_asks_for_or_may_be_more(int above, bool moreWillDo, int counted)
    {
        // A row without progress and with a single FinishType, so the count read back can only
        // come from the one event below.
        var row = Data.achievementlist.First(row => row.FinishType.Count == 1 && Save.GetAchievementSave(row.ID)!.finishcount == 0);

        Save.CheckTaskByType(row.type, 1, [row.FinishType[0] + above], [moreWillDo]);

        Assert.Equal((long)counted, Stored("Achievement", "Count", $"ID = {row.ID}"));
    }

    [Fact]
    public void A_frequent_achievement_gives_notice_only_when_it_reaches_a_tier()
    {
        var row = Data.achievementlist.First(row => row.type == TaskType.CoinCost);
        List<CardNotice> shown = [];
        SaveData.Hooks.AchievementAdvanced += news => shown.Add(news.Notice);

        // With a first tier of 1000 the totals would be 999, 1000 and 1001. Only the second
        // payment crosses the tier, and its notice carries the counts 999 and 1000.
        foreach (int spent in new[] { row.Count[0] - 1, 1, 1 }) Save.AddCoin(-spent);

        Assert.Equal([new CardNotice(row.ID, 0, row.Count[0] - 1, row.Count[0])], shown);
    }

    [Theory]
    [InlineData(TaskType.MatchComposeThreeStar, false)]
    [InlineData(TaskType.ComposeRune, true)]
    public void What_is_done_on_the_board_gives_notice_only_afterwards(TaskType deed, bool atOnce)
    {
        List<bool> shown = [];
        SaveData.Hooks.AchievementAdvanced += news => shown.Add(news.Show);
        Save.CheckTaskByType(deed, 1);
        // The hook is called once in both cases; news.Show tells whether the notice may appear at
        // once.
        Assert.Equal([atOnce], shown);
    }

    [Fact]
    public void Only_a_master_task_of_the_current_stage_gives_notice()
    {
        var row = Data.tasklist.Last(task => task.stage == 2);
        int told = 0;
        SaveData.Hooks.MasterTaskReached += () => told++;
        // Asks about a single step up from old. It is false while stage 1 is current, even for the
        // step that reaches the goal.
        bool Tells(int old) => Save.IsJustReached(row, old, old + 1);
        Assert.False(Tells(row.finishcount - 1));

        // Stage 2 becomes current only when every master task of stage 1 has been collected.
        foreach (var task in Data.GetTaskInfosByStage(1)) Save.SetMasterTaskGetState(task.TaskID, 1);
        Save.AddTaskProgress(row.type, row.finishcount);

        Assert.Equal((2, Data.GetTaskInfosByStage(2)[0].TaskID), (Save.CurrentLockStage(), Save.GetCurrentTask()));
        Assert.Equal((true, false, true), (Tells(row.finishcount - 1), Tells(row.finishcount), told > 0));
    }

    /// <summary>No further stage opens behind it.</summary>
    [Fact]
    public void The_last_stage_of_the_road_gives_notice_of_its_master_task()
    {
        foreach (var task in Data.tasklist.Where(task => task.stage < 3)) Save.SetMasterTaskGetState(task.TaskID, 1);
        int last = Data.tasklist.Last(task => task.type == TaskType.ChanllgePoints).finishcount, told = 0;
        Save.InitLevelSave(last);
        SaveData.Hooks.MasterTaskReached += () => told++;
        // The level is won twice, the second time with more stars, but its master task is reached
        // only once.
        foreach (int stars in (int[])[1, 3]) Save.UpdateNewLevelSave(last, stars);
        Assert.Equal(1, told);
    }

    [Fact]
    public void An_upgrade_across_the_talent_change_refunds_what_talents_cost()
    {
        GameConfig.GetInstance().releaseVer = "1.3.0";
        Save.cardsaves.First(card => card.GetInfo().quality == Quality.Green).talentLevels = [3, 0];
        Save.cardsaves.First(card => card.GetInfo().quality == Quality.Purple).talentLevels = [0, 7];

        // The call with 1.2 pays the refund for both cards and lists it in the notices. The call
        // with 1.3 empties the list and must not pay again, which the unchanged amounts show.
        Save.ResetSaveDataVersion(new(1, 2));
        Assert.Equal(["金币,82670", "钻石,90"], GameManager.showVersionNotice);
        Save.ResetSaveDataVersion(new(1, 3));

        Assert.Empty(GameManager.showVersionNotice);
        Assert.Equal((82670, 90, "1.3.0"), (Account.coin, Account.diamond, Stored("Account", "Version")));
    }

    [Fact]
    public void No_gift_is_so_large_that_it_makes_a_debt()
    {
        const int Count = 2_000_000_000;
        var material = Data.materiallist[0];
        RewardType[] kinds =
        [
            RewardType.Diamond, RewardType.RunePiece, RewardType.Sticket, RewardType.ChallengeTicket, RewardType.MagicDrug,
            RewardType.OneCoinVoucher, RewardType.Material, RewardType.Power, RewardType.DailyActive, RewardType.VIP,
        ];
        // Each kind comes twice: 2,000,000,000 fits an int, but twice that would wrap round to
        // -294,967,296. Pieces come first because their surplus is paid in coins, which tests the
        // coin total too.
        List<Reward> gifts = [new(RewardType.ChessPlayerPiece, 1, Count), .. kinds.Select(kind => new Reward(kind, material.id, Count))];
        GameManager.ToGetReward([.. gifts, .. gifts], GetProcess: true, checktask: true);
        Assert.All(
            [
                Account.coin, Account.diamond, Account.runepiece, Account.Sticket, Account.challengeTicket, Account.MagicDrug,
                Account.coinCall1, Save.GetMaterialSaveById(material.id)!.count, Account.power, Save.dailytaskprogress.Activecount,
            ],
            held => Assert.Equal(int.MaxValue, held));
        // Membership has no count in the list above, so it is checked by still being in force.
        Assert.True(Save.IsVip());
    }

    [Fact]
    public void After_an_upgrade_the_computer_players_fight_with_the_decks_that_the_tables_show()
    {
        Save.InitAISave();
        // Spoils every stored deck first; otherwise the comparison would pass even if the upgrade
        // refreshed nothing.
        foreach (var opponent in Save.aisave) (opponent.cardgroup, opponent.runepage) = ([101], []);
        Save.ResetSaveDataVersion(new(1, 3));
        Restart();

        Assert.All(Data.ailist, profile => Assert.Equal(
            Data.GetBaseBagCard(profile.cardgroup).Select(card => card.id),
            Player.OfComputer(profile).cardlist.Select(card => card.heroinfo.id)));
    }

    [Fact]
    public void Values_grow_with_level_and_equipment()
    {
        var hero = Data.GetHeroInfo(101)!;
        var blade = Data.heroequiplist.First(piece => piece.attributeadd.addtype == AttributeAddValueType.ATTACKADDVALUE);
        Assert.Equal(746, GameManager.GetRating(700, 30, 60, Quality.Green, 1.5f, .5f, [], 1, []));
        // The ten levels from 1 to 11 add 98 hit points in all.
        Assert.Equal(hero.hp + 98, GameManager.ReturnHeroAttribute(ReturnType.Hp, 11, hero));
        Assert.True(GameManager.GetRating(hero, 1, 3, 0) >= 2 * GameManager.GetRating(hero, 1, 1, 0) - 1);

        Save.UpdateHeroEquip(Save.GetCardSave(101)!, blade.id);

        Assert.Equal(hero.att + blade.attributeadd.addvalue, GameManager.ReturnHeroAttribute(ReturnType.Attack, 1, hero));
    }

    [Fact]
    public void A_percentage_raises_what_was_put_on_before_it_and_only_for_the_players_hero()
    {
        var hero = Data.GetHeroInfo(101)!;
        var monster = Data.GetMonsterInfo(101)!;
        var blade = Data.heroequiplist.First(piece => piece.attributeadd.addtype == AttributeAddValueType.ATTACKADDVALUE);
        var crest = Data.heroequiplist.First(piece => piece.attributeadd.addtype == AttributeAddValueType.ADDATT);
        // Taken before anything is put on, to show below that the rating of a rival ignores the
        // player's equipment.
        int rival = GameManager.GetRivalRating(hero, 1, 1);
        // The order matters: the flat bonus goes on first. With attack 100, a flat 20 and then 10
        // percent, the result is 132, not 130.
        foreach (var piece in new[] { blade, crest }) Save.UpdateHeroEquip(Save.GetCardSave(101)!, piece.id);

        double attack = (hero.att + blade.attributeadd.addvalue) * (1 + crest.attributeadd.addvalue / 100);
        Assert.Equal((int)Math.Ceiling(attack), GameManager.ReturnHeroAttribute(ReturnType.Attack, 1, hero));
        // The monster has the same ID 101 as the equipped hero, so a lookup by ID alone would
        // wrongly give it the bonuses.
        Assert.Equal(monster.att, GameManager.ReturnHeroAttribute(ReturnType.Attack, 1, monster));
        Assert.Equal(rival, GameManager.GetRivalRating(hero, 1, 1));
        Assert.True(GameManager.GetRating(hero, 1, 1, 0) > rival);
    }

    static RewardActionType[] Grant(params List<Reward> rewards) =>
        [.. GameManager.ToGetReward(rewards, true, true).Select(step => step.actiontype)];
}
