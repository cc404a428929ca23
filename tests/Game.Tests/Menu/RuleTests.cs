/*
 * Changes the save, the account, the game data or the clock by hand, then asks the lock controller
 * or a badge getter for its answer. Lights carries the two-step checks: one change that must leave
 * the answer false, then one that must turn it true. Picking the two changes on either side of a
 * limit pins down where that limit lies. Nothing is put back between the checks of a test, so
 * later ones build on the state and the clock that earlier ones left.
 */
using static Lampshore.Game.RedPointState;

namespace Lampshore.Tests.Menu;

/// <summary>Locks and badges, asked while there is no hub.</summary>
public class RuleTests : HubTest
{
    static LockedButtonController Locks => LockedButtonController.GetInstance();

    /// <summary>The badge is off after the first change and on after the second.</summary>
    static void Lights(Func<bool> badge, Action almost, Action due)
    {
        // Both halves are needed: a badge stuck on fails the first assertion, one stuck off the
        // second. An empty first action claims that the badge is already off in the state reached
        // so far.
        almost();
        Assert.False(badge(), badge.Method.Name);
        due();
        Assert.True(badge(), badge.Method.Name);
    }

    [Fact]
    public void A_feature_opens_with_its_condition_and_is_new_until_presented_and_taught()
    {
        var ranked = Entries.Ranked.Feature!;
        var master = Entries.MasterTasks.Feature!;
        // A challenge opens at a stage number and a guide feature at a guide step. With a
        // condition of N, clearing up to N - 1 leaves the challenge locked and one star on stage N
        // opens it; the guide feature needs step 4, not 3.
        Lights(() => Locks.GetChallengeBtnLockState(ranked.id), () => ClearStages(ranked.unlockcondition - 1),
            () => Save.UpdateNewLevelSave(ranked.unlockcondition, star: 1));
        Lights(() => Locks.GetGuideBtnLockState(master.id), () => Save.SetGuide(0, 3), () => Save.SetGuide(0, 4));
        Assert.Equal([2, 5, 6, 9, 10, 11, 17], Locks.CurrentUnLockButton());

        // The first update alone leaves the feature in the list of new ones; the finish takes it
        // out. The question is negated because Lights expects false before true.
        Save.UpdateGuideSaveState(ranked.id);
        Lights(() => !Locks.CurrentUnLockButton().Contains(ranked.id), () => { }, () => Save.UpdateGuideSaveFinish(ranked.id));
    }

    [Fact]
    public void The_wrong_kind_the_other_modes_feature_and_an_unknown_name_are_locked()
    {
        Veteran();
        Assert.False(Locks.GetChallengeBtnLockState(Entries.MasterTasks.Feature!.id));
        Assert.Equal(0, Locks.GetChallengeUnlockCondition(Entries.Settings.Feature!.id));
        Assert.False(LockedButtonController.IsOpen("nothing"));
        // The three wrong questions must also be reported, not merely answered with a locked
        // state.
        Assert.Equal((2, 1), (TakeLog(LogLevel.Warning).Length, TakeLog().Length));
        Assert.All(Data.guideinfolist, feature => Assert.NotNull(Entries.OfFeature(feature.id)));
    }

    [Fact]
    public void Every_entry_has_its_place_in_the_order()
    {
        // Reads the public fields by reflection, so a new entry is checked without touching this
        // test. Both sides are sorted by name: an entry missing from All, or in it twice, fails.
        var written = typeof(HubEntries).GetFields().Select(field => (HubEntry)field.GetValue(Entries)!);
        Assert.Equal(written.Select(entry => entry.Name).Order(), Entries.All.Select(entry => entry.Name).Order());
    }

    [Fact]
    public void Badges_of_the_collection()
    {
        var card = Save.cardsaves.First(card => card.IsHaveHero());
        // Plenty of copies without coins is not enough. The next check reuses those copies and
        // coins, so the maximum level is what turns that badge off.
        Lights(GetAllCardState, () => (card.Count, Account.coin) = (999_999, 0), () => Account.coin = 99_999_999);
        Lights(() => GetCardState(card.ID), () => card.Level = Config.MaxCardLevel, () => card.Level--);

        var commander = Save.chessplayersave.First(commander => commander.state != 0);
        // Uses the cost of the first step, so the commander must not have been levelled yet.
        // Further down, level 5 stays dark despite 99,999 pieces, while level 4 lights up.
        int need = Data.GetChessPlayerById(commander.id)!.levelUpCount[0];
        Lights(GetChessPlayerState, () => commander.piececount = need - 1, () => commander.piececount = need);
        Lights(GetChessPlayerState, () => (commander.lv, commander.piececount) = (5, 99_999), () => commander.lv = 4);

        Lights(GetRuneCanDrawState, () => Account.buytimefreecoin = Clock.AddSeconds(1), () => Account.buytimefreecoin = Clock);
        Save.UpLevel(20);
        Lights(GetRuneCanLoadState, () => Save.runesaves.ForEach(rune => rune.Count = 0), () => Save.runesaves[0].Count = 1);
    }

