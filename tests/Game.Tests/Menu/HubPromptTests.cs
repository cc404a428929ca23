/*
 * Checks what the hub puts before the player by itself, and in which order: new features, tips,
 * offers, the end of a membership, and the screens that a marker from the last battle or menu asks
 * for. Each test makes something due in the save or on the hub, opens it, and reads the names that
 * BackToHub or ReturnToHub gives for the screens met. An empty answer to a second return shows
 * that a prompt has been used up. The last tests measure the slip of the achievement notice
 * against the screen below, and listen to the rumours.
 */
using Lampshore.Engine.Ui;

namespace Lampshore.Tests.Menu;

public class HubPromptTests : HubTest
{
    [Fact]
    public void New_features_are_presented_one_by_one_and_once_although_a_lesson_never_starts()
    {
        Lessons.Chain.Set(ChainState.Formations);
        ClearStages(3);
        Open();
        // Three stages are enough for the shop, but its button still looks locked until the
        // presentation has been seen. Further down the same page reads 0 without any more
        // progress.
        Assert.Equal(1, Page(Entries.Shop, "lock"));

        // The master tasks wait for a lesson; the activities bring the sign-in along.
        Assert.Equal(
            ["UnLockShowPanel", "UnLockShowPanel", "UnLockShowPanel", "SignInPanel",
                "UnLockShowPanel", "UnLockShowPanel", "MasterNoticePanel"],
            BackToHub());
        Assert.Equal((0, "CallBtn"), (Page(Entries.Shop, "lock"), Focused!.Name));
        Hub.uplevelheroid = 101;
        Assert.Empty(ReturnToHub()); // he has used the copies up
        Hub.uplevelheroid = 101;
        // As many copies as the next level needs are enough to bring the tip that did not come
        // above.
        Save.SaveCardCountToCount(101, Save.KnownCard(101).CopiesNeeded);
        Save.UpdateCarnivalActivityNeedNotice(1);
        Assert.Equal(["CardCanLvUpTipPanel", "CarnivalPanel"], ReturnToHub());

        Restart();
        Open();
        // The presentations are kept in the save and do not come again, while the notice of the
        // master tasks comes once more in the new run.
        Assert.Equal(["MasterNoticePanel"], BackToHub());
        Assert.Equal(0, Page(Entries.Shop, "lock"));
    }

    [Fact]
    public void A_feature_that_opens_as_a_cut_off_lesson_is_written_off_is_presented_at_once()
    {
        ClearStages(1);
        Lessons.Chain.Set(ChainState.Summoning);
        Lessons.Chain.SetStep(22);
        // The summoning counts as presented already, so the panel that comes can only be that of
        // the master tasks. They open when the lesson cut off at step 22 is written off and the
        // chain moves on.
        Save.UpdateGuideSaveState(Entries.Summon.Feature!.id);
        Open();
        Assert.Equal(("UnLockShowPanel", ChainState.MasterTasks, 0), (FrontName, Lessons.Chain.Value, Lessons.Chain.Step));
        Assert.True(LockedButtonController.IsPresented(Entries.MasterTasks.Feature!.id));
    }

    [Fact]
    public void The_hostess_leads_to_the_awakening()
    {
        Veteran(stages: 5);
        Save.SetGuide(14, 0);
        Grant.Give(Data.GetLevelInfo(5, ishard: false)!.rewardfirstlist);
        Open();
        Assert.Equal("NoticeNpcPanel", FrontName);
        Keys(Key.Return);
        // OK on the hostess opens the hero's own screen, not just the list of heroes.
        Assert.Equal(("UnLockPanel", 102), (FrontName, CardDetailPanel.Current.heroInfo.id));
    }

    [Fact]
    public void A_hub_that_closes_before_its_popup_presents_the_feature_next_time()
    {
        ClearStages(1);
        Open();
        Hub.Close();
        // A popup still on its way from the closed hub would show up within this second.
        Host.Run(1);
        Assert.Null(UnLockShowPanel.Current);
        Open();
        // The feature may count as presented only once its panel has come; otherwise this second
        // opening would show nothing.
        Assert.Equal(["UnLockShowPanel"], BackToHub());
    }

