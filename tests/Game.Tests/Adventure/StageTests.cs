/*
 * Plays adventure stages through the game's own panels and checks what the save, the account and
 * the run hold afterwards. A test seeds progress with Veteran, opens the map, starts a stage by
 * key or click and lets PressOnUntil carry it to the panel it wants to inspect. Save, Account and
 * Run are shared with the game, so a stock such as stamina or coins is read before the step that
 * changes it. Most fights are decided by the helpers; one test swaps in a LiveBattleScreen to lose
 * a fight on the field itself. Restart comes before those checks that must hold from the save
 * alone.
 */
namespace Lampshore.Tests.Adventure;

public sealed class StageTests : AdventureTest
{
    /// <summary>One clear does not raise it, so no reward for a level gets into the sums.</summary>
    const int SlowLevel = 30;

    [Fact]
    public void A_small_stage_costs_its_stamina_tells_its_story_pays_and_opens_the_next()
    {
        // Ten cleared stages make stage 11 the newest, so it is the one whose figures are read and
        // which the map offers on Return.
        Veteran(stages: 10);
        var stage = Data.GetLevelInfo(11, false)!;
        int power = Account.power;
        int coins = Account.coin;
        OpenMap();
        Picture("map-small");
        Keys(Key.Return);
        Assert.Empty(Unreachable(Front));
        StartFromDetail();
        Assert.Equal(power - stage.powercost, Account.power);
        Assert.Empty(Unreachable(Road));
        Picture("road-small");
        MoveTo(Road.forwardBtn);

        var win = PressOnUntil<BattleWinSmallPanel>();
        Assert.EndsWith($"+{stage.exp}", win.gcom.Text("exp").FilledText);
        // The pattern picks the lines whose dialogStepExtra begins with 11, the stage's number.
        // Equality means that no line was skipped and none was counted twice.
        Assert.Equal(Data.challengeDialogInfoList.Count(line => line.dialogStepExtra is [11, ..]), LinesRead);
        PressOnUntil<MapScenePanel>();
        // Just a lower bound: it checks the first entry of the first-clear rewards, and other
        // income on the way does not break it.
        Assert.True(Account.coin >= coins + stage.rewardfirstlist[0].count);
        // One star for the small stage, the run pointed at stage 12 but not started, and no node
        // left over from the finished road.
        Assert.Equal((1, 12, false, 0), (Save.GetNewLevelSave(11)!.star, Run.BigLevel, Run.Isstart, Save.roundsave.Count));
        // The list counts from zero, so items[11] is stage 12, the one just opened.
        Assert.Same(Map.items[11].gcom, Focused);
    }

    [Fact]
    public void An_OK_that_comes_too_late_for_the_last_line_does_not_close_the_result()
    {
        Veteran(stages: 10);
        StartNewestStage();
        // The loop below stops with the dialogue in front and all but one line read: with six
        // lines, at five.
        int lines = Data.challengeDialogInfoList.Count(line => line.dialogStepExtra is [11, ..]);
        while (FrontAfterFight() is not DialogPanel || LinesRead < lines - 1) PressOn();
        // No key is pressed here, so the last line has to run out by itself and give way to the
        // result.
        Host.RunUntil(() => BattleWinSmallPanel.Current != null);
        Host.Run(2.5f);
        // This is the late OK, meant for a line that is already gone. The result must survive it,
        // and the next OK closes it.
        Host.Press(Key.Return);
        Host.Run(.5f);
        Assert.Equal((true, true), (BattleWinSmallPanel.Current?.IsShow(), Ui.mainchoose.btn.Visible));
        Host.Press(Key.Return);
        Host.Run(.5f);
        Assert.Null(BattleWinSmallPanel.Current);
    }

    [Fact]
    public void A_big_stage_won_without_a_loss_gives_three_stars_and_their_box_once()
    {
        // One star each for stages 1 to 9 fixes the total that is checked on the map at the end.
        Veteran(stages: 9, stars: 1);
        Save.UpdateGuideFinish(); // or the map would close for what this stage unlocks
        StartNewestStage();
        Picture("road-big");
        var win = PressOnUntil<BattleWinPanel>();
        Assert.Equal(3, Save.GetNewLevelSave(10)!.star);
        Assert.Empty(Unreachable(win));
        Choose(win.gcom.Child("btnOk"));

        PressOnUntil<RewardChallengeBoxPanel>();
        // Read while the box is on show, so the five tickets have to arrive after this point.
        int tickets = Account.Sticket;
        PressOnUntil<MapScenePanel>();
        // Big stages count towards the total and small ones do not: 1 star from stage 5 plus the 3
        // just won at stage 10 make 4.
        Assert.Equal(("4", tickets + 5), (TextOf(Map, "totalstar"), Account.Sticket));
        Picture("map-claimed");
        // A box that was not saved as claimed would come up again over the map after the restart;
        // the map must stay in front for a whole second.
        Restart();
        OpenMap();
        Host.Run(1);
        Assert.Same(Map, Front);
    }