    [Fact]
    public void Badges_of_tasks()
    {
        var daily = Save.dailytaskprogress;
        Save.dailytasksaves.ForEach(task => task.state = 1);
        // Two rewards are marked 2 and the third is open: 59 points fall short of it, 60 reach it.
        Lights(GetDailyTaskState, () => (daily.rewardGainState, daily.Activecount) = ([2, 2, 0, 0, 0], 59), () => daily.Activecount = 60);

        Account.boxtaskactive = 30;
        Account.boxlist.ForEach(milestone => milestone.state = 1);
        // An open entry in the vip list counts for nothing until the pass expiry lies in the
        // future.
        Lights(GetBoxTaskState, () => Account.boxviplist[7].state = 0, () => Account.monPassExpTime = Clock.AddDays(1));

        Lights(() => GetTrainState(Data.practiceinfos[0].type), () => { },
            () => Save.practicesaves.Add(new() { id = Data.practiceinfos[0].id }));
        Lights(GetLevelRewardState, () => Account.accountlv = 0, () => Account.accountlv = 99);
        Lights(GetTotalAchievementState, () => Account.rewardcup = 0, () => Account.rewardcup = 99_999);
        Lights(GetMasterTrainState, () => { }, () => Save.tasklist.ForEach(task => task.progress = 9999));

        // A huge count does not light the badge once progress equals Tiers; setting progress back
        // to 2 does.
        Save.achievementsaves.ForEach(saved => (saved.finishcount, saved.progress) = (9_999_999, AchievementSave.Tiers));
        Lights(GetBattleAchievementState, () => { }, () => Save.achievementsaves.ForEach(saved => saved.progress = 2));
    }

    [Fact]
    public void Badges_of_modes_shop_and_activities()
    {
        Lights(GetRankState, () => (Account.rank, Account.bigReward) = (15, [true, true, true, false]), () => Account.rank = 16);
        Lights(GetShopButtonState, () => Array.Fill(Account.newMysFix, 1), () => Array.Fill(Account.newMysFix, 0));
        Lights(GetCallHeroState, () => Account.freeCallHero = Clock.AddHours(1), () => Account.coinCall10 = 1);

        Save.bosschallengeJson.shopitem = [];
        // The shop was used 6.9 days ago; moving the clock on by 0.1 makes it seven days, when the
        // free card is due.
        Lights(GetBCShopFreeCardState, () => Save.bosschallengesave.shoptime = Clock.AddDays(-6.9), () => Clock += TimeSpan.FromDays(.1));

        var mission = new SendMissionSave { id = Data.sendmissionlist[0].id, beginTime = Clock };
        Save.sendmissionsaves.ReplaceWith([mission]);
        Assert.Equal((false, true), (GetSendState(checkUnStart: false), GetSendState(checkUnStart: true)));
        Lights(() => GetSendState(true), () => mission.state = SendMissionSave.UnderWay,
            () => Clock = Clock.AddSeconds(mission.GetInfo().needTime));

        // The needed time is text in minutes: "1.5" is 90 seconds, so 85 is too early and 85 + 10
        // is enough.
        var place = new TrainSave { heroid = 101, traintime = TimeUtil.ToText(Clock), needtime = "1.5" };
        Lights(() => GetTrainState(place), () => Clock = Clock.AddSeconds(85), () => Clock = Clock.AddSeconds(10));

        GameManager.netdata.lottoActivityRightList.Add(new() { target = 3 });
        Account.lottoCount = 3;
        Account.lottoGains = [false, false];
        // The count already meets the target of 3, yet the badge waits for the activity data to be
        // present.
        Lights(GetLottoState, () => Account.lottoTime = Clock.AddDays(1), () => GameManager.netdata.baseLottoActivityLeft = new());
        Assert.False(GetLottoRewardBoxState(1));
    }
}