    [Fact]
    public void All_that_is_due_comes_one_at_a_time_in_its_order()
    {
        Veteran();
        MainMenu.SetSign();
        var hub = MainMenu.GetInstance();
        // Of these seven only five are presented: 101 and 102 are left out, and the others come in
        // another order, with 131 first and 111 last.
        hub.newheroids.AddRange([101, 102, 111, 121, 131, 901, 902]);
        hub.uplevelheroid = 102;
        Save.SaveCardCountToCount(102, Save.KnownCard(102).CopiesNeeded);
        hub.showMonthCard = true;
        GameManager.pushTrigger = true;
        MainMenu.TodayLogin = true;
        Save.UpdateCarnivalActivityNeedNotice(1);
        Save.UpdateOrangeActivityID(903, add: true, clear: false);
        Open();

        Assert.Equal(
            ["NoticeNpcPanel", "heroes 131 901 902 121 111", "CardCanLvUpTipPanel", "SignInPanel", "CarnivalPanel", "heroes 903",
                "PushPanel", "PushPanel"],
            BackToHub());
        // Each prompt takes back what made it due, so the next return is silent.
        Assert.Empty(ReturnToHub());
    }

    /// <summary>
    /// The last column lists the screens in the order met. Markers that only place the focus let
    /// the carnival come at once, while those that open a screen put it behind that screen.
    /// </summary>
    [Theory]
    [InlineData(BackMainType.Shop, "ShopPanelBtn", "CarnivalPanel")]
    [InlineData(BackMainType.Bag, "BagBtn", "CarnivalPanel")]
    [InlineData(BackMainType.BattleReady, "BattleBtn", "CarnivalPanel")]
    [InlineData(BackMainType.NewComer, "challenge", "CarnivalPanel")]
    [InlineData(BackMainType.Rank, "BattleBtn", "BattleReadyPanel|CarnivalPanel")]
    [InlineData(BackMainType.SkipRune, "RuneOnBtn", "RuneDrawPanel|CarnivalPanel")]
    [InlineData(BackMainType.SkipShop, "CallBtn", "CallHeroPanel|CarnivalPanel")]
    [InlineData(BackMainType.SkipCardAwake, "HeroBtn", "CardDetailPanel|CardMenuPanel|CarnivalPanel")]
    [InlineData(BackMainType.BOSSCHALLENGE, "ChallengeEntrance", "ChallengeEntrancePanel|CarnivalPanel")]
    [InlineData(BackMainType.BossTrain, "MasterBtn", "TaskGatherPanel|CarnivalPanel")]
    public void A_marker_leads_to_its_button_and_one_that_opens_a_screen_holds_prompts_back(BackMainType marker, string focus, string seen)
    {
        Veteran();
        // The carnival is due in all rows, as the prompt whose place shows whether the marker held
        // it back.
        Save.UpdateCarnivalActivityNeedNotice(1);
        Manager.backtype = marker;
        MainMenu.GetInstance().SkipCardID = 121;
        Open();
        // ROOT at the end means that the marker is used up and does not lead there again at the
        // next return.
        Assert.Equal((seen, focus, BackMainType.ROOT), (string.Join('|', BackToHub()), Focused!.Name, Manager.backtype));
    }

    [Fact]
    public void After_an_adventure_battle_the_map_and_the_run_under_way_open_again()
    {
        Veteran();
        AdventureRun.Start(7, hard: false);
        Manager.backtype = BackMainType.BattleChallenge;
        Open();
        // The run lies over the map, so backing out meets the choice of rounds first.
        Assert.Equal(["ChooseRoundPanel", "MapScenePanel"], BackToHub());
        Assert.Equal(BackMainType.ROOT, Manager.backtype);
    }