    [Fact]
    public void A_lost_fight_leads_on_and_a_worse_clear_keeps_the_stars_and_pays_no_first_reward()
    {
        Veteran(stages: 10);
        OpenMap();
        // Index 4 is stage 5, long cleared, so this is a replay: no first reward, no story.
        Choose(Map.items[4].gcom);
        StartFromDetail();
        PlayNode();
        // Exactly one fight is lost, the second. It costs one Hp and with it the third star.
        PlayNode(wins: false);
        Picture("road-lost-fight");
        int diamonds = Account.diamond;
        var win = PressOnUntil<BattleWinPanel>();
        // The middle number is the Hp that was left, here one below initHp.
        Assert.Equal([1, Data.GetLevelInfo(5, false)!.initHp - 1, 4], Save.GetNewLevelSave(5)!.finishinfos);
        Assert.Equal((2, diamonds, 0), (Save.GetNewLevelSave(5)!.star, Account.diamond, LinesRead));
        // A replay does not move the run on: it stays at 5, whereas a first clear of stage 11
        // moves it to 12.
        Assert.Equal(5, Run.BigLevel);

        Choose(win.gcom.Child("btnAgain"));
        Assert.Equal("冒险1-5", TextOf(Front, "levelText"));
        StartFromDetail();
        // Now the fights are lost, yet the stage still ends on its win screen. The record must
        // keep the better numbers of the run before.
        PressOnUntil<BattleWinPanel>(wins: false);
        Assert.Equal([1, Data.GetLevelInfo(5, false)!.initHp - 1, 4], Save.GetNewLevelSave(5)!.finishinfos);
        Assert.Equal(2, Save.GetNewLevelSave(5)!.star);
    }

    [Fact]
    public void Hard_mode_opens_with_three_stars_and_its_clear_opens_its_sweep()
    {
        Veteran(stages: 25);
        Account.accountlv = SlowLevel;
        OpenMap();
        // The index counts within the scene on show. After 25 clears that is the second scene,
        // which begins with stage 21, so items[4] is stage 25.
        Choose(Map.items[4].gcom);
        var detail = (ChallengeLevelDetailPanel)Front;
        Choose(detail.switchBtn);
        Assert.Contains("三星通关后开启困难模式", Toasts);
        Keys(Key.Escape);
        // The stars are written while the detail is closed, so the Return below opens it anew with
        // hard mode allowed.
        Save.UpdateNewLevelSave(25, 3);
        Keys(Key.Return);
        detail = (ChallengeLevelDetailPanel)Front;
        Choose(detail.switchBtn);
        Assert.Empty(Unreachable(detail));
        Choose(detail.AgainChallengeBtn);
        Assert.Contains("挑战通过后才能扫荡", Toasts);

        // Taken after the refused attempts and before the run, so the 20 diamonds below belong to
        // the hard clear alone.
        int diamonds = Account.diamond;
        StartFromDetail();
        Assert.True(Run.IsHard);
        PressOnUntil<BattleWinSmallPanel>();
        Picture("win-hard");
        Assert.True(Save.GetNewLevelSave(25)!.finishdifficulty);
        Assert.Equal((diamonds + 20, false), (Account.diamond, Run.IsHard));
    }

    [Fact]
    public void Stamina_that_was_spent_during_the_choice_of_a_team_is_missed_before_the_run_starts()
    {
        Veteran(stages: 10);
        OpenMap();
        Keys(Key.Return, Key.Return);
        Assert.IsType<TeamChoosePanel>(Front);
        // Leaves one point of stamina after the detail has already let the player through to the
        // team, so the shortage has to be noticed at the last OK.
        Save.UsePower(Account.power - 1);
        Keys(Key.Return);
        // The one point must still be there: a refused start takes nothing and leaves no run
        // behind.
        Assert.Equal(("体力不足", 1, false), (FrontName, Account.power, Run.Isstart));
    }