    [Fact]
    public void After_a_fight_the_run_goes_on_at_once_even_while_the_tip_to_go_on_an_adventure_is_due()
    {
        ClearStages(1);
        Lessons.Chain.Set(ChainState.ThreeOfAKind);
        AdventureRun.Start(2, hard: false);
        // The tip is due as well, but the marker has to win: the player is in the middle of a run.
        Manager.backtype = BackMainType.BattleChallenge;
        Open();
        Assert.Equal("ChooseRoundPanel", FrontName);
    }

    [Fact]
    public void A_jump_to_a_locked_feature_only_says_so_and_the_finger_points_to_a_reward_or_else_the_adventure()
    {
        Veteran(stages: 1);
        Manager.backtype = BackMainType.SkipRune;
        // State 0 leaves the reward of this task to be fetched, so the finger points to the master
        // tasks. Once all tasks are at 1 it falls back to the adventure.
        Save.SetMasterTaskGetState(1, 0);
        Open();
        Assert.Equal(("MainMenu", "通过冒险模式1-8后解锁", BackMainType.ROOT), (FrontName, Toasts.Single(), Manager.backtype));
        Assert.Equal((true, "MasterBtn"), (Ui.fingerChoose.IsShown, Ui.fingerChoose.previousCom.Name));
        Save.tasklist.ForEach(task => task.state = 1);
        Lessons.Chain.Set(ChainState.Rows);
        ReturnToHub();
        // The finger may point to a part inside the button, so the button itself is not compared.
        Assert.True(Ui.fingerChoose.previousCom.IsWithin(Hub.ButtonOf(Entries.Adventure)));
        Keys(Key.Escape);
        Assert.False(Ui.fingerChoose.IsShown);
    }

    [Fact]
    public void A_new_version_gives_its_gift_before_any_prompt()
    {
        Veteran();
        Config.releaseVer = "1.3";
        GameManager.showVersionNotice.Add("金币,500");
        Save.UpdateCarnivalActivityNeedNotice(1);
        // Counts 0 when the save has no entry for this material yet.
        int Held() => Save.materialSaveList.Find(material => material.id == 85)?.count ?? 0;
        int before = Held();
        Open();
        // The gift comes through two panels, and the carnival waits behind both.
        Assert.Equal(["NoticeHeroLevelPanel", "RewardPubPanel", "CarnivalPanel"], BackToHub().Distinct());
        Assert.Equal(before + 10, Held());
    }

    [Fact]
    public void When_the_box_period_ends_at_dawn_what_was_reached_is_given_with_the_renewal()
    {
        Veteran();
        Open();
        Account.boxtaskactive = 2;
        Account.boxlist[0] = new() { rewards = [new(RewardType.Diamond, 0, 7)] };
        int diamonds = Account.diamond;
        // One minute past the period is enough for the boxes to be overdue; the frames that follow
        // let the open hub notice it.
        Clock += SaveData.BoxTaskPeriod + TimeSpan.FromMinutes(1);
        Host.Step(2);
        // While the dialog stands, the diamonds are still the old number. The seven of the box
        // reached come after the OK, and the restart below shows that they were saved.
        Assert.Equal(("活跃豪礼任务已刷新", diamonds), (FrontName, Account.diamond));
        Keys(Key.Return);
        Assert.Equal("RewardPubPanel", FrontName);

        Restart();
        Assert.Equal((diamonds + 7, 0, false), (Account.diamond, Account.boxtaskactive, Save.ActivityBoxOverdue()));
    }

    [Fact]
    public void An_orange_card_lasts_a_day_from_the_first_look_and_the_next_waits_for_the_fourth_day()
    {
        Account.OrangeActIDList.AddRange([901, 902]);
        Account.CurrentOrangeActID = 901;
        Assert.False(MainMenu.CheckOrangeActivity());

        // The first look is at 23:00, an hour before midnight, to tell hours from days. The card
        // ends after 24 hours, so it is gone at 24.1. The next waits for midnight of the fourth
        // day, with the day of the look as the first: that is 49 hours on, so 48.9 is too early
        // and 49.1 is due.
        var looked = Account.OrangeActTime = Clock.Date.AddHours(23);
        (double, bool, int)[] course = [(23.9, false, 901), (24.1, false, 0), (48.9, false, 0), (49.1, true, 0)];
        foreach (var (hours, due, current) in course)
        {
            // Reckoned from the first look each time, so the hours in the table are not added up.
            Clock = looked.AddHours(hours);
            Assert.Equal((due, current), (MainMenu.CheckOrangeActivity(), Account.CurrentOrangeActID));
        }
        // The card that ran out has left the list, and only the other is still to come.
        Assert.Equal([902], Account.OrangeActIDList);
    }

    [Fact]
    public void Orange_cards_of_heroes_who_have_come_meanwhile_are_offered_last()
    {
        Account.OrangeActIDList.AddRange([901, 902]);
        List<int> offered = [OrangeOffer.Next];
        foreach (int hero in Account.OrangeActIDList)
        {
            // With no hero owned the offer is 901; once he has come it is 902; with both owned it
            // is 901 again, as nobody else is left. The save must not change the list here, or the
            // foreach would throw.
            Save.CardLevelToLevel(hero, 1);
            offered.Add(OrangeOffer.Next);
        }
        Assert.Equal([901, 902, 901], offered);
    }

    [Fact]
    public void One_countdown_serves_every_hub_and_the_end_of_a_membership_is_told_once()
    {
        Veteran();
        // Dated to the start of today, which is already past at noon. The end is expected only
        // when the next day has begun.
        Account.monPassExpTime = Clock.Date;
        Open();
        var countdown = Manager.membershipCountdown;
        Hub.Close();
        Open();
        // The countdown belongs to the manager and outlives the hub. A new one for each hub could
        // tell of the same end several times.
        Assert.Same(countdown, Manager.membershipCountdown);

        Clock = Clock.Date.AddDays(1).AddMinutes(1);
        Host.Run(.2f);
        Assert.False(countdown!.IsRunning);
        Assert.Equal(["您的会员已经到期！"], ReturnToHub());
        Assert.Empty(ReturnToHub());
        Assert.True(Hub.ButtonOf(Entries.Membership).Visible);
    }

    [Fact]
    public void The_end_of_a_membership_waits_for_the_tip_that_a_reward_has_brought()
    {
        Veteran();
        OpenHub();
        Account.monPassExpTime = Clock.AddDays(-1);
        // Two hundred copies are enough for a new level, so the claim brings the tip while the end
        // of the membership is already due.
        RewardPubPanel.Claim([new(RewardType.Card, 101, 200)], _ => { });
        // Only the last two are compared, since the screens of the reward itself may come before
        // them.
        Assert.Equal(["CardCanLvUpTipPanel", "您的会员已经到期！"], BackToHub()[^2..]);
    }

    /// <summary>
    /// The first thing undone decides: daily tasks, then the ranked chest, then the box tasks. Each
    /// row settles one more of them. With four stages there is nothing to suggest.
    /// </summary>
    [Theory]
    [InlineData(20, false, 0, ExitWarning.DailyTasks, "MissionPanel")]
    [InlineData(20, true, 0, ExitWarning.RankedChest, "BattleReadyPanel")]
    [InlineData(20, true, -1, ExitWarning.BoxTasks, "MissionPanel")]
    [InlineData(4, false, 0, ExitWarning.None, null)]
    public void Leaving_suggests_what_is_undone_and_open(int stages, bool tasksDone, int chestStars, ExitWarning warning, string? goesTo)
    {
        Veteran(stages);
        PlatformConfig.GetInstance().quitdefaultnoList.Clear();
        Account.rankDailyBoxRStar = chestStars;
        if (tasksDone) Save.dailytasksaves.ForEach(task => task.state = 1);
        Open();
        Keys(Key.Escape);
        Assert.Equal((int)warning, WarnNoticePanel.Current.GetControllerIndex("c1"));
        // OK follows the suggestion, and where there is none the same key leaves the game.
        Keys(Key.Return);
        Host.Run(.5f);
        Assert.Equal((goesTo, goesTo == null), (BackToHub().Distinct().SingleOrDefault(), Runtime.QuitRequested));
    }