    [Fact]
    public void A_run_that_is_lost_on_the_real_battle_screen_ends_at_the_inn_and_leads_back_to_the_map()
    {
        Veteran(stages: 6);
        BattleScreen.Current = new LiveBattleScreen();
        StartNewestStage();
        // With one Hp left, a single defeat ends the whole run instead of leading on to the next
        // node.
        Run.Hp = 1;
        Keys(Key.Return);
        // Gives the battle up to 60 seconds to load and reach its first offer, and continues any
        // dialogue that stands in the way.
        for (int left = 60; left > 0 && !BattleScreen.Current.IsOfferOpen; left--)
        {
            Host.Run(1);
            DialogPanel.Current?.Continue();
        }
        BattleManager.GetInstance().isAI = false;
        // One card is put on the player's side directly, without buying it from the offer, so the
        // fight can begin with a weak team.
        BattleField.mine.AddCard(new HandCard(BattleField.mine.player.cardlist[0]), checkupstar: false);
        Keys(Key.Escape);
        Host.Run(1);
        BattlePanel.Current.ToReady();
        Host.RunUntil(() => BattleLosePanel.Current != null, seconds: 120);

        var lose = Assert.IsType<BattleLosePanel>(Front);
        Assert.Equal(("heroup", false, 0), (Focused!.Name, Run.Isstart, Save.roundsave.Count));
        AssertHears("defeat");
        Assert.Empty(Unreachable(lose));
        // A locked shortcut answers with a toast and must leave the panel open, since the Escape
        // below still has to close it.
        Choose(lose.gcom.Child("rune"));
        Assert.Contains("通过冒险模式1-8后解锁", Toasts);
        Keys(Key.Escape);
        Host.RunUntil(() => Map != null);
        Assert.Same(Map, Front);
        Assert.False(Manager.IsInScene);
    }

    [Fact]
    public void The_menu_after_a_defeat_leads_to_the_summons_without_a_second_offer_and_to_a_hero_who_can_level_up()
    {
        Veteran(stages: 10);
        Save.UpdatePushState(1, true);
        Follow("heroget");
        Assert.IsType<CallHeroPanel>(Front);
        Keys(Key.Escape);
        Assert.Same(MainMenu.Current, Front);

        // An owned hero gets enough coins and exactly the copies it lacks, so the heroup shortcut
        // has a hero to lead to.
        var ready = Save.cardsaves.FindLast(card => card.IsHaveHero())!;
        Save.AddCoin(10_000);
        Save.SaveCardCount(ready.ID, ready.CopiesNeeded, needSave: true);
        Follow("heroup");
        Assert.Equal(ready.ID, Assert.IsType<CardDetailPanel>(Front).cardsave.ID);

        // Shows the defeat afresh and takes one of its shortcuts. It waits for both the defeat and
        // the loading screen to go, or Front could still be one of them.
        void Follow(string shortcut)
        {
            MainMenu.Current?.CloseAtOnce(); // as a battle does
            BattleLosePanel.GetInstance().Show(true);
            Choose(BattleLosePanel.Current.gcom.Child(shortcut));
            Host.RunUntil(() => BattleLosePanel.Current == null && LoadingPanel.Current == null);
        }
    }

    [Fact]
    public void The_mouse_alone_plays_a_stage_from_the_map_and_back_to_the_hub()
    {
        Veteran(stages: 10);
        OpenMap();
        Click(Map.items[10].gcom);
        // Whatever holds the focus is clicked, at most 100 times, while FrontAfterFight sees to
        // the fights. If the clicks run out early, the check for stage 11 below fails.
        for (int left = 100; left > 0 && FrontAfterFight() != Map; left--) Click(Focused!);
        Assert.Equal(11, Save.GetLastedClearLevelId());
        Click(Map.gcom.Child("CloseBtn"));
        Settle();
        Assert.Null(Map);
    }

    [Fact]
    public void A_beginner_pays_no_stamina_sees_a_bare_road_and_can_neither_leave_it_nor_go_back_a_stage()
    {
        // No Veteran here: the account stays a beginner's, with the two lessons set by hand to the
        // steps the scene needs.
        Config.skipguide = true;
        Lessons.Coins.Set(1);
        Lessons.Chain.Set(2);
        int power = Account.power;
        MapScenePanel.GetInstance().Open();
        Host.Run(1);
        Picture("map-beginner");
        Keys(Key.Return, Key.Return);
        Host.Run(3);
        Picture("talk-guide");
        PressOnUntil<RoundDetailPanel>();
        Host.Run(1);
        Picture("road-beginner");
        Keys(Key.Right, Key.Escape);
        Assert.Equal(("请点击前进按钮继续游戏", power), (FrontName, Account.power));

        // Escape has just been refused, so the road is closed and the run ended from code. Stage 1
        // is then chosen to show that a beginner cannot go back to it.
        Road.Close();
        Ui.CloseAllNoticePanel();
        AdventureRun.Finish();
        Map.ChooseItem(1);
        Keys(Key.Return);
        Assert.Equal("请继续前进挑战第1-2关", FrontName);
    }