    [Fact]
    public void An_achievement_notice_hides_no_button_and_no_word_of_the_screen_below()
    {
        Veteran();
        Open();
        BackToHub();
        // The list is made while the plain hub is in front, so what the screens do later cannot
        // change which of them are visited.
        var screens = Entries.All.Where(entry => entry.IsShown).Select(entry => entry.Open).ToList();
        screens.Add(() => NewCardToUsePanel.GetInstance().Open(null, [101, 102], NewCardToUsePanel.NewHeroes, null, null));
        screens.Add(() => CardGroupPanel.GetInstance().Show(true));
        screens.Add(() => RuneDrawPanel.GetInstance().Show(true));

        var hidden = new List<string>();
        // The empty action comes first and leaves the hub itself in front, so it is measured like
        // the other screens.
        foreach (var open in screens.Prepend(() => { }))
        {
            open();
            Settle();
            Manager.AddAchievementNotice(9, 2, 7, 17, show: true);
            Host.Run(.9f);
            Picture("notice-over-" + FrontName);
            var slip = AchievementNoticePanel.Current.gcom.Child("slip").RootBounds;
            // Only buttons that can be used now count; each one under the slip is noted with its
            // screen, so that one failure names them all.
            hidden.AddRange(Front.gcom.GetAllWithin<TVBtnG>()
                .Where(button => button.IsAvailable && button.gobj.RootBounds.IntersectsWith(slip))
                .Select(button => $"{FrontName}: {button.gobj.Name}"));
            if (UiText.WordsWithin(Front.gcom).Any(words => words.IntersectsWith(slip))) hidden.Add($"{FrontName}: words");
            // The notice must be over before the next screen opens, or its slip would be measured
            // there in place of the new one.
            Host.RunUntil(() => !Manager.isnotice);
            BackToHub();
        }
        Assert.Empty(hidden);
    }

    [Fact]
    public void An_achievement_notice_leaves_what_a_climb_on_the_ladder_says_to_be_read()
    {
        Veteran();
        Open();
        BackToHub();
        // A rank number three higher than the present one serves as the former place, which makes
        // the panel tell of a climb.
        TopChangePanel.GetInstance().Refresh(Data.GetMyRank() + 3);
        Settle();
        Manager.AddAchievementNotice(9, 2, 7, 17, show: true);
        Host.Run(.9f);
        var slip = AchievementNoticePanel.Current.gcom.Child("slip").RootBounds;
        Assert.False(Front.gcom.Text("gain").RootBounds.IntersectsWith(slip));
    }

    [Fact]
    public void An_achievement_notice_leaves_the_buttons_free_that_only_the_pointer_has()
    {
        Veteran();
        for (int chest = 0; chest < 3; chest++) Save.GetBox(BoxType.WoodBox);
        Open();
        BackToHub();
        // The leaderboard's button appears with the pointer, so the round of screens above, which
        // is played without it, does not meet it.
        Host.Click(new(1700, 60));
        Manager.AddAchievementNotice(9, 2, 7, 17, show: true);
        Host.Run(.9f);
        var slip = AchievementNoticePanel.Current.gcom.Child("slip").RootBounds;
        Assert.False(Hub.ButtonOf(Entries.Ladder).RootBounds.IntersectsWith(slip));
    }

    [Fact]
    public void Rumours_come_in_three_kinds_and_never_empty_and_spare_members_the_advertisement()
    {
        var rumours = new Rumours(new Random(1));
        string[] kinds = ["第一名", "超值会员", "十连召唤"];
        // The query runs anew at each use, so the second one hears the rumours of a member. Single
        // throws when a line contains none of the three phrases or more than one, so an empty or
        // unknown line fails too.
        IEnumerable<string> Heard() =>
            Enumerable.Range(0, 500).Select(_ => rumours.Next()).OfType<string>()
                .Select(line => kinds.Single(line.Contains)).Distinct().Order();

        Assert.Equal(kinds.Order(), Heard());
        Account.monPassExpTime = Clock.AddDays(3);
        Assert.DoesNotContain("超值会员", Heard());
    }
}