    [Fact]
    public void Keys_pressed_at_any_moment_never_leave_the_player_stranded()
    {
        // Return fills four of the nine places, so the random walk gets into stages instead of
        // wandering about the map.
        Key[] keys = [Key.Return, Key.Return, Key.Return, Key.Return, Key.Escape, Key.Left, Key.Right, Key.Up, Key.Down];
        // The fixed seed gives the same sequence of numbers on each run, so a failure can be
        // repeated.
        var hand = new Random(1);
        Veteran(stages: 24);
        Account.Sticket = 1000;
        for (int visit = 0; visit < 12; visit++)
        {
            // Stamina, panels, battle and the way back are reset, so a visit does not depend on
            // where the last one broke off.
            Account.power = 1000;
            UIControlG.CloseAllButHub();
            BattleManager.GetInstance().EndBattle();
            Manager.backtype = BackMainType.ROOT;
            OpenMap();
            Keys(Key.Return);
            for (int left = 300; left > 0 && (Map != null || MainMenu.Current == null); left--)
            {
                // Two fights in three are won on average, which mixes lost runs with finished
                // ones.
                if (IsFightOpen) FrontAfterFight(wins: hand.Next(3) > 0);
                // The team's screens lead on to other features.
                if (TeamChoosePanel.Current != null) Host.Press(Key.Return);
                else Host.Press(TeamDetialPanel.Current != null ? Key.Escape : keys[hand.Next(keys.Length)]);
                Host.Step(hand.Next(8));
                if (left % 20 == 0) FrontAfterFight();
            }
            FrontAfterFight();
        }
    }

    /// <summary>The hub reopens a run by its button after a restart, so the player only has to press on.</summary>
    [Fact]
    public void Closing_the_program_at_every_step_of_a_run_loses_nothing_and_pays_nothing_twice()
    {
        // Stage 30 becomes the newest. The loop below ends when it is cleared or after 400 steps.
        Veteran(stages: 29);
        Account.accountlv = SlowLevel;
        Save.AddPower(100);
        StartNewestStage();
        // Read after the start, with the cost already paid. A reopened run that charged again
        // would fall below it.
        int power = Account.power;
        int diamonds = Account.diamond;
        var closedAt = new HashSet<string>();
        for (int left = 400; left > 0 && Save.GetLastedClearLevelId() < 30; left--)
        {
            Host.RunUntil(() => IsFightOpen || UIControlG.NowShowControlUITV is { TakesKeys: true });
            // The screen and the round together name a moment, such as "fight 2". Its first
            // appearance closes the program; the next time it comes up, play goes on, so the loop
            // makes progress.
            string moment = $"{(IsFightOpen ? "fight" : Front.GetType().Name)} {Save.GetUnLockCurrentRound()}";
            if (closedAt.Add(moment)) Reopen();
            else if (IsFightOpen) FrontAfterFight();
            else PressOn();
            // A run may hold at most one card for each saved node that gave one, plus one more. A
            // card granted again after a reopening would exceed this.
            Assert.InRange(Run.equipList.Count + Run.usedEquipList.Count, 0, Save.roundsave.Count(node => node.gainMagicCard) + 1);
            if (Run.Isstart) Assert.True(Account.power >= power);
        }
        Restart();
        // Proves that the loop really closed the program at these moments; without it a shorter
        // road could pass unnoticed.
        Assert.Superset(new HashSet<string> { "fight 2", "RoundOverPanel 2", "MysteriousTraderPanel 4", "DialogPanel 7" }, closedAt);
        Assert.Equal((3, diamonds + 20, 31), (Save.GetNewLevelSave(30)!.star, Account.diamond, Run.BigLevel));

        // DecideFights is called again after the restart and before the map opens, ahead of any
        // fight the run may lead to.
        void Reopen()
        {
            Restart();
            DecideFights();
            MapScenePanel.GetInstance().Open();
            PressOnUntil<MapScenePanel>();
            Keys(Key.Return);
        }
    }
}
